import type { RoomClothes } from "../../character/templates/room-clothes";
import type { SustainedActivityState } from "../../rig/clips/activity-states";
import type { Rect } from "../../shell/geometry";

/** A part of the hold picture that is drawn again over the character: a door, a table, water. */
export interface ForegroundRegion {
  rect: Rect;
  /** 1 when absent. */
  alpha?: number;
  /** The share of the height, at most 0.45, over which the upper edge fades in. */
  featherTop?: number;
}

/** How the character sits in its scene. Rectangles are fractions of the scene. */
export interface ScenePlacement {
  /** Factor on the character's fit size. */
  characterScale: number;
  /** Canvas units. */
  offsetX: number;
  offsetY: number;
  /** The character fades out as the hold picture comes in, and its clip narrows: a door closes behind it. */
  fadeBehindScene?: boolean;
  /** The character comes into view with the hold picture instead of at the start. */
  revealWithHold?: boolean;
  characterClip?: Rect;
  foregroundRegions?: readonly ForegroundRegion[];
}

export interface SustainedActivityPresentation extends ScenePlacement {
  /** Replaces all of the above for a photo character. */
  photoPresentation?: ScenePlacement;
}

export interface SustainedActivity {
  state: SustainedActivityState;
  /** The place as the character arrives; relative to the page. */
  entryAsset: string;
  /** The place while the activity lasts. */
  holdAsset: string;
  entryDurationMs: number;
  /** What a doll wears there instead of her own clothes. */
  dressCode?: RoomClothes;
  presentation: SustainedActivityPresentation;
}

export type SustainedActivityRenderMode = "default" | "photo";

export function getSustainedActivityPresentation(
  { presentation }: SustainedActivity,
  mode: SustainedActivityRenderMode = "default",
): ScenePlacement {
  return (mode === "photo" && presentation.photoPresentation) || presentation;
}

export const SCENE_CORNER_RADIUS = 20;

/** The card that shows the scene on a canvas of that size. */
export function sustainedSceneRect(width: number, height: number): Rect {
  return { x: 6, y: 35, width: width - 12, height: Math.min(height - 43, width - 12) };
}
