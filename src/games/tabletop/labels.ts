export const TABLETOP_LABELS = {
  sides: { player: "你", pet: "桌宠" },
  petPortrait: "正在和你玩游戏的桌宠",
  outcomes: { win: "你赢", loss: "桌宠赢", draw: "平手" },
} as const;
