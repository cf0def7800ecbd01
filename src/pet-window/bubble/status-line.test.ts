/*
 * Checks the order in which statusLine picks its words: an action's own phrase, then the attack
 * line, then its name or the stock line.
 */
import { expect, it } from "vitest";
import { actionLabel } from "../../character/actions/action-labels";
import { statusLine } from "./status-line";

it.each([
  ["walk", "fr", "🚶 En promenade…"],
  ["drag", "zh-CN", "😵 别摇我啦！"],
  ["skeletalGetUp", "en", "🦴 Good as new!"],
  ["weapon:jade-short-blade:upLeft", "ja", "⚔️ 攻撃！"],
  ["weapon:jade-short-blade:upLeft", "zh-CN", expect.stringMatching(/^⚔️ \S+ · 左上攻击！$/)],
  ["exprWink", "zh-CN", "✨ 正在行动…"],
  ["exprWink", "ja", `✨ ${actionLabel("ja", "exprWink")}…`],
  ["weapon:unknown:up", "es", "✨ En acción…"],
] as const)("says of %j in %s", (state, locale, line) => {
  expect(statusLine(state, locale)).toEqual(line);
});
