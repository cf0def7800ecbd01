// How each player checks what the other one claims.
import type { ClawState } from "../../claw/claw-state";
import type { GameSettlement } from "../../kit/game-props";
import {
  CLAW_HIDE,
  type ClawHideSecret,
  clawDropsExtend,
  type HideRole,
  type HideRound,
  parseHideSecret,
  parseSearch,
  type Search,
} from "./messages";
import { isHideTargetDelivered, replaySeekerRound, TIME_SLACK_MS } from "./replay";

export interface ClawHideResult {
  wonBySeeker: boolean;
  targetToyId: string;
  state: ClawState;
}

/** A commitment holds only in the hub session for which it was made. */
export interface CommitmentScope {
  sessionId: string;
  sha256Hex(text: string): Promise<string>;
}

export function computeHideCommitment(
  { sessionId, sha256Hex }: CommitmentScope,
  { roundId, seed, timeLimitMs }: Omit<HideRound, "commitment">,
  { targetToyId, salt }: ClawHideSecret,
): Promise<string> {
  return sha256Hex(JSON.stringify([CLAW_HIDE.protocol, sessionId, roundId, seed, timeLimitMs, targetToyId, salt]));
}

/** Null while the toy is in the cabinet and there is time left. */
export function decideRound(state: ClawState, targetToyId: string): ClawHideResult | null {
  const wonBySeeker = isHideTargetDelivered(state, targetToyId);
  return wonBySeeker || state.phase === "round-over" ? { wonBySeeker, targetToyId, state } : null;
}

export function verifyProgress(
  round: HideRound,
  accepted: Search,
  message: Record<string, unknown>,
): "ignored" | "impossible" | { search: Search; state: ClawState } {
  const search = parseSearch(message);
  if (!search || search.elapsedMs < accepted.elapsedMs || !clawDropsExtend(accepted.drops, search.drops))
    return "ignored";
  const state = replaySeekerRound(round, search);
  return state ? { search, state } : "impossible";
}

/** The reveal must hold every drop up to its end, or the hider could leave out the one that won. */
function isCompleteUpToItsEnd(revealed: Search, played: Search): boolean {
  const due = played.drops.filter(({ atMs }) => atMs <= revealed.elapsedMs);
  return (
    revealed.elapsedMs <= played.elapsedMs + TIME_SLACK_MS &&
    clawDropsExtend(revealed.drops, played.drops) &&
    clawDropsExtend(due, revealed.drops)
  );
}

/** Returns the result if the reveal opens the round's commitment and tells the search as it was `played`. */
export async function verifyReveal(
  scope: CommitmentScope,
  round: HideRound,
  played: Search,
  message: Record<string, unknown>,
): Promise<ClawHideResult | null> {
  const [secret, search] = [parseHideSecret(message), parseSearch(message)];
  if (!secret || !search || !isCompleteUpToItsEnd(search, played)) return null;
  if ((await computeHideCommitment(scope, round, secret)) !== round.commitment) return null;
  const state = replaySeekerRound(round, search);
  return state?.toys.some(({ id }) => id === secret.targetToyId) ? decideRound(state, secret.targetToyId) : null;
}

export function buildHideSettlement(
  { roundId }: HideRound,
  { wonBySeeker, state }: ClawHideResult,
  role: HideRole,
): GameSettlement {
  return {
    mode: "claw-hide-seek",
    matchId: roundId,
    outcomeForLocalPlayer: wonBySeeker === (role === "seeker") ? "win" : "loss",
    score: { catches: state.caughtCount, elapsedSeconds: Math.round(state.elapsedMs / 1000) },
  };
}
