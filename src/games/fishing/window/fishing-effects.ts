/*
 * Turns the duel's events into short pictures, floating words and shakes of the scene. `show`
 * answers one event with the state that goes with it, while `watch` compares frames to find
 * moments that send no event. Both go through `#strip` and `#label`, which place the art, keep
 * words apart and respect reduced motion. The fields hold only what must be remembered between
 * calls: the words in view and two flags for `watch`.
 */
import type * as Phaser from "phaser";
import type { Point } from "../../../shell/geometry";
import { clamp } from "../../../shell/numbers";
import { GAME_FX_SHEETS as SHEETS } from "../../kit/art/effect-art";
import type { GameStrip } from "../../kit/art/game-art";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { SceneEffects } from "../../kit/window/engine/scene-effects";
import { translateForDocumentLocale } from "../../window/runtime-translator";
import { currentArrow } from "../coach";
import { FISHING_HOOK_RADIUS } from "../constants";
import { FISHING_LABELS } from "../fishing-phrases";
import { canHook, type FishingDuelEvent, type FishingDuelState, hookDistance } from "../fishing-state";
import { LANDING, LANDING_MS } from "./fish-figure";
import { DEPTHS } from "./fishing-depths";

/**
 * The strips that the class below plays. Keep the list in step with the calls to `#strip`.
 */
export const FISHING_EFFECT_ART = [
  SHEETS.fishingHeroSplash,
  SHEETS.fishingHookSplash,
  SHEETS.fishingPerfectRing,
  SHEETS.fishingDashWake,
  SHEETS.fishingLineSnap,
  SHEETS.fishingBiteWarning,
];

const INKS = { gold: "#ffe58f", mint: "#b8ffe7", peach: "#ffc2a9" };
/**
 * Both the distance at which two words collide and the step by which one moves up.
 */
const LABEL_HEIGHT = 22;

/** Answers the duel's events with splashes, words and shakes. */
export class FishingEffects {
  readonly #scene: GameScene;
  readonly #live: SceneEffects;
  /**
   * Kept only to test new words for overlap. Those no longer active are dropped at the next label.
   */
  #labels: Phaser.GameObjects.Text[] = [];
  /**
   * Allows one warning for each approach of the hook. `watch` clears it and sets it again.
   */
  #hookWarningArmed = true;
  /**
   * The value of `netCancelled` in the last frame, so that the words appear only when it turns
   * true.
   */
  #netStopsTide = false;

  constructor(scene: GameScene) {
    this.#scene = scene;
    this.#live = new SceneEffects(scene);
  }

  show(event: FishingDuelEvent, { fish, rod }: FishingDuelState): void {
    const net = { x: rod.netX, y: rod.netY };
    // High enough to leave the rider's face free.
    const overFish = { x: fish.x, y: fish.y - 28 };
    switch (event.type) {
      case "hooked":
        this.#strip(SHEETS.fishingHookSplash, fish, 190);
        this.#label("hooked", overFish, INKS.gold, 21);
        this.#scene.shake(80, 0.003);
        break;
      case "fish-captured":
        this.#strip(SHEETS.fishingHookSplash, fish, 240);
        this.#label("captured", overFish, INKS.gold, 28);
        this.#scene.shake(170, 0.006);
        // The second splash comes after 560 ms, shortly before the caught fish reaches its place
        // under the rod.
        this.#live.after(LANDING_MS * 0.8, () => this.#strip(SHEETS.fishingHeroSplash, LANDING, 170));
        break;
      case "round-over":
        this.#strip(SHEETS.fishingLineSnap, fish, 220);
        break;
      case "hook-missed":
        this.#strip(SHEETS.fishingLineSnap, { x: rod.hookX, y: rod.hookY }, 64);
        this.#label("missed", { x: rod.hookX, y: rod.hookY + 24 }, INKS.peach, 14);
        break;
      case "net-cast":
        this.#label("netCast", { ...net, y: net.y - 20 }, INKS.gold);
        break;
      case "net-active":
        this.#label("netOpen", { ...net, y: net.y - 20 }, INKS.gold);
        break;
      case "net-snared":
        this.#label("snared", { x: fish.x, y: fish.y + 120 }, INKS.peach);
        break;
      case "net-broken":
        this.#strip(SHEETS.fishingLineSnap, fish, 130);
        this.#label("netBroken", overFish, INKS.mint);
        break;
      case "fish-dash":
        // The wake lies 80 pixels behind the fish, turned to the dash. A dash to the right puts it
        // at `fish.x - 80` with no rotation.
        this.#strip(
          SHEETS.fishingDashWake,
          { x: fish.x - fish.dashDirectionX * 80, y: fish.y - fish.dashDirectionY * 80 },
          150,
        )?.setRotation(Math.atan2(fish.dashDirectionY, fish.dashDirectionX));
        break;
      case "fish-escaped":
        this.#strip(SHEETS.fishingLineSnap, fish, 190);
        this.#label("escaped", overFish, INKS.mint, 22);
        break;
      case "perfect-dash":
        this.#strip(SHEETS.fishingPerfectRing, fish, 190);
        this.#label("perfectDash", overFish, INKS.gold, 21);
        break;
      case "brace-perfect":
        this.#strip(SHEETS.fishingPerfectRing, fish, 150);
        this.#label("perfectBrace", overFish, INKS.mint);
        break;
      // Both events share the words and the arrow, but only a current that has begun to flow sends
      // in a wake.
      case "tide-active":
      case "tide-warning":
        if (event.type === "tide-active") this.#rushIn(event.tideLaneY, event.tideDirectionX);
        // `#label` lifts its words by 66 pixels, so they begin 30 above the lane: at 154 for a
        // lane at 184.
        this.#label(
          event.type === "tide-active" ? "tideActive" : "tideWarning",
          { x: 350, y: event.tideLaneY + 36 },
          INKS.gold,
          16,
          ` ${currentArrow(event.tideDirectionX)}`,
        );
        break;
      case "match-over":
        this.clear();
    }
  }

  /** The current breaks in from its side of the cove. */
  #rushIn(laneY: number, directionX: number): void {
    // A current that flows left enters at the right edge, with its picture mirrored.
    const x = directionX < 0 ? this.#scene.stageSize.width - 90 : 90;
    this.#strip(SHEETS.fishingDashWake, { x, y: laneY }, 190)?.setFlipX(directionX < 0);
  }

  /** Call once a frame. It shows what has no event: the hook comes in reach, and a net stops the current. */
  watch(state: FishingDuelState): void {
    const { fish, rod, tide, phase } = state;
    if (tide.netCancelled && !this.#netStopsTide) this.#label("tideStopped", { x: rod.netX, y: rod.netY }, INKS.mint);
    this.#netStopsTide = tide.netCancelled;

    // After a warning the hook must go 24 pixels beyond its reach, or the fish be hooked or
    // immune, before another can show. Without that margin a fish at the very edge would set off
    // warning after warning.
    if (phase === "playing" && this.#hookWarningArmed && canHook(state)) {
      this.#hookWarningArmed = false;
      this.#strip(SHEETS.fishingBiteWarning, { x: fish.x - 34, y: fish.y - 48 }, 40)?.setDepth(DEPTHS.tackle);
    } else if (fish.hooked || fish.hookImmunityMs > 0 || hookDistance(state) > FISHING_HOOK_RADIUS + 24) {
      this.#hookWarningArmed = true;
    }
  }

  clear(): void {
    this.#live.clear();
  }

  /** Plays behind the fish, which must stay in sight. */
  #strip(strip: GameStrip, { x, y }: Point, width: number): Phaser.GameObjects.Sprite | undefined {
    // There may be no sprite, which is why callers chain with `?.`.
    const sprite = this.#scene.playStrip(strip, x, y, width)?.setDepth(DEPTHS.splashes);
    // With reduced motion the strip stands still on its third frame for 320 ms.
    if (sprite && this.#scene.reducedMotion) this.#live.play(sprite.stop().setFrame(2), { duration: 320 });
    return sprite;
  }

  /** Floats up above a place. Words that would cover earlier ones stand on top of them. */
  #label(key: keyof typeof FISHING_LABELS, { x, y }: Point, color: string, size = 17, suffix = ""): void {
    const scene = this.#scene;
    const label = scene.addText(x, y - 66, translateForDocumentLocale(FISHING_LABELS[key]) + suffix, size, { color });
    // The width is known only once the text exists. The clamp then keeps 8 pixels free at either
    // side of the stage.
    label.x = clamp(x, label.width / 2 + 8, scene.stageSize.width - label.width / 2 - 8);
    const covers = (other: Phaser.GameObjects.Text) =>
      Math.abs(other.x - label.x) < (other.width + label.width) / 2 && Math.abs(other.y - label.y) < LABEL_HEIGHT;
    this.#labels = this.#labels.filter(({ active }) => active);
    // Moves up until nothing is covered. Three words called for at the same place stand at y, y -
    // 22 and y - 44.
    while (this.#labels.some(covers)) label.y -= LABEL_HEIGHT;
    this.#labels.push(label);
    // Must follow the stacking, because the float begins at the final height. The easing keeps the
    // words clear at first and fades them mostly near the end.
    this.#live.play(label, { y: label.y - 24, alpha: { value: 0, ease: "Quint.in" }, duration: 720 });
  }
}
