import type { HubSession } from "../../records/sessions";

/** A friend has hardly waited longer, and a start of the application should not repeat last week's news. */
const NEWS_FOR_MS = 10 * 60_000;

export interface InvitationNewsOptions {
  /** Asked before every invitation. What can't be said now is said later. */
  maySpeak(): boolean;
  announce(friend: string, gameId: string): void;
}

/** Lets the companion tell of each invitation to a game, once: no other window may be open to show it. */
export class InvitationNews {
  readonly #toldIds = new Set<string>();

  constructor(private readonly options: InvitationNewsOptions) {}

  /** Call with all sessions of the user whenever they have been listed. */
  follow(sessions: readonly HubSession[], ownMembershipId: string): void {
    for (const { id, state, role, game, participants, createdAt } of sessions) {
      const isWaiting = state === "pending" && role === "host" && Date.now() - Date.parse(createdAt) < NEWS_FOR_MS;
      const friend = participants.find(({ membershipId }) => membershipId !== ownMembershipId);
      if (!isWaiting || !game || !friend || this.#toldIds.has(id) || !this.options.maySpeak()) continue;
      this.#toldIds.add(id);
      this.options.announce(friend.displayName, game.id);
    }
  }
}
