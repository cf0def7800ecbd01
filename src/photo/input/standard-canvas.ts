// Where a cut-out stands on the canvas that all detection and rigging of a photo works on.
import type { Pixels } from "../../rig/pixels";
import type { RigSpecies } from "../../rig/species";
import type { Rect, Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";

/** The subject's box in fractions of the canvas; its bottom is the ground line. */
const STANDARD_CANVAS_LAYOUTS = {
  human: { width: 1024, height: 1536, left: 0.08, right: 0.92, top: 0.055, bottom: 0.94 },
  animal: { width: 1536, height: 1024, left: 0.06, right: 0.94, top: 0.075, bottom: 0.91 },
};

export const standardCanvasOf = (species: RigSpecies) =>
  STANDARD_CANVAS_LAYOUTS[species === "human" ? "human" : "animal"];

/** The share of the subject's pixels at each end of each axis that counts as specks. */
const STRAY_SHARE = 0.0002;

export interface SubjectMeasure {
  /** Pixels, with a small margin. */
  bounds: Rect;
  /** The subject's share of the picture. */
  foregroundFraction: number;
  /** The share of the subject that lies at the picture's edge. */
  edgeContactFraction: number;
}

function spanOf(counts: Uint32Array, total: number): [start: number, length: number] {
  const reaching = (share: number) => {
    let sum = 0;
    return counts.findIndex((count) => {
      sum += count;
      return sum >= Math.max(1, total * share);
    });
  };
  const [low, high] = [reaching(STRAY_SHARE), reaching(1 - STRAY_SHARE)];
  const margin = Math.max(1, Math.round(0.012 * (high - low + 1)));
  const start = Math.max(0, low - margin);
  return [start, Math.min(counts.length - 1, high + margin) - start + 1];
}

/** Null when nothing is visible. */
export function measureSubjectBounds({ data, width, height }: Pixels): SubjectMeasure | null {
  const band = Math.max(1, Math.round(0.008 * Math.min(width, height)));
  const [columns, rows] = [new Uint32Array(width), new Uint32Array(height)];
  let [total, atEdge] = [0, 0];
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (data[4 * (y * width + x) + 3]! <= 12) continue;
      columns[x]!++;
      rows[y]!++;
      total++;
      if (Math.min(x, y, width - 1 - x, height - 1 - y) < band) atEdge++;
    }
  }
  if (total === 0) return null;
  const [[x, across], [y, down]] = [spanOf(columns, total), spanOf(rows, total)];
  return {
    bounds: { x, y, width: across, height: down },
    foregroundFraction: total / (width * height),
    edgeContactFraction: atEdge / total,
  };
}

/** Returns why a cut-out can't become a companion, or null. */
export function checkSubject({ foregroundFraction, edgeContactFraction }: SubjectMeasure) {
  if (foregroundFraction < 0.002) return "tooSmall";
  if (foregroundFraction > 0.92) return "backgroundLeft";
  return edgeContactFraction > 0.035 ? "cutOff" : null;
}

/**
 * A subject fills the box as far as it can, in the middle and on the ground line. Arms held out widen the canvas, up to a
 * square, and don't shrink the body: the desktop draws each picture as large as its longer side allows.
 */
export function planStandardCanvasPlacement(subject: Size, species: RigSpecies) {
  const { width: least, height, left, right, top, bottom } = standardCanvasOf(species);
  const [margins, room] = [(1 - right + left) * least, (bottom - top) * height];
  const width = clamp(Math.ceil((room * subject.width) / subject.height + margins), least, Math.max(least, height));
  const scale = Math.min((width - margins) / subject.width, room / subject.height);
  const drawn = { width: scale * subject.width, height: scale * subject.height };
  const destination: Rect = { x: (width - drawn.width) / 2, y: bottom * height - drawn.height, ...drawn };
  return { width, height, destination, scale };
}
