// Where everything lies on the editor's canvas, in its CSS pixels. Drawing and the pointer both go by this.
import { fitCharacter } from "../../pet-window/canvas/stage";
import { fitPoseToPhoto } from "../../pet-window/figure/photo-posture";
import { createBonePose, type SkeletalPose } from "../../rig/clips/clip";
import { rigClipState, sampleClip } from "../../rig/clips/stored-clips";
import { choosePhotoActionDrawPath, type PhotoActionDrawPath } from "../../rig/cutout/render-mode";
import { applyRigConstraints } from "../../rig/skeleton/apply-constraints";
import type { ImageLayout } from "../../rig/skeleton/image-layout";
import { type BoneTransforms, Skeleton } from "../../rig/skeleton/skeleton";
import { distance, type Point } from "../../shell/geometry";
import { type Draft, drawingOf, pictureSizeOf, selectedClip } from "./editor-state";

/** The share of the canvas that the picture takes at a zoom of 1. */
const PICTURE_SHARE = 0.94;
const GRAB_PIXELS = 12;

export interface CanvasScene {
  layout: ImageLayout;
  /** Null in the modes that show the picture at rest. */
  skin: BoneTransforms | null;
  opacity: number;
  /** Whether the desktop takes the picture apart, and the path by which it draws the user's own actions. */
  isCut: boolean;
  drawPath: PhotoActionDrawPath;
  /** In the skeleton's order; empty while no bones are shown. */
  joints: ReadonlyMap<string, Point>;
}

export const onCanvas = ({ x, y }: Point, layout: ImageLayout): Point => ({
  x: layout.x + x * layout.width,
  y: layout.y + y * layout.height,
});

export const inPicture = ({ x, y }: Point, layout: ImageLayout): Point => ({
  x: (x - layout.x) / layout.width,
  y: (y - layout.y) / layout.height,
});

export function layoutOf(draft: Draft): ImageLayout {
  const { zoom, panX, panY } = draft.view;
  const canvas = draft.tools.canvasSize;
  const picture = pictureSizeOf(draft);
  const scale = Math.min(canvas.width / picture.width, canvas.height / picture.height) * PICTURE_SHARE * zoom;
  const [width, height] = [picture.width * scale, picture.height * scale];
  return { x: (canvas.width - width) / 2 + panX, y: (canvas.height - height) / 2 + panY, width, height };
}

/** The pose as the desktop will show it. */
function poseOf(
  draft: Draft,
  layout: ImageLayout,
  drawPath: PhotoActionDrawPath,
): { pose: SkeletalPose; opacity: number } | null {
  const { rig, view } = draft;
  const { skeleton, constraints, clips } = rig;
  if (view.mode !== "motion" && view.mode !== "constraints") return null;
  const clip = view.mode === "motion" ? selectedClip(draft) : undefined;
  if (!clip) return { pose: applyRigConstraints({}, skeleton, constraints, layout), opacity: 1 };

  const { poses: sampled, globalOpacity } = sampleClip(clip, view.timelineTime);
  // Offsets are pixels of the desktop's figure, which is smaller than this one.
  const scale = layout.height / fitCharacter(layout, 1).height;
  const scaled = Object.entries(sampled).map(
    ([id, { rotation, offsetX, offsetY }]) => [id, createBonePose(rotation, offsetX * scale, offsetY * scale)] as const,
  );
  const pose = fitPoseToPhoto({
    poses: Object.fromEntries(scaled),
    state: rigClipState(clip.id),
    species: draft.document.rig.species,
    skeleton,
    constraints,
    clips,
    layout,
    photoActionMode: drawPath,
    // Where the picture can't follow, the bones still show what was keyed.
    hasHumanoidSplitLimbs: false,
    hasAuthoredHumanoidSplitLimbs: false,
  });
  return { pose, opacity: globalOpacity };
}

function showsBones({ view: { mode }, tools }: Draft): boolean {
  return mode === "motion" ? tools.showsBones : mode === "automation" || mode === "bones" || mode === "constraints";
}

export function sceneOf(draft: Draft): CanvasScene {
  const layout = layoutOf(draft);
  const drawing = drawingOf(draft);
  const drawPath = choosePhotoActionDrawPath(drawing, rigClipState(draft.view.selectedClipId ?? ""));
  const posed = poseOf(draft, layout, drawPath);
  const skeleton = new Skeleton(draft.rig.skeleton);
  const frames = skeleton.computeCurrentWorldTransforms(posed?.pose ?? {}, layout);
  const bones = showsBones(draft) ? draft.rig.skeleton.bones : [];
  return {
    layout,
    skin: posed && skeleton.computeWorldTransforms(posed.pose, layout),
    opacity: posed?.opacity ?? 1,
    isCut: drawing.isCut,
    drawPath,
    joints: new Map(bones.map(({ id }) => [id, { x: frames.get(id)![4], y: frames.get(id)![5] }])),
  };
}

/** The key of the nearest place within reach of the pointer; of places that coincide, the first. */
export function grabbed<Key>(places: Iterable<readonly [Key, Point]>, pointer: Point): Key | null {
  let found: Key | null = null;
  let nearest = GRAB_PIXELS;
  for (const [key, place] of places) {
    const gap = distance(place, pointer);
    if (gap < nearest - 1e-6) [found, nearest] = [key, gap];
  }
  return found;
}

/** The selected bone comes first, or one that lies under another could never be dragged. */
export function boneAt({ view }: Draft, { joints }: CanvasScene, pointer: Point): string | null {
  const selected = [...joints].filter(([id]) => id === view.lastSelectedBoneId);
  return grabbed([...selected, ...joints], pointer);
}
