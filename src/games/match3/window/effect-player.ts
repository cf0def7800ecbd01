import * as Phaser from "phaser";
import type { Point } from "../../../shell/geometry";
import { clamp, lerp } from "../../../shell/numbers";
import { translate } from "../../../shell/texts";
import type { PlayerId } from "../../host/session/participants";
import { type GameStrip, stripDurationMs, stripFrameAt } from "../../kit/art/game-art";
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
/** Above this row a flight would pass behind the players' cards. */
const CEILING = 160;

type Image = Phaser.GameObjects.Image;
type EffectOf<Kind extends Effect["kind"]> = Extract<Effect, { kind: Kind }>;

interface Showing {
  ageMs: number;
  durationMs: number;
  pose(ageMs: number): void;
}

/** Puts effects on the stage and takes them away. They age by the match's clock, not by the engine's. */
export class EffectPlayer {
  /** Where each player's next flight starts: the middle of what they last cleared. */
  readonly attackOrigin: Record<PlayerId, Point> = { p1: boardPoint("p1"), p2: boardPoint("p2") };
  readonly #scene: GameScene;
  readonly #active = new Map<Image, Showing>();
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
        this.#burst(effect);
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

  advance(elapsedMs: number): void {
    for (const [image, showing] of this.#active) {
      showing.ageMs += elapsedMs;
      if (showing.ageMs < showing.durationMs) showing.pose(showing.ageMs);
      else this.#release(image);
    }
  }

  destroy(): void {
    for (const image of this.#active.keys()) this.#release(image);
  }

  #keep(image: Image, durationMs: number, pose: Showing["pose"]): void {
    this.#active.set(image, { ageMs: 0, durationMs, pose });
    pose(0);
  }

  #release(image: Image): void {
    this.#active.delete(image);
    this.#labelBoxes.delete(image);
    image.destroy();
  }

  /** Plays a strip, or with reduced motion shows its middle frame. `place` gets the time since it began. */
  #strip(
    strip: GameStrip,
    size: number,
    depth: number,
    durationMs: number,
    place: (image: Image, ageMs: number) => void,
  ): void {
    const scene = this.#scene;
    if (!scene.hasArt(strip)) return;
    const image = scene.add
      .image(0, 0, strip.id, strip.frameCount / 2)
      .setScale(size / strip.frameWidth)
      .setDepth(depth);
    const pose = (ageMs: number) => {
      if (scene.reducedMotion) return place(image, durationMs);
      image.setFrame(stripFrameAt(strip, ageMs) ?? strip.frameCount - 1);
      place(image, ageMs);
    };
    this.#keep(image, scene.reducedMotion ? STILL_MS : durationMs, pose);
  }

  #burst({ strip, at, size }: EffectOf<"strip">): void {
    if (this.#active.size >= EFFECT_BUDGET) return;
    this.#strip(strip, size, DEPTH.strip, stripDurationMs(strip), (image) => image.copyPosition(at));
  }

  /** Moves a comet along a course, head first. With reduced motion it only shows at the end. */
  #fly(strip: GameStrip, size: number, travelMs: number, holdMs: number, course: (progress: number) => Point): void {
    this.#strip(strip, size, DEPTH.flight, travelMs + holdMs, (image, ageMs) => {
      const along = clamp(ageMs / travelMs, 0.02, 1);
      const heading = Phaser.Math.Angle.BetweenPoints(course(along - 0.02), course(along));
      image.setOrigin(COMET_HEAD, 0.5).copyPosition(course(along)).setRotation(heading);
    });
  }

  #flight({ strip, from, to, size, lift }: EffectOf<"flight">): void {
    const start = this.attackOrigin[from];
    const height = Math.min(lift, (start.y + to.y) / 2 - CEILING);
    // What a player casts on their own board swings out sideways, or it would hardly move.
    const bulge = to.x === boardPoint(from).x ? (from === "p1" ? 74 : -74) : 0;
    this.#fly(strip, size, match3TravelMs(strip), strip.frameDurationsMs.at(-1)!, (progress) => {
      const eased = Phaser.Math.Easing.Sine.In(progress) * 0.7 + progress * 0.3;
      const bow = Math.sin(Math.PI * eased);
      return { x: lerp(start.x, to.x, eased) + bulge * bow, y: lerp(start.y, to.y, eased) - height * bow };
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
    const pose = (ageMs: number) => {
      if (this.#scene.reducedMotion) return;
      const grown = Phaser.Math.Easing.Back.Out(Math.min(1, ageMs / inMs));
      image.setScale(scale * lerp(startScale, 1, grown));
      image.setAlpha(Math.min(1, (2 * ageMs) / inMs, (totalMs - ageMs) / outMs));
    };
    this.#keep(image, totalMs, pose);
  }
}
