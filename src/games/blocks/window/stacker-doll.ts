/*
 * Animates the pet as one image whose pose is computed anew in each draw from a few running
 * timers. hop and cheer only set those timers, while draw counts them down and turns them into
 * position, scale, angle and facial role. A non-empty heap is what marks the pet as buried: bury
 * fills it, which overrides trembling and cheering, and reset empties it. With reduced motion the
 * sway and hops stop, but the face still changes.
 */
import type { CompanionRole } from "../../kit/companion-role";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { LivingImage } from "../../kit/window/engine/living-image";
import type { SceneEffects } from "../../kit/window/engine/scene-effects";
import { BLOCKS_ART } from "../blocks-art";
import { TETROMINO_TYPES } from "../pieces";
import { STACKER_SPOT } from "../room-layout";
import type { DangerTier } from "../well";
import { addPiece, addScrap, type Image, scrapFrame } from "./cushions";

const ROOM = { width: 136, height: 190 };
const CHEER_MS = 1100;
const MOODS: Record<DangerTier, CompanionRole["state"]> = {
  safe: "idle",
  warning: "exprFocused",
  danger: "exprNervous",
  critical: "exprCrying",
};
const TREMBLE: Record<DangerTier, number> = { safe: 0, warning: 0, danger: 0.8, critical: 2 };
/** Pieces in each layer of the heap, from the floor up. */
const HEAP_LAYERS = [5, 5, 5, 4, 5, 4, 4];
const HEAP_FOOT_Y = 586;

/** The pet beside its well: it works, cheers and trembles, and at the end is buried up to its head. */
export class StackerDoll {
  readonly #scene: GameScene;
  readonly #effects: SceneEffects;
  readonly #image: Image;
  readonly #living: LivingImage;
  #heap: ReturnType<typeof addPiece>[] = [];
  #stars: Image[] = [];
  /**
   * The duration starts at 1 rather than 0, so the division in draw is valid before the first hop.
   */
  #hop = { height: 0, leftMs: 0, durationMs: 1 };
  #clockMs = 0;
  /** Also goes on with reduced motion, or the companion would keep its first face. */
  #livingMs = 0;
  #cheerMs = 0;
  /**
   * Passed along as the take of the cheer role, which gives each cheer its own number.
   */
  #cheers = 0;

  constructor(scene: GameScene, effects: SceneEffects, texture: string) {
    this.#scene = scene;
    this.#effects = effects;
    this.#image = scene.add.image(STACKER_SPOT.x, STACKER_SPOT.y, texture).setOrigin(0.5, 1);
    this.#living = new LivingImage(scene, this.#image, ROOM, ["cheer"]);
  }

  showPicture(texture: string): void {
    this.#living.showPicture(texture);
  }

  release(): void {
    this.#living.release();
  }

  cheer(): void {
    this.#cheerMs = CHEER_MS;
    this.#cheers++;
  }

  /** A higher hop takes the place of a lower one. */
  hop(height: number): void {
    const durationMs = 180 + height * 8;
    // A locked piece asks for a hop of 5 (220 ms), and a cleared line right after it for one of 22
    // (356 ms), which takes over. The other way round, the low hop is ignored until the high one
    // has ended.
    if (this.#hop.leftMs === 0 || height > this.#hop.height) this.#hop = { height, leftMs: durationMs, durationMs };
  }

  bury(seed: number): void {
    // Each layer is centered on the pet, 33 units between pieces. Five pieces lie at -66, -33, 0,
    // 33 and 66, four at -49.5 to 49.5, so a layer of four covers the gaps of a layer of five. Odd
    // slots sit 5 units higher to make the heap uneven.
    const places = HEAP_LAYERS.flatMap((count, layer) =>
      Array.from({ length: count }, (_, slot) => ({
        x: STACKER_SPOT.x + (slot - (count - 1) / 2) * 33,
        y: HEAP_FOOT_Y - layer * 20 - (slot % 2) * 5,
      })),
    );
    this.#heap = places.map(({ x, y }, index) => {
      const type = TETROMINO_TYPES[(5 * index + seed) % TETROMINO_TYPES.length] ?? "I";
      const piece = addPiece(this.#scene, type, x, y, 16).setDepth(10);
      // The remainder runs from 0 to 8, so angles range from -44 to 44 degrees. With seed 3, piece
      // 1 gives 10 % 9 = 1 and lies at -33. Equal seeds build equal heaps.
      piece.setAngle((((index * 7 + seed) % 9) - 4) * 11);
      if (!this.#scene.reducedMotion) this.#drop(piece, index);
      return piece;
    });
    this.#stars = [0, 1, 2].map(() => addScrap(this.#scene, "spark", 0, 0, 22).setTint(0xffc93c).setDepth(11));
  }

  #drop(piece: ReturnType<typeof addPiece>, index: number): void {
    // Reads the resting pose before the piece is moved above the stage, because the tween needs it
    // as its goal. The piece must therefore be placed and turned before this call.
    const { x, y, angle } = piece;
    const [delay, duration] = [34 * index, 470 + 55 * (index % 5)];
    piece.setPosition(x + ((index * 83) % 90) - 30, -50).setAngle(angle - 120);
    this.#scene.tweens.add({ targets: piece, x, y: { value: y, ease: "Bounce.easeOut" }, angle, delay, duration });
    if (index % 5 > 0) return;
    // Every fifth piece thuds. Bounce.easeOut first touches its goal at about 36% of its time, so
    // the shake and fluff at 40% come just after that contact.
    this.#effects.after(delay + duration * 0.4, () => {
      this.#scene.shake(80, 0.003);
      this.#effects.scatter(BLOCKS_ART.scraps, scrapFrame("fluff"), x, y, { count: 6, size: 22, reach: 60 });
    });
  }

  reset(): void {
    // Tweens are stopped first, so that none keeps writing to a destroyed piece.
    this.#scene.tweens.killTweensOf(this.#heap);
    for (const thing of [...this.#heap, ...this.#stars]) thing.destroy();
    this.#heap = [];
    this.#stars = [];
  }

  draw(tier: DangerTier, elapsedMs: number): void {
    const movingMs = this.#scene.reducedMotion ? 0 : elapsedMs;
    this.#clockMs += movingMs;
    // Subtracting Infinity ends a hop at once under reduced motion, and the floor of 0 keeps the
    // timer valid.
    this.#hop.leftMs = Math.max(0, this.#hop.leftMs - (this.#scene.reducedMotion ? Infinity : elapsedMs));
    const buried = this.#heap.length > 0;
    // Half a sine wave: zero at takeoff, full height when half the time is left, and zero again on
    // landing.
    const lift = Math.sin((this.#hop.leftMs / this.#hop.durationMs) * Math.PI) * this.#hop.height;
    // Height grows by the share that width loses, so the body seems to keep its volume. The
    // image's origin is at its feet, so stretching leaves them in place. The heap presses it 8%
    // flatter.
    const stretch = 0.012 * Math.sin(this.#clockMs / 420) + lift * 0.003 - (buried ? 0.08 : 0);
    const tremble = buried ? 0 : TREMBLE[tier] * Math.sin(this.#clockMs / 18);
    this.#image
      .setPosition(STACKER_SPOT.x + tremble, STACKER_SPOT.y - lift)
      .setScale(this.#living.scale * (1 - stretch), this.#living.scale * (1 + stretch))
      .setAngle(buried ? 4 * Math.sin(this.#clockMs / 300) : 0);
    this.#cheerMs = Math.max(0, this.#cheerMs - elapsedMs);
    this.#livingMs += elapsedMs;
    this.#living.play(this.#role(tier, buried), this.#livingMs);
    for (const [index, star] of this.#stars.entries()) {
      // An offset of 2.1 radians is about a third of a turn, which spaces the three stars evenly
      // on a flat ellipse around the top of the head.
      const turn = this.#clockMs / 300 + index * 2.1;
      star.setPosition(STACKER_SPOT.x + Math.cos(turn) * 44, this.#image.y - this.#living.height + Math.sin(turn) * 10);
    }
  }

  #role(tier: DangerTier, buried: boolean): CompanionRole {
    if (buried) return { state: "exprDizzy" };
    return this.#cheerMs > 0 ? { state: "cheer", take: this.#cheers } : { state: MOODS[tier] };
  }
}
