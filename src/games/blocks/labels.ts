// Texts that the phrase tables translate. Those with a figure inside are in blocks-texts.ts.

import type { DangerTier } from "./well";

export const BLOCKS_LABELS = {
  level: "等级",
  tray: "你的下一批方块排序台",
  trayTitle: "下一批 · 5 块",
  open: "可投递",
  closed: "等待接块",
  closedHint: "桌宠 AI 接近本批末尾时开放投递",
  order: "方块投递顺序",
  earlier: "前移",
  later: "后移",
  send: "投递！",
  standby: "待机",
  firstBatch: ["等待你排好首批 5 块", "按 H 丢下来"],
  nextBatch: ["这一批接完了", "等待你发车"],
  sent: "你发车 · 5 块砸来!",
  sentAutomatically: "时间到 · 自动投递 5 块!",
  fourLines: "四行贯穿!",
  avalanche: "大量方块来袭!",
  topOut: "方块暴雨砸下来了！",
  buried: "桌宠 AI 被方块埋住了！",
} as const;

export const PRESSURE_LABELS: Record<DangerTier, string> = {
  safe: "接块稳定",
  warning: "压力上升",
  danger: "高位危险",
  critical: "触顶警报",
};
