/*
 * Picks the motion that a fighter's puppet shows, from the state of the match alone and without
 * changing it. A decided match comes first; until then the fighter's timers and current action are
 * tested in order of priority, and the first match wins. The motion then leads to a pose of the
 * art through one table.
 */
import type { PlayerId } from "../host/session/participants";
import type { BreedPose } from "./bark-duel-art";
import type { BarkDuelPlayer, BarkDuelState } from "./rules/duel-state";
import { isSkillBusy } from "./rules/duelist";

/**
 * Only attack has a pose of another name. The satisfies check rejects a pose that the art lacks,
 * yet keeps the exact keys from which PuppetMotion is derived.
 */
export const MOTION_POSES = {
  idle: "idle",
  move: "move",
  jump: "jump",
  attack: "bark",
  defend: "defend",
  hit: "hit",
  skill: "skill",
  cheer: "cheer",
  beaten: "beaten",
} as const satisfies Record<string, BreedPose>;

export type PuppetMotion = keyof typeof MOTION_POSES;

/**
 * Several conditions can hold at once, so the order of the checks decides what is seen. A hit
 * shows only while hitMs is above 180; after that the fighter's own action shows again.
 */
function fightingMotion(player: BarkDuelPlayer): PuppetMotion {
  const { action } = player;
  // A ragdoll that lies on its pillow stays down when it is hit.
  if (player.hitMs > 180 && player.defendMs === 0 && player.storedDamage === 0) return "hit";
  // Comes before the guard and the jump because a skill may begin behind a guard or in the air,
  // while their timers still run.
  if (isSkillBusy(player) || action === "skill") return "skill";
  if (player.defendMs > 0 || action === "defend") return "defend";
  // The action is tested as well as the timer: a breed that can't leave the ground never gets
  // airborneMs, but still shows its jump.
  if (player.airborneMs > 0 || action === "jump") return "jump";
  if (action === "move-left" || action === "move-right") return "move";
  // What is left is an attack or a combo, and both look the same.
  return action === "idle" ? "idle" : "attack";
}

export function puppetMotion({ players, winnerId }: BarkDuelState, seat: PlayerId): PuppetMotion {
  // Any winnerId other than this seat gives "beaten".
  if (winnerId) return winnerId === seat ? "cheer" : "beaten";
  return fightingMotion(players[seat]);
}
