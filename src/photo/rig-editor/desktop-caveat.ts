import { chooseCutoutRenderMode } from "../../rig/cutout/render-mode";
import type { Draft } from "./editor-state";

/** How the desktop will hold back with this cutout, if it does: the key of the sentence that says so. */
export function desktopCaveatOf({ document, rig: { skeleton, cutout } }: Draft) {
  if (!cutout.enabled) return null;
  const { renderMode, reason } = chooseCutoutRenderMode({
    isPhotoProject: true,
    species: document.rig.species,
    skeleton,
    hasPreparedCutout: true,
    hasAuthoredPartSources: false,
    cutoutParts: cutout.parts,
    torsoPolygon: cutout.torsoPolygon,
    cutoutQuality: cutout.quality,
    automatedArticulationVerified: cutout.automatedArticulationVerified ?? false,
  });
  if (renderMode === "rigid-whole") return reason === "hand-torso-contact" ? "touching" : "incomplete";
  if (renderMode === "continuous-animal-mesh") return "continuous";
  return renderMode === "bounded-cutout" ? "bounded" : null;
}
