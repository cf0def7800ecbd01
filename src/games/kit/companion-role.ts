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
}
