import type * as Phaser from "phaser";
import type { GameScene } from "../../kit/window/engine/game-scene";
import type { LivingImage } from "../../kit/window/engine/living-image";
import { holeCenter } from "../garden-layout";
import { hammerPose } from "../hammer-pose";
import { WHACK_ART } from "../whack-art";
import type { WhackDuelState } from "../whack-state";
import { actorFrame, addActor, addScrap, depthAt, type Image, OVER_ALL_HOLES } from "./garden-pictures";

const SIZE = 124;
/** The companion rides on the hammer's head, this far above the tip of its tail. */
const RIDER = { size: 72, y: -92 };

/** The hammer spirit, the ring round the hole that it aims at, and the lens of its scan. */
export class HammerView {
  readonly #scene: GameScene;
  readonly #doll: Image;
  #rider: Image | null = null;
  readonly #body: Phaser.GameObjects.Container;
  readonly #ring: Image;
  readonly #lens: Image;
  #place: { x: number; y: number } | null = null;

  constructor(scene: GameScene) {
    this.#scene = scene;
    this.#doll = addActor(scene, "hammer", SIZE).setOrigin(0.5, 0.9);
    this.#body = scene.add.container(0, 0, [this.#doll]);
    this.#body.setDepth(OVER_ALL_HOLES + 1);
    this.#ring = scene.add.image(0, 0, WHACK_ART.aim.id).setDisplaySize(170, 85);
    this.#lens = addScrap(scene, "lens", 96).setOrigin(0.41).setDepth(OVER_ALL_HOLES);
  }

  seatPicture(texture: string): void {
    this.#rider = this.#scene.add.image(0, RIDER.y, texture).setOrigin(0.5, 1);
    this.#rider.setScale(RIDER.size / Math.max(this.#rider.width, this.#rider.height));
    this.#body.add(this.#rider);
  }

  /** Seats the companion itself, whose picture is also the mole's, in place of its portrait. */
  seat({ texture, height, soles, scale }: LivingImage): void {
    this.#rider
      ?.setTexture(texture)
      .setOrigin(0.5, soles)
      .setScale((scale * RIDER.size) / height);
  }

  draw({ hammer, roles, phase }: WhackDuelState, clockMs: number, elapsedMs: number): void {
    const aim = holeCenter(hammer.aimHoleIndex);
    const playing = phase === "playing";
    // The rules' timers stand still between the rounds, perhaps in the middle of a swing.
    const swingMs = playing ? hammer.swingMs : 0;
    const pull = this.#scene.reducedMotion ? 1 : 1 - Math.exp(-elapsedMs / (swingMs > 0 ? 25 : 55));
    this.#place ??= { ...aim };
    this.#place.x += (aim.x - this.#place.x) * pull;
    this.#place.y += (aim.y - this.#place.y) * pull;

    const pose = hammerPose({ ...hammer, swingMs });
    const lean = (aim.x - this.#place.x) * 0.12;
    this.#body
      .setPosition(this.#place.x + pose.x, this.#place.y + pose.y + 3 * Math.sin(clockMs / 380))
      .setAngle(pose.angle + lean + 2 * Math.sin(clockMs / 470))
      .setScale(swingMs > 0 && hammer.swingKind === "heavy" ? 1.2 : 1);
    this.#doll.setFrame(actorFrame(swingMs > 0 ? "strikingHammer" : "hammer"));
    this.#rider?.setVisible(roles.p1 === "hammer");
    this.#ring.setPosition(aim.x, aim.y + 5).setDepth(depthAt(hammer.aimHoleIndex, "ground"));

    this.#lens.setVisible(playing && hammer.scanHoleIndex !== null);
    const scanned = holeCenter(hammer.scanHoleIndex ?? 0);
    this.#lens.setPosition(scanned.x + 8 * Math.cos(clockMs / 110), scanned.y - 10 + 4 * Math.sin(clockMs / 110));
  }
}
