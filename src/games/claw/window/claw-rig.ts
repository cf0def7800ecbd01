import type * as Phaser from "phaser";
import { clamp } from "../../../shell/numbers";
import { addPicture } from "../../kit/window/engine/add-picture";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { RAIL_Y, WORLD_TOP } from "../cabinet-layout";
import { CLAW_FRAMES, CLAW_SPRITES } from "../claw-art";
import type { ClawState } from "../claw-state";
import { DEPTHS, depthOfRow } from "./claw-depths";

const CLAW_WIDTH = 196;
/** The rules' claw point, as a share of the frame's height: just under the cap. */
const HUB_HEIGHT = 0.36;
/** From the claw point up to where the cord is tied on. */
const CAP_HEIGHT = 40;
/** How far the fingers close around a toy. */
const HUG = 0.72;
const CORD_TWIST = 7;

/** The trolley on its rail, the cord, and the claw that swings under them. */
export class ClawRig {
  readonly #scene: GameScene;
  readonly #trolley: Phaser.GameObjects.Image;
  readonly #cord: Phaser.GameObjects.Graphics;
  readonly #rearFinger: Phaser.GameObjects.Image;
  readonly #claw: Phaser.GameObjects.Image;
  #lastX: number | null = null;
  #swingSpeed = 0;
  /** Radians. Only the picture swings: the rules' claw hangs straight. */
  swing = 0;

  constructor(scene: GameScene) {
    const part = (frame: number) => addPicture(scene, CLAW_SPRITES.mechanism, CLAW_WIDTH, "#e8675e").setFrame(frame);
    this.#scene = scene;
    this.#cord = scene.add.graphics();
    this.#rearFinger = part(CLAW_FRAMES.rearFinger).setOrigin(0.5, HUB_HEIGHT);
    this.#claw = part(0).setOrigin(0.5, HUB_HEIGHT);
    this.#trolley = part(CLAW_FRAMES.trolley)
      .setY(RAIL_Y - WORLD_TOP)
      .setDepth(DEPTHS.freeClaw + 1);
  }

  draw({ claw, toys, phase }: ClawState, elapsedMs: number): void {
    if (elapsedMs > 0 && !this.#scene.reducedMotion) this.#sway(claw.x, elapsedMs / 1000);
    const target = toys.find(({ id }) => id === claw.lockedAim?.targetToyId);
    const hugs = claw.carriedToyId !== null || (target && phase === "closing");
    const closure = Math.min((1 - claw.opening) / 0.88, hugs ? HUG : 1);
    // The claw goes down into its toy's own row, with one finger behind the toy.
    const depth = target ? depthOfRow(target.y) : DEPTHS.freeClaw;
    this.#rearFinger
      .setPosition(claw.x, claw.y)
      .setRotation(this.swing)
      .setDepth(depth - 0.2);
    this.#claw
      .setPosition(claw.x, claw.y)
      .setRotation(this.swing)
      .setDepth(depth + 0.2);
    this.#claw.setFrame(Math.round(closure * CLAW_FRAMES.closed));
    this.#trolley.setX(claw.x);
    this.#drawCord(claw.x, claw.y - CAP_HEIGHT + 4, depth);
  }

  /** A damped spring: the claw trails behind the trolley and swings out when that stops. */
  #sway(x: number, seconds: number): void {
    const trail = clamp((x - (this.#lastX ?? x)) / seconds / 2400, -0.2, 0.2);
    this.#lastX = x;
    const slices = Math.ceil(seconds * 120);
    for (let slice = 0; slice < slices; slice++) {
      this.#swingSpeed += ((trail - this.swing) * 110 - this.#swingSpeed * 6) * (seconds / slices);
      this.swing += this.#swingSpeed * (seconds / slices);
    }
  }

  #drawCord(x: number, bottom: number, depth: number): void {
    const top = this.#trolley.y;
    const cord = this.#cord.clear().setDepth(depth);
    cord.lineStyle(8, 0xc99a6a).lineBetween(x, top, x, bottom).lineStyle(4, 0xfbe6c4);
    for (let y = bottom; y > top; y -= CORD_TWIST) cord.lineBetween(x - 3.5, y + 2.5, x + 3.5, y - 2.5);
  }
}
