import type { TemplateAccessory } from "../../character/templates/template-definition";
import type { Rect } from "../../shell/geometry";

/**
 * The square that a portrait shows, in head units from the center of the face; "figure" shows all of the character, and
 * "standing" leaves air around it and ground below it.
 */
export type Framing = "figure" | "standing" | { x: number; y: number; side: number };

/** From the hat to the scarf. */
export const BUST_FRAMING: Framing = { x: 0, y: -22, side: 356 };
export const HAIR_FRAMING: Framing = { x: 0, y: 6, side: 350 };
export const HEAD_FRAMING: Framing = { x: 0, y: -8, side: 270 };
export const FACE_FRAMING: Framing = { x: 0, y: 8, side: 205 };

const LEAST_ACCESSORY_SIDE = 190;

/** Around an accessory, with enough of the doll to see where it is worn. `bounds` and `fitsAt` are its pattern's. */
export function accessoryFraming(
  accessory: TemplateAccessory,
  { bounds, fitsAt }: { bounds: Rect; fitsAt: number },
): Framing {
  const scale = (accessory.renderScale ?? 1) / fitsAt;
  return {
    x: (bounds.x + bounds.width / 2) * scale,
    y: (bounds.y + bounds.height / 2) * scale,
    side: Math.max(LEAST_ACCESSORY_SIDE, 1.15 * scale * Math.max(bounds.width, bounds.height)),
  };
}

/** Enough of a PNG's data URL to tell it from another: the file ends with a checksum of its pixels. */
export const pictureKey = (dataUrl: string) => dataUrl.slice(-64);
