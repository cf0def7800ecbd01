import { mixHex } from "../../../src/shell/color";
import { button } from "../../felt/notions";
import { cord, cycle, outline, points, slab, steps } from "../../felt/outlines";
import { creases, fillPolygon, joints } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import type { Box, Vec } from "../../felt/points";
import { seededRandom } from "../../felt/random";
import { ellipse, roundedRect } from "../../felt/shapes";
import { backing, enamel, felt, INK, sewn } from "./cloth";
import type { Diorama } from "./diorama";

/** How far wall and floor reach past the picture, so that their stuffed edges are never seen. */
const OVERHANG = 24;

/** A band from one side of the picture to the other. */
export const across = (stage: Diorama, top: number, bottom = stage.extent[1] + OVERHANG) =>
  roundedRect(-OVERHANG, top, stage.extent[0] + 2 * OVERHANG, bottom - top, 2);

export function wall(stage: Diorama, color: string, paint?: Brush, bump?: Brush): void {
  stage.piece(across(stage, -OVERHANG), backing(color, { paint, bump, bumpDepth: 2.4 }));
}

/** A long molding: skirting board, picture rail, the edge of a worktop. */
export function molding(stage: Diorama, top: number, height: number, color: string): void {
  stage.piece(across(stage, top, top + height), felt(color, Math.min(7, height * 0.45)));
}

interface TileStyle {
  size?: number;
  /** Oblong tiles, laid like bricks. */
  bond?: boolean;
  /** Colors that a tile takes now and then. */
  accents?: readonly string[];
}

export function tiles(stage: Diorama, area: Box, color: string, { size = 30, bond, accents }: TileStyle = {}): void {
  const [left, top, right, bottom] = area;
  const random = seededRandom(8);
  const paint: Brush = (context) => {
    for (const y of accents ? steps(top, bottom, size) : []) {
      for (const x of steps(left, right, size)) {
        context.fillStyle = random() < 0.3 ? cycle(accents!, Math.floor(random() * 12)) : color;
        context.fillRect(x, y, size, size);
      }
    }
  };
  const bump = joints(area, bond ? size * 1.5 : size, size, bond);
  stage.piece(slab(left, top, right - left, bottom - top, 3), backing(color, { paint, bump, bumpDepth: 3 }));
}

/** Upright boards under a rail. */
export function wainscot(stage: Diorama, top: number, color: string, rail: string = INK.cream): void {
  const clefts = steps(0, stage.extent[0], 32).map((x) => points(`${x},${top} ${x},${stage.extent[1]}`));
  stage.piece(across(stage, top), backing(color, { bump: creases(clefts), bumpDepth: 2.6 }));
  molding(stage, top - 6, 13, rail);
}

export function floorboards(stage: Diorama, top: number, color: string, skirting: string = INK.cream): void {
  const random = seededRandom(4);
  const edges = [0, 22, 48, 80, 118, 162, 212, 270].map((depth) => top + depth);
  const boards = edges
    .slice(1)
    .flatMap((bottom, row) =>
      steps(-random() * 200, stage.extent[0], 200).map((x) =>
        roundedRect(x, edges[row]!, 200, bottom - edges[row]!, 0),
      ),
    );
  const paint: Brush = (context) => {
    for (const board of boards) fillPolygon(context, board, mixHex(color, "#ffe6c0", random() * 0.2));
  };
  stage.piece(across(stage, top), backing(color, { paint, bump: creases(boards, 5), bumpDepth: 2.2, shadow: false }));
  molding(stage, top - 10, 13, skirting);
}

/** Squares of two colors that grow towards the viewer. */
export function chequeredFloor(stage: Diorama, top: number, pale: string, dark: string): void {
  const rows = [0, 18, 41, 70, 106, 150, 204, 270];
  const corner = (column: number, row: number): Vec => [
    stage.extent[0] / 2 + column * 42 * (1 + rows[row]! / 300),
    top + rows[row]!,
  ];
  const paint: Brush = (context) => {
    for (const row of steps(0, rows.length - 2, 1)) {
      for (const column of steps(-9 + (row % 2), 9, 2)) {
        const far = [corner(column, row), corner(column + 1, row)];
        fillPolygon(context, [...far, corner(column + 1, row + 1), corner(column, row + 1)], dark);
      }
    }
  };
  stage.piece(across(stage, top), backing(pale, { paint, shadow: false }));
  molding(stage, top - 10, 13, INK.white);
}

/** A door, drawer or padded panel with a sewn edge; `knob` is where its button sits. */
export function panel(stage: Diorama, [left, top, right, bottom]: Box, color: string, knob?: Vec): void {
  sewn(stage, slab(left, top, right - left, bottom - top, 10, 0.5), felt(color, 9, { relief: 0.12 }));
  if (knob) button(stage, knob[0], knob[1], 7.5, INK.gold, INK.dark);
}

/** Things stand on `y`. */
export function shelf(stage: Diorama, left: number, right: number, y: number, color: string = INK.wood): void {
  stage.piece(slab(left, y, right - left, 11, 4), felt(color, 7));
}

export function rail(stage: Diorama, left: number, right: number, y: number, color: string = INK.wood): void {
  stage.piece(cord(`${left},${y} ${right},${y}`, 3.8), enamel(color, 6));
  for (const x of [left, right]) stage.piece(ellipse(x, y, 6.8), enamel(INK.gold, 8));
}

/** Turned legs under a table or chest. */
export function legs(stage: Diorama, xs: readonly number[], top: number, floor: number, color: string): void {
  for (const x of xs) stage.piece(cord(`${x},${top},8 ${x},${(top + floor) / 2},7.5 ${x},${floor},5`), enamel(color));
}

/** Seen from a little above: the far edge at the top of the box, the near edge's lip at its bottom. */
export function tabletop(stage: Diorama, [left, top, right, bottom]: Box, color: string): void {
  const lip = bottom - 15;
  const surface = outline(
    `${left + 22},${top}! ${right - 22},${top}! ${right - 2},${lip + 4}! ${left + 2},${lip + 4}!`,
  );
  stage.piece(surface, backing(mixHex(color, "#ffe8c4", 0.3), { puff: 4 }));
  stage.piece(slab(left, lip, right - left, 16, 7), felt(color, 7));
}

/** An oval rug whose rings take the colors from the outside in. */
export function rug(stage: Diorama, [x, y]: Vec, radiusX: number, radiusY: number, colors: readonly string[]): void {
  const paint: Brush = (context) =>
    colors.forEach((color, ring) => {
      const share = 1 - ring * 0.15;
      fillPolygon(context, ellipse(x, y, radiusX * share, radiusY * share), color);
    });
  stage.piece(ellipse(x, y, radiusX, radiusY), felt(colors[0]!, 8, { material: "sherpa", relief: 0.7, paint }));
}

/** The sun's patch from a window of four panes, leaning to the right as it falls. */
export function sunPatch(stage: Diorama, [left, top, right, bottom]: Box, lean: number): void {
  const corner = (u: number, v: number): Vec => [left + (right - left) * u + lean * v, top + (bottom - top) * v];
  for (const u of [0, 0.53]) {
    for (const v of [0, 0.53]) {
      stage.sunbeam([corner(u, v), corner(u + 0.47, v), corner(u + 0.47, v + 0.47), corner(u, v + 0.47)]);
    }
  }
}
