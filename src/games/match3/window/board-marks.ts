/*
 * Paints and updates the marks that lie on one player's board. Each mark is a rounded square
 * painted once into an image; afterwards drawing only moves, hides or fades these images. What
 * they show follows the duel's state on show and its cursors, so the barrier disappears in step
 * with the presentation.
 */
import type * as Phaser from "phaser";
import { withAlpha } from "../../../shell/color";
import { lerp } from "../../../shell/numbers";
import type { PlayerId } from "../../host/session/participants";
import { roundRectPath } from "../../kit/window/canvas/labels";
import type { GameScene } from "../../kit/window/engine/game-scene";
import type { Match3Duel } from "../duel";
import { BOARD_SIDE, boardPoint, CELL_SIDE, match3CellCenter } from "../presentation/layout";
import { addPaintedImage } from "./painted-image";

export const BARRIER_COLOR = "#9fe6ff";

interface RingStyle {
  radius: number;
  width: number;
  color: string;
  fill?: string;
  stitch?: string;
}

/** Adds a square band of felt. */
export function addRing(scene: GameScene, side: number, { radius, width, color, fill, stitch }: RingStyle) {
  // Half of the line's width lies outside the path, so `side + width` just holds the line, and 16
  // more leaves 8 pixels on each side for the glow. A side of 47 with a width of 3 needs 66.
  const room = side + width + 16;
  return addPaintedImage(scene, { width: room, height: room }, (context) => {
    roundRectPath(context, -side / 2, -side / 2, side, side, radius);
    context.fillStyle = fill ?? "transparent";
    context.fill();
    // Set after the fill, so that only the line glows. A canvas does not scale shadow blur with
    // its transform, hence the factor for density.
    Object.assign(context, { strokeStyle: color, lineWidth: width, shadowColor: color, shadowBlur: 6 * scene.density });
    context.stroke();
    if (!stitch) return;
    // The stitches run along the same path, still current after the first stroke. Without
    // resetting the blur they would glow too.
    Object.assign(context, { strokeStyle: stitch, lineWidth: 2, lineCap: "round", shadowBlur: 0 });
    context.setLineDash([7, 7]);
    context.stroke();
  });
}

/** What is laid on one board: the glow of its turn, its barrier, its cursor and its selection. */
export class BoardMarks {
  readonly #scene: GameScene;
  readonly #player: PlayerId;
  readonly #turnGlow: Phaser.GameObjects.Image;
  readonly #barrier: Phaser.GameObjects.Image;
  readonly #selection: Phaser.GameObjects.Image;
  readonly #cursor: Phaser.GameObjects.Image;

  constructor(scene: GameScene, player: PlayerId, accent: string) {
    this.#scene = scene;
    this.#player = player;
    const center = boardPoint(player);
    const barrier = {
      radius: 12,
      width: 8,
      color: BARRIER_COLOR,
      fill: withAlpha(BARRIER_COLOR, 0.16),
      stitch: "#ffffff",
    };
    const selection = { radius: 10, width: 3, color: "#fffaf0", fill: withAlpha(accent, 0.55) };
    this.#turnGlow = addRing(scene, BOARD_SIDE + 39, { radius: 29, width: 5, color: accent }).copyPosition(center);
    this.#barrier = addRing(scene, BOARD_SIDE + 8, barrier).copyPosition(center);
    this.#selection = addRing(scene, CELL_SIDE - 1, selection);
    this.#cursor = addRing(scene, CELL_SIDE - 1, { radius: 10, width: 3, color: accent }).setDepth(5);
    // The cursor glides from wherever it is, so it needs a starting place; the selection is placed
    // outright at every draw.
    this.#cursor.copyPosition(center);
  }

  draw(duel: Match3Duel, timeMs: number, elapsedMs: number): void {
    const player = this.#player;
    const { reducedMotion } = this.#scene;
    const { currentPlayer, status, players } = duel.shown;
    const { cell, selected } = duel.cursors[player];
    // Swings between 0.64 and 1. The argument is divided straight into the sine's angle, so a full
    // swing takes 2π times as long: 160 gives about one second.
    const pulse = (periodMs: number) => (reducedMotion ? 0.9 : 0.82 + 0.18 * Math.sin(timeMs / periodMs));
    const hasTurn = currentPlayer === player && status === "playing" && duel.phase !== "resolving";

    this.#turnGlow.setVisible(hasTurn).setAlpha(pulse(160));
    this.#barrier.setVisible(players[player].barrier.amount > 0).setAlpha(pulse(260));
    // Without a selection the hidden ring rests on the cursor's cell, since a position needs some
    // cell.
    this.#selection.setVisible(selected !== null).copyPosition(match3CellCenter(player, selected ?? cell));
    const target = match3CellCenter(player, cell);
    // The exponential makes the glide independent of the frame rate: 28 ms cover about 63% of the
    // remaining way, whether in one step or in two of 14 ms. With reduced motion the cursor jumps.
    const catchUp = reducedMotion ? 1 : 1 - Math.exp(-elapsedMs / 28);
    const cursor = this.#cursor;
    cursor.setPosition(lerp(cursor.x, target.x, catchUp), lerp(cursor.y, target.y, catchUp));
    cursor.setAlpha(hasTurn ? 1 : 0.25);
  }
}
