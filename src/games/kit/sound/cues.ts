/*
 * Holds the games' sound effects as plain lists of tones and picks the list for a cue. The lists
 * are built once, when the module loads, and every caller gets the same read-only arrays. A few
 * cues also have a shorter variant, which is chosen on request; the others sound the same either
 * way. Nothing is played here.
 */
import { type Tone, tone } from "./tones";

/**
 * Both dice variants draw on these pitches: the full roll takes all four, the brief one the first
 * two. Another entry here lengthens only the full roll.
 */
const DICE_TICKS_HZ = [235, 340, 285, 410];
/**
 * Each tick falls to 72% of its starting pitch, so 235 Hz ends near 169 Hz.
 */
const tick = (delayMs: number, durationMs: number, hz: number) =>
  tone(delayMs, durationMs, hz, hz * 0.72, 0.024, "triangle");

/**
 * Delays count from the start of the cue, not from the end of the tone before, so tones may
 * overlap: in "ui-confirm" the second starts at 45 ms while the first lasts until 65 ms. A tone
 * without a waveform is a sine. `satisfies` checks every list but keeps the exact keys, from which
 * the cue type is derived.
 */
const CUES = {
  "ui-confirm": [tone(0, 65, 510, 650, 0.026), tone(45, 75, 680, 850, 0.021, "triangle")],
  "rps-windup": [
    tone(0, 70, 255, 285, 0.028, "triangle"),
    tone(90, 70, 305, 340, 0.03, "triangle"),
    tone(180, 85, 365, 425, 0.033, "triangle"),
  ],
  "rps-reveal": [tone(0, 110, 390, 720, 0.038, "triangle"), tone(45, 120, 610, 930, 0.024)],
  "stone-player": [tone(0, 100, 185, 105, 0.042), tone(12, 55, 420, 260, 0.015, "triangle")],
  "stone-pet": [tone(0, 90, 245, 135, 0.036), tone(12, 60, 510, 310, 0.014, "triangle")],
  "dice-roll": DICE_TICKS_HZ.map((hz, index) => tick(index * 55, 55, hz)),
  "dice-impact": [tone(0, 150, 190, 82, 0.048), tone(8, 85, 560, 290, 0.021, "triangle")],
  "claw-drop": [tone(0, 180, 430, 215, 0.026, "triangle"), tone(25, 160, 690, 360, 0.012)],
  "claw-close": [tone(0, 75, 210, 118, 0.036, "triangle"), tone(52, 85, 330, 165, 0.028, "triangle")],
  "claw-caught": [tone(0, 110, 360, 520, 0.029), tone(65, 130, 540, 735, 0.031, "triangle")],
  "claw-slip": [tone(0, 120, 310, 205, 0.025, "triangle"), tone(75, 140, 225, 145, 0.021)],
  "claw-prize": [
    tone(0, 100, 610, 740, 0.029),
    tone(65, 120, 755, 930, 0.032, "triangle"),
    tone(135, 170, 930, 1180, 0.035),
  ],
  "claw-assist": [
    tone(0, 100, 430, 570, 0.025),
    tone(80, 130, 580, 760, 0.029, "triangle"),
    tone(170, 170, 760, 980, 0.032),
  ],
  "match3-swap": [tone(0, 75, 420, 560, 0.022, "triangle"), tone(45, 75, 620, 470, 0.018)],
  "match3-pop": [tone(0, 65, 520, 760, 0.026), tone(32, 80, 780, 1020, 0.02, "triangle")],
  "match3-cascade": [
    tone(0, 80, 660, 820, 0.027),
    tone(60, 100, 850, 1080, 0.03, "triangle"),
    tone(130, 120, 1020, 1340, 0.022),
  ],
  "match3-special": [tone(0, 110, 430, 740, 0.03, "triangle"), tone(55, 140, 720, 1180, 0.031)],
  "match3-shield": [tone(0, 140, 330, 520, 0.025), tone(55, 180, 520, 690, 0.026, "triangle")],
  "match3-attack": [tone(0, 120, 260, 115, 0.038, "triangle"), tone(12, 100, 720, 360, 0.024)],
  "match3-heal": [tone(0, 120, 430, 620, 0.025), tone(70, 160, 625, 890, 0.029, "triangle")],
  "match3-critical": [
    tone(0, 140, 185, 92, 0.04, "triangle"),
    tone(15, 170, 520, 860, 0.031),
    tone(90, 190, 780, 1180, 0.027, "triangle"),
  ],
  "match3-freeze": [tone(0, 110, 1080, 690, 0.024), tone(55, 150, 820, 360, 0.025, "triangle")],
  "match3-wound": [tone(0, 80, 440, 165, 0.032, "triangle"), tone(40, 130, 210, 115, 0.026)],
  "match3-cleanse": [tone(0, 100, 515, 720, 0.023), tone(65, 150, 735, 1080, 0.027, "triangle")],
  "match3-poison": [tone(0, 100, 250, 155, 0.023), tone(70, 100, 285, 180, 0.023), tone(140, 100, 320, 205, 0.023)],
  "match3-barrier": [tone(0, 130, 315, 490, 0.025), tone(60, 200, 500, 730, 0.027, "triangle")],
  "match3-shield-break": [tone(0, 80, 610, 230, 0.034, "triangle"), tone(35, 150, 280, 95, 0.029)],
  "match3-status-expire": [tone(0, 110, 480, 360, 0.018)],
  "match3-timeout": [tone(0, 120, 410, 330, 0.023, "triangle"), tone(90, 150, 310, 205, 0.025)],
  "round-win": [
    tone(0, 110, 440, 500, 0.027),
    tone(70, 120, 560, 650, 0.029),
    tone(140, 160, 700, 840, 0.032, "triangle"),
  ],
  "round-loss": [tone(0, 120, 390, 330, 0.025, "triangle"), tone(85, 170, 285, 205, 0.029)],
  "round-draw": [tone(0, 100, 350, 385, 0.024, "triangle"), tone(85, 100, 385, 350, 0.024, "triangle")],
  "match-win": [
    tone(0, 140, 420, 530, 0.032),
    tone(85, 160, 540, 690, 0.034),
    tone(170, 220, 690, 980, 0.04, "triangle"),
    tone(180, 210, 520, 760, 0.018),
  ],
  "match-loss": [
    tone(0, 150, 370, 300, 0.026, "triangle"),
    tone(105, 200, 285, 185, 0.032),
    tone(130, 170, 220, 145, 0.017),
  ],
} satisfies Record<string, readonly Tone[]>;

/**
 * A new entry above is a valid cue at once, and a misspelled name fails to compile.
 */
export type TabletopCue = keyof typeof CUES;

const BRIEF_CUES: Partial<Record<TabletopCue, readonly Tone[]>> = {
  "rps-windup": [tone(0, 60, 290, 385, 0.028, "triangle")],
  "dice-roll": DICE_TICKS_HZ.slice(0, 2).map((hz, index) => tick(index * 40, 45, hz)),
  "claw-drop": [tone(0, 80, 430, 215, 0.026, "triangle"), tone(25, 60, 690, 360, 0.012)],
};

/**
 * A cue without a brief list falls back to its full one. An empty brief list would not fall back,
 * since an empty array is truthy, and would give silence.
 */
export const cueTones = (cue: TabletopCue, brief: boolean): readonly Tone[] => (brief && BRIEF_CUES[cue]) || CUES[cue];
