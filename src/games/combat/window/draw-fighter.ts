import { spriteFrameIndex } from "../../../character/sprites/sprite-frames";
import { starShape } from "../../../felt/window/motifs";
import { CREAM, cushion, faded, isolated, oval, paint, rubIn } from "../../../felt/window/needlework";
import { at } from "../../../felt/window/notions";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { MotionMode } from "../../../rig/equipment/effect-quality";
import { getShield } from "../../../rig/equipment/shield-catalog";
import { drawShield, drawShieldImpactRing, parryTilt } from "../../../rig/equipment/window/draw-shield";
import { drawWeapon } from "../../../rig/equipment/window/draw-weapon";
import { drawWeaponEffects } from "../../../rig/equipment/window/weapon-effects";
import type { AffineMatrix } from "../../../rig/skeleton/affine";
import { clamp01, smoothstep, TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { drawStanding } from "../../kit/window/canvas/game-pictures";
import { drawMascotToken } from "../../kit/window/canvas/mascot-token";
import type { CombatArenaState } from "../rules/arena-state";
import { HIT_FLASH_MS } from "../rules/contact";
import { fighterDefenseFrame } from "../rules/defense";
import { ARENA_GROUND_Y, type CombatFighter, type FighterId } from "../rules/fighter";
import { type BodyPose, bodyPose, SPRITE_ACTIONS } from "../staging/body-pose";
import { metShield } from "../staging/shown-attack";
import { weaponPose } from "../staging/weapon-pose";
import type { FighterBody } from "./fighter-bodies";

const SPRITE_SIZE = 228;
const STILL_SIZE = 208;
/** In a companion's own picture the arms hang down. */
const STILL_HAND_DROP = 36;
/** A doll is wider than its hurtboxes. It stands back by the difference, so that its front is where blows land. */
const STANDS_BACK = 12;
const MITTEN_COLORS: Readonly<Record<FighterId, string>> = { player: "#d8474c", rival: "#9a64cc" };

const isStill = ({ actions }: FighterBody) => actions.size === 0;

export function drawFighterShadow(context: Context2D, { position, facing }: CombatFighter): void {
  const scale = Math.max(0.38, 1 - (ARENA_GROUND_Y - position.y) / 220);
  rubIn(context, [position.x - facing * STANDS_BACK, ARENA_GROUND_Y], [58 * scale, 13 * scale], "#4a1c30", 0.5, 0.35);
}

/** Stands on the origin and faces right. An action that didn't load is shown by the first frame of one that did. */
function drawBody(context: Context2D, seat: FighterId, body: FighterBody, { doing, progress }: BodyPose): void {
  const wanted = body.actions.get(SPRITE_ACTIONS[seat][doing]);
  const sprite = wanted ?? body.actions.values().next().value;
  if (body.still) drawStanding(context, body.still, 0, 2, STILL_SIZE);
  else if (sprite) {
    const { frames } = sprite.action;
    const { sourceRect, anchor } = frames[wanted ? spriteFrameIndex(progress, frames.length) : 0]!;
    const { x, y, width, height } = sourceRect ?? {
      x: 0,
      y: 0,
      width: sprite.atlas.width,
      height: sprite.atlas.height,
    };
    context.drawImage(
      sprite.atlas,
      x,
      y,
      width,
      height,
      -anchor.x * SPRITE_SIZE,
      4 - anchor.y * SPRITE_SIZE,
      SPRITE_SIZE,
      SPRITE_SIZE,
    );
  } else if (!body.isLoading) drawMascotToken(context, 0, -84, 168, { accent: MITTEN_COLORS[seat] });
}

function drawDizzyStars(context: Context2D, x: number, y: number, timeMs: number): void {
  for (const index of [0, 1, 2]) {
    const turn = timeMs / 170 + (index * TAU) / 3;
    at(context, [x + 36 * Math.cos(turn), y + 9 * Math.sin(turn)], turn / 3, 0.9 + 0.2 * Math.sin(turn), () =>
      paint(context, starShape(9), "#ffd866"),
    );
  }
}

export function drawFighter(
  context: Context2D,
  state: CombatArenaState,
  fighter: CombatFighter,
  body: FighterBody,
  motion: MotionMode,
): void {
  const {
    position: { x, y },
    facing,
  } = fighter;
  const pose = bodyPose(state, fighter, isStill(body), motion === "reduced");
  faded(context, pose.doing === "evade" ? 0.8 : 1, () => {
    context.translate(x + facing * (pose.ahead - STANDS_BACK), y - pose.lift);
    context.scale(facing, 1);
    context.rotate(pose.lean);
    context.scale(1 + pose.squash, 1 - pose.squash);
    drawBody(context, fighter.id, body, pose);
  });
  if (fighter.hitFlashMs > 0 && fighter.defenseMode === "none")
    rubIn(context, [x, y - 100], [76, 96], "#fff2cc", (0.32 * fighter.hitFlashMs) / HIT_FLASH_MS, 0.2);

  const timeMs = motion === "reduced" ? 0 : state.elapsedMs;
  if (pose.doing === "stunned" || pose.doing === "guardBroken")
    drawDizzyStars(context, x - facing * STANDS_BACK, y - 206, timeMs);
  if (pose.doing === "down" && pose.progress === 1)
    drawDizzyStars(context, x - facing * (isStill(body) ? 130 : STANDS_BACK), y - (isStill(body) ? 112 : 180), timeMs);
}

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
  fighter: CombatFighter,
  body: FighterBody,
  motion: MotionMode,
): void {
  const pose = weaponPose(state, fighter, body.still ? STILL_HAND_DROP : 0);
  if (!pose) return;
  const { weapon, grip, scale, turn, ...moment } = pose;
  const { position, facing } = fighter;
  const { doing, ahead, lift, lean } = bodyPose(state, fighter, isStill(body), motion === "reduced");
  const held: AffineMatrix = [scale, 0, 0, scale, 0, 0];
  // The impact has lights of its own, which the weapon's would outshine.
  const options = {
    ...moment,
    motion,
    quality: "ultra",
    impactStrength: state.lastImpact?.attackerId === fighter.id ? 0.32 : 1,
  } as const;
  isolated(context, () => {
    if (doing !== "attack" && doing !== "down") {
      // At rest a weapon goes along with the doll that holds it.
      context.translate(position.x + facing * ahead, position.y - lift);
      context.rotate(facing * lean);
      context.translate(-position.x, -position.y);
    }
    context.translate(grip.x, grip.y);
    context.rotate(turn);
    drawWeapon(context, weapon, held, options);
    drawWeaponEffects(context, weapon, held, options);
    context.scale(facing, 1);
    if (fighter.hp > 0) drawMitten(context, fighter.id);
  });
}

export function drawFighterShield(
  context: Context2D,
  { lastImpact }: CombatArenaState,
  fighter: CombatFighter,
  motion: MotionMode,
): void {
  const { position, facing, defenseMode, defenseElapsedMs } = fighter;
  const shield = getShield(fighter.shieldId);
  if (!shield || (defenseMode !== "guard" && defenseMode !== "parry")) return;
  const isStruck = lastImpact?.defenderId === fighter.id && metShield(lastImpact);
  const impactStrength = isStruck ? clamp01(1 - lastImpact.ageMs / 220) : 0;
  // It comes up for as long as it takes to protect.
  const raised = smoothstep(0, defenseMode === "guard" ? 188 : 44, defenseElapsedMs);
  const scale = 0.75 + 0.27 * raised;
  const progress = fighterDefenseFrame(fighter)?.progress ?? 0;
  // A guard stands still; a parry is flung up into the blow.
  const swipe = defenseMode === "parry" && motion === "full" ? parryTilt(progress) : 0;
  const grip: AffineMatrix = [
    scale,
    0,
    0,
    scale,
    position.x + facing * (8 + 12 * raised - 6 * impactStrength + 14 * Math.abs(swipe)),
    position.y - 44 - 32 * raised + 30 * swipe,
  ];
  const action = defenseMode === "parry" ? "parry" : "block";
  const options = {
    action,
    progress,
    tilt: swipe,
    facing,
    quality: "ultra",
    motion,
    impactStrength,
  } as const;
  drawShield(context, shield, grip, options);
  if (impactStrength > 0) drawShieldImpactRing(context, shield, grip, options);
}
