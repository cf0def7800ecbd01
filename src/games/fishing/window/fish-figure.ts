import type * as Phaser from "phaser";
import type { Point } from "../../../shell/geometry";
import { clamp01, lerp, TAU } from "../../../shell/numbers";
import { GAME_CHARACTER_ACTIONS } from "../../kit/art/character-art";
import { addPicture } from "../../kit/window/engine/add-picture";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { DASH_FX_MS } from "../constants";
import { WATER_Y, WORLD_TOP } from "../cove-layout";
import type { FishingDuelState, FishState } from "../fishing-state";
import { DEPTHS } from "./fishing-depths";
import type { SeatedCompanion } from "./seated-companion";

const SHEET = GAME_CHARACTER_ACTIONS.fishingFish;
const WIDTH = 108;
const MOUTH = { x: 44, y: 8 };
/** How large the fish's rider is beside the angler. */
const RIDER_SIZE = 0.68;

export const LANDING_MS = 700;
/** Where a caught fish dangles from the rod. */
export const LANDING = { x: 574, y: WATER_Y - WORLD_TOP - 44 };

function beatsPerSecond(fish: FishState): number {
  if (fish.struggling || fish.dashFxMs > 0 || fish.netSnareMs > 0) return 4.5;
  return fish.moveX || fish.moveY ? 2.4 : 0.7;
}

/** The fish, with its player's companion on its back. */
export class FishFigure {
  readonly #scene: GameScene;
  readonly #figure: Phaser.GameObjects.Container;
  readonly #body: Phaser.GameObjects.Image;
  #rider: SeatedCompanion | null = null;
  #beats = 0;
  #heading: -1 | 1 = 1;
  /** Follows `#heading` from -1 to 1, so that the fish turns instead of flipping. */
  #turn = 1;
  #tilt = 0;

  constructor(scene: GameScene) {
    this.#scene = scene;
    this.#body = addPicture(scene, SHEET, WIDTH, "#ff8f5e");
    this.#figure = scene.add.container(0, 0, [this.#body]).setDepth(DEPTHS.figures);
  }

  /** The side to which it looks. */
  get heading(): -1 | 1 {
    return this.#heading;
  }

  /** Where the line is fastened to the fish. */
  get mouth(): Point {
    return this.#figure.getLocalTransformMatrix().transformPoint(MOUTH.x, MOUTH.y);
  }

  /** Without a companion the fish swims alone. */
  seat(companion: SeatedCompanion | null): void {
    this.#rider = companion;
  }

  /** `afterMs` is the time since the round was decided. */
  draw({ fish, rod, phase, records }: FishingDuelState, afterMs: number, elapsedMs: number): void {
    const calm = this.#scene.reducedMotion;
    const follow = calm ? 1 : Math.min(1, elapsedMs / 60);
    const playing = phase === "playing";
    const landed = afterMs > 0 && records.at(-1)?.capture ? clamp01(afterMs / LANDING_MS) : 0;
    if (!calm) this.#beats += (elapsedMs / 1000) * (landed ? 3 : beatsPerSecond(fish));
    if (Math.abs(fish.moveX) > 0.08) this.#heading = fish.moveX < 0 ? -1 : 1;
    if (landed || phase === "ready") this.#heading = 1;
    this.#turn += (this.#heading - this.#turn) * follow;
    this.#tilt += ((playing ? fish.moveY * 0.3 * this.#heading : 0) - this.#tilt) * follow;

    const wave = Math.sin(this.#beats * TAU);
    const dash = calm ? 0 : fish.dashFxMs / DASH_FX_MS;
    const stretch = playing ? Math.sin(dash * Math.PI) : 0;
    // A dash is a jump in the rules; the picture catches up with it within a few frames.
    const lag = playing ? dash ** 4 * 60 : 0;
    const thrash = fish.struggling ? wave * (0.06 + rod.tension / 900) : 0;
    const somersault = afterMs > 0 && !landed && !calm ? clamp01(afterMs / LANDING_MS) : 0;
    const leap = Math.sin(somersault * Math.PI) * 46;

    this.#body.setFrame(Math.floor(this.#beats * SHEET.frameCount) % SHEET.frameCount);
    // A tall companion has its legs behind the fish, as if it sat astride.
    this.#rider
      ?.sitIn(this.#figure, RIDER_SIZE)
      .setPosition(19, -25 + this.#rider.height * RIDER_SIZE * 0.16)
      .setRotation(-stretch * 0.4 - wave * 0.04);
    this.#figure
      .setPosition(
        lerp(fish.x - fish.dashDirectionX * lag, LANDING.x, landed ** 2),
        lerp(fish.y - fish.dashDirectionY * lag + wave * 1.5 - leap, LANDING.y, landed ** 2),
      )
      .setRotation(this.#tilt + thrash - landed * (0.9 + wave * 0.12) - somersault * TAU * this.#heading)
      .setScale(this.#turn * (1 + stretch * 0.14), 1 - stretch * 0.1);
  }
}
