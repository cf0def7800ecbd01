/*
 * Turns a picture and its cutout description into the layers of a rig: a base, the parts and the
 * covers for their joints. `cutPicture` cleans the pixels first, because widths, hems and
 * ownership are all read from the picture's outline and colors. `planCut` then settles once who
 * owns which pixel, and the parts and bases are cut from that one plan. Authored pictures replace
 * cut parts, covers and the base, while a seamless skin ends the work before anything is planned.
 */
import { clamp01 } from "../../../shell/numbers";
import type { Pixels } from "../../pixels";
import { isInsidePolygon } from "../../plane";
import type { RigCutout } from "../cutout";
import {
  BASE_SOURCE_ID,
  type CutoutJoint,
  type CutoutRigOf,
  type CutoutRigOptions,
  type CutoutRigPart,
  jointIdOf,
  type PlacedArt,
} from "../cutout-rig";
import { isAnimalLegSegment, isAnimalSegment, isArmPart, isForearmOrHand, partParentBoneId } from "../part-kinds";
import { cleanWhiteFringe, suppressGreenSpill } from "../pixels/edge-cleanup";
import { alphaAt, cropPatch, fadePatch, type Patch, trimPatch, wholePatch } from "../pixels/patch";
import { fillSmallHoles, keepLargestComponent } from "../pixels/region-cleanup";
import { buildSeamlessSkin } from "../seamless/seamless-skin";
import { measureBallJoint } from "./ball-joint";
import { correctOwnership, findClearedPixels } from "./corrections";
import { clearerAt, cutBase, cutPart, type FlatCut, ownerAt, underlapBase } from "./cut-part";
import { findHiddenLengths, widenAnimalCapsules } from "./fit-capsules";
import { findOwnership } from "./ownership";
import { linkParts, type PlacedPart, placePart, toPixels } from "./placed-part";
import { buildPartStripMesh } from "./strip-mesh";
import { fillTorsoBehindArms } from "./torso-fill";

/** The pictures that a template brings for its parts, joints and base, in their places on the working picture. */
export type AuthoredPatches = ReadonlyMap<string, Patch>;

/** In root radii: the size of a joint cover that is cut from its part. */
const JOINT_COVER = { animalLeg: 0.58, authored: 0.72 };

function placedArt(patch: Patch): PlacedArt<Patch> {
  return { canvas: patch, sourceX: patch.x, sourceY: patch.y, sourceWidth: patch.width, sourceHeight: patch.height };
}

/**
 * A human photo whose cut hasn't been verified passes through unchanged.
 */
function cleanPhoto(picture: Pixels, cutout: RigCutout, isAnimal: boolean): void {
  if (isAnimal || cutout.automatedArticulationVerified) suppressGreenSpill(picture);
  if (isAnimal) fillSmallHoles(picture);
}

/**
 * Each step builds on the one before: widening walks from part to child through `parent`, hidden
 * lengths are measured with the widened radius, and the corrections rewrite the owners that balls
 * and cleared pixels are then read from.
 */
function planCut(picture: Patch, parts: PlacedPart[], cutout: RigCutout): FlatCut {
  linkParts(parts);
  widenAnimalCapsules(parts, picture);
  findHiddenLengths(parts, picture);
  // Disabled parts stay out of `parts`, so no ownership label can stand for one and no layer is
  // cut for it.
  const disabled = cutout.parts.filter(({ enabled }) => !enabled).map((part) => placePart(part, picture));
  const ownership = findOwnership(picture, parts, disabled);
  correctOwnership(ownership, parts);
  // One ball for each part in the same order, since `cutBase` finds a ball by its part's index.
  const balls = parts.map((part) => measureBallJoint(part, parts, ownership, picture));
  return { picture, parts, ownership, cleared: findClearedPixels(ownership, parts), balls };
}

function cutCleanPart(cut: FlatCut, part: PlacedPart): Patch | null {
  const patch = cutPart(cut, part);
  const { definition } = part;
  // Fingers, toes and whatever the user painted in may well stand apart.
  const mayBeScattered =
    isForearmOrHand(definition) || definition.kind === "foot" || definition.manualStrokes.length > 0;
  // Animal segments take this branch even when strokes have scattered them, so their loose pieces
  // stay.
  if (patch && isAnimalSegment(definition)) fillSmallHoles(patch);
  else if (patch && !mayBeScattered) keepLargestComponent(patch);
  return patch;
}

/**
 * The disc's edge is one pixel soft: with a size of 0.58 and a root radius of 50 it ends at 29, so
 * a pixel 28 away stays whole and one 28.5 away keeps half.
 */
function cutJointCover(patch: Patch, { joint, rootRadius }: PlacedPart, size: number): Patch | null {
  const cover = cropPatch(patch, patch);
  fadePatch(cover, (x, y) => clamp01(size * rootRadius - Math.hypot(x - joint.x, y - joint.y)));
  return trimPatch(cover);
}

/**
 * Among authored art, a part without a picture of its own gets no cover, even if one was drawn for
 * its joint.
 */
function jointCoverOf(part: PlacedPart, patch: Patch, authored: AuthoredPatches | undefined): Patch | null {
  const { definition } = part;
  if (!authored) return isAnimalLegSegment(definition) ? cutJointCover(patch, part, JOINT_COVER.animalLeg) : null;
  if (!authored.has(definition.id)) return null;
  const drawn = authored.get(jointIdOf(definition));
  return drawn ?? (isAnimalSegment(definition) ? null : cutJointCover(patch, part, JOINT_COVER.authored));
}

/**
 * Part depths are whole numbers, so the half puts a cover over its own part but under the next
 * depth: 3 gives 3.5, below a part at 4.
 */
function toJoint(cover: Patch, { definition, joint }: PlacedPart): CutoutJoint<Patch> {
  return {
    ...placedArt(cover),
    id: jointIdOf(definition),
    centerX: joint.x,
    centerY: joint.y,
    parentBoneId: partParentBoneId(definition),
    childBoneId: definition.boneId,
    zIndex: definition.zIndex + 0.5,
  };
}

/** The picture without the parts that are `taken`, made whole again where they lay over the body. */
function buildBase(cut: FlatCut, cutout: RigCutout, taken: (part: PlacedPart) => boolean): Patch {
  const { picture } = cut;
  // An animal's coat runs on under its legs: within its body the picture is its own best filling.
  const bodyCore = cutout.fillOccludedTorso ? cutout.torsoPolygon.map((point) => toPixels(point, picture)) : [];
  const base = cutBase(
    cut,
    (part, x, y) =>
      taken(part) && !(isAnimalLegSegment(part.definition) && !part.parent && isInsidePolygon({ x, y }, bodyCore)),
  );
  // Only pixels that an arm owns or clears count as covered torso; under a thigh this gives 0.
  fillTorsoBehindArms(base, cutout, (x, y) => {
    const owner = ownerAt(cut, x, y) ?? clearerAt(cut, x, y);
    return owner && isArmPart(owner.definition) ? alphaAt(picture, x, y) : 0;
  });
  // Comes after the filling, so that the base runs on from the filled torso.
  underlapBase(base, cut);
  return base;
}

/** Takes the working picture apart, cleaning it in place. A part with an authored picture isn't cut but replaced. */
export function cutPicture(
  pixels: Pixels,
  cutout: RigCutout,
  authored?: AuthoredPatches,
  options: CutoutRigOptions = {},
): CutoutRigOf<Patch> {
  const picture = wholePatch(pixels);
  const enabled = cutout.parts.filter((part) => part.enabled);
  const hasAnimalSegments = enabled.some(isAnimalSegment);
  const authoredBase = authored?.get(BASE_SOURCE_ID);
  // Art that comes in pieces never had a background, and its white paws and cuffs are meant to be white.
  if (!authoredBase) cleanWhiteFringe(picture);
  if (!authored) cleanPhoto(picture, cutout, hasAnimalSegments);
  const whole = { wholeCanvas: picture, hasAnimalSegments, sourceWidth: picture.width, sourceHeight: picture.height };
  if (options.seamlessOn) {
    const seamless = buildSeamlessSkin(picture, options.seamlessOn, cutout);
    return { ...whole, baseCanvas: cropPatch(picture, picture), parts: [], joints: [], seamless };
  }

  const placed = enabled.map((part) => placePart(part, picture, cutout.automatedArticulationVerified));
  // With an empty plan every part must find its authored picture in the loop below, which is what
  // the last condition ensures.
  const needsNoCut = authoredBase && !options.createPhotoUpperLimbBase && enabled.every(({ id }) => authored?.has(id));
  const cut = planCut(picture, needsNoCut ? [] : placed, cutout);

  const parts: CutoutRigPart<Patch>[] = [];
  const joints: CutoutJoint<Patch>[] = [];
  // Layers come out from back to front. The sorted copy leaves `placed` alone, whose order the
  // ownership labels count on.
  for (const part of placed.toSorted((a, b) => a.definition.zIndex - b.definition.zIndex)) {
    const { definition } = part;
    const drawn = authored?.get(definition.id);
    const patch = drawn ?? cutCleanPart(cut, part);
    if (!patch) continue;
    // Whatever is cut from the photo is rigid; of the authored parts only hands and feet are.
    const rigid = !drawn || definition.kind === "hand" || definition.kind === "foot";
    parts.push({ ...placedArt(patch), definition, rigid, mesh: buildPartStripMesh(patch, part, drawn !== undefined) });
    const cover = jointCoverOf(part, patch, authored);
    if (cover) joints.push(toJoint(cover, part));
  }

  return {
    ...whole,
    baseCanvas: authoredBase ? cropPatch(authoredBase, picture) : buildBase(cut, cutout, () => true),
    upperLimbBaseCanvas: options.createPhotoUpperLimbBase
      ? buildBase(cut, cutout, ({ definition }) => isArmPart(definition))
      : undefined,
    parts,
    joints,
  };
}
