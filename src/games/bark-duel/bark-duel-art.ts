import { type GameSheet, gamePicture, gameSheet, gameStrip } from "../kit/art/game-art";
import { type BarkDuelCharacterId, DUEL_CHARACTER_IDS } from "./rules/characters";

/** The frames of every breed's sheet. The page hops, leans and squashes them. */
export const BREED_POSES = [
  "idle",
  "blink",
  "bark",
  "move",
  "jump",
  "defend",
  "hit",
  "skill",
  "cheer",
  "beaten",
] as const;
export type BreedPose = (typeof BREED_POSES)[number];

export const BREED_ART = Object.fromEntries(
  DUEL_CHARACTER_IDS.map((id) => [id, gameSheet(`bark-duel/${id}-poses`, 400, BREED_POSES.length, 5)]),
) as Record<BarkDuelCharacterId, GameSheet>;

/** The frames of `BARK_DUEL_ART.tokens`: shots, and the pips of the skill meters. */
export const DUEL_TOKENS = [
  "bubble",
  "shout",
  "ring",
  "scream",
  "pillow",
  "bone",
  "sheep",
  "puff",
  "paw",
  "note",
  "fish",
  "sparkle",
] as const;
export type DuelToken = (typeof DUEL_TOKENS)[number];

/** The pips of each breed's skill meter. */
export const PROGRESS_TOKENS: Readonly<Record<BarkDuelCharacterId, DuelToken>> = {
  corgi: "bone",
  "border-collie": "sheep",
  teddy: "ring",
  shiba: "puff",
  maltese: "paw",
  "maine-coon": "paw",
  munchkin: "note",
  "orange-cat": "fish",
  calico: "sparkle",
  ragdoll: "pillow",
};

const EVEN_FRAMES = Array<number>(8).fill(55);

export const BARK_DUEL_ART = {
  arena: gamePicture("bark-duel/bark-duel-three-lane-arena-v1", 1880, 1000),
  /** The breeds' idle poses in the roster's order, so that choosing loads no whole sheet. */
  portraits: gameSheet("bark-duel/portraits", 240, DUEL_CHARACTER_IDS.length, 5),
  tokens: gameSheet("bark-duel/tokens", 192, DUEL_TOKENS.length, 4),
  hit: gameStrip("bark-duel/hit", EVEN_FRAMES),
  ring: gameStrip("bark-duel/ring", EVEN_FRAMES),
};
