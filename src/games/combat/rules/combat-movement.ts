/*
 * Walks and drops the fighters, keeps them apart and inside the arena, and turns them towards each
 * other, changing them in place. `y` grows downwards, so a launch is a negative speed. Facing is
 * worked out from the positions, so it has to follow the moves.
 */
import { clamp } from "../../../shell/numbers";
import type { CombatInput } from "./combat-input";
import { ARENA_GROUND_Y, ARENA_WIDTH, type CombatFighter } from "./fighter";

const EDGE = 58;
const WALK_SPEED = 172;
const STEERING = 1050;
const GRAVITY = 920;
/** Rates of decay a second. */
const FRICTION = { ground: 8.5, air: 2.8 };
const LEAST_DISTANCE = 70;

const insideArena = (x: number) => clamp(x, EDGE, ARENA_WIDTH - EDGE);

export function moveFighter(fighter: CombatFighter, { moveX }: CombatInput, stepMs: number): void {
  const { position, velocity, defenseMode } = fighter;
  const seconds = stepMs / 1000;
  const isGrounded = position.y >= ARENA_GROUND_Y - 0.01;
  // An evading fighter can still steer; one who guards, parries, strikes or is stunned slides to a
  // halt.
  const canSteer = fighter.stunMs === 0 && !fighter.attack && defenseMode !== "guard" && defenseMode !== "parry";
  const steering = canSteer ? moveX : 0;

  // Steering changes the speed by at most 1050 a second, so full walking speed takes about 164 ms
  // from rest.
  velocity.x += clamp(steering * WALK_SPEED - velocity.x, -STEERING * seconds, STEERING * seconds);
  if (steering === 0) velocity.x *= Math.exp(-(isGrounded ? FRICTION.ground : FRICTION.air) * seconds);
  velocity.y += GRAVITY * seconds;

  position.x = insideArena(position.x + velocity.x * seconds);
  position.y += velocity.y * seconds;
  if (position.y >= ARENA_GROUND_Y) {
    position.y = ARENA_GROUND_Y;
    velocity.y = Math.min(0, velocity.y);
  }
}

/** Pushes apart two fighters that stand inside each other. */
export function separateFighters(player: CombatFighter, rival: CombatFighter): void {
  const apart = rival.position.x - player.position.x;
  const overlap = LEAST_DISTANCE - Math.abs(apart);
  if (overlap <= 0) return;
  const push = (fighter: CombatFighter, way: number) => {
    // Each takes half: two fighters at x 300 overlap by 70 and end at 265 and 335. At an edge the
    // clamp swallows one half, so some overlap stays for the next call.
    fighter.position.x = insideArena(fighter.position.x + (way * overlap) / 2);
    if (fighter.velocity.x * way < 0) fighter.velocity.x *= 0.25;
  };
  const rivalsWay = apart >= 0 ? 1 : -1;
  push(player, -rivalsWay);
  push(rival, rivalsWay);
}

export function faceEachOther(player: CombatFighter, rival: CombatFighter): void {
  const isPlayerLeft = player.position.x <= rival.position.x;
  player.facing = isPlayerLeft ? 1 : -1;
  rival.facing = isPlayerLeft ? -1 : 1;
}
