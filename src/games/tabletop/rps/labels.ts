import type { RpsState } from "./rules";

export const THROW_LABELS = {
  rock: {
    name: "石头",
    hint: "赢剪刀",
    winName: "岩冠重拳",
    roundWon: "重拳砸出王冠！这拳拿下",
    matchWon: "王冠石头拳登场，你是猜拳冠军！",
  },
  scissors: {
    name: "剪刀",
    hint: "赢布",
    winName: "胜利剪彩",
    roundWon: "咔嚓剪开彩带！这拳拿下",
    matchWon: "胜利剪彩完成，你是猜拳冠军！",
  },
  paper: {
    name: "布",
    hint: "赢石头",
    winName: "纸翼凯旋",
    roundWon: "布掌放飞胜利！这拳拿下",
    matchWon: "布掌放飞胜利，你是猜拳冠军！",
  },
} as const;

export const RPS_LABELS = {
  goal: "石头、剪刀、布——先拿到两颗纽扣星的人获胜",
  choices: "选择猜拳手势",
  hands: { player: "你的手势", pet: "桌宠的手势" },
  unshown: { player: "等待出拳", pet: "尚未揭晓" },
} as const;

export function rpsStatus({ phase, throws, outcome, winner }: RpsState): string {
  if (!throws) return "选一个手势，和桌宠同时出拳";
  if (winner) return winner === "player" ? THROW_LABELS[throws.player].matchWon : "桌宠险胜，再试一次？";
  if (!outcome) return phase === "windup" ? "一、二、三——软胶手势准备中" : "同时揭晓！";
  return { win: THROW_LABELS[throws.player].roundWon, loss: "桌宠猜中了这一拳", draw: "心有灵犀，平手再来" }[outcome];
}
