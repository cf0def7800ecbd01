/*
 * Loads a character from a project, plays states on its engine and hands back drawn pixels, all
 * without a page. `open` must finish first, because the drawing methods need the character that
 * its loader delivers. `play` then prepares a state and draws it once, and `step` or `run` move
 * time on. Portraits and actor pictures share the engine and composer with ordinary frames, so
 * taking one affects what follows: a portrait leaves the engine idle.
 */
import type { AnimationState } from "../../../rig/clips/clip";
// A companion without a window: the pet canvas's own loader and composer, on a clock that is moved by hand.
import "../../../../tools/node-page";
import { setTimeout as pause } from "node:timers/promises";
import { countTurns } from "../../../../tools/count-turns";
import {
  createTemplateFaceCharacterProject,
  type TemplateFaceInput,
} from "../../../character/project/project-creators";
import { FRAME_MS, ManualFrameClock } from "../../../shell/frame-clock.fixture";
import type { Point } from "../../../shell/geometry";
import { createSurface } from "../../../shell/window/surface";
import { getInteractionEffect } from "../../effects/interaction-effects";
import { loadInteractionSheet } from "../../effects/window/interaction-sheets";
import type { ActorHands } from "../../figure/window/figure-frame";
import { furnitureForState } from "../../furniture/action-furniture";
import { preloadFurniture } from "../../furniture/window/draw-furniture";
import { createPetEngine } from "../../pet-engine";
import { type PetProjectLoad, templateProjectLoad } from "../../project/window/load-pet-project";
import { lookOfProject, tuneEngineTo } from "../../project/window/project-look";
import { getSustainedActivity } from "../../scenes/activity-catalog";
import { preloadSustainedActivity } from "../../scenes/window/scene-layers";
import { AssetLoads } from "../asset-loads";
import { stageSizeAt } from "../render-surface";
import { CharacterLoader, type PetCharacter } from "./character-loader";
import { FrameComposer } from "./frame-composer";

export function templateCharacter(input: TemplateFaceInput): PetProjectLoad {
  // The fixed date keeps projects alike between runs; `input` is spread last, so a `now` of its
  // own would win.
  return templateProjectLoad(createTemplateFaceCharacterProject({ now: new Date(0), ...input }));
}

/**
 * Looks furniture up as for a human, whatever the species of the loaded character.
 */
async function preloadScenery(state: AnimationState): Promise<void> {
  const furniture = furnitureForState(state, "human");
  const activity = getSustainedActivity(state);
  const effect = getInteractionEffect(state);
  if (furniture) await preloadFurniture(furniture);
  if (activity) await preloadSustainedActivity(activity);
  // With the sheet loaded beforehand, the composer need not hold the interaction at its beginning.
  if (effect) await loadInteractionSheet(effect.state);
}

export class PetStage {
  readonly clock = new ManualFrameClock();
  /**
   * Fields are initialised in order: the engine needs the clock, and the composer needs the
   * engine.
   */
  readonly engine = createPetEngine(this.clock);
  readonly composer = new FrameComposer(this.engine);
  readonly context: OffscreenCanvasRenderingContext2D;
  /** How the figure was drawn in the last frame. */
  description = "";

  readonly #loads = new AssetLoads();
  #character: PetCharacter | undefined;

  private constructor(scale: number) {
    const { width, height } = stageSizeAt(scale);
    this.context = createSurface(width, height);
  }

  static async open(project: PetProjectLoad, scale = 1): Promise<PetStage> {
    const stage = new PetStage(scale);
    const look = lookOfProject(project);
    tuneEngineTo(stage.engine, project);
    // The loader may deliver only through this callback; a project without a look leaves the
    // character unset, and `step` then throws.
    const loader = new CharacterLoader(stage.engine, stage.#loads, (character) => (stage.#character = character));
    if (look) await loader.show(look);
    return stage;
  }

  /** Draws the frame that is due after `ms`. */
  step(ms: number): void {
    if (!this.#character) throw new Error("The character could not be loaded");
    this.description = this.composer.draw(this.context, this.context.canvas, this.#character, this.clock.pass(ms));
  }

  portrait(): Uint8ClampedArray {
    if (!this.#character) throw new Error("The character could not be loaded");
    const { width, height } = this.context.canvas;
    const picture = this.composer.drawPortrait({ width, height }, this.#character, this.clock.now());
    return picture.getContext("2d")!.getImageData(0, 0, width, height).data;
  }

  /** The opacity of the character's picture as an actor, at each place. */
  actorAt(places: readonly Point[], hands: ActorHands): number[] {
    // Drawn at scale 1 whatever the stage's own scale, so `places` are pixels of that picture.
    const picture = this.composer.drawActor(stageSizeAt(1), this.#character!, this.clock.now(), hands);
    // The fourth byte of a pixel is its alpha, from 0 to 255; a place outside the picture reads 0.
    return places.map(({ x, y }) => picture.getContext("2d")!.getImageData(x, y, 1, 1).data[3]!);
  }

  /** Draws every frame of the next `ms`, as a display would. */
  run(ms: number): void {
    // The steps share `ms` evenly, so rounding loses no time: 2.6 frames' worth becomes three
    // slightly shorter steps. Even 0 draws one frame.
    const frames = Math.max(1, Math.round(ms / FRAME_MS));
    for (let frame = 0; frame < frames; frame++) this.step(ms / frames);
  }

  /** Plays a state and waits, with the clock standing still, for the pictures that it asks for. */
  async play(state: AnimationState): Promise<void> {
    await preloadScenery(state);
    this.engine.play(state);
    // Drawing once makes the composer ask for the state's sprites; without it, `settle` could find
    // nothing loading and return too early.
    this.step(0);
    await this.settle();
  }

  /** Waits for the sprites that are loading. */
  async settle(): Promise<void> {
    // Polls in real time, which leaves the manual clock untouched.
    for (const turn = countTurns(10_000, "the sprites"); this.#loads.isLoading; turn()) await pause(5);
  }
}
