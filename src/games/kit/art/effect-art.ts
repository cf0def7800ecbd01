/*
 * Describes the effect strips for fishing and combat. A strip has as many frames as its list has
 * durations, each 256 pixels square unless a side is given: the bite warning's four frames of 96
 * make 384 × 96.
 */
import { gameStrip } from "./game-art";

/**
 * For strips with an even pace: `frames(12, 59)` lasts 708 ms.
 */
const frames = (count: number, durationMs: number) => Array<number>(count).fill(durationMs);

export const GAME_FX_SHEETS = {
  fishingHeroSplash: gameStrip("fx/fishing-hero-splash-v3", frames(12, 59)),
  fishingHookSplash: gameStrip("fx/fishing-hook-splash-v1", frames(8, 42)),
  fishingPerfectRing: gameStrip("fx/fishing-perfect-ring-v1", frames(8, 60)),
  fishingDashWake: gameStrip("fx/fishing-dash-wake-v1", frames(6, 46)),
  fishingLineSnap: gameStrip("fx/fishing-line-snap-v1", frames(8, 46)),
  fishingBiteWarning: gameStrip("fx/fishing-bite-warning-v2", [70, 80, 115, 180], 96),

  combatSwordSlash: gameStrip("fx/combat-sword-slash-v1", [40, 70, 95, 155]),
  combatGuardBarrier: gameStrip("fx/combat-guard-barrier-v1", [120, 120, 140, 160]),
  combatParrySigil: gameStrip("fx/combat-parry-sigil-v1", [40, 60, 100, 110]),
  combatEvadeTrail: gameStrip("fx/combat-evade-trail-v1", [45, 80, 120, 185]),
  combatClashBurst: gameStrip("fx/combat-clash-burst-v2", [35, 58, 94, 150]),
};
