import { clamp } from "../../../shell/numbers";
import type { PlayerId } from "../../host/session/participants";
import { MAX_HP, MAX_SHIELD, type Match3Event, type Match3Player, type Match3State } from "../battle/state";

type Figures = Partial<Pick<Match3Player, "hp" | "shield" | "energy" | "score">>;

function changeOf(event: Match3Event, { players }: Match3State): [PlayerId, Figures] | null {
  const { player } = event;
  switch (event.type) {
    case "cascade":
      return [player, { score: event.summary.score }];
    case "healed":
      return [player, { hp: event.amount }];
    case "shield-gained":
      return [player, { shield: event.amount }];
    case "energy-gained":
      return [player, { energy: event.energy - players[player].energy }];
    case "attack":
      return [event.target, { hp: -event.damage, shield: -event.absorbed }];
    case "status-tick":
      return [player, { hp: -event.damage }];
    case "shield-broken":
      return event.reason === "expired" ? [player, { shield: -event.absorbed }] : null;
    default:
      return null;
  }
}

/**
 * Returns the state on show after an event has landed, so that the bars move with the hits. The rules are ahead of it
 * during a presentation, and their state replaces it at the end.
 */
export function withLandedEvent(shown: Match3State, event: Match3Event): Match3State {
  const change = changeOf(event, shown);
  if (!change) return shown;
  const [id, { hp = 0, shield = 0, energy = 0, score = 0 }] = change;
  const before = shown.players[id];
  const player = {
    ...before,
    hp: clamp(before.hp + hp, 0, MAX_HP),
    shield: clamp(before.shield + shield, 0, MAX_SHIELD),
    energy: before.energy + energy,
    score: before.score + score,
  };
  return { ...shown, players: { ...shown.players, [id]: player } };
}
