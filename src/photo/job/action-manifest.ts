// An action pack as the pet window reads it: a sprite pack with one frame an action.
import { isLoopingPhotoAction, type PhotoActionId, photoActionDurationMs } from "../../character/photo/photo-actions";
import type { SpriteAction, SpritePackManifest } from "../../character/sprites/sprite-pack";
import type { Size } from "../../shell/geometry";
import type { PhotoActionArtifact, PhotoActionPack } from "./packs";

/** One clear pixel, for the layers that a photo does not have. */
export const TRANSPARENT_FILE = "transparent.png";

/**
 * Added after the action's own id: walk answers to "walk" and "skeletalWalk", while an action
 * without an entry answers to its id alone.
 */
const FURTHER_STATES: Partial<Record<PhotoActionId, string[]>> = { walk: ["skeletalWalk"], lieSleep: ["sleep"] };
/**
 * Ordered from back to front. The index times 20 gives the depths 0, 20 and 40, and the manifest's
 * `renderOrder` is this same list, so the two agree.
 */
const LAYERS = ["body", "face", "foreground"];

/**
 * The pose is the body, and the other layers point to the clear pixel, whose file must be stored
 * beside it. The anchor is the middle of the content's lower edge: a y of 0.1 and a height of 0.85
 * give 0.95. The cap at 1 keeps it within the frame.
 */
function spriteAction({ actionId, fileName, contentBounds }: PhotoActionArtifact): SpriteAction {
  return {
    displayName: actionId,
    durationMs: photoActionDurationMs(actionId),
    loop: isLoopingPhotoAction(actionId),
    frameCount: 1,
    stateAliases: [actionId, ...(FURTHER_STATES[actionId] ?? [])],
    frameOrder: "single-key-pose",
    anchorMode: "bottom-center",
    frames: [
      {
        index: 1,
        body: fileName,
        foreground: TRANSPARENT_FILE,
        faceMask: TRANSPARENT_FILE,
        anchor: { x: 0.5, y: Math.min(1, contentBounds.y + contentBounds.height) },
        contentBounds,
        face: {
          centerX: 0.5,
          centerY: 0.2,
          width: 0.25,
          height: 0.18,
          rotation: 0,
          maskScaleX: 1,
          maskScaleY: 1,
          visible: false,
        },
        layers: LAYERS.map((id, index) => ({ id, zIndex: index * 20 })),
      },
    ],
  };
}

/**
 * One `frameSize` stands for the whole pack, so its poses need equal dimensions. Actions are keyed
 * by id: of two artifacts for one action, the later would win.
 */
export function buildPhotoActionPackManifest(
  { artifacts, model, region }: PhotoActionPack,
  { width, height }: Size,
  appearanceHash: string,
  generatedAt: string,
): SpritePackManifest & { source: object } {
  return {
    schemaVersion: 1,
    characterId: `photo-${appearanceHash.slice(0, 16)}`,
    characterName: "Photo Pet AI Action Pack",
    productionLine: { id: "qwen-photo-keypose-v1", name: `${model} photo key poses`, version: 1 },
    frameSize: { width, height },
    frameCountPerAction: 1,
    renderOrder: LAYERS,
    faceComposite: {
      skinTone: "embedded-in-body",
      blendStrength: 0,
      coordinates: "normalized",
      rotationUnit: "radian",
    },
    actions: Object.fromEntries(artifacts.map((artifact) => [artifact.actionId, spriteAction(artifact)])),
    source: { model, region, appearanceHash, generatedAt, transparency: "local-border-background-removal" },
  };
}
