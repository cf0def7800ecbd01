// Hair that is only ever seen from the front, and that can be dyed any color. All numbers are head units.
import { mixHex, withAlpha } from "../../../src/shell/color";
import { clamp01 } from "../../../src/shell/numbers";
import { points, spineOf } from "../../felt/outlines";
import { withStops } from "../../felt/paint";
import { layered, ombre } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { mirror, type Spine, type Vec } from "../../felt/points";
import type { Stage } from "../../felt/stage";
import type { Hairstyle } from "../figure/doll";
import { type Lock, lockedHair } from "./locks";

export interface Dye {
  base: string;
  light: string;
  /** The color that the hair runs into at its ends. */
  tips?: string;
}

export type Hairdo = (dye: Dye) => Hairstyle;

/** Locks stand in drawing order. */
export interface HairdoPlan {
  /** The right half of the dark hair under the locks, from the crown to the nape. */
  mass: string;
  back: readonly Spine[];
  front: readonly Spine[];
  /** Front locks, drawn last, that have the dye's light color all over. */
  streaks?: readonly Spine[];
  /** Dyed tips begin at the first height and are pure at the second. */
  tipsBetween?: readonly [top: number, bottom: number];
  /** Ties and clips, over the hair. */
  trim?: (stage: Stage) => void;
}

/** Each text is one lock from root to tip, written "x,y,halfWidth x,y,halfWidth …". */
export const locks = (...texts: string[]) => texts.map((text) => spineOf(text));

export const withMirrors = (spines: readonly Spine[]): Spine[] => spines.flatMap((spine) => [mirror(spine), spine]);

/** Each lock together with its mirror image. */
export const pairs = (...texts: string[]) => withMirrors(locks(...texts));

/** The band of light, which sags as it runs round the head. */
const halo =
  (color: string): Brush =>
  (context) => {
    const ring = context.createRadialGradient(0, -260, 186, 0, -260, 230);
    const clear = withAlpha(color, 0);
    context.fillStyle = withStops(ring, [0, clear], [0.5, withAlpha(color, 0.55)], [1, clear]);
    context.fillRect(-200, -200, 400, 200);
  };

/** Locks that fan out from one root would leave the crown flat: this raises its middle. */
function domed(x: number, y: number): number {
  return y - 13 * clamp01(1 - (x / 70) ** 2) * clamp01((-y - 50) / 55);
}

/** Neighboring locks differ a little, or they would merge at a small size. */
const LOCK_LIGHTNESS = [0.04, 0.13, 0.08];

export function hairdo({ mass, back, front, streaks = [], tipsBetween = [70, 190], trim }: HairdoPlan): Hairdo {
  return ({ base, light, tips = base }) => {
    const paint = layered(ombre([withAlpha(tips, 0), withAlpha(tips, 0.9)], ...tipsBetween), halo(light));
    const lock = (spine: Spine, lightness: number): Lock => ({
      rows: spine.map(([x, y, halfWidth]) => [x, domed(x, y), halfWidth, 0]),
      color: mixHex(base, light, lightness),
      paint,
    });
    const shadeOf = (index: number) => LOCK_LIGHTNESS[index % LOCK_LIGHTNESS.length]!;
    const right = points(mass).map(([x, y]): Vec => [x, domed(x, y)]);
    const knots: Vec[] = [...right, ...mirror(right.slice(1, -1)).toReversed()];

    const hair = lockedHair({
      mass: { knots, color: mixHex(base, "#140a16", 0.35) },
      locks: back.map((spine, index) => ({ ...lock(spine, shadeOf(index) / 2), hangsBehind: true })),
      fringe: [
        ...front.map((spine, index) => lock(spine, shadeOf(index))),
        ...streaks.map((spine) => lock(spine, 0.9)),
      ],
    });
    return {
      behind: hair.behind,
      front(stage, head) {
        hair.front(stage, head);
        trim?.(stage);
      },
    };
  };
}
