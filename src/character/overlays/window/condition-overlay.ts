/*
 * Draws a condition over a character that is on the canvas already: first a tint on its pixels,
 * then small stamped marks chosen from a table by the state. One record, built anew for each call,
 * carries the input, the animation phase and the two wound points to both steps. Nothing is
 * remembered here between calls, so all motion has to come from the timestamp and the phase
 * derived from it.
 */
import { CONDITIONS } from "../../../actions/conditions";
import { isolated } from "../../../felt/window/needlework";
import type { Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import {
  type ConditionOverlayInput,
  type ConditionPhase,
  type ConditionState,
  conditionAnimationPhase,
  conditionEyeAnchors,
  conditionWoundPoint,
  walksOnAllFours,
} from "../conditions";
import { computeFaceEffectLayout } from "../effect-layout";
import { applyExpressionAnchor } from "./expression-effect-renderer";
import { stamp } from "./stamp";

interface Ailing extends ConditionOverlayInput, ConditionPhase {
  context: Context2D;
  accent: string;
  wound: Point;
  plaster: Point;
  /** The shorter side of the character. */
  unit: number;
}

const PLASTER = "#f3d5a1";

/** Colors what is on the canvas already, and leaves the desktop around it clear. */
function tintCharacter({ context, centerX, centerY, width, height, unit, pulse }: Ailing, state: ConditionState): void {
  // A collapsed figure lies well outside its upright box, where the tint must not end in an edge.
  const reach = Math.max(width, height);
  // Fills a square with sides of twice `reach`: a character of 100 × 200 gets 400 × 400 around its
  // center, enough for it to lie down either way.
  const cover = (style: string | CanvasGradient) => {
    context.fillStyle = style;
    context.fillRect(centerX - reach, centerY - reach, 2 * reach, 2 * reach);
  };
  context.save();
  // Paints only where the canvas has pixels. Without the `restore` below, this mode would also
  // clip the marks stamped later, some of which lie beside the figure.
  context.globalCompositeOperation = "source-atop";
  cover(CONDITIONS[state].tint);
  if (state === "severeInjury" || state === "dying") {
    // For 100 × 200 the gloom starts 12 pixels from the center and is full at 124. Past that the
    // last color goes on, so the outer parts stay dark.
    const gloom = context.createRadialGradient(centerX, centerY, 0.12 * unit, centerX, centerY, 0.62 * reach);
    gloom.addColorStop(0, "rgba(22, 18, 28, 0)");
    gloom.addColorStop(1, `rgba(19, 13, 23, ${0.18 + 0.08 * pulse})`);
    cover(gloom);
  }
  context.restore();
}

/**
 * Zero at both ends and full from 0.12 to 0.7, which hides the jump when a looping progress wraps
 * from 1 to 0.
 */
const fadingAt = (progress: number) => smoothstep(0, 0.12, progress) * (1 - smoothstep(0.7, 1, progress));

const POISON_BUBBLES = [
  { across: -0.3, down: 0.1, size: 0.05, speed: 0.8 },
  { across: 0.26, down: -0.12, size: 0.044, speed: 1.1 },
  { across: 0.3, down: 0.18, size: 0.032, speed: 1.4 },
  { across: -0.24, down: -0.24, size: 0.03, speed: 1.7 },
];
/**
 * Divided by a bubble's `speed`: at 0.8 a rise takes about 2.3 seconds, at 1.7 about 1.1.
 */
const POISON_RISE_MS = 1850;

const CONDITION_DRAWINGS: Record<ConditionState, (ailing: Ailing) => void> = {
  lightInjury({ context, accent, wound, plaster, unit }) {
    stamp(context, "scratches", accent, wound.x - 0.02 * unit, wound.y, 0.042 * unit);
    stamp(context, "plaster", PLASTER, plaster.x, plaster.y, 0.07 * unit, { angle: -0.35 });
  },
  injured({ context, accent, wound, plaster, unit }) {
    stamp(context, "scratches", accent, wound.x - 0.02 * unit, wound.y, 0.058 * unit);
    // Two plasters on one point, turned about 80 degrees from each other, make a cross.
    for (const angle of [-0.7, 0.7]) stamp(context, "plaster", PLASTER, plaster.x, plaster.y, 0.07 * unit, { angle });
  },
  bleeding({ context, accent, wound, plaster, unit, height, dropletProgress }) {
    const x = (wound.x + plaster.x) / 2;
    stamp(context, "mending", accent, x, plaster.y, 0.085 * unit, { angle: -0.3 });
    for (const [aside, lag, size] of [
      [-0.02, 0, 0.036],
      [0.04, 0.46, 0.026],
    ] as const) {
      // The second drop runs 0.46 of a cycle ahead and wraps: at a progress of 0.7 it is at 0.16.
      const fall = (dropletProgress + lag) % 1;
      // The power makes the drop set off slowly and gain speed; halfway through its time it has
      // covered a third of its way.
      stamp(context, "drop", accent, x + aside * unit, plaster.y + height * (0.04 + 0.22 * fall ** 1.6), size * unit, {
        alpha: fadingAt(fall),
      });
    }
  },
  severeInjury({ context, accent, wound, plaster, unit, pulse }) {
    const x = (wound.x + plaster.x) / 2;
    stamp(context, "ring", accent, x, plaster.y, (0.13 + 0.03 * pulse) * unit, {
      alpha: 0.45 + 0.5 * pulse,
    });
    stamp(context, "mending", "#7c1f30", x + 0.02 * unit, plaster.y - 0.015 * unit, 0.085 * unit, { angle: 0.45 });
    stamp(context, "plaster", PLASTER, x - 0.05 * unit, plaster.y + 0.055 * unit, 0.06 * unit, { angle: -0.4 });
  },
  poisoned({ context, accent, centerX, centerY, width, height, unit, sway, timestamp }) {
    for (const { across, down, size, speed } of POISON_BUBBLES) {
      // `size * 10` also serves as a head start, from 0.3 to 0.5 of a cycle, so the bubbles don't
      // rise together. The remainder of a negative number is negative, hence the lower bound on
      // the timestamp.
      const rise = ((Math.max(0, timestamp) / POISON_RISE_MS) * speed + size * 10) % 1;
      const y = centerY + (down - 0.13 * rise) * height;
      stamp(context, "bubble", accent, centerX + across * width + 3 * sway, y, Math.max(3, size * unit), {
        alpha: fadingAt(rise),
      });
    }
  },
  dying({ context, accent, centerX, centerY, width, height, unit, pulse }) {
    stamp(
      context,
      "brokenHeart",
      accent,
      centerX + 0.35 * width,
      centerY - 0.28 * height,
      unit * (0.075 + 0.008 * pulse),
    );
  },
  dead({ context, species, centerX, centerY, width, height, unit, headAnchor, hasSewnFace, photoFace }) {
    // A sewn face gets no crosses here, as its own look for this state already has crossed eyes.
    if (hasSewnFace) return;
    if (photoFace) {
      const { eyeCenters, eyeY, eyeWidth } = computeFaceEffectLayout(photoFace);
      isolated(context, () => {
        applyExpressionAnchor(context, photoFace);
        for (const x of eyeCenters) stamp(context, "cross", "#2c333c", x, eyeY, 0.55 * eyeWidth);
      });
      return;
    }
    for (const { x, y } of conditionEyeAnchors(species, centerX, centerY, width, height, headAnchor)) {
      // The minimum of 8 takes over when the character's shorter side is under about 145 pixels.
      stamp(context, "cross", "#2c333c", x, y, Math.max(8, 0.055 * unit));
    }
  },
};

/** Call after the character is drawn, and before anything that should keep its color. */
export function drawConditionOverlay(context: Context2D, state: ConditionState, input: ConditionOverlayInput): void {
  const wound = conditionWoundPoint(input);
  // The wound of an upright body is on its right; that of one on all fours is near its front, on the left.
  const towardsBelly = (walksOnAllFours(input.species) ? 0.12 : -0.16) * (input.scaleX ?? 1);
  // An upright body of 200 × 300 with a `scaleX` of 1 has its plaster 32 pixels left of the wound
  // and 15 below; a `scaleX` of -1 puts it 32 to the right.
  const ailing: Ailing = {
    ...input,
    ...conditionAnimationPhase(state, input.timestamp),
    context,
    accent: CONDITIONS[state].accent,
    wound,
    plaster: { x: wound.x + towardsBelly * input.width, y: wound.y + 0.05 * input.height },
    unit: Math.min(input.width, input.height),
  };
  // The tint has to come first, or it would color the marks as well.
  tintCharacter(ailing, state);
  CONDITION_DRAWINGS[state](ailing);
}
