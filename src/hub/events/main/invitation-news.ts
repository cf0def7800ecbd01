import { type HubSession, latestFirst } from "../../records/sessions";

/** A friend has hardly waited longer, and a start of the application should not repeat last week's news. */
const NEWS_FOR_MS = 10 * 60_000;

export interface Invitation {
  friend: string;
  gameId: string;
}

/** Lets the companion tell of each invitation to a game, once: no other window may be open to show it. */
export class InvitationNews {
  readonly #toldIds = new Set<string>();

  /** `announce` returns whether it has told of them. What can't be said now is said later. */
  constructor(private readonly announce: (latest: Invitation, count: number) => boolean) {}

  /** Call with all sessions of the user whenever they have been listed. */
  follow(sessions: readonly HubSession[], ownMembershipId: string, hubNow: number): void {
    const friendIn = ({ participants }: HubSession) =>
      participants.find(({ membershipId }) => membershipId !== ownMembershipId);
    const news = sessions.flatMap((session) => {
      const { id, state, role, game, createdAt } = session;
      const isWaiting = state === "pending" && role === "host" && hubNow - Date.parse(createdAt) < NEWS_FOR_MS;
      const friend = friendIn(session);
      if (!isWaiting || !game || !friend || this.#toldIds.has(id)) return [];
      // Two friends who have invited each other meet in the later match, and the earlier invitation is left over.
      const haveMet = sessions.some(
        (other) =>
          other.state === "active" &&
          other.game?.id === game.id &&
          friendIn(other)?.membershipId === friend.membershipId &&
          latestFirst(other, session) < 0,
      );
      return haveMet ? [] : { id, friend: friend.displayName, gameId: game.id };
    });
    const latest = news.at(-1);
    if (latest && this.announce(latest, news.length)) for (const { id } of news) this.#toldIds.add(id);
  }
}
