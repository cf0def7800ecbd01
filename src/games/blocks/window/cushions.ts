// The scene's pictures of cells, pieces and scraps.
import type * as Phaser from "phaser";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { fillOval, standInFor } from "../../kit/window/engine/stand-in-art";
import { BLOCK_SCRAPS, BLOCKS_ART, type BlockScrap } from "../blocks-art";
import { centeredCells, TETROMINO_TYPES, type TetrominoType } from "../pieces";

export type Image = Phaser.GameObjects.Image;

/** A cushion's picture is a little larger than its cell, so that neighbors touch. */
export const cushionScale = (cell: number) => (cell * 1.06) / BLOCKS_ART.cushions.frameWidth;

/**
 * The position in TETROMINO_TYPES is the frame number, so the sheet's frames must keep the order
 * of that list. Reordering one alone would give pieces the wrong cloth.
 */
export const cushionFrame = (type: TetrominoType) => TETROMINO_TYPES.indexOf(type);
export const scrapFrame = (scrap: BlockScrap) => BLOCK_SCRAPS.indexOf(scrap);

/** A pale tone of each piece's cloth. */
export const BLOCK_PALETTE: Record<TetrominoType, number> = {
  I: 0x9ceef0,
  J: 0xa8bcff,
  L: 0xffc490,
  O: 0xffe890,
  S: 0xb0ecaa,
  T: 0xdab8ff,
  Z: 0xffa8a8,
};

export const addCushion = (scene: GameScene, type: TetrominoType, x: number, y: number, cell: number) =>
  scene.add.image(x, y, BLOCKS_ART.cushions.id, cushionFrame(type)).setScale(cushionScale(cell));

export const addScrap = (scene: GameScene, scrap: BlockScrap, x: number, y: number, size: number) =>
  scene.add.image(x, y, BLOCKS_ART.scraps.id, scrapFrame(scrap)).setScale(size / BLOCKS_ART.scraps.frameWidth);

/**
 * The cushions are placed relative to the container, so callers can move, turn, fade or destroy
 * the piece as a whole.
 */
export function addPiece(scene: GameScene, type: TetrominoType, x: number, y: number, cell: number) {
  const cushions = centeredCells(type).map((place) => addCushion(scene, type, place.x * cell, place.y * cell, cell));
  return scene.add.container(x, y, cushions);
}

export function standInForCushions(scene: GameScene): void {
  const colors = TETROMINO_TYPES.map((type) => `#${BLOCK_PALETTE[type].toString(16)}`);
  standInFor(scene, BLOCKS_ART.cushions, (context, frame) => {
    context.fillStyle = colors[frame] ?? "white";
    context.fillRect(6, 6, 88, 88);
  });
  // White takes on a tint unchanged, so tinted scraps keep their intended color.
  standInFor(scene, BLOCKS_ART.scraps, (context) => fillOval(context, "white", 50, 50, 16));
}
