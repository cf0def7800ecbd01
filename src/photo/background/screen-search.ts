// Where a picture shows nothing but its screen.

import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import { clamp } from "../../shell/numbers";
import { FIGURE, type KeyMemory, SCREEN } from "./key-memory";
import { distinctness, isInFold, isPaleGlass, leadOf } from "./screen-colors";

/** Light and shadow change a screen by no more than this over two pixels; a shadow, which leaves its hue, by the second. */
export const MOST_CHANGE = 12;
const MOST_SHADING = 60;
/** The negative of a shadow doesn't leave its hue. */
const MOST_NEGATIVE_CHANGE = 16;
/** Noise changes a screen by up to so many times its usual change. What changes by more than the second isn't a screen. */
const [NOISE_RANGE, MOST_NOISE] = [6, 24];
/** How dark a shadow may be, and how pale a light, out of the screen's usual green and its usual purity. */
const [DARKEST, PALEST] = [0.25, 0.5];
/** A screen spreads only where a patch's surroundings are even, too, so that it doesn't enter clothes through a soft edge. */
const [EVEN, EVEN_AROUND, SPREADING, LAST] = [1, 2, 3, 4];
/** How much of each patch's color goes into that which is followed along the border. */
const STEADINESS = 1 / 8;

/** Whatever has less screen than this stands before something else, such as a lawn. */
const LEAST_SCREEN = 0.05;

/** Spreads from the border over whatever changes only gradually. Returns whether that is enough for a screen. */
export function findScreen(
  { data, width }: Pixels,
  [red, green, blue]: Rgb,
  isNegative: boolean,
  memory: KeyMemory,
): boolean {
  const { patches, columns, rows, queue, unit } = memory;
  patches.fill(0);
  const leastChange = isNegative ? MOST_NEGATIVE_CHANGE : MOST_CHANGE;
  const mostChange = clamp(NOISE_RANGE * noiseOf(data, memory), leastChange, MOST_NOISE);
  const leastPurity = ((isNegative ? DARKEST : PALEST) * leadOf(red, green, blue)) / green;
  const leastGreen = DARKEST * green;
  const redShare = red / green;
  const blueShare = blue / green;
  const step = 4 * unit;
  const row = step * width;
  for (let y = 0, patch = 0; y < rows; y++) {
    for (let x = 0, at = 4 * (2 * y + 1) * unit * width + step; x < columns; x++, patch++, at += 2 * step) {
      const r = data[at]!;
      const g = data[at + 1]!;
      const b = data[at + 2]!;
      if (g < leastGreen || leadOf(r, g, b) < leastPurity * g) continue;
      const noise = 0.03 * g + 4;
      const isShade = Math.abs(r - redShare * g) <= noise && Math.abs(b - blueShare * g) <= noise;
      const most = isShade ? MOST_SHADING : mostChange;
      const across = data[at + 1 - step]! - data[at + 1 + step]!;
      const down = data[at + 1 - row]! - data[at + 1 + row]!;
      if (Math.abs(across) > most || Math.abs(down) > most) continue;
      // A shadow takes its share of the screen's red and blue, too.
      if (Math.abs(data[at - step]! - data[at + step]! - redShare * across) > mostChange) continue;
      if (Math.abs(data[at - row]! - data[at + row]! - redShare * down) > mostChange) continue;
      if (Math.abs(data[at + 2 - step]! - data[at + 2 + step]! - blueShare * across) > mostChange) continue;
      if (Math.abs(data[at + 2 - row]! - data[at + 2 + row]! - blueShare * down) > mostChange) continue;
      patches[patch] = EVEN;
    }
  }

  for (let y = 1; y < rows - 1; y++) {
    for (let x = 1, patch = y * columns + 1; x < columns - 1; x++, patch++)
      if (patches[patch] !== 0 && isEvenAround(patch, memory)) patches[patch] = EVEN_AROUND;
  }
  let end = findStarts(data, isNegative, memory);
  for (let index = 0; index < end; index++) {
    const patch = queue[index]!;
    if (patches[patch] === LAST) continue;
    end = reach(patch - 1, end, memory);
    end = reach(patch + 1, end, memory);
    end = reach(patch - columns, end, memory);
    end = reach(patch + columns, end, memory);
  }
  if (end < LEAST_SCREEN * patches.length) return false;
  markScreen(end, memory);
  return true;
}

/**
 * Queues the patches at the border that have the screen's own color, which clothes that reach it don't. It follows that color
 * from the left and from the right side, whose light may differ, up and down and along the other edges.
 */
function findStarts(data: Uint8ClampedArray, isNegative: boolean, memory: KeyMemory): number {
  const isInOtherLight = isNegative ? isPaleGlass : isInFold;
  const { patches, columns, rows, queue, width, unit } = memory;
  const line = (first: number, step: number, length: number) =>
    Array.from({ length }, (_, index) => first + index * step);
  const placeOf = (patch: number) => 4 * unit * ((2 * ((patch / columns) | 0) + 1) * width + 2 * (patch % columns) + 1);
  const top = line(columns + 1, 1, columns - 2);
  const bottom = line((rows - 2) * columns + 1, 1, columns - 2);
  let end = 0;
  for (const column of [1, columns - 2]) {
    const side = line(columns + column, columns, rows - 2);
    const places = side.filter((patch) => patches[patch]! >= EVEN_AROUND).map(placeOf);
    const median = (channel: number) =>
      Uint8Array.from(places, (at) => data[at + channel]!).sort()[places.length >> 1]!;
    const usual = { red: median(0), green: median(1), blue: median(2) };
    const follow = (path: number[]) => {
      const screen = { ...usual };
      for (const patch of path) {
        if (patches[patch]! < EVEN_AROUND) continue;
        const at = placeOf(patch);
        const isOther = distinctness(screen, data[at]!, data[at + 1]!, data[at + 2]!) > 0;
        // The sides may also show the floor, which has the same hue in another light.
        const isAtSide = patch % columns === column;
        if (isOther && !(isAtSide && isInOtherLight(screen, data[at]!, data[at + 1]!, data[at + 2]!))) continue;
        const share = isOther ? 1 : STEADINESS;
        screen.red += share * (data[at]! - screen.red);
        screen.green += share * (data[at + 1]! - screen.green);
        screen.blue += share * (data[at + 2]! - screen.blue);
        if (patches[patch] === SPREADING) continue;
        patches[patch] = SPREADING;
        queue[end++] = patch;
      }
    };
    const start = side.findIndex((patch) => {
      const at = placeOf(patch);
      return distinctness(usual, data[at]!, data[at + 1]!, data[at + 2]!) === 0;
    });
    if (start === -1) continue;
    follow([...side.slice(start), ...(column === 1 ? bottom : bottom.toReversed())]);
    follow([...side.slice(0, start + 1).reverse(), ...(column === 1 ? top : top.toReversed())]);
  }
  return end;
}

/** By how much the green beside the picture's upper edge usually changes over two units. */
function noiseOf(data: Uint8ClampedArray, memory: KeyMemory): number {
  const { width, unit } = memory;
  const changes = Uint8Array.from({ length: width - 2 * unit }, (_, x) => {
    const at = 4 * (unit * width + x) + 1;
    return Math.abs(data[at]! - data[at + 8 * unit]!);
  });
  return changes.sort()[changes.length >> 1]!;
}

function isEvenAround(patch: number, memory: KeyMemory): boolean {
  const { patches, columns } = memory;
  const above = patch - columns;
  const below = patch + columns;
  return (
    patches[patch - 1] !== 0 &&
    patches[patch + 1] !== 0 &&
    patches[above - 1] !== 0 &&
    patches[above] !== 0 &&
    patches[above + 1] !== 0 &&
    patches[below - 1] !== 0 &&
    patches[below] !== 0 &&
    patches[below + 1] !== 0
  );
}

function reach(patch: number, end: number, memory: KeyMemory): number {
  const { patches, queue } = memory;
  const level = patches[patch]!;
  if (level !== EVEN && level !== EVEN_AROUND) return end;
  patches[patch] = level === EVEN ? LAST : SPREADING;
  queue[end] = patch;
  return end + 1;
}

function markScreen(end: number, memory: KeyMemory): void {
  const { kinds, columns, rows, queue, width, unit } = memory;
  kinds.fill(FIGURE);
  const side = 2 * unit;
  for (let index = 0; index < end; index++) {
    const patch = queue[index]!;
    const start = side * (((patch / columns) | 0) * width + (patch % columns));
    for (let row = 0, pixel = start; row < side; row++, pixel += width)
      for (let column = 0; column < side; column++) kinds[pixel + column] = SCREEN;
  }
  // What is left for no whole patch, on the right and below, goes on as what is beside it.
  for (let y = 0; y < side * rows; y++)
    for (let pixel = y * width + side * columns; pixel < (y + 1) * width; pixel++)
      if (kinds[pixel - 1] === SCREEN) kinds[pixel] = SCREEN;
  for (let pixel = side * rows * width; pixel < kinds.length; pixel++)
    if (kinds[pixel - width] === SCREEN) kinds[pixel] = SCREEN;
}
