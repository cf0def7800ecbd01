/*
 * Checks which failures keep words of their own and which get the fallback.
 */
import { expect, it } from "vitest";
import { ExplainedFailure, hubErrorText } from "./hub-error-text";
import { hubTexts } from "./hub-texts";

const { forbidden: fallback, rateLimited, timedOut } = hubTexts;

// Every object inherits "constructor", so only a lookup of own keys refuses it. A bare string is
// no Error.
it.each([
  [new Error("rateLimited"), rateLimited],
  [new ExplainedFailure(timedOut), timedOut],
  [new Error('Blocked unauthorized IPC sender for "hub-companion:contacts"'), fallback],
  [new Error("constructor"), fallback],
  ["rateLimited", fallback],
])("puts %s into words, and never shows a foreign message", (failure, text) => {
  expect(hubErrorText(failure, fallback)).toBe(text);
});
