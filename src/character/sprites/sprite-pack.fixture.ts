/*
 * Builds the smallest complete manifest that the sprite tests start from, plus a direction table
 * that fits its two actions. Each call makes new objects, so a test may change its pack without
 * touching another's.
 */
import type { SpriteAction, SpriteFrame, SpritePackManifest } from "./sprite-pack";

/**
 * The position in this list becomes the layer's `zIndex`: body 0, face 1, foreground 2.
 */
const LAYER_IDS = ["body", "face", "foreground"];

/**
 * It has no `sourceRect`, so giving one to a single frame of an action already breaks the
 * all-or-none rule.
 */
function frame(index: number): SpriteFrame {
  return {
    index,
    body: `frames/${index}.png`,
    foreground: "foreground.png",
    faceMask: "mask.png",
    anchor: { x: 0.5, y: 1 },
    contentBounds: { x: 0, y: 0, width: 1, height: 1 },
    face: { centerX: 0.5, centerY: 0.3, width: 0.4, height: 0.3, rotation: 0, maskScaleX: 1, maskScaleY: 1 },
    layers: LAYER_IDS.map((id, zIndex) => ({ id, zIndex })),
  };
}

function action(...stateAliases: string[]): SpriteAction {
  return {
    displayName: "动作",
    durationMs: 600,
    loop: true,
    frameCount: 2,
    stateAliases,
    frameOrder: "row-major",
    anchorMode: "bottom-center",
    frames: [frame(1), frame(2)],
  };
}

/** Two actions of two frames: "walk", also for the state "skeletalWalk", and "side" for "walkRight". */
export function spritePack(): SpritePackManifest {
  return {
    schemaVersion: 1,
    characterId: "doll",
    characterName: "Doll",
    frameSize: { width: 64, height: 64 },
    frameCountPerAction: 2,
    renderOrder: [...LAYER_IDS],
    faceComposite: { skinTone: "#efc5a7", blendStrength: 0, coordinates: "normalized", rotationUnit: "radian" },
    actions: { walk: action("walk", "skeletalWalk"), side: action("walkRight") },
  };
}

/**
 * Names only the ids "walk" and "side", which `spritePack` defines; renaming an action there makes
 * this table point at nothing.
 */
const GAIT = { front: "walk", frontRight: "walk", right: "side", backRight: "side", back: "walk" };
export const LOCOMOTION_DIRECTIONS = { mirrorAxis: "vertical", walk: GAIT, run: GAIT } as const;
