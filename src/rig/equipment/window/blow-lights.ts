// The lights of the place where a blow lands. They stay on the aim while the weapon swings through.
import { faded, oval, rubIn } from "../../../felt/window/needlework";
import type { Context2D } from "../../../shell/window/surface";
import { getWeaponFamilyStyle } from "../weapon-families";
import { arcPath, drawSparkleFan, glowLine, rays } from "./light";
import type { AttackMoment } from "./weapon-frame";

/** The family's mark around the origin; it reaches about three `unit`s. */
function impactShape({ weapon, levels }: AttackMoment, unit: number): Path2D {
  const path = new Path2D();
  // There is no default on purpose: under strict checking, a new kind of impact in the family
  // styles fails to compile here until it has a shape.
  switch (getWeaponFamilyStyle(weapon).impact) {
    case "arc":
      // Low quality draws one arc, the others two. The outer one is wider but shorter: radius 2.7
      // units over ±0.73 radians, against 2 units over ±0.98.
      for (let arc = 0; arc < Math.min(2, levels.trailLayers); arc++) {
        path.addPath(arcPath(0, 0, unit * (2 + 0.7 * arc), 0.25 * arc - 0.98, 0.98 - 0.25 * arc));
      }
      return path;
    case "pierce":
      // An arrowhead with its point 3.1 units ahead on the aim and its open side towards the grip.
      path.moveTo(0.9 * unit, -1.5 * unit);
      path.quadraticCurveTo(1.7 * unit, -0.4 * unit, 3.1 * unit, 0);
      path.quadraticCurveTo(1.7 * unit, 0.4 * unit, 0.9 * unit, 1.5 * unit);
      return path;
    case "burst":
      // Six rays from -1.55 to 1.55 radians, nearly the half circle ahead, alternately long and
      // short.
      return rays(6, (ray) => [(ray - 2.5) * 0.62, 1.5 * unit, (ray % 2 ? 2.3 : 2.8) * unit]);
    case "ring":
      // The rings stay open behind the blow: the first covers ±2.2 radians, the second only ±1.3.
      for (let ring = 0; ring < Math.min(2, levels.trailLayers); ring++) {
        path.addPath(arcPath(0, 0, unit * (2.1 + 0.7 * ring), 0.9 * ring - 2.2, 2.2 - 0.9 * ring));
      }
      return path;
    case "snare":
      for (const side of [-1, 1]) path.addPath(oval(2 * unit, 0, 1.4 * unit, 0.45 * unit, 1.1 * side));
      return path;
  }
}

/** The few sparkles that belong to the weapon's own layer. */
export function drawWeaponImpactSparks(context: Context2D, moment: AttackMoment): void {
  const { weapon, blow, tip, levels, color, scatter } = moment;
  // Later variants of a family get larger sparks: from 0.075 of the reach for variant 0 to 0.095
  // for variant 2.
  const unit = weapon.reach * (0.075 + 0.01 * weapon.variant);
  faded(context, blow * (0.7 + 0.5 * levels.auraOpacity), () => {
    context.translate(tip, 0);
    drawSparkleFan(context, {
      count: Math.min(4, levels.particleCount),
      color,
      spread: 4.2,
      turn: 0.5 * scatter,
      radius: 0.6 * unit,
      // Cycles through 2.2, 2.5 and 2.8 units so that neighbours don't sit on one circle.
      distance: (index) => unit * (2.2 + 0.3 * (index % 3)),
    });
  });
}

/** A flash, the family's mark, streaks and sparkles, which all widen as they fade. */
export function drawImpactBurst(context: Context2D, moment: AttackMoment): void {
  const { weapon, blow, tip, levels, color, scatter } = moment;
  if (blow <= 0.025) return;
  // Grows as the blow fades, from 1 times the size at full strength towards 1.4 times; everything
  // below is measured in it, so the whole burst widens together.
  const unit = weapon.reach * (0.072 + 0.011 * weapon.variant) * (1 + 0.4 * (1 - blow));
  const streaks = Math.min(3, levels.trailLayers);
  faded(context, 1.4 * blow, () => {
    // A little ahead, where it leaves the weapon's head in sight.
    context.translate(tip + 0.5 * unit, 0);
    rubIn(context, [unit, 0], [3 * unit, 3 * unit], weapon.glow, 0.1 + 0.5 * levels.auraOpacity);
    glowLine(context, impactShape(moment, unit), color, 1.7);
    // Centres the streaks on the aim before the scatter turns them: three lie at -0.62, 0 and
    // 0.62, a single one at 0.
    const streakAt = (index: number) => (index - (streaks - 1) / 2) * 0.62 + 0.2 * scatter;
    glowLine(
      context,
      rays(streaks, (index) => [streakAt(index), 3 * unit, 3.4 * unit]),
      color,
      1.2,
    );
    // The minimum counts only at low quality, where 0.66 * 2 rounds up to 2; the higher levels
    // give 3, 4 and 6.
    drawSparkleFan(context, {
      count: Math.max(3, Math.ceil(0.66 * levels.particleCount)),
      color: "#ffc94d",
      spread: 3,
      turn: 0.22 * scatter,
      radius: 0.62 * unit,
      distance: (index) => unit * (2.4 + 0.4 * (index % 3)),
    });
  });
}

/** What drifts away afterwards. */
export function drawWeaponDissipation(context: Context2D, moment: AttackMoment): void {
  const { weapon, dissipate, progress, tip, levels, color, scatter } = moment;
  if (dissipate <= 0.025) return;
  const { impact } = getWeaponFamilyStyle(weapon);
  // Ring and snare leave an arc of 3.6 radians, the other marks a narrow one of 1.04 ahead.
  const opening = impact === "ring" || impact === "snare" ? 1.8 : 0.52;
  // Tied to the progress of the attack and not to the fading, so the remains keep moving outwards:
  // a quarter of the reach at about 0.7.
  const radius = weapon.reach * 0.36 * progress;
  faded(context, 0.8 * dissipate, () => {
    context.translate(tip, 0);
    drawSparkleFan(context, {
      count: Math.max(2, Math.ceil(0.56 * levels.particleCount)),
      color,
      spread: 3.4,
      turn: 0.32 * scatter,
      radius: 3.6,
      // At 0.55, 0.83 and 1.11 of the radius, so that some sparkles lie inside the dashed arc and
      // some just beyond it.
      distance: (index) => radius * (0.55 + 0.28 * (index % 3)),
    });
    // The dash is canvas state and affects every later stroke, so it is set after the sparkles.
    context.setLineDash([2, 5]);
    glowLine(context, arcPath(0, 0, radius, -opening, opening), color, 1);
  });
}
