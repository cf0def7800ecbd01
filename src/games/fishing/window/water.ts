/*
 * Draws the tide's band with its arrows and its effect on fish and net, then the bubbles above it
 * on the same layer. The layer is cleared and rebuilt from the state at each draw, while the arrow
 * pictures are reused. Only the bubbles are remembered between draws, with birth times on the
 * clock that the caller passes in.
 */
import type * as Phaser from "phaser";
import { addPicture } from "../../kit/window/engine/add-picture";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { stitchLine } from "../../kit/window/engine/running-stitch";
import { NET_RADIUS, TIDE_FLOW_MS, TIDE_HALF_HEIGHT, TIDE_WARNING_MS } from "../constants";
import { COVE_SIZE } from "../cove-layout";
import { FISHING_TACKLE } from "../fishing-art";
import type { FishingDuelState } from "../fishing-state";
import { DEPTHS } from "./fishing-depths";

const { width: WIDTH } = COVE_SIZE;
const ARROW_GAP = 80;
const BUBBLE_MS = 700;
const BUBBLE_GAP_MS = 70;

const FOAM = 0xf0fffc;
/** A caught fish churns up the water. */
const CHURN_GAP_MS = 24;

/** What moves in the water: the current with all that it meets, and the bubbles that the fish leaves behind. */
export class Water {
  readonly #layer: Phaser.GameObjects.Graphics;
  readonly #arrows: Phaser.GameObjects.Image[];
  #bubbles: { x: number; y: number; bornMs: number }[] = [];

  constructor(scene: GameScene) {
    this.#layer = scene.add.graphics().setDepth(DEPTHS.water);
    // One arrow per gap covers the width, and one more lets the row wrap out of sight. A width of
    // 960, for example, would need 12 and get 13.
    this.#arrows = Array.from({ length: Math.ceil(WIDTH / ARROW_GAP) + 1 }, () =>
      addPicture(scene, FISHING_TACKLE.arrow, 26).setDepth(DEPTHS.water),
    );
  }

  /** Under reduced motion the time stands still, and no bubbles rise. */
  draw(state: FishingDuelState, timeMs: number): void {
    this.#layer.clear();
    // Here the warning counts as flowing too, so the band shows before the current starts; the
    // same name in the method below means the active phase alone.
    const flows = state.phase === "playing" && state.tide.phase !== "idle";
    for (const arrow of this.#arrows) arrow.setVisible(flows);
    if (flows) this.#drawCurrent(state, timeMs);
    if (timeMs > 0) this.#drawBubbles(state, timeMs);
  }

  #drawCurrent(state: FishingDuelState, timeMs: number): void {
    const { tide } = state;
    const flows = tide.phase === "active";
    // An active tide is at full strength while activeMs is at least a fifth of TIDE_FLOW_MS, and a
    // tenth gives 0.5. A warning grows stronger as its time runs down: with a quarter left it is
    // at 0.75.
    const strength = flows ? Math.min(1, (5 * tide.activeMs) / TIDE_FLOW_MS) : 1 - tide.warningMs / TIDE_WARNING_MS;
    const color = flows ? 0xe4fffc : 0xffe08a;
    // The pattern stands still during the warning and moves 120 units a second once the current is
    // active.
    const travel = flows ? timeMs * 0.12 : 0;
    // The upstream edge comes first, so distances along the band grow with the current in either
    // direction.
    const [from, to] = tide.directionX > 0 ? [0, WIDTH] : [WIDTH, 0];
    this.#layer
      .fillStyle(color, 0.24 * strength)
      .fillRect(0, tide.laneY - TIDE_HALF_HEIGHT, WIDTH, 2 * TIDE_HALF_HEIGHT);
    this.#layer.lineStyle(2.2, color, 0.9 * strength);
    for (const y of [tide.laneY - TIDE_HALF_HEIGHT, tide.laneY + TIDE_HALF_HEIGHT])
      stitchLine(this.#layer, from, y, to, y, travel);
    for (const [index, arrow] of this.#arrows.entries()) {
      // The row wraps over its whole length, shifted back by half a gap. With 13 arrows over a
      // width of 960, positions run from -40 to just under 1000, so an arrow jumps back while it
      // is beyond the edge.
      const way = ((index * ARROW_GAP + travel) % (this.#arrows.length * ARROW_GAP)) - ARROW_GAP / 2;
      arrow
        .setPosition(from + way * tide.directionX, tide.laneY + Math.sin(way / 50) * 20)
        .setFlipX(tide.directionX < 0)
        .setTint(color)
        .setAlpha(0.8 * strength);
    }
    if (tide.affectingFish) this.#drawDrift(state, timeMs);
    if (tide.netCancelled) this.#drawDeflection(state);
  }

  /** The current pushes from behind. */
  #drawDrift({ fish, tide }: FishingDuelState, timeMs: number): void {
    // Three streaks trail upstream of the fish, 28 to 40 long; the outer two start 60 behind its
    // centre, the middle one 52.
    const length = 34 + 6 * Math.sin(timeMs / 80);
    for (const side of [-1, 0, 1]) {
      const from = fish.x - (52 + 8 * Math.abs(side)) * tide.directionX;
      const y = fish.y + 15 * side;
      this.#layer.lineStyle(3, FOAM, 0.75).lineBetween(from, y, from - length * tide.directionX, y + 3 * side);
    }
  }

  /** The current parts before an open net. */
  #drawDeflection({ rod, tide }: FishingDuelState): void {
    this.#layer.lineStyle(3, FOAM, 0.8);
    for (const side of [-1, 1]) {
      for (const row of [0, 1]) {
        this.#layer.beginPath();
        // Nine points run from 1.5 net radii upstream to 0.5 downstream. The bulge peaks at -0.1,
        // just before the net's centre, at 0.85 of the radius for the inner row and 1.07 plus 8
        // for the outer.
        for (let step = 0; step <= 8; step++) {
          const way = -1.5 + step / 4;
          const bulge = NET_RADIUS * (0.85 + 0.22 * row) * Math.exp(-0.9 * (way + 0.1) ** 2) + 8 * row;
          this.#layer.lineTo(rod.netX + way * NET_RADIUS * tide.directionX, rod.netY + side * bulge);
        }
        this.#layer.strokePath();
      }
    }
  }

  #drawBubbles({ fish, phase }: FishingDuelState, timeMs: number): void {
    // Bubbles are added in order of birth, so the last is the newest and sets the wait for the
    // next. With an empty list the wait counts from time 0.
    this.#bubbles = this.#bubbles.filter(({ bornMs }) => timeMs - bornMs < BUBBLE_MS);
    const sinceLast = timeMs - (this.#bubbles.at(-1)?.bornMs ?? 0);
    // A hooked fish takes this branch even while it moves, so churn replaces the swimming trail.
    // The angle turns by many radians between bubbles, which scatters them round an ellipse
    // instead of tracing it.
    if (phase === "playing" && fish.hooked && sinceLast >= CHURN_GAP_MS) {
      const angle = timeMs * 2.4;
      this.#bubbles.push({ x: fish.x + Math.cos(angle) * 54, y: fish.y + Math.sin(angle) * 34, bornMs: timeMs });
    } else if (phase === "playing" && (fish.moveX !== 0 || fish.moveY !== 0) && sinceLast >= BUBBLE_GAP_MS) {
      this.#bubbles.push({ x: fish.x - fish.moveX * 44, y: fish.y + Math.sin(timeMs) * 14, bornMs: timeMs });
    }
    // Place and size follow from age alone: after 350 of 700 ms a bubble is 11 higher, has radius
    // 4 and is at half its first opacity.
    for (const { x, y, bornMs } of this.#bubbles) {
      const age = (timeMs - bornMs) / BUBBLE_MS;
      this.#layer.lineStyle(1.5, FOAM, 0.8 * (1 - age)).strokeCircle(x, y - age * 22, 2 + age * 4);
    }
  }
}
