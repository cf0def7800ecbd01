// The hairs of a piece: fuzz on its outline, and a long pile all over it.
import { clamp } from "../../src/shell/numbers";
import type { Gauge } from "./cloth-surface";
import { withDefaults } from "./defaults";
import type { Hair } from "./hair-layer";
import type { LitPatch } from "./lighting";
import type { Material } from "./materials";
import { apply, IDENTITY, invert, type Matrix, multiply, transform } from "./matrix";
import type { Pile, PlushPile } from "./piece";
import { boundsOf, type Vec, walk } from "./points";
import { type Random, seededRandom } from "./random";

/** Short hairs along the outline, in the color of the cloth beside them. */
export function fuzzHairs(patch: LitPatch, cloth: Material, gauge: Gauge, random: Random): Hair[] {
  const pixelAt = (x: number, y: number) =>
    clamp(Math.round(y - patch.y), 0, patch.height - 1) * patch.width +
    clamp(Math.round(x - patch.x), 0, patch.width - 1);
  const isCloth = (pixel: number) => patch.coverage[pixel]! > 0.6;
  const spacing = (0.75 / cloth.fuzzDensity) * gauge.hair;
  const hairs: Hair[] = [];
  for (const [x, y, alongX, alongY] of patch.outlines.flatMap((outline) => walk(outline, spacing, { closed: true }))) {
    const [outX, outY] = [alongY, -alongX];
    const length = cloth.fuzz * gauge.hair * (0.35 + random() * random() * 1.3);
    const lean = (random() - 0.5) * 1.5 * length;
    const brightness = 1 + (random() - 0.35) * 0.22;
    const alpha = 0.35 + 0.5 * random();
    const width = gauge.hair * (0.45 + 0.45 * random());
    const pixel = pixelAt(x - outX * 3.2, y - outY * 3.2);
    // Where several outlines make one piece, their inner edges stay bare.
    if (!isCloth(pixel) || isCloth(pixelAt(x + outX * 3, y + outY * 3))) continue;
    hairs.push({
      rootX: x - outX * 2.5,
      rootY: y - outY * 2.5,
      bendX: x + outX * length * 0.5,
      bendY: y + outY * length * 0.5,
      tipX: x + outX * length * 0.8 + alongX * lean,
      tipY: y + outY * length * 0.8 + alongY * lean,
      width,
      pixel,
      brightness,
      glow: 0,
      alpha,
    });
  }
  return hairs;
}

/** Where a hair of a pile grows, in stage pixels. */
interface Root {
  x: number;
  y: number;
  pixel: number;
  /** Roughly y: lower hairs are drawn first, so that the upper ones lie over them. */
  order: number;
  /** The way its tuft leans, each about -2..2. */
  tuftX: number;
  tuftY: number;
  random: Random;
}

function clothPixelAt(patch: LitPatch, stageX: number, stageY: number): number | undefined {
  const x = Math.floor(stageX - patch.x);
  const y = Math.floor(stageY - patch.y);
  const inside = x >= 0 && y >= 0 && x < patch.width && y < patch.height;
  return inside && patch.coverage[y * patch.width + x]! > 0.5 ? y * patch.width + x : undefined;
}

/** Hairs stand off the surface and are combed one way. */
function grow(patch: LitPatch, roots: Root[], pile: Required<PlushPile>, gauge: Gauge): Hair[] {
  const [a, b, c, d] = multiply(patch.toStage, pile.bone);
  const [combX, combY] = apply([a, b, c, d, 0, 0], [pile.comb[0] / gauge.scale, pile.comb[1] / gauge.scale]);
  roots.sort((one, other) => other.order - one.order);
  return roots.map(({ x, y, pixel, tuftX, tuftY, random }) => {
    const normalX = patch.normalsX[pixel]!;
    const normalY = patch.normalsY[pixel]!;
    const leanX = normalX * 0.9 + combX + (random() - 0.5) * 0.5 + tuftX * pile.clump * 0.3;
    const leanY = normalY * 0.9 + combY + (random() - 0.5) * 0.5 + tuftY * pile.clump * 0.3;
    const lean = Math.sqrt(leanX * leanX + leanY * leanY) || 1;
    const foreshortened = Math.min(1, 0.35 + lean * 0.8);
    const steepness = Math.sqrt(normalX * normalX + normalY * normalY);
    const trimmed = 1 - (1 - pile.edge) * steepness * steepness * steepness;
    const length = pile.length * gauge.scale * (0.55 + 0.7 * random()) * foreshortened * trimmed;
    const curl = (random() - 0.5) * 0.5;
    const dx = (leanX / lean) * length;
    const dy = (leanY / lean) * length;
    return {
      rootX: x,
      rootY: y,
      bendX: x + dx / 2 - dy * curl,
      bendY: y + dy / 2 + dx * curl,
      tipX: x + dx,
      tipY: y + dy,
      pixel,
      brightness: pile.tip + (random() - 0.5) * 2 * pile.vary + tuftX * tuftY * pile.clump * 0.03,
      glow: 1,
      alpha: 0.55 + 0.4 * random(),
      width: pile.width * gauge.hair * (0.6 + 0.7 * random()),
    };
  });
}

const DOWNWARDS: Vec = [0, 0.5];
const COMBED = { comb: DOWNWARDS, tip: 1.05, bone: IDENTITY };
const FUR: Required<PlushPile> = { ...COMBED, length: 8, density: 0.03, width: 0.9, vary: 0.1, clump: 0, edge: 1 };
const PLUSH = { ...FUR, length: 7.5, density: 0.055, width: 0.72, vary: 0.08, clump: 0.9, edge: 0.6 };

/** A pile strewn at random, for things that keep still. */
export function furHairs(patch: LitPatch, style: Pile, gauge: Gauge, random: Random): Hair[] {
  const pile = withDefaults(FUR, style);
  const roots: Root[] = [];
  for (let left = Math.floor(patch.coverage.length * pile.density); left > 0; left--) {
    const x = patch.x + random() * patch.width;
    const y = patch.y + random() * patch.height;
    const pixel = clothPixelAt(patch, x, y);
    if (pixel === undefined) continue;
    const order = y + (random() - 0.5) * 2 * pile.length * gauge.scale;
    roots.push({ x, y, pixel, order, tuftX: 0, tuftY: 0, random });
  }
  return grow(patch, roots, pile, gauge);
}

/** The first and last column and row of a grid in another space that the patch touches. */
function cellsUnder({ x, y, width, height }: LitPatch, toStage: Matrix, cell: number): number[] {
  const corners: Vec[] = [
    [x, y],
    [x + width, y],
    [x + width, y + height],
    [x, y + height],
  ];
  return boundsOf([transform(invert(toStage), corners)]).map((edge) => Math.floor(edge / cell));
}

/** One hair in each cell of a grid that is fixed to the bone; the cell alone decides how the hair looks. */
export function plushHairs(patch: LitPatch, style: PlushPile, gauge: Gauge, seed: number): Hair[] {
  const pile = withDefaults(PLUSH, style);
  const toStage = multiply(patch.toStage, pile.bone);
  const cell = 1 / Math.sqrt(pile.density) / gauge.scale;
  const [firstColumn = 0, firstRow = 0, lastColumn = 0, lastRow = 0] = cellsUnder(patch, toStage, cell);
  const roots: Root[] = [];
  for (let row = firstRow; row <= lastRow; row++) {
    for (let column = firstColumn; column <= lastColumn; column++) {
      const random = seededRandom(seed ^ Math.imul(column, 73856093) ^ Math.imul(row, 19349663));
      const place: Vec = [(column + random()) * cell, (row + random()) * cell];
      const [x, y] = apply(toStage, place);
      const pixel = clothPixelAt(patch, x, y);
      if (pixel === undefined) continue;
      const u = (place[0] * 2.2) / pile.length;
      const v = (place[1] * 2.2) / pile.length;
      const tuftX = Math.sin(u + 1.7 * Math.sin(v * 0.8)) + Math.sin(v * 1.3 - 0.6 * u);
      const tuftY = Math.cos(v * 1.1 + 1.9 * Math.sin(u * 0.7)) + Math.sin(u * 1.2 + 0.5 * v + 2);
      const order = y + (random() - 0.5) * 2 * pile.length * gauge.scale;
      roots.push({ x, y, pixel, order, tuftX, tuftY, random });
    }
  }
  return grow(patch, roots, pile, gauge);
}
