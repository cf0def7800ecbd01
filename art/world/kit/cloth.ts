import { clamp } from "../../../src/shell/numbers";
import { stitch, thread } from "../../felt/needlework";
import type { Piece, PieceStyle } from "../../felt/piece";
import { hem, type Line, type Polygon } from "../../felt/points";
import type { Stage } from "../../felt/stage";

/** The colors that every place shares. */
export const INK = {
  thread: "#fff2d8",
  cream: "#fbeed8",
  white: "#fffaf0",
  chrome: "#e4eaee",
  slate: "#57505e",
  dark: "#5c3a30",
  wood: "#b37a4c",
  pine: "#dca878",
  gold: "#eab04a",
  sun: "#ffd866",
  red: "#d9503f",
  coral: "#f4776a",
  pink: "#f7a3ac",
  lilac: "#b79ae0",
  navy: "#3d4f7c",
  blue: "#6fb8de",
  teal: "#4fa8a8",
  mint: "#8fd0b4",
  green: "#6f9a58",
} as const;

export const CANDY = [INK.coral, INK.sun, INK.mint, INK.blue, INK.lilac] as const;

/** Stuffed felt, rounded over `puff` units. The thicker it is, the longer its shadow. */
export function felt(color: string, puff = 8, style: PieceStyle = {}): Piece {
  const blur = clamp(2.4 + puff * 0.3, 2.5, 10);
  return { color, puff, shadow: { alpha: 0.45, blur, dx: 1, dy: blur * 0.62 }, ...style };
}

/** Anything hard: china, varnished wood, painted tin. */
export const enamel = (color: string, puff = 8, style: PieceStyle = {}) =>
  felt(color, puff, { material: "leather", shine: 0.35, fuzz: 0.5, ...style });

export const brass = (puff = 5) => enamel(INK.gold, puff, { shine: 0.6 });

export const chrome = (puff = 6) => enamel(INK.chrome, puff, { shine: 0.7 });

export const fleece = (color: string, puff = 16, style: PieceStyle = {}) =>
  felt(color, puff, { material: "fleece", ...style });

/** Curly wool: foam, cream, smoke. */
export const wool = (color: string, puff = 10) =>
  felt(color, puff, { material: "sherpa", shadow: { alpha: 0.24, blur: 3, dy: 2 } });

/** A thin patch that lies flush on what is below it. */
export const patch = (color: string, style: PieceStyle = {}): Piece => ({
  color,
  puff: 3,
  height: 0.45,
  fuzz: 0.4,
  shadow: false,
  ...style,
});

/** Large flat felt with a quiet grain: walls and floors. */
export const backing = (color: string, style: PieceStyle = {}) =>
  felt(color, 7, { relief: 0.075, grain: 0.028, ...style });

/** A piece with a running stitch just inside its edge. */
export function sewn(stage: Stage, shape: Polygon, piece: Piece, color: string = INK.thread, margin = 6.5): void {
  stage.piece(shape, piece);
  stitch(stage, hem(shape, margin), { closed: true, length: 5.2, gap: 3.8, width: 1.7, color });
}

/** One plain thread: a clock's hand, a string, a line of writing. */
export function yarn(stage: Stage, line: Line, color: string, width = 2): void {
  thread(stage, line, { color, width, ply: false, shadow: 0.22, steps: line.length > 8 ? 1 : 10 });
}
