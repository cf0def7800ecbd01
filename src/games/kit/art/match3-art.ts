/*
 * Gathers the pictures of the match-3 game in one table, keyed by what they show. Two entries are
 * sheets, and the others are strips that each take a list of times in milliseconds. Strips of one
 * family share a list from the top of the module, so a change to that list retimes the whole
 * family. The remaining strips carry a list of their own.
 */
import { gameSheet, gameStrip } from "./game-art";

/**
 * Shared by the six pop strips, one for each colour of piece, so that all colours burst alike. The
 * ten times add up to 750 ms.
 */
const POP_MS = [45, 45, 50, 55, 60, 70, 80, 95, 110, 140];
/**
 * The three cascade strips take the same 865 ms, so a longer chain differs in its picture and not
 * in its length.
 */
const CASCADE_MS = [45, 50, 55, 60, 65, 80, 95, 110, 135, 170];
/**
 * Light, medium and heavy attacks share these times, 730 ms in all.
 */
const ATTACK_MS = [45, 45, 50, 55, 60, 70, 80, 90, 105, 130];
/**
 * Starts with the shortest time of the shared lists, 35 ms, and slows down steadily to 170 ms.
 */
const IMPACT_MS = [35, 40, 45, 55, 65, 75, 90, 110, 135, 170];
/**
 * Victory and draw both last 1120 ms, the longest of the shared lists.
 */
const ENDING_MS = [55, 60, 65, 75, 85, 105, 125, 150, 180, 220];
/**
 * Dips from 70 to 55 ms before it slows down to 190 ms, for the six status strips.
 */
const STATUS_MS = [70, 60, 55, 55, 60, 70, 85, 105, 140, 190];
/**
 * Adds up to 890 ms, just as `STATUS_MS` does, though the single times differ.
 */
const NOTICE_MS = [60, 55, 55, 60, 65, 75, 90, 110, 140, 180];
/**
 * The only shared list with eight times instead of ten. The six charge strips need it as it is,
 * because the number of times belongs to the strip.
 */
const CHARGE_MS = [60, 50, 45, 50, 60, 75, 100, 130];
/**
 * Used by the six skill flights, 710 ms in all.
 */
const FLIGHT_MS = [45, 45, 50, 55, 60, 65, 75, 85, 100, 130];

/**
 * The names without a version suffix are no guide to the picture's version: `impact` is a v2 strip
 * and `regen` a v3 one, while `impactLightV4` stands beside `impact` as an entry of its own.
 */
export const MATCH3_SPRITES = {
  pieces: gameSheet("match3/match3-piece-atlas-v1", 128, 12),
  statusIcons: gameSheet("match3/match3-status-icons-v3", 96, 8, 4),
  swap: gameStrip("match3/match3-swap-v1", [80, 70, 60, 55, 55, 70, 80, 110]),
  pop: gameStrip("match3/match3-pop-v1", [100, 80, 70, 60, 60, 70, 90, 120]),
  chain: gameStrip("match3/match3-chain-v1", [90, 80, 80, 80, 70, 80, 90, 120]),
  shield: gameStrip("match3/match3-shield-v1", [100, 80, 80, 90, 90, 90, 100, 140]),
  attack: gameStrip("match3/match3-attack-v1", [90, 80, 70, 60, 55, 65, 80, 120]),
  impact: gameStrip("match3/match3-impact-v2", [45, 45, 55, 60, 70, 80, 100, 150]),
  victory: gameStrip("match3/match3-victory-v2", [90, 90, 100, 110, 130, 150, 180, 260]),
  swapTrailV4: gameStrip("match3/match3-swap-trail-v4", [25, 25, 30, 30, 35, 35, 40, 45, 55, 75]),
  popCoralV4: gameStrip("match3/match3-pop-coral-v4", POP_MS),
  popAquaV4: gameStrip("match3/match3-pop-aqua-v4", POP_MS),
  popSunV4: gameStrip("match3/match3-pop-sun-v4", POP_MS),
  popLeafV4: gameStrip("match3/match3-pop-leaf-v4", POP_MS),
  popBerryV4: gameStrip("match3/match3-pop-berry-v4", POP_MS),
  popPearlV4: gameStrip("match3/match3-pop-pearl-v4", POP_MS),
  cascade2V4: gameStrip("match3/match3-cascade-2-v4", CASCADE_MS),
  cascade3V4: gameStrip("match3/match3-cascade-3-v4", CASCADE_MS),
  cascade4V4: gameStrip("match3/match3-cascade-4plus-v4", CASCADE_MS),
  attackLightV4: gameStrip("match3/match3-attack-light-v4", ATTACK_MS),
  attackMediumV4: gameStrip("match3/match3-attack-medium-v4", ATTACK_MS),
  attackHeavyV4: gameStrip("match3/match3-attack-heavy-v4", ATTACK_MS),
  impactLightV4: gameStrip("match3/match3-impact-light-v4", IMPACT_MS),
  impactMediumV4: gameStrip("match3/match3-impact-medium-v4", IMPACT_MS),
  impactHeavyV4: gameStrip("match3/match3-impact-heavy-v4", IMPACT_MS),
  victoryV4: gameStrip("match3/match3-victory-v4", ENDING_MS),
  drawV4: gameStrip("match3/match3-draw-v4", ENDING_MS),
  regen: gameStrip("match3/match3-regen-v3", STATUS_MS),
  freeze: gameStrip("match3/match3-freeze-v3", STATUS_MS),
  wound: gameStrip("match3/match3-wound-v3", STATUS_MS),
  cleanse: gameStrip("match3/match3-cleanse-v3", STATUS_MS),
  poison: gameStrip("match3/match3-poison-v3", STATUS_MS),
  barrier: gameStrip("match3/match3-barrier-v3", STATUS_MS),
  healCoral: gameStrip("match3/match3-heal-coral-v3", NOTICE_MS),
  critical: gameStrip("match3/match3-critical-v3", NOTICE_MS),
  shieldBreak: gameStrip("match3/match3-shield-break-v3", NOTICE_MS),
  statusBlocked: gameStrip("match3/match3-status-blocked-v3", NOTICE_MS),
  chargeCoral: gameStrip("match3/match3-charge-coral-v3", CHARGE_MS),
  chargeAqua: gameStrip("match3/match3-charge-aqua-v3", CHARGE_MS),
  chargeSun: gameStrip("match3/match3-charge-sun-v3", CHARGE_MS),
  chargeLeaf: gameStrip("match3/match3-charge-leaf-v3", CHARGE_MS),
  chargeBerry: gameStrip("match3/match3-charge-berry-v3", CHARGE_MS),
  chargePearl: gameStrip("match3/match3-charge-pearl-v3", CHARGE_MS),
  skillFlightRegenerationV5: gameStrip("match3/match3-skill-flight-regeneration-v5", FLIGHT_MS),
  skillFlightFreezeV5: gameStrip("match3/match3-skill-flight-freeze-v5", FLIGHT_MS),
  skillFlightWoundV5: gameStrip("match3/match3-skill-flight-wound-v5", FLIGHT_MS),
  skillFlightCleanseV5: gameStrip("match3/match3-skill-flight-cleanse-v5", FLIGHT_MS),
  skillFlightPoisonV5: gameStrip("match3/match3-skill-flight-poison-v5", FLIGHT_MS),
  skillFlightBarrierV5: gameStrip("match3/match3-skill-flight-barrier-v5", FLIGHT_MS),
};
