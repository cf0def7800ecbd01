import type { Context2D } from "../../../shell/window/surface";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../../canvas/stage";

const DEPTH = 12;

/** Lets what has been drawn die away towards the window's edges, which would cut a flying spark off in a line. */
export function fadeAtEdges(context: Context2D): void {
  const erase = (x: number, y: number, inwardsX: number, inwardsY: number) => {
    const fading = context.createLinearGradient(x, y, x + inwardsX, y + inwardsY);
    fading.addColorStop(0.15, "#000");
    fading.addColorStop(1, "transparent");
    context.fillStyle = fading;
    context.fillRect(x, y, inwardsX || STAGE_WIDTH, inwardsY || STAGE_HEIGHT);
  };
  context.save();
  context.globalCompositeOperation = "destination-out";
  erase(0, 0, DEPTH, 0);
  erase(0, 0, 0, DEPTH);
  erase(STAGE_WIDTH, 0, -DEPTH, 0);
  erase(0, STAGE_HEIGHT, 0, -DEPTH);
  context.restore();
}
