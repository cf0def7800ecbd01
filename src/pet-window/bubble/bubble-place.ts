/** A stretch across the window, in its pixels. */
interface Span {
  left: number;
  right: number;
}

/** Pixels between the bubble and the edge of the screen. */
export const EDGE_MARGIN = 6;
/** The bubble stays this wide even if less of the window is on the screen. */
const NARROWEST = 120;

/** How wide the bubble of a companion at the edge of the screen may be, and how far it has to move to be read. */
export function bubbleInSight(bubble: Span, inSight: Span): { room: number; shift: number } {
  const room = Math.max(NARROWEST, inSight.right - inSight.left - 2 * EDGE_MARGIN);
  // A bubble that is too wide will be narrowed about its middle first.
  const excess = Math.max(0, bubble.right - bubble.left - room) / 2;
  const [left, right] = [bubble.left + excess, bubble.right - excess];
  const shift = Math.max(0, inSight.left + EDGE_MARGIN - left) || Math.min(0, inSight.right - EDGE_MARGIN - right);
  return { room, shift };
}
