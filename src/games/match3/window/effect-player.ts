import * as Phaser from "phaser";
import type { Point } from "../../../shell/geometry";
import { lerp } from "../../../shell/numbers";
import { translate } from "../../../shell/texts";
import type { PlayerId } from "../../host/session/participants";
import { type GameStrip, stripDurationMs } from "../../kit/art/game-art";
import type { GameScene } from "../../kit/window/engine/game-scene";
import type { Effect } from "../presentation/effects";
import { BOARD_SIDE, boardPoint } from "../presentation/layout";
import { match3TravelMs, STILL_MS } from "../presentation/sheets";
import { addRing, BARRIER_COLOR } from "./board-marks";
import { addCascadeBadge, addCross, addTag } from "./felt-tags";

/** With so many effects on stage, further strips are left out. Flights and words always show. */
export const EFFECT_BUDGET = 36;
const DEPTH = { strip: 12, flight: 32, badge: 43, label: 44 };
/** A comet's head lies this far along its frame. */
const COMET_HEAD = 0.75;
const LABEL_MS = 760;
const DART_MS = 260;

type Image = Phaser.GameObjects.Image;
type EffectOf<Kind extends Effect["kind"]> = Extract<Effect, { kind: Kind }>;

/** Puts effects on the stage, and takes each away when it is over. */
export class EffectPlayer {
  /** Where each player's next flight starts: the middle of what they last cleared. */
  readonly attackOrigin: Record<PlayerId, Point> = { p1: boardPoint("p1"), p2: boardPoint("p2") };
  readonly #scene: GameScene;
  readonly #active = new Set<Image>();
  /** The room that each label on show takes. */
  readonly #labelBoxes = new Map<Image, Phaser.Geom.Rectangle>();

  constructor(scene: GameScene) {
    this.#scene = scene;
  }

  get activeCount(): number {
    return this.#active.size;
  }

  play(effect: Effect): void {
    const scene = this.#scene;
    switch (effect.kind) {
      case "strip":
        if (this.#active.size < EFFECT_BUDGET) this.#strip(effect.strip, effect.at, effect.size);
        break;
      case "flight":
        this.#flight(effect);
        break;
      case "dart":
        this.#dart(effect);
        break;
      case "label":
        this.#label(effect);
        break;
      case "badge":
        this.#popUp(addCascadeBadge(scene, effect.cascade).setDepth(DEPTH.badge), effect.at, 200);
        break;
      case "cross":
        this.#popUp(addCross(scene).setDepth(DEPTH.badge), effect.at, 30);
        break;
      case "barrier-flash": {
        const ring = addRing(scene, BOARD_SIDE + 18, { radius: 22, width: 7, color: BARRIER_COLOR });
        this.#popUp(ring.setDepth(DEPTH.strip), boardPoint(effect.player), 0, 0.96);
        break;
      }
      case "shake":
        scene.shake(effect.durationMs, effect.intensity);
    }
  }

  destroy(): void {
    for (const image of this.#active) this.#release(image);
  }

  #release(image: Image): void {
    this.#active.delete(image);
    this.#labelBoxes.delete(image);
    this.#scene.tweens.killTweensOf(image);
    image.destroy();
  }

  /** Keeps an image on stage for so long, telling `onProgress` how far it has come, from 0 to 1. */
  #keep(image: Image, duration: number, onProgress?: (progress: number) => void): void {
    this.#active.add(image);
    onProgress?.(0);
    this.#scene.tweens.add({
      targets: image,
      state: { from: 0, to: 1 },
      duration,
      onUpdate: () => onProgress?.(Number(image.state)),
      onComplete: () => this.#release(image),
    });
  }

  #sprite(strip: GameStrip, { x, y }: Point, size: number): Phaser.GameObjects.Sprite | null {
    const scene = this.#scene;
    if (!scene.hasArt(strip)) return null;
    const sprite = scene.add.sprite(x, y, strip.id, strip.frameCount / 2).setScale(size / strip.frameWidth);
    return scene.reducedMotion ? sprite : sprite.play(strip.id);
  }

  #strip(strip: GameStrip, at: Point, size: number): void {
    const sprite = this.#sprite(strip, at, size)?.setDepth(DEPTH.strip);
    if (sprite) this.#keep(sprite, this.#scene.reducedMotion ? STILL_MS : stripDurationMs(strip));
  }

  /** Moves a comet along a course, head first. With reduced motion it only shows at the end. */
  #fly(strip: GameStrip, size: number, travelMs: number, holdMs: number, course: (progress: number) => Point): void {
    const sprite = this.#sprite(strip, course(0), size)?.setOrigin(COMET_HEAD, 0.5).setDepth(DEPTH.flight);
    if (!sprite) return;
    const place = (progress: number) => {
      const along = Phaser.Math.Clamp(progress, 0.02, 1);
      const heading = Phaser.Math.Angle.BetweenPoints(course(along - 0.02), course(along));
      sprite.copyPosition(course(along)).setRotation(heading);
    };
    if (this.#scene.reducedMotion) this.#keep(sprite, STILL_MS, () => place(1));
    else this.#keep(sprite, travelMs + holdMs, (progress) => place((progress * (travelMs + holdMs)) / travelMs));
  }

  #flight({ strip, from, to, size, lift }: EffectOf<"flight">): void {
    const start = this.attackOrigin[from];
    // What a player casts on their own board swings out sideways, or it would hardly move.
    const bulge = to.x === boardPoint(from).x ? (from === "p1" ? 74 : -74) : 0;
    this.#fly(strip, size, match3TravelMs(strip), strip.frameDurationsMs.at(-1)!, (progress) => {
      const eased = Phaser.Math.Easing.Sine.In(progress) * 0.7 + progress * 0.3;
      const bow = Math.sin(Math.PI * eased);
      return { x: lerp(start.x, to.x, eased) + bulge * bow, y: lerp(start.y, to.y, eased) - lift * bow };
    });
  }

  #dart({ strip, from, to, size }: EffectOf<"dart">): void {
    this.#fly(strip, size, DART_MS, 0, (along) => ({ x: lerp(from.x, to.x, along), y: lerp(from.y, to.y, along) }));
  }

  #label({ words, at, color, size }: EffectOf<"label">): void {
    const text = words((row, values) => translate(document.documentElement.lang, row, values));
    const tag = addTag(this.#scene, text, size, color).setDepth(DEPTH.label).copyPosition(at);
    // Many things happen at once at the end of a pair, so a label steps down until it covers no other.
    const box = tag.getBounds();
    const taken = [...this.#labelBoxes.values()];
    while (taken.some((other) => Phaser.Geom.Rectangle.Overlaps(box, other))) box.y += 6;
    this.#labelBoxes.set(tag, box);
    this.#popUp(tag, { x: at.x, y: box.centerY }, LABEL_MS - 300);
  }

  /** An image springs up from `startScale` of its size, stays, and fades. */
  #popUp(image: Image, at: Point, holdMs: number, startScale = 0.5): void {
    const [inMs, outMs] = [150, 150];
    const totalMs = inMs + holdMs + outMs;
    const { scale } = image.copyPosition(at);
    this.#keep(image, totalMs, (progress) => {
      if (this.#scene.reducedMotion) return;
      const ageMs = progress * totalMs;
      const grown = Phaser.Math.Easing.Back.Out(Math.min(1, ageMs / inMs));
      image.setScale(scale * lerp(startScale, 1, grown));
      image.setAlpha(Math.min(1, (2 * ageMs) / inMs, (totalMs - ageMs) / outMs));
    });
  }
}
