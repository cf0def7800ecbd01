/*
 * Keeps one image per piece of a board, keyed by piece id, and animates them from move to move.
 * `swap`, `nudge` and `cascade` start tweens on positions, while `draw` sets scale, rotation and
 * alpha on every frame, so the two do not compete. `sync` is the point of truth: it stores the
 * board by which cells are looked up and corrects whatever the animations left behind. Cleared
 * pieces leave the map at once and fade on their own until they are destroyed.
 */
import type * as Phaser from "phaser";
import { clamp01, lerp, TAU } from "../../../shell/numbers";
import type { PlayerId } from "../../host/session/participants";
import { drawCallout } from "../../kit/window/canvas/labels";
import type { GameScene } from "../../kit/window/engine/game-scene";
import type { CascadeSummary } from "../board/cascade";
import {
  type Cell,
  cellOfIndex,
  indexOfCell,
  type Match3Board,
  type Match3Piece,
  type Swap,
} from "../board/match3-board";
import { MATCH3_SPRITES } from "../match3-art";
import { BOARD_TOP, CELL_SIDE, match3CellCenter } from "../presentation/layout";
import { MATCH3_PIECE_COLORS, match3PieceFrame, PIECE_ROWS } from "../presentation/sheets";
import { SWAP_MS } from "../presentation/timeline";

const ATLAS = MATCH3_SPRITES.pieces;
const FALLBACK_KEY = "match3-plain-pieces";
const FALLBACK_MARKS = { none: "", row: "↔", column: "↕", bomb: "✹", nova: "✦" };
/**
 * Makes a frame 46 stage units wide, whatever the resolution of the atlas.
 */
const PIECE_SCALE = 46 / ATLAS.frameWidth;
const PIECE_DEPTH = 4;
const CLEAR_MS = 130;
/**
 * The fall starts 110 ms in, 20 ms before the cleared pieces have finished shrinking, and ends at
 * 350 ms.
 */
const DROP = { delay: 110, duration: 240, ease: "Back.Out", easeParams: [1.1] };
const SHUFFLE_MS = 420;

type Look = Omit<Match3Piece, "id">;

interface Match3PieceView {
  image: Phaser.GameObjects.Image;
  look: Look;
}

/** Returns the key of the atlas, or of a stand-in with plain discs when that is missing. */
function pieceTexture(scene: GameScene): string {
  if (scene.hasArt(ATLAS)) return ATLAS.id;
  if (scene.textures.exists(FALLBACK_KEY)) return FALLBACK_KEY;
  const side = ATLAS.frameWidth;
  // It has the size and grid of the atlas, so the same frame numbers and the same scale fit both.
  const texture = scene.textures.createCanvas(FALLBACK_KEY, ATLAS.width, ATLAS.height)!;
  const { context } = texture;
  PIECE_ROWS.forEach((special, row) => {
    Object.values(MATCH3_PIECE_COLORS).forEach((color, column, { length }) => {
      const [x, y] = [(column + 0.5) * side, (row + 0.5) * side];
      context.fillStyle = special === "nova" ? "#fff0a5" : color;
      context.beginPath();
      context.arc(x, y, side * 0.42, 0, TAU);
      context.fill();
      drawCallout(context, FALLBACK_MARKS[special], x, y, side / 2);
      // Frames are numbered row by row, one row per special and one column per color. With six
      // colors, row 2 and column 3 would give frame 15.
      texture.add(row * length + column, 0, column * side, row * side, side, side);
    });
  });
  // Uploads the painted canvas, without which WebGL would not show the discs.
  texture.refresh();
  return FALLBACK_KEY;
}

/** The pieces of one board as they are on show, which follow a move cascade by cascade. */
export class PieceViews {
  readonly #scene: GameScene;
  readonly #player: PlayerId;
  readonly #texture: string;
  readonly #views = new Map<number, Match3PieceView>();
  /**
   * Images that are fading out. Being outside `#views`, they are not given scale and alpha by
   * `draw`, which would undo the fade, yet `destroy` can still reach them.
   */
  readonly #retiring = new Set<Phaser.GameObjects.Image>();
  /** As of the last `sync`. */
  #board: Match3Board;
  /**
   * The opacity reached so far, on its way to the one last asked for.
   */
  #opacity = 1;

  constructor(scene: GameScene, player: PlayerId, board: Match3Board) {
    this.#scene = scene;
    this.#player = player;
    this.#texture = pieceTexture(scene);
    // Set before `sync`, which compares shuffle counts with it. Here both are the same board, so
    // the first pieces are placed without gliding.
    this.#board = board;
    this.sync(board);
  }

  get count(): number {
    return this.#views.size;
  }

  /** Makes the views agree with a board. Pieces that a shuffle has moved glide to their new cells. */
  sync(board: Match3Board): void {
    // Has to be worked out before `#board` is replaced on the next line.
    const glides = board.shuffleCount > this.#board.shuffleCount && !this.#scene.reducedMotion;
    this.#board = board;
    // Starts with every piece on show; those found on the board are struck off, and what remains
    // is discarded.
    const gone = new Set(this.#views.keys());
    board.cells.forEach((piece, index) => {
      gone.delete(piece.id);
      const cell = cellOfIndex(index);
      const { image } = this.#show(piece.id, piece, cell);
      if (glides) this.#move(image, cell, { duration: SHUFFLE_MS, ease: "Back.InOut" });
      else this.#place(image, cell);
    });
    for (const id of gone) this.#discard(this.#take(id)!);
  }

  swap({ from, to }: Swap): void {
    const motion = { duration: SWAP_MS, ease: "Cubic.InOut" };
    // All pieces share one depth, so the moved one is lifted to pass over the other. `#imageAt`
    // goes by the last synced board, which a swap does not change, so both lookups still find the
    // pieces where they started.
    this.#move(this.#imageAt(from).setToTop(), to, motion);
    this.#move(this.#imageAt(to), from, motion);
  }

  /** The two pieces of a refused swap bump into each other. */
  nudge({ from, to }: Swap): void {
    // Three tenths of the way: from column 2 toward column 3 is 2.3. The yoyo brings the piece
    // back, so no other cleanup is needed.
    const toward = (cell: Cell, other: Cell) => ({
      x: cell.x + (other.x - cell.x) * 0.3,
      y: cell.y + (other.y - cell.y) * 0.3,
    });
    const motion = { duration: 110, ease: "Sine.InOut", yoyo: true };
    this.#move(this.#imageAt(from), toward(from, to), motion);
    this.#move(this.#imageAt(to), toward(to, from), motion);
  }

  cascade({ clearedPieces, motions, specialCreations }: CascadeSummary): void {
    // A special whose id already has a view keeps its image and changes its look; otherwise an
    // image is made at its cell.
    for (const creation of specialCreations) this.#show(creation.pieceId, creation, creation.at);
    for (const { pieceId } of clearedPieces) this.#retire(pieceId);
    for (const motion of motions) {
      const { image } = this.#show(motion.pieceId, motion, motion.from);
      // `#show` positions new images only, so one that exists is put at the start of its fall
      // here.
      this.#place(image, motion.from);
      this.#move(image, motion.to, DROP);
    }
  }

  fadeTo(opacity: number, elapsedMs: number): void {
    // Closes the gap by a share that depends on the time passed, not on the frame rate. About 37%
    // of it is left after 90 ms: from 1 toward 0.34, that is roughly 0.58.
    this.#opacity = lerp(opacity, this.#opacity, Math.exp(-elapsedMs / 90));
  }

  /** Specials breathe, the piece that is picked up wriggles, and new pieces appear from under the board's rim. */
  draw(timeMs: number, selected: Cell | null): void {
    // Null when nothing is picked up, which equals no id.
    const pickedId = selected && this.#board.cells[indexOfCell(selected)]!.id;
    // Adding the id shifts the phase, so that the pieces do not all sway together. With reduced
    // motion the sway is 0, and specials hold a steady 1.06.
    const sway = (periodMs: number, id: number) => (this.#scene.reducedMotion ? 0 : Math.sin(timeMs / periodMs + id));
    for (const [id, { image, look }] of this.#views) {
      const picked = id === pickedId;
      const breath = look.special === "none" ? 1 : 1.06 + 0.05 * sway(260, id);
      image.setScale(PIECE_SCALE * (picked ? 1.18 : breath));
      image.setRotation(picked ? 0.12 * sway(90, id) : 0);
      // Nothing shows at or above the board's top edge. A quarter of a cell below it a piece has
      // half its opacity, and from half a cell on all of it.
      image.setAlpha(this.#opacity * clamp01((image.y - BOARD_TOP) / (CELL_SIDE / 2)));
    }
  }

  destroy(): void {
    for (const { image } of this.#views.values()) this.#discard(image);
    for (const image of this.#retiring) this.#discard(image);
  }

  #imageAt(cell: Cell): Phaser.GameObjects.Image {
    return this.#views.get(this.#board.cells[indexOfCell(cell)]!.id)!.image;
  }

  /** Gives a piece's view its look. A view that is not there yet is made at `cell`. */
  #show(id: number, { color, special }: Look, cell: Cell): Match3PieceView {
    const { x, y } = match3CellCenter(this.#player, cell);
    // The position matters only for a new image; an existing one stays where it is, perhaps in the
    // middle of a tween.
    const image = this.#views.get(id)?.image ?? this.#scene.add.image(x, y, this.#texture).setDepth(PIECE_DEPTH);
    // Only color and special are copied, since callers pass whole pieces, motions and creations.
    const view = { image, look: { color, special } };
    image.setFrame(match3PieceFrame(view.look));
    this.#views.set(id, view);
    return view;
  }

  #take(id: number): Phaser.GameObjects.Image | undefined {
    const view = this.#views.get(id);
    this.#views.delete(id);
    return view?.image;
  }

  #place(image: Phaser.GameObjects.Image, cell: Cell): void {
    // A tween still running would pull the image away from its cell again.
    this.#scene.tweens.killTweensOf(image);
    image.copyPosition(match3CellCenter(this.#player, cell));
  }

  #move(image: Phaser.GameObjects.Image, cell: Cell, motion: { duration: number; ease: string }): void {
    // Ends the earlier motion, so that two tweens never steer one image.
    this.#scene.tweens.killTweensOf(image);
    this.#scene.tweens.add({ targets: image, ...match3CellCenter(this.#player, cell), ...motion });
  }

  #retire(id: number): void {
    const image = this.#take(id);
    // A piece without a view has nothing to fade.
    if (!image) return;
    this.#retiring.add(image);
    const fade = { scale: PIECE_SCALE * 0.28, alpha: 0, duration: CLEAR_MS, ease: "Back.In" };
    this.#scene.tweens.add({ targets: image, ...fade, onComplete: () => this.#discard(image) });
  }

  /**
   * Serves images in view and fading ones alike. The tweens end before the image does, so that
   * none writes to a destroyed object.
   */
  #discard(image: Phaser.GameObjects.Image): void {
    this.#retiring.delete(image);
    this.#scene.tweens.killTweensOf(image);
    image.destroy();
  }
}
