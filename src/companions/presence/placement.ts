import type { Rect, Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { centredOn, centreOf } from "../../shell/window-geometry";

/** Shrinks and moves a rectangle as little as it takes to lie inside the area. */
export function clampToWorkArea(rect: Rect, area: Rect): Rect {
  const width = Math.max(1, Math.min(rect.width, area.width));
  const height = Math.max(1, Math.min(rect.height, area.height));
  return {
    x: clamp(rect.x, area.x, area.x + area.width - width),
    y: clamp(rect.y, area.y, area.y + area.height - height),
    width,
    height,
  };
}

/** A window of another size that stands where `place` stands: centred on it, with the same lower edge. */
export function standingAt(place: Rect, size: Size, area: Rect): Rect {
  const width = Math.min(size.width, area.width);
  const height = Math.min(size.height, area.height);
  const x = Math.round(centreOf(place).x - width / 2);
  return clampToWorkArea({ x, y: Math.round(place.y + place.height - height), width, height }, area);
}

/** A window resized about its centre. One that lay inside the work area stays there, feet and all. */
export function resizedAboutCentre(bounds: Rect, size: Size, area: Rect): Rect {
  const resized = centredOn(centreOf(bounds), size);
  const inside = clampToWorkArea(bounds, area);
  if (inside.x !== bounds.x || inside.y !== bounds.y) return resized;
  return { ...clampToWorkArea(resized, area), ...size };
}
