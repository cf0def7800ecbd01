import type { FaceMood } from "../../../actions/faces/face-mood";
import { walksOnAllFours } from "../../../character/overlays/conditions";
import type { SpriteFacing } from "../../../character/sprites/sprite-frames";
import { isCustomAction, nextStateOf } from "../../../character/sprites/sprite-states";
import type { AnimationState, SkeletalKeyframe } from "../../../rig/clips/clip";
import { DOLL_KEYFRAMES } from "../../../rig/clips/human/doll-clips";
import { INTERACTION_STATES, interactionEffectDurationMs } from "../../../rig/clips/interaction-states";
import { SkeletalSampler } from "../../../rig/clips/skeletal-sampler";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import type { Point } from "../../../shell/geometry";
import { walkStateForSpecies } from "../../behavior/species-states";
import {
  getInteractionEffect,
  type InteractionEffect,
  interactionReactionState,
} from "../../effects/interaction-effects";
import { reactionDelayMs, reactionProgress } from "../../effects/reaction-timing";
import { type Act, blowAt, landingsOfClip, landingsOfSprite } from "../../figure/act";
import { cycleDurationFor, STRIDES } from "../../figure/gait";
import { Hopping, type Leaps } from "../../figure/hopping";
import { lookAbout, RestingGestures } from "../../figure/resting-gestures";
import { Seating, type SeatingMoment } from "../../figure/seating";
import { Touchdown } from "../../figure/touchdown";
import { Turn } from "../../figure/turn";
import { WindUp } from "../../figure/wind-up";
import { AnimalPhotoFigure } from "../../figure/window/animal-photo-figure";
import type { DrawnFigure, FigureFrame } from "../../figure/window/figure-frame";
import { SkeletalFigure } from "../../figure/window/skeletal-figure";
import { drawWholeFigure } from "../../figure/window/whole-figure";
import type { SpriteSelection } from "../../sprites/sprite-selection";
import { SpriteFigure } from "../../sprites/window/sprite-figure";
import type { SpriteShot } from "../../sprites/window/sprite-player";
import { GROUND_Y, STAGE_CENTER_X } from "../stage";
import type { PetCharacter } from "./character-loader";

/** How the character gets about on the desktop. */
export interface Locomotion {
  /** Absent until it has been sent somewhere: an animal then looks the way it was drawn, a doll walks to the right. */
  facing?: SpriteFacing;
  /** Logical units a second at which the window is walked along; 0 on the spot. */
  speed: number;
  /** Where a doll turns that walks on the spot, when not to `facing`: in profile her feet would slide. */
  marching?: SpriteFacing;
}

/** These end when their own clip does, whatever sprite acts them out: with their effect, or never. */
const OWN_ENDINGS: ReadonlySet<AnimationState> = new Set([...INTERACTION_STATES, "exit"]);

const DOLL_SAMPLERS = new Map(
  Array.from(DOLL_KEYFRAMES, ([name, keyframes]) => [name, new SkeletalSampler(keyframes)]),
);

function scaledAboutCenter(figure: DrawnFigure, scaleX: number): DrawnFigure {
  const across = (x: number) => STAGE_CENTER_X + scaleX * (x - STAGE_CENTER_X);
  const moved = (point?: Point) => point && { x: across(point.x), y: point.y };
  const face = figure.expressionAnchor;
  const [a, b, c, d] = face?.basis ?? [1, 0, 0, 1];
  return {
    ...figure,
    expressionAnchor: face && { ...face, centerX: across(face.centerX), basis: [a * scaleX, b, c * scaleX, d] },
    headAnchor: moved(figure.headAnchor),
    bodyAnchor: moved(figure.bodyAnchor),
    crown: moved(figure.crown),
    scaleX,
  };
}

/** Decides for each frame whether the character is a sprite, a skeleton or a whole picture, and draws it so. */
export class FigureDirector {
  locomotion: Locomotion = { speed: 0 };

  readonly #engine: AnimationEngine;
  readonly #skeletal = new SkeletalFigure();
  readonly #animal = new AnimalPhotoFigure();
  readonly #sprite = new SpriteFigure();
  readonly #turn = new Turn();
  /** Of a doll's sprites, which only go to the right. */
  readonly #turnOnTheWay = new Turn();
  #widthOnTheWay = 1;
  #wasTravelling = false;
  readonly #touchdown = new Touchdown();
  readonly #hopping = new Hopping();
  readonly #seating = new Seating();
  #seatingMoment: SeatingMoment | null = null;
  readonly #windUp = new WindUp();
  #isWaiting = false;
  readonly #gestures: RestingGestures;
  #drawnAt = Number.NEGATIVE_INFINITY;

  constructor(engine: AnimationEngine, random: () => number = Math.random) {
    this.#engine = engine;
    this.#gestures = new RestingGestures(random);
  }

  /** While the character gets onto its furniture or off it, and the engine's state waits for it. */
  get seating(): SeatingMoment | null {
    return this.#seatingMoment;
  }

  /** What the body is seen to do: nothing yet, while it waits for the pictures of its state. */
  get shownState(): AnimationState {
    return this.#isWaiting ? "idle" : this.#engine.getBodyState();
  }

  /** Where the eyes look by themselves. */
  glanceAt(now: number): FaceMood | null {
    const isOnTheSpot = this.shownState === "walk" && !this.#isTravelling;
    return isOnTheSpot ? lookAbout(now) : this.#gestures.mood;
  }

  /** While it can't be left to fewer frames. */
  isInTransition(now: number): boolean {
    return this.#seatingMoment !== null || this.#touchdown.isRunning(now);
  }

  /**
   * Moves on from whatever has played to its end, and returns the sprite to draw. Call it before reading the state.
   * `isHeld` while the state waits at its beginning for something other than its sprites.
   */
  advance(character: PetCharacter, now: number, { isHurried = false, isHeld = false } = {}): SpriteShot | null {
    const before = this.#engine.getBodyState();
    this.#turnRound(now);
    const hasTime = !isHurried && !this.#isTravelling && !this.#engine.isPreviewFrozen();
    const selection = this.#selectSprite(character);
    // On its skeleton it stands before the chair, sits down and gets up again, all in one clip.
    const place = before === "sit" && !selection ? "idle" : before;
    this.#seatingMoment = this.#seating.momentAt(place, now, hasTime && this.#engine.getRigSpecies() === "human");
    if (this.#seatingMoment) this.#engine.rewind(now);

    const afterwards = selection && nextStateOf(selection.action);
    if (selection && !OWN_ENDINGS.has(before)) {
      const next = character.sprites?.stateAfter(selection, now);
      if (next) this.#engine.play(next);
    } else if (afterwards && this.#hasClipEnded(now)) {
      // Whoever has been blown over gets up by itself.
      this.#engine.play(afterwards);
    } else {
      this.#engine.advance(now);
    }

    // An arrow key would otherwise send her off standing, while her run is being fetched.
    if (this.#engine.getBodyState() === "idle") character.sprites?.keepReady("run");
    const current = this.#engine.getBodyState() === before ? selection : this.#selectSprite(character);
    const shot = current && character.sprites?.shoot(current, now);
    this.#engine.setCycleDuration(
      this.#isTravelling ? cycleDurationFor(this.#stride(shot), this.locomotion.speed) : null,
    );
    if (current && !shot) this.#engine.advance(now);
    this.#isWaiting = isHeld || (!!current && !this.#seatingMoment && !!character.sprites?.keepsWaiting(current));
    const isResting = this.shownState === "idle" && !this.#isWaiting && !this.#seatingMoment;
    this.#gestures.advance(isResting && !isHurried && !shot && !character.body.isPhoto, now);
    return this.#seatingMoment ? null : (shot ?? null);
  }

  draw(frame: FigureFrame, shot: SpriteShot | null): DrawnFigure {
    const { context, now } = frame;
    const elapsedMs = Math.max(0, now - this.#drawnAt);
    const scaleX = this.#turn.advance(this.#looksAway(frame), elapsedMs);
    this.#drawnAt = now;
    const bearing = this.#windUp.bearingAt(this.#isWaiting, now);
    const height = this.#touchdown.heightAt(frame.state, now) * (this.seating?.height ?? 1) * bearing.height;
    if ((height === 1 && bearing.lean === 0) || frame.reducedMotion || frame.character.body.isPhoto)
      return this.#drawFigure(frame, shot, scaleX, elapsedMs);
    context.save();
    const { lean } = bearing;
    context.transform(
      2 - height,
      0,
      -lean,
      height,
      STAGE_CENTER_X * (height - 1) + GROUND_Y * lean,
      GROUND_Y * (1 - height),
    );
    const figure = this.#drawFigure(frame, shot, scaleX, elapsedMs);
    context.restore();
    return figure;
  }

  #drawFigure(frame: FigureFrame, shot: SpriteShot | null, scaleX: number, elapsedMs: number): DrawnFigure {
    const { context } = frame;
    const width = shot ? Math.abs(this.#widthOnTheWay) : scaleX;
    const draw = () => (shot ? this.#drawSprite(frame, shot) : this.#drawBody(frame, elapsedMs));
    if (width === 1) return draw();
    context.save();
    context.transform(width, 0, 0, 1, STAGE_CENTER_X * (1 - width), 0);
    const figure = draw();
    context.restore();
    return scaledAboutCenter(figure, width);
  }

  /** What the face plays along with. `shot` is this frame's. */
  act(character: PetCharacter, shot: SpriteShot | null, now: number): Act {
    if (this.#isWaiting) return { state: this.shownState, progress: 0, durationMs: 1, blow: null };
    const state = this.#actedState(character);
    const clip = this.#engine.getClip();
    const sprite = shot?.isSubstitute ? undefined : shot?.loaded.definition;
    const durationMs = sprite?.durationMs ?? clip?.duration ?? 1;
    const effect = getInteractionEffect(this.#engine.getBodyState());
    if (effect) {
      const elapsedMs = this.#effectElapsedMs(effect, now);
      const progress = reactionProgress(effect, elapsedMs, durationMs);
      return { state: elapsedMs < reactionDelayMs(effect) ? "idle" : state, progress, durationMs, blow: null };
    }
    const progress = shot?.progress ?? this.#engine.getPlaybackProgress(now, durationMs, clip?.loop ?? false).progress;
    const landings = sprite ? landingsOfSprite(sprite, state) : landingsOfClip(clip?.name ?? state);
    return { state, progress, durationMs, blow: blowAt(landings, progress, durationMs) };
  }

  /** For an interaction, the reaction to it. */
  #actedState({ sprites }: PetCharacter): AnimationState {
    const state = this.#engine.getBodyState();
    const effect = getInteractionEffect(state);
    return effect ? interactionReactionState(effect, sprites?.runtime.manifest.characterId) : state;
  }

  get #isTravelling(): boolean {
    const gait = walkStateForSpecies(this.#engine.getRigSpecies());
    return this.locomotion.speed > 0 && this.#engine.getState() === gait;
  }

  #hasClipEnded(now: number): boolean {
    const clip = this.#engine.getClip();
    return !!clip && this.#engine.getPlaybackProgress(now, clip.duration, clip.loop).complete;
  }

  #stride(shot: SpriteShot | null | undefined): number {
    const species = this.#engine.getRigSpecies();
    if (shot) return STRIDES.spriteRun;
    if (species === "bird") return STRIDES.hop;
    return walksOnAllFours(species) ? STRIDES.fourLegged : STRIDES.upright;
  }

  /** Whoever sets out looks that way at once; only on the way there is something to turn from. */
  #turnRound(now: number): void {
    const isOnTheWay = this.#isTravelling && this.#wasTravelling;
    const elapsedMs = isOnTheWay ? Math.max(0, now - this.#drawnAt) : Number.POSITIVE_INFINITY;
    this.#widthOnTheWay = this.#turnOnTheWay.advance(this.locomotion.facing === "left", elapsedMs);
    this.#wasTravelling = this.#isTravelling;
  }

  #selectSprite(character: PetCharacter): SpriteSelection | null {
    const { facing: heading, marching } = this.locomotion;
    const isSideways = !heading || heading === "left" || heading === "right";
    const seen = isSideways ? (this.#widthOnTheWay < 0 ? "left" : "right") : heading;
    const facing = (!this.#isTravelling && marching) || seen;
    const select = (state: AnimationState) => character.sprites?.select(state, facing) ?? null;
    const acted = select(this.#actedState(character));
    if (!this.#isTravelling) return acted;
    // Legs this short keep up with the window only at a run, but a walk that the user has made is there to be seen.
    const walk = select("walk");
    return (walk && isCustomAction(walk) ? walk : select("run")) ?? acted;
  }

  /** Whether an animal that is seen from the side would walk backwards as it is drawn. */
  #looksAway({ species, character }: FigureFrame): boolean {
    const { facing } = this.locomotion;
    if (!walksOnAllFours(species) || (facing !== "left" && facing !== "right")) return false;
    return facing !== character.body.puppet.looksTo;
  }

  #leaps({ species, now }: FigureFrame): Leaps | null {
    if (!this.#isTravelling || walksOnAllFours(species)) return null;
    const { facing, speed } = this.locomotion;
    const { progress } = this.#engine.getPlaybackProgress(now, cycleDurationFor(this.#stride(null), speed), true);
    return { count: progress * (species === "bird" ? 1 : 2), direction: facing === "left" ? -1 : 1 };
  }

  #effectElapsedMs({ state }: InteractionEffect, now: number): number {
    const duration = interactionEffectDurationMs(state);
    return this.#engine.getPlaybackProgress(now, duration, false).progress * duration;
  }

  #drawSprite(frame: FigureFrame, shot: SpriteShot): DrawnFigure {
    this.#engine.forgetPose();
    const effect = getInteractionEffect(frame.state);
    if (!effect) return this.#sprite.drawSpriteCharacter(frame, shot);
    if (frame.reducedMotion) return this.#sprite.drawSpriteCharacter(frame, { ...shot, progress: 0.5 });
    const progress = reactionProgress(
      effect,
      this.#effectElapsedMs(effect, frame.now),
      shot.loaded.definition.durationMs,
    );
    return this.#sprite.drawSpriteCharacter(frame, { ...shot, progress }, this.#engine.getCurrentFrame(frame.now));
  }

  #playedKeyframe({ now, species, character }: FigureFrame): SkeletalKeyframe | null {
    const played = this.#engine.getSkeletalFrame(now);
    const isDoll = species === "human" && !character.body.isPhoto;
    const clip = this.#engine.getClip();
    const own = isDoll && clip ? DOLL_SAMPLERS.get(clip.name) : undefined;
    return own && played ? own.sample(played.time) : played;
  }

  #drawBody(frame: FigureFrame, elapsedMs: number): DrawnFigure {
    const played = this.#playedKeyframe(frame);
    // Who swims or lies in bed in its scene stands when it comes out of there.
    if (frame.setting.activity) this.#engine.forgetPose();
    const keyframe = this.#seatingMoment?.keyframe ?? (played && this.#gestures.apply(played));
    if (!keyframe) return drawWholeFigure(frame, this.#engine.getCurrentFrame(frame.now));
    return (
      this.#animal.draw(frame, this.#engine.getClip()?.name ?? "", keyframe) ??
      this.#skeletal.draw(frame, this.#hopping.apply(keyframe, this.#leaps(frame), elapsedMs))
    );
  }
}
