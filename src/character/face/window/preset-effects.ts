// The little extra that each expression preset brings along.
import { detectExpressionPreset, type FacePresetEffect } from "../expression-presets";
import { computeFaceBuilderLayout, type OverlayFaceLayout } from "../face-layout";
import { type AppliqueName, sewApplique } from "./appliques";
import { drawBlush } from "./face-finish";
import { STAR_EYE_COLOR, TEAR_COLOR } from "./glyphs/eyes";
import { atPlace, type Sewing, sideOf } from "./sewing";

/**
 * Draws around its own origin, so a `flip` of −1 mirrors the appliqué without moving it.
 */
function pin(sewing: Sewing, name: AppliqueName, color: string, x: number, y: number, radius: number, flip = 1): void {
  atPlace(sewing, { x, y }, { x: flip, y: 1 }, () => sewApplique(sewing.context, name, color, [0, 0], radius));
}

const badge = (name: AppliqueName, color: string) => (sewing: Sewing) =>
  pin(sewing, name, color, sewing.seat.badge.x, sewing.seat.badge.y, 29);

const tears =
  (radius: number) =>
  (sewing: Sewing, { eyeCenters, eyeY }: OverlayFaceLayout) => {
    // Larger drops hang lower: at a glyph scale and aspect of 1, a radius of 17 puts the center
    // 53.9 below the eye, one of 28 puts it 61.6 below. The aspect stretches the distance just as
    // it stretches the glyphs.
    const belowEye = eyeY + (42 * sewing.seat.glyphScale + radius * 0.7) * sewing.aspect;
    for (const [index, x] of eyeCenters.entries())
      pin(sewing, "drop", TEAR_COLOR, x + sideOf(sewing, index) * 28, belowEye, radius);
  };

const EFFECTS: Record<FacePresetEffect, (sewing: Sewing, layout: OverlayFaceLayout) => void> = {
  blush(sewing) {
    // A design that already has a blush of 0.5 or more keeps its own, without a second one on top.
    if (sewing.settings.finish.blush < 0.5) drawBlush(sewing, "#f0706a", 0.62);
  },
  tears: tears(17),
  "tears-large": tears(28),
  anger: badge("anger", "#d8363f"),
  sweat: badge("drop", TEAR_COLOR),
  sparkle: badge("spark", STAR_EYE_COLOR),
  shout(sewing, { mouthX, mouthY }) {
    for (const side of [-1, 1]) pin(sewing, "rays", "#c8554c", mouthX + side * 74, mouthY + 16, 22, side);
  },
  sleep(sewing, { mouthX, mouthY }) {
    // The bubble and the "zed" go to the side the face looks to: left of the mouth for a face that
    // looks right.
    const side = sewing.settings.facing === "right" ? -1 : 1;
    pin(sewing, "bubble", TEAR_COLOR, mouthX + side * 44, mouthY + 2, 17);
    pin(sewing, "zed", "#6886b4", mouthX + side * 92, mouthY - 8, 20);
  },
};

export function drawPresetEffect(sewing: Sewing): void {
  // Without a matching preset, or with one that has no effect, nothing is drawn and no layout is
  // computed.
  const effect = detectExpressionPreset(sewing.settings)?.effect;
  if (effect) EFFECTS[effect](sewing, computeFaceBuilderLayout(sewing.settings, sewing.seat));
}
