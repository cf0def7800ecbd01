/*
 * Builds the cutout of an animal photo, either from a ready list of parts or from the bones of a
 * four-legged skeleton. Both ways make their parts through `animalPart`, which fills in the
 * defaults. From a skeleton, each template segment first becomes a strip between two joints, and a
 * single one that can't be placed empties the whole result. Only after that check is the torso
 * polygon built from the chest, the rump and the four leg roots, because it takes those joints for
 * granted. The share of leg roots outside the polygon then sets the quality.
 */
import { distance, type Point } from "../../shell/geometry";
import { clamp, clamp01 } from "../../shell/numbers";
import {
  directionBetween,
  isInsidePolygon,
  midpoint,
  offsetAlong,
  perpendicular,
  pointInPicture,
  pointMoved,
} from "../plane";
import { type BonesById, bonesById, findBindPoint, type SkeletonDefinition } from "../skeleton/definition";
import type { RigSpecies } from "../species";
import { ANIMAL_SEGMENT_PARTS, type AnimalSegment } from "./animal-segments";
import { type CutoutPart, type CutoutSide, createEmptyCutout, type RigCutout } from "./cutout";
import { clampPartRadius } from "./part-kinds";

/** One part as a template lists it. */
export interface AnimalCutoutPartSpec {
  id: string;
  name: string;
  side: CutoutSide;
  boneId: string;
  parentBoneId: string;
  zIndex: number;
  path: readonly Point[];
  radii: readonly number[];
  feather?: number;
  cutRadiusScale?: number;
}

/**
 * Points are copied, so later edits to a part's path don't reach the spec or template it came
 * from. Only the named fields are taken over; whatever else the caller spreads in is dropped.
 */
function animalPart(spec: AnimalCutoutPartSpec): CutoutPart {
  const { id, name, side, boneId, parentBoneId, zIndex, feather = 0.0015, cutRadiusScale = 1 } = spec;
  return {
    id,
    name,
    kind: "animal-segment",
    side,
    boneId,
    parentBoneId,
    enabled: true,
    zIndex,
    path: spec.path.map(({ x, y }) => ({ x, y })),
    radii: spec.radii.map(clampPartRadius),
    feather,
    cutRadiusScale,
    manualStrokes: [],
  };
}

/**
 * Nothing is measured here: the score is 1 as soon as there is a part and 0 for an empty list.
 */
export function createAnimalCutoutFromParts(parts: readonly AnimalCutoutPartSpec[]): RigCutout {
  const empty = createEmptyCutout();
  return {
    ...empty,
    enabled: true,
    parts: parts.map(animalPart),
    fillOccludedTorso: false,
    quality: { ...empty.quality, score: parts.length > 0 ? 1 : 0 },
  };
}

function placeSegment(segment: AnimalSegment, bones: BonesById, isRabbit: boolean): CutoutPart[] {
  const start = findBindPoint(bones, segment.boneId);
  const end = findBindPoint(bones, segment.endBoneId);
  // An empty list makes the caller's total fall short, which is how it notices the gap.
  if (!start || !end || !bones.has(segment.parentBoneId)) return [];
  const girth = isRabbit ? segment.girth.rabbit : segment.girth.other;
  // A length of 0.1 with a girth of 0.36 gives 0.036, and a taper of 1.18 and 0.86 then makes the
  // ends about 0.042 and 0.031. The limits hold for the base radius only, so a tapered end may
  // exceed them.
  const radius = clamp(distance(start, end) * girth, 0.014, isRabbit ? 0.095 : 0.075);
  const radii = segment.taper.map((factor) => factor * radius);
  return [animalPart({ ...segment, path: [start, end], radii, feather: 0.0018 })];
}

/** A box along the spine that reaches further towards the belly than towards the back. */
function bodyCore(chest: Point, rump: Point, frontRoots: [Point, Point], backRoots: [Point, Point]): Point[] {
  const bodyLength = Math.max(0.04, distance(chest, rump));
  const axis = directionBetween(chest, rump, 0.04);
  const across = perpendicular(axis);
  const legCenter = midpoint(midpoint(...frontRoots), midpoint(...backRoots));
  // The perpendicular may point to either side of the spine; this sign turns it towards the legs,
  // whichever way the animal faces.
  const towardsLegs = offsetAlong(legCenter, midpoint(chest, rump), across) < 0 ? -1 : 1;
  const legDepth = Math.max(
    ...frontRoots.map((root) => Math.abs(offsetAlong(root, chest, across))),
    ...backRoots.map((root) => Math.abs(offsetAlong(root, rump, across))),
  );
  // A leg depth of 0.1 gives 0.082 towards the back and 0.118 towards the belly. The lower limits
  // keep the box open even if the roots lie on the spine.
  const back = -towardsLegs * clamp(0.82 * legDepth, 0.055, 0.18);
  const belly = towardsLegs * clamp(1.18 * legDepth, 0.075, 0.24);
  const front = pointMoved(chest, axis, -clamp(0.18 * bodyLength, 0.025, 0.11));
  const rear = pointMoved(rump, axis, clamp(0.24 * bodyLength, 0.03, 0.13));
  // The corners go round the box in order; swapping two neighbors would make the outline cross
  // itself.
  return [
    pointMoved(front, across, back),
    pointMoved(rear, across, back),
    pointMoved(rear, across, belly),
    pointMoved(front, across, belly),
  ].map(pointInPicture);
}

/** The sixteen parts of a four-legged skeleton; the empty cutout when one of them can't be placed. */
export function createAnimalSegmentCutout(skeleton: SkeletonDefinition, species: RigSpecies): RigCutout {
  const bones = bonesById(skeleton);
  const parts = ANIMAL_SEGMENT_PARTS.flatMap((segment) => placeSegment(segment, bones, species === "rabbit"));
  if (parts.length < ANIMAL_SEGMENT_PARTS.length) return createEmptyCutout();

  // The `!` relies on the check above: each bone asked for below starts a placed segment or is the
  // parent of one.
  const joint = (id: string) => findBindPoint(bones, id)!;
  const frontRoots: [Point, Point] = [joint("frontLegNear"), joint("frontLegFar")];
  const backRoots: [Point, Point] = [joint("backLegNear"), joint("backLegFar")];
  const torsoPolygon = bodyCore(joint("chest"), joint("spineBack"), frontRoots, backRoots);
  const overlap = [...frontRoots, ...backRoots].filter((root) => !isInsidePolygon(root, torsoPolygon)).length / 4;
  // Each root outside costs 0.1125: one leaves 0.8475, two leave 0.735 and bring the warning, and
  // all four leave 0.51.
  const quality = {
    score: clamp01(0.96 - 0.45 * overlap),
    limbTorsoOverlap: overlap,
    handLandmarkConfidence: 1,
    warnings: overlap > 0.25 ? ["部分腿根位于躯干补洞区域之外；大幅动作时可能需要在绑骨编辑器中调整蒙版。"] : [],
  };
  return { ...createEmptyCutout(), enabled: true, parts, torsoPolygon, quality };
}
