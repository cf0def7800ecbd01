import type { FaceFacing } from "../../character/face/face-settings";
import { resolveLocomotionAction, type SpriteFacing } from "../../character/sprites/sprite-frames";
import type { SpriteFrame, SpritePackManifest } from "../../character/sprites/sprite-pack";
import type { SpriteStateEntry } from "../../character/sprites/sprite-states";
import type { AnimationState } from "../../rig/clips/clip";

export interface SpriteSelection extends SpriteStateEntry {
  mirrored?: boolean;
}

export interface IndexedSpritePack {
  manifest: SpritePackManifest;
  stateIndex: ReadonlyMap<AnimationState, SpriteStateEntry>;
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

export function hasFaceMaterialsForFrames({ actionId, action }: SpriteStateEntry, face: FaceViews | null): boolean {
  if (!face) return true;
  return action.frames.every((frame) => {
    const view = spriteFrameFaceView(frame, actionId);
    return frame.face.visible === false || view === "front" || face.hasView(view);
  });
}

/** The action that draws a state. One that would need a side of the face that is missing gives way to a plainer one. */
export function selectSpriteAction(
  { manifest, stateIndex }: IndexedSpritePack,
  state: AnimationState,
  facing: SpriteFacing,
  face: FaceViews | null,
): SpriteSelection | null {
  const directed = resolveLocomotionAction(manifest, state, facing);
  const directedAction = directed && manifest.actions[directed.actionId];
  const own = stateIndex.get(state);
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
