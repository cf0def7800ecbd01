import type { Canvas, SKRSContext2D } from "@napi-rs/canvas";
import type { Fade } from "./melt";
import { traceShape, withStops } from "./paint";
import type { Patch } from "./patch";
import { blank, release } from "./pictures";
import type { Shadow } from "./piece";

interface Casting extends Shadow {
  /** How a melting piece fades. */
  fade?: Fade;
  /** Catches the shadow too, although it is not on the stage. */
  ground?: Canvas;
}

/** A shadow under the clear end of a melting piece would show through it as a grey smear. */
function clearUnder(layer: SKRSContext2D, patch: Patch, [clear, solid]: Fade, margin: number): void {
  layer.globalCompositeOperation = "destination-in";
  layer.fillStyle = withStops(layer.createLinearGradient(...clear, ...solid), [0, "rgba(0,0,0,0)"], [1, "#000"]);
  layer.fillRect(patch.x - margin, patch.y - margin, layer.canvas.width, layer.canvas.height);
  layer.globalCompositeOperation = "destination-out";
  traceShape(layer, patch.outlines);
  layer.fill();
}

/** Lays a soft, dark and warm shadow of the patch on what is already there, and only there. */
export function castShadow(stage: SKRSContext2D, patch: Patch, scale: number, casting: Casting): void {
  const { alpha = 0.42, blur = 4, dx = 1, dy = 2.6, color = "#3a1a2c", fade, ground } = casting;
  const margin = Math.ceil((blur * 2.5 + Math.max(Math.abs(dx), Math.abs(dy))) * scale) + 2;
  const [left, top] = [patch.x - margin, patch.y - margin];

  const castOn = (catcher: Canvas, mode: "source-atop" | "destination-over") => {
    const layer = blank(patch.width + margin * 2, patch.height + margin * 2);
    layer.setTransform(1, 0, 0, 1, dx * scale - left, dy * scale - top);
    layer.filter = `blur(${(blur * scale) / 2}px)`;
    layer.fillStyle = color;
    traceShape(layer, patch.outlines);
    layer.fill();
    layer.filter = "none";

    // Thin fuzz takes less of the shadow than solid cloth, or every outline behind would turn dark.
    layer.setTransform(1, 0, 0, 1, -left, -top);
    layer.globalCompositeOperation = "destination-in";
    layer.drawImage(catcher, 0, 0, stage.canvas.width, stage.canvas.height);
    if (fade) clearUnder(layer, patch, fade, margin);

    stage.save();
    stage.globalAlpha = alpha;
    stage.globalCompositeOperation = mode;
    stage.drawImage(layer.canvas, left, top);
    stage.restore();
    release(layer.canvas);
  };
  castOn(stage.canvas, "source-atop");
  if (ground) castOn(ground, "destination-over");
}
