import type { SKRSContext2D } from "@napi-rs/canvas";
import type { Fade } from "./melt";
import { traceShape } from "./paint";
import type { Patch } from "./patch";
import { blank, release } from "./pictures";
import type { Shadow } from "./piece";

/** Lays a soft, dark and warm shadow of the patch on what the stage already holds, and only there. */
export function castShadow(stage: SKRSContext2D, patch: Patch, scale: number, shadow: Shadow = {}, fade?: Fade): void {
  const { alpha = 0.42, blur = 4, dx = 1, dy = 2.6, colour = "#3a1a2c" } = shadow;
  const margin = Math.ceil((blur * 2.5 + Math.max(Math.abs(dx), Math.abs(dy))) * scale) + 2;
  const [left, top] = [patch.x - margin, patch.y - margin];
  const [width, height] = [patch.width + margin * 2, patch.height + margin * 2];
  const layer = blank(width, height);

  layer.setTransform(1, 0, 0, 1, dx * scale - left, dy * scale - top);
  layer.filter = `blur(${(blur * scale) / 2}px)`;
  layer.fillStyle = colour;
  traceShape(layer, patch.outlines);
  layer.fill();
  layer.filter = "none";

  // Thin fuzz takes less of the shadow than solid cloth, or every outline behind would turn dark.
  layer.setTransform(1, 0, 0, 1, -left, -top);
  layer.globalCompositeOperation = "destination-in";
  layer.drawImage(stage.canvas, 0, 0);

  if (fade) {
    // A shadow under the clear end of a melting piece would show through as a grey smear.
    const gradient = layer.createLinearGradient(...fade[0], ...fade[1]);
    gradient.addColorStop(0, "rgba(0,0,0,0)");
    gradient.addColorStop(1, "#000");
    layer.fillStyle = gradient;
    layer.fillRect(left, top, width, height);
    layer.globalCompositeOperation = "destination-out";
    traceShape(layer, patch.outlines);
    layer.fill();
  }

  stage.save();
  stage.globalAlpha = alpha;
  stage.globalCompositeOperation = "source-atop";
  stage.drawImage(layer.canvas, left, top);
  stage.restore();
  release(layer.canvas);
}
