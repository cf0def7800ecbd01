/*
 * Supplies gomoku's wording in simplified Chinese and picks its status line, in which an outcome
 * takes precedence over the turn.
 */
import type { GomokuState } from "./rules";

export const GOMOKU_LABELS = {
  goal: "你的暖色头像对阵桌宠的湖蓝头像，横竖斜先连成五枚获胜",
  turns: { player: "你的回合", pet: "桌宠回合" },
  over: "本盘结束",
} as const;

const ENDINGS = {
  win: "五枚暖色头像连成线，你赢啦！",
  loss: "桌宠的湖蓝头像先连成五枚，再来一盘吧",
  draw: "棋盘铺满了，这盘握手言和",
};

export function gomokuStatus({ outcome, turn, lastMove }: GomokuState): string {
  if (outcome) return ENDINGS[outcome];
  if (turn === "pet") return "桌宠正托着下巴想一步…";
  return lastMove ? "点击落子" : "你执暖色头像先行，点一个交叉位置落子";
}
