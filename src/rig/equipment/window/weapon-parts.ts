// The parts that the ten families share. A weapon is designed lying along +x, with the grip on the origin and the tip
// at `DESIGN_REACH`; +y is the side that leads a falling blow.

import { motif } from "../../../felt/window/motifs";
import { CREAM, cushion, inLight, type Knot, paint, runningStitch } from "../../../felt/window/needlework";
import { at, bead, cord, GOLD } from "../../../felt/window/notions";
import { mixHex, withAlpha } from "../../../shell/color";
import type { Context2D } from "../../../shell/window/surface";
import type { WeaponDefinition } from "../weapon-catalog";
import { bar, collar, type Outline, pathOf, stuffed, wound } from "./prop-felt";

export const DESIGN_REACH = 200;

export type WeaponPattern = (context: Context2D, weapon: WeaponDefinition) => void;
/** By variant. */
export type FamilyPatterns = readonly [WeaponPattern, WeaponPattern, WeaponPattern];

/** Felt is never as dark as the lacquer that it stands for, or it would vanish on a dark wallpaper. */
export const handleFelt = ({ handle, accent }: WeaponDefinition) => inLight(mixHex(handle, accent, 0.2), 0.1);

/** Satin for steel: palest along the ridge, dipped in the accent towards the far edge. */
export function metalGradient(context: Context2D, weapon: WeaponDefinition, halfHeight: number): CanvasGradient {
  const gradient = context.createLinearGradient(0, -halfHeight, 0, halfHeight);
  gradient.addColorStop(0, withAlpha(weapon.metal, 0));
  gradient.addColorStop(0.42, withAlpha("#ffffff", 0.55));
  gradient.addColorStop(0.54, withAlpha(weapon.accent, 0.14));
  gradient.addColorStop(1, withAlpha(weapon.accent, 0.3));
  return gradient;
}

/** A blade or a head. */
export function metal(context: Context2D, weapon: WeaponDefinition, outline: Outline, decorate?: () => void): void {
  const path = pathOf(outline);
  stuffed(context, path, weapon.metal, {
    backing: weapon.accent,
    decorate() {
      paint(context, path, metalGradient(context, weapon, 36));
      decorate?.();
    },
  });
}

/** A wooden shaft with its seam. */
export function shaft(context: Context2D, weapon: WeaponDefinition, from: number, to: number, height = 17): void {
  const wood = handleFelt(weapon);
  cushion(context, bar(from, to, height), wood, 8);
  runningStitch(context, new Path2D(`M${from + 10} 0H${to - 6}`), inLight(wood, 0.55), 2);
}

/** The wound grip under the hand, and its pommel. */
export function drawWeaponGrip(context: Context2D, weapon: WeaponDefinition, pommel = weapon.accent): void {
  wound(context, bar(-36, 26, 20), handleFelt(weapon), weapon.accent, 13);
  bead(context, [-38, 0], 13, pommel);
}

export type GuardStyle = "cross" | "crescent" | "flare";

/** Each 100 high. */
const GUARDS: Readonly<Record<GuardStyle, string>> = {
  cross: "M-9-34C-22-54 22-54 9-34Q15 0 9 34C22 54-22 54-9 34Q-15 0-9-34Z",
  crescent: "M16-50Q26-52 22-42Q2 0 22 42Q26 52 16 50C-26 34-26-34 16-50Z",
  flare: "M14-52Q24-54 21-42Q10-20 20 0Q10 20 21 42Q24 54 14 52Q-6 46-6 30Q-16 22-12 0Q-16-22-6-30Q-6-46 14-52Z",
};

export function drawWeaponGuard(
  context: Context2D,
  weapon: WeaponDefinition,
  x: number,
  size: number,
  style: GuardStyle,
): void {
  at(context, [x, 0], 0, 1, () => {
    cushion(context, motif(GUARDS[style], size / 2), weapon.accent, 8);
    runningStitch(context, motif("M3-36Q-4 0 3 36", size / 2), CREAM, 2.4);
  });
}

/** A small motif of radius 50, sewn on. */
export function applique(context: Context2D, shape: string, place: Knot, radius: number, color: string, angle = 0) {
  at(context, place, angle, 1, () => cushion(context, motif(shape, radius), color, radius * 0.3));
}

/** The shaft of a spear or a halberd, with its shoe. */
export function pole(context: Context2D, weapon: WeaponDefinition): void {
  shaft(context, weapon, -52, 156, 15);
  wound(context, bar(-22, 24, 18), weapon.accent, inLight(weapon.accent, 0.6), 12);
  collar(context, -50, 20, GOLD, 14);
}

/** Gold rings through a piece. */
export function rings(context: Context2D, places: readonly Knot[], radius: number): void {
  for (const [x, y] of places) {
    const ring = new Path2D();
    ring.arc(x, y, radius, 0.9 * Math.PI, 2.55 * Math.PI);
    cord(context, ring, GOLD, 5.5);
  }
}
