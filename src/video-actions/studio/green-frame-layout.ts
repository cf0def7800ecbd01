import type { Rect, Size } from "../../shell/geometry";

const LONGEST_SIDE = 1280;
const SHORTEST_SIDE = 240;

/** What a subject may fill of its frame, as fractions of that. The rest is room to move. */
export const SUBJECT_AREA: Rect = { x: 0.12, y: 0.12, width: 0.76, height: 0.82 };

/** The subject's place in a frame: centered, with its feet at the bottom of its area. */
export function placeInFrame({ width, height }: Size, subject: Size): Rect {
  const fit = Math.min((SUBJECT_AREA.width * width) / subject.width, (SUBJECT_AREA.height * height) / subject.height);
  const placed = {
    width: Math.max(1, Math.round(subject.width * fit)),
    height: Math.max(1, Math.round(subject.height * fit)),
  };
  const corner = {
    x: Math.round((width - placed.width) / 2),
    y: Math.round((SUBJECT_AREA.y + SUBJECT_AREA.height) * height - placed.height),
  };
  return { ...corner, ...placed };
}

/** A frame of the photo's shape, but never upright: people who hold their arms out are as broad as high. */
export function layoutGreenScreenFrame(photo: Size, subject: Size): Size & { destination: Rect } {
  const scale = Math.min(1, LONGEST_SIDE / Math.max(photo.width, photo.height));
  const height = Math.max(SHORTEST_SIDE, Math.round(photo.height * scale));
  const frame = { width: Math.max(height, Math.round(photo.width * scale)), height };
  return { ...frame, destination: placeInFrame(frame, subject) };
}
