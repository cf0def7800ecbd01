/*
 * Gathers the moves for a skeleton by defining a walk and a wave of its own and borrowing the rest
 * from the other action tables. Borrowed entries pass through named, which prefixes their keys and
 * has onSkeleton remove the effects and the blow mark. The final table then lays a few changes
 * over the result, so its order matters: each override must follow the spread that it changes.
 */
import { BASICS } from "../basics";
import { actions, type BodyAction } from "../body-action";
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";
import { COMBAT } from "./combat";
import { MOVEMENT } from "./movement";
import { PARTNER } from "./partner";
import { POSES } from "./poses";
import { RIDING } from "./riding";
import { SOCIAL } from "./social";
import { SPARRING } from "./sparring";

const { eager, pleased, laughing } = LOOKS;

/**
 * The wave has a name but no second text in any language; its phrase is filled in from
 * SOCIAL.greet when the final table is put together.
 */
const WALK_AND_WAVE = actions({
  skeletalWalk: {
    words: {
      "zh-CN": ["自然行走", "骨骼行走中..."],
      "zh-TW": ["自然行走", "左腳、右腳…"],
      en: ["Natural walk", "Left, right, left…"],
      es: ["Caminar con naturalidad", "Un, dos, un, dos…"],
      fr: ["Marche naturelle", "Une, deux, une, deux…"],
      ja: ["自然に歩く", "いち、に、いち、に…"],
    },
    creatorNames: { "zh-CN": "走路", "zh-TW": "走路", en: "Walk", es: "Caminar", fr: "Marcher", ja: "歩く" },
    description: "使用当前骨骼自然行走",
    emoji: "🦴",
    icon: "🚶",
  },
  skeletalWave: {
    words: {
      "zh-CN": ["自然挥手"],
      "zh-TW": ["自然揮手"],
      en: ["Natural wave"],
      es: ["Saludar con la mano"],
      fr: ["Signe de la main"],
      ja: ["手を振る"],
    },
    creatorNames: { "zh-CN": "挥手", "zh-TW": "揮手", en: "Wave", es: "Saludar", fr: "Coucou", ja: "手を振る" },
    description: "使用当前骨骼自然挥手",
    emoji: "👋",
    play: beats([0, eager], [0.3, laughing], [0.8, pleased]),
  },
});

/** The same words and looks, but nothing is drawn beside the face. */
const onSkeleton = ({ play, isBlow: _, ...move }: BodyAction): BodyAction => ({
  ...move,
  ...(play && { play: play.map(([from, mood]) => [from, mood] as const) }),
});

/**
 * The keys of the argument decide the new names, so renaming a state here also renames its
 * skeletal counterpart.
 */
function named<State extends string>(moves: Readonly<Record<State, BodyAction>>) {
  // The first letter is raised and the rest kept: "getHit" becomes "skeletalGetHit". An empty key
  // has no first letter and would throw. The source entries stay as they are, since onSkeleton
  // returns a new object; a move without a play gets no play key at all.
  const entries = Object.entries<BodyAction>(moves).map(([state, move]) => [
    `skeletal${state[0]!.toUpperCase()}${state.slice(1)}`,
    onSkeleton(move),
  ]);
  // Object.fromEntries knows its keys only as strings. The cast restores the exact names, and
  // holds only while the template type matches the way the keys are built above.
  return Object.fromEntries(entries) as Record<`skeletal${Capitalize<State>}`, BodyAction>;
}

/**
 * COMBAT and RIDING come last, so a key of theirs would replace an equal one listed before them.
 */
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
  ...WALK_AND_WAVE,
  skeletalWave: { ...WALK_AND_WAVE.skeletalWave, phrase: SOCIAL.greet.phrase },
  ...MOVES,
  skeletalAttack: { ...MOVES.skeletalAttack, emoji: "🥊" },
  skeletalFallDown: { ...MOVES.skeletalFallDown, emoji: "🦴" },
  skeletalGetUp: { ...MOVES.skeletalGetUp, emoji: "🦴" },
};
