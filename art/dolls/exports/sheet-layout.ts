// Lays out the sheets of an action. They hold only that part of the frames where something is seen in one of them: what
// is empty would have to be decoded each time that the action is played.
import type { SpriteSheets } from "../../../src/character/sprites/sprite-action";
import type { Rect, Size } from "../../../src/shell/geometry";
import { type Box, boundsOf } from "../../felt/points";
import type { LayerName } from "../figure/draw-doll";
import type { Pose } from "../figure/pose";
import { foregroundBounds, measureFaceBox, REACH } from "./face-box";
import { outlinesOf } from "./outlines";
import type { Sitter } from "./sitter";

export const COLUMNS = 4;
/** Pixels for the fuzz that stands off an outline. */
const MARGIN = 8;

/** Its sides are even, so that it can be halved. */
function partAround(boxes: readonly Box[], { width, height }: Size): Rect {
  const start = (edge: number) => Math.max(0, 2 * Math.floor((edge - MARGIN) / 2));
  const end = (edge: number, last: number) => Math.min(last, 2 * Math.ceil((edge + MARGIN) / 2));
  const [x, y] = [start(Math.min(...boxes.map(([left]) => left))), start(Math.min(...boxes.map(([, top]) => top)))];
  const right = end(Math.max(...boxes.map((box) => box[2])), width);
  const bottom = end(Math.max(...boxes.map((box) => box[3])), height);
  return { x, y, width: right - x, height: bottom - y };
}

const sheetOf = (part: Rect, y = 0, scale = 1) => ({
  part,
  firstCell: { x: 0, y, width: part.width * scale, height: part.height * scale },
});

/** @param takesFace Whether the application draws a face on the frames. */
export function layOut(sitter: Sitter, poses: readonly Pose[], frame: Size, takesFace: boolean): SpriteSheets {
  const partOf = (...layers: LayerName[]) =>
    partAround(
      poses.map((pose) => boundsOf(outlinesOf(sitter, pose, frame, layers).pieces)),
      frame,
    );
  const body = sheetOf(partOf());
  if (!takesFace) return { columns: COLUMNS, body };
  const covers = poses.map((pose) => foregroundBounds(measureFaceBox(sitter, pose, frame), frame, REACH.glasses));
  const face = partOf("skin");
  const rows = Math.ceil(poses.length / COLUMNS);
  return {
    columns: COLUMNS,
    body,
    foreground: sheetOf(partAround(covers, frame)),
    faceMask: sheetOf(face),
    // The masks of the whole head lie at half size below those of the face.
    seamExclusionMask: sheetOf(partOf("skin", "hair", "hat"), rows * face.height, 0.5),
  };
}
