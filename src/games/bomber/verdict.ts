/*
 * Decides how a round ends and what the end means for the user. Elimination is judged by the lives
 * left, a timeout by the hearts lost; both pass a team and a message on to one function that
 * closes the round in the draft. The settlement is then read from the closed state.
 */
import type { GameSettlement } from "../kit/game-props";
import { BOMBER_VERDICTS as VERDICTS } from "./bomber-phrases";
import type { BomberMode, BomberState, BomberTeam } from "./bomber-state";

const KNOCKOUT_MESSAGES: Record<BomberMode, Record<BomberTeam, string>> = {
  solo: { heroes: VERDICTS.beatAi, rivals: VERDICTS.aiWins },
  coop: { heroes: VERDICTS.beatAiTogether, rivals: VERDICTS.aiWins },
  versus: { heroes: VERDICTS.p1Wins, rivals: VERDICTS.p2Wins },
};

const TIMEOUT_AGAINST_AI = { heroes: VERDICTS.beatAiOnTime, rivals: VERDICTS.aiWinsOnTime };
const TIMEOUT_MESSAGES: typeof KNOCKOUT_MESSAGES = {
  solo: TIMEOUT_AGAINST_AI,
  coop: TIMEOUT_AGAINST_AI,
  versus: { heroes: VERDICTS.p1WinsOnTime, rivals: VERDICTS.p2WinsOnTime },
};

const membersOf = (state: BomberState, team: BomberTeam) => state.players.filter((player) => player.team === team);

export const livesOf = (state: BomberState, team: BomberTeam) =>
  membersOf(state, team).reduce((sum, { lives }) => sum + lives, 0);

function endBomberRound(draft: BomberState, team: BomberTeam | null, message: string): void {
  // A versus team has a single member, who can be named as the winner. Otherwise this stays
  // undefined, and the spread below adds no playerId to the event.
  const winner = team && draft.mode === "versus" ? membersOf(draft, team)[0] : undefined;
  draft.phase = "round-over";
  draft.winnerTeam = team;
  draft.resultMessage = message;
  draft.events.push({ type: "round-over", ...(winner && { playerId: winner.id }) });
}

export function judgeElimination(draft: BomberState): void {
  // The teams that still have lives move to the front. With heroes at 0 and rivals at 2, team is
  // "rivals" and other is undefined; with both alive, neither branch runs and the round goes on.
  const [team, other] = (["heroes", "rivals"] as const).filter((each) => livesOf(draft, each) > 0);
  if (!team) endBomberRound(draft, null, VERDICTS.allOut);
  else if (!other) endBomberRound(draft, team, KNOCKOUT_MESSAGES[draft.mode][team]);
}

export const heartsLostBy = (state: BomberState, team: BomberTeam) =>
  membersOf(state, team).reduce((sum, { heartsLost }) => sum + heartsLost, 0);

/** Compares the hearts that were lost, because those left would favor whoever started with more. */
export function judgeOnTimeout(draft: BomberState): void {
  // Heroes who lost 1 heart against rivals who lost 3 have a lead of 2 and win.
  const lead = heartsLostBy(draft, "rivals") - heartsLostBy(draft, "heroes");
  const team = lead > 0 ? "heroes" : "rivals";
  if (lead === 0) endBomberRound(draft, null, VERDICTS.evenOnTime);
  else endBomberRound(draft, team, TIMEOUT_MESSAGES[draft.mode][team]);
}

/**
 * The local player counts as a hero, so a win for p2 in versus is a loss here. Seats that the mode
 * leaves empty report zeros.
 */
export function bomberSettlement({ mode, winnerTeam, players }: BomberState): GameSettlement {
  const [p1, p2] = ["p1", "p2"].map((seat) => players.find(({ id }) => id === seat));
  return {
    mode,
    outcomeForLocalPlayer: winnerTeam === null ? "draw" : winnerTeam === "heroes" ? "win" : "loss",
    score: { p1: p1?.score ?? 0, p2: p2?.score ?? 0, p1Lives: p1?.lives ?? 0, p2Lives: p2?.lives ?? 0 },
  };
}
