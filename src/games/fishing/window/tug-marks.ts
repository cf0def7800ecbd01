/*
 * Draws marks that follow the fish: arrows for pull and brace, a tension gauge, and rings for hook
 * immunity and a net snare. The arrows are lasting pictures and the rest is redrawn on a cleared
 * layer. Arrows are therefore updated before the return for phases other than play, or they would
 * stay on screen when a round ends.
 */
import type * as Phaser from "phaser";
import { radians } from "../../../shell/numbers";
import { addPicture } from "../../kit/window/engine/add-picture";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { stitchRing } from "../../kit/window/engine/running-stitch";
import {
  FISHING_GREEN_ZONE_HIGH,
  FISHING_GREEN_ZONE_LOW,
  HOOK_IMMUNITY_MS,
  NET_SNARE_MS,
  PULL_COMMIT_MS,
} from "../constants";
import { FISHING_TACKLE } from "../fishing-art";
import { type FishingDuelState, inPerfectWindow } from "../fishing-state";
import { braceGradeOf } from "../rod";
import { DEPTHS } from "./fishing-depths";
import { tensionColor } from "./tackle";

const GAUGE_RADIUS = 60;
const ARROW_WIDTH = 34;
const BRACE_COLORS = { good: 0x8ff0b8, loose: 0xffdc82, wrong: 0xff6a5c };

/** What is shown around the fish, so that neither player has to look away from it: the catch meter, pull and brace. */
export class TugMarks {
  readonly #rings: Phaser.GameObjects.Graphics;
  readonly #pull: Phaser.GameObjects.Image;
  readonly #brace: Phaser.GameObjects.Image;

  constructor(scene: GameScene) {
    const arrow = () => addPicture(scene, FISHING_TACKLE.arrow, ARROW_WIDTH, "#fffaf0").setDepth(DEPTHS.tackle);
    this.#rings = scene.add.graphics().setDepth(DEPTHS.rings);
    this.#pull = arrow().setTint(0xffa070);
    this.#brace = arrow();
  }

  draw(state: FishingDuelState, timeMs: number): void {
    const { fish, rod, phase } = state;
    const rings = this.#rings.clear();
    const tugs = phase === "playing" && fish.hooked;
    // A zero vector has no direction, so its arrow is hidden. Otherwise the vector gives both the
    // place and the angle; one pointing right has angle 0 and leaves the picture unturned.
    const point = (arrow: Phaser.GameObjects.Image, x: number, y: number, distance: number) =>
      arrow
        .setVisible(tugs && (x !== 0 || y !== 0))
        .setPosition(fish.x + x * distance, fish.y + y * distance)
        .setRotation(Math.atan2(y, x));
    // The pull arrow moves out as the commitment counter fills: 84 at zero, 89 at half and 94 at
    // full.
    point(this.#pull, fish.pullX, fish.pullY, 84 + (10 * fish.pullCommitMs) / PULL_COMMIT_MS);
    // A wrong brace points the same way as the pull, so it stands further out.
    point(this.#brace, rod.braceX, rod.braceY, rod.braceQuality < -0.9 ? 114 : 84).setTint(
      BRACE_COLORS[braceGradeOf(rod)],
    );
    if (phase !== "playing") return;

    if (tugs) this.#drawGauge(state, timeMs);
    // Fill and outline fade with the time left, from 0.35 and 0.9 at the full count towards 0.1
    // and 0.3, and then disappear together.
    if (fish.hookImmunityMs > 0) {
      const left = fish.hookImmunityMs / HOOK_IMMUNITY_MS;
      rings.fillStyle(0xe4fffa, 0.1 + 0.25 * left).fillCircle(fish.x, fish.y, 58);
      rings.lineStyle(2.5, 0xf4fffc, 0.3 + 0.6 * left).strokeCircle(fish.x, fish.y, 58);
    }
    // The ring widens as the snare runs out: radius 46 at the full count, 56 at half and nearly 66
    // at the end.
    if (fish.netSnareMs > 0) {
      rings.lineStyle(4, 0xffd86b);
      stitchRing(rings, fish.x, fish.y, 66 - (20 * fish.netSnareMs) / NET_SNARE_MS, timeMs / 300);
    }
  }

  /**
   * Painted from back to front: the dark track, the green zone, the current tension, then the
   * two-coloured knob at its end. The zone has to follow the track, which would otherwise cover
   * it.
   */
  #drawGauge(state: FishingDuelState, timeMs: number): void {
    const { fish, rod } = state;
    // It runs under the fish from left to right, where no rider covers it.
    const angleAt = (tension: number) => radians(200 - tension * 2.2);
    // Angles fall as tension rises: 0 lies at 200 degrees on the left, 50 at 90 degrees straight
    // below, and 100 at -20 degrees on the right. The ends are swapped so that the arc runs
    // through the bottom and not over the top.
    const arc = (from: number, to: number, width: number, color: number, alpha = 1) =>
      this.#rings
        .lineStyle(width, color, alpha)
        .beginPath()
        .arc(fish.x, fish.y, GAUGE_RADIUS, angleAt(to), angleAt(from))
        .strokePath();
    // In the perfect window the zone pulses between 15 and 19 wide; outside it the width stays at
    // 12.
    const zoneWidth = inPerfectWindow(state) ? 17 + Math.sin(timeMs / 72) * 2 : 12;
    arc(0, 100, 9, 0x24506c, 0.45);
    arc(FISHING_GREEN_ZONE_LOW, FISHING_GREEN_ZONE_HIGH, zoneWidth, 0x4fdc8c);
    arc(0, rod.tension, 5, tensionColor(rod.tension));
    const [x, y] = [
      fish.x + Math.cos(angleAt(rod.tension)) * GAUGE_RADIUS,
      fish.y + Math.sin(angleAt(rod.tension)) * GAUGE_RADIUS,
    ];
    this.#rings.fillStyle(0xfff6ea).fillCircle(x, y, 7).fillStyle(0xd9483f).fillCircle(x, y, 4.5);
  }
}
