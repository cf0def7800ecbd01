/*
 * Tells in one strip how the friend's copy is going. The session's events are summed up into a
 * progress, which describe turns into a headline and a detail. A reading error comes before
 * everything else, then a friend who has left, and then the progress itself.
 */
import type { DesktopLocale } from "../../../../shell/locale";
import { translate } from "../../../../shell/texts";
import { useDesktopI18n } from "../../../../shell/window/desktop-i18n";
import type { HubFriendMatch } from "../friend-match";
import { type FriendProgressSummary, hasFriendLeft, summarizeFriendProgress } from "../relay-progress";
import { roomTexts, friendStatusTexts as texts } from "../room-texts";
import { formatScoreSummary } from "../score-summary";
import { FriendStrip } from "./friend-strip";
import { useHubGameSession } from "./use-hub-game-session";

/** The headline, and the small line under it. */
function describe(progress: FriendProgressSummary, friend: string, locale: DesktopLocale): [string, string] {
  const { ended, phase, outcome, score, elapsedSeconds: seconds } = progress;
  // An end without a readable outcome still counts as finished and gets the neutral text.
  if (ended || phase === "completed")
    return [translate(locale, texts[outcome ?? "finished"], { friend }), formatScoreSummary(score, locale)];
  if (phase !== "playing") return [translate(locale, texts.notStarted, { friend }), ""];
  // Only null leaves the time out, so a copy that has just begun shows 0 seconds.
  return [
    translate(locale, texts.playing, { friend }),
    seconds === null ? "" : translate(locale, texts.elapsed, { seconds }),
  ];
}

/** The strip that tells how the friend's copy of the game is going. */
export function HubFriendCoplayStatus({ match: { sessionId, gameType, contact } }: { match: HubFriendMatch }) {
  const { locale } = useDesktopI18n();
  const { events, viewerMembershipId, error } = useHubGameSession(sessionId, gameType).view;
  const progress = summarizeFriendProgress(events, gameType, viewerMembershipId);
  const friend = contact.displayName;
  // A result outranks a leave: a friend who finishes and then goes is still shown with their
  // outcome. One who leaves without a result is shown as gone.
  const isGone = progress.phase !== "completed" && hasFriendLeft(events, gameType, viewerMembershipId);
  const [news, detail] = error
    ? [texts.unavailable[locale], ""]
    : isGone
      ? [translate(locale, roomTexts.friendLeftGame, { friend }), ""]
      : describe(progress, friend, locale);
  return (
    <FriendStrip
      title={texts.note[locale]}
      data-cloth={progress.phase === "completed" ? "honey" : "teal"}
      data-testid="hub-friend-coplay-status"
    >
      <strong>{news}</strong>
      {detail && ` · ${detail}`}
    </FriendStrip>
  );
}
