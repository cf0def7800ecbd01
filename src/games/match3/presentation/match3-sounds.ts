/*
 * Chooses the sound cues for one match event. The event's type picks a small function from a
 * table, which reads that event's own fields and returns a list of cues. Status and ending cues
 * come from two further tables, and the caller does the playing.
 */
import type { TabletopCue } from "../../kit/sound/cues";
import type { Match3Event, Match3EventOf, Match3EventType } from "../battle/match3-state";
import type { Match3StatusType } from "../board/move-yield";

const STATUS_CUES: Record<Match3StatusType, TabletopCue> = {
  regeneration: "match3-heal",
  freeze: "match3-freeze",
  wound: "match3-wound",
  cleanse: "match3-cleanse",
  poison: "match3-poison",
  barrier: "match3-barrier",
};

/**
 * Told from p1's side, so a win for p2 gives the loss cue. A match without a winner is looked up
 * under "draw".
 */
const ENDING_CUES = { p1: "match-win", p2: "match-loss", draw: "round-draw" } as const;

const CUES: { [Type in Match3EventType]?: (event: Match3EventOf<Type>) => TabletopCue[] } = {
  swap: () => ["match3-swap"],
  // A second cascade that activates one special piece gives "match3-cascade" and then
  // "match3-special".
  cascade: ({ summary: { cascade, specialCreations, specialActivations } }) => [
    cascade > 1 ? "match3-cascade" : "match3-pop",
    ...(specialCreations.length + specialActivations.length > 0 ? (["match3-special"] as const) : []),
  ],
  "shield-gained": () => ["match3-shield"],
  "power-burst": () => ["match3-shield"],
  "shield-absorbed": () => ["match3-shield"],
  attack: () => ["match3-attack"],
  "healing-resolved": () => ["match3-heal"],
  critical: () => ["match3-critical"],
  "status-applied": ({ status }) => [STATUS_CUES[status.type]],
  "status-tick": ({ status }) => [STATUS_CUES[status]],
  "status-blocked": () => ["match3-cleanse"],
  "shield-broken": () => ["match3-shield-break"],
  "status-expired": () => ["match3-status-expire"],
  "frozen-turn-skipped": () => ["match3-freeze"],
  "turn-timeout": () => ["match3-timeout"],
  "match-over": ({ result }) => [ENDING_CUES[result.winner ?? "draw"]],
};

/** Returns the sounds of an event, which are played when it lands. */
export function match3EventCues(event: Match3Event): TabletopCue[] {
  // Indexing by a union of types loses the link between row and event. The cast restores it, and
  // it holds because the key is this event's own type.
  const row = CUES[event.type] as ((event: Match3Event) => TabletopCue[]) | undefined;
  // A type without a row, such as "healed", is silent and gives an empty list.
  return row?.(event) ?? [];
}
