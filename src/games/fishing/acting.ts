/*
 * Chooses the expression that a companion shows for one player, reading the duel state without
 * changing it. Before a round it idles, during play the player's role decides between the two
 * expression functions, and in later phases it cheers or cries.
 */
import type { PlayerId } from "../host/session/participants";
import type { CompanionRole } from "../kit/companion-role";
import { HOOK_NEARBY } from "./coach";
import { canHook, type FishingDuelState, hookDistance, inPerfectWindow } from "./state";

function riderState(state: FishingDuelState): string {
  const { fish } = state;
  if (fish.netSnareMs > 0) return "exprDizzy";
  if (fish.hooked) return inPerfectWindow(state) ? "exprBigEyes" : "exprAngry";
  if (fish.hookImmunityMs > 0) return "exprStarEyes";
  return hookDistance(state) <= HOOK_NEARBY ? "exprNervous" : "idle";
}

function anglerState(state: FishingDuelState): string {
  const { fish, rod } = state;
  if (fish.hooked) return rod.tension >= 76 ? "exprStarEyes" : "exprAngry";
  if (fish.hookImmunityMs > 0) return "exprSurprised";
  return canHook(state) ? "exprBigEyes" : "exprFocused";
}

/** What a companion plays on the back of its player's fish, or with its player's rod. */
export function companionRole(state: FishingDuelState, playerId: PlayerId): CompanionRole {
  if (state.phase === "ready") return { state: "idle" };
  if (state.phase === "playing")
    return { state: state.roles[playerId] === "fish" ? riderState(state) : anglerState(state) };
  // The winner of the match counts first, and the winner of the last round stands in while there
  // is none. With neither, the comparison fails for both players.
  const hasWon = (state.winnerId ?? state.records.at(-1)?.winnerId) === playerId;
  return hasWon ? { state: "cheer", every: 2000 } : { state: "exprCrying" };
}
