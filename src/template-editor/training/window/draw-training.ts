/*
 * Paints one frame of the training scene from the attack's state. The canvas is first sized to its
 * place on the page and cleared, then the boxes and the dummy are laid down, with the companion,
 * the weapon, its effects and the impact over them. An impact also feeds back into the whole
 * picture as a shake and a dimmer weapon. The companion keeps its own clock between frames and
 * starts its clip anew when progress falls, so frames of one attack have to come in order.
 */
import { isolated } from "../../../felt/window/needlework";
import { evaluateActionFrame } from "../../../rig/combat/action-profile";
import { transformHitbox } from "../../../rig/combat/hitbox";
import { getImpactMotionProfile } from "../../../rig/combat/impact-profiles";
import { drawCombatImpact } from "../../../rig/combat/window/draw-impact";
import type { MotionMode } from "../../../rig/equipment/effect-quality";
import type { ParsedWeaponState } from "../../../rig/equipment/state-keys";
import { timedThrow } from "../../../rig/equipment/weapon-path";
import { drawWeapon } from "../../../rig/equipment/window/draw-weapon";
import { drawWeaponEffects } from "../../../rig/equipment/window/weapon-effects";
import { distance } from "../../../shell/geometry";
import { clamp01 } from "../../../shell/numbers";
import { type Context2D, resizeSurface } from "../../../shell/window/surface";
import type { TrainingAttackState, TrainingImpact } from "../training-attack";
import { type TrainingDefenseMode, trainingDummyHurtboxes } from "../training-dummy";
import { TRAINING_CANVAS, type TrainingScene } from "../training-scene";
import { drawAttackBox, drawDummyHurtboxes } from "./draw-boxes";
import { drawTrainingDummy } from "./draw-dummy";
import type { Trainee } from "./trainee";

/**
 * On a screen with a ratio of 3 the canvas still gets 2 pixels for each CSS pixel, which is 4
 * pixels to fill in place of 9.
 */
const MAX_PIXEL_RATIO = 2;

export interface TrainingPicture {
  attack: ParsedWeaponState;
  scene: TrainingScene;
  mode: TrainingDefenseMode;
  trainee: Trainee;
}

/**
 * The query list is live, and each frame reads its matches, so a changed setting counts from the
 * next frame on.
 */
const reducedMotion = matchMedia("(prefers-reduced-motion: reduce)");

/** How far the scene shakes, and how much of the weapon's own light is left beside that of the impact. */
function feedbackOf(impact: TrainingImpact | null, motion: MotionMode) {
  if (!impact) return { x: 0, y: 0, impactStrength: 1 };
  const { resolution, ageMs } = impact;
  const { durationMs, shakeMultiplier } = getImpactMotionProfile(resolution, motion);
  // Runs from 1 at contact down to 0 at the end of the impact: 60 ms into 240 ms leaves 0.75.
  const life = 1 - clamp01(ageMs / durationMs);
  // With a screenShake of 1, a multiplier of 1 and half the life left, the scene moves by up to 2
  // units, or 0.625 with reduced motion. A resolution without feedback doesn't shake.
  const shake =
    (resolution.impactFeedback?.screenShake ?? 0) * shakeMultiplier * life * (motion === "reduced" ? 1.25 : 4);
  return {
    x: Math.sin(0.13 * ageMs) * shake,
    y: Math.cos(0.17 * ageMs) * shake * 0.6,
    impactStrength: life > 0 ? 0.28 : 1,
  };
}

function drawScene(
  context: Context2D,
  { attack, scene, mode, trainee }: TrainingPicture,
  state: TrainingAttackState,
): void {
  const { weapon, direction } = attack;
  const { profile, attackAnchor, attackerPosition: grip, targetPosition, scale } = scene;
  const { progress, target, impact } = state;
  const motion: MotionMode = reducedMotion.matches ? "reduced" : "full";
  const { x, y, impactStrength } = feedbackOf(impact, motion);
  // Shifts all that follows, so boxes, figures and weapon shake as one. The reset of the next
  // frame takes the shift away again.
  context.translate(x, y);

  const { isActive } = evaluateActionFrame(profile, progress);
  for (const hitbox of profile.hitboxes) drawAttackBox(context, transformHitbox(hitbox, attackAnchor), isActive);
  drawTrainingDummy(context, target, mode, Math.atan2(grip.y - target.position.y, grip.x - target.position.x));
  drawDummyHurtboxes(context, trainingDummyHurtboxes(target.position), impact?.contact.hurtboxId);

  trainee.draw(context, attack, scene, progress);
  // The distance is in canvas units, so the scene's scale is divided out: 120 units at a scale of
  // 1.5 are a throw of 80.
  const flight = timedThrow(weapon, progress, distance(grip, targetPosition) / scale);
  const options = { direction, quality: "ultra", motion, impactStrength, ...flight } as const;
  drawWeapon(context, weapon, attackAnchor, options);
  drawWeaponEffects(context, weapon, attackAnchor, options);
  if (impact) drawCombatImpact(context, { ...impact, motion });
}

/** The room behind the scene is the canvas's own background. */
export function renderTrainingFrame(
  canvas: HTMLCanvasElement,
  picture: TrainingPicture,
  state: TrainingAttackState,
): void {
  const context = canvas.getContext("2d");
  if (!context) return;
  const { width, height } = TRAINING_CANVAS;
  // A canvas without a layout has a clientWidth of 0 and falls back to its nominal width. Shown at
  // half that width on a screen with a ratio of 2, it gets a density of 1.
  const density = (Math.min(MAX_PIXEL_RATIO, devicePixelRatio) * (canvas.clientWidth || width)) / width;
  resizeSurface(context, { width: Math.round(width * density), height: Math.round(height * density) });
  // Wipes the pixels and the transform, so the scale has to come after it. The companion reads
  // that scale to choose its own resolution.
  context.reset();
  context.scale(density, density);
  isolated(context, () => drawScene(context, picture, state));
}
