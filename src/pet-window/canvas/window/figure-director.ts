import { walksOnAllFours } from "../../../character/overlays/conditions";
import type { SpriteFacing } from "../../../character/sprites/sprite-frames";
import type { AnimationState } from "../../../rig/clips/clip";
import { INTERACTION_STATES, isInteractionState } from "../../../rig/clips/interaction-states";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import type { Point } from "../../../shell/geometry";
import { walkStateForSpecies } from "../../behavior/species-states";
import { getInteractionEffect, interactionReactionState } from "../../effects/interaction-effects";
import { cycleDurationFor, STRIDES } from "../../figure/gait";
import { Turn } from "../../figure/turn";
import type { DrawnFigure, FigureFrame } from "../../figure/window/figure-frame";
import { SkeletalFigure } from "../../figure/window/skeletal-figure";
import { drawWholeFigure } from "../../figure/window/whole-figure";
import type { SpriteSelection } from "../../sprites/sprite-selection";
import { SpriteFigure } from "../../sprites/window/sprite-figure";
import type { SpriteShot } from "../../sprites/window/sprite-player";
import { STAGE_CENTRE_X } from "../stage";
import type { PetCharacter } from "./character-loader";

/** How the character gets about on the desktop. */
export interface Locomotion {
  /** Absent until it has been sent somewhere: an animal then looks the way it was drawn, a doll walks to the right. */
  facing?: SpriteFacing;
  /** Logical units a second at which the window is walked along; 0 on the spot. */
  speed: number;
}

/** These end when their own clip does, whatever sprite acts them out: with their effect, or never. */
const OWN_ENDINGS: ReadonlySet<AnimationState> = new Set([...INTERACTION_STATES, "exit"]);

function scaledAboutCentre(figure: DrawnFigure, scaleX: number): DrawnFigure {
  const across = (x: number) => STAGE_CENTRE_X + scaleX * (x - STAGE_CENTRE_X);
  const moved = (point?: Point) => point && { x: across(point.x), y: point.y };
  const face = figure.expressionAnchor;
  const [a, b, c, d] = face?.basis ?? [1, 0, 0, 1];
  return {
    ...figure,
    expressionAnchor: face && { ...face, centerX: across(face.centerX), basis: [a * scaleX, b, c * scaleX, d] },
    headAnchor: moved(figure.headAnchor),
    bodyAnchor: moved(figure.bodyAnchor),
  };
}

/** Decides for each frame whether the character is a sprite, a skeleton or a whole picture, and draws it so. */
export class FigureDirector {
  locomotion: Locomotion = { speed: 0 };

  readonly #engine: AnimationEngine;
  readonly #skeletal = new SkeletalFigure();
  readonly #sprite = new SpriteFigure();
  readonly #turn = new Turn();
  #drawnAt = Number.NEGATIVE_INFINITY;

  constructor(engine: AnimationEngine) {
    this.#engine = engine;
  }

  /** Moves on from whatever has played to its end, and answers the sprite to draw. Call it before reading the state. */
  advance(character: PetCharacter, now: number): SpriteShot | null {
    const before = this.#engine.getRenderableState();
    const selection = this.#selectSprite(character);
    if (selection && !OWN_ENDINGS.has(before)) {
      const next = character.sprites?.stateAfter(selection, now);
      if (next) this.#engine.play(next);
    } else {
      this.#engine.advance(now);
    }

    const current = this.#engine.getRenderableState() === before ? selection : this.#selectSprite(character);
    const shot = current && character.sprites?.shoot(current, now);
    this.#engine.setCycleDuration(
      this.#isTravelling ? cycleDurationFor(this.#stride(shot), this.locomotion.speed) : null,
    );
    if (current && !shot) this.#engine.advance(now);
    return shot ?? null;
  }

  draw(frame: FigureFrame, shot: SpriteShot | null): DrawnFigure {
    const { context, now } = frame;
    const scaleX = this.#turn.advance(this.#looksAway(frame), now - this.#drawnAt);
    this.#drawnAt = now;
    if (shot) return this.#drawSprite(frame, shot);
    if (scaleX === 1) return this.#drawBody(frame);
    context.save();
    context.transform(scaleX, 0, 0, 1, STAGE_CENTRE_X * (1 - scaleX), 0);
    const figure = this.#drawBody(frame);
    context.restore();
    return scaledAboutCentre(figure, scaleX);
  }

  /** The state that the body acts out, which for an interaction is the reaction to it. */
  actedState({ sprites }: PetCharacter): AnimationState {
    const state = this.#engine.getRenderableState();
    const effect = getInteractionEffect(state);
    return effect ? interactionReactionState(effect, sprites?.runtime.manifest.characterId) : state;
  }

  get #isTravelling(): boolean {
    const gait = walkStateForSpecies(this.#engine.getRigSpecies());
    return this.locomotion.speed > 0 && this.#engine.getState() === gait;
  }

  #stride(shot: SpriteShot | null | undefined): number {
    const species = this.#engine.getRigSpecies();
    if (shot) return STRIDES.spriteRun;
    if (species === "bird") return STRIDES.hop;
    return walksOnAllFours(species) ? STRIDES.fourLegged : STRIDES.upright;
  }

  #selectSprite(character: PetCharacter): SpriteSelection | null {
    const select = (state: AnimationState) =>
      character.sprites?.select(state, this.locomotion.facing ?? "right") ?? null;
    // Legs this short keep up with the window only at a run.
    return (this.#isTravelling ? select("run") : null) ?? select(this.actedState(character));
  }

  /** Whether an animal that is seen from the side would walk backwards as it is drawn. */
  #looksAway({ species, character }: FigureFrame): boolean {
    const { facing } = this.locomotion;
    if (!walksOnAllFours(species) || (facing !== "left" && facing !== "right")) return false;
    return facing !== character.body.puppet.looksTo;
  }

  #drawSprite(frame: FigureFrame, shot: SpriteShot): DrawnFigure {
    if (!isInteractionState(frame.state)) return this.#sprite.drawSpriteCharacter(frame, shot);
    if (frame.reducedMotion) return this.#sprite.drawSpriteCharacter(frame, { ...shot, progress: 0.5 });
    return this.#sprite.drawSpriteCharacter(frame, shot, this.#engine.getCurrentFrame(frame.now));
  }

  #drawBody(frame: FigureFrame): DrawnFigure {
    const keyframe = this.#engine.getSkeletalFrame(frame.now);
    return keyframe
      ? this.#skeletal.draw(frame, keyframe)
      : drawWholeFigure(frame, this.#engine.getCurrentFrame(frame.now));
  }
}
