/*
 * Holds the arena's wording in six languages, in three tables built by `texts`. `combatTexts` has
 * the sentences with named slots such as `{name}`, which `translate` fills for one locale; a
 * renamed slot must therefore change in all six languages and at its callers. The other two tables
 * hold plain words without slots. They meet in `chosen`, whose `{seat}` receives a word from
 * `seatTexts`. Slots let the word order differ: for 18 damage, English ends an impact with “18
 * damage” and French with “dégâts : 18”.
 */
import { texts } from "../../shell/texts";

/** Sentences that hold a name or a figure. */
export const combatTexts = texts({
  round: { "zh-CN": "回合", "zh-TW": "回合", en: "Round", es: "Asalto", fr: "Manche", ja: "ラウンド" },
  scene: {
    "zh-CN": "{player}与训练 AI {rival}的实时碰撞战斗场景",
    "zh-TW": "{player}與訓練 AI {rival}的即時碰撞戰鬥場景",
    en: "{player} against the training AI, {rival}",
    es: "{player} contra la IA de práctica, {rival}",
    fr: "{player} contre l’IA d’entraînement, {rival}",
    ja: "{player}と練習 AI「{rival}」の対戦",
  },
  victory: {
    "zh-CN": "{name}胜利",
    "zh-TW": "{name}勝利",
    en: "{name} wins!",
    es: "Victoria: {name}",
    fr: "Victoire : {name}",
    ja: "{name}の勝ち！",
  },
  standing: {
    "zh-CN": "第 {round} 回合 · {player} : {rival}",
    "zh-TW": "第 {round} 回合 · {player} : {rival}",
    en: "Round {round} · {player} : {rival}",
    es: "Asalto {round} · {player} : {rival}",
    fr: "Manche {round} · {player} : {rival}",
    ja: "第{round}ラウンド · {player} : {rival}",
  },
  impact: {
    "zh-CN": "{outcome} · {part} · {damage} 伤害",
    "zh-TW": "{outcome} · {part} · {damage} 傷害",
    en: "{outcome} · {part} · {damage} damage",
    es: "{outcome} · {part} · {damage} de daño",
    fr: "{outcome} · {part} · dégâts : {damage}",
    ja: "{outcome} · {part} · {damage}ダメージ",
  },
  guardBroken: {
    "zh-CN": "{name}盾力崩溃 · 暂时无法举盾",
    "zh-TW": "{name}盾力崩潰 · 暫時無法舉盾",
    en: "{name}’s guard is broken",
    es: "{name} se queda sin guardia",
    fr: "{name} : garde brisée",
    ja: "{name}のガードが崩れた",
  },
  shieldReadout: {
    "zh-CN": "{name} · 减伤 {reduction}% · 防区 {arc}° · 持盾 {drain} / 秒",
    "zh-TW": "{name} · 減傷 {reduction}% · 防區 {arc}° · 持盾 {drain} / 秒",
    en: "{name} · Stops {reduction}% · Arc {arc}° · Stamina {drain}/s",
    es: "{name} · Frena el {reduction} % · Arco {arc}° · Aguante {drain}/s",
    fr: "{name} · Arrête {reduction} % · Arc {arc}° · Endurance {drain}/s",
    ja: "{name} · 軽減{reduction}% · 範囲{arc}° · スタミナ{drain}/秒",
  },
  brokenHint: {
    "zh-CN": "破盾硬直 {seconds} 秒 · 松开防御，等待体力恢复后再举盾",
    "zh-TW": "破盾硬直 {seconds} 秒 · 鬆開防禦，等待體力恢復後再舉盾",
    en: "Guard broken, {seconds} s · Let go and get your breath back",
    es: "Guardia rota, {seconds} s · Suelta y recupera el aliento",
    fr: "Garde brisée, {seconds} s · Relâchez et reprenez souffle",
    ja: "ガード崩れ {seconds}秒 · 離してスタミナを回復しよう",
  },
  guardingHint: {
    "zh-CN": "正在格挡 · {shield}持续消耗体力",
    "zh-TW": "正在格擋 · {shield}持續消耗體力",
    en: "Blocking · {shield} drains stamina",
    es: "Bloqueando · {shield} gasta aguante",
    fr: "En garde · {shield} use l’endurance",
    ja: "ガード中 · {shield}がスタミナを消費",
  },
  synced: {
    "zh-CN": "已同步桌宠档案 · {gear}",
    "zh-TW": "已同步桌寵的裝備 · {gear}",
    en: "Your companion’s gear · {gear}",
    es: "Equipo de tu compañero · {gear}",
    fr: "L’équipement de votre compagnon · {gear}",
    ja: "コンパニオンの装備 · {gear}",
  },
  chosen: {
    "zh-CN": "{seat} 本回合装配 · 不会覆盖桌宠档案",
    "zh-TW": "{seat} 本回合借用 · 桌寵的裝備不變",
    en: "Borrowed gear ({seat}) · Your companion keeps its own",
    es: "Equipo prestado ({seat}) · Tu compañero conserva el suyo",
    fr: "Équipement prêté ({seat}) · Votre compagnon garde le sien",
    ja: "{seat}の装備を変更 · コンパニオンの装備はそのまま",
  },
});

/**
 * Each key is one action of a fighter, in a word or two without slots. `up` and `down` tell where
 * a blow is aimed, not where the fighter goes: the input has `moveX` for walking, while `aimY`
 * picks the direction of the attack. `guard` stands for something that is held, whereas `attack`,
 * `parry` and `evade` act on a press, so wording that suggests a short tap would mislead for
 * `guard`.
 */
export const controlTexts = texts({
  left: { "zh-CN": "左移", "zh-TW": "左移", en: "Left", es: "Izquierda", fr: "Gauche", ja: "左へ" },
  right: { "zh-CN": "右移", "zh-TW": "右移", en: "Right", es: "Derecha", fr: "Droite", ja: "右へ" },
  up: { "zh-CN": "上段", "zh-TW": "上段", en: "Aim high", es: "Alto", fr: "Viser haut", ja: "上段" },
  down: { "zh-CN": "下段", "zh-TW": "下段", en: "Aim low", es: "Bajo", fr: "Viser bas", ja: "下段" },
  attack: { "zh-CN": "攻击", "zh-TW": "攻擊", en: "Attack", es: "Atacar", fr: "Attaque", ja: "攻撃" },
  guard: { "zh-CN": "防御", "zh-TW": "防禦", en: "Block", es: "Bloquear", fr: "Garde", ja: "ガード" },
  parry: { "zh-CN": "招架", "zh-TW": "招架", en: "Parry", es: "Desviar", fr: "Parade", ja: "パリィ" },
  evade: { "zh-CN": "闪避", "zh-TW": "閃避", en: "Dodge", es: "Esquivar", fr: "Esquive", ja: "回避" },
});

/**
 * The keys are the seats that a gear choice can name. `gearSourceText` reads a word directly by
 * seat and locale, without `translate`, so a slot added here would stay unfilled.
 */
export const seatTexts = texts({
  player: { "zh-CN": "你", "zh-TW": "你", en: "You", es: "Tú", fr: "Vous", ja: "あなた" },
  rival: { "zh-CN": "AI", "zh-TW": "AI", en: "AI", es: "IA", fr: "IA", ja: "AI" },
});
