// During a presentation the rules are ahead of what the user has seen. The state on show catches up event by event,
// so that the bars move with the hits, and the rules' state replaces it at the end.
import { clamp } from "../../../shell/numbers";
import type { PlayerId } from "../../host/session/participants";
import { MAX_HP, MAX_SHIELD, type Match3Event, type Match3Player, type Match3State } from "../battle/match3-state";
import { STATUS_COUNTERS } from "../battle/statuses";

export function withStartedEvent(shown: Match3State, { type, player }: Match3Event): Match3State {
  return type === "attack" ? { ...shown, pendingActions: { ...shown.pendingActions, [player]: null } } : shown;
}

export function withLandedEvent(shown: Match3State, event: Match3Event): Match3State {
  const set = (id: PlayerId, change: Partial<Match3Player>) => ({
    ...shown,
    players: { ...shown.players, [id]: { ...shown.players[id], ...change } },
  });
  const add = (id: PlayerId, hp: number, shield = 0) =>
    set(id, {
      hp: clamp(shown.players[id].hp + hp, 0, MAX_HP),
      shield: clamp(shown.players[id].shield + shield, 0, MAX_SHIELD),
    });
  const { player } = event;
  switch (event.type) {
    case "cascade": {
      const { score, maxCascade } = shown.players[player];
      const { summary } = event;
      return set(player, { score: score + summary.score, maxCascade: Math.max(maxCascade, summary.cascade) });
    }
    case "healed":
      return add(player, event.amount);
    case "shield-gained":
      return add(player, 0, event.amount);
    case "energy-gained":
      return set(player, { energy: event.energy });
    case "attack":
      return add(event.target, -event.damage, -event.absorbed);
    case "status-tick":
      return add(player, -event.damage);
    case "status-applied": {
      const { type, targetPlayer, remainingActions } = event.status;
      return type === "barrier" ? shown : set(targetPlayer, { [STATUS_COUNTERS[type]]: remainingActions });
    }
    case "shield-broken":
      return event.reason === "expired" ? add(player, 0, -event.absorbed) : shown;
    default:
      return shown;
  }
}
