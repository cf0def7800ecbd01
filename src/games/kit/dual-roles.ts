/*
 * Deals two roles to two players, finds who holds a role, and turns scores into results. A game
 * assigns the roles from the round's number alone, so nothing has to be remembered between rounds.
 * The winner's id from the comparison then becomes a win, loss or draw from one player's view.
 */
import { PLAYER_IDS, type PlayerId } from "../host/session/participants";
import type { GameOutcome } from "./game-props";

export type RoleAssignment<Role extends string = string> = Record<PlayerId, Role>;

export const otherPlayer = (player: PlayerId): PlayerId => (player === "p1" ? "p2" : "p1");

/** `firstPlayer` has the first role in round 0, and the roles swap every round. */
export function assignMirroredRoles<Role extends string>(
  [first, second]: readonly [Role, Role],
  firstPlayer: PlayerId,
  roundIndex: number,
): RoleAssignment<Role> {
  // With equal roles, `findPlayerForRole` would find p1 in every round.
  if (first === second) throw new Error("A mirrored dual-role match requires two distinct roles");
  // Cuts off fractions and lifts negative rounds to 0, so that the remainder below is 0 or 1.
  const round = Number.isFinite(roundIndex) ? Math.max(0, Math.trunc(roundIndex)) : 0;
  const holder = round % 2 === 0 ? firstPlayer : otherPlayer(firstPlayer);
  return holder === "p1" ? { p1: first, p2: second } : { p1: second, p2: first };
}

export function findPlayerForRole<Role extends string>(assignment: RoleAssignment<Role>, role: Role): PlayerId {
  const player = PLAYER_IDS.find((id) => assignment[id] === role);
  // Reached when neither player has the role, for instance a role from another game's assignment.
  if (!player) throw new Error(`Role is not assigned in this round: ${role}`);
  return player;
}

export function compareRoundScores({ p1, p2 }: Readonly<Record<PlayerId, number>>): PlayerId | "draw" {
  if (p1 === p2) return "draw";
  return p1 > p2 ? "p1" : "p2";
}

export function outcomeFor(player: PlayerId, winner: PlayerId | "draw"): GameOutcome {
  if (winner === "draw") return "draw";
  return winner === player ? "win" : "loss";
}
