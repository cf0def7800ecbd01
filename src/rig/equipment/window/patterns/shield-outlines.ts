/*
 * Turns a shield's shape and size into a closed path around the origin. Two shapes are plain
 * ovals; the others are SVG paths drawn in one common box, which `stretched` scales to the wanted
 * size. Width and height scale separately, so a design keeps its proportions only in a square.
 */
import { oval } from "../../../../felt/window/needlework";
import type { Size } from "../../../../shell/geometry";
import type { ShieldShape } from "../../shield-catalog";

/** In a box of ±100, the holder's front to the right. */
const OUTLINES: Readonly<Record<Exclude<ShieldShape, "buckler" | "round">, string>> = {
  kite: "M0-100C70-96 100-62 93-18C80 36 36 78 5 98Q0 101-5 98C-36 78-80 36-93-18C-100-62-70-96 0-100Z",
  tower: "M-78-96Q0-104 78-96Q100-94 100-80L95 76Q92 96 0 100Q-92 96-95 76L-100-80Q-100-94-78-96Z",
  crescent: "M-74-84C0-128 98-76 98 0C98 76 0 128-74 84Q-82 78-70 74C-20 66 6 40 6 0C6-40-20-66-70-74Q-82-78-74-84Z",
  dragon:
    "M0-100Q14-84 32-80Q56-82 80-94Q72-76 74-62Q84-48 100-42Q84-24 85-4Q84 22 92 44Q62 52 44 72Q18 82 0 100Q-18 82-44 72Q-62 52-92 44Q-84 22-85-4Q-84-24-100-42Q-84-48-74-62Q-72-76-80-94Q-56-82-32-80Q-14-84 0-100Z",
  crystal: "M0-100L78-68L100-14L72 58L0 100L-72 58L-100-14L-78-68Z",
  aegis:
    "M0-100C25-82 50-74 100-90Q98-60 76-44Q88-36 94-24C78 46 38 78 0 100C-38 78-78 46-94-24Q-88-36-76-44Q-98-60-100-90C-50-74-25-82 0-100Z",
};

/** A path that was designed in a box of ±100, stretched to a size. */
export function stretched(svgPath: string, { width, height }: Size): Path2D {
  const path = new Path2D();
  // The box is 200 across, hence the division: at a width of 260, x 100 moves to 130.
  path.addPath(new Path2D(svgPath), new DOMMatrix([width / 200, 0, 0, height / 200, 0, 0]));
  return path;
}

/** Closed, and centered on the origin. */
export function traceShieldOutline(shape: ShieldShape, width: number, height: number): Path2D {
  // Kept in a constant, the test still narrows `shape`, so the lookup below compiles although
  // `OUTLINES` has no ovals.
  const isOval = shape === "buckler" || shape === "round";
  return isOval ? oval(0, 0, width / 2, height / 2) : stretched(OUTLINES[shape], { width, height });
}
