// The duel's words in simplified Chinese; the phrase tables translate them.
import type { DuelAction } from "./rules/duel-state";

/** Each action under the name of its sound. */
export const DUEL_ACTION_LABELS: Readonly<Record<Exclude<DuelAction, "skill">, string>> = {
  attack: "平声攻击",
  combo: "叫声三连",
  defend: "压低声防御",
  "move-left": "上扬左移",
  "move-right": "下沉右移",
  jump: "嗷呜跳跃",
};

/**
 * Keyed by the school of a character. The combo text takes the place of the usual attack label in
 * the status when three barks by voice make a combo.
 */
export const SCHOOL_LABELS = {
  dog: { name: "狗狗", call: "汪", combo: "汪汪三连！" },
  cat: { name: "猫猫", call: "喵", combo: "喵喵三连！" },
};

/**
 * One text for each state of the microphone; fallback means that the keyboard stands in for it.
 */
export const LISTENER_LABELS = { idle: "正在接通麦克风", listening: "你的麦克风倾听中", fallback: "键盘补位模式" };

/**
 * From left to right, the direction in which move-right counts up in the rules; code that indexes
 * this list relies on the order.
 */
export const PLACE_LABELS = ["左位", "中位", "右位"];

/**
 * DuelMatch recognizes the countdown by comparing its status with the calibrating text, then
 * switches to waiting, so no other status may share that wording.
 */
export const LABELS = {
  you: "你",
  opponent: "AI 对手",
  howToPlay: "你和 AI 各守左、中、右三个位置。正对列才会命中；上扬左移、下沉右移、嗷呜跳跃，技能亮起后大喊名字。",
  start: "开始吠！",
  changeBreeds: "换角色",
  getReady: "准备开叫",
  time: "本局时间",
  useSkill: "喊招",
  locked: "未解锁",
  draw: "平局！两边都叫到没力了",
  youWin: "你赢了！",

  rules: "你和 AI 各守三个位置 · 正对列才能命中",
  dazzled: "看呆了！暂时不能攻击",
  pushRefused: "柴犬：不要。推位被拒绝！",

  calibrating: "倒计时中，正在听环境声音…",
  waiting: "等待第一声汪 / 喵",
  again: "再来一局，准备开叫！",
  noMicrophone: "麦克风不可用，键盘也能完整游玩",
  hearing: "听见你在叫…",
  checkingName: "听见你在喊，正在核对技能名…",
  sayTheName: "技能已就绪：请喊完整名称，或按 Q",
};
