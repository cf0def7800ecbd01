import { sampled } from "../../../src/felt/window/needlework";
import { clamp, clamp01, lerp, radians } from "../../../src/shell/numbers";
import { blob, curve } from "../../felt/curves";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import type { Knot, Line, Polygon, Vec } from "../../felt/points";
import type { Stage } from "../../felt/stage";
import type { Trunk } from "./doll";

/** Rows from top to bottom. */
export type LatheRows = readonly (readonly [y: number, halfWidth: number, halfDepth: number])[];

/** Seen from a little above, a level ring hangs down in its middle by this share of its radius. */
const SAG = 0.15;
/** A hem swings from this height down, and fully at the last row. */
const WAIST = -40;
/** Cloth below this height rides up when the doll sits. */
const LAP = -20;

/**
 * A garment turned on a lathe. Things are placed on it by their angle round the body (0 in front, 90 on the picture's
 * right, 180 behind), so buttons, seams and folds travel with the turn. `out` is a distance above the cloth.
 */
export class Lathe {
  readonly #trunk: Trunk;
  readonly #rows: Line;

  constructor(trunk: Trunk, rows: LatheRows) {
    this.#trunk = trunk;
    this.#rows = curve(rows, false, 10);
  }

  /** 1 where the cloth faces us, below 0 where it is hidden. */
  facing(angle: number, y: number): number {
    return Math.cos(radians(angle) + this.#section(y, 0).turn);
  }

  point(angle: number, y: number, out = 0): Vec {
    return this.#inPicture(radians(angle) + this.#section(y, out).turn, y, out);
  }

  /** A line down the garment. */
  meridian(angle: number, fromY: number, toY: number): Line {
    return sampled(12, (amount) => this.point(angle, lerp(fromY, toY, amount)));
  }

  /** The visible half of a hem or belt line, from left to right. */
  ring(y: number, out = 0): Line {
    return sampled(20, (amount) => this.#inPicture((amount - 0.5) * Math.PI, y, out));
  }

  /** The garment between two heights: all of it, or a belt, yoke or stripe. */
  outline(fromY: number, toY: number, out = 0): Polygon {
    const edge = (side: number) =>
      sampled(22, (amount) => this.#inPicture((side * Math.PI) / 2, lerp(fromY, toY, amount), out));
    return [...this.ring(fromY, out), ...edge(1), ...this.ring(toY, out).toReversed(), ...edge(-1).toReversed()];
  }

  /** A smooth shape drawn for the front view, such as a lapel or a bib, laid on the turned garment. */
  panel(knots: readonly Knot[], out = 0): Polygon {
    return blob(knots, 10).map(([x, y]) => {
      const { halfWidth, turn } = this.#section(y, out);
      const fromMiddle = Math.asin(clamp(x / halfWidth, -1, 1)) + turn;
      return [this.#inPicture(clamp(fromMiddle, -Math.PI / 2, Math.PI / 2), y, out)[0], y];
    });
  }

  /** Draws a pocket or button about the origin, narrowed as it turns away, and not at all where it is hidden. */
  sew(stage: Stage, angle: number, y: number, draw: () => void, roll = 0): void {
    const facing = this.facing(angle, y);
    const piecesBefore = stage.pieceCount;
    if (facing > 0.35) {
      const narrowed = scaling(Math.min(1, facing * 1.12), 1);
      stage.at(chain(translation(...this.point(angle, y)), narrowed, rotation(roll)), draw);
    }
    // The fibers of later pieces must not depend on whether this one showed.
    stage.pieceCount = piecesBefore + 12;
  }

  #section(y: number, out: number) {
    const rows = this.#rows;
    const next = rows.findIndex((row, index) => index > 0 && row[0] >= y);
    const [above, below] = next < 0 ? [rows.at(-2)!, rows.at(-1)!] : [rows[next - 1]!, rows[next]!];
    const amount = clamp01((y - above[0]) / (below[0] - above[0] || 1));
    const halfWidth = lerp(above[1], below[1], amount) + out;
    const across = halfWidth * this.#trunk.view.cos;
    const deep = (lerp(above[2]!, below[2]!, amount) + out) * this.#trunk.view.sin;
    return { halfWidth, radius: Math.hypot(across, deep), turn: Math.atan2(deep, across) };
  }

  /** @param fromMiddle Radians from the line that faces us. */
  #inPicture(fromMiddle: number, y: number, out: number): Vec {
    const { radius } = this.#section(y, out);
    const { hemFlare, hemLift, hemSwing } = this.#trunk.pose;
    const loose = clamp01((y - WAIST) / (Math.max(18, this.#rows.at(-1)![0]) - WAIST)) ** 1.5;
    return [
      radius * Math.sin(fromMiddle) * (1 + hemFlare * loose) + hemSwing * loose,
      y - hemLift * Math.max(0, y - LAP) + SAG * radius * Math.max(0, Math.cos(fromMiddle)),
    ];
  }
}
