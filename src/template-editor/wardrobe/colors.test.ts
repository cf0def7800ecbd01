/*
 * Pins down how colors are read, how the history is ordered and what a damaged store yields.
 */
import { expect, it } from "vitest";
import { loadTemplateColorHistory, normalizeHexColor, pushRecentColor } from "./colors";

const grays = (digits: string) => [...digits].map((digit) => `#${digit.repeat(6)}`);

it("reads six hexadecimal digits and nothing else", () => {
  expect(["abc123", " #ABC123 ", "#abc", "#abc1234"].map(normalizeHexColor)).toEqual([
    "#abc123",
    "#abc123",
    null,
    null,
  ]);
});

// After the 7 the list is 765432, the 1 having dropped out. The second 5 then moves to the front
// and pushes nothing out.
it("keeps the six newest colors, each once", () => {
  expect(grays("12345675").reduce<string[]>(pushRecentColor, [])).toEqual(grays("576432"));
});

it.each([
  [JSON.stringify(grays("123")), grays("123")],
  [JSON.stringify(grays("1234567")), grays("234567")],
  ['[1, "#GGGGGG", "#D33843"]', ["#d33843"]],
  ["{}", []],
  ["not json", []],
])("loads the history %s", (text, colors) => {
  expect(loadTemplateColorHistory({ getItem: () => text, setItem() {} })).toEqual(colors);
});
