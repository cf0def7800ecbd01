import type { CharacterProject } from "../../character/project/character-project";
import { templateById } from "../../character/templates/template-catalog";
import type { Rect, Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import { centeredOn, centerOf } from "../../shell/window-geometry";

const DOLL = { x: 76, y: 90, width: 148, height: 255 };
/** Anybody else may be as wide as a pony. */
const ANY_FIGURE = { x: 27, y: 75, width: 246, height: 273 };

/** The part of the pet window that a character takes up at rest, at scale 1. Without a project a doll stands in. */
export function figureInWindow(project: CharacterProject | null): Rect {
  const isTemplate = !project || project.mode === "template-face";
  const species = templateById(project?.templateFace?.templateId).species ?? "human";
  return isTemplate && species === "human" ? DOLL : ANY_FIGURE;
}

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

/** A window of another size that stands where `place` stands: centered on it, with the same lower edge. */
export function standingAt(place: Rect, size: Size, area: Rect): Rect {
  const width = Math.min(size.width, area.width);
  const height = Math.min(size.height, area.height);
  const x = Math.round(centerOf(place).x - width / 2);
  return clampToWorkArea({ x, y: Math.round(place.y + place.height - height), width, height }, area);
}

/** A window resized about its center. One that lay inside the work area stays there, feet and all. */
export function resizedAboutCenter(bounds: Rect, size: Size, area: Rect): Rect {
  const resized = centeredOn(centerOf(bounds), size);
  const inside = clampToWorkArea(bounds, area);
  if (inside.x !== bounds.x || inside.y !== bounds.y) return resized;
  return { ...clampToWorkArea(resized, area), ...size };
}
