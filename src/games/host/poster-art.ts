import type { Rect, Size } from "../../shell/geometry";
import { frameRect, type GameArtAsset, type GameSheet } from "../kit/art/game-art";

/** A whole picture, or with `frame` one part of a sheet. */
export interface PosterPiece {
  src: string;
  frame?: { sheet: Size; part: Rect };
}

export const frameOf = (sheet: GameSheet, index: number): PosterPiece => ({
  src: sheet.src,
  frame: { sheet, part: frameRect(sheet, index) },
});

export const framesOf = (sheet: GameSheet, ...indexes: number[]) => indexes.map((index) => frameOf(sheet, index));

/** How the screens before a game show it, with the game's own pictures. */
export interface GamePosterArt {
  /** The cloth of the game's frame. */
  cloth: "scarf" | "teal" | "plum";
  backdrop: GameArtAsset;
  /** The part of the backdrop that the upright poster shows, from 0, the left end, to 1; the middle if left out. */
  focus?: number;
  /** Who stands beside the companion. */
  playmate?: PosterPiece;
  /** Up to three things from the game, which hang on threads above the two. */
  mobile?: readonly PosterPiece[];
}
