/*
 * Shows a hub gomoku match on the same table, board and figures that the tabletop game uses.
 * useHubGomoku supplies the view and the match; this component turns seats into the sides "player"
 * and "pet", which the shared parts understand, and passes a chosen cell back to the match. A
 * stone thus appears when the match reports a new view, not at the click. The outcome, once there,
 * replaces the hints with a result, ends the turn display and silences notices.
 */
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { FriendNotice } from "../../../host/window/friend-notice";
import type { HubFriendGameProps } from "../../../host/window/screen-loaders";
import { GameFrame, ScoreSlot } from "../../../kit/window/game-frame";
import { useCompanionHead } from "../../../kit/window/use-companion-head";
import { createGomokuBoard } from "../../../tabletop/gomoku/gomoku-board";
import { GOMOKU_TEXTS } from "../../../tabletop/gomoku/gomoku-texts";
import { GomokuBoard } from "../../../tabletop/gomoku/window/gomoku-board";
import table from "../../../tabletop/gomoku/window/gomoku-game.module.css";
import { StoneCount } from "../../../tabletop/gomoku/window/stone-count";
import { resultFor } from "../../../tabletop/star-duel";
import { TABLETOP_FX } from "../../../tabletop/tabletop-art";
import { TabletopCelebration } from "../../../tabletop/window/celebration";
import { PlayerFigure, portraitsOf } from "../../../tabletop/window/players";
import { TabletopStage } from "../../../tabletop/window/tabletop-stage";
import { WaitingCard } from "../../window/waiting-card";
import { HUB_GOMOKU_TEXTS } from "../hub-gomoku-texts";
import { boardSeenFrom, describeGomokuStatus, isGomokuTurnOf } from "../match-view";
import { useHubGomoku } from "./use-hub-gomoku";

const SHEETS = [TABLETOP_FX.gomokuStones, TABLETOP_FX.gomokuButtonDrop, TABLETOP_FX.celebrationBurst];
/**
 * Module-wide and made without a companion; the component copies it before putting in the user's
 * portrait.
 */
const DOLLS = portraitsOf(null);

/** Gomoku with a friend. The user plays with the companion's face; the cool doll stands for the friend. */
export function HubGomokuGame(props: HubFriendGameProps) {
  const { friendName, hasFriendLeft, participants, rematch, onExit } = props;
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(HUB_GOMOKU_TEXTS);
  const keys = useLocalizedMessages(GOMOKU_TEXTS);
  // The outcome comes from the snapshot, not from the status, so a result stays on screen when a
  // later poll fails.
  const { view, match, outcome, settlement, audio, retry } = useHubGomoku(props);
  const { status, snapshot, seat, notice } = view;
  // Until the first snapshot a new, empty board lies under the waiting card, so the layout is the
  // same before and after.
  const board = snapshot ? boardSeenFrom(seat, snapshot) : createGomokuBoard();
  // The first participant is taken as the user. The doll's player picture is the fallback for a
  // character without an image.
  const portraits = { ...DOLLS, player: participants[0].character.imageSrc ?? DOLLS.player };
  const head = useCompanionHead(portraits.player);
  // Undefined before the first snapshot and after the end, so neither score slot is lit then. For
  // a user in seat "guest", a turnSeatId of "host" gives "pet". Unlike canPlace below, it ignores
  // a move being submitted, so the user's slot stays lit until the hub has answered.
  const turn = snapshot?.turnSeatId && !outcome ? (snapshot.turnSeatId === seat ? "player" : "pet") : undefined;
  // The description has a text for each language with {friend} left open. The filled line serves
  // twice, as the stage's status and as the title of the result.
  const statusLine = formatMessage(describeGomokuStatus(view)[locale], { friend: friendName });
  // The buttons of the result, which is drawn only when there is an outcome; the rematch element
  // comes ready-made from the host screen.
  const wayOn = (
    <>
      {rematch}
      <Button onClick={onExit}>{words.exit}</Button>
    </>
  );

  // The board goes through three phases: "paused" without a snapshot, "playing" with one, and
  // "over" once there is an outcome. The table is inert in the first, so neither pointer nor
  // keyboard reaches it under the waiting card. That card says that the friend is awaited only if
  // the seat is known; without a seat the match is still being read. A notice is held back after
  // the end or when the friend has left, and it offers another sync only for the status "error",
  // since a refused or failed move can simply be tried again on the board.
  return (
    <div data-runtime-i18n-ignore="true" data-hub-match-status={status}>
      <GameFrame
        game="gomoku"
        cloth="scarf"
        status={
          <>
            <ScoreSlot
              cloth="honey"
              label={words.you}
              value={<StoneCount board={board} side="player" />}
              active={turn === "player"}
            />
            <ScoreSlot
              cloth="teal"
              label={friendName}
              value={<StoneCount board={board} side="pet" />}
              active={turn === "pet"}
            />
          </>
        }
        hints={
          outcome
            ? []
            : [
                { keys: ["←↑↓→"], label: keys.move },
                { keys: ["Enter"], label: keys.place },
                { label: words.checkedByHub },
              ]
        }
        audio={audio}
        portrait={portraits.player}
        settlement={settlement}
        result={outcome && { title: statusLine, player: portraits.player, actions: wayOn, compact: true }}
      >
        <TabletopStage
          game="gomoku"
          sheets={SHEETS}
          roundLabel={words.title}
          status={statusLine}
          isOver={Boolean(outcome)}
        >
          <div className={table.table} data-turn={turn} data-outcome={outcome ?? "playing"} inert={!snapshot}>
            <GomokuBoard
              board={board}
              heads={{ ...portraits, player: head }}
              lastMove={snapshot?.moves.at(-1) ?? null}
              winningLine={snapshot?.winningLine ?? []}
              canPlace={isGomokuTurnOf(view)}
              phase={outcome ? "over" : snapshot ? "playing" : "paused"}
              onPlace={(cell) => void match.placeGomokuStone(cell)}
            />
            {outcome === "win" && <TabletopCelebration kind="match" paused={false} className={table.celebration} />}
          </div>
          <PlayerFigure
            isCompanion={false}
            src={portraits.pet}
            mood={turn === "pet" ? "thinking" : resultFor("pet", outcome)}
            className={table.companion}
          />
          {!snapshot && (
            <WaitingCard
              emblem={<img src={portraits.pet} alt="" />}
              title={status === "waiting" && seat ? words.awaitingFriend : words.reading}
            >
              <p>{words.carriedByHub}</p>
            </WaitingCard>
          )}
        </TabletopStage>
      </GameFrame>
      {notice && !outcome && !hasFriendLeft && (
        <FriendNotice
          alert={status === "error"}
          actions={
            status === "error" && (
              <Button size="small" onClick={retry}>
                {words.syncAgain}
              </Button>
            )
          }
        >
          {notice[locale]}
        </FriendNotice>
      )}
    </div>
  );
}
