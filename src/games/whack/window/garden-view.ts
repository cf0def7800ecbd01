/*
 * Builds the still parts of the garden once and moves the fireflies and the star on each draw. The
 * fireflies depend on the clock alone, while the star follows the match state. Between draws the
 * view keeps only which stop the star was at and how far it has grown, so draw must be given the
 * time since the last one.
 */
import type { GameScene } from "../../kit/window/engine/game-scene";
import { GARDEN_SIZE, holeCenter } from "../garden-layout";
import { HOLES } from "../holes";
import { WHACK_ART } from "../whack-art";
import type { WhackDuelState } from "../whack-state";
import { addScrap, depthAt, type Image, OVER_ALL_HOLES } from "./garden-pictures";

// biome-ignore format: pairs of x and y
const FIREFLIES = [[112, 214], [142, 150], [304, 104], [466, 112], [648, 150], [660, 300], [104, 330], [174, 436], [600, 440], [728, 330]] as const;

const STAR_SIZE = 50;
/** The star dwindles for so long before it moves on. */
const STAR_LEAVING_MS = 500;

/** The lawn, the fronts of its molehills, the fireflies and the star. */
export class GardenView {
  readonly #scene: GameScene;
  readonly #fireflies: Image[];
  readonly #star: Image;
  /**
   * No stop has this index, so the first draw counts as an arrival.
   */
  #starStop = -1;
  #starGrowth = 0;

  constructor(scene: GameScene) {
    this.#scene = scene;
    scene.add.image(0, 0, WHACK_ART.garden.id).setOrigin(0).setDisplaySize(GARDEN_SIZE.width, GARDEN_SIZE.height);
    for (const hole of HOLES) {
      const { x, y } = holeCenter(hole);
      scene.add.image(x, y, WHACK_ART.lip.id).setDisplaySize(160, 80).setDepth(depthAt(hole, "lip"));
    }
    this.#fireflies = FIREFLIES.map(() => addScrap(scene, "spark", 11).setTint(0xfff0a0));
    this.#star = addScrap(scene, "star", STAR_SIZE).setDepth(OVER_ALL_HOLES);
  }

  draw({ star, phase }: WhackDuelState, clockMs: number, elapsedMs: number): void {
    FIREFLIES.forEach(([x, y], index) => {
      this.#fireflies[index]
        ?.setPosition(x + 12 * Math.sin(clockMs / 1300 + index * 2), y + 7 * Math.cos(clockMs / 900 + index * 3))
        .setAlpha(0.55 + 0.45 * Math.sin(clockMs / 420 + index * 1.7));
    });

    // Compares the stop and not the hole, so the star would grow anew even if two stops shared a
    // hole.
    if (star.sequenceIndex !== this.#starStop) this.#starGrowth = 0;
    this.#starStop = star.sequenceIndex;
    this.#starGrowth = Math.min(1, this.#starGrowth + elapsedMs / 140);
    // The star shrinks to half and not to nothing: full size at 500 ms left, 0.75 at 250 and 0.5
    // at 0.
    const size = this.#scene.reducedMotion
      ? 1
      : this.#starGrowth * Math.min(1, 0.5 + star.remainingMs / STAR_LEAVING_MS / 2);
    const { x, y } = holeCenter(star.holeIndex);
    this.#star
      .setVisible(phase !== "match-over")
      .setDisplaySize(STAR_SIZE * size, STAR_SIZE * size)
      .setPosition(x - 34, y - 34 + 4 * Math.sin(clockMs / 220))
      .setRotation(0.12 * Math.sin(clockMs / 330));
  }
}
