import type { SKRSContext2D } from "@napi-rs/canvas";
import { withAlpha } from "../../src/shell/color";
import { TAU } from "../../src/shell/numbers";
import { cycle, points, steps } from "./outlines";
import { tracePath } from "./paint";
import type { Brush } from "./piece";
import type { Box, Line } from "./points";

/** Patterns cover this area, so that they serve a wall as well as a prop drawn around its own origin. */
const BOLT: Box = [-300, -300, 720, 720];

export function fillPolygon(context: SKRSContext2D, polygon: Line, color: string): void {
  context.fillStyle = color;
  tracePath(context, polygon, true);
  context.fill();
}

export function fillDisc(context: SKRSContext2D, x: number, y: number, radius: number, color: string): void {
  context.fillStyle = color;
  context.beginPath();
  context.arc(x, y, radius, 0, TAU);
  context.fill();
}

/** A lattice whose odd rows stand half a step aside. */
function lattice(gap: number, [left, top, right, bottom]: Box, visit: (x: number, y: number) => void): void {
  steps(top, bottom, gap * 0.87).forEach((y, row) => {
    for (const x of steps(left + ((row % 2) * gap) / 2, right, gap)) visit(x, y);
  });
}

// Prints, for a piece's `paint`.

export function dots(color: string, gap = 18, radius = 3): Brush {
  const area: Box = gap < 14 ? [-150, -150, 150, 150] : BOLT;
  return (context) => lattice(gap, area, (x, y) => fillDisc(context, x, y, radius, color));
}

export function stripes(color: string, gap = 14, width = gap / 2): Brush {
  return (context) => {
    context.fillStyle = color;
    for (const x of steps(BOLT[0], BOLT[2], gap)) context.fillRect(x, BOLT[1], width, BOLT[3] - BOLT[1]);
  };
}

/** Level stripes, each starting at one of `tops`. */
export function bands(color: string, tops: readonly number[], height: number): Brush {
  return (context) => {
    context.fillStyle = color;
    for (const top of tops) context.fillRect(BOLT[0], top, BOLT[2] - BOLT[0], height);
  };
}

export function gingham(color: string, square = 10): Brush {
  const half = withAlpha(color, 0.5);
  return layered(stripes(half, square * 2), bands(half, steps(BOLT[1], BOLT[3], square * 2), square));
}

export function lozenges(color: string, gap = 18, radius = 4): Brush {
  const corners = (x: number, y: number) =>
    points(`${x},${y - radius} ${x + radius},${y} ${x},${y + radius} ${x - radius},${y}`);
  return (context) => lattice(gap, BOLT, (x, y) => fillPolygon(context, corners(x, y), color));
}

export function blossoms(petal: string, middle: string, gap = 44, radius = 3.2): Brush {
  return (context) =>
    lattice(gap, BOLT, (x, y) => {
      for (const angle of steps(0, TAU * 0.8, TAU / 5)) {
        fillDisc(context, x + Math.sin(angle) * radius, y - Math.cos(angle) * radius, radius * 0.72, petal);
      }
      fillDisc(context, x, y, radius * 0.6, middle);
    });
}

/** Colors that run into each other between two heights. */
export function ombre(colors: readonly string[], top: number, bottom: number): Brush {
  return (context) => {
    const gradient = context.createLinearGradient(0, top, 0, bottom);
    for (const [index, color] of colors.entries()) gradient.addColorStop(index / (colors.length - 1), color);
    context.fillStyle = gradient;
    context.fillRect(BOLT[0], BOLT[1], BOLT[2] - BOLT[0], BOLT[3] - BOLT[1]);
  };
}

/** Wedges that meet in one point, as on a ball or a parasol; angles in degrees. */
export function wedges(colors: readonly string[], x: number, y: number, width: number, from = 0): Brush {
  return (context) =>
    steps(from, from + 360 - width, width).forEach((angle, index) => {
      context.fillStyle = cycle(colors, index);
      context.beginPath();
      context.moveTo(x, y);
      context.arc(x, y, 900, (angle * TAU) / 360, ((angle + width + 0.5) * TAU) / 360);
      context.fill();
    });
}

export function layered(...brushes: Brush[]): Brush {
  return (context) => {
    for (const brush of brushes) brush(context);
  };
}

// Relief, for a piece's `bump`.

/** Soft valleys along the lines. */
export function creases(lines: readonly Line[], width = 6): Brush {
  return (context) => {
    context.lineCap = "round";
    for (const [index, share] of [1, 0.66, 0.37, 0.2].entries()) {
      context.strokeStyle = `rgba(0, 0, 0, ${0.09 * 1.75 ** index})`;
      context.lineWidth = width * share;
      for (const line of lines) {
        tracePath(context, line, false);
        context.stroke();
      }
    }
  };
}

/** The joints between tiles; with `bond`, every other row is shifted like bricks. */
export function joints([left, top, right, bottom]: Box, width: number, height = width, bond = false): Brush {
  const lines = steps(top, bottom, height).flatMap((y, row) => [
    points(`${left},${y} ${right},${y}`),
    ...steps(left + (bond && row % 2 ? width / 2 : 0), right, width).map((x) => points(`${x},${y} ${x},${y + height}`)),
  ]);
  return creases(lines);
}

const grey = (level: number) => `rgb(${level}, ${level}, ${level})`;

/** Upright padded rolls, `width` apart: a channelled sofa, the pleats of a curtain. */
export function channels(left: number, right: number, width: number): Brush {
  return (context) => {
    for (const x of steps(left, right, width)) {
      const roll = context.createLinearGradient(x, 0, x + width, 0);
      for (const along of steps(0, 1, 0.1)) {
        roll.addColorStop(Math.min(1, along), grey(Math.round(40 + 138 * Math.abs(Math.sin(along * Math.PI)) ** 0.8)));
      }
      context.fillStyle = roll;
      context.fillRect(x, BOLT[1], width + 0.6, BOLT[3] - BOLT[1]);
    }
  };
}

/** Button tufting: the cloth swells in diamonds between buttons, one of which sits at (x, y). */
export function tufting(x: number, y: number, gapX: number, gapY: number): Brush {
  return (context) => {
    const swell = context.createRadialGradient(0, 0, 0, 0, 0, 1);
    for (const [index, level] of [205, 202, 190, 158, 100, 20].entries()) swell.addColorStop(index / 5, grey(level));
    for (const row of steps(-2, 6, 1)) {
      for (const column of steps(-5, 5, 1)) {
        context.save();
        context.translate(x + (column + (row & 1 ? 1 : 0.5)) * gapX, y + row * gapY);
        context.scale(gapX / 2, gapY);
        context.fillStyle = swell;
        tracePath(context, points("-1.01,0 0,-1.01 1.01,0 0,1.01"), true);
        context.fill();
        context.restore();
      }
    }
  };
}
