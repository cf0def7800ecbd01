import { friendGames } from "../../records/friend-games";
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
    const waiting = friendGames(sessions).flatMap(({ invitation }) => invitation ?? []);
    const news = waiting
      .filter(({ id, createdAt }) => !this.#toldIds.has(id) && hubNow - Date.parse(createdAt) < NEWS_FOR_MS)
      .sort(latestFirst);
    const [latest] = news;
    const friend = latest?.participants.find(({ membershipId }) => membershipId !== ownMembershipId);
    if (!latest?.game || !friend) return;
    if (this.announce({ friend: friend.displayName, gameId: latest.game.id }, news.length))
      for (const { id } of news) this.#toldIds.add(id);
  }
}
