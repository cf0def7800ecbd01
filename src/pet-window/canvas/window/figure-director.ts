import type { FaceMood } from "../../../actions/faces/face-mood";
import { walksOnAllFours } from "../../../character/overlays/conditions";
import type { SpriteFacing } from "../../../character/sprites/sprite-frames";
import { isCustomAction, nextStateOf } from "../../../character/sprites/sprite-states";
import type { AnimationState, SkeletalKeyframe } from "../../../rig/clips/clip";
import { DOLL_KEYFRAMES } from "../../../rig/clips/human/doll-clips";
import { INTERACTION_STATES, interactionEffectDurationMs } from "../../../rig/clips/interaction-states";
import { SkeletalSampler } from "../../../rig/clips/skeletal-sampler";
import { mirrorTransform, type TransformKeyframe } from "../../../rig/clips/transform-clip";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { isIdleOrWalkState, walkStateForSpecies } from "../../behavior/species-states";
import {
  getInteractionEffect,
  type InteractionEffect,
  interactionReactionState,
} from "../../effects/interaction-effects";
import { sideOfInteraction } from "../../effects/interaction-side";
import { reactionDelayMs, reactionProgress } from "../../effects/reaction-timing";
import { type Act, blowAt, landingsOfClip, landingsOfSprite } from "../../figure/act";
import { chooseDrawingWay, type DrawingWay } from "../../figure/drawing-way";
import { cycleDurationFor, STRIDES } from "../../figure/gait";
import { Hopping, type Leaps } from "../../figure/hopping";
import { clipPart, type LoopPart, Rest, type RestingPage } from "../../figure/rest";
import { lookAbout, RestingGestures } from "../../figure/resting-gestures";
import { Seating, type SeatingMoment } from "../../figure/seating";
import { Touchdown } from "../../figure/touchdown";
import { combined, type Moment, type Transition, UPRIGHT } from "../../figure/transition";
import { Turn } from "../../figure/turn";
import { WindUp } from "../../figure/wind-up";
import { AnimalPhotoFigure } from "../../figure/window/animal-photo-figure";
import { drawInBearing } from "../../figure/window/draw-in-bearing";
import type { DrawnFigure, FigureFrame } from "../../figure/window/figure-frame";
import { SkeletalFigure } from "../../figure/window/skeletal-figure";
import { drawWholeFigure } from "../../figure/window/whole-figure";
import type { SpriteSelection } from "../../sprites/sprite-selection";
import { loopPartOf, SpriteFigure } from "../../sprites/window/sprite-figure";
import type { SpriteSample } from "../../sprites/window/sprite-player";
import { ratesOf } from "../frame-pacing";
import { fitCharacter, STAGE_CENTER_X } from "../stage";
import type { PetCharacter } from "./character-loader";

/** How the character moves across the desktop. */
export interface Locomotion {
  /** While this is absent, an animal looks the way it was drawn, and a doll walks to the right. */
  facing?: SpriteFacing;
  /** Logical units a second at which the window is walked along; 0 on the spot. */
  speed: number;
  /** Replaces `facing` for a doll that walks on the spot: in profile her feet would seem to slide. */
  marching?: SpriteFacing;
}

/** These states end with their own clip, whatever sprite is shown: an interaction with its effect, and "exit" never. */
const OWN_ENDINGS: ReadonlySet<AnimationState> = new Set([...INTERACTION_STATES, "exit"]);

const DOLL_SAMPLERS = new Map(
  Array.from(DOLL_KEYFRAMES, ([name, keyframes]) => [name, new SkeletalSampler(keyframes)]),
);

/** What the figure does in one frame, decided before any of it is drawn. */
export interface FigurePlan {
  /** The state that the body shows: "idle" while the pictures for the engine's state are loading. */
  state: AnimationState;
  /** The action that the face follows. */
  act: Act;
  /** Where the eyes look while no mood directs them. */
  glance: FaceMood | null;
  /** Set while the character gets onto or off its furniture. The engine's state begins only afterwards. */
  seating: SeatingMoment | null;
  isSprite: boolean;
  /** Set for a resting figure. */
  page: RestingPage | null;
  /** Call for every frame, also for one whose picture has been kept: a doll at rest gets her skeleton ready meanwhile. */
  rehearse(frame: FigureFrame): void;
  draw(frame: FigureFrame): DrawnFigure;
}

export interface FrameTiming {
  now: number;
  /** Since the frame before; infinite for the first. */
  elapsedMs: number;
  isHurried?: boolean;
  /** Set while the state waits at its beginning for something other than its sprites. */
  isHeld?: boolean;
}

/** Decides for each frame whether the character is a sprite, a skeleton or a whole picture, and draws it so. */
export class FigureDirector {
  locomotion: Locomotion = { speed: 0 };

  readonly #engine: AnimationEngine;
  readonly #skeletal = new SkeletalFigure();
  readonly #animal = new AnimalPhotoFigure();
  readonly #sprite = new SpriteFigure();
  readonly #turn = new Turn();
  /** Turns a doll's walking sprites, which are drawn only to the right. */
  readonly #travelTurn = new Turn();
  readonly #seating = new Seating();
  readonly #touchdown = new Touchdown();
  readonly #windUp = new WindUp();
  readonly #hopping = new Hopping();
  readonly #gestures: RestingGestures;
  readonly #rest = new Rest();
  #wasTravelling = false;
  #lastWay: DrawingWay | null = null;

  constructor(engine: AnimationEngine, random: () => number = Math.random) {
    this.#engine = engine;
    this.#gestures = new RestingGestures(random);
  }

  /** Whether the figure changes from one thing to the next or is on its way, which needs every frame. */
  get isInTransition(): boolean {
    if (this.#isTravelling) return true;
    const transitions: Transition[] = [this.#turn, this.#travelTurn, this.#seating, this.#touchdown, this.#windUp];
    return transitions.some(({ isRunning }) => isRunning);
  }

  /** When a resting figure moves next for a gesture. */
  gesturesAt(now: number): number {
    return this.#gestures.movesAt(now);
  }

  /** Moves the engine on from a state that has played to its end, and plans the next frame. */
  next(character: PetCharacter, { now, elapsedMs, isHurried = false, isHeld = false }: FrameTiming): FigurePlan {
    const hasTime = !isHurried && !this.#isTravelling && !this.#engine.isPreviewFrozen();
    const asked = { state: this.#engine.getBodyState(), elapsedMs, isWaiting: false, hasTime, looksBack: false };
    const travelTurning = this.#travelTurn.advance(this.#travelMoment(asked));
    const { selection, gettingUp } = this.#moveOn(character, asked, now);
    const { way, sample: settled } = this.#chooseWay(character, selection, now);

    const seating = this.#seating.way;
    const isWaiting = isHeld || (!!selection && !seating && !!character.sprites?.keepsWaiting(selection));
    const state = isWaiting ? "idle" : this.#engine.getBodyState();
    const isResting = state === "idle" && !isWaiting && !seating;
    const isDrawn = !!settled && !!character.sprites?.hasDrawnGestures(settled);
    const gesticulates = isResting && !isHurried && (!settled || isDrawn) && !character.body.isPhoto;
    this.#gestures.advance(gesticulates, now, isDrawn, () => !isDrawn || !!character.sprites?.sampleGesture(0));
    const gesture = isDrawn ? this.#gestures.drawnProgress : null;
    const sample = (gesture !== null && character.sprites?.sampleGesture(gesture)) || settled;

    const moment = { ...asked, state: seating?.state ?? state, isWaiting, looksBack: this.#looksAway(character) };
    const turning = this.#turn.advance(moment);
    const standing = combined([gettingUp, this.#touchdown.advance(moment), this.#windUp.advance(moment)]);
    const { width } = sample ? travelTurning : turning;
    const isMirrored = !sample && this.#turn.isMirrored;
    const isMoving = this.isInTransition || this.#gestures.isRunning || isWaiting || !!seating;
    const page = this.#rest.pageOf(isMoving ? null : this.#restingPart(state, sample, now), now);
    const sinceDrawnSo = way === this.#lastWay ? elapsedMs : Number.POSITIVE_INFINITY;
    this.#lastWay = way;

    return {
      state,
      act: isWaiting ? { state, progress: 0, durationMs: 1, blow: null } : this.#act(character, sample, now),
      glance: state === "walk" && !this.#isTravelling ? lookAbout(now).mood : this.#gestures.mood,
      seating,
      isSprite: sample !== null,
      page,
      rehearse: (frame) => {
        if (sample && frame.state === "idle") this.#skeletal.rehearse(frame);
      },
      draw: (frame) => {
        const isStiff = frame.reducedMotion || character.body.isPhoto;
        return drawInBearing(frame.context, { ...(isStiff ? UPRIGHT : standing), width }, isMirrored, () =>
          sample
            ? this.#drawSprite(frame, page ? { ...sample, progress: page.progress } : sample)
            : this.#drawBody({ ...frame, elapsedMs: sinceDrawnSo }, seating?.keyframe, elapsedMs),
        );
      },
    };
  }

  /** What a companion that is left alone shows; null while it does anything else, or moves too fast. */
  #restingPart(state: AnimationState, sample: SpriteSample | null, now: number): LoopPart | null {
    if (!isIdleOrWalkState(state) && state !== "sleep") return null;
    if (sample) return loopPartOf(sample);
    const clip = this.#engine.getClip();
    const isBreathing = this.#engine.getRigSpecies() === "human" && state !== "walk";
    if (!clip?.loop || !isBreathing || this.#engine.isPreviewFrozen()) return null;
    const { progress } = this.#engine.getPlaybackProgress(now, clip.duration, true);
    return clipPart(clip, progress, ratesOf(state)[0]);
  }

  /** A companion that starts walking looks ahead at once. One that is already walking has to turn round first. */
  #travelMoment(asked: Moment): Moment {
    const isOnTheWay = this.#isTravelling && this.#wasTravelling;
    this.#wasTravelling = this.#isTravelling;
    const looksBack = this.locomotion.facing === "left";
    return { ...asked, looksBack, elapsedMs: isOnTheWay ? asked.elapsedMs : Number.POSITIVE_INFINITY };
  }

  /**
   * Moves the engine on. Returns the sprite action of its state, and the bearing of a figure that first gets up or sits
   * down.
   */
  #moveOn(character: PetCharacter, asked: Moment, now: number) {
    const before = this.#selectSprite(character, now);
    this.#endState(character, before, now);
    const state = this.#engine.getBodyState();
    if (state === "idle") character.sprites?.keepReady();
    const selection = state === asked.state ? before : this.#selectSprite(character, now);

    // The skeleton's clip of "sit" gets onto the chair and off it by itself.
    const seat = state === "sit" && !selection ? "idle" : state;
    const hasTime = asked.hasTime && this.#engine.getRigSpecies() === "human";
    const gettingUp = this.#seating.advance({ ...asked, state: seat, hasTime });
    if (this.#seating.isRunning) this.#engine.rewind(now);
    return { selection, gettingUp };
  }

  /** Plays what follows on a state that has played to its end. */
  #endState(character: PetCharacter, selection: SpriteSelection | null, now: number): void {
    const afterwards = selection && nextStateOf(selection.action);
    if (selection && !OWN_ENDINGS.has(this.#engine.getBodyState())) {
      const next = character.sprites?.stateAfter(selection, now);
      if (next) this.#engine.play(next);
    } else if (afterwards && this.#engine.hasClipEnded(now)) {
      // A character that has been knocked over gets up by itself.
      this.#engine.play(afterwards);
    } else {
      this.#engine.advance(now);
    }
  }

  #chooseWay({ sprites }: PetCharacter, selection: SpriteSelection | null, now: number) {
    const sprite = (selection && sprites?.prepare(selection, now)) ?? null;
    const choose = () =>
      chooseDrawingWay({ isGettingUpOrDown: this.#seating.isRunning, sprite, clip: this.#engine.getRenderMode() });
    const sampleAs = (way: DrawingWay) => (selection && sprites?.sample(selection, way, now)) ?? null;
    const sample = sampleAs(choose());
    this.#engine.setCycleDuration(
      this.#isTravelling ? cycleDurationFor(this.#stride(sample), this.locomotion.speed) : null,
    );
    if (selection && !sample) this.#engine.advance(now);
    return { way: choose(), sample };
  }

  #act(character: PetCharacter, sample: SpriteSample | null, now: number): Act {
    const state = this.#actedState(character);
    const clip = this.#engine.getClip();
    const sprite = sample?.isSubstitute ? undefined : sample?.loaded.definition;
    const durationMs = sprite?.durationMs ?? clip?.duration ?? 1;
    const effect = getInteractionEffect(this.#engine.getBodyState());
    if (effect) {
      const elapsedMs = this.#effectElapsedMs(effect, now);
      const progress = reactionProgress(effect, elapsedMs, durationMs);
      return { state: elapsedMs < reactionDelayMs(effect) ? "idle" : state, progress, durationMs, blow: null };
    }
    const progress =
      sample?.progress ?? this.#engine.getPlaybackProgress(now, durationMs, clip?.loop ?? false).progress;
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

  #stride(sample: SpriteSample | null | undefined): number {
    const species = this.#engine.getRigSpecies();
    if (sample) return STRIDES.spriteRun;
    if (species === "bird") return STRIDES.hop;
    return walksOnAllFours(species) ? STRIDES.fourLegged : STRIDES.upright;
  }

  #selectSprite(character: PetCharacter, now: number): SpriteSelection | null {
    const { facing: heading, marching } = this.locomotion;
    const isSideways = !heading || heading === "left" || heading === "right";
    const seen = isSideways ? (this.#travelTurn.isMirrored ? "left" : "right") : heading;
    const facing = (!this.#isTravelling && marching) || seen;
    const select = (state: AnimationState) => character.sprites?.select(state, facing) ?? null;
    const acted = select(this.#actedState(character));
    if (!this.#isTravelling) return (acted && marching && this.#turnedAbout(acted, character, now)) || acted;
    // A doll's short legs keep up with the window only at a run. A walk that the user has made is shown all the same.
    const walk = select("walk");
    return (walk && isCustomAction(walk) ? walk : select("run")) ?? acted;
  }

  /** The walk towards the side to which a doll looks while she walks on the spot; null until its sprites are loaded. */
  #turnedAbout(walk: SpriteSelection, { sprites }: PetCharacter, now: number): SpriteSelection | null {
    if (this.#engine.getState() !== "walk" || isCustomAction(walk)) return null;
    const aside = sprites?.select("walk", lookAbout(now).facing);
    return aside && sprites?.isReady(aside) ? aside : null;
  }

  /** Whether an animal that is seen from the side would walk backwards as it is drawn, or turn its back on a gift. */
  #looksAway({ body }: PetCharacter): boolean {
    const effect = getInteractionEffect(this.#engine.getBodyState());
    const facing = effect ? sideOfInteraction(effect) : this.locomotion.facing;
    if (!walksOnAllFours(this.#engine.getRigSpecies()) || (facing !== "left" && facing !== "right")) return false;
    return facing !== body.puppet.looksTo;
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

  #drawSprite(frame: FigureFrame, sample: SpriteSample): DrawnFigure {
    this.#engine.forgetPose();
    const effect = getInteractionEffect(frame.state);
    if (!effect) return this.#sprite.drawSpriteCharacter(frame, sample);
    if (frame.reducedMotion) return this.#sprite.drawSpriteCharacter(frame, { ...sample, progress: 0.5 });
    const progress = reactionProgress(
      effect,
      this.#effectElapsedMs(effect, frame.now),
      sample.loaded.definition.durationMs,
    );
    return this.#sprite.drawSpriteCharacter(frame, { ...sample, progress }, this.#engine.getCurrentFrame(frame.now));
  }

  #playedKeyframe({ now, species, character }: FigureFrame): SkeletalKeyframe | null {
    const played = this.#engine.getSkeletalFrame(now);
    const isDoll = species === "human" && !character.body.isPhoto;
    const clip = this.#engine.getClip();
    const own = isDoll && clip ? DOLL_SAMPLERS.get(clip.name) : undefined;
    return own && played ? own.sample(played.time) : played;
  }

  /** A blow pushes the figure the same way, whichever way it looks. */
  #wholeKeyframe({ now, character: { body }, setting }: FigureFrame): TransformKeyframe {
    const moved = this.#engine.getCurrentFrame(now);
    if (!this.#turn.isMirrored) return moved;
    const { width } = fitCharacter(body.size, setting.scale);
    // The window's edge would cut off the nose of a figure that has turned round.
    const room = Math.max(0, STAGE_CENTER_X + (body.outline.x - 0.5) * width - 6);
    return mirrorTransform({ ...moved, offsetX: Math.min(moved.offsetX, room) });
  }

  #drawBody(frame: FigureFrame, seatingKeyframe: SkeletalKeyframe | undefined, elapsedMs: number): DrawnFigure {
    const played = this.#playedKeyframe(frame);
    // A character that swam or lay in a scene stands as soon as it leaves: its pose there must not fade into the next.
    if (frame.setting.activity) this.#engine.forgetPose();
    const keyframe = seatingKeyframe ?? (played && this.#gestures.apply(played));
    if (!keyframe) return drawWholeFigure(frame, this.#wholeKeyframe(frame));
    return (
      this.#animal.draw(frame, this.#engine.getClip()?.name ?? "", keyframe) ??
      this.#skeletal.draw(frame, this.#hopping.apply(keyframe, this.#leaps(frame), elapsedMs))
    );
  }
}
