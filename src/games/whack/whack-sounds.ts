/*
 * Turns a match event into the tone to play, or into undefined for silence. The lookup tries the
 * tones that sound whoever acts, then those kept for p1's own moves.
 */
import { type Tone, tone } from "../kit/sound/tones";
import type { WhackEvent } from "./whack-state";

type Tones = Partial<Record<WhackEvent["type"], Tone>>;

const TONES: Tones = {
  "hammer-hit": tone(0, 100, 135, 62, 0.06, "square"),
  "star-collected": tone(0, 130, 720, 1080, 0.042),
  "decoy-hit": tone(0, 160, 310, 155, 0.048, "triangle"),
  "hammer-scan": tone(0, 170, 430, 690, 0.032),
  "hammer-miss": tone(0, 70, 120, 90, 0.035, "square"),
};

/** Only the mole hears these: whoever hunts it must not tell a decoy by its sound. */
const MOLE_TONES: Tones = {
  "mole-pop": tone(0, 90, 270, 520, 0.034),
  "mole-dive": tone(0, 90, 430, 220, 0.03),
  "decoy-created": tone(0, 150, 560, 400, 0.034, "triangle"),
  "mole-tunnel": tone(0, 210, 230, 110, 0.044, "triangle"),
};

/**
 * Round events carry no actorId, hence the check for it before it is read.
 */
export const toneOf = (event: WhackEvent): Tone | undefined =>
  TONES[event.type] ?? ("actorId" in event && event.actorId === "p1" ? MOLE_TONES[event.type] : undefined);
