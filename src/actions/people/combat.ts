/*
 * Describes fighting moves and their aftermath, from attacks and defence to being stunned, knocked
 * away and getting up again. The attacks share one run of beats and are marked as blows, so a
 * change to ATTACKING alters them all. The stunned state borrows PUMMELED, while getting up and
 * being knocked away have beats of their own. Defending, dodging, parrying and turning around
 * leave the face as designed.
 */
import { actions } from "../body-action";
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";
import { ATTACKING, PUMMELED } from "./blows";

/**
 * The looks are shared objects; dazed also appears inside PUMMELED, so a change to it reaches the
 * stunned state as well as the two runs written here.
 */
const { eager, startled, straining, hurt, dazed, sheepish } = LOOKS;

/**
 * Only moves that deal a blow carry isBlow; being stunned or knocked away is the receiving side
 * and goes without it. In knockAway the dizzy cue starts at 0.58 and, with no later beat to end
 * it, lasts until progress 1. If the action took 1000 ms, progress 0.6 would be 20 ms into the
 * cue, still within its 90 ms fade-in, and the fade-out would fill the last 90 ms. getUp shows the
 * same dazed look from 0 to 0.3 but names no cue there; its sweat cue arrives with sheepish at
 * 0.68.
 */
export const COMBAT = actions({
  attack: {
    words: {
      "zh-CN": ["攻击", "看招！"],
      "zh-TW": ["攻擊", "看招！"],
      en: ["Attack", "Take that!"],
      es: ["Atacar", "¡Toma esa!"],
      fr: ["Attaquer", "Prends ça !"],
      ja: ["攻撃", "えいっ！"],
    },
    description: "执行基础攻击",
    emoji: "⚡",
    play: ATTACKING,
    isBlow: true,
  },
  heavyAttack: {
    words: {
      "zh-CN": ["重击", "使出全身的棉花！"],
      "zh-TW": ["重擊", "使出全身的棉花！"],
      en: ["Heavy attack", "With all my stuffing!"],
      es: ["Ataque fuerte", "¡Con todo mi relleno!"],
      fr: ["Attaque puissante", "De tout mon rembourrage !"],
      ja: ["強攻撃", "綿の力、全開！"],
    },
    description: "执行蓄力重击",
    emoji: "💪",
    play: ATTACKING,
    isBlow: true,
  },
  comboAttack: {
    words: {
      "zh-CN": ["连击", "嘿！哈！嘿哈！"],
      "zh-TW": ["連擊", "嘿！哈！嘿哈！"],
      en: ["Combo attack", "Biff! Bop! Boop!"],
      es: ["Ataque combinado", "¡Pim, pam, pum!"],
      fr: ["Enchaînement", "Pif, paf, pouf !"],
      ja: ["連続攻撃", "ぽかぽかぽかっ！"],
    },
    description: "执行连续攻击",
    emoji: "🥊",
    play: ATTACKING,
    isBlow: true,
  },
  defense: {
    words: {
      "zh-CN": ["防御", "我挡！"],
      "zh-TW": ["防禦", "我擋！"],
      en: ["Defend", "Not today!"],
      es: ["Defenderse", "¡Por aquí no pasas!"],
      fr: ["Se défendre", "On ne passe pas !"],
      ja: ["防御", "ガード！"],
    },
    description: "进入防御姿态",
    emoji: "🛡️",
  },
  dodge: {
    words: {
      "zh-CN": ["闪避", "嘿嘿，打不着！"],
      "zh-TW": ["閃避", "嘿嘿，打不到！"],
      en: ["Dodge", "Missed me!"],
      es: ["Esquivar", "¡No me has dado!"],
      fr: ["Esquiver", "Raté !"],
      ja: ["回避", "当たらないよ～！"],
    },
    description: "快速闪避攻击",
    emoji: "💨",
  },
  parry: {
    words: {
      "zh-CN": ["格挡", "原样奉还！"],
      "zh-TW": ["格擋", "原封不動還給你！"],
      en: ["Parry", "Nice try!"],
      es: ["Desviar el golpe", "¡Buen intento!"],
      fr: ["Parer", "Bien essayé !"],
      ja: ["パリィ", "見切った！"],
    },
    description: "格挡迎面攻击",
    emoji: "⚔️",
  },
  getUp: {
    words: {
      "zh-CN": ["起身", "拍拍灰，没事啦！"],
      "zh-TW": ["起身", "拍拍灰，沒事啦！"],
      en: ["Get up", "Good as new!"],
      es: ["Levantarse", "¡Aquí no ha pasado nada!"],
      fr: ["Se relever", "Même pas mal !"],
      ja: ["起き上がる", "ふっかーつ！"],
    },
    description: "从地面重新站起",
    emoji: "🙌",
    play: beats([0, dazed], [0.3, straining], [0.53, eager], [0.68, sheepish, "exprSweat"]),
  },
  stunned: {
    words: {
      "zh-CN": ["眩晕", "好多小星星..."],
      "zh-TW": ["暈眩", "好多小星星…"],
      en: ["Stunned", "Ooh, stars…"],
      es: ["Aturdirse", "Veo estrellitas…"],
      fr: ["Voir des étoiles", "Trente-six chandelles…"],
      ja: ["ふらふら", "お星さまがいっぱい…"],
    },
    description: "表现短暂眩晕",
    emoji: "💫",
    play: PUMMELED,
  },
  turnAround: {
    words: {
      "zh-CN": ["转身", "谁在叫我？"],
      "zh-TW": ["轉身", "誰在叫我？"],
      en: ["Turn around", "Did someone call?"],
      es: ["Darse la vuelta", "¿Me llamaban?"],
      fr: ["Se retourner", "On m’appelle ?"],
      ja: ["振り向く", "呼んだ？"],
    },
    description: "自然转身",
    emoji: "↩️",
  },
  spinKick: {
    words: {
      "zh-CN": ["旋风踢", "旋风腿！"],
      "zh-TW": ["旋風踢", "旋風腿！"],
      en: ["Spin kick", "Spin cycle!"],
      es: ["Patada giratoria", "¡Modo centrifugado!"],
      fr: ["Coup de pied tournant", "Mode essorage !"],
      ja: ["回し蹴り", "くるくるキック！"],
    },
    description: "执行旋转踢击",
    emoji: "🌪️",
    play: ATTACKING,
    isBlow: true,
  },
  knockAway: {
    words: {
      "zh-CN": ["击飞", "我还会回来的！"],
      "zh-TW": ["擊飛", "我還會再回來的！"],
      en: ["Knocked away", "I’ll be baaack!"],
      es: ["Salir por los aires", "¡Volverééé!"],
      fr: ["Vol plané", "Je reviendraiii !"],
      ja: ["吹っ飛ぶ", "あ～れ～！"],
    },
    description: "表现被击飞",
    emoji: "💨",
    play: beats([0, hurt], [0.1, startled], [0.46, hurt], [0.58, dazed, "exprDizzy"]),
  },
});
