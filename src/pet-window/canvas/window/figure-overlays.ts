import { isConditionState } from "../../../character/overlays/conditions";
import type { ExpressionAnchor } from "../../../character/overlays/expression-anchor";
import { activityCueType, expressionTypeForState } from "../../../character/overlays/expression-types";
import { drawConditionOverlay } from "../../../character/overlays/window/condition-overlay";
import { ExpressionEffectRenderer } from "../../../character/overlays/window/expression-effect-renderer";
import { PetParticleSystem } from "../../../character/overlays/window/pet-particle-system";
import type { AnimationState } from "../../../rig/clips/clip";
import { isSleepState } from "../../figure/stance";
import type { DrawnFigure, FigureFrame } from "../../figure/window/figure-frame";
import { BODY_CENTRE_Y, STAGE_CENTRE_X } from "../stage";
import { ENTRY_BURSTS, STEADY_EMISSIONS } from "../state-particles";
import { drawSleepLetters } from "./sleep-letters";

const EXPRESSION_MS = 3000;
/** Particles move in steps of a fixed length, however often frames are drawn. */
const PARTICLE_STEP_MS = 1000 / 60;
const MOST_STEPS_AT_ONCE = 6;

/** Where the face of a character may be that has no face slot. */
function guessedAnchor({ height, headAnchor }: DrawnFigure): ExpressionAnchor {
  const { x, y } = headAnchor ?? { x: STAGE_CENTRE_X, y: BODY_CENTRE_Y - 0.3 * height };
  return { centerX: x, centerY: y, width: 0.5 * height, height: 0.5 * height, rotation: 0 };
}

/** All that floats over the character: conditions, sleep letters, particles, cues and expressions. */
export class FigureOverlays {
  readonly #particles: PetParticleSystem;
  readonly #expressions = new ExpressionEffectRenderer(() => this.#now);
  #state: AnimationState = "idle";
  #now = 0;
  #owedSteps = 0;

  constructor(random: () => number) {
    this.#particles = new PetParticleSystem(random);
  }

  /** `state` is the engine's, which may be an expression; `cueState` is what the body acts out. */
  draw(frame: FigureFrame, figure: DrawnFigure, state: AnimationState, cueState: AnimationState): void {
    const { context, now, character } = frame;
    const { templateRecolor, templateFace } = character.look;
    const palette = { accentColor: templateRecolor?.targetColor, skinTone: templateFace?.slot.skinTone };
    const elapsed = now - this.#now;
    this.#now = now;
    if (state !== this.#state) this.#enter(state, figure);
    this.#moveParticles(state, figure, elapsed);

    this.#drawCondition(frame, figure);
    const anchor = figure.expressionAnchor ?? guessedAnchor(figure);
    if (isSleepState(frame.state))
      drawSleepLetters(context, { x: anchor.centerX, y: anchor.centerY }, figure.height, now);
    this.#particles.render(context);

    const cue = expressionTypeForState(state) ? null : activityCueType(cueState);
    if (cue && figure.expressionAnchor)
      this.#expressions.renderAction(context, cue, figure.expressionAnchor, now, palette);
    this.#expressions.update(now);
    this.#expressions.render(context, anchor, palette);
  }

  #enter(state: AnimationState, figure: DrawnFigure): void {
    const expression = expressionTypeForState(state);
    const endsExpression = expressionTypeForState(this.#state) !== null;
    this.#state = state;
    if (expression) this.#expressions.trigger(expression, EXPRESSION_MS);
    else if (endsExpression) this.#expressions.clear();
    ENTRY_BURSTS.get(state)?.(this.#particles, figure);
  }

  #moveParticles(state: AnimationState, figure: DrawnFigure, elapsedMs: number): void {
    this.#owedSteps = Math.min(MOST_STEPS_AT_ONCE, this.#owedSteps + elapsedMs / PARTICLE_STEP_MS);
    // Rounded, so that frames which come a hair early or late still make one step each.
    for (; this.#owedSteps > 0.5; this.#owedSteps--) {
      STEADY_EMISSIONS.get(state)?.(this.#particles, figure);
      this.#particles.update();
    }
  }

  #drawCondition({ context, now, state, species, character }: FigureFrame, figure: DrawnFigure): void {
    if (!isConditionState(state)) return;
    drawConditionOverlay(context, state, {
      centerX: STAGE_CENTRE_X,
      centerY: BODY_CENTRE_Y,
      width: figure.width,
      height: figure.height,
      timestamp: now,
      species,
      headAnchor: figure.headAnchor ?? null,
      bodyAnchor: figure.bodyAnchor ?? null,
      hasSewnFace: !!character.look.templateFace?.sewn,
    });
  }
}
