import type { TemplateDefinition } from "../../character/templates/template-definition";
import type { Size } from "../../shell/geometry";
import { BODY_CENTER_Y, fitCharacter, STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../canvas/stage";

/** Where the pet canvas lies in the preview, in pixels, and its scale. */
export interface Camera {
  left: number;
  top: number;
  scale: number;
}

/** In stage units, with the canvas in the middle. */
const ROOM_WIDTH = 1000;
/** How far the room reaches beyond the canvas on either side. */
export const ROOM_MARGIN = (ROOM_WIDTH - STAGE_WIDTH) / 2;
/** How much floor is seen below the canvas, in stage units. */
const APRON = 12;
/** The share of the preview's shorter side that a face fills in a close-up. */
const CLOSE_UP_SHARE = 0.5;
/** At a larger scale the pictures would show no more detail. */
const MAX_SCALE = 2.8;

/** Shows the whole stage, or the face of `closeUpOf` from near. A preview too wide for the room loses a little ceiling. */
export function placeCamera({ width, height }: Size, closeUpOf: TemplateDefinition | null): Camera {
  if (!closeUpOf) {
    const fitting = Math.min(width / STAGE_WIDTH, height / (STAGE_HEIGHT + APRON), MAX_SCALE);
    const scale = Math.max(fitting, width / ROOM_WIDTH);
    return { scale, left: width / 2 - STAGE_CENTER_X * scale, top: height - (STAGE_HEIGHT + APRON) * scale };
  }
  const { faceSlot, sourceWidth, sourceHeight } = closeUpOf;
  const figure = fitCharacter({ width: sourceWidth, height: sourceHeight }, 1);
  const scale = Math.min((CLOSE_UP_SHARE * Math.min(width, height)) / (faceSlot.width * figure.width), MAX_SCALE);
  return {
    scale,
    left: width / 2 - (STAGE_CENTER_X + (faceSlot.centerX - 0.5) * figure.width) * scale,
    top: 0.52 * height - (BODY_CENTER_Y + (faceSlot.centerY - 0.5) * figure.height) * scale,
  };
}
