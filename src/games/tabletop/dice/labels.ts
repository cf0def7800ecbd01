/**
 * Holds the dice game's simplified Chinese labels, grouped by use.
 */
export const DICE_LABELS = {
  dice: { player: "你的骰子", pet: "桌宠的骰子" },
  ready: "按下软胶按钮，和桌宠一起掷骰子",
  tumbling: "咕噜咕噜——骰子正在软垫上翻滚",
  roll: "一起掷骰子",
  rolling: "骰子滚动中…",
  landed: "软垫落地！",
} as const;
