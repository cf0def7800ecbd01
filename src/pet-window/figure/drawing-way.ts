import type { AnimationRenderMode } from "../../rig/engine/animation-engine";

/** What draws the character in one frame. A "stand-in" is the idle sprite, shown while the state's own is loading. */
export type DrawingWay = "sprite" | "stand-in" | "skeleton" | "picture";

/** What there is to draw a state with. */
export interface DrawingOptions {
  /** The character is getting onto or off its furniture, for which there are no sprites. */
  isGettingUpOrDown: boolean;
  /** Null for a state without a sprite. */
  sprite: { isLoaded: boolean; hasStandIn: boolean; canBeActedOut: boolean } | null;
  /** The kind of the clip that plays. */
  clip: AnimationRenderMode;
}

export function chooseDrawingWay({ isGettingUpOrDown, sprite, clip }: DrawingOptions): DrawingWay {
  if (isGettingUpOrDown) return "skeleton";
  if (sprite?.isLoaded) return "sprite";
  if (sprite?.hasStandIn && !sprite.canBeActedOut) return "stand-in";
  return clip === "skeletal" ? "skeleton" : "picture";
}
