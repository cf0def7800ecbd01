// The three ways in which a game's screen is run: alone, as a relayed copy, and on a board shared with a friend.
import { type ComponentType, type ReactNode, Suspense, useEffect, useState } from "react";
import { hubChannels } from "../../../hub/channels";
import { translate } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { displayClock } from "../../../shell/window/display-clock";
import { RouteLoadingIndicator } from "../../../ui/route-loading-indicator";
import type { DesktopGameProps, GameSettlement } from "../../kit/game-props";
import frame from "../../kit/window/game-frame.module.css";
import { type HostControls, HostControlsContext } from "../../kit/window/host-controls";
import { gameLoadingLabel } from "../game-titles";
import { gameHostTexts } from "../host-texts";
import type { HubFriendMatch } from "../hub/friend-match";
import { hasFriendCome, hasFriendLeft } from "../hub/relay-progress";
import { RelayReporter } from "../hub/relay-reporter";
import { roomTexts } from "../hub/room-texts";
import { HubFriendCoplayStatus } from "../hub/window/coplay-status";
import { FriendStrip } from "../hub/window/friend-strip";
import { useHubGameSession } from "../hub/window/use-hub-game-session";
import { useOverdue } from "../hub/window/use-overdue";
import { WithoutFriend } from "../hub/window/without-friend";
import { FollowFriend } from "../lobby/window/follow-friend";
import { RematchButton } from "../lobby/window/rematch-button";
import { type GameSession, primaryAvatarImage } from "../session/game-session";
import { useGameListing } from "./game-listing";
import styles from "./host.module.css";
import { DifficultyBadge, LeaveButton } from "./host-controls";
import type { HubFriendGameProps } from "./screen-loaders";
import { type LeavingOptions, useLeaving } from "./use-leaving";

/**
 * Generic in the screen's props, because a shared board's screen takes other props than one that
 * is played locally.
 */
interface RunningGameProps<ScreenProps> {
  session: GameSession;
  Game: ComponentType<ScreenProps>;
  onExit(): void;
  onSettlement(settlement: GameSettlement): void;
}

/**
 * The children are a function because `askToLeave` comes into being only inside `HostedGame`, and
 * a game may need it for an exit of its own.
 */
interface HostedGameProps extends Pick<HostControls, "badge" | "strip" | "onSettlement" | "onOver">, LeavingOptions {
  session: GameSession;
  children(askToLeave: () => void): ReactNode;
}

/** Shows the empty board until the game's code is there, and gives the game's frame the host's controls. */
function HostedGame({
  session: { type },
  asksAfterMatch,
  isMatchKept,
  onExit,
  children,
  ...controls
}: HostedGameProps) {
  const { locale } = useDesktopI18n();
  const { cloth } = useGameListing().poster;
  // `match` goes on to the game's frame through the context, while `askToLeave` serves both the
  // leave button and the children.
  const { match, askToLeave } = useLeaving(type, { asksAfterMatch, isMatchKept, onExit });
  const emptyBoard = (
    <div className={frame.board} data-cloth={cloth} data-runtime-i18n-ignore="true">
      <RouteLoadingIndicator label={gameLoadingLabel(type, gameHostTexts.loadingGame)[locale]} />
    </div>
  );
  // The provider stands outside the suspense boundary, so the controls are in place as soon as the
  // loaded game renders. `match` and `exit` come after the spread and therefore win over anything
  // of the same name in `controls`.
  return (
    <HostControlsContext value={{ ...controls, match, exit: <LeaveButton onLeave={askToLeave} /> }}>
      <Suspense fallback={emptyBoard}>
        <div className={styles.game} data-testid="desktop-game">
          {children(askToLeave)}
        </div>
      </Suspense>
    </HostControlsContext>
  );
}

interface LocalGameProps extends RunningGameProps<DesktopGameProps>, Pick<HostControls, "strip" | "onOver"> {
  desktop: boolean;
}

/**
 * The rest, `controls`, carries the strip, `onOver` and `onSettlement` on to the frame. The game
 * itself gets the plain `onExit`, which leaves without a question; only the frame's leave button
 * goes through `askToLeave`.
 */
export function LocalGame({ session, Game, desktop, onExit, ...controls }: LocalGameProps) {
  const { participants, seed, aiDifficulty } = session;
  const badge = <DifficultyBadge difficulty={aiDifficulty} />;
  return (
    <HostedGame {...controls} session={session} badge={badge} onExit={onExit}>
      {() => (
        <Game
          participants={participants}
          sessionSeed={seed}
          aiDifficulty={aiDifficulty}
          desktop={desktop}
          characterImageSrc={primaryAvatarImage(session)}
          onExit={onExit}
        />
      )}
    </HostedGame>
  );
}

/**
 * Plays a local copy of the game while a reporter tells the hub about it. The reporter is created
 * once, for the match of the first render, and lives as long as the component.
 */
export function RelayGame({ match, onSettlement, ...local }: LocalGameProps & { match: HubFriendMatch }) {
  const [reporter] = useState(() => new RelayReporter(bridgeFor(hubChannels), match, displayClock));
  // Starting belongs in the effect and not in the initializer above, so that each start is paired
  // with a stop when the component goes.
  useEffect(() => {
    reporter.start();
    return () => reporter.stop();
  }, [reporter]);

  // The hub's reporter gets the settlement just as the game gave it. The copy for the host has its
  // mode replaced by "hub-friend-relay", which works because `mode` follows the spread.
  function settle(settlement: GameSettlement) {
    reporter.finish(settlement);
    onSettlement({ ...settlement, mode: "hub-friend-relay" });
  }
  return <LocalGame {...local} strip={<HubFriendCoplayStatus match={match} />} onSettlement={settle} />;
}

/**
 * `onOver` goes to the rematch button here and not into the frame's controls, as it does in a
 * local game.
 */
interface SharedBoardGameProps extends RunningGameProps<HubFriendGameProps> {
  match: HubFriendMatch;
  onPlayAlone(): void;
  onRematch(match: HubFriendMatch): void;
  onOver(isOver: boolean): void;
}

/** Give it the hub session's id as its key. */
export function SharedBoardGame({
  session,
  Game,
  match,
  onPlayAlone,
  onExit,
  onRematch,
  onOver,
  onSettlement,
}: SharedBoardGameProps) {
  const { locale } = useDesktopI18n();
  const { gameType, contact } = match;
  // The hub's session is read once, here, and the same object is passed to the game, so the strip
  // and the board judge by one view.
  const hub = useHubGameSession(match.sessionId, gameType);
  const { session: hubSession, events, viewerMembershipId } = hub.view;
  const isFriendGone = hasFriendLeft(events, gameType, viewerMembershipId);
  // A match that the hub runs can be begun without the friend.
  const isKept = match.authority === "server_authoritative";
  // False also while there is no hub session yet, so neither kind of waiting counts before the
  // match is active.
  const isActive = hubSession?.state === "active";
  const isFriendAbsent = isActive && !hasFriendCome(events, gameType, viewerMembershipId);
  // In a match that the hub runs the argument stays false: a friend who hasn't come is then no
  // reason for a notice.
  const isMissing = useOverdue(isFriendAbsent && !isKept);
  // Set by the game through `onAwaitFriend`, since only the game knows when it is the friend's
  // move that it waits for.
  const [isFriendAwaited, setFriendAwaited] = useState(false);
  const isSilent = useOverdue(isActive && isFriendAwaited);
  const friend = contact.displayName;
  // A friend who has left comes before one who is merely missing: if both hold, only the leaving
  // is told. With neither, `news` is false and no strip is shown.
  const news = isFriendGone ? roomTexts.friendLeftGame : (isMissing || isSilent) && roomTexts.friendMissing;
  const strip = news && (
    <div className={styles.news} data-runtime-i18n-ignore="true">
      <FriendStrip>{translate(locale, news, { friend })}</FriendStrip>
      <WithoutFriend friend={contact} size="small" onPlayAlone={onPlayAlone} />
    </div>
  );
  // No badge is passed, as no AI plays here. `asksAfterMatch` holds only until the friend has
  // left. `FollowFriend` hears of the waiting at once, without the delay that the strip observes.
  // Gomoku gets the bare `onExit`, every other game `askToLeave`.
  return (
    <HostedGame
      session={session}
      strip={strip}
      onExit={onExit}
      onSettlement={onSettlement}
      asksAfterMatch={!isFriendGone}
      isMatchKept={isKept}
    >
      {(askToLeave) => (
        <>
          <FollowFriend match={match} isWaiting={isFriendAbsent || isFriendAwaited} onMatch={onRematch} />
          <Game
            sessionId={match.sessionId}
            hub={hub}
            friendName={friend}
            hasFriendLeft={isFriendGone}
            onAwaitFriend={setFriendAwaited}
            participants={session.participants}
            guideSession={session}
            rematch={<RematchButton match={match} onMatch={onRematch} onOver={onOver} />}
            onExit={session.type === "gomoku" ? onExit : askToLeave}
          />
        </>
      )}
    </HostedGame>
  );
}
