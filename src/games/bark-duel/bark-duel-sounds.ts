/*
 * Chooses the tones for each event of a duel. Barks are built from the pitch of the character that
 * fires, and other events have fixed tones in a table. `soundOf` only returns tones; playing them
 * is up to its caller.
 */
import { type Tone, tone } from "../kit/sound/tones";
import { wasGuarded } from "./notices";
import { type BarkDuelCharacterId, barkDuelCharacters } from "./rules/characters";
import type { BarkDuelState, DuelEvent } from "./rules/duel-state";

/** Small breeds squeak and large ones boom. */
const VOICES_HZ: Readonly<Record<BarkDuelCharacterId, number>> = {
  corgi: 380,
  "border-collie": 300,
  teddy: 520,
  shiba: 430,
  maltese: 620,
  "maine-coon": 400,
  munchkin: 820,
  "orange-cat": 330,
  calico: 660,
  ragdoll: 540,
};

/**
 * Each voice rises and then falls, the second glide starting at the pitch where the first ends. A
 * corgi at 380 Hz goes from 304 up to 494 and down to 209.
 */
function call(id: BarkDuelCharacterId, delayMs = 0): Tone[] {
  const hz = VOICES_HZ[id];
  return barkDuelCharacters[id].school === "dog"
    ? [
        tone(delayMs, 40, hz * 0.8, hz * 1.3, 0.02, "sawtooth"),
        tone(delayMs + 30, 100, hz * 1.3, hz * 0.55, 0.04, "triangle"),
        tone(delayMs, 70, 1500, 500, 0.014, "noise"),
      ]
    : [
        tone(delayMs, 90, hz * 0.85, hz * 1.4, 0.03, "triangle"),
        tone(delayMs + 70, 170, hz * 1.4, hz * 0.8, 0.032, "triangle"),
      ];
}

export const COUNTDOWN_TICK = [tone(0, 80, 520, 520, 0.026, "triangle")];

const BLOCKED = [tone(0, 110, 240, 150, 0.04, "triangle")];
const THUMP = [
  tone(0, 140, 180, 70, 0.06),
  tone(0, 70, 620, 240, 0.035, "triangle"),
  tone(20, 110, 980, 1500, 0.016, "triangle"),
];

/**
 * Partial, because an event without an entry is silent: `soundOf` then returns undefined.
 */
const EVENT_SOUNDS: Partial<Record<DuelEvent["type"], Tone[]>> = {
  moved: [tone(0, 70, 900, 2000, 0.09, "noise")],
  bonk: [tone(0, 90, 190, 130, 0.03, "square")],
  jumped: [tone(0, 190, 280, 720, 0.024)],
  "skill-ready": [660, 880, 1320].map((hz, step) => tone(step * 70, 140, hz, hz, 0.024)),
  "skill-activated": [tone(0, 420, 220, 990, 0.028, "triangle")],
  hit: THUMP,
  "skill-hit": [...THUMP, tone(0, 260, 1600, 200, 0.045, "noise")],
  "control-blocked": [tone(0, 90, 330, 330, 0.022, "square"), tone(120, 140, 250, 240, 0.022, "square")],
};

export function soundOf(state: BarkDuelState, event: DuelEvent): Tone[] | undefined {
  if (event.type === "attack-fired" || event.type === "combo-fired") {
    // A combo repeats the whole call three times, 130 ms apart.
    const delaysMs = event.type === "combo-fired" ? [0, 130, 260] : [0];
    return delaysMs.flatMap((delayMs) => call(state.players[event.actorId].characterId, delayMs));
  }
  // Only a plain "hit" is muffled by a guard; a "skill-hit" keeps its own sound.
  return event.type === "hit" && wasGuarded(state, event.targetId) ? BLOCKED : EVENT_SOUNDS[event.type];
}
