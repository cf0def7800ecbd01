/*
 * Keeps the pictures of waiting pieces in queue order, with the next to fall at the front. hang
 * appends a batch at the tray, and draw removes from the front whatever the queue has lost since,
 * then eases the others toward their pegs. No event announces a departure: it is found by
 * comparing the list's length with the waiting count.
 */
import type * as Phaser from "phaser";
import type { GameScene } from "../../kit/window/engine/game-scene";
import type { SceneEffects } from "../../kit/window/engine/scene-effects";
import { centeredCells, type TetrominoType } from "../pieces";
import { clotheslineY, TRAY, WELL, WELL_MIDDLE_X } from "../room-layout";
import { addPiece, addScrap } from "./cushions";

const CELL = 17;
const FIRST_PEG_X = 548;
const PEG_GAP = 74;

/** The launched pieces, which fly up from the tray and wait on pegs for their turn. */
export class Clothesline {
  readonly #scene: GameScene;
  readonly #effects: SceneEffects;
  #hanging: Phaser.GameObjects.Container[] = [];

  constructor(scene: GameScene, effects: SceneEffects) {
    this.#scene = scene;
    this.#effects = effects;
  }

  hang(pieces: readonly TetrominoType[]): void {
    for (const [slot, type] of pieces.entries()) {
      // A peg grips the top cushion that is nearest to the piece's middle.
      const [grip = { x: 0, y: 0 }] = centeredCells(type).sort((a, b) => a.y - b.y || Math.abs(a.x) - Math.abs(b.x));
      const pegX = type === "O" || type === "I" ? 0 : grip.x * CELL;
      // Shifts the piece so that its gripped cushion hangs 15 units below the container's origin,
      // whatever the shape.
      const piece = addPiece(this.#scene, type, 0, 15 - grip.y * CELL, CELL);
      const peg = addScrap(this.#scene, "peg", pegX, 1, 25);
      // Spreads the batch evenly over the tray: three pieces start at 1/6, 1/2 and 5/6 of its
      // width.
      const x = TRAY.x + (TRAY.width * (slot + 0.5)) / pieces.length;
      this.#hanging.push(this.#scene.add.container(x, TRAY.y + 30, [piece, peg]).setDepth(4));
    }
  }

  reset(): void {
    for (const piece of this.#hanging) piece.destroy();
    this.#hanging = [];
  }

  draw(waiting: number, elapsedMs: number): void {
    const still = this.#scene.reducedMotion;
    // With five hanging and four waiting, one leaves. A negative difference counts as zero in
    // splice, so nothing is removed.
    for (const piece of this.#hanging.splice(0, this.#hanging.length - waiting)) {
      if (still) piece.destroy();
      else this.#effects.play(piece, { x: WELL_MIDDLE_X, y: WELL.y - 20, scale: 0.5, alpha: 0, duration: 170 });
    }
    // The exponential makes the glide independent of frame rate: two frames of 35 ms close the
    // same share of a gap as one of 70 ms, about 63%.
    const pull = still ? 1 : 1 - Math.exp(-elapsedMs / 70);
    for (const [place, piece] of this.#hanging.entries()) {
      const x = FIRST_PEG_X + place * PEG_GAP;
      piece.x += (x - piece.x) * pull;
      // Uses the x just moved, so the target height follows the line's course along the way.
      piece.y += (clotheslineY(piece.x) - piece.y) * pull;
      piece.angle = (x - piece.x) * 0.3;
    }
  }
}
