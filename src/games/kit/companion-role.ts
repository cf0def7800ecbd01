import type { FaceMood } from "../../actions/faces/face-mood";
import type { SpriteFacing } from "../../character/sprites/sprite-frames";
import type { AnimationState } from "../../rig/clips/clip";

/** What the companion plays in a game. A one-shot state is followed by what follows it on the desktop. */
export interface CompanionRole {
  state: AnimationState;
  /** 0..1; without it the state plays by itself. */
  progress?: number;
  /** 0..1, where a state that plays by itself begins. */
  from?: number;
  /** A one-shot state stays at its last moment. */
  isHeld?: boolean;
  /** Milliseconds after which the state is played anew. */
  every?: number;
  /** Another number plays the same state anew. */
  take?: number;
  /** The companion's face, in place of the state's own. */
  look?: FaceMood;
  /** How far the arms are raised to the sides, 0..1, the picture's left one first. Sprites and animals have none. */
  arms?: readonly [left: number, right: number];
  /** The side to which an animal looks and a doll walks. If left out, it stays as it was. */
  facing?: SpriteFacing;
}
