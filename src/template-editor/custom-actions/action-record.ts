/*
 * Turns the choices made for a custom action, and the places found for its frames, into the
 * metadata record. The id comes from the state alias, while the mask scales come from the template
 * and are the same in each frame. The finished object goes through `parseTemplateActionMetadata`
 * before it is returned.
 */
import type { FaceFacing } from "../../character/face/face-settings";
import { CUSTOM_ACTION_PREFIX } from "../../character/sprites/sprite-states";
import type { TemplateDefinition } from "../../character/templates/template-definition";
import {
  ACTION_DURATION_MS,
  ATLAS_CELL_SIZE,
  parseTemplateActionMetadata,
  type TemplateActionMetadata,
} from "../../companions/files/action-override";
import type { Rect } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { SHARED_ANCHOR } from "./cell-layout";
import type { FacePlace } from "./face-places";

export type CustomActionFaceView = FaceFacing | "hidden";

export interface CustomActionOptions {
  template: TemplateDefinition;
  /** The state whose action is replaced. */
  stateAlias: string;
  displayName: string;
  durationMs: number;
  loop: boolean;
  faceView: CustomActionFaceView;
}

/** Both in fractions of the cell. */
export interface PlacedFrame {
  contentBounds: Rect;
  face: FacePlace;
}

/** "skeletalWave" gives "custom-skeletal-wave". */
export function customActionId(stateAlias: string): string {
  // A capital gets a hyphen only after a lower-case letter or a digit: "walk45Right" becomes
  // "walk45-Right". Runs of other characters then shrink to one hyphen.
  const words = stateAlias.replace(/([a-z0-9])([A-Z])/g, "$1-$2").replace(/[^A-Za-z0-9-]+/g, "-");
  // An alias with no ASCII letter or digit is empty by now, and "action" takes its place.
  return CUSTOM_ACTION_PREFIX + (words.replace(/^-+|-+$/g, "").toLowerCase() || "action");
}

/** All that is stored of an action but its atlases. */
export function describeCustomAction(
  { template, stateAlias, displayName, durationMs, loop, faceView }: CustomActionOptions,
  frames: readonly PlacedFrame[],
  source: TemplateActionMetadata["source"],
): TemplateActionMetadata {
  const { maskScaleX, maskScaleY } = template.faceSlot;
  // A hidden face has no `materialView`, but its frames still carry the place and the mask scales.
  const sight = faceView === "hidden" ? { visible: false } : { visible: true, materialView: faceView };
  // The name is trimmed before it is cut, so a blank one falls back to the alias.
  return parseTemplateActionMetadata({
    schemaVersion: 1,
    templateId: template.id,
    actionId: customActionId(stateAlias),
    displayName: displayName.trim().slice(0, 64) || stateAlias,
    durationMs: clamp(Math.round(durationMs), ACTION_DURATION_MS.min, ACTION_DURATION_MS.max),
    loop,
    stateAliases: [stateAlias],
    frameSize: { width: ATLAS_CELL_SIZE, height: ATLAS_CELL_SIZE },
    frames: frames.map(({ contentBounds, face }) => ({
      anchor: SHARED_ANCHOR,
      contentBounds,
      face: { ...face, maskScaleX, maskScaleY, ...sight },
    })),
    source,
  });
}
