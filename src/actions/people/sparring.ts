/*
 * Builds the table of sparring actions, for the one who strikes and the one who is struck. The
 * faces come as whole plays from the blows module instead of being listed here, so a change to one
 * of those reaches each action that uses it.
 */
import { actions } from "../body-action";
import { ATTACKING, PUMMELED, STRUCK } from "./blows";

/**
 * Punch, fight and kick share ATTACKING and carry isBlow; getHit and getBeaten have plays of their
 * own and leave the mark out. A new strike needs both the play and the mark, as neither brings the
 * other along. The skeletal moves reuse getHit.
 */
export const SPARRING = actions({
  punch: {
    words: {
      "zh-CN": ["挥拳", "吃我一记棉花拳！"],
      "zh-TW": ["揮拳", "吃我一記棉花拳！"],
      en: ["Punch", "Cotton punch!"],
      es: ["Puñetazo", "¡Puño de algodón!"],
      fr: ["Coup de poing", "Poing de coton !"],
      ja: ["パンチ", "ふわふわパンチ！"],
    },
    emoji: "🥊",
    play: ATTACKING,
    isBlow: true,
  },
  fight: {
    words: {
      "zh-CN": ["连续出拳", "我超凶的！"],
      "zh-TW": ["連續出拳", "我超兇的！"],
      en: ["Punch combo", "Small but fierce!"],
      es: ["Ráfaga de puñetazos", "¡Peluche, pero feroz!"],
      fr: ["Rafale de coups", "Peluche, mais féroce !"],
      ja: ["連続パンチ", "かかってこい！"],
    },
    emoji: "🥊",
    play: ATTACKING,
    isBlow: true,
  },
  kick: {
    words: {
      "zh-CN": ["踢腿", "小短腿出击！"],
      "zh-TW": ["踢腿", "小短腿出擊！"],
      en: ["Kick", "Hi-yah!"],
      es: ["Patada", "¡Patadita va!"],
      fr: ["Coup de pied", "Ya-taa !"],
      ja: ["キック", "ちびキック！"],
    },
    emoji: "🦵",
    play: ATTACKING,
    isBlow: true,
  },
  getHit: {
    words: {
      "zh-CN": ["挨打", "哎哟！"],
      "zh-TW": ["挨打", "唉唷！"],
      en: ["Take a hit", "Oof!"],
      es: ["Recibir un golpe", "¡Ay!"],
      fr: ["Encaisser un coup", "Aïe !"],
      ja: ["攻撃を受ける", "いたっ！"],
    },
    emoji: "💥",
    play: STRUCK,
  },
  getBeaten: {
    words: {
      "zh-CN": ["挨揍", "棉花要跑出来啦！"],
      "zh-TW": ["挨揍", "棉花要跑出來了啦！"],
      en: ["Get beaten up", "Mind the seams!"],
      es: ["Recibir una paliza", "¡Ojo con las costuras!"],
      fr: ["Prendre une raclée", "Gare aux coutures !"],
      ja: ["ボコボコにされる", "綿が出ちゃう～！"],
    },
    emoji: "😭",
    play: PUMMELED,
  },
});
