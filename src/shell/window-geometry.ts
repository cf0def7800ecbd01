import type { Point, Rect, Size } from "./geometry";
import { clamp } from "./numbers";

export const PET_BASE_WIDTH = 300;
export const PET_BASE_HEIGHT = 350;
export const PET_SCALE_MIN = 0.45;
export const PET_SCALE_MAX = 2;

/** Pixels between the pet window and the bottom of the work area. */
const FLOOR_MARGIN = 30;
/** Pixels between the pet window and a window placed beside it. */
const NEIGHBOR_GAP = 14;
/** Pixels that task bars, docks and menu bars may take between the work areas of two displays. */
const WIDEST_BAR = 160;

/** The scale to two decimals, or null when it is no number in range. */
export function normalizePetScale(value: unknown): number | null {
  if (typeof value !== "number") return null;
  const scale = Math.round(value * 100) / 100;
  return scale >= PET_SCALE_MIN && scale <= PET_SCALE_MAX ? scale : null;
}

export function petWindowSize(scale: number): Size {
  return { width: Math.round(PET_BASE_WIDTH * scale), height: Math.round(PET_BASE_HEIGHT * scale) };
}

export const centerOf = (rect: Rect): Point => ({ x: rect.x + rect.width / 2, y: rect.y + rect.height / 2 });

export function centeredOn({ x, y }: Point, { width, height }: Size): Rect {
  return { x: Math.round(x - width / 2), y: Math.round(y - height / 2), width, height };
}

export function rectContains(rect: Rect, { x, y }: Point): boolean {
  return x >= rect.x && x < rect.x + rect.width && y >= rect.y && y < rect.y + rect.height;
}

/** 0 inside it. */
export function distanceToRect({ x, y, width, height }: Rect, point: Point): number {
  return Math.hypot(Math.max(x - point.x, 0, point.x - x - width), Math.max(y - point.y, 0, point.y - y - height));
}

/** The window, moved as little as it takes for all of `part` to lie inside the area. `part` is relative to the window. */
export function withPartInside<Bounds extends Rect>(bounds: Bounds, part: Rect, area: Rect): Bounds {
  const from = { x: area.x - part.x, y: area.y - part.y };
  return {
    ...bounds,
    x: Math.floor(clamp(bounds.x, from.x, Math.max(from.x, from.x + area.width - part.width))),
    y: Math.floor(clamp(bounds.y, from.y, Math.max(from.y, from.y + area.height - part.height))),
  };
}

/**
 * What is left of a step when the window's leading side may not stray further from the work areas. Each axis counts by
 * itself, so that it slides along an edge, and a task bar between two displays is no edge.
 */
export function stepWithinDesktop(bounds: Rect, step: Point, workAreas: readonly Rect[]): Point {
  const center = centerOf(bounds);
  const taken = (axis: "x" | "y", side: number) => {
    const strayAfter = (pixels: number) => {
      const front = { ...center, [axis]: center[axis] + Math.sign(step[axis]) * (side / 2 + pixels) };
      return Math.min(...workAreas.map((area) => distanceToRect(area, front)));
    };
    return strayAfter(Math.abs(step[axis])) <= strayAfter(0) || strayAfter(WIDEST_BAR) === 0 ? step[axis] : 0;
  };
  return { x: taken("x", bounds.width), y: taken("y", bounds.height) };
}

/**
 * On a display with a fractional scale a window reports its place up to a pixel off, which would add up over the steps
 * of a walk or a drag. So the place that it was `sentTo` counts, unless something else has moved it since.
 */
export function exactPlace(reported: Point, sentTo: Point | null): Point {
  return sentTo && Math.abs(reported.x - sentTo.x) <= 1 && Math.abs(reported.y - sentTo.y) <= 1 ? sentTo : reported;
}

/** Where the pet stands at first and after its display has gone: at the bottom center of a work area. */
export function petHomeBounds({ width, height }: Size, workArea: Rect): Rect {
  return {
    x: workArea.x + Math.max(0, Math.floor((workArea.width - width) / 2)),
    y: workArea.y + Math.max(0, workArea.height - height - FLOOR_MARGIN),
    width,
    height,
  };
}

interface Neighbor extends Size {
  /** How narrow it may become so that the pet does not stand before it. */
  minWidth?: number;
}

/**
 * To the right of the pet where there is room, else to the side that has more of it, with the lower edges in line. No
 * higher than the work area.
 */
export function boundsBesidePet({ width: wanted, minWidth = wanted, ...size }: Neighbor, pet: Rect, area: Rect): Rect {
  const [leftEnd, rightStart] = [pet.x - NEIGHBOR_GAP, pet.x + pet.width + NEIGHBOR_GAP];
  const [roomLeft, roomRight] = [leftEnd - area.x, area.x + area.width - rightStart];
  const isRight = roomRight >= wanted || roomRight > roomLeft;
  const width = clamp(isRight ? roomRight : roomLeft, minWidth, wanted);
  const height = Math.min(size.height, area.height);
  return {
    x: isRight ? Math.min(rightStart, area.x + area.width - width) : Math.max(area.x, leftEnd - width),
    y: clamp(pet.y + pet.height - height, area.y, area.y + area.height - height),
    width,
    height,
  };
}

/** Both side by side in the middle of the work area, with the pet on the right. */
export function boundsInARow(window: Neighbor, pet: Size, workArea: Rect): { window: Rect; pet: Rect } {
  const row = Math.min(window.width + NEIGHBOR_GAP + pet.width, workArea.width);
  const x = workArea.x + Math.floor((workArea.width - row) / 2);
  const petBounds = { ...petHomeBounds(pet, workArea), x: x + row - pet.width };
  return { window: boundsBesidePet(window, petBounds, { ...workArea, x, width: row }), pet: petBounds };
}

export interface WindowSizes extends Size {
  minWidth?: number;
  minHeight?: number;
}

/** In the middle of the work area, with no size larger than it: what lies beyond could not be reached. */
export function openingBounds({ width, height, minWidth = 0, minHeight = 0 }: WindowSizes, area: Rect) {
  const size = { width: Math.min(width, area.width), height: Math.min(height, area.height) };
  return {
    ...centeredOn(centerOf(area), size),
    minWidth: Math.min(minWidth, area.width),
    minHeight: Math.min(minHeight, area.height),
  };
}

export function importWindowSize(workArea: Size): Size {
  return { width: clamp(workArea.width - 64, 860, 1280), height: clamp(workArea.height - 64, 680, 900) };
}
