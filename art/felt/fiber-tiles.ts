// The textures of the cloths: seamless height maps with mean 0 and deviation 1, made of thousands of strokes.
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { SKRSContext2D } from "@napi-rs/canvas";
import { clamp, TAU } from "../../src/shell/numbers";
import { blank, pixelsOf, release } from "./pictures";
import { type Random, seededRandom } from "./random";

/** A power of two, so that a bit mask wraps round. */
export const TILE_SIZE = 1024;
/** Marks nearer than this to an edge are drawn again beyond the opposite one. */
const WRAP_MARGIN = 90;

/** Picks one mark's look; what it returns draws that mark around the origin. */
type Mark = (random: Random) => (context: SKRSContext2D) => void;

const grey = (level: number, alpha: number) => `rgba(${level},${level},${level},${alpha})`;

interface HairLook {
  length: number;
  width: number;
  /** How far directions stray from the vertical, in radians; without it they are all equally likely. */
  scatter?: number;
  /**
   * Sideways pull as a share of half the length. The control point strays by at most `curl` ×
   * half, and the curve itself bows only half as far.
   */
  curl: number;
  greys?: [darkest: number, lightest: number];
}

/**
 * The outer function draws all the random numbers, so the returned one repeats the very same hair
 * for each wrapped copy; picking anything while drawing would break the seams. A `scatter` of 0.5
 * allows 0.25 radians to either side of the vertical, and a `length` of 46 gives hairs from 23 to
 * 69.
 */
function hairs({ length, width, scatter, curl, greys: [darkest, lightest] = [40, 225] }: HairLook): Mark {
  return (random) => {
    const direction = scatter === undefined ? random() * TAU : Math.PI / 2 + (random() - 0.5) * scatter;
    const half = (length * (0.5 + random())) / 2;
    const bend = (random() - 0.5) * curl * half * 2;
    const level = Math.floor(darkest + (lightest - darkest) * random());
    const lineWidth = width * (0.6 + 0.8 * random());
    const color = grey(level, 0.25 + 0.5 * random());
    const [dx, dy] = [Math.cos(direction), Math.sin(direction)];
    return (context) => {
      context.strokeStyle = color;
      context.lineWidth = lineWidth;
      context.beginPath();
      context.moveTo(-dx * half, -dy * half);
      context.quadraticCurveTo(-dy * bend, dx * bend, dx * half, dy * half);
      context.stroke();
    };
  };
}

/**
 * Painted in this order, largest first, so that each smaller, lighter disc lies on the one before.
 * At level 200 the outermost is grey 68 and the innermost about 234: the loop rises towards its
 * center.
 */
const LOOP_RINGS = [
  { size: 1.25, alpha: 0.22 },
  { size: 1, alpha: 0.3 },
  { size: 0.72, alpha: 0.35 },
  { size: 0.42, alpha: 0.4 },
];

const loops: Mark = (random) => {
  const radius = 6 + random() * 7;
  const level = Math.floor(110 + random() * 130);
  return (context) => {
    for (const { size, alpha } of LOOP_RINGS) {
      context.fillStyle = grey(Math.floor(level * (1.5 - size) + 18), alpha);
      context.beginPath();
      context.arc(0, 0, radius * size, 0, TAU);
      context.fill();
    }
    context.strokeStyle = grey(60, 0.22);
    context.lineWidth = 1.6;
    context.beginPath();
    context.arc(0, 0, radius * 0.62, 1, 4.4);
    context.stroke();
  };
};

const FIBERS = {
  felt: { seed: 3, count: 90_000, mark: hairs({ length: 15, width: 1.5, curl: 1.3 }) },
  comb: { seed: 5, count: 36_000, mark: hairs({ length: 46, width: 2, scatter: 0.5, curl: 0.25 }) },
  minky: { seed: 7, count: 52_000, mark: hairs({ length: 15, width: 2.6, scatter: 1.3, curl: 0.5 }) },
  boucle: { seed: 9, count: 9000, mark: loops },
  satin: {
    seed: 11,
    count: 9000,
    mark: hairs({ length: 150, width: 3.2, scatter: 0.03, curl: 0.02, greys: [60, 200] }),
  },
};

export type FiberName = keyof typeof FIBERS;

/**
 * The place itself and, near an edge, its twin a tile away: 30 gives [30, 1054], 1000 gives [1000,
 * -24], 500 just [500]. A mark in a corner is drawn four times.
 */
function copiesOf(place: number): number[] {
  if (place < WRAP_MARGIN) return [place, place + TILE_SIZE];
  return place > TILE_SIZE - WRAP_MARGIN ? [place, place - TILE_SIZE] : [place];
}

function weave(name: FiberName): Float32Array {
  const { seed, count, mark } = FIBERS[name];
  const random = seededRandom(seed);
  const context = blank(TILE_SIZE, TILE_SIZE);
  context.fillStyle = "#808080";
  context.fillRect(0, 0, TILE_SIZE, TILE_SIZE);
  context.lineCap = "round";
  for (let index = 0; index < count; index++) {
    // Place and look come from one seeded stream, so an added or reordered draw changes the whole
    // tile.
    const [columns, rows] = [copiesOf(random() * TILE_SIZE), copiesOf(random() * TILE_SIZE)];
    const draw = mark(random);
    for (const x of columns) {
      for (const y of rows) {
        context.setTransform(1, 0, 0, 1, x, y);
        draw(context);
      }
    }
  }
  const pixels = pixelsOf(context.canvas);
  release(context.canvas);
  // Ground and marks are all grey, so the red channel alone gives the level.
  return standardised(new Float32Array(TILE_SIZE ** 2).map((_, index) => pixels[index * 4]!));
}

function standardised(levels: Float32Array): Float32Array {
  const mean = levels.reduce((sum, level) => sum + level, 0) / levels.length;
  const deviation = Math.sqrt(levels.reduce((sum, level) => sum + (level - mean) ** 2, 0) / levels.length);
  // Clipping comes last and tames rare extremes; it leaves the mean and deviation only nearly 0
  // and 1.
  return levels.map((level) => clamp((level - mean) / deviation, -2.5, 2.5));
}

const CACHE = join(import.meta.dirname, "../../node_modules/.cache/fiber-tiles");

/** Weaving takes about a second a tile, which every short-lived worker would spend anew. */
function wovenOnce(name: FiberName): Float32Array {
  // The name holds a hash of this source, so any edit here, even to a comment, weaves the tiles
  // anew.
  const recipe = createHash("sha256").update(readFileSync(import.meta.filename));
  const file = join(CACHE, `${name}-${recipe.digest("hex").slice(0, 12)}`);
  // A Buffer can be a view into a larger pool; the copy has a buffer of its own that starts at the
  // first float.
  if (existsSync(file)) return new Float32Array(new Uint8Array(readFileSync(file)).buffer);
  const tile = weave(name);
  mkdirSync(CACHE, { recursive: true });
  // Written under a name of the process's own and then renamed, so that another process never
  // reads a half-written tile.
  writeFileSync(`${file}.${process.pid}`, tile);
  renameSync(`${file}.${process.pid}`, file);
  return tile;
}

const woven: Partial<Record<FiberName, Float32Array>> = {};

export function fiberTile(name: FiberName): Float32Array {
  // Later calls in the same process get the same array, so callers must not write to it.
  woven[name] ??= wovenOnce(name);
  return woven[name];
}
