/*
 * Times the drawing of bent meshes and figures and the building of cut-outs, and returns the
 * results as plain figures. The two build measurements load their pictures first and then hand a
 * build function to `measureBuild`, which times it and watches how long the page is held up. The
 * mesh and frame measurements draw through `timeFrames` with poses from `swayingPose`. `run`
 * awaits them one after another, since they share the page's main thread and would otherwise count
 * each other's work.
 */
import { CutFigure, loadPartSources, meshOf, templateDocument } from "../../sheets/kit/cut-figure";
import { templateById } from "../../src/character/templates/template-catalog";
import { FASHION_GIRL_TEMPLATE_ID, RED_SCARF_TEMPLATE_ID } from "../../src/character/templates/template-ids";
import { createBonePose, type SkeletalPose } from "../../src/rig/clips/clip";
import { listCutoutArt } from "../../src/rig/cutout/cutout-rig";
import { buildLimbCutout } from "../../src/rig/cutout/limb-cutout";
import { buildCutoutRig } from "../../src/rig/cutout/window/build-cutout-rig";
import type { CutoutRig } from "../../src/rig/cutout/window/cutout-rig";
import { MeshRenderer } from "../../src/rig/mesh/window/mesh-renderer";
import { SoftwarePainter } from "../../src/rig/mesh/window/software-painter";
import { WebGlPainter } from "../../src/rig/mesh/window/webgl-painter";
import { Skeleton } from "../../src/rig/skeleton/skeleton";
import { loadImage } from "../../src/shell/window/load-image";
import { type Context2D, createSurface } from "../../src/shell/window/surface";
import { type Figure, timePerCall } from "../figure";

const CANVAS = { width: 300, height: 350 };
/**
 * Lies within the canvas: it ends at 280 of 300 across and at 335 of 350 down.
 */
const LAYOUT = { x: 20, y: 75, width: 260, height: 260 };
const PHOTO = { width: 1536, height: 1024 };

/**
 * Each bone is one radian of phase ahead of the one before it, so neighbours bend differently. In
 * frame 0 the first bone gets 0 and the second 0.1 · sin(1), about 0.084. No value goes beyond 0.1
 * either way.
 */
function swayingPose(boneIds: string[], frame: number): SkeletalPose {
  return Object.fromEntries(boneIds.map((id, index) => [id, createBonePose(0.1 * Math.sin(frame / 5 + index))]));
}

/** Reading a pixel back makes the canvas do the work that it would otherwise only note down. */
function timeFrames(frames: number, draw: (context: Context2D, frame: number) => void) {
  // One surface serves all frames and is returned with the last one still on it, which
  // `measureMesh` needs for its comparison.
  const context = createSurface(CANVAS.width, CANVAS.height);
  const ms = timePerCall(frames, (frame) => {
    context.clearRect(0, 0, CANVAS.width, CANVAS.height);
    draw(context, frame);
    context.getImageData(0, 0, 1, 1);
  });
  return { ms, context };
}

/** The mean difference of the channels, out of 255, where either surface shows something; over black. */
function meanDifference(first: Context2D, second: Context2D): number {
  const [a, b] = [first, second].map((context) => context.getImageData(0, 0, CANVAS.width, CANVAS.height).data);
  const differences: number[] = [];
  // Walks over single channels. `at | 3` is the index of the alpha of the same pixel: 4, 5 and 6
  // all lead to 7.
  for (let at = 0; at < a!.length; at++) {
    const [alphaA, alphaB] = [a![at | 3]!, b![at | 3]!];
    // Alpha itself and pixels that are clear on both surfaces are left out, so an empty background
    // can't water down the mean. Weighting by alpha puts the colours over black: 200 at full alpha
    // against a clear pixel counts as 200, and against 150 at full alpha as 50.
    if (at % 4 < 3 && alphaA + alphaB > 0) differences.push(Math.abs(a![at]! * alphaA - b![at]! * alphaB) / 255);
  }
  // Two entirely clear surfaces leave nothing to average, and the result is NaN.
  return differences.reduce((sum, difference) => sum + difference, 0) / differences.length;
}

async function measureMesh(): Promise<Figure[]> {
  const template = templateById(RED_SCARF_TEMPLATE_ID);
  const picture = await createImageBitmap(await loadImage(template.assetPath));
  const mesh = meshOf(templateDocument(template));
  const skeleton = new Skeleton(template.skeleton);
  // Places in the picture stay the same whatever the pose, so they are worked out once, outside
  // the timed frames.
  const source = mesh.getTexturePixelVertices(picture);
  const drawWith = (renderer: MeshRenderer) => (context: Context2D, frame: number) => {
    // Two poses take turns, so the mesh has to be deformed and drawn anew each time. Both painters
    // get the same frame numbers, which makes their last pictures comparable.
    const transforms = skeleton.computeWorldTransforms(swayingPose(skeleton.getAllBoneIds(), frame % 2), LAYOUT);
    renderer.render(context, picture, source, mesh.deform(transforms, LAYOUT), mesh.triangles);
  };
  const painter = WebGlPainter.create();
  // Without WebGL there would be nothing to compare the processor's drawing with, so the bench
  // stops here.
  if (!painter) throw new Error("This Chromium has no WebGL");
  const webGl = timeFrames(30, drawWith(new MeshRenderer(painter)));
  const software = timeFrames(30, drawWith(new MeshRenderer(new SoftwarePainter())));
  const difference = meanDifference(webGl.context, software.context);
  return [
    { name: "Mesh of 2,560 triangles, WebGL", value: webGl.ms, unit: "ms", goal: 6 },
    { name: "Mesh of 2,560 triangles, on the processor", value: software.ms, unit: "ms", goal: 6 },
    { name: "Mean difference between the two", value: difference, unit: "of 255", goal: 5 },
  ];
}

async function measureFrame(name: string, templateId: string): Promise<Figure> {
  const figure = await CutFigure.load(templateById(templateId));
  const boneIds = figure.skeleton.getAllBoneIds();
  const { ms } = timeFrames(20, (context, frame) => figure.draw(context, swayingPose(boneIds, frame), LAYOUT));
  // Has no goal, so the table shows the time without a verdict.
  return { name: `Frame of ${name}, every part bent`, value: ms, unit: "ms" };
}

async function measureBuild(name: string, build: () => Promise<CutoutRig | null>): Promise<Figure[]> {
  let longestBlock = 0;
  let lastTurn = performance.now();
  // Has no delay, so it fires about as often as the page gets a turn. A long gap between two turns
  // means that the build held the thread for that long.
  const watch = setInterval(() => {
    longestBlock = Math.max(longestBlock, performance.now() - lastTurn);
    lastTurn = performance.now();
  });
  const start = performance.now();
  const rig = await build();
  const elapsed = performance.now() - start;
  clearInterval(watch);
  if (!rig) throw new Error(`No cutout was built for ${name}`);
  // Counts four bytes for each pixel, as the pictures take when decoded: one of 1024 × 1024 comes
  // to 4 MB.
  const bytes = listCutoutArt(rig).reduce((sum, { width, height }) => sum + width * height * 4, 0);
  return [
    { name: `Cut-out of ${name}: building`, value: elapsed, unit: "ms", goal: 1500 },
    { name: `Cut-out of ${name}: longest block`, value: longestBlock, unit: "ms", goal: 50 },
    { name: `Cut-out of ${name}: pictures`, value: bytes / 2 ** 20, unit: "MB", goal: 40 },
  ];
}

/** The flat picture of a doll, stretched over the whole of a photo, stands in for one. */
async function measurePhotoBuild(): Promise<Figure[]> {
  const template = templateById(FASHION_GIRL_TEMPLATE_ID);
  const surface = createSurface(PHOTO.width, PHOTO.height);
  surface.drawImage(await loadImage(template.assetPath), 0, 0, PHOTO.width, PHOTO.height);
  // Encoded and loaded again so that the build starts from a loaded image, as `loadImage` returns
  // it. This happens before the clock of `measureBuild` starts.
  const photo = await loadImage(URL.createObjectURL(await surface.canvas.convertToBlob()));
  // The aspect, here 1.5, has to be that of the stretched picture and not that of the template's
  // own.
  const cutout = buildLimbCutout(template.skeleton, { imageAspect: PHOTO.width / PHOTO.height });
  return measureBuild("a 1536 × 1024 photo", () =>
    buildCutoutRig(photo, cutout, undefined, { createPhotoUpperLimbBase: true }),
  );
}

async function measureTemplateBuild(): Promise<Figure[]> {
  const template = templateById(FASHION_GIRL_TEMPLATE_ID);
  // Loaded ahead of the build, so that only the cutting is timed and not the fetching.
  const [picture, sources] = await Promise.all([loadImage(template.assetPath), loadPartSources(template)]);
  const { cutout } = templateDocument(template).rig;
  return measureBuild("a doll's 25 pictures", () => buildCutoutRig(picture, cutout, sources));
}

export async function run(): Promise<Figure[]> {
  return [
    ...(await measurePhotoBuild()),
    ...(await measureTemplateBuild()),
    ...(await measureMesh()),
    await measureFrame("the detective", RED_SCARF_TEMPLATE_ID),
    await measureFrame("the kitten", "pet-kitten-v1"),
  ];
}
