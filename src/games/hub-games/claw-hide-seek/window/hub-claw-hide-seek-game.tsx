/*
 * Puts the game on the screen of either friend. `useHideSeek` supplies the room and its view, and
 * `roundPhase` derives from the view where the round stands. From these the component picks the
 * guide, the seeker's running claw game, or a still cabinet with a panel for the role. What a
 * player does goes to the room, and the screen changes when a new view comes back. Notices about
 * the connection and the round lie beside the game, but not beside the guide.
 */
import { useState } from "react";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { CABINET_SIZE, CHUTE_BOX } from "../../../claw/cabinet-layout";
import { CLAW_SPRITES } from "../../../claw/claw-art";
import { ClawGame } from "../../../claw/window/claw-game";
import { HOW_TO_PLAY_MESSAGES } from "../../../host/guide/guide-texts";
import { GameGuide } from "../../../host/guide/window/game-guide";
import { FriendNotice } from "../../../host/window/friend-notice";
import type { HubFriendGameProps } from "../../../host/window/screen-loaders";
import { FittedStage } from "../../../kit/window/fitted-stage";
import { GameFrame, ScoreSlot } from "../../../kit/window/game-frame";
import { WaitingCard } from "../../window/waiting-card";
import { CLAW_HIDE_SEEK_GUIDE } from "../claw-hide-seek-guide-texts";
import { HIDE_SEEK_TEXTS } from "../hide-seek-texts";
import type { HideTimeLimit } from "../messages";
import { roundPhase } from "../room-view";
import styles from "./hide-seek.module.css";
import { HiderPanel } from "./hider-panel";
import { SeekerPanel } from "./seeker-panel";
import { ToyChoice } from "./toy-choice";
import { useHideSeek } from "./use-hide-seek";
import { useRoundResult } from "./use-round-result";

/**
 * Cabinet lengths are scaled in CSS, so the picture stays in place when `--unit` changes.
 */
const inUnits = (length: number) => `calc(${length} * var(--unit))`;
/**
 * Leaves 8 units on either side of the chute: a box from 100 to 160 would be drawn from 92 to 168.
 */
const CHUTE_PLACE = {
  left: inUnits(CHUTE_BOX.x - 8),
  top: inUnits(CHUTE_BOX.y - 8),
  width: inUnits(CHUTE_BOX.width + 16),
};

type HideSeek = ReturnType<typeof useHideSeek>;

function RoomNotice({ game: { room, view, alert, isAwaited, hubError, retry } }: { game: HideSeek }) {
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(HIDE_SEEK_TEXTS);
  const button = (label: string, onClick: () => void) => (
    <Button size="small" onClick={onClick}>
      {label}
    </Button>
  );
  // An alert goes before all other notices. Without a room it shows only if the hub itself failed,
  // as the panel already says that the game is connecting.
  if (alert && (room || hubError)) {
    const askRestart = () => void room?.requestRestart();
    // A false reveal stays until the round is given up, so a retry would lead nowhere; the way on
    // is to ask for a new round.
    const wayOn = view.falseReveal
      ? button(view.restartRequested ? words.askedAgain : words.askRestart, askRestart)
      : button(words.retry, retry);
    return (
      <FriendNotice alert={!isAwaited} actions={wayOn}>
        {alert[locale]}
      </FriendNotice>
    );
  }
  // What follows concerns only a seeker whose claw runs on this screen and whose round is
  // undecided.
  if (!view.localStart || view.result) return null;
  if (view.timeIsUp) return <FriendNotice actions={button(words.syncResult, retry)}>{words.checking}</FriendNotice>;
  return view.restartRequested && <FriendNotice isAbovePlay>{words.restartAsked}</FriendNotice>;
}

function RoomPanel({ game: { room, view, role, isHeld } }: { game: HideSeek }) {
  const words = useLocalizedMessages(HIDE_SEEK_TEXTS);
  // Kept here so that the choice doesn't vanish with `ToyChoice` when a round begins. Opening the
  // guide removes this panel too, and the limit is then 45 s again.
  const [timeLimitMs, setTimeLimitMs] = useState<HideTimeLimit>(45_000);
  const { round } = view;
  if (!room) return <WaitingCard title={words.connecting} />;
  // The frame's result card takes over from the panel.
  if (view.result) return null;
  if (round && role === "hider") return <HiderPanel room={room} view={view} round={round} />;
  // Also reached when the search has begun but its claw doesn't run on this screen.
  if (round) return <SeekerPanel room={room} view={view} round={round} blocked={isHeld} />;
  if (role === "hider") {
    // The toy's id means something only in the cabinet of its seed, so the two travel together.
    const hide = (seed: number, toyId: string) => void room.hide(seed, timeLimitMs, toyId);
    return (
      <ToyChoice
        timeLimitMs={timeLimitMs}
        busy={view.busy}
        blocked={isHeld}
        onTimeLimit={setTimeLimitMs}
        onHide={hide}
      />
    );
  }
  return (
    <WaitingCard title={words.awaitingHider}>
      <p>{words.awaitingHiderNote}</p>
    </WaitingCard>
  );
}

/** One friend secretly picks a toy of the cabinet; the other has to bring that very toy to the chute in time. */
export function HubClawHideSeekGame(props: HubFriendGameProps) {
  const { friendName, participants, guideSession, onExit } = props;
  const words = useLocalizedMessages(HIDE_SEEK_TEXTS);
  const { instructions } = useLocalizedMessages(HOW_TO_PLAY_MESSAGES);
  const game = useHideSeek(props);
  const { room, view, role } = game;
  const { round, result } = view;
  const phase = roundPhase(view);
  const resultCard = useRoundResult(room, view, role);
  const hasGuide = room !== null && (phase === "hiding" || phase === "ready");
  const [isGuideOpen, setGuideOpen] = useState(true);
  // Closes the guide for good once play is under way; otherwise it would pop up again when the
  // next round is being hidden. Setting state while rendering is fine here because the condition
  // is false on the next pass. While there is no room yet, the guide stays due.
  if (isGuideOpen && room && !hasGuide) setGuideOpen(false);

  if (isGuideOpen && hasGuide) {
    return (
      <GameGuide
        session={guideSession}
        friendGuide={CLAW_HIDE_SEEK_GUIDE[role]}
        onStart={() => setGuideOpen(false)}
        onExit={onExit}
      />
    );
  }
  // The live claw game gives way to the frame as soon as there is a result. Its key is the round's
  // id, so a new round starts with a fresh game and none of the old state.
  return (
    <div data-role={role} data-round-phase={phase} data-winner={result ? (result.wonBySeeker ? "B" : "A") : undefined}>
      {room && round && view.localStart && !result ? (
        <ClawGame
          key={round.roundId}
          participants={participants}
          sessionSeed={round.seed}
          challenge={{
            timeLimitMs: round.timeLimitMs,
            locked: game.isHeld,
            pauseRequest: view.pauseRequest,
            onStateChange: (state) => room.onClawState(state),
            onGameEvent: (event) => room.onClawEvent(event),
            // The seeker can't restart alone: a round begins with the hider's offer, so this only
            // asks for one.
            onRestart: () => void room.requestRestart(),
            restartLabel: words.askRestart,
          }}
        />
      ) : (
        <div data-runtime-i18n-ignore="true">
          <GameFrame
            game="claw"
            status={
              <>
                {room && <ScoreSlot cloth="honey" label={null} value={words[role]} />}
                <ScoreSlot label={role === "hider" ? "B" : "A"} value={friendName} />
              </>
            }
            audio={game.audio}
            portrait={participants[0].character.imageSrc}
            settlement={game.settlement}
            result={view.isPast ? null : resultCard}
          >
            <FittedStage {...CABINET_SIZE}>
              <img className={styles.cabinet} src={CLAW_SPRITES.cabinet.src} alt="" />
              <img className={styles.chute} style={CHUTE_PLACE} src={CLAW_SPRITES.chute.src} alt="" />
              <p className={styles.sign}>{words.caption}</p>
              <RoomPanel game={game} />
              {hasGuide && (
                <Button size="small" className={styles.guide} onClick={() => setGuideOpen(true)}>
                  {instructions}
                </Button>
              )}
            </FittedStage>
          </GameFrame>
        </div>
      )}
      <div data-runtime-i18n-ignore="true">{!props.hasFriendLeft && <RoomNotice game={game} />}</div>
    </div>
  );
}
