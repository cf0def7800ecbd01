/*
 * Draws the angler and the rod anew each frame from the duel's state. `draw` eases the bend and
 * turns the reel, poses the figure, sets `tip`, and only then draws the rod from the hand to that
 * tip. The bend and the reel's turns last from frame to frame, so the motion depends on the time
 * that has passed. `seat` chooses between the cat and a companion, which also decides the grip and
 * whether a reel is drawn.
 */
import type * as Phaser from "phaser";
import type { Point } from "../../../shell/geometry";
import { lerp, TAU } from "../../../shell/numbers";
import { GAME_CHARACTER_ACTIONS } from "../../kit/art/character-art";
import { addPicture } from "../../kit/window/engine/add-picture";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { NET_WINDUP_MS } from "../constants";
import { PIER, WORLD_TOP } from "../cove-layout";
import type { FishingDuelState } from "../fishing-state";
import { DEPTHS } from "./fishing-depths";
import type { SeatedCompanion } from "./seated-companion";

const SHEET = GAME_CHARACTER_ACTIONS.fishingAngler;
/**
 * In the scene's coordinates, with the top of the world taken off the pier's height.
 */
const FEET = { x: 696, y: PIER.y - WORLD_TOP + 5 };
const SIZE = 126;
/** Where the rod leaves the hand, from the feet. */
const GRIPS = { cat: { x: -44, y: -43 }, companion: { x: -14, y: -34 } };
const ROD_LINKS = 14;

/** The angler on the pier, with a rod that bends under the fish. A player's companion takes the cat's place. */
export class AnglerFigure {
  readonly #scene: GameScene;
  readonly #figure: Phaser.GameObjects.Container;
  readonly #cat: Phaser.GameObjects.Image;
  readonly #rod: Phaser.GameObjects.Graphics;
  /**
   * Whole turns of the reel, so 1.5 is one and a half. They drive the cat's frames, the sway of
   * the body and the reel's handle.
   */
  #reelTurns = 0;
  /** From -1, raised, to 1, bent down to the water. */
  #bend = 0;
  /**
   * The end of the rod in the scene. It stays at the origin until the first `draw`.
   */
  tip: Point = { x: 0, y: 0 };

  constructor(scene: GameScene) {
    this.#scene = scene;
    // The origin at the bottom centre puts the feet on the container's own point, so the figure
    // leans and stretches from the feet.
    this.#cat = addPicture(scene, SHEET, SIZE, "#f7c63f").setOrigin(0.5, 1);
    scene.add.ellipse(FEET.x, FEET.y - 2, 66, 8, 0x3a1a2c, 0.28).setDepth(DEPTHS.water);
    this.#figure = scene.add.container(FEET.x, FEET.y, [this.#cat]).setDepth(DEPTHS.figures);
    this.#rod = scene.add.graphics().setDepth(DEPTHS.rod);
  }

  /** Without a companion the cat fishes. */
  seat(companion: SeatedCompanion | null): void {
    this.#cat.setVisible(companion === null);
    companion?.sitIn(this.#figure, 1).setPosition(0, 0).setRotation(0);
  }

  /** `afterMs` is the time since the round was decided. */
  draw({ fish, rod, records }: FishingDuelState, afterMs: number, elapsedMs: number): void {
    const calm = this.#scene.reducedMotion;
    const cheers = afterMs > 0 && records.at(-1)?.capture;
    // Tension 0 bends the rod by 0.35 and tension 100 by almost exactly 1. The strain ends once
    // the round is decided.
    const strain = fish.hooked && !afterMs ? 0.35 + rod.tension / 154 : 0;
    // Lifts the rod just after a miss and during the first half of the net's windup, as both
    // timers count down.
    const jerk = rod.hookMissFxMs > 250 || rod.netWindupMs > NET_WINDUP_MS / 2 ? 0.5 : 0;
    if (rod.reeling && !afterMs && !calm) this.#reelTurns += elapsedMs / 330;
    // A frame of 16 ms closes a fifth of the gap. The cap at 1 keeps a long frame from
    // overshooting.
    this.#bend += (strain - jerk - this.#bend) * Math.min(1, elapsedMs / 80);

    const crank = Math.sin(this.#reelTurns * TAU);
    const hop = cheers && !calm ? Math.abs(Math.sin(afterMs / 150)) * 7 : 0;
    this.#cat.setFrame(Math.floor(this.#reelTurns * SHEET.frameCount) % SHEET.frameCount);
    this.#figure
      .setY(FEET.y - hop)
      .setRotation(this.#bend * 0.15 + crank * 0.012)
      .setScale(1, 1 + crank * 0.012);
    this.tip = { x: lerp(590, 566, this.#bend), y: lerp(-22, 46, this.#bend) + crank * 2 * strain - hop };
    this.#drawRod();
  }

  #drawRod(): void {
    const { tip } = this;
    const hand = this.#cat.visible ? GRIPS.cat : GRIPS.companion;
    // Taken after the figure has been moved, turned and scaled, so the rod stays in the hand.
    const grip = this.#figure.getLocalTransformMatrix().transformPoint(hand.x, hand.y);
    const knee = { x: lerp(grip.x, tip.x, 0.42), y: grip.y - 36 - this.#bend * 22 };
    // A quadratic Bézier curve: share 0 is the grip, share 1 the tip, and the knee draws the
    // middle towards itself without lying on the curve.
    const along = (axis: "x" | "y", share: number) =>
      lerp(lerp(grip[axis], knee[axis], share), lerp(knee[axis], tip[axis], share), share);
    const rod = this.#rod.clear();
    // A dark rod at full width, then a narrower light one slightly higher, as its highlight.
    for (const [color, thickness, lift] of [
      [0x7a4530, 1, 0],
      [0xd0925e, 0.55, 0.7],
    ] as const) {
      for (let link = 0; link < ROD_LINKS; link++) {
        // Each link runs a fifth of its length into the next to hide the joints, and the last one
        // stops at the tip.
        const [from, to] = [link / ROD_LINKS, Math.min(1, (link + 1.2) / ROD_LINKS)];
        rod.lineStyle(lerp(5.4, 2.2, from) * thickness, color);
        rod.lineBetween(along("x", from), along("y", from) - lift, along("x", to), along("y", to) - lift);
      }
    }
    for (const share of [0.4, 0.72, 1])
      rod.fillStyle(0xefb544).fillCircle(along("x", share), along("y", share) + 1, 2.6);
    if (this.#cat.visible) return;

    const crank = this.#reelTurns * TAU;
    rod.fillStyle(0xc4433c).fillCircle(grip.x, grip.y, 9).fillStyle(0xfff2dc).fillCircle(grip.x, grip.y, 5.5);
    rod.fillStyle(0x7a4530).fillCircle(grip.x + Math.cos(crank) * 6, grip.y + Math.sin(crank) * 6, 2.8);
  }
}
