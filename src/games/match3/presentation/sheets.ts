// Which picture shows what, and for how long.
import { type GameStrip, stripDurationMs } from "../../kit/art/game-art";
import { MATCH3_COLORS, type Match3Color, type Match3Piece } from "../board/match3-board";
import type { Match3StatusType } from "../board/move-yield";
import { MATCH3_SPRITES as SPRITES } from "../match3-art";

/** How long an effect's one still frame shows when the user wants reduced motion. */
export const STILL_MS = 230;
/**
 * Added to the length of a strip in both durations below, but never to the still frame of reduced
 * motion, which lasts exactly STILL_MS.
 */
const STRIP_TAIL_MS = 30;

/**
 * The keys of `chain` must stay equal to what match3CascadeTier returns, and those of `attack` and
 * `impact` to what match3AttackTier returns, because the timeline indexes with these results.
 * `pop.special` serves a cascade whose first cleared piece has no color, or that cleared nothing.
 */
export const MATCH3_PRESENTATION_ASSETS = {
  swap: SPRITES.swapTrailV4,
  pop: {
    coral: SPRITES.popCoralV4,
    aqua: SPRITES.popAquaV4,
    sun: SPRITES.popSunV4,
    leaf: SPRITES.popLeafV4,
    berry: SPRITES.popBerryV4,
    pearl: SPRITES.popPearlV4,
    special: SPRITES.pop,
  },
  chain: { "cascade-2": SPRITES.cascade2V4, "cascade-3": SPRITES.cascade3V4, "cascade-4plus": SPRITES.cascade4V4 },
  attack: { light: SPRITES.attackLightV4, medium: SPRITES.attackMediumV4, heavy: SPRITES.attackHeavyV4 },
  impact: { light: SPRITES.impactLightV4, medium: SPRITES.impactMediumV4, heavy: SPRITES.impactHeavyV4 },
  terminal: { win: SPRITES.victoryV4, draw: SPRITES.drawV4 },
};

/**
 * An applied status shows this strip after its flight, while a status tick shows it alone.
 */
export const MATCH3_STATUS_ASSETS: Record<Match3StatusType, GameStrip> = {
  regeneration: SPRITES.regen,
  freeze: SPRITES.freeze,
  wound: SPRITES.wound,
  cleanse: SPRITES.cleanse,
  poison: SPRITES.poison,
  barrier: SPRITES.barrier,
};

/**
 * Played before the strip of the status itself, so the length of this flight decides when an
 * applied status lands and its counter changes on show.
 */
export const MATCH3_SKILL_FLIGHT_ASSETS: Record<Match3StatusType, GameStrip> = {
  regeneration: SPRITES.skillFlightRegenerationV5,
  freeze: SPRITES.skillFlightFreezeV5,
  wound: SPRITES.skillFlightWoundV5,
  cleanse: SPRITES.skillFlightCleanseV5,
  poison: SPRITES.skillFlightPoisonV5,
  barrier: SPRITES.skillFlightBarrierV5,
};

export const MATCH3_CHARGE_ASSETS: Record<Match3Color, GameStrip> = {
  coral: SPRITES.chargeCoral,
  aqua: SPRITES.chargeAqua,
  sun: SPRITES.chargeSun,
  leaf: SPRITES.chargeLeaf,
  berry: SPRITES.chargeBerry,
  pearl: SPRITES.chargePearl,
};

export const MATCH3_PIECE_COLORS: Record<Match3Color, string> = {
  coral: "#ff7c66",
  aqua: "#52c2e8",
  sun: "#ffcb3d",
  leaf: "#4cb060",
  berry: "#b47ae6",
  pearl: "#fff4ea",
};

/** The rows of the piece atlas. */
export const PIECE_ROWS = ["none", "row", "column", "bomb", "nova"] as const;

/**
 * The atlas has one row per special and one column per color, so reordering either list shifts the
 * pictures. With six colors, a bomb of the second color is frame 3 * 6 + 1 = 19. A piece without a
 * color takes the first column of its row.
 */
export const match3PieceFrame = ({ color, special }: Omit<Match3Piece, "id">) =>
  PIECE_ROWS.indexOf(special) * MATCH3_COLORS.length + (color ? MATCH3_COLORS.indexOf(color) : 0);

/** The cells of the icon sheet. */
export const STATUS_ICONS = [
  ...(["regeneration", "freeze", "wound", "cleanse"] as const),
  ...(["poison", "barrier", "attack", "energy"] as const),
];
/**
 * The `as const` on both halves keeps the names literal, so this is a union of them and not plain
 * `string`.
 */
export type StatusIcon = (typeof STATUS_ICONS)[number];

/**
 * Both limits belong to the lower tier: 12 is light, 13 and 24 are medium, 25 is heavy.
 */
export function match3AttackTier(damage: number) {
  if (damage <= 12) return "light";
  return damage <= 24 ? "medium" : "heavy";
}

/**
 * A first cascade also gets "cascade-2", which the timeline uses when that cascade activates a
 * special piece.
 */
export function match3CascadeTier(cascade: number) {
  if (cascade >= 4) return "cascade-4plus";
  return cascade === 3 ? "cascade-3" : "cascade-2";
}

/** Comes from the tables, not from the pictures: a match keeps its pace when they are missing. */
export const match3EffectDurationMs = (strip: GameStrip, reducedMotion: boolean) =>
  reducedMotion ? STILL_MS : stripDurationMs(strip) + STRIP_TAIL_MS;

/** A flight arrives as its last frame begins. */
export const match3TravelMs = (strip: GameStrip) =>
  stripDurationMs(strip) - strip.frameDurationsMs.at(-1)! + STRIP_TAIL_MS;
