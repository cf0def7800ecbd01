import { clamp01 } from "../../shell/numbers";
import { type AnimalCutoutPartSpec, createAnimalCutoutFromParts } from "../cutout/animal-cutout";
import type { CutoutPart, CutoutPartKind, RigCutout } from "../cutout/cutout";
import {
  computeTemplateRigWeights,
  isHumanoid,
  TEMPLATE_RIG_MESH_COLUMNS,
  TEMPLATE_RIG_MESH_ROWS,
  type TemplateBody,
} from "../mesh/template-weights";
import { cloneRigConstraints, type RigConstraint } from "../skeleton/constraints";
import type { RigSpecies } from "../species";
import type { SecondaryMotionSettings } from "../springs/secondary-motion";
import { createRigDocument, type RigDocumentOptions } from "./create";
import type { RigDocument } from "./rig-document";

/** What the rig needs to know of a template. */
export interface TemplateRigSource extends TemplateBody {
  species?: RigSpecies;
  secondaryMotion: SecondaryMotionSettings;
  constraints: readonly RigConstraint[];
  cutoutPartAssets?: readonly { partId: string }[];
  animalRigMaterials?: { parts: readonly AnimalCutoutPartSpec[] };
}

/** A doll's sleeves are wider than a person's; `outwards` keeps the cut of a sleeve without its own picture off the coat. */
const DOLL_ARMS: Partial<Record<CutoutPartKind, { radius: number; outwards: number }>> = {
  "upper-arm": { radius: 0.06, outwards: 0.01 },
  forearm: { radius: 0.054, outwards: 0.006 },
  hand: { radius: 0.046, outwards: 0 },
};

function fitPartToDoll(part: CutoutPart, { cutoutPartAssets = [] }: TemplateRigSource): CutoutPart {
  const arm = DOLL_ARMS[part.kind];
  if (!arm) return part;
  const isAuthored = cutoutPartAssets.some(({ partId }) => partId === part.id);
  const shift = isAuthored ? 0 : arm.outwards * (part.side === "L" ? -1 : 1);
  return {
    ...part,
    path: part.path.map(({ x, y }) => ({ x: clamp01(x + shift), y })),
    radii: part.path.map((_, index) => (index === 0 ? 1 : 0.9) * arm.radius),
    feather: 0.002,
    cutRadiusScale: 0.9,
  };
}

function templateCutout(template: TemplateRigSource, automatic: RigCutout): RigCutout {
  if (!isHumanoid(template)) {
    const parts = template.animalRigMaterials?.parts ?? [];
    return parts.length > 0 ? createAnimalCutoutFromParts(parts) : automatic;
  }
  return {
    ...automatic,
    parts: automatic.parts.map((part) => fitPartToDoll(part, template)),
    torsoPolygon: [
      { x: 0.32, y: 0.43 },
      { x: 0.68, y: 0.43 },
      { x: 0.64, y: 0.79 },
      { x: 0.36, y: 0.79 },
    ],
    fillOccludedTorso: true,
  };
}

/** The rig of a built-in character, made afresh whenever it is needed; the same arguments give the same document. */
export function createTemplateRigDocument(
  template: TemplateRigSource,
  { now, rigId }: Pick<RigDocumentOptions, "now" | "rigId">,
): RigDocument {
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
  const { weights, triangleLayerIds } = computeTemplateRigWeights(template);
  const grid = { columns: TEMPLATE_RIG_MESH_COLUMNS, rows: TEMPLATE_RIG_MESH_ROWS };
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
