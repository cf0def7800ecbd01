/*
 * Pairs each effect strip of the match-3 game with a painter, a main color and a strength. The
 * painters are small functions that take a brush, and `together` stacks several of them into one,
 * the first at the bottom. Strips for piece colors and statuses are generated from the game's own
 * lists, so a new entry there also needs a shape, a look or an emblem here. The rest are listed by
 * hand, with stronger events given warmer colors, more parts or a higher strength.
 */
import type { GameStrip } from "../../../src/games/kit/art/game-art";
import { MATCH3_COLORS } from "../../../src/games/match3/board/match3-board";
import { MATCH3_STATUS_TYPES, type Match3StatusType } from "../../../src/games/match3/board/move-yield";
import { MATCH3_SPRITES } from "../../../src/games/match3/match3-art";
import {
  MATCH3_PRESENTATION_ASSETS as ASSETS,
  MATCH3_CHARGE_ASSETS,
  MATCH3_PIECE_COLORS,
  MATCH3_SKILL_FLIGHT_ASSETS,
  MATCH3_STATUS_ASSETS,
} from "../../../src/games/match3/presentation/sheets";
import { ellipse, starShape } from "../../felt/shapes";
import type { ArtJob } from "../../pipeline/job";
import { type Effect, effectJob } from "../kit/effect-painter";
import { burst, confetti, ring } from "../kit/effects";
import { comet, gather, rise, scatter, show, stuffing, together, tornShield } from "./effects";
import { EMBLEMS, type Emblem, SNOWFLAKE, SPARK } from "./emblems";
import { GEM_SHAPES } from "./gem-shapes";

const [GOLD, ORANGE, RED, ICE, PINK] = ["#ffcb3d", "#ff9340", "#f0504a", "#6fcdf0", "#ff7a8c"];
const STAR = [starShape(0, 0, 120)];
const HEART = [GEM_SHAPES.coral];
const sparks = scatter([SPARK], 8, 44);

/**
 * The small pale star comes second because an emblem's layers are put on from the bottom up. It
 * leaves a colored border of the big star around it.
 */
const shootingStar = (color: string): Emblem => [
  [STAR, color, 50],
  [[starShape(0, 0, 66)], "#fff4d8", 30],
];

/** Each status's color, and what goes on behind its emblem. */
const STATUS_LOOKS: Record<Match3StatusType, readonly [color: string, behind: Effect]> = {
  regeneration: [PINK, rise(HEART)],
  freeze: [ICE, scatter(SNOWFLAKE, 8, 50)],
  wound: [RED, sparks],
  cleanse: ["#7fd070", together(ring, sparks)],
  poison: ["#a8e56b", rise([ellipse(0, 0, 90)])],
  barrier: [ICE, ring],
};

/**
 * Strength changes more than size: `scatter` multiplies its number of copies by it, and `comet`
 * derives its ribbons from it. A comet at 0.6, 1 and 1.5 gets 1, 2 and 3 rows of ribbons beside
 * the middle one.
 */
const job = (strip: GameStrip, effect: Effect, color: string, strength = 1) =>
  effectJob("match3", strip, effect, { color, strength });

export const jobs: ArtJob[] = [
  ...MATCH3_COLORS.flatMap((color) => [
    job(ASSETS.pop[color], together(stuffing, scatter([GEM_SHAPES[color]], 6, 62)), MATCH3_PIECE_COLORS[color]),
    job(MATCH3_CHARGE_ASSETS[color], gather([GEM_SHAPES[color]]), MATCH3_PIECE_COLORS[color]),
  ]),
  ...MATCH3_STATUS_TYPES.flatMap((type) => {
    const [color, behind] = STATUS_LOOKS[type];
    // Both strips of a status share its color and emblem, so that the flying skill and the status
    // it brings are recognizably the same. The background effect goes first, or it would cover the
    // emblem.
    return [
      job(MATCH3_STATUS_ASSETS[type], together(behind, show(EMBLEMS[type])), color),
      job(MATCH3_SKILL_FLIGHT_ASSETS[type], comet(EMBLEMS[type]), color, 0.6),
    ];
  }),
  job(ASSETS.pop.special, together(stuffing, scatter(STAR, 6, 62)), GOLD),
  job(ASSETS.swap, scatter([SPARK], 5, 40), "#fff0b8"),
  job(ASSETS.chain["cascade-2"], ring, "#86e0e8", 0.9),
  job(ASSETS.chain["cascade-3"], together(ring, scatter(STAR, 7, 36)), PINK),
  job(ASSETS.chain["cascade-4plus"], together(ring, scatter(STAR, 9, 36)), GOLD, 1.3),
  job(ASSETS.attack.light, comet(shootingStar(GOLD)), GOLD, 0.6),
  job(ASSETS.attack.medium, comet(shootingStar(ORANGE)), ORANGE),
  job(ASSETS.attack.heavy, comet(EMBLEMS.attack), RED, 1.5),
  job(ASSETS.impact.light, burst, GOLD, 0.7),
  job(ASSETS.impact.medium, burst, ORANGE),
  job(ASSETS.impact.heavy, burst, RED, 1.5),
  job(ASSETS.terminal.win, together(scatter(STAR, 7, 34), confetti), GOLD, 1.4),
  job(ASSETS.terminal.draw, together(ring, scatter(HEART, 8, 36)), "#b79ae0"),
  job(MATCH3_SPRITES.shield, together(scatter([GEM_SHAPES.aqua], 7, 38), show(EMBLEMS.barrier)), ICE),
  job(MATCH3_SPRITES.healCoral, rise(HEART), PINK),
  job(MATCH3_SPRITES.critical, together(ring, scatter(STAR, 10, 44), confetti), "#c48af0", 0.8),
  job(MATCH3_SPRITES.shieldBreak, together(sparks, tornShield), "#58b4c4"),
  job(MATCH3_SPRITES.statusBlocked, together(sparks, show(EMBLEMS.cleanse)), GOLD),
];
