import type { FaceFacing } from "../../character/face/face-settings";
import { resolveLocomotionAction, type SpriteFacing } from "../../character/sprites/sprite-frames";
import type { SpriteFaceBox, SpriteFrame, SpritePackManifest } from "../../character/sprites/sprite-pack";
import { isCustomAction, type SpriteStateEntry } from "../../character/sprites/sprite-states";
import type { AnimationState } from "../../rig/clips/clip";
import { radians } from "../../shell/numbers";

export interface SpriteSelection extends SpriteStateEntry {
  mirrored?: boolean;
}

export interface IndexedSpritePack {
  manifest: SpritePackManifest;
  stateIndex: ReadonlyMap<string, SpriteStateEntry>;
}

/** The sides from which the worn face can be shown. */
export interface FaceViews {
  hasView(view: FaceFacing): boolean;
}

export function spriteFrameFaceView({ face }: SpriteFrame, actionId: string): FaceFacing {
  if (face.materialView) return face.materialView;
  if (/45-right/i.test(actionId)) return "right";
  return /45-left/i.test(actionId) ? "left" : "front";
}

/** The cosine of the angle from which on a head counts as turned to the side. */
const TURNED_HEAD = Math.cos(radians(20));

/**
 * The side to which a packaged frame's head is turned. The face of a turned head is narrower, and not where a frontal
 * one is.
 */
export function turnOfHead({ centerX, centerY, width, rotation, frontBox }: SpriteFaceBox): "left" | "right" | null {
  if (!frontBox || width > TURNED_HEAD * frontBox.width) return null;
  const shift = (centerX - frontBox.centerX) * Math.cos(rotation) + (centerY - frontBox.centerY) * Math.sin(rotation);
  return shift < 0 ? "left" : "right";
}

/** The tangent of the angle by which the head is turned to the right; 0 unless it counts as turned. */
export function slantOfHead(face: SpriteFaceBox): number {
  const side = turnOfHead(face);
  return side ? (side === "left" ? -1 : 1) * Math.tan(Math.acos(face.width / face.frontBox!.width)) : 0;
}

/** Footage of a gait goes to the right, like the packaged ones, unless its face looks to the left. */
function customSelection(entry: SpriteStateEntry, state: AnimationState, facing: SpriteFacing): SpriteSelection {
  const goesLeft = entry.action.frames[0]?.face.materialView === "left";
  const opposite = goesLeft ? /right$/i : /left$/i;
  return { ...entry, mirrored: (state === "walk" || state === "run") && opposite.test(facing) };
}

export function hasFaceMaterialsForFrames({ actionId, action }: SpriteStateEntry, face: FaceViews | null): boolean {
  if (!face) return true;
  return action.frames.every((frame) => {
    const view = spriteFrameFaceView(frame, actionId);
    return frame.face.visible === false || view === "front" || face.hasView(view);
  });
}

/**
 * Returns the action that draws a state. The user's own action always does. A packaged one gives way to a plainer one
 * when it needs a side of the face that is missing.
 */
export function selectSpriteAction(
  { manifest, stateIndex }: IndexedSpritePack,
  state: AnimationState,
  facing: SpriteFacing,
  face: FaceViews | null,
): SpriteSelection | null {
  const own = stateIndex.get(state);
  if (own && isCustomAction(own)) return customSelection(own, state, facing);
  const directed = resolveLocomotionAction(manifest, state, facing);
  const directedAction = directed && manifest.actions[directed.actionId];
  const plainState = ["run", "walk", "idle"].find((name) => own?.actionId.startsWith(name));
  const candidates = [
    directedAction && { ...directed, action: directedAction },
    own,
    plainState && stateIndex.get(plainState),
  ];
  return (
    candidates.find((entry): entry is SpriteSelection => !!entry && hasFaceMaterialsForFrames(entry, face)) ?? null
  );
}
