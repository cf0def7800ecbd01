/*
 * Settings for the recoloring tests that turn red cloth blue and leave greys alone.
 */
import type { TemplateRecolorSettings } from "../../character/templates/appearance";

export const RED_TO_BLUE: TemplateRecolorSettings = {
  baseColor: "#c93038",
  targetColor: "#3060c9",
  hueTolerance: 30,
  saturationFloor: 0.22,
  neutralTargetColor: null,
};
