// The embroidery along a weapon. It never moves, so it is sewn into the weapon's picture.

import { inLight, isolated } from "../../../felt/window/needlework";
import { lerp } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { EffectLevels } from "../effect-quality";
import type { WeaponDefinition } from "../weapon-catalog";
import { getWeaponFamilyStyle, type WeaponFamilyId } from "../weapon-families";
import { embroider } from "./prop-felt";

type Span = readonly [from: number, to: number];

/** Where a weapon has room for embroidery and for the light that slides over it, in design units. */
const SPANS: Readonly<Record<WeaponFamilyId, Span | null>> = {
  blade: [48, 144],
  sword: [58, 160],
  spear: [52, 108],
  hammer: [128, 176],
  staff: [36, 138],
  halberd: [30, 104],
  hook: [48, 104],
  arrow: null,
  dart: null,
  whip: null,
};

/** A bolt or stripes lie where their embroidery would. */
const ALREADY_ADORNED: ReadonlySet<WeaponDefinition["id"]> = new Set(["thunder-great-hammer", "dragon-lance"]);

export const engravedSpan = ({ family }: WeaponDefinition) => SPANS[family];

function engravedLine(weapon: WeaponDefinition, [from, to]: Span, markCount: number): string {
  const along = (share: number) => lerp(from, to, share);
  const marks = (mark: string) =>
    Array.from({ length: markCount }, (_, index) => `M${along((index + 0.5) / markCount)} 0${mark}`).join("");
  switch (getWeaponFamilyStyle(weapon).engraving) {
    case "vein":
      return `M${from}-3C${along(0.3)}-7 ${along(0.58)} 6 ${to} 0`;
    case "fuller":
      return `M${from} 0H${to}`;
    case "runes":
      return marks("m-4-4l8 8m0-8l-8 8");
    default:
      return marks("m0-5l4 5l-4 5l-4-5z");
  }
}

export function drawWeaponEngraving(context: Context2D, weapon: WeaponDefinition, levels: EffectLevels): void {
  const span = engravedSpan(weapon);
  if (!span || ALREADY_ADORNED.has(weapon.id)) return;
  const isOnWood = getWeaponFamilyStyle(weapon).engraving === "runes";
  isolated(context, () => {
    context.globalAlpha *= Math.min(1, levels.engravingOpacity + 0.2);
    const line = engravedLine(weapon, span, Math.min(3, levels.trailLayers));
    embroider(context, line, isOnWood ? inLight(weapon.accent, 0.55) : weapon.accent, 3.4);
  });
}
