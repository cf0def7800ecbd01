import type { Rect, Size } from "../../shell/geometry";
import type { SpriteAction, SpriteSheets } from "./sprite-action";

export type SheetName = Exclude<keyof SpriteSheets, "columns">;

/** Pixels of a sheet. */
export interface SheetPlace {
  /** What the sheet has of a frame. */
  cell: Rect;
  /** Where the whole frame would lie. */
  frame: Rect;
}

/** Where a frame, counted from 0, lies in one of its action's sheets; undefined when no place is given. */
export function placeInSheet(
  { sheets, frames }: SpriteAction,
  index: number,
  name: SheetName,
  frameSize: Size,
): SheetPlace | undefined {
  const sheet = sheets?.[name];
  if (!sheet) {
    const { sourceRect, seamExclusionSourceRect } = frames[index]!;
    const cell = name === "seamExclusionMask" ? seamExclusionSourceRect : sourceRect;
    return cell && { cell, frame: cell };
  }
  const { part, firstCell } = sheet;
  const { width, height } = firstCell;
  const x = firstCell.x + (index % sheets.columns) * width;
  const y = firstCell.y + Math.floor(index / sheets.columns) * height;
  const [scaleX, scaleY] = [width / part.width, height / part.height];
  const frame = {
    x: x - part.x * scaleX,
    y: y - part.y * scaleY,
    width: frameSize.width * scaleX,
    height: frameSize.height * scaleY,
  };
  return { cell: { x, y, width, height }, frame };
}
