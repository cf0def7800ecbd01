import type { Rect } from "../../shell/geometry";

export const PET_CIRCLE_RADIUS = 240;

/** The one part of the captured display that may leave this computer, in that display's own units. */
export interface PetCaptureArea {
  centerX: number;
  centerY: number;
  displayWidth: number;
  displayHeight: number;
  radius: number;
}

const isUsable = ({ x, y, width, height }: Rect) =>
  [x, y, width, height].every(Number.isFinite) && width > 0 && height > 0;

/** Null when the pet's center is not on the display. The circle may reach beyond the display's edges. */
export function petCaptureCircle(display: Rect, pet: Rect): PetCaptureArea | null {
  if (!isUsable(display) || !isUsable(pet)) return null;
  const centerX = pet.x + pet.width / 2 - display.x;
  const centerY = pet.y + pet.height / 2 - display.y;
  if (centerX < 0 || centerY < 0 || centerX >= display.width || centerY >= display.height) return null;
  return { centerX, centerY, displayWidth: display.width, displayHeight: display.height, radius: PET_CIRCLE_RADIUS };
}
