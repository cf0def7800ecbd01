/*
 * Shows the well with a delay that the rules do not have. The rules settle a lock or a clear at
 * once; lock and clearRows note the outcome in each cushion's row and restY, and draw moves the
 * pictures toward it over the next frames. Timed effects light up and burst full rows before those
 * above start to sink. The falling piece keeps no such history: its four pairs of cushion and
 * outline are placed from the state in every draw.
 */
import type * as Phaser from "phaser";
import type { GameScene } from "../../kit/window/engine/game-scene";
import type { SceneEffects } from "../../kit/window/engine/scene-effects";
import { BLOCKS_ART } from "../blocks-art";
import { impactOf } from "../blocks-sounds";
import type { SmashTetrisState } from "../blocks-state";
import { type Cell, placedCells, type TetrominoType } from "../pieces";
import { CELL, cellCenter, RED_ROWS, TAPE_X, WELL } from "../room-layout";
import { type DangerTier, dropDistance, stackHeight } from "../well";
import { addCushion, addScrap, BLOCK_PALETTE, cushionFrame, cushionScale, type Image, scrapFrame } from "./cushions";

interface StackedCushion {
  image: Image;
  type: TetrominoType;
  /** Its row in the rules. The picture falls after it, to `restY`. */
  row: number;
  restY: number;
  /** Stage units a millisecond. */
  speed: number;
  /** 1 on landing, then down to 0. */
  squash: number;
}

const DROP_SPEED = 4;
const SETTLE_SPEED = 0.4;
/** Full rows light up once the last piece has landed, and then burst. */
const FULL_ROW_MS = { light: 110, burst: 260 };
const ALARM_ALPHA: Record<DangerTier, number> = { safe: 0, warning: 0, danger: 0.16, critical: 0.32 };

/** The stack, the falling piece with its outline, and the signs of danger. */
export class WellView {
  readonly #scene: GameScene;
  readonly #effects: SceneEffects;
  readonly #falling: { cushion: Image; outline: Image }[];
  readonly #alarm: Phaser.GameObjects.Rectangle;
  readonly #marker: Image;
  readonly #stack = new Set<StackedCushion>();
  #clockMs = 0;

  constructor(scene: GameScene, effects: SceneEffects) {
    this.#scene = scene;
    this.#effects = effects;
    this.#alarm = scene.add.rectangle(WELL.x, WELL.y, WELL.width, RED_ROWS * CELL, 0xff4d5d).setOrigin(0);
    this.#marker = addScrap(scene, "marker", TAPE_X + 2, WELL.y + WELL.height, 38);
    // Four pairs are enough for any piece and are reused, so a new piece only changes their frame,
    // tint and position.
    this.#falling = Array.from({ length: 4 }, () => ({
      outline: addScrap(scene, "outline", 0, 0, CELL * 1.06),
      cushion: addCushion(scene, "I", 0, 0, CELL).setDepth(2),
    }));
  }

  lock(type: TetrominoType, cells: Cell[], droppedRows: number): void {
    for (const { x: column, y: row } of cells) {
      const { x, y } = cellCenter(column, row);
      // The cells are the final ones, so the picture starts as many rows higher as the hard drop
      // covered. With no drop it starts at rest and shows no squash.
      const image = addCushion(this.#scene, type, x, y - droppedRows * CELL, CELL).setDepth(1);
      this.#stack.add({ image, type, row, restY: y, speed: DROP_SPEED, squash: 0 });
    }
    // The middle of the piece's lower edge: columns 3, 4, 5 and 4 average to 4, and half a row is
    // added to the lowest row. Dividing by 4 relies on a piece having four cells.
    const foot = cellCenter(cells.reduce((sum, { x }) => sum + x, 0) / 4, Math.max(...cells.map(({ y }) => y)) + 0.5);
    const impact = impactOf(droppedRows);
    // Distance over speed is the time the pictures need to fall, so the fluff appears as they
    // land.
    this.#effects.after((droppedRows * CELL) / DROP_SPEED, () => {
      const fluff = { count: 5, size: 13, reach: 26 + 20 * impact, tint: BLOCK_PALETTE[type] };
      this.#effects.scatter(BLOCKS_ART.scraps, scrapFrame("fluff"), foot.x, foot.y, fluff);
    });
  }

  clearRows(rows: number[]): void {
    for (const cushion of this.#stack) {
      // Counts the cleared rows below this cushion, in the numbering before the clear. If rows 17
      // and 19 go, a cushion in row 18 sinks by one and a cushion in row 16 by two.
      const sinks = rows.filter((row) => row > cushion.row).length;
      if (rows.includes(cushion.row)) this.#burst(cushion, rows.length);
      else if (sinks > 0) this.#sink(cushion, sinks);
    }
  }

  #burst(cushion: StackedCushion, rowCount: number): void {
    const { image, type } = cushion;
    // The cushion stays in the stack until it bursts. NaN is neither below nor equal to a row
    // number, so another clear in the meantime passes it over.
    cushion.row = Number.NaN;
    this.#effects.after(FULL_ROW_MS.light, () => image.setBlendMode("ADD").setDepth(3));
    this.#effects.after(FULL_ROW_MS.burst, () => {
      const stuffing = { count: rowCount > 2 ? 1 : 2, size: 24, reach: 46, tint: BLOCK_PALETTE[type] };
      this.#effects.scatter(BLOCKS_ART.scraps, scrapFrame("fluff"), image.x, image.y, stuffing);
      this.#stack.delete(cushion);
      image.destroy();
    });
  }

  #sink(cushion: StackedCushion, rows: number): void {
    // The row changes at once, so a clear during the delay counts from the right place. The
    // picture's goal follows after the burst, and adding to restY lets overlapping sinks sum up.
    cushion.row += rows;
    this.#effects.after(FULL_ROW_MS.burst, () => {
      cushion.restY += rows * CELL;
      cushion.speed = SETTLE_SPEED;
    });
  }

  reset(): void {
    for (const { image } of this.#stack) image.destroy();
    this.#stack.clear();
  }

  draw(state: SmashTetrisState, tier: DangerTier, elapsedMs: number): void {
    const still = this.#scene.reducedMotion;
    if (!still) this.#clockMs += elapsedMs;
    // Infinite time brings a cushion to rest and ends its squash within one draw, so reduced
    // motion skips the fall.
    for (const cushion of this.#stack) this.#drawStacked(cushion, still ? Infinity : elapsedMs);
    this.#drawFalling(state);
    // The glow swings between 40% and 160% of its tier's base, for critical from about 0.13 to
    // 0.51, and pulses faster there. A base of 0 keeps it invisible.
    this.#alarm.setAlpha(ALARM_ALPHA[tier] * (1 + 0.6 * Math.sin(this.#clockMs / (tier === "critical" ? 150 : 240))));
    const markerY = WELL.y + WELL.height - stackHeight(state) * CELL;
    // The cap of 1 stops the marker from overshooting when a frame lasts longer than 120 ms.
    this.#marker.y += (markerY - this.#marker.y) * (still ? 1 : Math.min(1, elapsedMs / 120));
  }

  #drawStacked(cushion: StackedCushion, elapsedMs: number): void {
    const { image } = cushion;
    if (image.y < cushion.restY) {
      // Clamping lands the picture exactly on restY, which the equality check below depends on.
      image.y = Math.min(cushion.restY, image.y + cushion.speed * elapsedMs);
      cushion.squash = 1;
    }
    if (image.y === cushion.restY) cushion.squash = Math.max(0, cushion.squash - elapsedMs / 220);
    // A squash of 1 gives zero, so a cushion keeps its shape in flight. At 0.5 it is 12% wider and
    // 20% flatter, and after 220 ms it is back to normal.
    const give = 0.2 * Math.sin(cushion.squash * Math.PI);
    image.setScale(cushionScale(CELL) * (1 + give * 0.6), cushionScale(CELL) * (1 - give)).setVisible(image.y > WELL.y);
  }

  #drawFalling(state: SmashTetrisState): void {
    const { active } = state;
    const cells = active ? placedCells(active) : [];
    const drop = dropDistance(state);
    this.#falling.forEach(({ cushion, outline }, index) => {
      const cell = cells[index];
      // Visibility is set before the early return, or the last piece would stay on screen when
      // none is falling. Cushions show from one row above the well, outlines only from row 0.
      cushion.setVisible(cell !== undefined && cell.y >= -1);
      outline.setVisible(cell !== undefined && cell.y + drop >= 0);
      if (!active || !cell) return;
      const { x, y } = cellCenter(cell.x, cell.y);
      cushion.setFrame(cushionFrame(active.type)).setPosition(x, y);
      outline.setTint(BLOCK_PALETTE[active.type]).setPosition(x, y + drop * CELL);
    });
  }
}
