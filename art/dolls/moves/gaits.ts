import { clamp01, lerp, smoothstep } from "../../../src/shell/numbers";
import { apply, rotation } from "../../felt/matrix";
import type { Vec } from "../../felt/points";
import { arm, type FootPose, type Pair } from "../figure/pose";
import { viewFrom } from "../figure/view";
import { type Move, swing } from "./move";

interface Footwork {
  /** How far a planted foot travels back. */
  step: number;
  /** The share of the cycle for which it is planted. */
  planted: number;
  /** The share of the step that it lands ahead of the hip. */
  ahead: number;
  lift: number;
  /** Below 1 the foot is at its highest early. */
  snap: number;
  /** Degrees that the toes are up on landing, and the heel on leaving. */
  strike: number;
  push: number;
}

const WALKING: Footwork = { step: 74, planted: 0.6, ahead: 0.5, lift: 11, snap: 0.8, strike: 18, push: 34 };
const RUNNING: Footwork = { step: 72, planted: 0.34, ahead: 0.34, lift: 30, snap: 0.55, strike: 8, push: 52 };

/** A shoe rolls over these two points, not over its middle, or its toes would sink into the ground. */
const HEEL: Vec = [-14, 23];
const BALL: Vec = [23, 22];

/** One foot seen from the side; the heel strikes at time 0. */
function footInProfile(time: number, { step, planted, ahead, lift, snap, strike, push }: Footwork, rolling: number) {
  const landing = step * ahead;
  if (time < planted) {
    const roll = push * smoothstep(planted * 0.58, planted, time) - strike * (1 - smoothstep(0, planted * 0.22, time));
    return rolledOver(landing - (step * time) / planted, 0, roll * rolling);
  }
  const flight = (time - planted) / (1 - planted);
  // It leaves and lands at the speed of the ground, so it overshoots a little at both ends.
  const overshoot = ((-step * (1 - planted)) / planted) * flight * (1 - flight) * (1 - 2 * flight) * 0.7;
  const flick = push * (1 + 0.5 * Math.sin(Math.PI * clamp01(flight * 2)));
  return rolledOver(
    lerp(landing - step, landing, smoothstep(0, 1, flight)) + overshoot,
    lift * Math.sin(Math.PI * flight ** snap) ** (0.5 + snap),
    lerp(flick, -strike, smoothstep(0.15, 0.95, flight)) * rolling,
  );
}

function rolledOver(forward: number, lift: number, roll: number) {
  const pivot = roll < 0 ? HEEL : BALL;
  const [x, y] = apply(rotation(roll), pivot);
  return { forward: forward + pivot[0] - x, lift: lift + y - pivot[1], roll };
}

function feetOf(time: number, footwork: Footwork, yaw: number, stride: number): Pair<FootPose> {
  const sideways = viewFrom(yaw).sin;
  // A turned doll's steps look shorter than they are, so they are drawn a little longer.
  const length = sideways > 0.1 ? sideways ** -0.6 : 0.7;
  const place = (delay: number): FootPose => {
    const { forward, lift, roll } = footInProfile((time + delay) % 1, footwork, sideways > 0.1 ? 1 : 0);
    return { out: 0, forward: forward * length * stride, lift: lift * stride * (sideways > 0.1 ? 1 : 1.25), roll };
  };
  return [place(0), place(0.5)];
}

/** The way a doll goes. Its head turns back towards us, since a face is only ever drawn from the front. */
export interface Heading {
  yaw: number;
  headTurn: number;
}

export const HEADINGS = {
  front: { yaw: 0, headTurn: 0 },
  frontRight: { yaw: 42, headTurn: -18 },
  right: { yaw: 66, headTurn: -32 },
  backRight: { yaw: 132, headTurn: 10 },
  back: { yaw: 180, headTurn: 0 },
} satisfies Record<string, Heading>;

/** What depends on how much of the doll's side we see: coming or going it waddles, passing by it strides. */
function carriage(time: number, { yaw, headTurn }: Heading) {
  const { sin: sideways, cos } = viewFrom(yaw);
  const headOn = sideways < 0.1 ? 1 : 0;
  return {
    sideways,
    waddle: (delay: number) => -headOn * cos * swing(time, delay),
    stance: { yaw, headTurn, viewTilt: headOn * 0.14, hipSpread: headOn ? 0.9 : 0.2 },
  };
}

const armsSwinging = (armOf: (side: number) => ReturnType<typeof arm>) => [armOf(-1), armOf(1)] as const;

export const walk =
  (heading: Heading): Move =>
  (time, { rest, stride }) => {
    const { sideways, waddle, stance } = carriage(time, heading);
    const bob = (at: number) => (lerp(4, 6, sideways) + 4.2 * swing(2 * at, 0.2)) * stride;
    const armsOut = lerp(rest.arms[0].upperOut, 20, sideways);
    return {
      ...rest,
      ...stance,
      hips: [4.5 * waddle(0.3) * stride, bob(time)],
      feet: feetOf(time, WALKING, heading.yaw, stride),
      lean: 2.5 * sideways + 2.2 * waddle(0.3),
      twist: -5 * swing(time, 0.02),
      squash: 1 - 0.012 * swing(2 * time, 0.28),
      arms: armsSwinging((side) =>
        arm(armsOut, armsOut - 10, 2 + side * 32 * swing(time, 0.02), 18 + side * 36 * swing(time, 0.08)),
      ),
      headShift: [0, bob(time - 0.05) - bob(time)],
      headRoll: 1.6 * swing(time, 0.12) * sideways + 1.5 * waddle(0.42),
      hairSway: [(2 * swing(time, 0.2) - 5) * sideways, 0],
      hemSwing: 3 * swing(time, 0.18) * sideways,
      scarf: flutter(time, 7 * sideways, 8 * sideways),
      scarfBack: flutter(2 * time, 13 * sideways, 7 * sideways),
    };
  };

/** Both feet leave the ground twice in a cycle. */
export const run =
  (heading: Heading): Move =>
  (time, { rest, stride }) => {
    const { sideways, waddle, stance } = carriage(time, heading);
    const bob = (at: number) => (4 - 8 * swing(2 * at, 0.71)) * stride;
    const armsOut = lerp(44, 22, sideways);
    return {
      ...rest,
      ...stance,
      hips: [4 * waddle(0.2) * stride, bob(time)],
      shift: [-10 * sideways, 0],
      feet: feetOf(time, RUNNING, heading.yaw, stride),
      lean: 13 * sideways + 3 * waddle(0.2),
      twist: -8 * swing(time, 0.02),
      squash: 1 + 0.022 * swing(2 * time, 0.68),
      arms: armsSwinging((side) =>
        arm(armsOut, armsOut - 22, side * 42 * swing(time, 0.02) - 4, 68 + side * 30 * swing(time, 0.04)),
      ),
      headShift: [2 * sideways, bob(time - 0.04) - bob(time)],
      headRoll: (2 * swing(time, 0.1) - 2) * sideways + 2 * waddle(0.32),
      hairSway: [(3 * swing(2 * time, 0.2) - 18) * sideways, -8],
      hemSwing: (4 * swing(2 * time, 0.3) - 8) * sideways,
      scarf: flutter(2 * time, 26 * sideways, 9),
      scarfBack: flutter(2 * time, 76 * sideways, 11),
    };
  };

/** A wave that runs down a scarf's end, which the wind holds out at `blown` degrees. */
function flutter(time: number, blown: number, reach: number) {
  const link = (index: number) =>
    blown * (0.75 + index * 0.15) + reach * (0.5 + index * 0.5) * swing(time, 0.14 + index * 0.12);
  return [link(0), link(1), link(2)] as const;
}
