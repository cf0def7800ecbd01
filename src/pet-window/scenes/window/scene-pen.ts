import type { AppliqueName } from "../../../character/face/window/appliques";
import { stamp } from "../../../character/overlays/window/stamp";
import { faded, isolated, type Knot, paint, rubIn, sampled } from "../../../felt/window/needlework";
import type { Rect } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";

export interface Ink {
  color: string;
  alpha?: number;
}

export interface Yarn extends Ink {
  width: number;
  /** Draws the line as a running stitch that is moved along by this much. */
  stitchedAt?: number;
}

/** Draws the small moving things of a scene. Its units are hundredths of the scene, from the upper left corner. */
export class ScenePen {
  private constructor(readonly context: Context2D) {}

  static over(context: Context2D, scene: Rect, draw: (pen: ScenePen) => void): void {
    isolated(context, () => {
      context.transform(scene.width / 100, 0, 0, scene.height / 100, scene.x, scene.y);
      context.lineCap = "round";
      context.lineJoin = "round";
      draw(new ScenePen(context));
    });
  }

  faded(alpha: number, draw: () => void): void {
    faded(this.context, alpha, draw);
  }

  /** Shows what is drawn only through a window or on a screen. */
  through(opening: Path2D, draw: () => void): void {
    isolated(this.context, () => {
      this.context.clip(opening);
      draw();
    });
  }

  fill(shape: Path2D, { color, alpha = 1 }: Ink): void {
    this.faded(alpha, () => paint(this.context, shape, color));
  }

  line(knots: readonly Knot[], { color, alpha = 1, width, stitchedAt }: Yarn): void {
    const { context } = this;
    this.faded(alpha, () => {
      if (stitchedAt !== undefined) {
        context.setLineDash([width * 2.4, width * 2.6]);
        context.lineDashOffset = -stitchedAt;
      }
      context.beginPath();
      for (const [x, y] of knots) context.lineTo(x, y);
      context.lineWidth = width;
      context.strokeStyle = color;
      context.stroke();
    });
  }

  /** Radians run clockwise from the right. */
  arc([x, y]: Knot, radius: number, from: number, to: number, yarn: Yarn): void {
    const angleAt = (along: number) => from + (to - from) * along;
    this.line(
      sampled(10, (along) => [x + radius * Math.cos(angleAt(along)), y + radius * Math.sin(angleAt(along))]),
      yarn,
    );
  }

  glow(center: Knot, radius: number, { color, alpha = 1 }: Ink): void {
    rubIn(this.context, center, [radius, radius], color, alpha);
  }

  applique(name: AppliqueName, [x, y]: Knot, radius: number, { color, alpha }: Ink): void {
    stamp(this.context, name, color, x, y, radius, { alpha });
  }

  sparkle(at: Knot, radius: number, alpha: number): void {
    this.applique("spark", at, radius, { color: "#ffe27a", alpha });
  }

  /** A curl of white wool that rises from `foot`. */
  steam([x, y]: Knot, height: number, phase: number, alpha: number): void {
    const curl = sampled(12, (along) => [x + (0.5 + along) * Math.sin(phase - along * 6), y - height * along]);
    this.line(curl, { color: "#ffffff", width: 2, alpha: alpha * 0.35 });
    this.line(curl, { color: "#ffffff", width: 0.9, alpha });
  }
}
