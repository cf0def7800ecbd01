// Texts that the phrase tables translate. The others are in whack-texts.ts.

import type { WhackRole } from "./state";

/**
 * Apart from the shared row of "you", each text equals the first cell of the row with the same key
 * in whack-phrases.ts. A text changed in only one of the two makes them differ.
 */
export const WHACK_LABELS = {
  stage: "地鼠大追击九宫格地洞游戏画面",
  lobbyTitle: "你与 AI 轮换追逐",
  chooseRole: "我先扮演",
  start: "开始百变对局",
  fairness: "同一星星路线，第二回合身份互换",
  you: "你",
  firstRound: "身份就位",
  secondRound: "角色互换",
  swapping: "准备互换身份…",
  addingUp: "正在汇总两回合…",
  hits: "命中",
  stars: "收星",
  tricks: "骗锤",
  backToLobby: "重新选择开场身份",
  decoy: "假身",
  tunnel: "遁地",
  heavy: "重锤",
  scan: "扫描",
} as const;

export const WHACK_ROLE_NAMES: Record<WhackRole, string> = { mole: "机灵地鼠", hammer: "追踪锤灵" };

export const WHACK_ROLE_NOTES: Record<WhackRole, string> = {
  mole: "藏着不得分，必须冒险探头拿星",
  hammer: "乱敲会断连击，假身还会反送分",
};
