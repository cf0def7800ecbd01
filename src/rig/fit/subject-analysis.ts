// A quick guess from the outline alone: where the subject is, what it is and how it stands.
import type { Rect } from "../../shell/geometry";
import type { Pixels } from "../pixels";
import type { RigSpecies } from "../species";
import { INVISIBLE_ALPHA, measureAlphaStats } from "./alpha-stats";
import {
  type CellBox,
  isCellSet,
  isNearAnyColor,
  maskBoundingBox,
  removeIsolatedMaskCells,
  type SubjectMask,
  sampleBorderColors,
  setCells,
} from "./subject-mask";

export type SubjectPose = "standing" | "sitting" | "halfBody" | "horizontal" | "diagonal";

export interface PhotoSubjectAnalysis {
  /** In fractions of the picture. */
  region: Rect;
  species: RigSpecies;
  pose: SubjectPose;
  confidence: number;
}

/**
 * Distance in RGB below which a cell counts as background.
 */
const BACKGROUND_TOLERANCE = 30;

export function defaultSubjectAnalysis(): PhotoSubjectAnalysis {
  return {
    region: { x: 0, y: 0, width: 1, height: 1 },
    species: "human",
    pose: "standing",
    confidence: 0.3,
  };
}

/**
 * The tests run in order, so a wide outline is horizontal wherever its weight lies. A bust with
 * aspect 0.68, center 0.36 and height 0.53 passes the first two tests and is a half body.
 */
export function guessSubjectPose(aspect: number, verticalCenter: number, heightFraction: number): SubjectPose {
  if (aspect > 1.2) return "horizontal";
  if (aspect > 0.9 && aspect < 1.2 && verticalCenter > 0.55) return "diagonal";
  if (heightFraction < 0.6 && verticalCenter < 0.45) return "halfBody";
  return verticalCenter > 0.6 && aspect > 0.6 ? "sitting" : "standing";
}

/**
 * Goes from the widest outlines to the narrowest, so that each later test can rely on the aspects
 * already ruled out. Human is what remains when no other shape fits.
 */
export function guessSubjectSpecies(aspect: number, symmetry: number, mask: SubjectMask, box: CellBox): RigSpecies {
  const cells = setCells(mask, box);
  const rowAt = (share: number) => box.minY + Math.floor(share * (box.maxY - box.minY));
  const cellsOfRow = (row: number) => cells.filter(({ y }) => y === row);
  // The widest distance between the outer cells of a row, gaps included, with the row at `to` left
  // out. It relies on `setCells` listing cells from left to right; an empty row counts as 0.
  const widestSpan = (from: number, to: number) => {
    const rows = Array.from({ length: rowAt(to) - rowAt(from) }, (_, index) => cellsOfRow(rowAt(from) + index));
    return Math.max(0, ...rows.map((row) => (row.at(-1)?.x ?? 0) - (row[0]?.x ?? 0)));
  };

  if (aspect > 3) return "snake";
  if (aspect > 1.3) {
    // A fish is much thicker in the middle than near its top: 120 cells against 30 passes, as 1.4
    // × 30 is 42.
    const bulges = cellsOfRow(rowAt(0.5)).length > 1.4 * cellsOfRow(rowAt(0.2)).length;
    return aspect > 1.8 && bulges ? "fish" : "quadruped";
  }
  // Ears make the top quarter less than half as wide as the body: a span of 9 against 49 passes.
  const hasLongEars = widestSpan(0, 0.25) < 0.5 * widestSpan(0.3, 0.6);
  if (hasLongEars && symmetry > 0.6 && aspect < 0.8) return "rabbit";
  const middleColumn = cells.filter(({ x }) => x === Math.floor((box.minX + box.maxX) / 2));
  const hasSpreadWings = cellsOfRow(rowAt(0.35)).length > 0.8 * middleColumn.length;
  return hasSpreadWings && aspect > 0.8 && aspect < 1.3 ? "bird" : "human";
}

function findSubject(thumbnail: Pixels): SubjectMask {
  const { data, width, height } = thumbnail;
  // With an empty list no color counts as background, so alpha alone decides.
  const background = measureAlphaStats(thumbnail).hasMeaningfulAlpha ? [] : sampleBorderColors(thumbnail);
  const cells = Array.from({ length: width * height }, (_, pixel) => {
    const [red = 0, green = 0, blue = 0, alpha = 0] = data.subarray(pixel * 4, pixel * 4 + 4);
    return alpha > INVISIBLE_ALPHA && !isNearAnyColor(red, green, blue, background, BACKGROUND_TOLERANCE);
  });
  const cleaned = removeIsolatedMaskCells({ width, height, cells });
  // Cleaning can erase a thin subject entirely, such as a line one cell wide, where no cell has
  // three neighbors; then the raw mask is kept.
  return cleaned.cells.includes(true) ? cleaned : { width, height, cells };
}

/**
 * Widens the box by about 4% of its width and 2% of its height on each side, rounded up, without
 * leaving the thumbnail.
 */
function withMargin({ minX, minY, maxX, maxY }: CellBox, { width, height }: SubjectMask): CellBox {
  const marginX = Math.ceil((maxX - minX) * 0.04);
  const marginY = Math.ceil((maxY - minY) * 0.02);
  return {
    minX: Math.max(0, minX - marginX),
    minY: Math.max(0, minY - marginY),
    maxX: Math.min(width - 1, maxX + marginX),
    maxY: Math.min(height - 1, maxY + marginY),
  };
}

/** Returns how much of the subject has a mirror image across the box's middle, 0..1. */
function measureSymmetry(mask: SubjectMask, { minX, minY, maxX, maxY }: CellBox): number {
  // The middle column is its own mirror image and is not counted.
  const middle = Math.floor((minX + maxX) / 2);
  let either = 0;
  let both = 0;
  for (let y = minY; y <= maxY; y++) {
    for (let offset = 1; offset <= middle - minX; offset++) {
      const left = isCellSet(mask, middle - offset, y);
      const right = isCellSet(mask, middle + offset, y);
      if (left || right) either++;
      if (left && right) both++;
    }
  }
  // Without a pair to compare, the answer is neutral, which is too low for a rabbit.
  return either === 0 ? 0.5 : both / either;
}

export function analyzeThumbnail(thumbnail: Pixels): PhotoSubjectAnalysis {
  const mask = findSubject(thumbnail);
  const tight = maskBoundingBox(mask);
  // An empty mask ends here, so the mean row below never divides by zero.
  if (!tight) return defaultSubjectAnalysis();

  // Aspect, center and confidence all refer to the box with its margin, not to the tight one.
  const box = withMargin(tight, mask);
  const width = box.maxX - box.minX + 1;
  const height = box.maxY - box.minY + 1;
  const cells = setCells(mask);
  const aspectRatio = width / height;
  /** The subject's mean row, 0 at the region's top and 1 at its bottom. */
  const verticalCenter = (cells.reduce((sum, { y }) => sum + y, 0) / cells.length - box.minY) / height;
  // The region is scaled to fractions so that it holds for the full picture too. Confidence grows
  // with how much of the box is filled and reaches 1 at two thirds.
  return {
    region: {
      x: box.minX / mask.width,
      y: box.minY / mask.height,
      width: width / mask.width,
      height: height / mask.height,
    },
    species: guessSubjectSpecies(aspectRatio, measureSymmetry(mask, box), mask, box),
    pose: guessSubjectPose(aspectRatio, verticalCenter, height / mask.height),
    confidence: Math.min(1, (1.5 * cells.length) / (width * height)),
  };
}
