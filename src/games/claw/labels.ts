// The machine's texts in simplified Chinese; the page's localizer translates them.
import type { ClawAim, ClawGrade, ClawPhase } from "./state";
import type { ClawRarity } from "./toys";

/**
 * The Record type demands a text for each phase, so a phase added to ClawPhase doesn't compile
 * until it has a caption here.
 */
export const CLAW_PHASE_CAPTIONS: Record<ClawPhase, string> = {
  ready: "柜机点亮中",
  aiming: "移动抓爪，寻找稳固夹点",
  descending: "抓爪下降",
  closing: "抓爪闭合",
  lifting: "稳住，正在提升",
  returning: "送往礼物口",
  releasing: "奖品投放",
  celebrating: "本次抓取完成",
  "round-over": "本柜挑战结束",
};

export const CLAW_RARITY_CAPTIONS: Record<ClawRarity, string> = { common: "常见", rare: "稀有", epic: "星耀" };

/**
 * Covers the grades alone. A GripHint can also be guaranteed or by-eye, and whoever shows a hint
 * has to supply those two texts. The entry for none tells the player to look for a target.
 */
export const CLAW_GRADE_CAPTIONS: Record<ClawGrade, string> = {
  perfect: "完美夹点",
  solid: "稳固夹点",
  risky: "擦边夹点",
  none: "寻找目标",
};

/**
 * Worded as a forecast, because it describes the aim before the claw has closed.
 */
export const CLAW_OUTCOME_CAPTIONS: Record<ClawAim["predictedOutcome"], string> = {
  success: "夹力充足",
  slip: "可能滑落",
  "no-target": "还没有对准娃娃",
};

export const CLAW_LABELS = {
  picture: "抓娃娃机布偶夹取游戏画面",
  tickets: "抓取券",
  dropsUsed: "下爪次数",
  caught: "已抓到",
  countdown: "倒计时",
  score: "收藏分",
  collection: "图鉴",
  noTarget: "左右移动抓爪",
  guaranteed: "友情夹力：本次有效接触必定成功",
  assist: "友情夹力",
  assistReady: "下一次有效接触稳稳夹住",
  assistCharging: "滑落会逐格充能",
  latest: "本局最近抓到的娃娃",
  controls: "抓娃娃操作",
  left: "抓爪向左",
  right: "抓爪向右",
  won: "收藏柜满载而归",
  lost: "差一点，再试一次夹点",
  anotherCabinet: "换一柜再抓",
  sameCabinet: "重试这一柜",
};
