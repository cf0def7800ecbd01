import { gameDisplayName } from "../../companions/games/desktop-games";
import { friendGames } from "../../hub/records/friend-games";
import { type HubSession, latestFirst } from "../../hub/records/sessions";
import { formatMessage } from "../../shell/texts";
import { HOUR_AND_MINUTE } from "../../shell/times";
import type { HubChatState } from "../hub-chat";
import type { friendsTexts } from "./friends-texts";

type Words = Record<keyof typeof friendsTexts, string>;

export function syncText(words: Words, { isSyncing, hasSyncIssue, syncedAt }: HubChatState, now: number): string {
  if (isSyncing) return words.syncing;
  if (hasSyncIssue) return words.syncUnavailable;
  if (syncedAt === null) return words.waitingSync;
  const seconds = Math.floor((now - syncedAt) / 1000);
  const [ago, count] = seconds < 60 ? [words.secondsAgo, seconds] : [words.minutesAgo, Math.floor(seconds / 60)];
  return formatMessage(words.synced, { time: seconds < 10 ? words.justNow : formatMessage(ago, { count }) });
}

/** What has not ended, the latest first. Of a game's sessions only the latest counts. */
export function currentSessions(sessions: readonly HubSession[]): HubSession[] {
  const visits = sessions.filter(({ kind, state }) => kind === "desk_visit" && state !== "ended");
  return [...visits, ...friendGames(sessions).map(({ latest }) => latest)].sort(latestFirst);
}

/** For a session that has not ended. */
export function sessionText(words: Words, { kind, state, game }: HubSession, locale: string): string {
  const isActive = state === "active";
  if (kind === "desk_visit") return isActive ? words.interactionActive : words.interactionPending;
  return formatMessage(isActive ? words.gameActive : words.gamePending, {
    title: game ? gameDisplayName(locale, game.id) : words.miniGame,
  });
}

/** Returns what writes a message's time, with the day only when it is not today. Setting it up is slow, using it not. */
export function messageClock(now: Date, locale: string): (createdAt: string) => string {
  const today = new Intl.DateTimeFormat(locale, HOUR_AND_MINUTE);
  const anyDay = new Intl.DateTimeFormat(locale, { ...HOUR_AND_MINUTE, month: "short", day: "numeric" });
  return (createdAt) => {
    const time = new Date(createdAt);
    return (time.toDateString() === now.toDateString() ? today : anyDay).format(time);
  };
}
