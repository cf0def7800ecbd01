/*
 * Holds the wording of the equipment menu in six languages, by text and then by locale. The menu
 * reads it in two ways: texts with placeholders in braces go through translate, which fills in the
 * values, and plain ones are indexed by locale directly. Some keys are ids from the equipment
 * catalogs, so they have to change together with those.
 */
import { texts } from "../../shell/texts";

/**
 * Placeholders must have the same names in every language, as the menu passes one set of values
 * for all. The keys "block" and "parry" are ids of shield actions and bring their own symbols; for
 * the other texts the menu code puts the emoji in front.
 */
export const equipmentMenuTexts = texts({
  equipped: {
    "zh-CN": "已装备 · {name}",
    "zh-TW": "已裝備 · {name}",
    en: "Equipped · {name}",
    es: "En uso · {name}",
    fr: "En main · {name}",
    ja: "装備中 · {name}",
  },
  weaponLibrary: {
    "zh-CN": "八向武器库（{count} 把）",
    "zh-TW": "八向武器庫（{count} 把）",
    en: "Armory ({count} weapons)",
    es: "Armería ({count} armas)",
    fr: "Armurerie ({count} armes)",
    ja: "武器庫（{count}本）",
  },
  family: {
    "zh-CN": "{name}（{count} 种）",
    "zh-TW": "{name}（{count} 種）",
    en: "{name} ({count})",
    es: "{name} ({count})",
    fr: "{name} ({count})",
    ja: "{name}（{count}種）",
  },
  shieldLibrary: {
    "zh-CN": "盾牌库（{count} 面）",
    "zh-TW": "盾牌庫（{count} 面）",
    en: "Shields ({count})",
    es: "Escudos ({count})",
    fr: "Boucliers ({count})",
    ja: "盾の一覧（{count}枚）",
  },
  shieldFacts: {
    "zh-CN": "{description} 防区 {arc}°，耐力 {stamina}/秒。",
    "zh-TW": "{description} 防區 {arc}°，耐力 {stamina}/秒。",
    en: "{description} Covers {arc}°, stamina {stamina}/s.",
    es: "{description} Cubre {arc}°, aguante {stamina}/s.",
    fr: "{description} Couvre {arc}°, endurance {stamina}/s.",
    ja: "{description}防御範囲 {arc}°、スタミナ {stamina}/秒。",
  },
  block: {
    "zh-CN": "🛡️ 举盾格挡",
    "zh-TW": "🛡️ 舉盾格擋",
    en: "🛡️ Block",
    es: "🛡️ Bloquear",
    fr: "🛡️ Bloquer",
    ja: "🛡️ 盾でガード",
  },
  parry: {
    "zh-CN": "✦ 盾击弹反",
    "zh-TW": "✦ 盾擊彈反",
    en: "✦ Parry",
    es: "✦ Desviar",
    fr: "✦ Parer",
    ja: "✦ 盾でパリィ",
  },
});

/**
 * The keys are the ids in WEAPON_FAMILIES. A name from here fills the placeholder of the "family"
 * text: "Swords" with a count of 3 becomes "Swords (3)", and the family's emoji is added in front.
 */
export const weaponFamilyNames = texts({
  blade: { "zh-CN": "刀", "zh-TW": "刀", en: "Blades", es: "Sables", fr: "Sabres", ja: "刀" },
  sword: { "zh-CN": "剑", "zh-TW": "劍", en: "Swords", es: "Espadas", fr: "Épées", ja: "剣" },
  spear: { "zh-CN": "枪", "zh-TW": "槍", en: "Spears", es: "Lanzas", fr: "Lances", ja: "槍" },
  arrow: { "zh-CN": "箭", "zh-TW": "箭", en: "Arrows", es: "Flechas", fr: "Flèches", ja: "矢" },
  dart: { "zh-CN": "飞镖", "zh-TW": "飛鏢", en: "Darts", es: "Dardos", fr: "Armes de jet", ja: "手裏剣" },
  whip: { "zh-CN": "鞭", "zh-TW": "鞭", en: "Whips", es: "Látigos", fr: "Fouets", ja: "鞭" },
  hammer: { "zh-CN": "锤", "zh-TW": "錘", en: "Hammers", es: "Martillos", fr: "Marteaux", ja: "槌" },
  staff: { "zh-CN": "棍", "zh-TW": "棍", en: "Staffs", es: "Bastones", fr: "Bâtons", ja: "棍" },
  halberd: { "zh-CN": "戟", "zh-TW": "戟", en: "Halberds", es: "Alabardas", fr: "Hallebardes", ja: "戟" },
  hook: { "zh-CN": "钩", "zh-TW": "鉤", en: "Hooks", es: "Garfios", fr: "Crochets", ja: "鉤爪" },
});
