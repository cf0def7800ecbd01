// Places are hundredths of the scene, measured on the hold pictures.

import { CREAM, type Knot, sampled } from "../../../felt/window/needlework";
import type { Rect } from "../../../shell/geometry";
import { TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { roundedBox } from "../../pictures/window/felt-shapes";
import { SUSTAINED_SCENE_MOTION_PROFILES, type SustainedSceneCue } from "../motion-profiles";
import { getSustainedActivitySceneFrameIndex, type SustainedActivityTiming } from "../scene-timeline";
import type { SustainedActivity } from "../sustained-activity";
import { ScenePen } from "./scene-pen";

/** Where a cue is in its cycle. */
interface Beat {
  /**
   * The index of the current frame. The fields below derive from it, so cues advance frame by
   * frame and not continuously.
   */
  step: number;
  /** 0..1 through the cycle. */
  turn: number;
  /** The same turn in radians. */
  phase: number;
  /** Swells and ebbs between 0 and 1 once a cycle. */
  pulse: number;
  /** Factor on every distance traveled; small under reduced motion. */
  motion: number;
}

type CueLayer = "backdrop" | "foreground";
type CueDrawing = (pen: ScenePen, beat: Beat) => void;

/** Calls `draw` for several things that follow each other through the cycle, with the age 0..1 of each. */
function inFile(count: number, { turn }: Beat, draw: (age: number, index: number) => void): void {
  // The ages are evenly spaced: with three things and a turn of 0.5 they are 0.5, 0.83 and 0.17.
  // The remainder makes a turn of 1 equal to 0, so the loop closes without a jump.
  for (let index = 0; index < count; index++) draw((turn + index / count) % 1, index);
}

/** Comes and goes over an age of 0..1. */
const lifetime = (age: number) => Math.min(1, 1.6 * Math.sin(age * Math.PI));

const dash = ([x, y]: Knot, dx: number, dy: number): Knot[] => [
  [x, y],
  [x + dx, y + dy],
];

function steamOver(pen: ScenePen, [x, y]: Knot, height: number, { phase, pulse, motion }: Beat): void {
  for (const place of [-1, 0, 1]) {
    // The middle plume is the tallest. A height of 10 gives 8, 10 and 8, and the phase offset
    // keeps the three from swaying in unison.
    pen.steam([x + 4 * place, y], (height - 2 * Math.abs(place)) * motion, phase + 1.8 * place, 0.45 + 0.25 * pulse);
  }
}

/**
 * `satisfies` keeps the exact keys, which the type of the foreground table excludes. A cue
 * therefore has to be drawn in one of the two tables, and a new one without a drawing doesn't
 * compile.
 */
const BEHIND_THE_CHARACTER = {
  "cloud-drift"(pen, beat) {
    for (const windowX of [15.5, 40.5]) {
      pen.through(roundedBox(windowX - 7, 34, 14, 24, 7), () =>
        inFile(2, beat, (age, index) => {
          // At full motion a puff travels from 12 right of the window's center to 12 left of it.
          // The window reaches only 7 to each side, so the clip hides the puff's center at both
          // ends, where it jumps back.
          const place: Knot = [windowX + 12 - 24 * age * beat.motion, 40 + 13 * index];
          pen.applique("puff", place, 3.2, { color: "#ffffff", alpha: 0.95 });
        }),
      );
    }
    pen.sparkle([53, 26], 1.8, beat.pulse);
  },

  "window-streaks"(pen, beat) {
    pen.through(roundedBox(16, 30, 31, 27, 2), () =>
      inFile(5, beat, (age, index) => {
        // Doubling the index modulo 5 visits the rows in the order 0, 2, 4, 1, 3, so streaks that
        // follow each other don't run in neighboring rows.
        const start: Knot = [46 - 38 * age * beat.motion, 34 + 4.7 * ((index * 2) % 5)];
        pen.line(dash(start, 10, 0), { color: CREAM, width: 0.6, alpha: 0.7, stitchedAt: 0 });
      }),
    );
  },

  "gym-display"(pen, { step }) {
    for (let bar = 0; bar < 4; bar++) {
      // The remainder gives each bar its own height and makes it climb and drop back. At step 0
      // the four bars are about 0.6, 1.6, 2.7 and 3.7 high.
      const height = 0.6 + (3.6 * ((step + 2 * bar) % 7)) / 7;
      pen.line(dash([17.5 + 1.7 * bar, 31], 0, -height), { color: "#79deff", width: 1 });
    }
    // The line itself stays in place; only the offset of its stitches changes with the step.
    pen.line(dash([20, 78.6], 30, 0), { color: "#d8f7ff", width: 0.55, alpha: 0.6, stitchedAt: -1.1 * step });
  },

  "monitor-refresh"(pen, { step, turn }) {
    pen.through(roundedBox(30.5, 25.5, 27, 23, 1.5), () => {
      pen.fill(roundedBox(30, 25 + 24 * turn, 30, 2, 0), { color: "#d7ecff", alpha: 0.2 });
      pen.line(dash([54, 44], 0, 2.6), { color: "#eaffc8", width: 0.9, alpha: step % 2 === 0 ? 1 : 0.2 });
    });
  },

  "television-scan"(pen, { step, turn }) {
    const screen = roundedBox(9, 16.5, 38, 27, 3);
    // The tint changes with every step. The index stays within 0..2 for a step that isn't
    // negative, which the assertion relies on.
    pen.fill(screen, { color: ["#ffd0a8", "#b8e8ff", "#d7c5ff"][step % 3]!, alpha: 0.16 });
    pen.through(screen, () => pen.fill(roundedBox(8, 16 + 28 * turn, 40, 1.4, 0), { color: "#ffffff", alpha: 0.35 }));
  },

  "washer-drum"(pen, { step, phase }) {
    for (let ring = 0; ring < 3; ring++) {
      // The arcs start a third of a circle apart, at radii 3.6, 5.4 and 7.2, and go around once
      // per cycle.
      const from = phase + (TAU * ring) / 3;
      pen.arc([43, 56], 3.6 + 1.8 * ring, from, from + 1.5, { color: "#ffffff", width: 0.9, alpha: 0.9 });
    }
    pen.glow([47, 38], 3, { color: "#8fffc0", alpha: step % 2 === 0 ? 0.95 : 0.2 });
  },
} satisfies Partial<Record<SustainedSceneCue, CueDrawing>>;

/** These include the cues on a foreground region, which is drawn again over the character. */
const BEFORE_THE_CHARACTER: Record<Exclude<SustainedSceneCue, keyof typeof BEHIND_THE_CHARACTER>, CueDrawing> = {
  "occupied-light"(pen, { pulse }) {
    pen.glow([15.5, 29], 20, { color: "#ffe2a0", alpha: 0.12 + 0.16 * pulse });
    pen.glow([50, 23.3], 6, { color: "#ff6a4d", alpha: 0.25 + 0.5 * pulse });
    pen.sparkle([35, 52], 1.8, 1 - pulse);
  },

  "water-drops"(pen, beat) {
    inFile(7, beat, (age, index) => {
      // The remainder deals the drops out to the columns -3, 0, 3, -1, 2, -2, 1, so that they
      // don't fall in a sweep. The columns fan out from 2.4 apart to 6 as the drops age.
      const spread = (((index * 3) % 7) - 3) * (2.4 + 3.6 * age);
      pen.applique("drop", [50 + spread, 25 + 52 * age * beat.motion], 1.5, {
        color: "#7fd0f0",
        alpha: lifetime(age),
      });
    });
  },

  "road-flow"(pen, beat) {
    // With the turn doubled, each dash runs its course twice per cycle. The turn may exceed 1 here
    // because inFile takes the remainder.
    inFile(2, { ...beat, turn: beat.turn * 2 }, (age) => {
      for (const side of [-1, 1]) {
        const start: Knot = [49 + side * (48 - 9 * age * beat.motion), 97 - 11 * age * beat.motion];
        pen.line(dash(start, -side * 2.6, -3.2), { color: CREAM, width: 1, alpha: 0.9 * lifetime(age) });
        const gust: Knot = [49 + side * (33 + 10 * age * beat.motion), 31 - 6 * age];
        pen.line(dash(gust, side * 5, -2), { color: "#ffffff", width: 0.6, alpha: lifetime(age), stitchedAt: 0 });
      }
    });
  },

  "signal-rings"(pen, beat) {
    inFile(3, beat, (age) => {
      // A ring is fully transparent by the time its radius reaches 16, so its return to 7 can't be
      // seen.
      pen.arc([66, 50], 7 + 9 * age, -1.35, -0.35, { color: "#fff6c8", width: 0.9, alpha: 1 - age, stitchedAt: 0 });
    });
  },

  "sleep-breath"(pen, { pulse, motion }) {
    pen.glow([48, 61], 28, { color: "#d3eccf", alpha: 0.04 + 0.07 * pulse });
    const ink = { color: "#f2c94c", alpha: 0.7 + 0.3 * pulse };
    pen.applique("zed", [55, 29 - 2 * pulse * motion], 3.4, ink);
    pen.applique("zed", [61, 22 - 1.4 * pulse * motion], 2.4, ink);
  },

  "store-glimmer"(pen, { step, pulse }) {
    // One of five places sparkles per step. Step 0 picks place 2, at x 50, and the next step moves
    // on to x 69.
    const shop = (step + 2) % 5;
    pen.sparkle([12 + 19 * shop, 78 - 4 * (shop % 2)], 2.2, 0.85);
    pen.sparkle([74, 23], 2, pulse);
  },

  "pool-stroke"(pen, beat) {
    for (let row = 0; row < 3; row++) {
      // The phase enters unscaled, so the wave closes after one cycle. Each row is a radian ahead
      // of the one above it.
      const rise = (along: number) => 0.9 * Math.sin(beat.phase + row + along * 16) * beat.motion;
      const wave = sampled(30, (along) => [24 - 4 * row + (52 + 8 * row) * along, 66 + 5 * row + rise(along)]);
      pen.line(wave, { color: "#ffffff", width: 0.6, alpha: 0.8 - 0.2 * row, stitchedAt: beat.step });
    }
  },

  "clinic-monitor"(pen, { pulse, turn }) {
    pen.glow([82, 27], 22, { color: "#fff4c4", alpha: 0.14 + 0.16 * pulse });
    const x = 23.5 + 15 * turn;
    // The dot runs along y 43.5 and leaps to 40.1 as x passes 29.5, at a turn of 0.4. Two units to
    // either side the bump has all but vanished.
    pen.glow([x, 43.5 - 3.4 * Math.exp(-((x - 29.5) ** 2))], 2.6, { color: "#c8ffe4" });
    pen.applique("heart", [37, 39.6], 1 + 0.5 * pulse, { color: "#ff7d8e" });
  },

  "stove-flame"(pen, beat) {
    steamOver(pen, [85, 43], 10, beat);
    pen.glow([60, 54], 6 + 2 * beat.pulse, { color: "#ffb34f", alpha: 0.3 + 0.3 * beat.pulse });
  },

  "meal-steam"(pen, beat) {
    steamOver(pen, [74, 55], 8, beat);
    pen.sparkle([81, 53], 1.8, beat.pulse);
  },

  "page-flutter"(pen, beat) {
    inFile(3, beat, (age, index) => pen.sparkle([73 + 5 * index, 36 - 16 * age], 1.1, lifetime(age)));
  },

  "cleaning-sweep"(pen, { step, pulse }) {
    for (let spot = 0; spot < 5; spot++) {
      // The lit spot moves on by one each step, while the other four stay small and dim.
      const isLit = spot === step % 5;
      pen.sparkle([24 + 13 * spot, 90 - 4 * (spot % 2)], isLit ? 2.8 : 1.4, isLit ? 1 : 0.45);
    }
    pen.glow([79, 69], 2.6, { color: "#86ffad", alpha: 0.3 + 0.7 * pulse });
  },
};

const CUES: Record<CueLayer, Partial<Record<SustainedSceneCue, CueDrawing>>> = {
  backdrop: BEHIND_THE_CHARACTER,
  foreground: BEFORE_THE_CHARACTER,
};

/** Draws the activity's cue when it belongs to `layer`. */
export function drawSustainedSceneCue(
  context: Context2D,
  scene: Rect,
  activity: SustainedActivity,
  timing: SustainedActivityTiming,
  layer: CueLayer,
): void {
  const { cue, frameCount } = SUSTAINED_SCENE_MOTION_PROFILES[activity.state];
  const draw = CUES[layer][cue];
  // A cue is in one table only, so of the calls for the two layers one returns here without
  // drawing.
  if (!draw) return;
  const step = getSustainedActivitySceneFrameIndex(activity, timing);
  const turn = step / frameCount;
  const phase = turn * TAU;
  // The pulse starts at 0.5, peaks at a quarter of the cycle and reaches 0 at three quarters.
  // Reduced motion shortens distances to 0.24, but colors and pulses keep their full range.
  const beat = { step, turn, phase, pulse: (Math.sin(phase) + 1) / 2, motion: timing.reducedMotion ? 0.24 : 1 };
  ScenePen.over(context, scene, (pen) => draw(pen, beat));
}
