import { shadowed } from "../../felt/materials";
import { stitch } from "../../felt/needlework";
import type { Piece, PieceStyle } from "../../felt/piece";
import { hem, type Polygon } from "../../felt/points";
import { fold } from "../../felt/relief";
import type { Stage } from "../../felt/stage";
import type { Lathe } from "../figure/lathe";

export const HEM_STITCH = { length: 5, gap: 3.5, width: 1.7 };
export const FINE_STITCH = { length: 3.7, gap: 2.7, width: 1.25 };

export const CREAM_THREAD = "#fbe6c4";

/** Keeps the shadows of white and cream cloth from turning grey. */
export const PALE_CLOTH: PieceStyle = { shadeTint: [0.8, 0.62, 0.66] };

export const FLEECE_TRIM: Piece = { color: "#fff6e8", material: "sherpa" };

export const GOLD: Piece = { color: "#edb747", material: "leather", fuzz: 0, shine: 0.7, puff: 4 };

/** A pocket, patch or flap with a running stitch inside its edge. */
export function patch(stage: Stage, outline: Polygon, cloth: Piece, thread: string): void {
  stage.piece(outline, { puff: 5, ...shadowed(0.42, 2.6, 1.6, 1), ...cloth });
  stitch(stage, hem(outline, 2.6), { ...FINE_STITCH, closed: true, color: thread });
}

export interface Pleats {
  /** Round the body. */
  angles: readonly number[];
  /** Each fold is widest at the hem and dies away at the top. */
  hemY: number;
  topY: number;
  width: number;
}

/** A relief brush: soft folds all round a skirt or coat. */
export function pleat(context: Parameters<typeof fold>[0], garment: Lathe, { angles, hemY, topY, width }: Pleats) {
  for (const angle of angles) {
    const facing = garment.facing(angle, hemY);
    if (facing < 0.28) continue;
    const line = [
      garment.point(angle, hemY),
      garment.point(angle * 0.96, (hemY + topY) / 2),
      garment.point(angle * 0.91, topY),
    ];
    fold(context, line, { width: width * Math.sqrt(facing), depth: 0.5 });
  }
}
