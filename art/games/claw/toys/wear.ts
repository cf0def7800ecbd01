// What tells one toy from its twin: scarves, hats, and things pinned on.
import { mixHex } from "../../../../src/shell/color";
import { knit, tassels } from "../../../felt/knitting";
import { shadowed } from "../../../felt/materials";
import { chain, rotation, scaling, translation } from "../../../felt/matrix";
import { stitch } from "../../../felt/needlework";
import { star } from "../../../felt/notions";
import { cord, outline, points, spineOf, sweep, symmetric } from "../../../felt/outlines";
import { dots, fillPolygon } from "../../../felt/patterns";
import type { Brush } from "../../../felt/piece";
import { seam } from "../../../felt/relief";
import { ellipse, starShape } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";

/**
 * Sews clothing and trimmings onto a `Stage`, in the coordinates of the standard toy. Hats,
 * collar, scarf and kerchief have fixed places, while `leaf` takes a point and `strawberry` is
 * drawn around the origin for its caller to move. A part that hides an edge or a joint is drawn
 * after what it hides. `stardust` draws nothing when called: it returns a brush for a piece to
 * run.
 */
export const GOLD = "#f7c64a";
const THREAD = { length: 6, gap: 4.4, width: 2.2, color: "#fff4e0" };

/**
 * Size and angle act around the origin and the move comes last, so the origin lands on (x, y)
 * whatever they are. A leaf's tip at (0, -60), pinned to (20, 76) at size 1.2 without a turn, ends
 * at (20, 4).
 */
export const pinned = (x: number, y: number, size = 1, degrees = 0) =>
  chain(translation(x, y), rotation(degrees), scaling(size));

/** Little stars dyed into the fur, at "x,y x,y …". */
export function stardust(places: string, color = "#fff3c0"): Brush {
  return (context) => {
    // The index sets size and turn: even stars get radius 16, odd ones 11. A place inserted in the
    // middle therefore changes the stars after it.
    for (const [index, [x, y]] of points(places).entries())
      fillPolygon(context, starShape(x, y, index % 2 ? 11 : 16, 5, 0.5, index), color);
  };
}

export function collar(stage: Stage, color: string): void {
  // Band and stitches read the same points, which keeps the seam on the band's middle line.
  const neck = "-96,316 -60,336 0,345 60,336 96,316";
  stage.piece(cord(neck, 12), { color, puff: 10, ...shadowed(0.5, 6, 4) });
  stitch(stage, sweep(neck), THREAD);
}

export function scarf(stage: Stage, color: string, paint?: Brush): void {
  const wool = { color, paint, columns: 4, row: 9 };
  knit(stage, spineOf("-46,342,22 -49,376,23 -55,410,23"), { ...wool, ...shadowed(0.45, 6, 4) });
  tassels(stage, -55, 412, 20, 6, { length: 15, color, thickness: 7 });
  // The loop comes after the hanging end, to cover its start at 342.
  knit(stage, spineOf("-104,316,18 -56,338,23 0,346,24 56,338,23 104,316,18"), {
    ...wool,
    puff: 18,
    ...shadowed(0.5, 7, 4),
  });
}

export function kerchief(stage: Stage, color: string): void {
  stage.piece(symmetric("0,352 92,330! 54,380 12,418 0,422"), {
    color,
    puff: 16,
    paint: dots("#f3fbff", 28, 5.4),
    ...shadowed(0.5, 8, 6),
  });
  stitch(stage, sweep("-74,350 -50,376 0,411 50,376 74,350"), THREAD);
}

/** Grows upward from the point. */
export function leaf(stage: Stage, x: number, y: number, size: number, degrees: number, color = "#5fae55"): void {
  // The root sits at the origin, so a leaf keeps its place when its size or angle changes.
  stage.at(pinned(x, y, size, degrees), () =>
    stage.piece(symmetric("0,-60! 17,-34 14,-10 0,2"), {
      color,
      puff: 12,
      ...shadowed(0.45, 6, 3),
      bump: (context) => seam(context, points("0,0 0,-48"), { width: 3, pucker: 0, depth: 0.5 }),
    }),
  );
}

export function strawberry(stage: Stage): void {
  stage.piece(symmetric("0,-30 26,-30 36,-8 22,26 0,42"), {
    color: "#e8434f",
    puff: 28,
    paint: dots("#ffe9b0", 15, 2.4),
    ...shadowed(0.5, 7, 4),
  });
  for (const degrees of [-105, 105, -50, 50]) leaf(stage, 0, -28, 0.55, degrees);
}

/** A flat cap with a star on it. A patrol cap has a peak; a sailor's has none. */
export function flatCap(stage: Stage, crown: string, band: string, peak?: string): void {
  stage.piece(symmetric("0,18 66,28 108,58 96,92 74,112! 0,106"), { color: crown, puff: 34, ...shadowed(0.5, 9, 6) });
  stage.piece(cord("-78,112 0,104 78,112", 15), { color: band, puff: 12, ...shadowed(0.45, 6, 4) });
  // Without a peak the crown and band stay as they are, and the star follows either way.
  if (peak)
    stage.piece(symmetric("0,114 82,120! 54,146 0,154"), {
      color: peak,
      material: "leather",
      shine: 0.4,
      puff: 14,
      ...shadowed(0.5, 8, 6),
    });
  star(stage, 0, 66, 28, GOLD);
}

export function bobbleHat(stage: Stage, color: string): void {
  stage.piece(symmetric("0,34 64,48 110,92 126,146! 0,124"), {
    color,
    puff: 50,
    paint: dots("#eef7ff", 34, 5),
    ...shadowed(0.5, 9, 5),
  });
  knit(stage, spineOf("-136,158 -76,128 0,118 76,128 136,158", 21), {
    color: mixHex(color, "#ffffff", 0.3),
    columns: 4,
    row: 9,
    ...shadowed(0.5, 7, 5),
  });
  // With its middle at 30 and a radius of 27, the bobble ends at y = 3. A larger one would soon
  // leave the picture on a toy of scale 1.
  stage.piece(ellipse(6, 30, 27), { color: "#fff6ea", material: "sherpa", puff: 26, ...shadowed(0.4, 6, 4) });
}

export function deerstalker(stage: Stage, color: string, paint: Brush, ribbon: string): void {
  stage.piece(symmetric("0,36 74,48 130,94 154,168! 0,146"), {
    color,
    paint,
    puff: 60,
    ...shadowed(0.5, 9, 6),
    bumpDepth: 5,
    bump(context) {
      // The seams start within 9 units of (0, 38), where the knot of radius 11 later hides their
      // ends.
      for (const line of ["0,36 0,150", "8,36 62,84 78,156", "-8,36 -62,84 -78,156"])
        seam(context, sweep(line), { width: 2.6, depth: 0.7 });
    },
  });
  stage.piece(symmetric("0,128 70,134 124,164! 64,172 0,176"), {
    color: mixHex(color, "#ffffff", 0.1),
    puff: 16,
    ...shadowed(0.55, 9, 7),
  });
  stitch(stage, sweep("-92,158 -46,160 0,163 46,160 92,158"), THREAD);
  stage.piece([outline("0,38 -26,14 -46,26 -34,50"), outline("0,38 26,14 46,26 34,50")], {
    color: ribbon,
    puff: 12,
    ...shadowed(0.4, 5),
  });
  // Covers the point where the two loops of the bow meet.
  stage.piece(ellipse(0, 38, 11), { color: ribbon, puff: 10, ...shadowed(0.4, 3, 2) });
}
