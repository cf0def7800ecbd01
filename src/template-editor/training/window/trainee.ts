import { rubIn } from "../../../felt/window/needlework";
import { AssetLoads } from "../../../pet-window/canvas/asset-loads";
import { stageSizeAt } from "../../../pet-window/canvas/render-surface";
import { BODY_CENTER_Y, fitCharacter, GROUND_Y, STAGE_CENTER_X } from "../../../pet-window/canvas/stage";
import { CharacterLoader, type PetCharacter } from "../../../pet-window/canvas/window/character-loader";
import type { CharacterLook } from "../../../pet-window/canvas/window/character-look";
import { FrameComposer } from "../../../pet-window/canvas/window/frame-composer";
import { palmAtBlow } from "../../../pet-window/figure/attack-staging";
import type { HandSide } from "../../../pet-window/figure/grips";
import { createPetEngine } from "../../../pet-window/pet-engine";
import type { ParsedWeaponState } from "../../../rig/equipment/state-keys";
import type { Point } from "../../../shell/geometry";
import { clamp, smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { TRAINING_FLOOR, type TrainingScene } from "../training-scene";

/** Units of the training canvas to one of the companion's own stage: it is as tall as the dummy. */
const SIZE = 0.44;
/** She stands so much nearer than her blow reaches, or the grip would slip from her hand as she winds up. */
const ARM_IN_HAND = 6;
/** The blow throws her back by so much, and she steps in again for the next. Her nose would meet the pommel. */
const RECOIL = 9;
/** Before a clip is over and the arms hang again. */
const LAST_MOMENT = 0.98;

interface Stand {
  /** Where the corner of the companion's stage lies. */
  corner: Point;
  hand: HandSide;
}

/** The companion in its present look, which swings the weapon of the training scene. */
export class Trainee {
  #now = 0;
  #startedAt = 0;
  #progress = 1;
  #character: PetCharacter | null = null;
  #stand: { scene: TrainingScene; character: PetCharacter; at: Stand } | null = null;
  readonly #engine = createPetEngine({ now: () => this.#now, after: () => () => {} });
  readonly #composer = new FrameComposer(this.#engine);
  readonly #loader = new CharacterLoader(this.#engine, new AssetLoads(), (character) => (this.#character = character));

  /** Until it is loaded, nobody is drawn, or the look before. */
  wear(look: CharacterLook): void {
    // Attacks are drawn on the skeleton, so sprites would only take memory.
    void this.#loader.show({ ...look, spriteActionStateIds: [] });
  }

  release(): void {
    this.#character = null;
    this.#loader.clear();
  }

  /** Draws it with its hand on the weapon's grip. */
  draw(context: Context2D, attack: ParsedWeaponState, scene: TrainingScene, progress: number): void {
    if (!this.#character) return;
    if (progress < this.#progress || this.#engine.getState() !== attack.state) {
      this.#engine.play(attack.state);
      this.#startedAt = this.#now;
    }
    this.#progress = progress;
    this.#now = this.#startedAt + Math.min(progress, LAST_MOMENT) * scene.profile.durationMs;

    const { corner: place, hand } = this.#standFor(attack, scene, this.#character);
    const recoil = RECOIL * (1 - smoothstep(0, 0.18, progress) + smoothstep(0.5, 0.62, progress));
    const corner = { x: place.x - recoil * Math.sign(attack.direction.x), y: place.y };
    const { attackerPosition: grip } = scene;
    const palm = { x: (grip.x - corner.x) / SIZE, y: (grip.y - corner.y) / SIZE };
    const pixels = stageSizeAt(Math.ceil(4 * SIZE * context.getTransform().a) / 4);
    const picture = this.#composer.drawActor(pixels, this.#character, this.#now, { [hand]: palm });
    const { width, height } = stageSizeAt(SIZE);
    rubIn(context, [corner.x + width / 2, corner.y + SIZE * GROUND_Y], [26, 5], "#140820", 0.6);
    context.drawImage(picture, corner.x, corner.y, width, height);
  }

  /** It stands where its arm is stretched towards the dummy when the blow lands. */
  #standFor(attack: ParsedWeaponState, scene: TrainingScene, character: PetCharacter): Stand {
    if (this.#stand?.scene === scene && this.#stand.character === character) return this.#stand.at;
    const { puppet, size } = character.body;
    const { width, height } = fitCharacter(size, 1);
    const rest = { x: STAGE_CENTER_X - width / 2, y: BODY_CENTER_Y - height / 2, width, height };
    const { hand, x, y } = palmAtBlow(attack, puppet.skeleton, rest);
    const { attackerPosition: grip } = scene;
    const lowest = TRAINING_FLOOR - SIZE * GROUND_Y;
    const corner = {
      x: grip.x - SIZE * x + ARM_IN_HAND * Math.sign(attack.direction.x),
      y: clamp(grip.y - SIZE * y, -SIZE * rest.y, lowest),
    };
    this.#stand = { scene, character, at: { corner, hand } };
    return this.#stand.at;
  }
}
