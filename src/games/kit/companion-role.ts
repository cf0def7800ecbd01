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
  /** The last moment of a one-shot state stays. */
  isHeld?: boolean;
  /** Milliseconds after which the state is played anew. */
  every?: number;
  /** A change of it plays the same state anew. */
  take?: number;
  /** The face that it makes, in place of the state's own. */
  look?: FaceMood;
  /** How far its arms are raised to the sides, 0..1, the left one of the picture first. Sprites and animals have none. */
  arms?: readonly [left: number, right: number];
  /** Where an animal looks and a doll walks; as before if left out. */
  facing?: SpriteFacing;
}
