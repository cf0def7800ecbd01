/*
 * Supplies a made-up person with spread limbs as a skeleton, a rig document and a matching
 * picture. The default human skeleton is moved into the pose, the rig's limb cutout is built from
 * it, and the picture is drawn along the paths of that cutout, so that the three agree. Callers
 * can add or erase shapes to spoil the picture on purpose.
 */
import { createCanvas, Path2D } from "@napi-rs/canvas";
import { buildLimbCutout } from "../../rig/cutout/limb-cutout";
import { createRigDocument } from "../../rig/document/create";
import type { RigDocument } from "../../rig/document/rig-document";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../../rig/skeleton/presets";
import type { Point } from "../../shell/geometry";

export type Places = Record<string, [x: number, y: number]>;

const [WIDTH, HEIGHT] = [256, 384];

/**
 * Leaves the given skeleton untouched. Bones not named in `places` keep their bind point, and
 * names without a bone are ignored, so a misspelt id changes nothing.
 */
export function moved(skeleton: SkeletonDefinition, places: Places): SkeletonDefinition {
  const bones = skeleton.bones.map((bone) => {
    const [bindX, bindY] = places[bone.id] ?? [bone.bindX, bone.bindY];
    return { ...bone, bindX, bindY };
  });
  return { ...skeleton, bones };
}

/**
 * The right side is mirrored from this as 1 - x: the hand at 0.12 gets its partner at 0.88.
 */
const LEFT_SIDE: Places = {
  shoulder: [0.39, 0.25],
  arm: [0.39, 0.25],
  forearm: [0.25, 0.31],
  hand: [0.12, 0.37],
  hip: [0.44, 0.52],
  thigh: [0.44, 0.52],
  shin: [0.37, 0.7],
  foot: [0.31, 0.88],
};

export const STAR_SKELETON = moved(DEFAULT_HUMAN_RIG_SKELETON, {
  headTop: [0.5, 0.07],
  ...Object.fromEntries(
    Object.entries(LEFT_SIDE).flatMap(([name, [x, y]]) => [
      [`${name}L`, [x, y]],
      [`${name}R`, [1 - x, y]],
    ]),
  ),
});

/** A verified rig of somebody with arms and legs spread. */
export function starRig(): RigDocument {
  const plain = createRigDocument({
    skeleton: STAR_SKELETON,
    rigId: "star",
    now: 0,
    selectionMode: "explicit",
    imageWidth: WIDTH,
    imageHeight: HEIGHT,
  });
  const cutout = buildLimbCutout(STAR_SKELETON, { handLandmarkConfidence: 0.9, imageAspect: WIDTH / HEIGHT });
  const automation = { ...plain.rig.automation, keypointSource: "mediapipe-pose", keypointConfidence: 0.9 } as const;
  // The flag is set by hand, as no verification runs here.
  return { ...plain, rig: { ...plain.rig, automation, cutout: { ...cutout, automatedArticulationVerified: true } } };
}

/** The picture that fits `starRig`. Both changes are SVG paths in its pixels. */
export function starPicture({ added = "", erased = "" } = {}) {
  const canvas = createCanvas(WIDTH, HEIGHT);
  const pen = canvas.getContext("2d");
  const line = (points: Point[]) => new Path2D(`M${points.map(({ x, y }) => [x * WIDTH, y * HEIGHT]).join("L")}`);
  Object.assign(pen, { lineWidth: 12, lineCap: "round" });
  for (const { path } of starRig().rig.cutout.parts) pen.stroke(line(path));
  // The box is the torso: 100 to 156 across matches shoulders at 0.39 and 0.61 of 256, and 90 to
  // 205 reaches just past shoulders and hips.
  pen.fill(new Path2D(`M100,90h56v115h-56Z${added}`));
  // From here on drawing removes pixels, so it has to follow the strokes and the added shapes.
  pen.globalCompositeOperation = "destination-out";
  pen.fill(new Path2D(erased));
  return { pixels: pen.getImageData(0, 0, WIDTH, HEIGHT), dataUrl: canvas.toDataURL("image/png") };
}
