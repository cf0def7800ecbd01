/*
 * Turns recolor settings into the numbers that the pixel loop needs, and into a key under which a
 * finished picture can be cached. Both rest on the same test of whether the settings change any
 * cloth. A skin dye makes settings active and enters the key, but the plan knows nothing of it.
 */
import type { TemplateRecolorSettings } from "../../character/templates/appearance";
import { clamp } from "../../shell/numbers";
import { type Hsl, parseTemplateColor, rgbToHsl } from "./hsl";

/** A color with less saturation than this has no hue to speak of. */
export const GREY_SATURATION = 0.02;

/** What is worked out once for a picture, before its pixels are gone through. */
export interface RecolorPlan {
  baseHue: number;
  hueShift: number;
  tolerance: number;
  saturationFloor: number;
  saturationScale: number;
  lightnessScale: number;
  neutralTarget: Hsl | null;
  neutralSaturationCeiling: number;
  neutralLightnessFloor: number;
  neutralLightnessCeiling: number;
  /** The settings change no cloth. */
  identity: boolean;
}

export type OptionalRecolor = TemplateRecolorSettings | null | undefined;

/**
 * Letter case doesn't count. A neutral target is a change even if base and target are the same.
 */
const changesCloth = ({ baseColor, targetColor, neutralTargetColor }: TemplateRecolorSettings) =>
  baseColor.toLowerCase() !== targetColor.toLowerCase() || Boolean(neutralTargetColor);

export function isRecolorActive(settings: OptionalRecolor): boolean {
  return !!settings && (changesCloth(settings) || settings.skinDye !== undefined);
}

export function recolorCacheKey(url: string, settings: OptionalRecolor): string {
  // All settings without effect share one key for a picture, as does having no settings.
  if (!settings || !isRecolorActive(settings)) return `${url}|unchanged`;
  // The order is part of the key. Absent values join as empty text, so the others keep their
  // places.
  const recipe = [
    settings.baseColor,
    settings.targetColor,
    settings.hueTolerance,
    settings.saturationFloor,
    settings.neutralTargetColor,
    settings.neutralSaturationCeiling,
    settings.neutralLightnessFloor,
    settings.neutralLightnessCeiling,
    ...(settings.skinDye ? [settings.skinDye.to] : []),
  ];
  return `${url}|${recipe.join("|").toLowerCase()}`;
}

const readColor = (text: string) => rgbToHsl(...parseTemplateColor(text));

/** Throws on a malformed color. */
export function buildRecolorPlan(settings: TemplateRecolorSettings): RecolorPlan {
  // For #c93038 to #3060c9 the hue shift is 221.2 - 356.9, about -135.7, and both scales are 1, as
  // the two colors have equal saturation and lightness. The shift may be negative, because the hue
  // is wrapped on the way back to RGB. The added 0.18 and 0.12 keep the ratios moderate where the
  // base is nearly grey or black.
  const base = readColor(settings.baseColor);
  const target = readColor(settings.targetColor);
  // A grey target's hue is a mere 0, so the hue stays and the saturation is scaled to nothing
  // instead.
  const turnsGrey = target.s < GREY_SATURATION;
  return {
    baseHue: base.h,
    hueShift: turnsGrey ? 0 : target.h - base.h,
    tolerance: clamp(settings.hueTolerance, 1, 180),
    saturationFloor: settings.saturationFloor,
    saturationScale: turnsGrey ? 0 : clamp((target.s + 0.18) / (base.s + 0.18), 0.12, 1.85),
    lightnessScale: clamp((target.l + 0.12) / (base.l + 0.12), 0.2, 1.75),
    neutralTarget: settings.neutralTargetColor ? readColor(settings.neutralTargetColor) : null,
    neutralSaturationCeiling: clamp(settings.neutralSaturationCeiling ?? 0.22, 0.04, 0.5),
    neutralLightnessFloor: clamp(settings.neutralLightnessFloor ?? 0.045, 0, 0.3),
    neutralLightnessCeiling: clamp(settings.neutralLightnessCeiling ?? 0.56, 0.25, 0.9),
    identity: !changesCloth(settings),
  };
}
