/*
 * Draws the toys of one cabinet and keeps picture, shadow and twinkle in step with the rules'
 * state. The views are built once; each draw takes the toy at the same index, gets its place from
 * toyPose and adds the hop of the targeted toy.
 */
import type * as Phaser from "phaser";
import { addPicture } from "../../kit/window/engine/add-picture";
import type { GameScene } from "../../kit/window/engine/game-scene";
import type { ClawToy } from "../cabinet";
import { CLAW_SPRITES } from "../claw-art";
import type { ClawState } from "../claw-state";
import { clawToyOf } from "../toys";
import { depthOfRow } from "./claw-depths";
import { toyPose } from "./toy-pose";

const TOY_WIDTH = 112;
/** From a toy's anchor down to the step that it sits on. */
const SEAT = 27;

interface ToyView {
  picture: Phaser.GameObjects.Image;
  shadow: Phaser.GameObjects.Ellipse;
  /** Only a starlight toy has one. */
  twinkle?: Phaser.GameObjects.Star;
  /** 0..1: the toy sits up while the claw points at it. */
  eagerness: number;
}

export const addToyPicture = (scene: GameScene, definitionId: string, width: number) =>
  addPicture(scene, CLAW_SPRITES.toys, width, "#f6dca8").setFrame(clawToyOf(definitionId).assetFrame);

/** The toys of one cabinet. */
export class ToyShelf {
  readonly #scene: GameScene;
  readonly #views: ToyView[];

  constructor(scene: GameScene, toys: readonly ClawToy[]) {
    this.#scene = scene;
    this.#views = toys.map(({ x, y, definitionId }) => ({
      shadow: scene.add.ellipse(x, y + SEAT - 3, 72, 15, 0x3a1a3c, 0.26).setDepth(depthOfRow(y) - 0.3),
      picture: addToyPicture(scene, definitionId, TOY_WIDTH).setOrigin(0.5, 0.72).setDepth(depthOfRow(y)),
      twinkle:
        clawToyOf(definitionId).variant === "starlight"
          ? scene.add.star(0, 0, 4, 3.5, 12, 0xfff2a8).setDepth(depthOfRow(y) + 0.1)
          : undefined,
      eagerness: 0,
    }));
  }

  draw(state: ClawState, targetToyId: string | null, swing: number, timeMs: number, elapsedMs: number): void {
    const { reducedMotion } = this.#scene;
    for (const [slot, view] of this.#views.entries()) {
      // Pairing by index needs the toys to stay in the order the shelf was built from. A delivered
      // toy keeps its slot and is merely hidden.
      const toy = state.toys[slot]!;
      const { x, y, rotation } = toyPose(toy, state, swing, reducedMotion);
      const wanted = toy.id === targetToyId && !reducedMotion ? 1 : 0;
      // Closes part of the gap on each frame: 16 ms covers about 18 percent. The cap at 1 keeps a
      // long frame from overshooting.
      view.eagerness += (wanted - view.eagerness) * Math.min(1, elapsedMs / 90);
      const hop = view.eagerness * Math.abs(Math.sin(timeMs / 170)) * 5;
      // Starts from the frame's unscaled width, since setScale replaces the earlier scale. A toy
      // of scale 1 is drawn 112 wide, and about 121 at full eagerness.
      const scale = (TOY_WIDTH / view.picture.width) * toy.scale * (1 + view.eagerness * 0.08);
      const shown = toy.state !== "delivered";
      view.picture
        .setVisible(shown)
        .setPosition(x, y - hop)
        .setRotation(rotation)
        .setScale(scale);
      // The shadow stays where the toy sat, so it goes once the toy is no longer available, while
      // the picture remains until delivery.
      view.shadow.setVisible(toy.state === "available");
      view.twinkle
        ?.setVisible(shown)
        .setPosition(x + 44, y - 62)
        .setScale(0.85 + Math.sin(timeMs / 260 + slot) * 0.25);
    }
  }

  destroy(): void {
    for (const { picture, shadow, twinkle } of this.#views)
      for (const part of [picture, shadow, twinkle]) part?.destroy();
  }
}
