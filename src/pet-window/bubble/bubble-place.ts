/** A stretch across the window, in its pixels. */
interface Span {
  left: number;
  right: number;
}

/** Pixels between the bubble and the edge of the screen. */
export const EDGE_MARGIN = 6;
/** A companion that only peeks in has too little room for words. */
const NARROWEST = 120;

/** For a companion that stands at the edge of the screen: how wide its bubble may be, and how far it moves to be read. */
export function bubbleInSight(bubble: Span, inSight: Span): { room: number; shift: number } {
  const room = Math.max(NARROWEST, inSight.right - inSight.left - 2 * EDGE_MARGIN);
  // A bubble that is too wide will be narrowed about its middle first.
  const excess = Math.max(0, bubble.right - bubble.left - room) / 2;
  const [left, right] = [bubble.left + excess, bubble.right - excess];
  const shift = Math.max(0, inSight.left + EDGE_MARGIN - left) || Math.min(0, inSight.right - EDGE_MARGIN - right);
  return { room, shift };
}
