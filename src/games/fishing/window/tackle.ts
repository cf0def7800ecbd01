/*
 * Draws the line, hook and net from the duel's state, frame by frame. One graphics layer is
 * cleared first and then shared by the line, its ripples, the net's target and the hook's ring, so
 * the order of calls is also the order of painting. The hook and the net are pictures made once,
 * then moved, turned and hidden.
 */
import type * as Phaser from "phaser";
import type { Point } from "../../../shell/geometry";
import { lerp } from "../../../shell/numbers";
import { addPicture } from "../../kit/window/engine/add-picture";
import type { GameScene } from "../../kit/window/engine/game-scene";
import { stitchRing } from "../../kit/window/engine/running-stitch";
import { HOOK_NEARBY } from "../coach";
import { FISHING_HOOK_RADIUS, NET_OPEN_MS, NET_RADIUS, NET_WINDUP_MS } from "../constants";
import { WATER_Y, WORLD_TOP } from "../cove-layout";
import { FISHING_TACKLE } from "../fishing-art";
import { canHook, type FishingDuelState, hookDistance } from "../fishing-state";
import { DEPTHS } from "./fishing-depths";

const LINE_LINKS = 14;
/**
 * The scene places its backdrop at minus WORLD_TOP, so a height within the picture needs the same
 * shift to match the rules' coordinates.
 */
const SURFACE_Y = WATER_Y - WORLD_TOP;
const GOLD = 0xffd86b;
const CREAM = 0xfff6ea;
/** The net's rim is a little smaller than its picture. */
const NET_WIDTH = NET_RADIUS * 2 * 1.1;

/**
 * Both limits belong to the upper band: 44 is cream, 45 is gold and 76 is red.
 */
export function tensionColor(tension: number): number {
  if (tension >= 76) return 0xff6a5c;
  return tension >= 45 ? GOLD : CREAM;
}

/** The angler's line, hook and net, with the rings that show how far they reach. */
export class Tackle {
  readonly #line: Phaser.GameObjects.Graphics;
  readonly #hook: Phaser.GameObjects.Image;
  readonly #net: Phaser.GameObjects.Image;

  constructor(scene: GameScene) {
    this.#line = scene.add.graphics().setDepth(DEPTHS.line);
    this.#hook = addPicture(scene, FISHING_TACKLE.hook, 52, "#e8574e").setDepth(DEPTHS.tackle);
    this.#net = addPicture(scene, FISHING_TACKLE.net, NET_WIDTH).setDepth(DEPTHS.tackle);
  }

  draw(state: FishingDuelState, rodTip: Point, mouth: Point, timeMs: number): void {
    const { fish, rod, phase, records } = state;
    const layer = this.#line.clear();
    const playing = phase === "playing";
    // After the round the line stays on the fish if the last record is a capture; otherwise it
    // goes back to the hook.
    const holds = fish.hooked && (playing || records.at(-1)?.capture === true);
    const end = holds ? mouth : { x: rod.hookX, y: rod.hookY - 18 };
    // A taut line hangs less: the sag is 7 at tension 0, 3.5 at 50 and 0 at 100, against 22 for a
    // free line. The tremble starts above 60 and reaches 3.2 at 100.
    this.#drawLine(
      rodTip,
      end,
      holds ? 7 * (1 - rod.tension / 100) : 22,
      holds ? tensionColor(rod.tension) : CREAM,
      holds || rod.linePulseMs > 0 ? 2.6 : 1.6,
      // The line trembles when the catch is near.
      holds ? Math.max(0, rod.tension - 60) * 0.08 * Math.sin(timeMs / 13) : 0,
    );
    this.#drawRipples(rodTip, end, holds ? 1 + rod.tension / 100 : 0.6, timeMs);
    // The first sine is a slow sway; the second is a shake after a miss, which is gone when its
    // counter is 0.
    this.#hook
      .setVisible(!holds)
      .setPosition(rod.hookX, rod.hookY)
      .setRotation(Math.sin(timeMs / 420) * 0.08 + Math.sin(rod.hookMissFxMs / 40) * 0.3);

    this.#net.setVisible(playing && (rod.netWindupMs > 0 || rod.netFxMs > 0));
    if (this.#net.visible) this.#drawNet(state, rodTip, timeMs);
    // This return leaves out the hook's ring, so whatever must be drawn in every state has to come
    // before it.
    if (!playing || fish.hooked || hookDistance(state) > HOOK_NEARBY) return;
    if (canHook(state))
      layer.fillStyle(GOLD, 0.28).fillCircle(rod.hookX, rod.hookY, FISHING_HOOK_RADIUS).lineStyle(3.5, GOLD);
    else layer.lineStyle(2, CREAM, 0.7);
    stitchRing(layer, rod.hookX, rod.hookY, FISHING_HOOK_RADIUS, timeMs / 900);
  }

  /**
   * Two passes draw a dark shadow 1.4 lower and then the line itself. Sag is half a sine wave and
   * hum is three halves; both are zero at the ends, so the line stays attached to the rod tip and
   * its target.
   */
  #drawLine(from: Point, to: Point, sag: number, color: number, width: number, hum: number): void {
    for (const [drop, dye, alpha] of [
      [1.4, 0x24506c, 0.35],
      [0, color, 1],
    ] as const) {
      this.#line.lineStyle(width, dye, alpha).beginPath();
      for (let link = 0; link <= LINE_LINKS; link++) {
        const share = link / LINE_LINKS;
        this.#line.lineTo(
          lerp(from.x, to.x, share),
          lerp(from.y, to.y, share) + sag * Math.sin(share * Math.PI) + hum * Math.sin(share * 3 * Math.PI) + drop,
        );
      }
      this.#line.strokePath();
    }
  }

  /** Where the line goes into the water. */
  #drawRipples(from: Point, to: Point, strength: number, timeMs: number): void {
    // An end at or above the surface makes no ripple. The crossing is found on the straight line,
    // without the sag: from a tip at 50 to an end at 250, a surface at 100 lies a quarter of the
    // way along.
    if (to.y <= SURFACE_Y) return;
    const x = lerp(from.x, to.x, (SURFACE_Y - from.y) / (to.y - from.y));
    // Two rings run half a cycle apart, so one is halfway through its growth when the other starts
    // again.
    for (const start of [0, 0.5]) {
      const age = (timeMs / 1100 + start) % 1;
      this.#line.lineStyle(2, 0xf4fffc, 0.85 * (1 - age));
      this.#line.strokeEllipse(x, SURFACE_Y, (8 + 40 * age) * strength, (3 + 9 * age) * strength);
    }
  }

  /** The net flies from the pier to a gold circle, lies open there, and is drawn shut. */
  #drawNet({ rod }: FishingDuelState, thrownFrom: Point, timeMs: number): void {
    // Runs from 0 at the throw to 1 on landing. Height uses its square, so at 0.5 the net is
    // halfway across but a quarter of the way down, which bends the path. Once landed it stays
    // fully open until the last 12% of NET_OPEN_MS, then shrinks.
    const flown = 1 - rod.netWindupMs / NET_WINDUP_MS;
    const spread = rod.netWindupMs > 0 ? lerp(0.15, 1, flown ** 2) : Math.min(1, rod.netFxMs / (NET_OPEN_MS * 0.12));
    this.#net
      .setPosition(lerp(thrownFrom.x, rod.netX, flown), lerp(thrownFrom.y, rod.netY, flown ** 2))
      .setScale((NET_WIDTH / this.#net.width) * spread)
      .setRotation(flown * 2 + rod.netFxMs / 4000);
    if (rod.netWindupMs <= 0) return;
    this.#line.fillStyle(GOLD, 0.22).fillCircle(rod.netX, rod.netY, NET_RADIUS).lineStyle(4, GOLD);
    stitchRing(this.#line, rod.netX, rod.netY, NET_RADIUS, timeMs / 500, 32);
  }
}
