/*
 * Turns a hub event into an instruction for the application and keeps an id from being dispatched
 * again while it is remembered. An event is first checked against the remembered ids, then parsed
 * into a command, then translated, and its id is stored only if that gave a dispatch. The memory
 * is bounded, so a very old id can pass once more.
 */
import { COMPANION_ACTIONS, COMPANION_EXPRESSIONS } from "../../companion-link/companion-commands";
import type { HubSessionEvent } from "../records/sessions";
import { type HubCompanionCommand, parseHubCompanionCommand, parseHubEventCommand } from "./commands";

const SEEN_EVENT_LIMIT = 1024;

function instructionFor(command: HubCompanionCommand) {
  switch (command.type) {
    case "pet.action":
      return { type: "play-animation", animationState: COMPANION_ACTIONS[command.actionId] } as const;
    case "pet.expression":
      return { type: "play-animation", animationState: COMPANION_EXPRESSIONS[command.expressionId] } as const;
    case "pet.move.preview":
    case "pet.move.commit":
      // The spread must come first, so that the new type replaces the command's own. The position
      // is carried over, and only "pet.move.preview" sets preview to true.
      return { ...command, type: "set-virtual-position", preview: command.type === "pet.move.preview" } as const;
    case "bubble.show":
      return { ...command, type: "show-speech" } as const;
    case "bubble.clear":
      return { type: "clear-speech" } as const;
    case "game.invite":
      return { ...command, type: "game-invitation" } as const;
    case "game.accept":
      return { ...command, type: "game-accepted" } as const;
    case "game.start":
      return { ...command, type: "game-started" } as const;
    case "game.leave":
      return { ...command, type: "game-left" } as const;
    case "game.input":
      return { ...command, type: "game-input" } as const;
    case "game.state":
      return { ...command, type: "game-state" } as const;
    case "game.end":
      return { ...command, type: "game-ended" } as const;
  }
}

/** What an incoming event asks of this side. */
export type HubEventDispatch = ReturnType<typeof instructionFor> & { eventId: string };

/** Stands between the hub's events and the application. With one for the whole process, each is dispatched once. */
export class HubCommandAdapter {
  /** Oldest first. */
  readonly #dispatchedIds = new Set<string>();

  toOutboundIntent(value: unknown): HubCompanionCommand | null {
    return parseHubCompanionCommand(value);
  }

  /** Null for a repeat, for the hub's own "session." events and for a payload that breaks its rules. */
  routeServerEvent(event: HubSessionEvent): HubEventDispatch | null {
    // Returning here leaves the id where it is in the order: its age counts from its first
    // dispatch, not from its latest repeat.
    if (this.#dispatchedIds.has(event.id)) return null;
    const dispatch = this.toDispatch(event);
    // A faulty event takes no place in the memory, so a run of them can't push out the ids of
    // dispatched ones.
    if (dispatch) this.rememberEvent(event.id);
    return dispatch;
  }

  toDispatch(event: HubSessionEvent): HubEventDispatch | null {
    const command = parseHubEventCommand(event);
    return command && { ...instructionFor(command), eventId: event.id };
  }

  rememberEvent(id: string): void {
    this.#dispatchedIds.add(id);
    // A Set iterates in the order of insertion, so the first element is the oldest. The default
    // only satisfies the type, as the set holds at least the id just added.
    const [oldest = id] = this.#dispatchedIds;
    if (this.#dispatchedIds.size > SEEN_EVENT_LIMIT) this.#dispatchedIds.delete(oldest);
  }
}
