/*
 * Turns a built-in character template into a complete rig document. `createRigDocument` first
 * makes an ordinary document from the template's skeleton; its mesh, springs, cutout and
 * constraints are then replaced by ones that suit the template. Humanoid figures keep the
 * automatic cutout with arms and torso refitted to a doll's clothes, while others use their own
 * part list if they have one. The result isn't validated here.
 */
import type { Point } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";
import { type AnimalCutoutPartSpec, createAnimalCutoutFromParts } from "../cutout/animal-cutout";
import { type CutoutPart, type CutoutPartKind, findPart, type RigCutout } from "../cutout/cutout";
import { isHumanoid, type TemplateFigure } from "../mesh/template/template-body";
import {
  computeTemplateRigWeights,
  TEMPLATE_RIG_MESH_COLUMNS,
  TEMPLATE_RIG_MESH_ROWS,
} from "../mesh/template/template-weights";
import { pointInPicture } from "../plane";
import { cloneRigConstraints, type RigConstraint } from "../skeleton/constraints";
import type { RigSpecies } from "../species";
import type { SecondaryMotionSettings } from "../springs/secondary-motion";
import { createRigDocument, type RigDocumentOptions } from "./create";
import type { RigDocument } from "./rig-document";

/** What the rig needs to know of a template. */
export interface TemplateRigSource extends TemplateFigure {
  species?: RigSpecies;
  secondaryMotion: SecondaryMotionSettings;
  constraints: readonly RigConstraint[];
  /**
   * Read only for figures that aren't humanoid.
   */
  animalRigMaterials?: { parts: readonly AnimalCutoutPartSpec[] };
}

/** A doll's sleeves are wider than a person's; `outwards` keeps the cut of a sleeve without its own picture off the coat. */
const DOLL_ARMS: Partial<Record<CutoutPartKind, { radius: number; outwards: number }>> = {
  "upper-arm": { radius: 0.044, outwards: 0.004 },
  forearm: { radius: 0.042, outwards: 0.002 },
  hand: { radius: 0.038, outwards: 0 },
};

function fitPartToDoll(part: CutoutPart, { cutoutPartAssets = [] }: TemplateRigSource): CutoutPart {
  // Kinds that aren't in the table, such as legs, stay as the automatic cutout made them.
  const arm = DOLL_ARMS[part.kind];
  if (!arm) return part;
  const isAuthored = cutoutPartAssets.some(({ partId }) => partId === part.id);
  // Left parts move towards smaller x and right ones towards larger: an upper arm without its own
  // picture shifts by -0.004 or 0.004.
  const shift = isAuthored ? 0 : arm.outwards * (part.side === "L" ? -1 : 1);
  // The radii are made anew, one per path point, so their number fits the path. The first is the
  // full radius and the others nine tenths of it: 0.044, then 0.0396 for an upper arm. Only x can
  // leave the picture by the shift, so only x is clamped.
  return {
    ...part,
    path: part.path.map(({ x, y }) => ({ x: clamp01(x + shift), y })),
    radii: part.path.map((_, index) => (index === 0 ? 1 : 0.9) * arm.radius),
    feather: 0.002,
    cutRadiusScale: 0.9,
  };
}

/** From above the shoulders down to a coat's hem, which stands well out from the hips. */
function dollTorso(cutout: RigCutout): Point[] {
  // Gives a list of one point, the start of the part's path moved by the offset, or an empty list
  // if the part is missing. The polygon then simply has one corner fewer.
  const corner = (partId: string, dx: number, dy: number) =>
    findPart(cutout, partId)
      ?.path.slice(0, 1)
      .map(({ x, y }) => pointInPicture({ x: x + dx, y: y + dy })) ?? [];
  // The corners run around the outline: left shoulder, right shoulder, right hip, left hip. In
  // another order the edges would cross.
  return [
    ...corner("upper-arm-L", -0.02, -0.09),
    ...corner("upper-arm-R", 0.02, -0.09),
    ...corner("thigh-R", 0.08, 0.03),
    ...corner("thigh-L", -0.08, 0.03),
  ];
}

function templateCutout(template: TemplateRigSource, automatic: RigCutout): RigCutout {
  if (!isHumanoid(template)) {
    const parts = template.animalRigMaterials?.parts ?? [];
    // An empty list counts like a missing one and leaves the automatic cutout.
    return parts.length > 0 ? createAnimalCutoutFromParts(parts) : automatic;
  }
  // The torso is measured on the automatic parts, not the refitted ones, so the outward shift of
  // the sleeves doesn't move its corners.
  return {
    ...automatic,
    parts: automatic.parts.map((part) => fitPartToDoll(part, template)),
    torsoPolygon: dollTorso(automatic),
    fillOccludedTorso: true,
  };
}

/** The rig of a built-in character, made afresh whenever it is needed; the same arguments give the same document. */
export function createTemplateRigDocument(
  template: TemplateRigSource,
  { now, rigId }: Pick<RigDocumentOptions, "now" | "rigId">,
): RigDocument {
  // The base also supplies the layers, clips and editor state, which are kept as they are.
  const base = createRigDocument({
    skeleton: template.skeleton,
    species: template.species,
    selectionMode: "explicit",
    imageWidth: template.sourceWidth,
    imageHeight: template.sourceHeight,
    hasAlpha: true,
    cutoutEnabled: isHumanoid(template),
    now,
    rigId,
  });
  // No grid size is passed, so the lists come in the function's default size. That has to agree
  // with `grid` below, as a valid mesh needs their lengths to fit its columns and rows.
  const { weights, triangleLayerIds } = computeTemplateRigWeights(template);
  const grid = { columns: TEMPLATE_RIG_MESH_COLUMNS, rows: TEMPLATE_RIG_MESH_ROWS };
  // The weights are marked as manual so that they aren't recomputed and replaced by automatic
  // ones. The springs are copied because the template is used again: editing this document must
  // not change the next one made from it.
  return {
    ...base,
    rig: {
      ...base.rig,
      mesh: { ...grid, weightMode: "manual", weights, triangleLayerIds },
      secondaryMotion: structuredClone(template.secondaryMotion),
      cutout: templateCutout(template, base.rig.cutout),
    },
    constraints: cloneRigConstraints(template.constraints),
  };
}
