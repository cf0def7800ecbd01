import type { Piece } from "../../felt/piece";

/** The key color that the application recolors on the fashion girl. Every costume of hers has some of it. */
export const VIOLET_CLOTH: Piece = { color: "#8b55bd" };
export const LILAC_CLOTH: Piece = { color: "#c3a0ee" };

/** Neither blue nor plum, so that the recolor leaves it alone. */
export const BLACK_CLOTH: Piece = { color: "#33353a", shadeTint: [0.46, 0.48, 0.48] };
