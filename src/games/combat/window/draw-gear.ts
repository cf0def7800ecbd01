// The weapon and the shield of a fighter, and the mitten that holds the weapon.
import { CREAM, cushion, isolated, oval } from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { ActorHands } from "../../../pet-window/figure/window/figure-frame";
import type { MotionMode } from "../../../rig/equipment/effect-quality";
import { getShield } from "../../../rig/equipment/shield-catalog";
import { drawShield, drawShieldImpactRing, parryTilt } from "../../../rig/equipment/window/draw-shield";
import { drawWeapon } from "../../../rig/equipment/window/draw-weapon";
import { drawWeaponEffects } from "../../../rig/equipment/window/weapon-effects";
import type { AffineMatrix } from "../../../rig/skeleton/affine";
import type { Point } from "../../../shell/geometry";
import { clamp01, smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import type { CombatArenaState } from "../rules/arena-state";
import { fighterDefenseFrame } from "../rules/defense";
import type { CombatFighter, FighterId } from "../rules/fighter";
import { type BodyPose, STANDS_BACK } from "../staging/body-pose";
import { metShield } from "../staging/shown-attack";
import { weaponPose } from "../staging/weapon-pose";
import type { StagedFighter } from "./fighter-bodies";
import { muzzleOf } from "./live-body";

export const MITTEN_COLORS: Readonly<Record<FighterId, string>> = { player: "#d8474c", rival: "#9a64cc" };

/** How far the hand of a companion's still picture hangs below the grip of its attacks. */
const STILL_HAND_DROP = 36;

/** Whether the weapon moves with the body. In an attack it is aimed by itself, and a beaten fighter's flies away. */
const movesWithBody = ({ doing }: BodyPose) => doing !== "attack" && doing !== "down";

function drawMitten(context: Context2D, seat: FighterId): void {
  drawSewnPiece(context, `mitten ${seat}`, { x: -18, y: -18, width: 36, height: 36 }, (surface) => {
    cushion(surface, oval(-8, 2, 5.5, 9.5), CREAM, 4);
    cushion(surface, oval(1, 0, 10.5, 10), MITTEN_COLORS[seat], 7);
    cushion(surface, oval(1, -6, 6, 4, -0.3), MITTEN_COLORS[seat], 3);
  });
}

export function drawFighterWeapon(
  context: Context2D,
  state: CombatArenaState,
  staged: StagedFighter,
  motion: MotionMode,
): void {
  const { fighter, body, pose } = staged;
  // A companion that has won cheers with both hands.
  if (body.live && state.winner === fighter.id && pose.doing === "idle") return;
  // A companion's still picture gets no weapon while the moving companion may yet take its place.
  if (body.armsHang && body.isLiveLoading) return;
  const muzzle = muzzleOf(staged);
  const handDrop = body.armsHang && !body.live ? STILL_HAND_DROP : 0;
  const held = weaponPose(state, fighter, { muzzle, handDrop, isFaceOn: body.live?.isUpright });
  if (!held) return;
  const { weapon, grip, scale, turn, ...moment } = held;
  const { position, facing } = fighter;
  const size: AffineMatrix = [scale, 0, 0, scale, 0, 0];
  // The arena draws an impact's light itself. The weapon's own is dimmed, or it would outshine that.
  const options = {
    ...moment,
    motion,
    quality: "ultra",
    impactStrength: state.lastImpact?.attackerId === fighter.id ? 0.32 : 1,
  } as const;
  isolated(context, () => {
    if (movesWithBody(pose) && !muzzle) {
      context.translate(position.x + facing * pose.ahead, position.y - pose.lift);
      context.rotate(facing * pose.lean);
      context.translate(-position.x, -position.y);
    }
    context.translate(grip.x, grip.y);
    context.rotate(turn);
    drawWeapon(context, weapon, size, options);
    drawWeaponEffects(context, weapon, size, options);
    context.scale(facing, 1);
    if (fighter.hp > 0 && !muzzle && !body.live?.isPerson) drawMitten(context, fighter.id);
  });
}

function shieldHold({ lastImpact }: CombatArenaState, fighter: CombatFighter, motion: MotionMode) {
  const { position, facing, defenseMode, defenseElapsedMs } = fighter;
  const shield = getShield(fighter.shieldId);
  if (!shield || (defenseMode !== "guard" && defenseMode !== "parry")) return null;
  const isStruck = lastImpact?.defenderId === fighter.id && metShield(lastImpact);
  const impactStrength = isStruck ? clamp01(1 - lastImpact.ageMs / 220) : 0;
  // The shield rises for as long as it takes until it protects.
  const raised = smoothstep(0, defenseMode === "guard" ? 188 : 44, defenseElapsedMs);
  const progress = fighterDefenseFrame(fighter)?.progress ?? 0;
  // A guard stands still; a parry is flung up into the blow.
  const tilt = defenseMode === "parry" && motion === "full" ? parryTilt(progress) : 0;
  return {
    shield,
    scale: 0.75 + 0.27 * raised,
    place: {
      x: position.x + facing * (8 + 12 * raised - 6 * impactStrength + 14 * Math.abs(tilt)),
      y: position.y - 44 - 32 * raised + 30 * tilt,
    },
    action: defenseMode === "parry" ? "parry" : "block",
    progress,
    tilt,
    impactStrength,
  } as const;
}

export function drawFighterShield(
  context: Context2D,
  state: CombatArenaState,
  fighter: CombatFighter,
  motion: MotionMode,
): void {
  const hold = shieldHold(state, fighter, motion);
  if (!hold) return;
  const { shield, scale, place, ...moment } = hold;
  const grip: AffineMatrix = [scale, 0, 0, scale, place.x, place.y];
  const options = { ...moment, facing: fighter.facing, quality: "ultra", motion } as const;
  drawShield(context, shield, grip, options);
  if (moment.impactStrength > 0) drawShieldImpactRing(context, shield, grip, options);
}

/** Where a fighter's hands hold its gear, measured from the feet of a body that faces right. */
export function handsOf(
  state: CombatArenaState,
  fighter: CombatFighter,
  body: BodyPose,
  motion: MotionMode,
): ActorHands {
  const { position, facing, hp } = fighter;
  const fromFeet = ({ x, y }: Point, { ahead, lift, lean }: Pick<BodyPose, "ahead" | "lift" | "lean">): Point => {
    const across = facing * (x - position.x) + STANDS_BACK - ahead;
    const down = y - position.y + lift;
    const [cos, sin] = [Math.cos(lean), Math.sin(lean)];
    return { x: cos * across + sin * down, y: cos * down - sin * across };
  };
  const weapon = hp > 0 && weaponPose(state, fighter);
  const shield = shieldHold(state, fighter, motion);
  const atRest = { ahead: 0, lift: 0, lean: 0 };
  const gripped = weapon && fromFeet(weapon.grip, movesWithBody(body) ? atRest : body);
  // Behind a raised shield the weapon is shouldered, so the shield may take its hand.
  return {
    ...(gripped && { [gripped.x < 0 ? "L" : "R"]: gripped }),
    ...(shield && { R: fromFeet(shield.place, body) }),
  };
}
