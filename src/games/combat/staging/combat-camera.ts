import { getImpactMotionProfile } from "../../../rig/combat/impact-profiles";
import type { Point } from "../../../shell/geometry";
import { clamp, clamp01, lerp, smoothstep } from "../../../shell/numbers";
import type { CombatArenaState } from "../rules/arena-state";
import { ARENA_HEIGHT, ARENA_WIDTH } from "../rules/fighter";

/** The x that is shown in the middle, and how much larger than the whole stage. */
export interface Camera {
  x: number;
  zoom: number;
}

/** Slightly closer than the whole stage, so that the view can shake without showing what lies beyond. */
export const WIDE_SHOT: Camera = { x: ARENA_WIDTH / 2, zoom: 1.02 };

const CLOSEST = 1.3;
const FOLLOW_MS = 260;
/** The height that stays where it is as the camera closes in. */
const PIVOT_Y = 440;

/** Closes in as the fighters do. */
export function followFighters(
  camera: Camera,
  { fighters: { player, rival } }: CombatArenaState,
  frameMs: number,
): Camera {
  const share = 1 - Math.exp(-frameMs / FOLLOW_MS);
  const nearness = 1 - smoothstep(170, 330, Math.abs(player.position.x - rival.position.x));
  return {
    x: lerp(camera.x, (player.position.x + rival.position.x) / 2, share),
    zoom: lerp(camera.zoom, lerp(WIDE_SHOT.zoom, CLOSEST, nearness), share),
  };
}

function shakeOf({ lastImpact, lastGuardBreak }: CombatArenaState, reducedMotion: boolean): Point {
  const [blow, guardBreak] = reducedMotion ? [1.2, 0.8] : [8, 2.4];
  const shake = { x: 0, y: 0 };
  if (lastImpact?.resolution.impactFeedback) {
    const { resolution, ageMs } = lastImpact;
    const left = 1 - clamp01(ageMs / getImpactMotionProfile(resolution).durationMs);
    const strength = blow * left * lastImpact.resolution.impactFeedback.screenShake;
    shake.x = Math.sin(0.15 * ageMs) * strength;
    shake.y = Math.cos(0.19 * ageMs) * strength * 0.55;
  }
  if (lastGuardBreak)
    shake.x += Math.sin(0.3 * lastGuardBreak.ageMs) * guardBreak * (1 - clamp01(lastGuardBreak.ageMs / 160));
  return shake;
}

/** The upper left corner of what is shown, with the shake of the last blow. It never shows past the stage's edge. */
export function viewOrigin({ x, zoom }: Camera, state: CombatArenaState, reducedMotion: boolean): Point {
  const shake = shakeOf(state, reducedMotion);
  const hidden = 1 - 1 / zoom;
  const left = clamp(x - ARENA_WIDTH / 2 / zoom, 0, ARENA_WIDTH * hidden);
  return {
    x: clamp(left + shake.x, 0, ARENA_WIDTH * hidden),
    y: clamp(PIVOT_Y * hidden + shake.y, 0, ARENA_HEIGHT * hidden),
  };
}
