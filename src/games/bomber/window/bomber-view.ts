/*
 * Paints bomber states and adds the motion that they do not contain. After a step, follow turns
 * the events and the differences between two states into scraps, callouts, tumbles and shaking.
 * Each frame then advances these effects and paints from the floor upwards. Both share a clock,
 * nowMs, which only renderBomberFrame moves, so effects age in drawn time and stand still during a
 * pause. Positions stay in cells until centerOf turns them into pixels.
 */
import { CREAM, faded, oval, paint, runningStitch } from "../../../felt/window/needlework";
import { at } from "../../../felt/window/notions";
import type { Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { CompanionRole } from "../../kit/companion-role";
import type { CanvasCompanion } from "../../kit/window/canvas/canvas-companion";
import { drawGlintStar, drawSoftShadow } from "../../kit/window/canvas/flourishes";
import { drawSheetFrame, drawStanding, type GamePictures } from "../../kit/window/canvas/game-pictures";
import { drawCallout, drawPanel } from "../../kit/window/canvas/labels";
import { drawMascotToken } from "../../kit/window/canvas/mascot-token";
import { Scraps } from "../../kit/window/canvas/scraps";
import { translateForDocumentLocale } from "../../window/runtime-translator";
import { BLOWN_UP, heroRole } from "../bomber-acting";
import { BOMBER_ART, BOMBER_CELL_PX, BOMBER_STAGE, BOMBER_THINGS, type BomberThing } from "../bomber-art";
import { computeBlastCells, kindAt, on } from "../bomber-board";
import { BOMBER_LABELS, BOMBER_POWER_UP_LABELS } from "../bomber-phrases";
import {
  BOMB_FUSE_MS,
  type BomberBomb,
  type BomberFlame,
  type BomberPlayer,
  type BomberPlayerId,
  type BomberState,
  type Cell,
  FLAME_MS,
  isWall,
  stepsBetween,
} from "../bomber-state";

const BOMBER_PLAYER_COLORS: Record<BomberPlayerId, string> = {
  p1: "#f2b84f",
  p2: "#4fa8a8",
  bot1: "#e8605a",
  bot2: "#9a78d8",
};
/** What stands in for a thing whose picture is missing. */
const PLAIN_COLORS: Partial<Record<BomberThing, string>> = {
  "lit-bomb": "#3d4f7c",
  blaze: "#f4776a",
  bomb: "#ffca58",
  flame: "#ff785a",
  speed: "#65e6ff",
  shield: "#a997ff",
};
const CALLOUT_MS = 800;
/** Longer than the slowest way from one cell to the next. */
const STEP_MS = 170;
const PLEASED_MS = 700;
const TUMBLE_MS = 720;
const HERO_ROOM = { width: 84, height: 78 };
/** How far those who share a cell stand from its middle, in cells. The first is the user's own figure. */
const ASIDE = [0, 0.45, -0.45];

/** Somebody whom a blast has just thrown off the board. */
interface Tumble extends Point {
  id: BomberPlayerId;
  /**
   * In the view's own time, nowMs, as for the callouts.
   */
  bornMs: number;
}

/**
 * Accepts fractions, so a gliding figure gets a point between two cells. Row 1, column 2 gives x =
 * 2.5 and y = 1.5 cell widths.
 */
const centerOf = ({ row, column }: Cell): Point => ({
  x: (column + 0.5) * BOMBER_CELL_PX,
  y: (row + 0.5) * BOMBER_CELL_PX,
});
const cellsOf = ({ grid }: BomberState) => grid.flatMap((kinds, row) => kinds.map((_, column) => ({ row, column })));

/** Where a player stands, in cells with fractions: beside those on the same cell who come first in the list. */
function placeOf({ players }: BomberState, player: BomberPlayer): Cell {
  // Two players on column 5 are drawn at 5 and 5.45. Whoever is not found, such as a dead player,
  // or comes fourth stays in the middle. The search compares references, so the player has to come
  // from this very state.
  const sharing = players.filter((other) => other.alive && on(player)(other));
  return { row: player.row, column: player.column + (ASIDE[sharing.indexOf(player)] ?? 0) };
}

/** Draws a match, with all that only the eye needs: gliding figures, scraps, the shake. */
export class BomberView {
  isCalm = false;
  companion: CanvasCompanion | null = null;
  heroSrc: string | null = null;

  readonly #pictures: GamePictures;
  /** In cells, with fractions. */
  readonly #drawnAt = new Map<BomberPlayerId, Cell>();
  readonly #scraps = new Scraps();
  #callouts: (Point & { text: string; bornMs: number })[] = [];
  #tumbles: Tumble[] = [];
  /** When the user's own figure last took a step. */
  #steppedAtMs = Number.NEGATIVE_INFINITY;
  /**
   * Starting at negative infinity makes the time since then infinite, so the figure does not look
   * pleased before its first pickup.
   */
  #pleasedAtMs = Number.NEGATIVE_INFINITY;
  #shake = 0;
  /** The rules stand still once the match is over, but its last blast burns out. */
  #overMs = 0;
  #nowMs = 0;

  constructor(pictures: GamePictures) {
    this.#pictures = pictures;
  }

  /** Call after every step. */
  follow(before: BomberState, state: BomberState): void {
    for (const { type, playerId } of state.events) {
      const player = state.players.find(({ id }) => id === playerId);
      if (!player) continue;
      const place = centerOf(player);
      // Explosions in the same step add up, but only to 7: three of them would otherwise give 9.6.
      if (type === "explosion" && !this.isCalm) this.#shake = Math.min(7, this.#shake + 3.2);
      if (type === "hit") {
        this.#tumbles.push({ ...place, id: player.id, bornMs: this.#nowMs });
        this.#scraps.toss(place, {
          colors: ["#fffaf0", BOMBER_PLAYER_COLORS[player.id]],
          count: 18,
          radius: 9,
          shape: "tuft",
        });
      }
      if (type === "pickup" && player.id === "p1") this.#pleasedAtMs = this.#nowMs;
      if (type === "shield" || type === "pickup")
        this.#scraps.toss(place, { colors: ["#ffd866", "#fffaf0"], speed: 130 });
      // The event does not tell the kind, so it is looked up among the power-ups as they were
      // before the step, on the cell where the player stands now.
      const taken = type === "pickup" && before.powerUps.find((powerUp) => stepsBetween(powerUp, player) === 0);
      if (taken) this.#callouts.push({ ...place, text: BOMBER_POWER_UP_LABELS[taken.kind], bornMs: this.#nowMs });
    }
    // Any change of cell counts as a step.
    if (stepsBetween(before.players[0]!, state.players[0]!) > 0) this.#steppedAtMs = this.#nowMs;
    for (const flame of state.flames) {
      // Asks the grid from before the step: a flame where a crate stood then means that the crate
      // has just been hit.
      if (kindAt(before, flame) === "crate")
        this.#scraps.toss(centerOf(flame), { colors: ["#dca878", "#f7a3ac", "#8fd0b4"], count: 8, radius: 6 });
    }
  }

  /** `elapsedMs` is 0 during a pause. */
  renderBomberFrame(context: Context2D, state: BomberState, elapsedMs: number): void {
    // The time moves first, because the filters and all the drawing below measure ages against it.
    this.#nowMs += elapsedMs;
    if (state.phase === "round-over") this.#overMs += elapsedMs;
    // The strongest shake, 7, dies down within 250 ms.
    this.#shake = Math.max(0, this.#shake - elapsedMs * 0.028);
    this.#scraps.advance(elapsedMs);
    this.#callouts = this.#callouts.filter(({ bornMs }) => this.#nowMs - bornMs < CALLOUT_MS);
    this.#tumbles = this.#tumbles.filter(({ bornMs }) => this.#nowMs - bornMs < TUMBLE_MS);
    for (const player of state.players) this.#glide(player, placeOf(state, player), elapsedMs);

    // Sine and cosine run at different speeds, so the picture wobbles instead of sliding along one
    // line. The offset is half the shake, at most 3.5 pixels each way.
    at(
      context,
      [Math.sin(this.#nowMs * 0.09) * this.#shake * 0.5, Math.cos(this.#nowMs * 0.13) * this.#shake * 0.5],
      0,
      1,
      () => {
        this.#drawPlayroom(context, state);
        // Drawn before the crates, so that these cover the stitches beneath them.
        for (const bomb of state.bombs) this.#drawWarning(context, state, bomb);
        for (const cell of cellsOf(state)) {
          // The picture depends on the cell alone, so a crate looks the same in each frame. Row 3,
          // column 4 gives 6 + 16 = 22, and 22 % 3 = 1 picks the second thing.
          if (kindAt(state, cell) === "crate")
            this.#drawThing(
              context,
              BOMBER_THINGS[(cell.row * 2 + cell.column * cell.column) % 3]!,
              centerOf(cell),
              52,
            );
        }
        for (const powerUp of state.powerUps.filter(({ revealMs }) => revealMs <= 0)) {
          const { x, y } = centerOf(powerUp);
          // The position serves as the phase, so that power-ups on different cells need not bob
          // together.
          this.#drawThing(context, powerUp.kind, { x, y: y + this.#sway(0.005, x + y) * 2 }, 46);
        }
        // A flame that had 300 ms left when the round ended vanishes after 300 ms more of drawing.
        for (const flame of state.flames) this.#drawFlame(context, flame.remainingMs - this.#overMs, flame);
        // In each row the bombs come last, so that nobody hides one by standing on it, and before them the user's own
        // figure, the first in the list.
        const standing = [...state.players.filter(({ alive }) => alive).reverse(), ...state.bombs].sort(
          (a, b) => a.row - b.row,
        );
        // The layering within a row relies on sort being stable. The reversal works on the new
        // array that filter returns, so the state's own list keeps its order.
        for (const thing of standing) {
          // Only bombs have a fuse, which tells the two types apart.
          if ("fuseMs" in thing) this.#drawBomb(context, thing);
          else this.#drawPlayer(context, thing, state);
        }
        for (const tumble of this.#tumbles) this.#drawTumble(context, tumble);
        this.#scraps.draw(context);
        // A callout starts 34 pixels above the middle of the cell and rises by 16 more during its
        // 800 ms.
        for (const { text, x, y, bornMs } of this.#callouts) {
          drawCallout(context, translateForDocumentLocale(text), x, y - 34 - (this.#nowMs - bornMs) / 50, 15);
        }
      },
    );
    // Stands outside the shaken block, so the words hold still. Of the 1200 ms, the first 550 show
    // the ready call and the last 650 the larger go.
    if (state.phase === "ready") {
      const text = translateForDocumentLocale(state.readyMs > 650 ? BOMBER_LABELS.ready : BOMBER_LABELS.go);
      drawCallout(context, text, BOMBER_STAGE.width / 2, BOMBER_STAGE.height / 2, state.readyMs > 650 ? 48 : 64);
    }
  }

  /**
   * Gives a value from -1 to 1, or 0 when motion is to be reduced, so callers need no check of
   * their own.
   */
  #sway(speed: number, phase = 0): number {
    return this.isCalm ? 0 : Math.sin(this.#nowMs * speed + phase);
  }

  #glide({ id, alive }: BomberPlayer, place: Cell, elapsedMs: number): void {
    const drawn = this.#drawnAt.get(id);
    // Closes part of the remaining gap: a frame of 18 ms covers a quarter of it, one of 72 ms or
    // more all of it, and a pause nothing.
    const share = Math.min(1, elapsedMs / 72);
    // Forgetting the dead makes a player who returns appear on the new cell at once instead of
    // gliding there from the old one.
    if (!alive) this.#drawnAt.delete(id);
    else if (!drawn) this.#drawnAt.set(id, place);
    else {
      // This object came from placeOf and belongs to the map, so changing it leaves the match
      // state alone.
      drawn.row += (place.row - drawn.row) * share;
      drawn.column += (place.column - drawn.column) * share;
    }
  }

  #drawThing(context: Context2D, thing: BomberThing, { x, y }: Point, size: number): void {
    const box = { x: x - size / 2, y: y - size / 2, width: size, height: size };
    // Falls through to a plain oval when the sheet's frame could not be drawn.
    if (drawSheetFrame(context, this.#pictures, BOMBER_ART.things, BOMBER_THINGS.indexOf(thing), box)) return;
    paint(context, oval(x, y, size * 0.4), PLAIN_COLORS[thing] ?? "#dca878");
  }

  #drawPlayroom(context: Context2D, state: BomberState): void {
    const { width, height } = BOMBER_STAGE;
    const picture = this.#pictures.get(BOMBER_ART.playroom.src);
    context.fillStyle = CREAM;
    // Reaches 8 pixels beyond the stage on each side, so the shake, at most 3.5 pixels, bares no
    // edge of the cream ground.
    context.fillRect(-8, -8, width + 16, height + 16);
    // The walls are the same on every board, so one picture can show them; panels mark them only
    // while it is missing.
    if (picture) context.drawImage(picture, 0, 0, width, height);
    else
      for (const { x, y } of cellsOf(state).filter(isWall).map(centerOf))
        drawPanel(context, x - 22, y - 22, 44, 44, { fill: "#4fa8a8" });
  }

  /** Stitches on the floor show how far the blast will reach, and grow as the fuse burns down. */
  #drawWarning(context: Context2D, state: BomberState, bomb: BomberBomb): void {
    // Runs from 0 for a fresh bomb to 1 when the fuse is spent. With 975 ms left it is 0.5, which
    // gives a spot of radius 13 at an opacity of 0.3.
    const heat = 1 - bomb.fuseMs / BOMB_FUSE_MS;
    for (const { x, y } of computeBlastCells(state, bomb, bomb.range).map(centerOf)) {
      faded(context, 0.12 + heat * 0.36, () => paint(context, oval(x, y, 8 + heat * 10), "#f4776a"));
      faded(context, 0.3 + heat * 0.6, () => runningStitch(context, oval(x, y, 11 + heat * 10), "#d9503f", 1.4));
    }
  }

  #drawBomb(context: Context2D, bomb: BomberBomb): void {
    const { x, y } = centerOf(bomb);
    const heat = 1 - bomb.fuseMs / BOMB_FUSE_MS;
    // The bomb grows from 25 to 50 pixels during the first 6% of its fuse, about 117 ms. Its pulse
    // widens from 3.5% to 11.5% of the size as the fuse burns down.
    const size = 50 * (0.5 + 0.5 * smoothstep(0, 0.06, heat)) * (1 + this.#sway(0.018) * (0.035 + heat * 0.08));
    paint(context, oval(x, y + 15, 19, 8), BOMBER_PLAYER_COLORS[bomb.ownerId]);
    drawSoftShadow(context, x, y + 15, 34, 12);
    this.#drawThing(context, "lit-bomb", { x, y: y - 3 }, size);
    drawGlintStar(
      context,
      x + size * 0.27,
      y - 3 - size * 0.4,
      7 + this.#sway(0.04) * 2,
      heat > 0.7 ? "#fff3c0" : "#ffb13c",
    );
  }

  #drawFlame(context: Context2D, remainingMs: number, flame: BomberFlame): void {
    // The time since the round's end has been subtracted, so this can fall below 0.
    if (remainingMs <= 0) return;
    const { x, y } = centerOf(flame);
    const age = 1 - remainingMs / FLAME_MS;
    // Swells from 0.6 to full size in the first 73 ms or so, holds, then shrinks to 0.4 during the
    // last 156 ms.
    const scale = (0.6 + 0.4 * smoothstep(0, 0.14, age)) * (1 - 0.6 * smoothstep(0.7, 1, age));
    // The cell sets the starting angle, so neighboring flames do not look alike.
    const turn = flame.row * 2 + flame.column + (this.isCalm ? 0 : age * 0.9);
    at(context, [x, y], turn, scale, () => this.#drawThing(context, "blaze", { x: 0, y: 0 }, 66));
  }

  #drawPlayer(context: Context2D, player: BomberPlayer, state: BomberState): void {
    const place = placeOf(state, player);
    const drawn = this.#drawnAt.get(player.id) ?? place;
    const { x, y } = centerOf(drawn);
    const color = BOMBER_PLAYER_COLORS[player.id];
    // The hop follows the distance still to glide: nothing at a whole cell, 5 pixels at half a
    // cell, nothing on arrival. The limit of 1 keeps a longer distance from pushing the figure
    // below the floor.
    const hop = this.isCalm ? 0 : Math.sin(Math.min(1, stepsBetween(drawn, place)) * Math.PI) * 5;
    const footY = y + 19 - hop;
    paint(context, oval(x, y + 16, 20, 8), color);
    drawSoftShadow(context, x, y + 16, 34, 12);

    // The figure alternates between faint and full every 90 ms, or stays faint when motion is
    // reduced. Before play starts it is solid, although players begin with 900 ms of protection.
    const blinks =
      state.phase === "playing" && player.invulnerableMs > 0 && (this.isCalm || Math.floor(this.#nowMs / 90) % 2 === 0);
    faded(context, blinks ? 0.55 : 1, () => {
      context.translate(x, footY);
      // Leans toward the side it is moving to and straightens up as the gap closes.
      context.rotate((place.column - drawn.column) * 0.22);
      context.scale(1, 1 + this.#sway(0.006, x) * 0.02);
      // Both times are kept for the user's own figure. They are harmless for the others, since
      // drawFigure uses the role for p1 alone.
      const isWalking = this.#nowMs - this.#steppedAtMs < STEP_MS;
      const isPleased = this.#nowMs - this.#pleasedAtMs < PLEASED_MS;
      this.#drawFigure(context, player, heroRole(state, player, { isWalking, isPleased }));
    });
    // Each charge adds three stars, spread evenly over a flat ellipse: one charge puts them 120
    // degrees apart, two put them 60 apart. A full turn takes about 2.6 seconds.
    for (let star = 0; star < player.shieldCharges * 3; star++) {
      const angle = (star / (player.shieldCharges * 3)) * Math.PI * 2 + (this.isCalm ? 0 : this.#nowMs / 420);
      drawGlintStar(context, x + Math.cos(angle) * 24, y + 6 + Math.sin(angle) * 11, 5, "#b79ae0");
    }
  }

  /** Head over heels, up and away. */
  #drawTumble(context: Context2D, { id, x, y, bornMs }: Tumble): void {
    const age = (this.#nowMs - bornMs) / TUMBLE_MS;
    // The height peaks at 64 pixels after 450 ms, and the figure fades out while still about 38
    // pixels up.
    const height = this.isCalm ? 0 : 64 * Math.sin(age * 0.8 * Math.PI);
    faded(context, 1 - smoothstep(0.7, 1, age), () => {
      context.translate(x, y - 12 - height);
      context.rotate(this.isCalm ? 0 : age * 2 * Math.PI);
      // The feet go 32 pixels below the turning point, so the figure spins around its middle
      // rather than its feet.
      context.translate(0, 32);
      this.#drawFigure(context, { id, lastDirection: "right" }, BLOWN_UP);
    });
  }

  /** Draws a player with the feet at the origin. The role is for the user's companion alone. */
  #drawFigure(
    context: Context2D,
    { id, lastDirection }: Pick<BomberPlayer, "id" | "lastDirection">,
    role: CompanionRole,
  ) {
    // Returns before the mirroring below, which therefore applies only to the simpler figures.
    if (id === "p1" && this.companion?.isReady) return this.companion.drawPiece(context, HERO_ROOM, role, this.#nowMs);
    if (lastDirection === "left") context.scale(-1, 1);
    const hero = this.heroSrc && this.#pictures.get(this.heroSrc);
    const isToy = id === "bot1" || id === "bot2";
    // Checks for the sheet first, because drawThing would settle for an oval, while a toy without
    // its picture should get the token.
    if (isToy && this.#pictures.has(BOMBER_ART.things.src)) this.#drawThing(context, id, { x: 0, y: -28 }, 64);
    else if (!isToy && hero) drawStanding(context, hero, 0, 0, HERO_ROOM.height);
    else drawMascotToken(context, 0, -20, 42, { accent: BOMBER_PLAYER_COLORS[id] });
  }
}
