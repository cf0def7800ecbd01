import { texts } from "../../shell/texts";

/** The actions that the editor calls otherwise than the menus do, or that no menu names. */
export const ACTION_DISPLAY_NAMES = texts({
  skeletalWave: { "zh-CN": "挥手", "zh-TW": "揮手", en: "Wave", es: "Saludar", fr: "Coucou", ja: "手を振る" },
  skeletalWalk: { "zh-CN": "走路", "zh-TW": "走路", en: "Walk", es: "Caminar", fr: "Marcher", ja: "歩く" },
  idle: {
    "zh-CN": "呼吸待机",
    "zh-TW": "呼吸待機",
    en: "Breathing idle",
    es: "Respirar",
    fr: "Respirer",
    ja: "ひと息",
  },
  smile: { "zh-CN": "开心", "zh-TW": "開心", en: "Happy", es: "Feliz", fr: "Joie", ja: "にっこり" },
  binoculars: {
    "zh-CN": "望远镜",
    "zh-TW": "望遠鏡",
    en: "Binoculars",
    es: "Prismáticos",
    fr: "Jumelles",
    ja: "双眼鏡",
  },
  drag: {
    "zh-CN": "拖拽惯性",
    "zh-TW": "拖曳慣性",
    en: "Drag momentum",
    es: "Balanceo",
    fr: "Balancement",
    ja: "ぶらぶら",
  },
  exit: { "zh-CN": "告别", "zh-TW": "告別", en: "Farewell", es: "Despedida", fr: "Au revoir", ja: "さよなら" },
  animalQuadIdle: {
    "zh-CN": "呼吸待机",
    "zh-TW": "呼吸待機",
    en: "Breathing idle",
    es: "Respirar",
    fr: "Respirer",
    ja: "ひと息",
  },
  animalQuadHop: {
    "zh-CN": "原地蹦跳",
    "zh-TW": "原地蹦跳",
    en: "Hop in place",
    es: "Saltitos",
    fr: "Sautiller",
    ja: "その場でぴょん",
  },
  animalQuadPlayBow: {
    "zh-CN": "邀请玩耍",
    "zh-TW": "邀請玩耍",
    en: "Play bow",
    es: "Invitar a jugar",
    fr: "Appel au jeu",
    ja: "あそぼのポーズ",
  },
  dying: { "zh-CN": "濒死", "zh-TW": "瀕死", en: "Critical", es: "Crítico", fr: "Critique", ja: "瀕死" },
});
