import { actionOf } from "../../actions/actions";
import type { FaceMood } from "../../actions/faces/face-mood";
import { LOOKS } from "../../actions/faces/looks";
import { faceMoodForState } from "../../character/overlays/state-moods";
import { spriteFrameStart } from "../../character/sprites/sprite-frames";
import type { SpriteAction } from "../../character/sprites/sprite-pack";
import type { AnimationState } from "../../rig/clips/clip";
import type { Point } from "../../shell/geometry";

/** A punch or a kick at the moment when it lands. */
interface Landing {
  /** The action's progress, 0..1, at which the blow lands. */
  at: number;
  /** The bone that strikes, or the place in the sprite's frame. */
  mark: string | Point;
}

export interface Blow extends Landing {
  /** The share of its time on screen that has passed, 0..1. */
  age: number;
}

/** What the body is acting out in one frame, and how far it has got. */
export interface Act {
  /** For an interaction, the reaction to it. */
  state: AnimationState;
  /** 0..1. */
  progress: number;
  durationMs: number;
  blow: Blow | null;
}

export const moodDuring = ({ state, progress, blow }: Act): FaceMood | null =>
  blow ? LOOKS.shouting : faceMoodForState(state, progress);

export const BLOW_MS = 220;

const landings = (marks: Record<number, string>) =>
  Object.entries(marks).map(([at, mark]): Landing => ({ at: Number(at), mark }));

const CLIP_LANDINGS = new Map([
  ["punch", landings({ 0.48: "handR" })],
  ["kick", landings({ 0.48: "footR" })],
  ["fight", landings({ 0.27: "handL", 0.57: "handR", 0.81: "handL" })],
  ["skeletalAttack", landings({ 0.43: "handL" })],
  ["skeletalHeavyAttack", landings({ 0.5: "handR" })],
  ["skeletalComboAttack", landings({ 0.28: "handL", 0.62: "handR" })],
  ["skeletalSpinKick", landings({ 0.56: "footL" })],
]);

export const landingsOfClip = (name: AnimationState): readonly Landing[] => CLIP_LANDINGS.get(name) ?? [];

/** The user's own footage of a punch doesn't say where it lands. */
const GUESSED_LANDING: Landing = { at: 0.45, mark: { x: 0.8, y: 0.55 } };

export function landingsOfSprite(action: SpriteAction, state: AnimationState): Landing[] {
  const landings = action.frames.flatMap(({ blow }, index) =>
    blow ? [{ at: spriteFrameStart(action, index), mark: blow }] : [],
  );
  return landings.length === 0 && actionOf(state)?.isBlow ? [GUESSED_LANDING] : landings;
}

/** The blow that has landed last, for as long as it shows. */
export function blowAt(all: readonly Landing[], progress: number, durationMs: number): Blow | null {
  const landing = all.findLast(({ at }) => at <= progress);
  const age = landing ? ((progress - landing.at) * durationMs) / BLOW_MS : 1;
  return landing && age < 1 ? { ...landing, age } : null;
}
