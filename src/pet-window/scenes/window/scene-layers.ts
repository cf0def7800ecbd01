// One frame of a scene: the backdrop, the character layer (which the caller fills and restores), the foreground.

import { faded } from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Rect } from "../../../shell/geometry";
import { clamp, clamp01, smoothstep } from "../../../shell/numbers";
import type { Context2D, Picture } from "../../../shell/window/surface";
import { placePart } from "../../pictures/picture-part";
import { AssetCache } from "../../pictures/window/asset-cache";
import { drawPicturePart } from "../../pictures/window/draw-picture-part";
import { sewPillow } from "../../pictures/window/felt-shapes";
import {
  activityElapsedMs,
  holdRevealProgress,
  type SustainedActivityCharacterFrame,
  type SustainedActivityTiming,
} from "../scene-timeline";
import {
  type ForegroundRegion,
  getSustainedActivityPresentation,
  SCENE_CORNER_RADIUS,
  type SustainedActivity,
  type SustainedActivityRenderMode,
  sustainedSceneRect,
} from "../sustained-activity";
import { drawSustainedSceneCue } from "./scene-cues";
import { drawWayIn, FIXTURES } from "./scene-fixtures";
import { ScenePen } from "./scene-pen";

const FEATHER_STRIPS = 8;
/** The footprints take this share of the entry to cross an empty room. */
const WAY_IN_SHARE = 0.5;

/** Room for the scene that shows and the one before it. */
const cache = new AssetCache({ capacity: 4, releaseAfterMs: 30_000, retryAfterMs: 5000 });

const picturesOf = (activity: SustainedActivity) => [activity.entryAsset, activity.holdAsset];

/** Settles when both pictures are decoded or have turned out to be missing. */
export async function preloadSustainedActivity(activity: SustainedActivity): Promise<void> {
  await Promise.all(picturesOf(activity).map((path) => cache.load(path)));
}

/** Whether both pictures are either loaded or missing. The first call starts their loads. */
export function isSustainedActivityReady(activity: SustainedActivity): boolean {
  return picturesOf(activity).filter((path) => !cache.get(path) && cache.status(path) !== "failed").length === 0;
}

function clipToRounded(context: Context2D, { x, y, width, height }: Rect, radius: number): void {
  context.beginPath();
  context.roundRect(x, y, width, height, radius);
  context.clip();
}

function insideScene(context: Context2D, scene: Rect, draw: () => void): void {
  context.save();
  clipToRounded(context, scene, SCENE_CORNER_RADIUS);
  draw();
  context.restore();
}

/** A card of plain felt stands in for a missing picture. */
function drawScenePicture(context: Context2D, scene: Rect, picture: Picture | null): void {
  if (picture) context.drawImage(picture, scene.x, scene.y, scene.width, scene.height);
  else
    drawSewnPiece(context, "plain-scene", scene, (surface) =>
      sewPillow(surface, scene, SCENE_CORNER_RADIUS, "#8fb8b4"),
    );
}

function drawArrivalFlash(context: Context2D, scene: Rect): void {
  const light = context.createLinearGradient(0, scene.y, 0, scene.y + scene.height);
  light.addColorStop(0, "#ffffff");
  light.addColorStop(0.65, "rgba(255, 255, 255, 0)");
  context.fillStyle = light;
  context.fillRect(scene.x, scene.y, scene.width, scene.height);
}

/** Returns false, and draws nothing, while the entry picture loads. */
export function drawSustainedActivityBackdrop(
  context: Context2D,
  activity: SustainedActivity,
  timing: SustainedActivityTiming,
  width: number,
  height: number,
): boolean {
  const entry = cache.get(activity.entryAsset);
  const hold = cache.get(activity.holdAsset);
  if (!entry && cache.status(activity.entryAsset) !== "failed") return false;
  const scene = sustainedSceneRect(width, height);
  const reveal = holdRevealProgress(activity, timing);
  const flash = 1 - smoothstep(0, 0.3 * activity.entryDurationMs, activityElapsedMs(timing));
  insideScene(context, scene, () => {
    if (!hold || reveal < 1) drawScenePicture(context, scene, entry);
    const arrival = activityElapsedMs(timing) / (WAY_IN_SHARE * activity.entryDurationMs);
    if (reveal < 1)
      ScenePen.over(context, scene, (pen) => drawWayIn(pen, activity.state, timing.reducedMotion ? 1 : arrival));
    if (hold) {
      faded(context, reveal, () => {
        drawScenePicture(context, scene, hold);
        drawSustainedSceneCue(context, scene, activity, timing, "backdrop");
      });
    }
    faded(context, 0.14 * flash, () => drawArrivalFlash(context, scene));
  });
  return true;
}

/** Saves the context, then fades and clips it for the character. The caller restores it. */
export function beginSustainedActivityCharacterLayer(
  context: Context2D,
  activity: SustainedActivity,
  frame: SustainedActivityCharacterFrame,
  width: number,
  height: number,
  mode: SustainedActivityRenderMode = "default",
): void {
  const alpha = clamp01(frame.alpha);
  context.save();
  context.globalAlpha *= alpha;
  const { characterClip, fadeBehindScene } = getSustainedActivityPresentation(activity, mode);
  if (!characterClip) return;
  const scene = sustainedSceneRect(width, height);
  const clip = placePart(scene, characterClip);
  const narrowed = clip.width * (fadeBehindScene ? alpha : 1);
  const radius = Math.min(14, 0.04 * scene.width);
  clipToRounded(context, { ...clip, x: clip.x + (clip.width - narrowed) / 2, width: narrowed }, radius);
}

/** The upper edge fades in over a few strips instead of cutting across the character. */
function drawForegroundRegion(context: Context2D, scene: Rect, hold: Picture, region: ForegroundRegion): void {
  const { rect } = region;
  const band = rect.height * clamp(region.featherTop ?? 0, 0, 0.45);
  const stripHeight = band / FEATHER_STRIPS;
  for (let strip = 0; band > 0 && strip < FEATHER_STRIPS; strip++) {
    const fractions = { ...rect, y: rect.y + strip * stripHeight, height: stripHeight + 0.001 };
    faded(context, smoothstep(0, FEATHER_STRIPS, strip + 1), () => drawPicturePart(context, hold, scene, fractions));
  }
  drawPicturePart(context, hold, scene, { ...rect, y: rect.y + band, height: rect.height - band });
}

/** Draws what is in front of the character. `drawHandsAndProps` is called as soon as the furniture has been drawn. */
export function drawSustainedActivityForeground(
  context: Context2D,
  activity: SustainedActivity,
  timing: SustainedActivityTiming,
  width: number,
  height: number,
  mode: SustainedActivityRenderMode = "default",
  drawHandsAndProps?: () => void,
): void {
  const hold = cache.get(activity.holdAsset);
  if (!hold) return;
  const scene = sustainedSceneRect(width, height);
  const reveal = holdRevealProgress(activity, timing);
  insideScene(context, scene, () => {
    for (const region of getSustainedActivityPresentation(activity, mode).foregroundRegions ?? []) {
      faded(context, reveal * (region.alpha ?? 1), () => drawForegroundRegion(context, scene, hold, region));
    }
    ScenePen.over(context, scene, (pen) =>
      pen.faded(reveal, () => FIXTURES[activity.state]?.(pen, activityElapsedMs(timing))),
    );
    drawHandsAndProps?.();
    faded(context, reveal, () => drawSustainedSceneCue(context, scene, activity, timing, "foreground"));
  });
}
