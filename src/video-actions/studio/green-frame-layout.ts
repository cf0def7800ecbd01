import type { Rect, Size } from "../../shell/geometry";

const LONGEST_SIDE = 1280;
const SHORTEST_SIDE = 240;

/** A frame of the photo's shape, and the subject's place in it: centered, feet near the bottom, with room to move. */
export function layoutGreenScreenFrame(photo: Size, subject: Size): Size & { destination: Rect } {
  const scale = Math.min(1, LONGEST_SIDE / Math.max(photo.width, photo.height));
  const width = Math.max(SHORTEST_SIDE, Math.round(photo.width * scale));
  const height = Math.max(SHORTEST_SIDE, Math.round(photo.height * scale));
  const fit = Math.min((0.76 * width) / subject.width, (0.82 * height) / subject.height);
  const placed = {
    width: Math.max(1, Math.round(subject.width * fit)),
    height: Math.max(1, Math.round(subject.height * fit)),
  };
  const corner = { x: Math.round((width - placed.width) / 2), y: Math.round(0.94 * height - placed.height) };
  return { width, height, destination: { ...corner, ...placed } };
}
