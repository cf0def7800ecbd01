import { actions } from "../body-action";
import { ATTACKING, PUMMELED, STRUCK } from "./blows";

export const SPARRING = actions({
  punch: {
    names: { "zh-CN": "挥拳", "zh-TW": "揮拳", en: "Punch", es: "Puñetazo", fr: "Coup de poing", ja: "パンチ" },
    phrase: {
      "zh-CN": "吃我一记棉花拳！",
      "zh-TW": "吃我一記棉花拳！",
      en: "Cotton punch!",
      es: "¡Puño de algodón!",
      fr: "Poing de coton !",
      ja: "ふわふわパンチ！",
    },
    emoji: "🥊",
    play: ATTACKING,
    isBlow: true,
  },
  fight: {
    names: {
      "zh-CN": "连续出拳",
      "zh-TW": "連續出拳",
      en: "Punch combo",
      es: "Ráfaga de puñetazos",
      fr: "Rafale de coups",
      ja: "連続パンチ",
    },
    phrase: {
      "zh-CN": "我超凶的！",
      "zh-TW": "我超兇的！",
      en: "Small but fierce!",
      es: "¡Peluche, pero feroz!",
      fr: "Peluche, mais féroce !",
      ja: "かかってこい！",
    },
    emoji: "🥊",
    play: ATTACKING,
    isBlow: true,
  },
  kick: {
    names: { "zh-CN": "踢腿", "zh-TW": "踢腿", en: "Kick", es: "Patada", fr: "Coup de pied", ja: "キック" },
    phrase: {
      "zh-CN": "小短腿出击！",
      "zh-TW": "小短腿出擊！",
      en: "Hi-yah!",
      es: "¡Patadita va!",
      fr: "Ya-taa !",
      ja: "ちびキック！",
    },
    emoji: "🦵",
    play: ATTACKING,
    isBlow: true,
  },
  getHit: {
    names: {
      "zh-CN": "挨打",
      "zh-TW": "挨打",
      en: "Take a hit",
      es: "Recibir un golpe",
      fr: "Encaisser un coup",
      ja: "攻撃を受ける",
    },
    phrase: { "zh-CN": "哎哟！", "zh-TW": "唉唷！", en: "Oof!", es: "¡Ay!", fr: "Aïe !", ja: "いたっ！" },
    emoji: "💥",
    play: STRUCK,
  },
  getBeaten: {
    names: {
      "zh-CN": "挨揍",
      "zh-TW": "挨揍",
      en: "Get beaten up",
      es: "Recibir una paliza",
      fr: "Prendre une raclée",
      ja: "ボコボコにされる",
    },
    phrase: {
      "zh-CN": "棉花要跑出来啦！",
      "zh-TW": "棉花要跑出來了啦！",
      en: "Mind the seams!",
      es: "¡Ojo con las costuras!",
      fr: "Gare aux coutures !",
      ja: "綿が出ちゃう～！",
    },
    emoji: "😭",
    play: PUMMELED,
  },
});
