/*
 * Turns match events into short-lived scraps, rings, captions and shakes over the garden. Each
 * event picks its effects in one switch, and the private helpers place them relative to the middle
 * of a hole. Results of a strike take a detour through a delay, so that they appear when the drawn
 * hammer lands and not when the rules decide. All of them are played by one SceneEffects, which
 * clear empties.
 */
import type { GameScene } from "../../kit/window/engine/game-scene";
import { type Scatter, SceneEffects } from "../../kit/window/engine/scene-effects";
import { holeCenter } from "../garden-layout";
import { DECOY_PENALTY } from "../hammer";
import { landingMs } from "../hammer-pose";
import { strikeArea, type WhackStrikeKind } from "../holes";
import { WHACK_ART, type WhackScrap } from "../whack-art";
import type { WhackEvent, WhackRole } from "../whack-state";
import { addScrap, scrapFrame } from "./garden-pictures";

const GOLD = 0xffe070;
/**
 * Marks everything a decoy leaves behind, both when it is laid and when it is struck.
 */
const LILAC = 0xd4b0ff;
const SKY = 0xa0ecff;

/** What flies about the garden when something happens. */
export class GardenEffects {
  readonly #scene: GameScene;
  readonly #effects: SceneEffects;

  constructor(scene: GameScene) {
    this.#scene = scene;
    this.#effects = new SceneEffects(scene);
  }

  clear(): void {
    this.#effects.clear();
  }

  /** The one trace that a hidden mole leaves: earth stirs where it arrives. */
  burrow(hole: number): void {
    this.#scatter("clod", hole, 0, { count: 3, size: 13, reach: 38 });
    this.#ripple(hole, 0xffe8c8, 260);
  }

  /** @param seenAt The hole where the mole was last seen. @param aim The hole that the hammer is over. */
  show(event: WhackEvent, seenAt: number, aim: number): void {
    // Events without a case, such as mole-dive and the round events, show nothing.
    switch (event.type) {
      case "mole-pop":
        this.#scatter("clod", event.holeIndex, 0, { count: 7, size: 17, reach: 70 });
        break;
      case "mole-tunnel":
        // A tunnel has two ends: the fluff stays where the mole was last seen, and the earth flies
        // up at the hole it reaches.
        this.#scatter("fluff", seenAt, 6, { count: 6, size: 30, reach: 50, tint: 0xe0c0a0 });
        this.#scatter("clod", event.holeIndex, 0, { count: 7, size: 17, reach: 60 });
        break;
      case "star-collected":
        this.#scatter("star", event.holeIndex, 84, { count: 7, size: 22, reach: 104 });
        this.#points(event.holeIndex, "mole", `+${event.points}`, "#ffe070");
        break;
      case "decoy-created":
        this.#scatter("fluff", event.holeIndex, 30, { count: 7, size: 28, reach: 66, tint: LILAC });
        break;
      case "hammer-scan":
        this.#ripple(event.holeIndex, SKY, 540);
        break;
      case "hammer-miss":
        this.#land(aim, event.strikeKind, () => this.#scatter("clod", aim, 0, { count: 5, size: 15, reach: 56 }));
        break;
      case "decoy-hit":
        // The decoy's hole and the aim are kept apart, since a strike can cover more than the hole
        // it is aimed at. The mole's gain shows at the decoy and the hammer's loss at the aim.
        this.#land(aim, event.strikeKind, () => {
          this.#scatter("fluff", event.holeIndex, 36, { count: 12, size: 30, reach: 96, tint: LILAC });
          this.#points(event.holeIndex, "mole", `+${event.points}`, "#e2c8ff");
          this.#points(aim, "hammer", `−${DECOY_PENALTY}`, "#ffb0a8");
        });
        break;
      case "hammer-hit":
        // The holes are fixed when the event arrives, so the delayed effect stays at the struck
        // place even if the mole or the aim has moved on by then.
        this.#land(aim, event.strikeKind, () => this.#hit(seenAt, event.points, event.strikeKind === "heavy"));
        break;
    }
  }

  /** The rules settle a strike at once; its effects wait for the hammer to come down. */
  #land(aim: number, kind: WhackStrikeKind, effect: () => void): void {
    // With reduced motion there is no swing to wait for, so the delay is 0.
    this.#effects.after(this.#scene.reducedMotion ? 0 : landingMs(kind), () => {
      // One ring for each hole that the strike covers, whether or not anything was in it.
      for (const hole of strikeArea(aim, kind)) this.#ripple(hole, GOLD, 340);
      if (kind === "heavy") this.#scene.shake(140, 0.0065);
      effect();
    });
  }

  #hit(hole: number, points: number, heavy: boolean): void {
    this.#scatter("spark", hole, 76, { count: heavy ? 14 : 10, size: 34, reach: 104, tint: GOLD });
    this.#scatter("fluff", hole, 56, { count: 4, size: 20, reach: 84 });
    this.#points(hole, "hammer", `+${points}`, "#fff8ee");
    this.#scene.shake(88, 0.0038);
  }

  #scatter(scrap: WhackScrap, hole: number, height: number, scatter: Scatter): void {
    const { x, y } = holeCenter(hole);
    // The y axis points down, so the height is taken away: a star's scraps start 84 above the
    // hole's middle.
    this.#effects.scatter(WHACK_ART.scraps, scrapFrame(scrap), x, y - height, scatter);
  }

  #ripple(hole: number, tint: number, duration: number): void {
    const { x, y } = holeCenter(hole);
    // The size of 1 has no effect, as setDisplaySize replaces it. The ring then grows from 120 by
    // 50 to 190 by 84 while it fades.
    const ring = addScrap(this.#scene, "ring", 1, x, y + 2)
      .setDisplaySize(120, 50)
      .setTint(tint);
    this.#effects.play(ring, {
      displayWidth: 190,
      displayHeight: 84,
      alpha: { value: 0, ease: "Quad.easeIn" },
      duration,
    });
  }

  /** Each role has its side of the hole, as both often score at once. */
  #points(hole: number, role: WhackRole, text: string, color: string): void {
    const { x, y } = holeCenter(hole);
    // For a hole at x 380, the mole's points stand at 302 and the hammer's at 464.
    this.#effects.caption(x + (role === "mole" ? -78 : 84), y - 28, text, { size: 28, color });
  }
}
