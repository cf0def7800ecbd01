/*
 * Takes a player from the lobby, through the guide or a friend's room, into a running game and out
 * again. A single `stage` value decides which screen is shown and, together with the entered
 * session, which session that screen gets. Screens never switch by themselves: they call back, and
 * the host sets the next stage. On the desktop it also reports over the bridge which match is on
 * the board, and settlements go up to the owner as records.
 */
import { useEffect, useEffectEvent, useMemo, useState } from "react";
import { hubChannels } from "../../../hub/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import type { GameSettlement } from "../../kit/game-props";
import { gameChannels } from "../channels";
import { GameGuide } from "../guide/window/game-guide";
import { type HostStage, sessionAt, stageOfMatch } from "../host-stage";
import { type HubFriendMatch, isRelayed } from "../hub/friend-match";
import { HubFriendCoplayRoom } from "../hub/window/coplay-room";
import { GameModeLobby } from "../lobby/window/game-mode-lobby";
import type { AiDifficultyId } from "../session/ai-difficulty";
import type { GameSession } from "../session/game-session";
import { createGameSettlementRecord, type GameSettlementRecord } from "../settlement";
import { type GameListing, GameListingContext } from "./game-listing";
import styles from "./host.module.css";
import { LocalGame, RelayGame, SharedBoardGame } from "./running-games";
import { lazyGameScreen } from "./screen-loaders";
import { hasSeenGuide, markGuideSeen, storedDifficulty } from "./stored-choices";
import { UnavailablePage } from "./unavailable-page";

interface DesktopGameHostProps {
  session: GameSession;
  listing: GameListing;
  /** Whether the host fills the pet window, and not an ordinary one. */
  desktop: boolean;
  onExit(): void;
  onSettlement?(record: GameSettlementRecord): void;
}

/** Runs one game from the first choice to the exit. Give it the session's id and the hub's as its key. */
export function DesktopGameHost({ session: entered, listing, desktop, onExit, onSettlement }: DesktopGameHostProps) {
  const { type } = entered;
  const [stage, setStage] = useState<HostStage>({ name: "lobby" });
  // The lazy component is made once and kept in state. Made anew on each render, it would be a new
  // component type to React, which would unmount the running game and lose its state.
  const [Game] = useState(() => lazyGameScreen(listing.loadScreen));
  const [FriendGame] = useState(() => listing.loadFriendScreen && lazyGameScreen(listing.loadFriendScreen));
  const session = useMemo(() => sessionAt(stage, entered), [stage, entered]);
  // Only the id, a plain string, goes into the effect below, so a new match object with the same
  // id doesn't report again.
  const match = "match" in stage ? stage.match.sessionId : null;
  const isChosen = stage.name !== "lobby";
  const [isOver, setOver] = useState(false);
  // Silent in the lobby and off the desktop. Once a game is chosen it reports the match's id, or
  // null when there is no friend's match; when `isOver` turns true it offers a rematch instead.
  useEffect(() => {
    if (!desktop || !isChosen) return;
    const bridge = bridgeFor(gameChannels);
    if (isOver) bridge.offerRematch();
    else bridge.reportMatchOnBoard(match);
  }, [desktop, isChosen, isOver, match]);
  // After another game, the match for which the board was opened may be chosen again. Any other has a key of its own.
  const goToLobby = useEffectEvent(() => {
    // The last of several clicks may come when a game has just been chosen.
    if (!isOver) return;
    // `isOver` outlives the stage, so both are reset together. Left true, it would make the next
    // chosen game offer a rematch at once instead of reporting its match.
    setStage({ name: "lobby" });
    setOver(false);
  });
  // What `onJoinFriend` returns becomes the effect's cleanup. The empty list is enough, because an
  // effect event reads the latest `isOver`.
  useEffect(() => bridgeFor(gameChannels).onJoinFriend(goToLobby), []);
  // The record is made from the entered session, not from the one derived for the stage. A fresh
  // UUID for each call keeps the results of several matches in one session apart. Without
  // `onSettlement` no record is built at all.
  const report = (settlement: GameSettlement) =>
    onSettlement?.(createGameSettlementRecord(entered, settlement, crypto.randomUUID(), Date.now()));

  const enterMatch = (match: HubFriendMatch) => setStage(stageOfMatch(match));

  // The difficulty travels with the guide stage, so the guide's start button needs to change only
  // the stage's name.
  const playSolo = (difficulty: AiDifficultyId) =>
    setStage({ name: hasSeenGuide(type) ? "solo" : "guide", difficulty });

  function leaveFriend() {
    // A match that the hub runs stays there to come back to: whoever gives it up resigns.
    if ("match" in stage && stage.match.authority === "session_relay") {
      // Nothing waits for the answer: the exit or the solo game follows at once, and a refusal is
      // dropped.
      const { sessionId, gameType: gameId } = stage.match;
      // The hub refuses it while the invitation is open.
      bridgeFor(hubChannels)
        .sendHubCompanionCommand({ sessionId, command: { type: "game.leave", gameId } })
        .catch(() => {});
    }
  }
  function leave() {
    leaveFriend();
    onExit();
  }
  function playAlone() {
    leaveFriend();
    playSolo(storedDifficulty(type));
  }

  function screen() {
    // Screens get `leave` and not the bare `onExit`, so that going out of a relayed match also
    // resigns it.
    const page = { session, onExit: leave };
    switch (stage.name) {
      case "lobby":
        return <GameModeLobby {...page} onPlayAi={playSolo} onStartHubFriendMatch={enterMatch} />;
      case "guide": {
        const start = () => {
          markGuideSeen(type);
          setStage({ ...stage, name: "solo" });
        };
        return <GameGuide {...page} onStart={start} />;
      }
      case "room":
        // The key gives each match a room of its own: another match starts with fresh state.
        // Launching keeps the match in the stage and changes only the name.
        return (
          <HubFriendCoplayRoom
            {...page}
            key={stage.match.sessionId}
            match={stage.match}
            onMatch={enterMatch}
            onOver={setOver}
            onPlayAlone={playAlone}
            onLaunch={() => setStage({ ...stage, name: isRelayed(stage.match) ? "relay" : "shared-board" })}
          />
        );
      case "shared-board":
        if (!FriendGame) return <UnavailablePage {...page} />;
        return (
          <SharedBoardGame
            {...page}
            key={stage.match.sessionId}
            Game={FriendGame}
            match={stage.match}
            onPlayAlone={playAlone}
            onRematch={enterMatch}
            onOver={setOver}
            onSettlement={report}
          />
        );
      default: {
        // Solo and relayed play share the same screen and props; a relayed game only needs its
        // match on top.
        const local = { ...page, Game, desktop, onSettlement: report, onOver: setOver };
        return stage.name === "relay" ? <RelayGame {...local} match={stage.match} /> : <LocalGame {...local} />;
      }
    }
  }

  return (
    <div
      className={styles.host}
      data-testid="desktop-game-host"
      data-game-type={type}
      data-game-session={session.sessionId}
      data-game-mode={session.mode}
      data-ai-difficulty={session.aiDifficulty}
      data-player-count={session.participants.length}
      data-desktop-surface={desktop}
    >
      <GameListingContext value={listing}>{screen()}</GameListingContext>
    </div>
  );
}
