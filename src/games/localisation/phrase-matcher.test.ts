/*
 * Runs one small translator over short texts to pin down which source wins, what stays untouched
 * and when a text comes back as it was.
 */
import { describe, expect, it } from "vitest";
import { createPhraseTranslator } from "./phrase-matcher";

describe("the matcher", () => {
  const translate = createPhraseTranslator([
    ["你", "妳", "You", "", "", ""],
    ["你赢", "妳贏", "You win", "", "", ""],
    ["赢了！", "贏了！", " wins!", "", "", ""],
    ["+弹.", "+彈", "old", "", "", ""],
    ["+弹.", "+彈", "$& Bomb", "", "", ""],
  ]);

  // In the first case, 你赢 uses up the 赢 that 赢了！ would need, so 了！ stays. In the third, an
  // unescaped dot would also match "+弹!".
  it.each([
    ["takes the leftmost source before a longer one that overlaps it", "你赢了！", "en", "You win了！"],
    ["keeps what stands between the sources", "Anna赢了！\n你 3", "en", "Anna wins!\nYou 3"],
    ["reads sources and cells literally, and lets the later row count", "+弹. +弹!", "en", "$& Bomb +弹!"],
    ["removes a phrase whose cell is empty", "3你", "es", "3"],
    ["leaves simplified Chinese alone", "你赢", "zh-CN", "你赢"],
    ["leaves a locale without a column alone", "你赢", "de", "你赢"],
  ])("%s", (_, text, locale, expected) => expect(translate(text, locale)).toBe(expected));
});
