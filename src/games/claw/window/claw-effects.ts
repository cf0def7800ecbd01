/*
 * Turns the events of a round into short-lived effects on the scene. show picks the effect by the
 * event's type and places it by the claw in the given state, or at fixed points for the chute and
 * the end of the round. Glints and the presented prize are played through one SceneEffects, which
 * clear empties, while strips are handed to the scene. Reduced motion drops the glints, narrows
 * the strips and holds the prize still.
 */
import { TAU } from "../../../shell/numbers";
import { translate } from "../../../shell/texts";
import type { GameStrip } from "../../kit/art/game-art";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { SceneEffects } from "../../kit/window/engine/scene-effects";
import { translateForDocumentLocale } from "../../window/runtime-translator";
import { CLAW_SPRITES } from "../claw-art";
import { CLAW_CHUTE_X, type ClawEvent, type ClawState } from "../claw-state";
import { CLAW_TEXTS } from "../claw-texts";
import type { ClawRarity } from "../toys";
import { DEPTHS } from "./claw-depths";
import { addToyPicture } from "./toy-shelf";

const PRIZE_COLORS: Record<ClawRarity, string> = { common: "#fff6e6", rare: "#f9c6ff", epic: "#ffe878" };
/**
 * The height at which the prize is shown. It starts 120 pixels lower when motion is allowed.
 */
const PRIZE_Y = 268;

/** Shows the round's events by sparks, confetti and the prize held up for all to see. */
export class ClawEffects {
  readonly #scene: GameScene;
  readonly #live: SceneEffects;

  constructor(scene: GameScene) {
    this.#scene = scene;
    this.#live = new SceneEffects(scene);
  }

  show(event: ClawEvent, { claw }: ClawState): void {
    const { grabSpark, prizeBurst } = CLAW_SPRITES;
    // Events without a case, such as claw-drop and duplicate-converted, show nothing.
    switch (event.type) {
      case "claw-close":
        // Placed by grabY, the bottom of the drop, so that the sparks stay where the claw closed
        // even if it has begun to rise.
        this.#glints(claw.x, claw.grabY + 80, 6, 0xfff6e6);
        break;
      case "caught":
        this.#glints(claw.x, claw.grabY + 42, event.grade === "perfect" ? 12 : 7, 0xffe07a);
        break;
      case "perfect-grab":
        // Comes on top of the glints, because a perfect grip also sends a caught event.
        this.#strip(grabSpark, claw.x, claw.grabY + 80, 170);
        this.#scene.shake(95, 0.0022);
        break;
      case "slipped":
        this.#glints(claw.x, claw.grabY + 56, 4, 0xc7d2dc);
        break;
      case "assist-ready":
        this.#strip(grabSpark, claw.x, 182, 190);
        break;
      case "prize-delivered":
        this.#strip(prizeBurst, CLAW_CHUTE_X, PRIZE_Y + 20, event.rarity === "epic" ? 400 : 320);
        this.#presentPrize(event);
        this.#scene.shake(120, event.rarity === "epic" ? 0.0036 : 0.0018);
        break;
      case "match-over":
        // A lost round ends without a burst.
        if (event.result.won) this.#strip(prizeBurst, 480, 250, 520);
    }
  }

  clear(): void {
    this.#live.clear();
  }

  #strip(strip: GameStrip, x: number, y: number, width: number): void {
    // The scene may return no strip, in which case there is no depth to set.
    this.#scene.playStrip(strip, x, y, this.#scene.reducedMotion ? width * 0.82 : width)?.setDepth(DEPTHS.effects);
  }

  #glints(x: number, y: number, count: number, color: number): void {
    if (this.#scene.reducedMotion) return;
    for (let index = 0; index < count; index++) {
      // The angles divide the full circle evenly, 60 degrees apart for six glints. The reach
      // cycles through 64, 76, 88 and 100 pixels, which keeps the ring from looking regular.
      const [angle, reach] = [(index / count) * TAU, 64 + (index % 4) * 12];
      const glint = this.#scene.add.star(x, y, 5, 5, index % 3 ? 9 : 13, color);
      // The glints fly outwards while they shrink to nothing. The vertical reach is cut to three
      // quarters, so they spread in a flat oval.
      this.#live.play(glint, {
        x: x + Math.cos(angle) * reach,
        y: y + Math.sin(angle) * reach * 0.75,
        scale: { value: 0, ease: "Cubic.in" },
        angle: 120,
        duration: 380 + (index % 4) * 45,
      });
    }
  }

  /** The toy jumps out of the chute, shows itself, and goes back in. */
  #presentPrize({
    definitionId,
    displayName,
    rarity,
    scoreAwarded,
    isNew,
  }: Extract<ClawEvent, { type: "prize-delivered" }>): void {
    const scene = this.#scene;
    const locale = document.documentElement.lang;
    // The name is in simplified Chinese, so it is translated on its own before it goes into the
    // sentence.
    const caption = translate(locale, CLAW_TEXTS.prize, { name: translateForDocumentLocale(displayName) });
    // Children are painted in this order: the star lies behind the toy, and the texts lie over
    // both. Their positions are relative to the container, so moving or scaling it takes them
    // along.
    const prize = scene.add.container(CLAW_CHUTE_X, PRIZE_Y, [
      scene.add.star(0, 0, 14, 78, 100, 0xffe9a8),
      addToyPicture(scene, definitionId, 150),
      scene.addText(0, 78, caption, 19, { color: PRIZE_COLORS[rarity], wordWrap: { width: 230 } }).setOrigin(0.5, 0),
      scene.addText(72, -62, `+${scoreAwarded}`, 26, { color: "#ffe07a" }).setAngle(10),
    ]);
    if (isNew)
      prize.add(scene.addText(-68, -62, translate(locale, CLAW_TEXTS.newToy), 20, { color: "#a5f5c1" }).setAngle(-12));
    // The starting pose. The tween below leads from here to full size and, by its yoyo, back
    // again.
    if (!scene.reducedMotion) prize.setY(PRIZE_Y + 120).setScale(0);
    // Under reduced motion it stands still for a share of the duration, which must be long enough to read it.
    const timing = scene.reducedMotion ? { duration: 2000 } : { duration: 280, hold: 950 };
    // With motion it takes 280 ms to rise, 950 to be seen and 280 to sink, about a second and a
    // half. Under reduced motion the start and the end are the same, so nothing moves.
    this.#live.play(prize, { y: PRIZE_Y, scale: 1, ease: "Back.out", yoyo: true, ...timing });
  }
}
