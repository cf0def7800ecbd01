// The lights that gather on a weapon and follow it. All are drawn in the weapon frame.

import { faded, inLight, type Knot, paint, polygon, rubIn, sampled } from "../../../felt/window/needlework";
import { clamp01, lerp } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { getWeaponFamilyStyle } from "../weapon-families";
import { weaponSwing } from "../weapon-path";
import { engravedSpan } from "./engraving";
import { arcPath, drawSparkle, drawSparkleFan, glowLine } from "./light";
import type { AttackMoment } from "./weapon-frame";
import { DESIGN_REACH } from "./weapon-parts";

const ROUND_MOTIFS: ReadonlySet<string> = new Set(["sigil", "orbit", "shockwave"]);

/**
 * Drawn around the origin with `radius` as its only measure, so the caller decides where it sits
 * and how it turns.
 */
function auraMotif({ weapon, levels }: AttackMoment, radius: number): Path2D {
  const { motif } = getWeaponFamilyStyle(weapon);
  const path = new Path2D();
  if (motif === "ribbon" || motif === "tether") {
    path.moveTo(-0.8 * radius, 0);
    path.bezierCurveTo(-0.2 * radius, -2.4 * radius, 0.4 * radius, 2.3 * radius, 1.1 * radius, 0);
  } else if (ROUND_MOTIFS.has(motif)) {
    // One or two open rings, the second wider and turned on by 0.28. Without trail layers the path
    // stays empty.
    for (let ring = 0; ring < Math.min(2, levels.trailLayers); ring++) {
      path.addPath(arcPath(0, 0, radius * (0.8 + 0.28 * ring), 0.28 * ring - 0.48, 0.28 * ring + 1.42 * Math.PI));
    }
  } else {
    // A vortex gets up to three arcs, each smaller and further ahead: radii of 1, 0.81 and 0.62,
    // shifted by 0, 0.4 and 0.8. Other motifs get a single arc.
    for (let arc = 0; arc < (motif === "vortex" ? Math.min(3, levels.trailLayers) : 1); arc++) {
      path.addPath(arcPath(0.4 * radius * arc, 0, radius * (1 - 0.19 * arc), -1.2, 1.2));
    }
  }
  return path;
}

/** A soft light behind the middle of the weapon, with the family's motif in it. */
export function drawWeaponAura(context: Context2D, moment: AttackMoment): void {
  const { weapon, charge, release, impact, levels, color } = moment;
  const radius = weapon.reach * (0.16 + 0.018 * weapon.variant);
  // The strongest phase wins instead of all adding up, so the light passes from windup to blow to
  // impact without a jump in brightness where they overlap.
  faded(context, Math.max(0.92 * charge, 0.76 * release, 0.46 * impact) * levels.auraOpacity, () => {
    // Turn first, then shift: the shift then runs along the swung weapon and not along the resting
    // one.
    context.rotate(moment.swing);
    context.translate(weapon.family === "dart" ? 0 : 0.38 * weapon.reach, 0);
    rubIn(context, [0, 0], [1.9 * radius, 1.5 * radius], weapon.glow, 0.9);
    glowLine(context, auraMotif(moment, radius), color, 1.1);
  });
}

/** The sparkles that gather near the hand during the windup. */
export function drawChargeGlow(context: Context2D, moment: AttackMoment): void {
  const { weapon, charge, release, levels, color, scatter } = moment;
  // During the blow the glow lingers at 0.38 of the release instead of going out with the charge.
  const strength = Math.max(charge, 0.38 * release);
  if (strength <= 0.025) return;
  const radius = weapon.reach * (0.12 + 0.014 * weapon.variant);
  const isRound = ROUND_MOTIFS.has(getWeaponFamilyStyle(weapon).motif);
  faded(context, strength * (0.55 + 0.6 * levels.auraOpacity), () => {
    context.rotate(moment.swing);
    context.translate(0.18 * weapon.reach, 0);
    glowLine(context, isRound ? arcPath(0, 0, radius, -0.7, 4.7) : arcPath(0, 0, radius, -1.12, 0.76), color, 1);
    drawSparkleFan(context, {
      count: levels.particleCount > 6 ? 4 : 2,
      color,
      spread: 1.78,
      turn: 0.18 * scatter,
      radius: 4.5,
      // Each sparkle lies further out than the last: 1.3, 1.6, 1.9 and 2.2 times the radius.
      distance: (index) => radius * (1.3 + 0.3 * index),
    });
  });
}

/** Speed lines on both sides of a straight blow. */
function drawStreaks(context: Context2D, { weapon: { reach }, levels, color, tip }: AttackMoment): void {
  const streaks = new Path2D();
  for (let layer = 0; layer < levels.trailLayers; layer++) {
    // Even layers lie on the -y side and odd ones on +y, each further out: -0.11, 0.145 and -0.18
    // of the reach. Later streaks also start further ahead and end sooner.
    const spread = reach * (0.11 + 0.035 * layer) * (layer % 2 ? 1 : -1);
    streaks.moveTo(reach * (0.12 + 0.07 * layer), spread);
    streaks.quadraticCurveTo(0.6 * tip, spread, tip * (0.92 - 0.06 * layer), 0.6 * spread);
  }
  glowLine(context, streaks, color, 1);
}

/** The angles between which the weapon has just passed; a still arc under reduced motion. */
function sweptAngles({ weapon, progress, motion, swing }: AttackMoment): Knot {
  // The trail begins where the weapon was 0.17 of the attack ago, but never before 0.3: at
  // progress 0.4 it still starts from 0.3, at 0.6 from 0.43.
  return motion === "reduced" ? [-0.86, 0.54] : [weaponSwing(weapon, Math.max(0.3, progress - 0.17)), swing];
}

/** Crescents of thin felt that taper off behind a swung weapon. */
function drawSwoosh(context: Context2D, moment: AttackMoment): void {
  const { weapon, levels, color } = moment;
  const [from, to] = sweptAngles(moment);
  // A share of 0 is the oldest angle and 1 the weapon's present one.
  const around = (share: number, radius: number): Knot => {
    const angle = lerp(from, to, share);
    return [radius * Math.cos(angle), radius * Math.sin(angle)];
  };
  for (let layer = 0; layer < levels.trailLayers; layer++) {
    // Later layers are thinner: with three of them the depths are 0.5, 0.33 and 0.17.
    const depth = 0.5 * (1 - layer / levels.trailLayers);
    const outer = weapon.reach * 0.96;
    // Out along the outer edge and back along the inner one. On the way back the depth shrinks to
    // nothing, so the crescent is thickest at the weapon and ends in a point at the oldest angle.
    // With a reach of 100 the first layer is 48 deep at the weapon.
    const crescent = polygon([
      ...sampled(12, (share) => around(share, outer)),
      ...sampled(12, (share) => around(1 - share, outer * (1 - depth * (1 - share) ** 1.3))),
    ]);
    faded(context, 0.3 + 0.1 * layer, () => paint(context, crescent, inLight(color, 0.2 * layer)));
  }
}

export function drawWeaponTrails(context: Context2D, moment: AttackMoment): void {
  const { weapon, release, impact, levels, color, tip, scatter } = moment;
  const isStraight = weapon.attackStyle === "thrust" || weapon.attackStyle === "throw";
  const [from, to] = sweptAngles(moment);
  // Unlike the aura, this does not turn the context by `swing`: the swept angles already contain
  // it, and it would count twice.
  faded(context, Math.max(release, 0.68 * impact), () => {
    (isStraight ? drawStreaks : drawSwoosh)(context, moment);
    drawSparkleFan(context, {
      count: levels.particleCount,
      color,
      spread: isStraight ? 0.6 : to - from,
      turn: isStraight ? 0 : (from + to) / 2,
      radius: 3.6,
      // The remainder scatters the sparkles over the outer part of the weapon, from 0.5 up to just
      // under 1.06 of `tip`, as long as the sum is not negative. With `scatter` at 0 the first
      // three lie at 1.0, 0.63 and 0.82.
      distance: (index) => tip * (0.5 + ((0.19 * index + scatter + 0.5) % 0.56)),
    });
  });
}

/** A gleam that slides towards the tip. */
export function drawWeaponSheen(context: Context2D, { weapon, sheen, progress, swing, levels }: AttackMoment): void {
  const span = engravedSpan(weapon);
  if (!span || sheen <= 0.025) return;
  // The gleam crosses the span between progress 0.08 and 0.84, is halfway at 0.46 and rests at the
  // ends outside that. The span is in design units, hence the conversion to the weapon's own
  // reach.
  const x = (lerp(...span, clamp01((progress - 0.08) / 0.76)) * weapon.reach) / DESIGN_REACH;
  faded(context, sheen * (0.4 + 0.6 * levels.engravingOpacity), () => {
    context.rotate(swing);
    drawSparkle(context, x, -0.03 * weapon.reach, 0.075 * weapon.reach, "#ffffff", 3 * progress);
    // A smaller sparkle follows 0.08 of the reach behind, only from three trail layers on.
    if (levels.trailLayers > 2) drawSparkle(context, x - 0.08 * weapon.reach, 0, 0.035 * weapon.reach, "#ffffff");
  });
}
