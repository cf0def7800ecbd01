import type { Rect } from "../../../shell/geometry";
import type { Context2D, Picture } from "../../../shell/window/surface";
import { placePart } from "../picture-part";

/** Draws a part of a picture, given in fractions, where it lies when the whole picture is stretched over `box`. */
export function drawPicturePart(context: Context2D, picture: Picture, box: Rect, fractions: Rect): void {
  const { x, y, width, height } = placePart(box, fractions);
  context.save();
  context.beginPath();
  context.rect(x, y, width, height);
  context.clip();
  context.drawImage(picture, box.x, box.y, box.width, box.height);
  context.restore();
}
