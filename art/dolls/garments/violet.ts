import type { Piece } from "../../felt/piece";

/** The key colour that the application recolours on the fashion girl. Every costume of hers has some of it. */
export const VIOLET_CLOTH: Piece = { colour: "#8b55bd" };
export const LILAC_CLOTH: Piece = { colour: "#c3a0ee" };

/** Neither blue nor plum, so that the recolour leaves it alone. */
export const BLACK_CLOTH: Piece = { colour: "#33353a", shadeTint: [0.46, 0.48, 0.48] };
