/*
 * Cuts a striped test skin, half solid and half sheer, into three parts, then lays them over each
 * other in order and compares the result with the uncut pixels.
 */
import { expect, test } from "vitest";
import { blank, pixelsOf } from "../felt/pictures";
import { cutChain, tighten } from "./slicing";

test("the parts of a chain end at their joints and add up to the skin again, where it is solid and where it is sheer", () => {
  const skin = blank(60, 200);
  skin.fillStyle = "#f2a65e";
  skin.fillRect(10, 10, 20, 180);
  skin.globalAlpha = 0.4;
  skin.fillRect(30, 10, 20, 180);
  const uncut = pixelsOf(skin.canvas);

  const joints = [10, 70, 130, 190].map((y) => [30, y] as const);
  const parts = cutChain(tighten(skin.canvas), joints);
  // The row at the joint itself stays with the inner part, so a joint at 70 gives a lower edge of
  // 71.
  expect(parts.map(({ bounds }) => bounds.y + bounds.height)).toEqual([71, 131, 190]);

  const sewn = blank(60, 200);
  for (const { picture, bounds } of parts) sewn.drawImage(picture, bounds.x, bounds.y);
  const differences = pixelsOf(sewn.canvas).map((level, at) => Math.abs(level - uncut[at]!));
  expect(differences.reduce((most, difference) => Math.max(most, difference))).toBeLessThanOrEqual(5);
});
