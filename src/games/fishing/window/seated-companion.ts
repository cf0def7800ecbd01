import type * as Phaser from "phaser";
import type { CompanionRole } from "../../kit/companion-role";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { LivingImage } from "../../kit/window/engine/living-image";

const ROOM = { width: 104, height: 126 };

/** The user's companion, who takes a seat in one of the two figures and changes it between the rounds. */
export class SeatedCompanion {
  readonly #image: Phaser.GameObjects.Image;
  readonly #living: LivingImage;
  #clockMs = 0;

  constructor(scene: GameScene, texture: string) {
    this.#image = scene.add.image(0, 0, texture).setOrigin(0.5, 1);
    this.#living = new LivingImage(scene, this.#image, ROOM, ["cheer"]);
  }

  release(): void {
    this.#living.release();
  }

  play(role: CompanionRole, elapsedMs: number): void {
    this.#clockMs += elapsedMs;
    this.#living.play(role, this.#clockMs);
  }

  /** Behind everything else in the figure. Returns the image, to be moved; `size` is its share of the angler's. */
  sitIn(figure: Phaser.GameObjects.Container, size: number): Phaser.GameObjects.Image {
    if (this.#image.parentContainer !== figure) figure.addAt(this.#image, 0);
    return this.#image.setScale(this.#living.scale * size);
  }

  /** The angler's height. */
  get height(): number {
    return this.#living.height;
  }
}
