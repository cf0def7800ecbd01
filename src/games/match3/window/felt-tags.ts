// The words that pop up over the boards, each on a scrap of felt.
import { starShape } from "../../../felt/window/motifs";
import { CREAM, cushion, inLight } from "../../../felt/window/needlework";
import { drawCallout, drawPanel, GAME_FONT } from "../../kit/window/canvas/labels";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { BOARD_SIDE } from "../presentation/layout";
import { addPaintedImage } from "./painted-image";

/**
 * Both the measuring and the drawing take their font from here, so a width that was measured holds
 * for the text as painted.
 */
const fontOf = (size: number) => `900 ${size}px ${GAME_FONT}`;

/**
 * One context serves every measurement. It is made on first use, and its canvas is a single pixel
 * because nothing is drawn on it.
 */
let ruler: OffscreenCanvasRenderingContext2D | undefined;

function widthOf(text: string, size: number): number {
  ruler ??= new OffscreenCanvas(1, 1).getContext("2d")!;
  // Tags of other sizes share this context, so the font is set before each measurement.
  ruler.font = fontOf(size);
  return ruler.measureText(text).width;
}

export function addTag(scene: GameScene, text: string, size: number, color: string) {
  // The text may be as wide as a board at most. Passed to `fillText` below, this width squeezes
  // longer words instead of cutting them off.
  const textWidth = Math.min(BOARD_SIDE, widthOf(text, size));
  // At size 40, a text 100 wide gets a patch of 160 by 62 on an image of 164 by 68.
  const [width, height] = [textWidth + size * 1.5, size * 1.3 + 10];
  return addPaintedImage(scene, { width: width + 4, height: height + 6 }, (context) => {
    const patch = { fill: color, stitch: inLight(color, 0.6), radius: height * 0.4 };
    drawPanel(context, -width / 2, -height / 2, width, height, patch);
    Object.assign(context, { font: fontOf(size), textAlign: "center", textBaseline: "middle", fillStyle: CREAM });
    context.fillText(text, 0, 1, textWidth);
  });
}

/** By the length of the chain, from 2 on. */
const BADGE_COLORS = ["#3fb0c0", "#f06c8c", "#f2a62e"];

export function addCascadeBadge(scene: GameScene, cascade: number) {
  // A cascade of 2 gives tier 0 and radius 38, 3 gives 44, and from 4 on it stays at tier 2 and
  // 50. Below 2 the index would be negative.
  const tier = Math.min(cascade - 2, BADGE_COLORS.length - 1);
  const radius = 38 + 6 * tier;
  return addPaintedImage(scene, { width: 2 * radius + 8, height: 2 * radius + 8 }, (context) => {
    cushion(context, starShape(radius, 10, 0.78), BADGE_COLORS[tier]!, 8);
    drawCallout(context, `×${cascade}`, 0, 1, radius * 0.76);
  });
}

export const addCross = (scene: GameScene) =>
  addPaintedImage(scene, { width: 56, height: 56 }, (context) => drawCallout(context, "×", 0, 0, 46, "#ffd8df"));
