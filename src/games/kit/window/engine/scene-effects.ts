import type * as Phaser from "phaser";
import { TAU } from "../../../../shell/numbers";
import type { GameSheet } from "../../art/game-art";
import type { GameScene } from "./game-scene";

type Effect =
  Phaser.GameObjects.Image | Phaser.GameObjects.Text | Phaser.GameObjects.Shape | Phaser.GameObjects.Container;
type Motion = Omit<Phaser.Types.Tweens.TweenBuilderConfig, "targets"> & { duration: number };

export interface Scatter {
  count: number;
  /** A scrap's width, and how far it flies, in stage units. */
  size: number;
  reach: number;
  tint?: number;
}

const EFFECT_DEPTH = 100;

/** The short-lived decoration of a scene. Under reduced motion there is less of it, and it stands still. */
export class SceneEffects {
  readonly #scene: GameScene;
  readonly #live = new Set<Effect>();

  constructor(scene: GameScene) {
    this.#scene = scene;
  }

  /** Moves the object, then removes it. With too many effects alive the oldest gives way. */
  play(effect: Effect, motion: Motion): void {
    const { reducedMotion, tweens } = this.#scene;
    const [oldest] = this.#live;
    if (oldest && this.#live.size >= (reducedMotion ? 30 : 72)) this.#dispose(oldest);
    this.#live.add(effect.setDepth(effect.depth || EFFECT_DEPTH));
    const onComplete = () => this.#dispose(effect);
    if (reducedMotion) this.after(motion.duration * 0.6, onComplete);
    else tweens.add({ ease: "Cubic.easeOut", ...motion, targets: effect, onComplete });
  }

  /** Waits on the scene's clock, which a pause stops. */
  after(delayMs: number, action: () => void): void {
    this.#scene.time.delayedCall(delayMs, action);
  }

  /** Throws scraps from a point. As felt does not fade, they shrink away. */
  scatter(sheet: GameSheet, frame: number, x: number, y: number, { count, size, reach, tint }: Scatter): void {
    const still = this.#scene.reducedMotion;
    const scraps = still ? Math.ceil(count / 3) : count;
    for (let index = 0; index < scraps; index++) {
      const angle = ((index + Math.random()) / scraps) * TAU;
      const distance = reach * (0.6 + 0.4 * Math.random());
      const end = { x: x + Math.cos(angle) * distance, y: y + Math.sin(angle) * distance * 0.7 - reach * 0.3 };
      const scrap = this.#scene.add.image(still ? end.x : x, still ? end.y : y, sheet.id, frame);
      scrap.setScale((size * (0.7 + 0.5 * Math.random())) / sheet.frameWidth).setTint(tint);
      const shrink = { value: 0, ease: "Cubic.easeIn" };
      const duration = 380 + 220 * Math.random();
      this.play(scrap, { ...end, angle: Math.cos(angle) * 160, scale: shrink, duration });
    }
  }

  /** Words that rise and vanish. They shrink to fit `maxWidth`. */
  caption(x: number, y: number, text: string, { size = 22, color = "#fff8ee", maxWidth = 300 } = {}): void {
    const words = this.#scene.addText(x, y, text, size, { color }).setDepth(EFFECT_DEPTH + 1);
    words.setScale(Math.min(1, maxWidth / words.width));
    this.play(words, { y: y - 26, alpha: { value: 0, ease: "Quint.easeIn" }, duration: 950 });
  }

  /** Also drops every delayed call of the scene. */
  clear(): void {
    this.#scene.time.removeAllEvents();
    for (const effect of this.#live) this.#dispose(effect);
  }

  #dispose(effect: Effect): void {
    if (!this.#live.delete(effect)) return;
    this.#scene.tweens.killTweensOf(effect);
    effect.destroy();
  }
}
