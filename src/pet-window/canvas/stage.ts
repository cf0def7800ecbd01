// Every frame is composed in these logical units, whatever the pet's scale and the display's pixel ratio.
import type { Rect, Size } from "../../shell/geometry";
import { PET_BASE_HEIGHT, PET_BASE_WIDTH } from "../../shell/window-geometry";

export const STAGE_WIDTH = PET_BASE_WIDTH;
export const STAGE_HEIGHT = PET_BASE_HEIGHT;
export const STAGE_CENTER_X = STAGE_WIDTH / 2;
const STAGE_CENTER_Y = STAGE_HEIGHT / 2;

/** The middle of the character's picture: below the stage's, which leaves room for the bubble and for a jump. */
export const BODY_CENTER_Y = STAGE_CENTER_Y + 30;
/** The longer side of the character's picture. */
const CHARACTER_FIT_SIZE = 260;
/** Where the anchor of a sprite frame stands. */
export const GROUND_Y = STAGE_HEIGHT - 15;

/** The size at which a body picture or a sprite frame is drawn; `factor` makes it smaller for a scene. */
export function fitCharacter({ width, height }: Size, factor: number): Size {
  const scale = (CHARACTER_FIT_SIZE * factor) / Math.max(width, height);
  return { width: width * scale, height: height * scale };
}

/** Where the lowest paw of a photographed animal stands, with room below it for the shadow. */
const PAW_LINE_Y = GROUND_Y - 10;

/**
 * How far a wide picture, which is fitted around the middle, hangs above the ground. `outline` is in fractions of the
 * picture.
 */
export function dropToGround(size: Size, outline: Rect): number {
  const soles = BODY_CENTER_Y + (outline.y + outline.height - 0.5) * fitCharacter(size, 1).height;
  return Math.max(0, PAW_LINE_Y - soles);
}
