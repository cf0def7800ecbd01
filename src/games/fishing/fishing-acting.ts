/*
 * Turns the duel state into a role for a player's companion: an expression, in some cases with arm
 * values or a repeat time. During play the fish's and the angler's side each have their own
 * function, whose first matching condition wins. Outside play the result alone decides.
 */
import type { PlayerId } from "../host/session/participants";
import type { CompanionRole } from "../kit/companion-role";
import { HOOK_NEARBY } from "./coach";
import { canHook, type FishingDuelState, hookDistance, inPerfectWindow } from "./fishing-state";

function riderRole(state: FishingDuelState): CompanionRole {
  const { fish } = state;
  if (fish.netSnareMs > 0) return { state: "exprDizzy" };
  if (fish.hooked) return { state: inPerfectWindow(state) ? "exprBigEyes" : "exprAngry" };
  if (fish.hookImmunityMs > 0) return { state: "exprStarEyes", arms: [1, 1] };
  // Reached only by a free fish without immunity. A dash that slips the hook shows the star eyes
  // instead, since the release starts the immunity.
  if (fish.dashFxMs > 0) return { state: "exprSparkle", arms: [0.8, 0.8] };
  return { state: hookDistance(state) <= HOOK_NEARBY ? "exprNervous" : "idle" };
}

function anglerRole(state: FishingDuelState): CompanionRole {
  const { fish, rod } = state;
  if (fish.hooked) return { state: rod.tension >= 76 ? "exprStarEyes" : "exprAngry" };
  if (fish.hookImmunityMs > 0) return { state: "exprSurprised" };
  return { state: canHook(state) ? "exprBigEyes" : "exprFocused" };
}

/** What a companion plays on the back of its player's fish, or with its player's rod. */
export function companionRole(state: FishingDuelState, playerId: PlayerId): CompanionRole {
  if (state.phase === "ready") return { state: "idle" };
  if (state.phase === "playing") return state.roles[playerId] === "fish" ? riderRole(state) : anglerRole(state);
  const hasWon = (state.winnerId ?? state.records.at(-1)?.winnerId) === playerId;
  return hasWon ? { state: "cheer", every: 2000 } : { state: "exprCrying" };
}
