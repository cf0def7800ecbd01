import type { GameSettlement } from "../kit/game-props";
import type { BomberMode, BomberState, BomberTeam } from "./bomber-state";

const KNOCKOUT_MESSAGES: Record<BomberMode, Record<BomberTeam, string>> = {
  solo: { heroes: "你击败了 AI 爆破队！", rivals: "AI 爆破队获胜！" },
  coop: { heroes: "合作成功，击败 AI！", rivals: "AI 爆破队获胜！" },
  versus: { heroes: "P1 获胜！", rivals: "P2 获胜！" },
};

const TIMEOUT_AGAINST_AI = { heroes: "时间到，桌宠队获胜！", rivals: "时间到，AI 爆破队获胜！" };
const TIMEOUT_MESSAGES: typeof KNOCKOUT_MESSAGES = {
  solo: TIMEOUT_AGAINST_AI,
  coop: TIMEOUT_AGAINST_AI,
  versus: { heroes: "P1 时间判定获胜！", rivals: "P2 时间判定获胜！" },
};

const membersOf = (state: BomberState, team: BomberTeam) => state.players.filter((player) => player.team === team);

export const livesOf = (state: BomberState, team: BomberTeam) =>
  membersOf(state, team).reduce((sum, { lives }) => sum + lives, 0);

function endBomberRound(draft: BomberState, team: BomberTeam | null, message: string): void {
  const winner = team && draft.mode === "versus" ? membersOf(draft, team)[0] : undefined;
  draft.phase = "round-over";
  draft.winnerTeam = team;
  draft.resultMessage = message;
  draft.events.push({ type: "round-over", ...(winner && { playerId: winner.id }) });
}

export function judgeElimination(draft: BomberState): void {
  const [team, other] = (["heroes", "rivals"] as const).filter((each) => livesOf(draft, each) > 0);
  if (!team) endBomberRound(draft, null, "最后一次爆炸同归于尽，平局！");
  else if (!other) endBomberRound(draft, team, KNOCKOUT_MESSAGES[draft.mode][team]);
}

export const heartsLostBy = (state: BomberState, team: BomberTeam) =>
  membersOf(state, team).reduce((sum, { heartsLost }) => sum + heartsLost, 0);

/** Hearts left would favor whoever started with more. */
export function judgeOnTimeout(draft: BomberState): void {
  const lead = heartsLostBy(draft, "rivals") - heartsLostBy(draft, "heroes");
  const team = lead > 0 ? "heroes" : "rivals";
  if (lead === 0) endBomberRound(draft, null, "势均力敌，平局！");
  else endBomberRound(draft, team, TIMEOUT_MESSAGES[draft.mode][team]);
}

export function bomberSettlement({ mode, winnerTeam, players }: BomberState): GameSettlement {
  const [p1, p2] = ["p1", "p2"].map((seat) => players.find(({ id }) => id === seat));
  return {
    mode,
    outcomeForLocalPlayer: winnerTeam === null ? "draw" : winnerTeam === "heroes" ? "win" : "loss",
    score: { p1: p1?.score ?? 0, p2: p2?.score ?? 0, p1Lives: p1?.lives ?? 0, p2Lives: p2?.lives ?? 0 },
  };
}
