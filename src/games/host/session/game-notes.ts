// In simplified Chinese only: the other locales have the lobby's own difficulty texts and a plain "trophy".
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { AI_DIFFICULTY_IDS, normalizeAiDifficulty } from "./ai-difficulty";

/**
 * Whom the AI plays: the pet as the player's opponent, a stranger whom the player meets as the pet, a rival
 * whom the player chooses for a match without the pet, or the pet as a partner. Without an AI the difficulty sets the
 * pressure.
 */
export type GameAiRole = "opponent" | "stranger" | "challenger" | "partner" | "pressure";

export interface GameDifficultyNotes {
  mode: GameAiRole;
  easiest: string;
  medium: string;
  /** Where the medium note names a figure that no longer holds at the third difficulty. */
  harder?: string;
  hardest: string;
}

export const GAME_DIFFICULTY_NOTES: Readonly<Record<DesktopGameId, GameDifficultyNotes>> = {
  rps: {
    mode: "opponent",
    easiest: "多数时候随机出拳，常错过反制。",
    medium: "偶尔记住上一拳并做反制。",
    hardest: "会根据已完成回合判断你的习惯，但不会读取本轮手势。",
  },
  gomoku: {
    mode: "opponent",
    easiest: "在附近随手落子，常漏防守。",
    medium: "优先连线与基础防守。",
    hardest: "只从最佳候选落子，优先成五和堵杀。",
  },
  dice: {
    mode: "pressure",
    easiest: "双方使用公平骰子，先拿到两颗星。",
    medium: "双方使用公平骰子，先拿到三颗星。",
    harder: "双方使用公平骰子，先拿到四颗星。",
    hardest: "双方使用公平骰子，先拿到五颗星。",
  },
  claw: {
    mode: "pressure",
    easiest: "更多抓取券与满格友情夹力。",
    medium: "标准抓取券与逐次充能辅助。",
    hardest: "抓取券更少，夹点必须更准。",
  },
  match3: {
    mode: "stranger",
    easiest: "常选次优交换，思考更久。",
    medium: "从前排连锁中选择。",
    hardest: "稳定挑选最佳伤害、状态和特殊宝石组合。",
  },
  jigsaw: {
    mode: "partner",
    easiest: "12 块拼图，AI 会很快接力。",
    medium: "24 块拼图，交替协作。",
    harder: "48 块拼图，交替协作。",
    hardest: "48 块拼图，AI 留出更多观察空间。",
  },
  tetris: {
    mode: "opponent",
    easiest: "AI 常在不佳列落块，也会迟疑。",
    medium: "标准接块与消行。",
    hardest: "快速选列、旋转并果断硬降。",
  },
  whack: {
    mode: "stranger",
    easiest: "反应慢，常判断错洞。",
    medium: "会追踪地鼠和星星。",
    hardest: "反应快、命中和闪避更稳定。",
  },
  bomber: {
    mode: "stranger",
    easiest: "AI 思考慢，较少主动布雷。",
    medium: "标准寻路、逃火和布雷。",
    hardest: "更快决策，主动追击与封路。",
  },
  combat: {
    mode: "stranger",
    easiest: "防反稀疏，进攻节奏慢。",
    medium: "会看距离和普通攻击窗口。",
    hardest: "更快逼近、格挡、闪避与反击。",
  },
  fishing: {
    mode: "stranger",
    easiest: "AI 提竿和挣脱时机常失误。",
    medium: "标准感知潮汐和拉力。",
    hardest: "更快读拉力、精准起竿与冲刺。",
  },
  "bark-duel": {
    mode: "challenger",
    easiest: "AI 出招慢，较少防守和连招。",
    medium: "标准走位、跳跃与攻击。",
    hardest: "更快读弹道，稳定防反和技能。",
  },
  volleyball: {
    mode: "stranger",
    easiest: "追球范围小，起跳晚。",
    medium: "稳定追球与普通起跳。",
    hardest: "预测落点更准，拦网和救球更快。",
  },
  catch: {
    mode: "pressure",
    easiest: "掉落更慢、生命更多。",
    medium: "标准掉落和三条生命。",
    hardest: "掉落更快、生成更密、容错更少。",
  },
  bounce: {
    mode: "pressure",
    easiest: "目标更低、平台更宽。",
    medium: "标准高度与平台分布。",
    hardest: "目标更高、平台更分散。",
  },
};

export const TROPHY_NAMES: Readonly<Record<DesktopGameId, string>> = {
  rps: "猜拳对决奖杯",
  gomoku: "五子连珠奖杯",
  dice: "骰子对决奖杯",
  claw: "抓娃娃机奖杯",
  match3: "连锁消消乐奖杯",
  jigsaw: "拼图接力赛奖杯",
  tetris: "方块大投递奖杯",
  whack: "地鼠大追击奖杯",
  bomber: "炸弹对决奖杯",
  combat: "格斗擂台奖杯",
  fishing: "鱼竿对决奖杯",
  "bark-duel": "汪喵对吼奖杯",
  volleyball: "沙滩排球奖杯",
  catch: "接星星奖杯",
  bounce: "云朵蹦蹦跳奖杯",
};

export function describeGameDifficulty(type: DesktopGameId, difficulty: unknown): string {
  const { easiest, medium, harder = medium, hardest } = GAME_DIFFICULTY_NOTES[type];
  return [easiest, medium, harder, hardest][AI_DIFFICULTY_IDS.indexOf(normalizeAiDifficulty(difficulty))]!;
}
