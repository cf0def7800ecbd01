import type { PlayerId } from "../host/session/participants";
import { otherPlayer } from "../kit/dual-roles";
import type { DuelToken } from "./bark-duel-art";
import { PROGRESS_TOKENS } from "./bark-duel-art";
import { wasGuarded } from "./notices";
import type { BarkDuelState, DuelEvent, Lane } from "./rules/duel-state";

/** Something that flashes up where a seat's cushion is, or was aimed at. */
export interface StageMark {
  id: number;
  bornAtMs: number;
  seat: PlayerId;
  lane: Lane;
  kind: "hit" | "blocked" | "miss" | "refusal";
  damage?: number;
  /** The token of the skill that strikes. */
  token?: DuelToken;
}

const LIFE_MS = 800;

function markOf(state: BarkDuelState, event: DuelEvent): Omit<StageMark, "id" | "bornAtMs"> | undefined {
  const skillToken = (seat: PlayerId) =>
    event.type.startsWith("skill") ? PROGRESS_TOKENS[state.players[seat].characterId] : undefined;
  switch (event.type) {
    case "hit":
    case "skill-hit": {
      const { targetId: seat, damage } = event;
      // A shot may hit a wide cat from the next lane; a skill hits where it aims, and may push from there.
      const lane = event.type === "hit" ? state.players[seat].lane : event.lane;
      return {
        seat,
        lane,
        damage,
        kind: wasGuarded(state, seat) ? "blocked" : "hit",
        token: skillToken(event.actorId),
      };
    }
    case "skill-missed":
      return { seat: otherPlayer(event.actorId), lane: event.lane, kind: "miss", token: skillToken(event.actorId) };
    case "control-blocked":
      return { seat: event.actorId, lane: state.players[event.actorId].lane, kind: "refusal" };
    default:
      return undefined;
  }
}

/** Drops the marks that are over, and adds those of the last step. */
export function updateMarks(marks: readonly StageMark[], state: BarkDuelState): StageMark[] {
  const fresh = state.events.flatMap((event) => {
    const mark = markOf(state, event);
    return mark ? [{ ...mark, id: event.id, bornAtMs: state.elapsedMs }] : [];
  });
  return [...marks.filter(({ bornAtMs }) => state.elapsedMs - bornAtMs < LIFE_MS), ...fresh];
}
