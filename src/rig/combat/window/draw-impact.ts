// The short effect where an attack meets a fighter. The origin is the contact point and +x its normal.

import { faded, type Knot, oval, paint, polygon, rubIn, sampled } from "../../../felt/window/needlework";
import { withAlpha } from "../../../shell/color";
import { clamp01, TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { MotionMode } from "../../equipment/effect-quality";
import { arcPath, drawSparkle, drawSparkleFan, glowLine, rays } from "../../equipment/window/light";
import type { ImpactFeedback } from "../action-profile";
import type { HitContact } from "../hit-detection";
import type { HitResolution } from "../hit-resolution";
import { getImpactMotionProfile, IMPACT_PALETTES, type ImpactMotionProfile } from "../impact-profiles";

/**
 * `ageMs` is measured against the duration that the profile gives, and `motion` has a say only in
 * the choice of that profile.
 */
export interface CombatImpact {
  contact: Pick<HitContact, "point" | "normal">;
  resolution: Pick<HitResolution, "outcome" | "impactFeedback">;
  ageMs: number;
  motion?: MotionMode;
}

/** `spread` runs from 0 to 1 as the effect opens. */
function geometryPath(geometry: ImpactFeedback["geometry"], spread: number, scale: number, rayCount: number): Path2D {
  // A length that starts at `start` and has grown by `growth` when the effect is fully open:
  // `size(5, 14)` runs from 5 to 19, times the scale.
  const size = (start: number, growth: number) => (start + growth * spread) * scale;
  const path = new Path2D();
  switch (geometry) {
    case "ring":
      // The three rings start as one with a radius of 5 and drift apart to 19, 27 and 35, each
      // flattened to 0.58 of its width.
      for (const growth of [14, 22, 30]) path.addPath(oval(0, 0, size(5, growth), 0.58 * size(5, growth)));
      return path;
    case "arc":
      // Both arcs are centered on +x and so open along the contact normal; the outer one spans the
      // smaller angle.
      path.addPath(arcPath(0, 0, size(8, 31), -1.05, 1.05));
      path.addPath(arcPath(0, 0, size(13, 38), -0.78, 0.78));
      return path;
    case "pierce":
      // The shaft reaches further ahead than behind, from -32 to 49 when fully open, and the two
      // side lines close in on it from 8 to 4 off the axis.
      path.moveTo(-size(10, 22), 0);
      path.lineTo(size(13, 36), 0);
      for (const side of [-1, 1]) {
        path.moveTo(-size(5, 12), 8 * side * scale);
        path.lineTo(size(9, 24), 4 * side * scale);
      }
      return path;
    case "snare":
      // A flattened spiral of 1.2 turns in 24 steps. It needs no `moveTo`, because the first
      // `lineTo` on an empty path only sets the starting point.
      for (let step = 0; step <= 24; step++) {
        const angle = (1.2 * TAU * step) / 24;
        const radius = 5 * scale + (size(9, 22) * step) / 24;
        path.lineTo(radius * Math.cos(angle), 0.55 * radius * Math.sin(angle));
      }
      return path;
    case "burst":
      return rays(rayCount, (ray) => {
        // The remainders make the rays uneven without random numbers, so they keep their
        // proportions from frame to frame. Starts vary by 0.72, 0.81 and 0.9, lengths from 0.72 to
        // 1.02, and the pattern repeats after 12 rays.
        const from = size(4, 7) * (0.72 + 0.09 * (ray % 3));
        return [0.13 + (TAU * ray) / rayCount, from, from + size(8, 24) * (0.72 + 0.1 * (ray % 4))];
      });
  }
}

type Palette = (typeof IMPACT_PALETTES)[HitResolution["outcome"]];
/** `size` gives a length from what it starts with and what it grows by. */
type Signature = (context: Context2D, palette: Palette, size: (start: number, growth: number) => number) => void;

/** Open lines through knots that are given in multiples of `unit`. */
function polylines(unit: number, ...lines: (readonly Knot[])[]): Path2D {
  // Each line opens with its own M, which keeps it apart from the one before. With a unit of 10
  // the knots -0.5, -0.2 and -0.12, 0.08 become "M-5 -2L-1.2 0.8".
  const svgPath = lines.map((line) => `M${line.map(([x, y]) => `${x * unit} ${y * unit}`).join("L")}`);
  return new Path2D(svgPath.join(""));
}

/**
 * The record type demands an entry for each signature a profile can name; a null entry is skipped
 * by the optional call in `drawCombatImpact`.
 */
const SIGNATURES: Readonly<Record<ImpactMotionProfile["signature"], Signature | null>> = {
  none: null,
  strike(context, { glow }, size) {
    const prong = (side: number): Knot[] => [
      [-0.3, 0.18 * side],
      [0.46, 0.58 * side],
      [1.1, 0.14 * side],
    ];
    glowLine(context, polylines(size(8, 18), prong(-1), prong(1)), glow, 1.8);
  },
  shield(context, { glow, edge }, size) {
    const unit = size(14, 24);
    // A turn of 0 puts a corner on the -y axis, and 0.86 squashes the hexagon along y.
    const hexagon = polygon(sampled(6, (turn) => [unit * Math.sin(turn * TAU), -0.86 * unit * Math.cos(turn * TAU)]));
    paint(context, hexagon, withAlpha(glow, 0.3));
    glowLine(context, hexagon, edge, 2.4);
    const cracks = polylines(
      unit,
      [
        [-0.5, -0.2],
        [-0.12, 0.08],
      ],
      [
        [0.36, -0.34],
        [0.04, 0.12],
      ],
      [
        [0.08, 0.1],
        [0.56, 0.42],
      ],
    );
    glowLine(context, cracks, glow, 1.05);
  },
  counter(context, { glow, edge }, size) {
    const unit = size(16, 25);
    glowLine(
      context,
      polylines(
        unit,
        [
          [-0.74, 0.24],
          [0.74, -0.24],
        ],
        [
          [-0.74, -0.24],
          [0.74, 0.24],
        ],
      ),
      glow,
      2.6,
    );
    glowLine(context, arcPath(0, 0, 0.74 * unit, -1.08, 1.08), edge, 1.25);
  },
  phase(context, { glow }, size) {
    const unit = size(12, 21);
    context.setLineDash([3, 5]);
    for (const shift of [-0.48, 0, 0.48]) {
      const echo = new Path2D();
      // The shift moves and tilts an echo at once: -0.48 puts its center at -0.68 and -0.18 units
      // and turns it by -0.216 radians, while 0 leaves it level.
      echo.ellipse((shift - 0.2) * unit, 0.38 * shift * unit, 0.66 * unit, 0.28 * unit, 0.45 * shift, -0.72, 2.89);
      glowLine(context, echo, glow, 1.45);
    }
  },
};

/** Draws one frame of the effect, in arena pixels. Nothing for a miss, or once the effect is over. */
export function drawCombatImpact(context: Context2D, { contact, resolution, ageMs, motion }: CombatImpact): void {
  const profile = getImpactMotionProfile(resolution, motion);
  // This also keeps a duration of 0 out of the division below.
  if (profile.durationMs <= 0) return;
  const { motionScale } = profile;
  const life = 1 - clamp01(ageMs / profile.durationMs);
  // The effect opens fast and then settles: at half its duration `life` is 0.5 and `spread`
  // already 0.875.
  const spread = 1 - life ** 3;
  const { outcome, impactFeedback } = resolution;
  // A resolution may come without feedback. The intensity then counts as 0.82, which makes the
  // size factor below about 0.97.
  const intensity = impactFeedback?.intensity ?? 0.82;
  const scale = profile.coreScale * motionScale * (0.82 + 0.18 * intensity);
  const geometry = impactFeedback?.geometry ?? (outcome === "evaded" ? "ring" : "burst");
  const palette = IMPACT_PALETTES[outcome];

  faded(context, life, () => {
    // The shift must come before the turn; the other way round, the contact point itself would be
    // swung about the arena's origin.
    context.translate(contact.point.x, contact.point.y);
    context.rotate(Math.atan2(contact.normal.y, contact.normal.x));
    const flash = (10 + 29 * spread) * scale;
    // The cap matters for strong profiles: at full intensity the first factor is 0.8, so any
    // `flashStrength` above 1.25 would pass full opacity.
    rubIn(context, [0, 0], [flash, flash], palette.glow, Math.min(1, (0.4 + 0.4 * intensity) * profile.flashStrength));
    // The outline thins from 2.2 to 0.8 as the effect ages.
    glowLine(context, geometryPath(geometry, spread, scale, profile.rayCount), palette.edge, 0.8 + 1.4 * life);
    // The signature grows with the same `spread` but takes `motionScale` alone, so intensity and
    // `coreScale` don't change its size.
    faded(context, 0.9, () =>
      SIGNATURES[profile.signature]?.(context, palette, (start, growth) => (start + growth * spread) * motionScale),
    );
    drawSparkleFan(context, {
      count: Math.round(profile.shardCount * motionScale),
      color: palette.glow,
      spread: 2.28,
      radius: Math.max(2.4, 5 * motionScale),
      // All shards start at 10 and end at 29, 36 or 43 by turns, times the motion scale, which
      // breaks up an even front.
      distance: (shard) => (10 + spread * (19 + 7 * (shard % 3))) * motionScale,
    });
    // The core shrinks as the rest opens, but its size stops at 2.
    faded(context, profile.coreOpacity, () => drawSparkle(context, 0, 0, Math.max(2, 14 * life * scale), palette.core));
  });
}
