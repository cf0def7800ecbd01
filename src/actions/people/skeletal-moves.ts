import { BASICS } from "../basics";
import type { BodyAction } from "../body-action";
import { COMBAT } from "./combat";
import { MOVEMENT } from "./movement";
import { PARTNER } from "./partner";
import { POSES } from "./poses";
import { RIDING } from "./riding";
import { SPARRING } from "./sparring";

/** The same words and looks, but nothing is drawn beside the face. */
const onSkeleton = ({ play, isBlow: _, ...move }: BodyAction): BodyAction => ({
  ...move,
  ...(play && { play: play.map(([from, mood]) => [from, mood] as const) }),
});

function named<State extends string>(moves: Readonly<Record<State, BodyAction>>) {
  const entries = Object.entries<BodyAction>(moves).map(([state, move]) => [
    `skeletal${state[0]!.toUpperCase()}${state.slice(1)}`,
    onSkeleton(move),
  ]);
  return Object.fromEntries(entries) as Record<`skeletal${Capitalize<State>}`, BodyAction>;
}

const MOVES = named({
  idle: BASICS.idle,
  hug: PARTNER.hug,
  headPat: PARTNER.headPat,
  binoculars: POSES.binoculars,
  fallDown: MOVEMENT.fallDown,
  getHit: SPARRING.getHit,
  ...COMBAT,
  ...RIDING,
});

/** What the skeleton acts out where there is no sprite. */
export const SKELETAL_MOVES = {
  ...MOVES,
  skeletalAttack: { ...MOVES.skeletalAttack, emoji: "🥊" },
  skeletalFallDown: { ...MOVES.skeletalFallDown, emoji: "🦴" },
  skeletalGetUp: { ...MOVES.skeletalGetUp, emoji: "🦴" },
};
