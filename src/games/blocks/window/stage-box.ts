import type { CSSProperties } from "react";
import type { Rect } from "../../../shell/geometry";

const inUnits = (length: number) => `calc(${length} * var(--unit))`;

/** Lays an element over a part of the stage. */
export const stageBox = ({ x, y, width, height }: Rect): CSSProperties => ({
  position: "absolute",
  left: inUnits(x),
  top: inUnits(y),
  width: inUnits(width),
  height: inUnits(height),
});
