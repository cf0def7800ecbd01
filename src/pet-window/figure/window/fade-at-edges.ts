import { type Context2D, createSurface } from "../../../shell/window/surface";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../../canvas/stage";

const DEPTH = 12;
const STRIPS = [
  [0, 0, DEPTH, STAGE_HEIGHT],
  [STAGE_WIDTH - DEPTH, 0, DEPTH, STAGE_HEIGHT],
  [DEPTH, 0, STAGE_WIDTH - 2 * DEPTH, DEPTH],
  [DEPTH, STAGE_HEIGHT - DEPTH, STAGE_WIDTH - 2 * DEPTH, DEPTH],
] as const;

/** A frame that is opaque at the stage's edges. */
function drawFrame(): OffscreenCanvas {
  const frame = createSurface(STAGE_WIDTH, STAGE_HEIGHT);
  const fill = (x: number, y: number, inwardsX: number, inwardsY: number) => {
    const fading = frame.createLinearGradient(x, y, x + inwardsX, y + inwardsY);
    fading.addColorStop(0.15, "#000");
    fading.addColorStop(1, "transparent");
    frame.fillStyle = fading;
    frame.fillRect(x, y, inwardsX || STAGE_WIDTH, inwardsY || STAGE_HEIGHT);
  };
  fill(0, 0, DEPTH, 0);
  fill(0, 0, 0, DEPTH);
  fill(STAGE_WIDTH, 0, -DEPTH, 0);
  fill(0, STAGE_HEIGHT, 0, -DEPTH);
  return frame.canvas;
}

let frame: OffscreenCanvas | undefined;

/** Fades what has been drawn towards the window's edges, which would cut a flying spark off in a line. */
export function fadeAtEdges(context: Context2D): void {
  frame ??= drawFrame();
  context.save();
  context.globalCompositeOperation = "destination-out";
  for (const [x, y, width, height] of STRIPS) context.drawImage(frame, x, y, width, height, x, y, width, height);
  context.restore();
}
