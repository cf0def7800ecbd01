// The tailor's blocks that garments for the trunk are cut from: rows of [y, half width, half depth] for a `Lathe`.
import type { LatheRows } from "../figure/lathe";

/** Flares to a hem at about y 18. */
// biome-ignore format: one block a line
export const CHILD_COAT: LatheRows = [[-106, 10, 9], [-101, 20, 18], [-90, 38, 30], [-66, 45, 37], [-34, 48, 42], [0, 54, 47], [18, 59, 51], [30, 61, 53]];

/** From the neck to the waist at y -30, and on to the hips. */
// biome-ignore format: one block a line
export const LADY_BODICE: LatheRows = [[-110, 13, 11], [-103, 18, 14], [-94, 31, 22], [-78, 37, 28], [-57, 33, 26], [-30, 26, 20], [-12, 31, 24], [10, 35, 27]];

/** From the waist to the knees. */
// biome-ignore format: one block a line
export const LADY_SKIRT: LatheRows = [[-38, 24, 19], [-31, 26, 20], [-4, 40, 32], [22, 52, 41], [44, 60, 48], [56, 63, 50]];
