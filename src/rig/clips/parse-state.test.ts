/*
 * Checks that a state's text comes back unchanged and that misspelt names, unknown equipment and a
 * name inherited from `Object.prototype` give null.
 */
import { expect, it } from "vitest";
import { parseState } from "./parse-state";

it.each([
  ["exprAngry", true],
  ["exprAngy", false],
  ["skeletalFallDown", true],
  ["rig:a1", true],
  ["weapon:jade-staff:up", true],
  ["weapon:unknown:up", false],
  ["shield:oak-iron-shield:guard", false],
  ["constructor", false],
  ["", false],
])("takes %j for a state: %s", (text, isState) => {
  expect(parseState(text)).toBe(isState ? text : null);
});
