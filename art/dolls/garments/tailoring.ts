// For clothes that are only ever seen from the front. Shapes and lines are written as in felt/outlines.
import { mixHex } from "../../../src/shell/color";
import { shadowed } from "../../felt/materials";
import { scaling } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { cord, points, sweep } from "../../felt/outlines";
import { channels } from "../../felt/patterns";
import type { Brush, Piece, PieceStyle } from "../../felt/piece";
import { bothSides, type Line, mirror, walk } from "../../felt/points";
import { fold } from "../../felt/relief";
import { ellipse, frameShape, roundedRect } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { FINE_STITCH, GOLD, PALE_CLOTH } from "./trimmings";

export const WHITE_CLOTH: Piece = { color: "#fff7ee", ...PALE_CLOTH };

export const SILVER: Piece = { ...GOLD, color: "#dde3ea", shadeTint: [0.52, 0.56, 0.62] };

/** The usual plum shade would turn blue and black cloth violet, which the fashion girl's recolor would catch. */
export const COOL_SHADE: PieceStyle = { shadeTint: [0.42, 0.54, 0.62] };

export const GLOSSY: PieceStyle = { material: "leather", shine: 0.32 };

/** The knitted ribs of a cuff or a waistband. */
export const RIBBED: PieceStyle = { bump: channels(-130, 130, 5), bumpDepth: 1.7 };

/** A piece that lies loosely on the one below. */
export const LOOSE: PieceStyle = { puff: 12, ...shadowed(0.5, 4, 3, 0.5) };

export const paler = (cloth: Piece, amount: number): Piece => ({
  ...cloth,
  color: mixHex(cloth.color, "#ffffff", amount),
});

export const darker = (cloth: Piece, amount: number): Piece => ({
  ...cloth,
  color: mixHex(cloth.color, "#14141a", amount),
});

/** Draws what is given for the picture's right side on the left too. */
export function onBothSides(stage: Stage, draw: () => void): void {
  bothSides((side) => stage.at(scaling(side, 1), draw));
}

export function topstitch(stage: Stage, line: string, color: string): void {
  stitch(stage, sweep(line), { ...FINE_STITCH, length: 4.4, width: 1.5, color });
}

/** Soft folds, each from its wide end to its tip, and their mirror images. */
export function draped(width: number, ...folds: string[]): PieceStyle {
  const bump: Brush = (context) => {
    for (const line of folds.map(points)) {
      fold(context, line, { width });
      fold(context, mirror(line), { width });
    }
  };
  return { bump, bumpDepth: width * 0.3 };
}

/** Pearls, studs or the links of a chain. */
export function beadsAlong(stage: Stage, line: Line, step: number, radius: number, bead: Piece): void {
  for (const [x, y] of walk(line, step, { start: -0.5 })) {
    stage.piece(ellipse(x, y, radius), { ...bead, ...shadowed(0.4, 1.2, 0.9, 0.4) });
  }
}

/** The pull hangs at the line's start. */
export function zip(stage: Stage, line: string, metal: Piece): void {
  stage.piece(cord(line, 1.9), { ...metal, shadow: false });
  stitch(stage, sweep(line), { length: 0.6, gap: 2.4, width: 2.2, slant: 4, color: metal.color });
  const [x, y] = points(line)[0]!;
  stage.piece(roundedRect(x - 2.8, y, 5.6, 10, 2.6), metal);
}

export function buckle(stage: Stage, x: number, y: number, size: number, metal: Piece): void {
  const square = (half: number) => roundedRect(x - half * 1.15, y - half, half * 2.3, half * 2, half * 0.5);
  stage.piece(frameShape(square(size), square(size * 0.55)), { ...metal, ...shadowed(0.4, 1.6, 1, 0.5) });
}
