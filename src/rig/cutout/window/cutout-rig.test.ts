/*
 * Draws a small figure in three flat colors, has `buildCutoutRig` take it apart, paints the rig
 * again in some pose and reads the colors at chosen points. The same skeleton places the figure's
 * limbs, the cutout's parts and the points to look at, so the expectations follow the joints. A
 * color tells which piece of clothing ended up at a point, and transparency tells that a piece was
 * moved away or cleared. The last two tests cover authored pictures, the working size and a
 * disabled cutout.
 */
import "../../../../tools/node-canvas";
import { describe, expect, it } from "vitest";
import type { Point } from "../../../shell/geometry";
import { radians } from "../../../shell/numbers";
import { type Context2D, createSurface, type Picture } from "../../../shell/window/surface";
import { createBonePose, type SkeletalPose } from "../../clips/clip";
import { layerVeilOf } from "../../mesh/layer-veil";
import { pointBetween, segmentsOf } from "../../plane";
import { identityAffine } from "../../skeleton/affine";
import { DEFAULT_HUMAN_SKELETON } from "../../skeleton/presets";
import { Skeleton } from "../../skeleton/skeleton";
import { readPixels } from "../../window/read-pixels";
import { ARM_BONE_IDS, createEmptyCutout, findPart, type RigCutout } from "../cutout";
import { buildLimbCutout } from "../limb-cutout";
import { buildCutoutRig } from "./build-cutout-rig";
import type { CutoutRig } from "./cutout-rig";
import { drawCutoutBase, drawJointPatches, jointPatchMeshes } from "./draw-cutout";

const SIZE = 200;
/**
 * As large as the picture and at the origin, so a share of the picture times 200 is its pixel on
 * the canvas too.
 */
const LAYOUT = { x: 0, y: 0, width: SIZE, height: SIZE };
const [SLEEVE, COAT, TROUSERS, NOTHING] = ["#cc2222ff", "#22aa44ff", "#2233ccff", "#00000000"];
/**
 * From the joint at the trunk outwards: the order in which limbs are drawn and their segments
 * sampled.
 */
const ARM = ["armL", "forearmL", "handL"];
const LEG = ["thighR", "shinR", "footR"];

/** Thighs that turn at the hips, as in every fitted skeleton. */
const skeleton = new Skeleton({
  rootId: "root",
  bones: DEFAULT_HUMAN_SKELETON.bones.map((bone) =>
    bone.id.startsWith("thigh") ? { ...bone, bindX: bone.id === "thighL" ? 0.44 : 0.56, bindY: 0.52 } : bone,
  ),
});

function jointsOf(boneIds: string[], pose: SkeletalPose = {}): Point[] {
  // The last two entries of a bone's matrix are its shift, which is where its joint lies in the
  // pose.
  const frames = skeleton.computeCurrentWorldTransforms(pose, LAYOUT);
  return boneIds.map((id) => ({ x: frames.get(id)![4], y: frames.get(id)![5] }));
}

function drawLimb(context: Context2D, boneIds: string[], color: string): void {
  context.beginPath();
  // The first `lineTo` on an empty path only sets the starting point, so no `moveTo` is needed.
  for (const { x, y } of jointsOf(boneIds)) context.lineTo(x, y);
  Object.assign(context, { strokeStyle: color, lineWidth: 18, lineCap: "round", lineJoin: "round" });
  context.stroke();
}

/** A figure in a long coat, whose sleeves touch it and are thinner than their capsules. */
function drawFigure(): Picture {
  const context = createSurface(SIZE, SIZE);
  // The order matters: the coat hides the tops of the thighs, which begin at y = 104 while the hem
  // is at 126, and the sleeves lie over the coat.
  for (const leg of [["thighL", "shinL", "footL"], LEG]) drawLimb(context, leg, TROUSERS);
  context.fillStyle = COAT;
  context.fillRect(62, 10, 76, 116);
  for (const arm of [ARM, ["armR", "forearmR", "handR"]]) drawLimb(context, arm, SLEEVE);
  return context.canvas;
}

function drawPosed(rig: CutoutRig, pose: SkeletalPose, boneFilter?: ReadonlySet<string>): Picture {
  const context = createSurface(SIZE, SIZE);
  const transforms = skeleton.computeWorldTransforms(pose, LAYOUT);
  // The base goes between the two calls, since it must cover the parts behind it and be covered by
  // those in front. It stays at rest whatever the pose; only the parts move.
  drawJointPatches(context, rig, transforms, LAYOUT, "behind", 1, false, boneFilter);
  drawCutoutBase(context, rig, identityAffine(), LAYOUT);
  drawJointPatches(context, rig, transforms, LAYOUT, "front", 1, false, boneFilter);
  return context.canvas;
}

/** The nearest of the figure's colors at each point. */
function colorsAt(picture: Picture, ...points: Point[]): string[] {
  const { data } = readPixels(picture, LAYOUT);
  return points.map(({ x, y }) => {
    const at = (Math.round(y) * SIZE + Math.round(x)) * 4;
    // Comparing channels instead of exact values tolerates smoothed edges. The coat's 34, 170, 68
    // fails the test for red and passes the one for green; the trousers' 34, 51, 204 fail both.
    const [red, green, blue, alpha] = data.subarray(at, at + 4);
    if (alpha! < 200) return NOTHING;
    return red! > Math.max(green!, blue!) ? SLEEVE : green! > blue! ? COAT : TROUSERS;
  });
}

async function cut(change?: (cutout: RigCutout) => unknown): Promise<CutoutRig> {
  // Built anew for each call, because `change` alters the cutout in place.
  const cutout = buildLimbCutout(skeleton.definition);
  change?.(cutout);
  return (await buildCutoutRig(drawFigure(), cutout, undefined, { createPhotoUpperLimbBase: true }))!;
}

describe("a flat picture", () => {
  it("looks the same at rest as before it was cut", async () => {
    const [before, after] = [drawFigure(), drawPosed(await cut(), {})].map(
      (picture) => readPixels(picture, LAYOUT).data,
    );
    // `at | 3` is the index of the alpha value of the same pixel: 4, 5, 6 and 7 all give 7. Only
    // pixels that were fully opaque count, and a channel may drift by up to 100, which leaves room
    // for smoothing along the cuts.
    const changed = before!.filter((value, at) => before![at | 3] === 255 && Math.abs(value - after![at]!) > 100);
    const holes = before!.filter((alpha, at) => at % 4 === 3 && alpha === 255 && after![at]! < 200);
    expect([changed.length, holes.length]).toEqual([0, 0]);
  });

  it.each([1, -1])("stays closed with every joint turned by %i × 60 degrees", async (sense) => {
    // Neighboring joints turn in opposite directions, +60, −60, +60 for a sense of 1, so that each
    // limb zigzags. The other sense opens the opposite side of every joint.
    const turn = (index: number) => createBonePose(radians(60) * sense * (index % 2 ? -1 : 1));
    const pose = Object.fromEntries([ARM, LEG].flatMap((limb) => limb.map((id, index) => [id, turn(index)])));
    // The shares crowd near the ends of a segment, where a gap would open at a joint.
    const centerLine = [ARM, LEG]
      .flatMap((limb) => segmentsOf(jointsOf(limb, pose)))
      .flatMap((segment) => [0, 0.1, 0.5, 0.9, 1].map((share) => pointBetween(...segment, share)));
    // Four pixels off the middle is still well inside a limb, which is drawn 9 pixels wide to each
    // side.
    const flesh = centerLine.flatMap(({ x, y }) =>
      [-4, 4].flatMap((d) => [
        { x: x + d, y },
        { x, y: y + d },
      ]),
    );
    expect(colorsAt(drawPosed(await cut(), pose), ...flesh)).not.toContain(NOTHING);
  });

  it("leaves the coat whole, hem included, and no limb behind", async () => {
    const { baseCanvas, upperLimbBaseCanvas } = await cut();
    // One point is 4 pixels inside the coat's left edge, beside the sleeve; the other is 4 pixels
    // above the hem, where the coat covers the thigh.
    const coat = [
      { x: 66, y: 85 },
      { x: 88, y: 122 },
    ];
    const limbs = [...jointsOf(["forearmL", "shinR"]), { x: 46, y: 75 }];
    expect(colorsAt(baseCanvas, ...coat, ...limbs)).toEqual([COAT, COAT, NOTHING, NOTHING, NOTHING]);
    // This base gives up the arms only, so the shin is still in it.
    expect(colorsAt(upperLimbBaseCanvas!, ...limbs)).toEqual([NOTHING, TROUSERS, NOTHING]);
  });

  it("keeps disabled parts and erased spots in the base, and gives up what is painted in", async () => {
    const { baseCanvas, parts } = await cut((cutout) => {
      findPart(cutout, "foot-R")!.enabled = false;
      // In pixels this is a spot of radius 4 around (53, 82), the second point read below. The
      // stroke for the shin covers (100, 20) on the coat, the third, far from the shin itself.
      findPart(cutout, "forearm-L")!.manualStrokes.push({ x: 0.265, y: 0.41, radius: 0.02, mode: "erase" });
      findPart(cutout, "shin-L")!.manualStrokes.push({ x: 0.5, y: 0.1, radius: 0.04, mode: "add" });
    });
    expect(parts).toHaveLength(11);
    expect(colorsAt(baseCanvas, { x: 121, y: 189 }, { x: 53, y: 82 }, { x: 100, y: 20 })).toEqual([
      TROUSERS,
      SLEEVE,
      NOTHING,
    ]);
  });

  it.each([
    ["that it was given by the cut", []],
    ["that were painted in before", ["add"]],
  ] as const)("hands erased pixels %s to the thigh underneath", async (_, before) => {
    // At pixel (86, 138), below the hem, so the trousers are what the picture shows here.
    const spot = { x: 0.43, y: 0.69 };
    const rig = await cut((cutout) => {
      const hand = findPart(cutout, "hand-L")!;
      // Leading the hand's path through the spot makes the cut itself give it these pixels. In the
      // other row an "add" stroke does so, and the "erase" has to come after it to take them back.
      if (before.length === 0) hand.path[1] = spot;
      hand.manualStrokes = [...before, "erase" as const].map((mode) => ({ ...spot, radius: 0.02, mode }));
    });
    const place = { x: spot.x * SIZE, y: spot.y * SIZE };
    expect(colorsAt(rig.baseCanvas, place)).toEqual([NOTHING]);
    // With only the thigh drawn over an empty base, the color can come from no other part.
    expect(colorsAt(drawPosed(rig, {}, new Set(["thighL"])), place)).toEqual([TROUSERS]);
  });

  it("bounds a part by widths that the user has set, and clears the body as far as they say", async () => {
    // All on one row: the sleeve's middle, a point 7 pixels to its left and one 13 pixels to its
    // right, on the coat.
    const [middle, edge, coat] = [53, 46, 66].map((x) => ({ x, y: 82 }));
    const shaped = (radius: number, cutRadiusScale: number) =>
      cut((cutout) => {
        // The last check expects a cleared spot on the coat to read as empty.
        cutout.fillOccludedTorso = false;
        const byHand = { radii: [radius, radius], cutRadiusScale, boundedByWidths: true, clearsBody: true };
        Object.assign(findPart(cutout, "forearm-L")!, byHand);
      });
    const narrow = await shaped(0.01, 1);
    // A radius of 0.01 is 2 pixels. The part takes the sleeve's middle along when it moves 100
    // pixels aside, while the edge, 7 pixels out, stays in the base.
    expect(colorsAt(drawPosed(narrow, { forearmL: createBonePose(0, 100) }), middle!, edge!)).toEqual([
      NOTHING,
      SLEEVE,
    ]);
    expect(colorsAt((await shaped(0.05, 0.5)).baseCanvas, edge!, coat!)).toEqual([SLEEVE, COAT]);
    // A radius of 0.05 is 10 pixels. Scaled by 0.5 it clears 5, short of the edge at 7; scaled by
    // 1.5 it clears 15, which takes in the coat at 13 as well.
    expect(colorsAt((await shaped(0.05, 1.5)).baseCanvas, edge!, coat!)).toEqual([NOTHING, NOTHING]);
  });

  it("leaves out of parts and base alike what lies on a hidden layer", async () => {
    const layers = [true, false].map((visible) => ({ id: String(visible), name: "layer", visible, opacity: 1 }));
    // A single cell has two triangles, the first on the hidden layer and the second on the visible
    // one. The left forearm and the chest fall into the first, the right hand into the second.
    const veil = layerVeilOf({ columns: 1, rows: 1, triangleLayerIds: ["false", "true"] }, layers);
    const rig = await buildCutoutRig(drawFigure(), buildLimbCutout(skeleton.definition), undefined, { veil });
    const places = jointsOf(["forearmL", "chest", "handR"]);
    expect(colorsAt(drawPosed(rig!, {}), ...places)).toEqual([NOTHING, NOTHING, SLEEVE]);
  });

  it("keeps the meshes of stiff parts, which a painter would otherwise prepare in every frame", async () => {
    const rig = await cut();
    const atRest = skeleton.computeWorldTransforms({}, LAYOUT);
    const sources = () => jointPatchMeshes(rig, atRest, LAYOUT, "front").map(({ source }) => source);
    const first = sources();
    // Compared by identity: a new array with equal numbers would fail.
    expect(sources().filter((source, index) => source !== first[index])).toEqual([]);
  });

  it("draws only the parts of the bones in the filter", async () => {
    expect(colorsAt(drawPosed(await cut(), {}, ARM_BONE_IDS), ...jointsOf(["handL", "footR"]))).toEqual([
      SLEEVE,
      NOTHING,
    ]);
  });
});

it("places authored pictures by their bounds, cropped, and bends them", async () => {
  const sleeve = createSurface(SIZE, SIZE);
  drawLimb(sleeve, ["forearmL", "handL"], SLEEVE);
  const core = createSurface(4, 4);
  core.fillStyle = COAT;
  core.fillRect(0, 0, 4, 4);
  // The sleeve has no bounds and so covers the whole picture. The 4 × 4 core is stretched over x
  // from 90 to 110 and y from 20 to 60.
  const sources = new Map([
    ["forearm-L", { source: sleeve.canvas }],
    ["base", { source: core.canvas, sourceBounds: { x: 90, y: 20, width: 20, height: 40 } }],
  ]);
  const cutout = buildLimbCutout(skeleton.definition);
  const rig = (await buildCutoutRig(drawFigure(), { ...cutout, parts: [findPart(cutout, "forearm-L")!] }, sources))!;
  // The sleeve's canvas is 200 pixels wide, so a width below 40 shows that its empty margin was
  // trimmed.
  expect(rig.parts).toMatchObject([{ rigid: false, sourceWidth: expect.toSatisfy((width) => width < 40) }]);

  const pose = { forearmL: createBonePose(radians(90)) };
  // The figure's own coat reaches down to (100, 70), so nothing there means that the authored base
  // replaced it. The hand must show at its turned place and be gone from its old one.
  const places = [{ x: 100, y: 40 }, { x: 100, y: 70 }, ...jointsOf(["handL"], pose), ...jointsOf(["handL"])];
  expect(colorsAt(drawPosed(rig, pose), ...places)).toEqual([COAT, NOTHING, SLEEVE, NOTHING]);
});

it("works on a large picture at 1536 pixels, and builds nothing from a disabled cutout", async () => {
  // The scale is 1536 / 3000 = 0.512, which makes the height 51.2, kept as 51. Nothing is drawn on
  // the picture, so no part comes out of it.
  const picture = createSurface(3000, 100).canvas;
  const rig = await buildCutoutRig(picture, buildLimbCutout(skeleton.definition));
  expect(rig).toMatchObject({ sourceWidth: 1536, sourceHeight: 51, parts: [] });
  expect(await buildCutoutRig(picture, createEmptyCutout())).toBeNull();
});
