import { isExpressionState } from "../../../actions/expressions";
import type { FaceMood } from "../../../actions/faces/face-mood";
import { walksOnAllFours } from "../../../character/overlays/conditions";
import type { ExpressionAnchor } from "../../../character/overlays/expression-anchor";
import { faceMoodForState } from "../../../character/overlays/state-moods";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import type { Size } from "../../../shell/geometry";
import { type Context2D, createSurface, resizeSurface } from "../../../shell/window/surface";
import { moodDuring } from "../../figure/act";
import { RestingEyes } from "../../figure/resting-eyes";
import type { ActorHands, DrawnFigure, FigureFrame, Setting } from "../../figure/window/figure-frame";
import { isMaterialReady } from "../../wear/window/atlas-material";
import { dropToGround, STAGE_HEIGHT, STAGE_WIDTH } from "../stage";
import type { PetCharacter } from "./character-loader";
import { FigureDirector, type FigurePlan, type Locomotion } from "./figure-director";
import { FigureOverlays, faceOf } from "./figure-overlays";
import { FlipBook } from "./flip-book";
import { Handover } from "./handover";
import { awaitInteractionSheet, drawInteractionEffect } from "./interaction-playback";
import { BARE_GROUND, Scenery } from "./scenery";

type FrameTime = Pick<FigureFrame, "now" | "elapsedMs">;

/** No joint moves farther than this between two frames of a companion that rests, in units. */
const UNSEEN_STEP = 1;
/** A sprite sits on its furniture from the first frame to the last. */
const SEATED = { seated: 1, covered: 1 };

/**
 * Composes the frames of one character, layer by layer. Each frame is finished off screen before it is shown, so one
 * that throws never leaves half a picture. The composer knows nothing of the page, and runs in Node as well.
 */
export class FrameComposer {
  reducedMotion = false;
  /** When the picture will differ visibly from the last frame. */
  changesAt = 0;
  /** Where the face is in the picture that `drawActor` last returned. */
  actorFace: ExpressionAnchor | null = null;

  readonly #engine: AnimationEngine;
  readonly #director: FigureDirector;
  readonly #overlays: FigureOverlays;
  readonly #eyes: RestingEyes;
  readonly #scenery = new Scenery();
  readonly #handover = new Handover();
  readonly #flipBook = new FlipBook();
  readonly #composition = createSurface(1, 1);
  #drawnAt = Number.NEGATIVE_INFINITY;
  /** The mood that an actor's face showed in the last frame. */
  #worn: FaceMood | null = null;

  constructor(engine: AnimationEngine, random: () => number = Math.random) {
    this.#engine = engine;
    this.#director = new FigureDirector(engine, random);
    this.#overlays = new FigureOverlays(random);
    this.#eyes = new RestingEyes(random);
  }

  setLocomotion(locomotion: Locomotion): void {
    this.#director.locomotion = locomotion;
  }

  /** Whether the figure is changing from one state to another, which needs every frame. */
  isInTransition(now: number): boolean {
    return (
      this.#handover.isRunning(now) ||
      this.#director.isInTransition ||
      this.#scenery.isFading(now) ||
      this.#overlays.areMoving
    );
  }

  /** Draws the frame for `now` on `visible`, which it gives the size `pixels`. Returns how the figure was drawn. */
  draw(visible: Context2D, pixels: Size, character: PetCharacter, now: number): string {
    const actor = this.#scenery.admit(character, this.#engine.getBodyState(), this.#engine.getRigSpecies());
    if (!actor) this.#engine.hold(now);
    const isHeld = awaitInteractionSheet(this.#engine) || !actor;
    const time = this.#timeOf(now);
    const plan = this.#director.next(character, { ...time, isHurried: this.reducedMotion, isHeld });
    const { seating, page } = plan;
    // Nobody sees her change under the quilt.
    const frame = this.#beginFrame(pixels, (!seating && actor) || character, plan, time);
    const acted = seating ? { ...frame, state: seating.state, mood: seating.mood } : frame;
    const drawFigure = (setting: Setting) => this.#drawFigure(plan, { ...acted, setting });

    drawInteractionEffect(this.#engine, frame, "backdrop");
    const figure = this.#scenery.drawAround(acted, drawFigure, seating ?? (plan.isSprite ? SEATED : undefined));
    drawInteractionEffect(this.#engine, frame, "front");
    const shown = this.#engine.getState();
    if (!seating) this.#overlays.draw(frame, figure, isExpressionState(shown) ? shown : frame.state);

    const face = faceOf(frame, figure);
    const picture = {
      subject: [frame.character.body, figure.description],
      face: this.reducedMotion ? null : { x: face.centerX, y: face.centerY },
      isRoom: figure.isInRoom ?? false,
    };
    this.#handover.present(visible, this.#composition.canvas, picture, now);
    const movesAt =
      page?.endsAt ?? figure.changesAt ?? now + (1000 * UNSEEN_STEP) / (figure.speed ?? Number.POSITIVE_INFINITY);
    this.changesAt = Math.min(movesAt, this.#director.gesturesAt(now), this.#eyes.changesAt(now));
    return figure.isMirrored ? `${figure.description} mirrored` : figure.description;
  }

  /**
   * Draws the character alone, standing with open eyes, whatever it was doing. An animal looks to the right, where its
   * playmates stand. It is idle afterwards. The picture is overwritten by the next frame.
   */
  drawPortrait(pixels: Size, character: PetCharacter, now: number): OffscreenCanvas {
    this.#engine.previewAt("idle", 0);
    // A new director has no turn, hop or swing left over from the frames before.
    const time = { now, elapsedMs: Number.POSITIVE_INFINITY };
    const director = new FigureDirector(this.#engine);
    director.locomotion = { facing: "right", speed: 0 };
    const plan = director.next(character, time);
    plan.draw({ ...this.#beginFrame(pixels, character, plan, time), mood: null, cutOut: "portrait" });
    this.#engine.play("idle");
    return this.#composition.canvas;
  }

  /**
   * Draws the character alone, for a picture that has its own ground and props. `now` is the time on the engine's
   * clock, and `look` replaces the state's own mood. The picture is overwritten by the next frame.
   */
  drawActor(
    pixels: Size,
    character: PetCharacter,
    now: number,
    hands: ActorHands,
    look?: FaceMood | null,
  ): OffscreenCanvas {
    const time = this.#timeOf(now);
    const plan = this.#director.next(character, { ...time, isHurried: true });
    const frame = this.#beginFrame(pixels, character, plan, time);
    const wanted = look ?? frame.mood;
    this.#worn = character.face ? character.face.lookInTime(wanted, this.#worn) : wanted;
    const actor = { ...frame, mood: this.#worn, cutOut: "actor", hands } as const;
    const face = faceOf(actor, plan.draw(actor));
    // The whole frame may have been moved down to the ground.
    const { d, f } = frame.context.getTransform();
    this.actorFace = { ...face, centerY: face.centerY + f / d };
    return this.#composition.canvas;
  }

  #drawFigure({ page, act, glance, rehearse, draw }: FigurePlan, frame: FigureFrame): DrawnFigure {
    rehearse(frame);
    const { character, mood, setting, context } = frame;
    const { body, look } = character;
    const isComplete = isMaterialReady(look.templateHairstyle?.material);
    // A blink or a glance is over before it could come back.
    const areEyesAtRest = mood === (moodDuring(act) ?? glance);
    if (!page || !isComplete || !areEyesAtRest) return draw(frame);
    const { furniture, seated, scale, offset, opacity } = setting;
    const { width, height } = context.canvas;
    const placed = [furniture, seated, scale, offset.x, offset.y, opacity, width, height];
    return this.#flipBook.draw(context, character, [...page.shows, body.cutout, mood, ...placed], (surface) =>
      draw({ ...frame, context: surface, now: page.beganAt }),
    );
  }

  #restingMood(glance: FaceMood | null, now: number): FaceMood | null {
    const resting = this.#eyes.moodAt(now);
    return resting?.eyes ? resting : (glance ?? resting);
  }

  /** The only place where the time between frames is measured. */
  #timeOf(now: number): FrameTime {
    const elapsedMs = Math.max(0, now - this.#drawnAt);
    this.#drawnAt = now;
    return { now, elapsedMs };
  }

  #beginFrame(pixels: Size, character: PetCharacter, { state, act, glance }: FigurePlan, time: FrameTime): FigureFrame {
    const context = this.#composition;
    resizeSurface(context, pixels);
    // This also discards the transforms and clips that a frame which threw has left behind.
    context.reset();
    context.scale(pixels.width / STAGE_WIDTH, pixels.height / STAGE_HEIGHT);
    context.imageSmoothingQuality = "medium";
    const { isPhoto, size, outline } = character.body;
    if (isPhoto && walksOnAllFours(this.#engine.getRigSpecies())) context.translate(0, dropToGround(size, outline));

    const shown = this.#engine.getState();
    const mood = isExpressionState(shown) ? faceMoodForState(shown) : moodDuring(act);
    return {
      ...time,
      context,
      character,
      state,
      act,
      species: this.#engine.getRigSpecies(),
      mood: mood ?? this.#restingMood(glance, time.now),
      reducedMotion: this.reducedMotion,
      setting: BARE_GROUND,
    };
  }
}
