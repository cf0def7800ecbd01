/*
 * Binds the match's images to frame sizes and timings, so that drawing code can ask for a strip by
 * key and needs no file name or duration. Strips of one family share a list of durations and so
 * play in step with each other. Every strip passes through one helper, which adds the common path.
 * The result is a plain constant that is built once, when the module loads.
 */
import { type GameStrip, gamePicture, gameSheet, gameStrip } from "../kit/art/game-art";

/**
 * One entry a frame, in milliseconds: these ten add up to 750. Most lists here start quick and
 * slow down, so that an effect bursts and then fades.
 */
const POP_MS = [45, 45, 50, 55, 60, 70, 80, 95, 110, 140];
const CASCADE_MS = [45, 50, 55, 60, 65, 80, 95, 110, 135, 170];
/**
 * The durations belong to the strip itself. The time at which an attack lands comes from the
 * timeline, so the two have to be kept in tune by hand.
 */
const ATTACK_MS = [45, 45, 50, 55, 60, 70, 80, 90, 105, 130];
const IMPACT_MS = [35, 40, 45, 55, 65, 75, 90, 110, 135, 170];
/**
 * The longest list, 1120 ms in all, for the two strips that end a match.
 */
const ENDING_MS = [55, 60, 65, 75, 85, 105, 125, 150, 180, 220];
const STATUS_MS = [70, 60, 55, 55, 60, 70, 85, 105, 140, 190];
const NOTICE_MS = [60, 55, 55, 60, 65, 75, 90, 110, 140, 180];
/**
 * Eight entries where the other lists have ten. A list's length has to match the frames in its
 * image, so this one can't be swapped for another.
 */
const CHARGE_MS = [60, 50, 45, 50, 60, 75, 100, 130];
const FLIGHT_MS = [45, 45, 50, 55, 60, 65, 75, 85, 100, 130];

// Frames are only as large as their effect shows: at 256 px each, the strips would fill 100 MB of texture memory.
const SMALL = 112;
/**
 * Ten frames of 160 px at four bytes a pixel take about 1 MB; at 224 px they take about 2 MB.
 */
const MEDIUM = 160;
const LARGE = 224;

/**
 * "pop-v1" becomes "match3/match3-pop-v1". The version is part of the name, so new art under a new
 * version needs a change here.
 */
const strip = (name: string, durationsMs: readonly number[], frame: number): GameStrip =>
  gameStrip(`match3/match3-${name}`, durationsMs, frame);

export const MATCH3_SPRITES = {
  arena: gamePicture("match3/match3-plush-arena-v1", 1980, 1080),
  /** Rows of plain, row, column and bomb pieces in the six colors, then the nova. */
  pieces: gameSheet("match3/match3-piece-atlas-v1", 112, 25, 6),
  statusIcons: gameSheet("match3/match3-status-icons-v3", 96, 8, 4),
  pop: strip("pop-v1", [100, 80, 70, 60, 60, 70, 90, 120], SMALL),
  shield: strip("shield-v1", [100, 80, 80, 90, 90, 90, 100, 140], MEDIUM),
  swapTrailV4: strip("swap-trail-v4", [25, 25, 30, 30, 35, 35, 40, 45, 55, 75], SMALL),
  popCoralV4: strip("pop-coral-v4", POP_MS, SMALL),
  popAquaV4: strip("pop-aqua-v4", POP_MS, SMALL),
  popSunV4: strip("pop-sun-v4", POP_MS, SMALL),
  popLeafV4: strip("pop-leaf-v4", POP_MS, SMALL),
  popBerryV4: strip("pop-berry-v4", POP_MS, SMALL),
  popPearlV4: strip("pop-pearl-v4", POP_MS, SMALL),
  cascade2V4: strip("cascade-2-v4", CASCADE_MS, MEDIUM),
  cascade3V4: strip("cascade-3-v4", CASCADE_MS, MEDIUM),
  cascade4V4: strip("cascade-4plus-v4", CASCADE_MS, LARGE),
  attackLightV4: strip("attack-light-v4", ATTACK_MS, MEDIUM),
  attackMediumV4: strip("attack-medium-v4", ATTACK_MS, MEDIUM),
  attackHeavyV4: strip("attack-heavy-v4", ATTACK_MS, MEDIUM),
  impactLightV4: strip("impact-light-v4", IMPACT_MS, MEDIUM),
  impactMediumV4: strip("impact-medium-v4", IMPACT_MS, MEDIUM),
  impactHeavyV4: strip("impact-heavy-v4", IMPACT_MS, LARGE),
  victoryV4: strip("victory-v4", ENDING_MS, LARGE),
  drawV4: strip("draw-v4", ENDING_MS, LARGE),
  regen: strip("regen-v3", STATUS_MS, MEDIUM),
  freeze: strip("freeze-v3", STATUS_MS, MEDIUM),
  wound: strip("wound-v3", STATUS_MS, MEDIUM),
  cleanse: strip("cleanse-v3", STATUS_MS, MEDIUM),
  poison: strip("poison-v3", STATUS_MS, MEDIUM),
  barrier: strip("barrier-v3", STATUS_MS, MEDIUM),
  healCoral: strip("heal-coral-v3", NOTICE_MS, MEDIUM),
  critical: strip("critical-v3", NOTICE_MS, LARGE),
  shieldBreak: strip("shield-break-v3", NOTICE_MS, MEDIUM),
  statusBlocked: strip("status-blocked-v3", NOTICE_MS, MEDIUM),
  chargeCoral: strip("charge-coral-v3", CHARGE_MS, MEDIUM),
  chargeAqua: strip("charge-aqua-v3", CHARGE_MS, MEDIUM),
  chargeSun: strip("charge-sun-v3", CHARGE_MS, MEDIUM),
  chargeLeaf: strip("charge-leaf-v3", CHARGE_MS, MEDIUM),
  chargeBerry: strip("charge-berry-v3", CHARGE_MS, MEDIUM),
  chargePearl: strip("charge-pearl-v3", CHARGE_MS, MEDIUM),
  skillFlightRegenerationV5: strip("skill-flight-regeneration-v5", FLIGHT_MS, SMALL),
  skillFlightFreezeV5: strip("skill-flight-freeze-v5", FLIGHT_MS, SMALL),
  skillFlightWoundV5: strip("skill-flight-wound-v5", FLIGHT_MS, SMALL),
  skillFlightCleanseV5: strip("skill-flight-cleanse-v5", FLIGHT_MS, SMALL),
  skillFlightPoisonV5: strip("skill-flight-poison-v5", FLIGHT_MS, SMALL),
  skillFlightBarrierV5: strip("skill-flight-barrier-v5", FLIGHT_MS, SMALL),
};
