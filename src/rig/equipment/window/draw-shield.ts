import { faded, rubIn } from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import { mixHex } from "../../../shell/color";
import { clamp01, smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import type { EquipmentDrawOptions } from "../effect-quality";
import type { ShieldActionId, ShieldDefinition } from "../shield-catalog";
import { arcPath, drawSparkle, glowLine, rays } from "./light";
import { SHIELD_DESIGN_SCALE, sewShield } from "./patterns/shields";
import { PROP_SHARPNESS } from "./prop-felt";

export interface ShieldDrawOptions extends EquipmentDrawOptions {
  action: ShieldActionId;
  /** −1 mirrors the shield to the left of the grip. */
  facing?: 1 | -1;
  /** 0..1: the least strength of the impact ring, whatever the progress. */
  impactStrength?: number;
  /** Radians by which its top leans to the holder's front; upright when absent. */
  tilt?: number;
}

const ACTIONS = {
  parry: { peak: 0.47, push: 4, aura: 0.34 },
  block: { peak: 0.52, push: -1.5, aura: 0.22 },
} as const;

const SPARK_COUNTS = { low: 3, balanced: 3, high: 5, ultra: 8 } as const;

/** 1 at the moment when the shield meets the blow, and 0 from `width` before and after it. */
const nearnessToPeak = ({ action, progress }: ShieldDrawOptions, width: number) =>
  Math.max(0, 1 - Math.abs(clamp01(progress) - ACTIONS[action].peak) / width);

/** A parry scoops the shield from below, and flings it up and over. */
export const parryTilt = (progress: number) =>
  0.35 * smoothstep(0, 0.2, progress) - 1.05 * smoothstep(0.3, 0.6, progress) + 0.7 * smoothstep(0.72, 1, progress);

/** Keeps a pale glow visible on a pale ground. */
const lightOf = ({ glow, secondary }: ShieldDefinition) => mixHex(glow, secondary, 0.35);

/** Moves the origin to the shield's center, with +x to the holder's front. It doesn't turn with the hand. */
export function placeShield(context: Context2D, grip: Readonly<AffineMatrix>, options: ShieldDrawOptions): void {
  const scale = Math.max(0.001, Math.hypot(grip[0], grip[1]));
  const push = options.motion === "reduced" ? 0 : nearnessToPeak(options, 0.12) * ACTIONS[options.action].push;
  context.transform(scale * (options.facing ?? 1), 0, 0, scale, grip[4], grip[5]);
  context.rotate(options.tilt ?? 0);
  context.translate(10 + push, -6);
}

/** The glow behind the shield while the guard is up. */
export function drawShieldGuardAura(context: Context2D, shield: ShieldDefinition, options: ShieldDrawOptions): void {
  const progress = clamp01(options.progress);
  const rise = smoothstep(0.05, 0.26, progress) * (1 - smoothstep(0.82, 1, progress));
  const shimmer = options.motion === "reduced" ? 1 : 0.88 + 0.12 * Math.sin(8 * Math.PI * progress);
  const radius = 0.82 * Math.max(shield.width, shield.height);
  faded(context, 1.4 * rise * ACTIONS[options.action].aura * shimmer, () => {
    rubIn(context, [0, 0], [radius, radius], shield.glow, 1, 0.45);
    if (options.quality !== "ultra") return;
    context.setLineDash([3, 5]);
    glowLine(context, arcPath(0, 0, radius * (0.73 + 0.08 * progress), -2.07, 2.07), lightOf(shield), 1);
  });
}

export function drawShield(
  context: Context2D,
  shield: ShieldDefinition,
  grip: Readonly<AffineMatrix>,
  options: ShieldDrawOptions,
): void {
  const hasRivets = options.quality === "ultra";
  const width = shield.width * SHIELD_DESIGN_SCALE + 28;
  const height = shield.height * SHIELD_DESIGN_SCALE + 28;
  const bounds = { x: -width / 2, y: -height / 2, width, height };
  faded(context, options.opacity ?? 1, () => {
    placeShield(context, grip, options);
    drawShieldGuardAura(context, shield, options);
    context.scale(1 / SHIELD_DESIGN_SCALE, 1 / SHIELD_DESIGN_SCALE);
    const sew = (surface: Context2D) => sewShield(surface, shield, hasRivets);
    drawSewnPiece(context, `${shield.id} ${hasRivets}`, bounds, sew, PROP_SHARPNESS);
  });
}

/** The ring and the sparks of a blow on the shield; draw them above the character. */
export function drawShieldImpactRing(
  context: Context2D,
  shield: ShieldDefinition,
  grip: Readonly<AffineMatrix>,
  options: ShieldDrawOptions,
): void {
  const { opacity = 1, impactStrength = 0, quality = "high" } = options;
  const strength = clamp01(Math.max(nearnessToPeak(options, 0.13), impactStrength));
  const radius = Math.max(shield.width, shield.height) * (0.56 + 0.3 * (1 - strength));
  faded(context, opacity * strength, () => {
    placeShield(context, grip, options);
    glowLine(context, arcPath(0, 0, radius, -0.68 * Math.PI, 0.68 * Math.PI), lightOf(shield), 1 + 1.4 * strength);
    if (options.motion === "reduced") return;

    const count = SPARK_COUNTS[quality];
    const sparks = Array.from({ length: count }, (_, index) => {
      const jitter = ((37 * index + 11 * shield.id.length) % 17) / 17;
      const from = radius * (1.12 + 0.16 * jitter);
      return [-1.05 + (2.1 * index) / (count - 1), from, from + (5 + 8 * jitter) * strength] as const;
    });
    glowLine(
      context,
      rays(count, (index) => sparks[index]!),
      lightOf(shield),
      1,
    );
    for (const [angle, , to] of sparks) {
      drawSparkle(context, to * Math.cos(angle), to * Math.sin(angle), 2.5 + 2 * strength, "#ffc94d", angle);
    }
  });
}
