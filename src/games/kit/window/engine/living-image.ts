import { stageSizeAt } from "../../../../pet-window/canvas/render-surface";
import { STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../../../../pet-window/canvas/stage";
import type { AnimationState } from "../../../../rig/clips/clip";
import type { Size } from "../../../../shell/geometry";
import { logFor } from "../../../../shell/log";
import type { CompanionRole } from "../../companion-role";
import { LiveCompanion } from "../live-companion";
import type { GameScene } from "./game-scene";

const log = logFor("companion");

type Image = Phaser.GameObjects.Image;

const TEXTURE = "living companion";

/** Replaces the companion's still picture with the moving companion, once that can act. */
export class LivingImage {
  /** The scale of the image at rest. */
  scale = 1;
  /** The figure's height, in units of the scene. */
  height = 0;
  /** The empty space in the image above the figure at rest. */
  headroom = 0;

  /** The line on which the figure stands, as a share of the image's height. */
  soles = 1;
  /** The key of the companion's texture, for other images that show it too. */
  readonly texture = TEXTURE;

  readonly #scene: GameScene;
  readonly #image: Image;
  readonly #room: Size;
  readonly #companion = new LiveCompanion("right");
  #texture: Phaser.Textures.CanvasTexture | null = null;

  /**
   * The image stands on its lower edge and is fitted into `room`. `sprites` are the states that a doll may play as
   * sprites. `onArrival` is called when the companion can act, which changes the measures above.
   */
  constructor(scene: GameScene, image: Image, room: Size, sprites: readonly AnimationState[], onArrival = () => {}) {
    this.#scene = scene;
    this.#image = image;
    this.#room = room;
    this.#fit();
    this.#companion.load(sprites).then(
      () => {
        if (!this.#companion.isReady) return;
        this.#moveIn();
        onArrival();
      },
      (error) => log.warn("The companion plays as a picture", error),
    );
  }

  /** Replaces the still picture, unless the companion itself can act already. */
  showPicture(texture: string): void {
    if (this.#texture) return;
    this.#image.setTexture(texture);
    this.#fit();
  }

  release(): void {
    this.#companion.release();
    this.#texture = null;
  }

  play(role: CompanionRole, sceneMs: number): void {
    if (!this.#texture || !this.#companion.isRepaintDue(sceneMs)) return;
    this.#companion.paintOnto(this.#texture.context, role, sceneMs);
    this.#texture.refresh();
  }

  #fit(): void {
    this.scale = Math.min(this.#room.width / this.#image.width, this.#room.height / this.#image.height);
    this.height = this.#image.height * this.scale;
  }

  #moveIn(): void {
    const { outline } = this.#companion;
    const fitted = Math.min(this.#room.width / outline.width, this.#room.height / outline.height);
    // The texture has as many pixels as are shown, because the engine drops rows and columns of a larger one.
    const { width, height } = stageSizeAt(fitted * this.#scene.density);
    this.#texture = this.#scene.textures.createCanvas(TEXTURE, Math.round(width), Math.round(height));
    if (!this.#texture) return;
    this.scale = 1 / this.#scene.density;
    this.height = outline.height * fitted;
    this.headroom = outline.y * fitted;
    this.soles = (outline.y + outline.height) / STAGE_HEIGHT;
    this.#image.setTexture(TEXTURE).setOrigin(STAGE_CENTER_X / STAGE_WIDTH, this.soles);
  }
}
