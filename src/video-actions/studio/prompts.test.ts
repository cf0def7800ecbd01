/*
 * Checks that whitespace in a description collapses, that the framing follows the kind, and that a
 * blank description gives no prompt.
 */
import { expect, it } from "vitest";
import { buildActionPrompt } from "./prompts";

it("puts the user's description on one line, before the rules for its subject", () => {
  expect(buildActionPrompt(" waves \n\t twice ", "human")).toContain("动作要求：waves twice人物从头顶");
  expect(buildActionPrompt("rolls over", "pet")).toContain("动作要求：rolls over宠物全身");
  expect(buildActionPrompt(" \n ", "pet")).toBe("");
});
