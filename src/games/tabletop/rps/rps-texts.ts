import { texts } from "../../../shell/texts";

/** The texts with a number or a name in them. */
export const RPS_TEXTS = texts({
  round: {
    "zh-CN": "第 {round} 拳",
    "zh-TW": "第 {round} 拳",
    en: "Throw {round}",
    es: "Jugada {round}",
    fr: "Coup {round}",
    ja: "{round}回目",
  },
  winningHand: {
    "zh-CN": "{hand}胜利动作",
    "zh-TW": "{hand}勝利動作",
    en: "{hand}, celebrating",
    es: "{hand}: gesto de victoria",
    fr: "{hand} : geste de victoire",
    ja: "{hand}の勝利ポーズ",
  },
});
