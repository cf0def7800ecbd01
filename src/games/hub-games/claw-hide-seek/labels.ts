/*
 * Holds the game's phrases in Chinese and prepares its alerts for each desktop locale. The labels
 * are plain strings, or functions that set a round's numbers into a sentence. The alerts pass
 * through `inAllLocales` when the module loads, so a reader only has to index a row with the
 * current locale. A stands for the hider and B for the seeker throughout.
 */
import { DESKTOP_LOCALES } from "../../../shell/locale";
import type { LocaleRow } from "../../../shell/texts";
import { translateRuntimeText } from "../../localisation/runtime-phrases";

/**
 * The keys of `timeLimits` are the milliseconds of `HIDE_TIME_LIMITS_MS`, so a limit added there
 * needs its label here.
 */
export const HIDE_LABELS = {
  caption: "好友藏匿挑战",
  roles: { hider: "你是 A · 藏匿者", seeker: "你是 B · 抓取者" },
  connecting: "正在连接好友游戏…",
  retry: "重试连接",

  choose: "从这一柜里，秘密选一只娃娃",
  chooseNote: "B 会看到同一柜娃娃，但不知道你选了哪只。只有在限时内把它送进礼物口，B 才获胜；其他娃娃不算目标。",
  toys: "A 选择秘密娃娃",
  picked: "已选中 · 仅你可见",
  pick: "选择这只",
  timeLimit: "抓取时间",
  timeLimits: { 30000: "30 秒 · 紧张", 45000: "45 秒 · 标准", 60000: "60 秒 · 从容" },
  hide: "藏好了 · 交给 B",
  hiding: "正在藏好…",

  hidden: "娃娃已藏好，等待 B 开始",
  searching: "B 正在寻找你的娃娃",
  searchPaused: "B 已暂停 · 倒计时冻结",
  watchNote: "已锁定选择，B 的瞄准提示不会标记目标。抓到目标或时间结束后一起揭晓。",
  secondsLeft: "剩余秒数",
  caught: "B 已抓到",
  pause: "暂停这局",
  resume: "请 B 继续",
  restartWanted: "B 请求重新开始。",
  secretLost: "藏匿记录已丢失，本局无法核验，请重新藏匿。",
  hideAgain: "重新藏匿",
  hideAgainQuestion: "结束这一局并重新藏匿？本局不计胜负。",

  awaitingHider: "等待 A 秘密藏好娃娃",
  awaitingHiderNote: "A 选定后，你将看到同一柜娃娃。目标在结算时揭晓。",
  ready: "A 已经藏好了，你能抓到吗？",
  // Wants seconds, while a round keeps its limit in milliseconds: 45000 has to come in as 45.
  readyNote: (seconds: number) =>
    `你有 ${seconds} 秒，次数不限。目标保持秘密，抓进礼物口才算。暂停和切出窗口会冻结计时。`,
  start: "准备好了 · 开始抓取",
  interrupted: "本机的抓取进度已中断",
  interruptedNote: "为避免重复计时，请让 A 重新藏匿后开始新一局。",
  askRestart: "请求 A 重开",
  restartAsked: "已请求 A 重新藏匿；双方确认前本局仍然有效。",
  checking: "抓取结束，正在与 A 核对并揭晓目标…",
  syncResult: "重新同步结果",

  seekerWon: "B 抓到了！秘密娃娃找到了",
  hiderWon: "A 藏住了！B 没能及时抓到目标",
  secretWas: "这次藏的是",
  // `seconds` is text that has already been formatted; `catches` counts all toys caught, not just
  // the secret one.
  figures: (catches: number, seconds: string) => `${catches} 只入袋 · 用时 ${seconds} 秒 · 双方已核对开局约定`,
  playAgain: "再来一局 · 重新藏匿",
  askAgain: "邀请 A 再来一局",
  askedAgain: "已请求 A 再来一局",
} as const;

/**
 * The cast is needed because `Object.fromEntries` forgets which keys it was given.
 */
const inAllLocales = (phrase: string) =>
  Object.fromEntries(DESKTOP_LOCALES.map((locale) => [locale, translateRuntimeText(phrase, locale)])) as LocaleRow;

/** Rows, like the hub's own failures, whose place they share. */
export const HIDE_ALERTS = {
  pending: inAllLocales("等待好友接受邀请…"),
  notConnected: inAllLocales("好友会话尚未连接，暂不能开局。"),
  silence: inAllLocales("暂未收到好友回应，抓爪与计时已冻结。"),
  sendFailed: inAllLocales("同步失败，抓爪与计时已暂停。请重试连接。"),
  hideFailed: inAllLocales("藏匿失败，请重试。"),
  impossibleSearch: inAllLocales("好友的抓取记录无法验证，请重新开始这一局。"),
  falseReveal: inAllLocales("本局揭晓与开局约定不一致，未判定胜负。请重新开始。"),
};
