/*
 * Gives some events of the match a short tone; the table is partial, and types such as "mole-pop"
 * have no entry.
 */
import { type Tone, tone } from "../kit/sound/tones";
import type { WhackEvent } from "./state";

export const WHACK_TONES: Partial<Record<WhackEvent["type"], Tone>> = {
  "hammer-hit": tone(0, 100, 135, 62, 0.06, "square"),
  "star-collected": tone(0, 130, 720, 1080, 0.042),
  "decoy-hit": tone(0, 160, 310, 155, 0.048, "triangle"),
  "hammer-scan": tone(0, 170, 430, 690, 0.032),
  "hammer-miss": tone(0, 70, 120, 90, 0.05, "triangle"),
};
