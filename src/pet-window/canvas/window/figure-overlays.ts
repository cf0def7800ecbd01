/*
 * Paints what lies over a figure that is already drawn, and remembers between frames what these
 * effects need. A change of the engine's state starts or ends an expression and makes a burst due;
 * then the particles move, and the layers are painted from the condition up to the expression. The
 * `state` argument, which may be an expression, steers bursts, emissions and expressions, while
 * `frame.state` steers conditions, sleep and the patting hand. Frames must come in order of time,
 * since sleep, blows and particle steps are counted from one frame to the next.
 */
import { isExpressionState } from "../../../actions/expressions";
import { isConditionState, walksOnAllFours } from "../../../character/overlays/conditions";
import type { ExpressionAnchor } from "../../../character/overlays/expression-anchor";
import type { ExpressionPaletteInput } from "../../../character/overlays/expression-palette";
import { cueForState } from "../../../character/overlays/state-moods";
import { drawConditionOverlay } from "../../../character/overlays/window/condition-overlay";
import { ExpressionEffectRenderer } from "../../../character/overlays/window/expression-effect-renderer";
import { PetParticleSystem } from "../../../character/overlays/window/pet-particle-system";
import { at } from "../../../felt/window/notions";
import type { AnimationState } from "../../../rig/clips/clip";
import type { Point, Size } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import { BLOW_MS } from "../../figure/act";
import { guessedFaceAnchor } from "../../figure/photo-face";
import { isSleepState } from "../../figure/stance";
import type { DrawnFigure, FigureFrame } from "../../figure/window/figure-frame";
import { BODY_CENTER_Y, STAGE_CENTER_X } from "../stage";
import { BURST_TIMES, ENTRY_BURSTS, STEADY_EMISSIONS } from "../state-particles";
import { drawPattingHand } from "./patting-hand";
import { drawSleepLetters } from "./sleep-letters";
import { drawSleepMask } from "./sleep-mask";

const EXPRESSION_MS = 3000;
const MASKING_MS = 250;
/** Particles move in steps of a fixed length, however often frames are drawn. */
const PARTICLE_STEP_MS = 1000 / 60;
/**
 * Six steps are 100 ms. After a longer pause the rest of the time is dropped, so that the
 * particles don't have to catch up.
 */
const MOST_STEPS_AT_ONCE = 6;

/** Where the face is. For a character without a face slot, this is a guess. */
export function faceOf({ species, character }: FigureFrame, figure: DrawnFigure): ExpressionAnchor {
  const { expressionAnchor, isFromBehind, height, headAnchor, scaleX = 1 } = figure;
  if (expressionAnchor) return expressionAnchor;
  // The guess lies 30% of the height above the body's center: 75 units for a figure 250 high.
  const place = headAnchor ?? { x: STAGE_CENTER_X, y: BODY_CENTER_Y - 0.3 * height };
  // Mirroring swaps the side: a puppet that looks left with a negative `scaleX` gives false ===
  // false, so it looks right.
  const looksRight = (character.body.puppet.looksTo === "right") === scaleX > 0;
  const profile = walksOnAllFours(species) ? (looksRight ? "right" : "left") : undefined;
  return guessedFaceAnchor(place, height, isFromBehind ? "away" : profile);
}

/** All that floats over the character: conditions, sleep letters, particles, cues and expressions. */
export class FigureOverlays {
  readonly #particles: PetParticleSystem;
  /**
   * The renderer reads the time through this closure, so `draw` must set `#now` before it triggers
   * an expression.
   */
  readonly #expressions = new ExpressionEffectRenderer(() => this.#now);
  #state: AnimationState = "idle";
  /** When the character fell asleep. An expression that shows meanwhile doesn't wake it. */
  #asleepSince: number | null = null;
  #now = 0;
  /**
   * The part of a step carried over to the next frame. It can be slightly negative after rounding
   * up.
   */
  #dueSteps = 0;
  #isBurstDue = false;
  /** Where the last blow has landed. Its star stays there while the fist draws back. */
  #landed: (Point & { at: number }) | null = null;

  constructor(random: () => number) {
    this.#particles = new PetParticleSystem(random);
  }

  get areMoving(): boolean {
    return this.#particles.areMoving;
  }

  /** `state` is the engine's, which may be an expression. */
  draw(frame: FigureFrame, figure: DrawnFigure, state: AnimationState): void {
    const { context, now, character, act } = frame;
    const { templateRecolor, templateFace } = character.look;
    const palette = { accentColor: templateRecolor?.targetColor, skinTone: templateFace?.slot.skinTone };
    const anchor = faceOf(frame, figure);
    const face = { x: anchor.centerX, y: anchor.centerY };
    this.#now = now;
    if (state !== this.#state) this.#enter(state);
    // The burst waits until the act is far enough along, or comes at once if the state has no time
    // of its own. If the state changes earlier, the new state's burst takes its place.
    if (this.#isBurstDue && frame.act.progress >= (BURST_TIMES.get(state) ?? 0)) {
      this.#isBurstDue = false;
      ENTRY_BURSTS.get(state)?.(this.#particles, figure, face);
    }
    this.#moveParticles(state, figure, face, frame.elapsedMs);

    this.#drawCondition(frame, figure);
    this.#drawSleep(frame, figure, anchor);
    this.#particles.render(context);

    if (frame.state === "headPat" && figure.crown) drawPattingHand(context, figure.crown, figure.height, act.progress);
    this.#drawBlow(frame, figure, anchor, palette);
    // An expression replaces the cue of the act beneath it. A cue also needs a real face anchor,
    // whereas an expression makes do with a guessed one.
    const cue = isExpressionState(state) ? null : cueForState(act.state, act.progress, act.durationMs, now);
    if (cue && figure.expressionAnchor)
      this.#expressions.renderAction(context, cue.type, figure.expressionAnchor, cue.time, palette, cue.strength);
    this.#expressions.update(now);
    this.#expressions.render(context, anchor, palette);
  }

  #enter(state: AnimationState): void {
    // This must be read before `#state` is overwritten. From one expression to another, the new
    // one is triggered without a clear.
    const endsExpression = isExpressionState(this.#state);
    this.#state = state;
    if (isExpressionState(state)) this.#expressions.trigger(state, EXPRESSION_MS);
    else if (endsExpression) this.#expressions.clear();
    this.#isBurstDue = true;
  }

  #drawSleep(
    { context, now, state, character: { body } }: FigureFrame,
    { height }: DrawnFigure,
    face: ExpressionAnchor,
  ) {
    const isInBed = state === "sleepInBed";
    // The first time is kept while sleep goes on, also from one sleeping state to another, so that
    // the mask and the letters don't start over.
    this.#asleepSince = isInBed || isSleepState(state) ? (this.#asleepSince ?? now) : null;
    if (this.#asleepSince === null) return;
    const sleptMs = now - this.#asleepSince;
    if (body.isDetectedPerson || body.animal) drawSleepMask(context, face, smoothstep(0, MASKING_MS, sleptMs));
    if (!isInBed) drawSleepLetters(context, { x: face.centerX, y: face.centerY }, height, sleptMs);
  }

  #drawBlow({ context, act: { blow } }: FigureFrame, figure: DrawnFigure, face: Size, palette: ExpressionPaletteInput) {
    // Forgetting the place here lets the next blow land anew.
    if (!blow || !figure.blow) {
      this.#landed = null;
      return;
    }
    // `at` tells one blow from the next, so the burst comes once per blow and not with each frame.
    if (this.#landed?.at !== blow.at) {
      this.#landed = { ...figure.blow, at: blow.at };
      this.#particles.emitImpactBurst(figure.blow.x, figure.blow.y, 0.7);
    }
    const anchor = { centerX: 0, centerY: 0, width: face.height, height: face.height, rotation: 0 };
    // The star keeps its scale of 1.25 up to an age of 0.6, then shrinks to nothing at 1. Halfway,
    // at 0.8, it is 0.625.
    at(context, [this.#landed.x, this.#landed.y], 0, 1.25 * (1 - smoothstep(0.6, 1, blow.age)), () => {
      // The star is drawn behind the fist, which must be seen to land.
      context.globalCompositeOperation = "destination-over";
      this.#expressions.renderAction(context, "impact", anchor, blow.age * BLOW_MS, palette);
    });
  }

  #moveParticles(state: AnimationState, figure: DrawnFigure, face: Point, elapsedMs: number): void {
    // A frame of 16 ms adds 0.96 steps: one step is made and -0.04 is carried over. A pause of 5 s
    // is cut to six steps.
    this.#dueSteps = Math.min(MOST_STEPS_AT_ONCE, this.#dueSteps + elapsedMs / PARTICLE_STEP_MS);
    // The number of steps is rounded, so that a frame which comes a little early or late still makes one step.
    for (; this.#dueSteps > 0.5; this.#dueSteps--) {
      // Emitting within the step ties the number of new particles to time, not to the frame rate.
      STEADY_EMISSIONS.get(state)?.(this.#particles, figure, face);
      this.#particles.update();
    }
  }

  #drawCondition({ context, now, state, species, character }: FigureFrame, figure: DrawnFigure): void {
    if (!isConditionState(state)) return;
    drawConditionOverlay(context, state, {
      centerX: STAGE_CENTER_X,
      centerY: BODY_CENTER_Y,
      width: figure.width,
      height: figure.height,
      timestamp: now,
      species,
      headAnchor: figure.headAnchor ?? null,
      bodyAnchor: figure.bodyAnchor ?? null,
      photoFace: character.body.isPhoto ? figure.expressionAnchor : null,
      scaleX: figure.scaleX,
      hasSewnFace: !!(character.look.templateFace?.sewn ?? character.look.templateFace?.printed),
    });
  }
}
