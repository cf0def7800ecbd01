/*
 * Runs a small particle effect on a canvas. A toss adds scraps to one shared list, advancing moves
 * them and drops those whose time is up, and drawing only reads the list. Call `advance` with the
 * elapsed milliseconds before each drawing, or the scraps hang still.
 */
import { starShape } from "../../../../felt/window/motifs";
import { inShadow, oval, paint } from "../../../../felt/window/needlework";
import { at } from "../../../../felt/window/notions";
import type { Point } from "../../../../shell/geometry";
import { TAU } from "../../../../shell/numbers";
import type { Context2D } from "../../../../shell/window/surface";

export interface Toss {
  /**
   * Needs at least one color; the scraps take them in turn.
   */
  colors: readonly string[];
  count?: number;
  /** In stage units a second. */
  speed?: number;
  /** How large the largest scrap is, in stage units. */
  radius?: number;
  shape?: "star" | "tuft";
  /** The fan that they fly in, in radians around straight up. */
  spread?: number;
}

interface Scrap extends Point {
  speedX: number;
  speedY: number;
  radius: number;
  ageMs: number;
  lifeMs: number;
  color: string;
  shape: Path2D;
}

const GRAVITY = 420;
const SHAPE_RADIUS = 10;

/** Snippets of felt that fly up, fall and shrink away. */
export class Scraps {
  #scraps: Scrap[] = [];
  /**
   * Made once and shared by all scraps, which differ only in the scale they are drawn with.
   */
  readonly #shapes = { star: starShape(SHAPE_RADIUS), tuft: oval(0, 0, SHAPE_RADIUS, SHAPE_RADIUS * 0.85) };

  toss({ x, y }: Point, { colors, count = 9, speed = 170, radius = 5, shape = "star", spread = TAU }: Toss): void {
    for (let index = 0; index < count; index++) {
      // Each scrap gets its own slice of the fan and a random place within it, so none of the fan
      // stays bare. With 9 scraps in a full circle a slice is 40 degrees.
      const heading = ((index + Math.random()) / count - 0.5) * spread;
      // Sets speed and lifetime together: at 0.55 a scrap flies slowest and is gone after about
      // 358 ms, at 1 after 650.
      const vigor = 0.55 + Math.random() * 0.45;
      this.#scraps.push({
        x,
        y,
        speedX: Math.sin(heading) * speed * vigor,
        speedY: -Math.cos(heading) * speed * vigor,
        radius: radius * (0.6 + Math.random() * 0.4),
        ageMs: 0,
        lifeMs: 650 * vigor,
        color: colors[index % colors.length]!,
        shape: this.#shapes[shape],
      });
    }
  }

  advance(elapsedMs: number): void {
    const seconds = elapsedMs / 1000;
    for (const scrap of this.#scraps) {
      scrap.ageMs += elapsedMs;
      scrap.speedY += GRAVITY * seconds;
      scrap.x += scrap.speedX * seconds;
      scrap.y += scrap.speedY * seconds;
    }
    this.#scraps = this.#scraps.filter((scrap) => scrap.ageMs < scrap.lifeMs);
  }

  draw(context: Context2D): void {
    for (const { x, y, speedX, radius, ageMs, lifeMs, color, shape } of this.#scraps) {
      // The cube keeps a scrap large for long: halfway through its life it still has 87.5% of its
      // size.
      const scale = (radius / SHAPE_RADIUS) * (1 - (ageMs / lifeMs) ** 3);
      const turn = (speedX * ageMs) / 12_000;
      at(context, [x, y + 1], turn, scale, () => paint(context, shape, inShadow(color, 0.3)));
      at(context, [x, y], turn, scale, () => paint(context, shape, color));
    }
  }
}
