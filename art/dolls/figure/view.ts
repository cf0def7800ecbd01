import { radians } from "../../../src/shell/numbers";

/** A place around the doll: x to the picture's right while it faces us, y down, z towards us. */
export type Place = readonly [x: number, y: number, z: number];

/** How the doll is turned. The light never turns with it. */
export interface View {
  /** Degrees: 0 faces us, 45 looks to the right, 90 is its side, 180 its back. */
  yaw: number;
  cos: number;
  sin: number;
  /** Where a place appears in the picture, and how much nearer it is than the doll's middle. */
  project(place: Place): Place;
}

/** @param tilt How much lower near things appear, as when seen from a little above. */
export function viewFrom(yaw: number, tilt = 0): View {
  const cos = Math.cos(radians(yaw));
  const sin = Math.sin(radians(yaw));
  return {
    yaw,
    cos,
    sin,
    project([x, y, z]) {
      const depth = z * cos - x * sin;
      return [x * cos + z * sin, y + depth * tilt, depth];
    },
  };
}

export const isFromBehind = (view: View) => view.cos < -0.3;

export const isTurned = (view: View) => Math.abs(view.sin) > 0.3;
