import type { Pixels } from "../../rig/pixels";
import type { Rect } from "../../shell/geometry";
import { longestRun } from "./silhouette";

const VISIBLE_ALPHA = 18;
/** The longest piece of a trimmed picture's edge that its subject may lie on, as a share of the subject's own breadth. */
const LONGEST_TOUCH = 0.3;

/**
 * Whether a picture without a background was trimmed right to its subject, as phones and drawing programs do: then the
 * edges are touched by no more than an ear or a paw, and not by the whole breadth of a body that goes on beyond them.
 * @param box Around the subject.
 */
export function isTrimmedToSubject({ data, width, height }: Pixels, box: Rect): boolean {
  const longestTouch = (length: number, pixelAt: (place: number) => number) =>
    longestRun(length, (place) => data[4 * pixelAt(place) + 3]! > VISIBLE_ALPHA);
  const across = [0, height - 1].map((y) => longestTouch(width, (x) => y * width + x));
  const down = [0, width - 1].map((x) => longestTouch(height, (y) => y * width + x));
  return Math.max(...across) <= LONGEST_TOUCH * box.width && Math.max(...down) <= LONGEST_TOUCH * box.height;
}
