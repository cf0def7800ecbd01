// Which frame a fighter shows, and how the whole doll is leaned and squashed on top of it.
import { STRIKES } from "../../../rig/equipment/drill/strikes";
import { getWeapon } from "../../../rig/equipment/weapon-catalog";
import { clamp01, smoothstep, TAU } from "../../../shell/numbers";
import type { CombatArenaState } from "../rules/arena-state";
import { HIT_FLASH_MS } from "../rules/contact";
import { EVADE_MS, GUARD_BREAK_MS, PARRY_MS } from "../rules/defense";
import type { CombatFighter } from "../rules/fighter";
import { shownAttack, sinceHitstop } from "./shown-attack";

/** A doll is wider than its hurtboxes. It is drawn this far behind them, so that blows land on its front. */
export const STANDS_BACK = 12;

export type Doing =
  "down" | "guardBroken" | "flying" | "hurt" | "stunned" | "evade" | "parry" | "guard" | "attack" | "walk" | "idle";

export interface BodyPose {
  doing: Doing;
  /** 0..1, of the sprite action. */
  progress: number;
  /** Units towards the opponent and off the ground, radians towards the opponent, and the share of its height lost. */
  ahead: number;
  lift: number;
  lean: number;
  squash: number;
}

/** For how long a doll winces after a hit stop, unless it has something else to do. */
const WINCE_MS = 380;

function activityOf(state: CombatArenaState, fighter: CombatFighter): [Doing, number] {
  const { elapsedMs, lastImpact } = state;
  const { defenseMode, defenseElapsedMs } = fighter;
  const taken = lastImpact?.defenderId === fighter.id ? lastImpact : null;
  const sinceMs = taken ? sinceHitstop(taken) : 0;
  const attack = shownAttack(state, fighter);
  const isWincing = taken?.resolution.outcome === "hit" && sinceMs < WINCE_MS;

  if (fighter.hp === 0) return ["down", sinceMs / 650];
  if (fighter.guardBreakMs > 0) return ["guardBroken", 1 - fighter.guardBreakMs / GUARD_BREAK_MS];
  if (fighter.reaction === "knockAway") return ["flying", 0.1 + sinceMs / 700];
  if (defenseMode === "evade") return ["evade", defenseElapsedMs / EVADE_MS];
  if (defenseMode === "parry") return ["parry", defenseElapsedMs / PARRY_MS];
  if (defenseMode === "guard") return ["guard", Math.min(0.5, defenseElapsedMs / 400)];
  if (isWincing && (!attack || fighter.stunMs > 0)) return ["hurt", 0.15 + (0.85 * sinceMs) / WINCE_MS];
  if (attack) return ["attack", attack.progress + 0.08 * Math.max(0, attack.thrust)];
  if (fighter.stunMs > 0) return ["stunned", (elapsedMs % 720) / 720];
  return Math.abs(fighter.velocity.x) > 22 ? ["walk", (elapsedMs % 720) / 720] : ["idle", (elapsedMs % 1100) / 1100];
}

type Bearing = Partial<Omit<BodyPose, "doing" | "progress">>;

/** Shifts the weight as a doll on the desktop does for that weapon. A doll with clips leans a little by itself. */
function strikeBearing({ weaponId }: CombatFighter, thrust: number, isStill: boolean): Bearing {
  const { windup, blow } = STRIKES[getWeapon(weaponId)?.attackStyle ?? "thrust"];
  const { hips, lean, hunch = 0, leap = 0 } = thrust < 0 ? windup : blow;
  const amount = Math.abs(thrust);
  return {
    ahead: 1.5 * hips[0] * amount,
    lift: 0.5 * leap * amount,
    lean: (isStill ? 0.8 : 0.4) * lean * amount,
    squash: 0.006 * (hips[1] + hunch) * amount,
  };
}

/** `isStill` is a figure that can't act out what it does, and so is moved more as a whole. */
function bearingOf(fighter: CombatFighter, doing: Doing, progress: number, thrust: number, isStill: boolean): Bearing {
  const arch = Math.sin(Math.PI * progress);
  const wave = Math.sin(TAU * progress);
  const acting = isStill ? 1 : 0.3;
  switch (doing) {
    case "down":
      return isStill
        ? {
            lean: -1.5 * smoothstep(0, 0.7, progress),
            lift: 34 * smoothstep(0, 0.7, progress) + 36 * arch,
            ahead: 30 * progress,
          }
        : {};
    case "flying":
      return { lean: -0.5 * acting * Math.sqrt(arch), squash: -0.05 };
    case "hurt":
    case "guardBroken":
      return { lean: -0.3 * acting * (1 - progress) * Math.cos(5 * progress), squash: -0.07 * (1 - progress) };
    case "stunned":
      return { lean: 0.1 * acting * wave };
    case "evade":
      return { lean: -0.3 * acting * arch, lift: 16 * arch };
    case "parry":
      return { lean: 0.1 * arch, ahead: 6 * arch, squash: -0.05 * arch };
    case "guard":
      return { lean: 0.06 * acting, squash: 0.16 * progress };
    case "attack":
      return strikeBearing(fighter, thrust, isStill);
    case "walk":
      return { lift: 7 * Math.abs(wave), lean: 0.05 * wave };
    case "idle":
      return { squash: 0.014 * acting * wave };
  }
}

export function bodyPose(
  state: CombatArenaState,
  fighter: CombatFighter,
  isStill: boolean,
  reducedMotion: boolean,
): BodyPose {
  const [doing, played] = activityOf(state, fighter);
  const progress = clamp01(played);
  const pose = { doing, progress, ahead: 0, lift: 0, lean: 0, squash: 0 };
  if (reducedMotion) return doing === "down" ? { ...pose, ...bearingOf(fighter, doing, 1, 0, isStill) } : pose;

  Object.assign(pose, bearingOf(fighter, doing, progress, shownAttack(state, fighter)?.thrust ?? 0, isStill));
  // Whoever is struck shudders through the hit stop.
  if (state.globalHitstopMs > 0)
    pose.ahead += 4 * (fighter.hitFlashMs / HIT_FLASH_MS) * Math.sin(state.elapsedMs * 0.19);
  if (state.winner === fighter.id && doing === "idle") pose.lift = 22 * Math.abs(Math.sin(state.elapsedMs / 175));
  return pose;
}
