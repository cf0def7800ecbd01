/*
 * Checks by worked numbers where a face ends up on the canvas when it follows a sprite, a head
 * bone or a moving picture, and how its features are then laid out. The three anchor tests share
 * one face, whose box and fit are chosen to give round results. The layout test stands apart and
 * starts from a bare anchor.
 */
import { describe, expect, it } from "vitest";
import { createKeyframeTransform } from "../../rig/clips/transform-clip";
import { DEFAULT_FACE_FIT } from "../project/face-fit";
import { DEFAULT_TEMPLATE } from "../templates/template-catalog";
import { computeFaceEffectLayout } from "./effect-layout";
import { expressionAnchorForBone, expressionAnchorForSprite, expressionAnchorForTransform } from "./expression-anchor";

const box = { centerX: 0.25, centerY: 0.4, width: 0.4, height: 0.2 };
const face = {
  slot: { ...DEFAULT_TEMPLATE.faceSlot, ...box },
  fit: { ...DEFAULT_FACE_FIT, scale: 1, offsetX: 0.25 },
  sewn: null,
  printed: null,
};
/**
 * The bases come from sines and cosines, so they are compared with a tolerance.
 */
const near = (...values: number[]) => values.map((value) => expect.closeTo(value));

function spriteAnchor(mirrored: boolean, visible = true) {
  const frame = { face: { ...box, rotation: 0.3, visible } } as Parameters<typeof expressionAnchorForSprite>[0];
  return expressionAnchorForSprite(frame, { x: 10, y: 20, width: 200, height: 100 }, face, mirrored);
}

describe("expression anchors", () => {
  it("follow a sprite's face box, also through a mirror", () => {
    const [cos, sin] = [Math.cos(0.3), Math.sin(0.3)];
    // The box's center is at 10 + 0.25 * 200 = 60, and the fit moves it by a quarter of the face's
    // 80 pixels, to 80.
    expect(spriteAnchor(false)).toMatchObject({ centerX: 80, centerY: 60, basis: near(cos, sin, -sin, cos) });
    // 70 pixels from the left edge become 70 from the right: 210 - 70 = 140.
    expect(spriteAnchor(true)).toMatchObject({ centerX: 140, rotation: -0.3, basis: near(-cos, sin, sin, cos) });
    expect(spriteAnchor(false, false)).toBeNull();
  });

  it("turn and grow with the head bone, and survive its collapse", () => {
    // The bone doubles and makes a quarter turn, so the fit's 20 pixels to the right become 40
    // downward, from 60 to 100.
    expect(expressionAnchorForBone([0, 2, -2, 0, 50, 60], face, 200, 100)).toMatchObject({
      centerX: 50,
      centerY: 100,
      width: 160,
      height: 40,
      rotation: Math.PI / 2,
    });
    expect(expressionAnchorForBone([0, 0, 0, 0, 0, 0], face, 200, 100)).toMatchObject({
      width: 1,
      basis: [0, 0, 0, 0],
    });
  });

  it("move with a picture that is skewed, then scaled, then turned", () => {
    // The order matters: scaling before skewing would put the face at -70 and not at -80.
    const frame = { ...createKeyframeTransform(), skewX: 1, scaleX: 2, rotation: Math.PI / 2, opacity: 0.5 };
    const { centerX, centerY, opacity } = expressionAnchorForTransform(face, 200, 100, frame, 150, 200);
    // The face lies at (−30, −10): skewed to (−40, −10), scaled to (−80, −10), turned to (10, −80).
    expect([centerX, centerY, opacity]).toEqual(near(160, 120, 0.5));
  });

  it("lay out even a tiny face large enough to read", () => {
    const layout = computeFaceEffectLayout({ centerX: 0, centerY: 0, width: 10, height: 10, rotation: 0 });
    // The size is raised to 24 first. 72 / 24 = 3 is then capped at 1.42, and the eyes lie 24 * 88
    // / 512 from the middle.
    expect(layout).toMatchObject({ width: 24, symbolScale: 1.42, eyeCenters: [-4.125, 4.125] });
  });
});
