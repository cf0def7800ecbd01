/*
 * Shows the play guide as a modal dialog and leads the player on to the game or back out. The
 * game's listing gives the entry, the figures and the AI's role, and the session gives the mode
 * and the difficulty; `buildGameGuide` words them, and the page shows the goal, the steps and the
 * quick keys, with the rest folded away. One key handler ends in the same `onStart` and `onExit`
 * as the two buttons.
 */
import { type KeyboardEvent, useLayoutEffect, useRef } from "react";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import { showModal } from "../../../../ui/show-modal";
import { KeyCap } from "../../../kit/window/frame/key-hints";
import { gameHostTexts } from "../../host-texts";
import type { GameAiRole } from "../../session/ai-role";
import type { GameSession } from "../../session/game-session";
import { BoardPage } from "../../window/board-page";
import { useGameListing } from "../../window/game-listing";
import { DifficultyBadge } from "../../window/host-controls";
import { buildGameGuide } from "../build-guide";
import type { GameGuideEntry } from "../guide-entry";
import { GAME_GUIDE_LABELS, HOW_TO_PLAY_MESSAGES } from "../guide-texts";
import styles from "./guide.module.css";
import { KeyRows } from "./key-rows";

/**
 * What counts as a control, both for the Tab loop and for deciding whose Enter it is. A new kind
 * of control in the dialog, such as a link, must be added here.
 */
const CONTROLS = "button, select, summary";

/**
 * Read in solo games alone. Three roles share the sentence about a rival that plays its turns.
 */
const AI_SEAT_LABELS: Record<GameAiRole, keyof typeof GAME_GUIDE_LABELS> = {
  opponent: "aiAutomatic",
  stranger: "aiAutomatic",
  challenger: "aiAutomatic",
  partner: "aiCoopAutomatic",
  pressure: "aiChallengeAutomatic",
};

/** Keeps Tab within the dialog. Otherwise the focus would leave the page after the last button. */
function wrapFocus(event: KeyboardEvent<HTMLElement>): void {
  const controls = [...event.currentTarget.querySelectorAll<HTMLElement>(CONTROLS)];
  // With the controls A, B, C, Tab is caught on C and goes to A. Shift+Tab turns the list into C,
  // B, A, so it is caught on A and goes to C. Elsewhere the browser moves the focus.
  if (event.shiftKey) controls.reverse();
  if (event.target !== controls.at(-1)) return;
  event.preventDefault();
  controls[0]?.focus();
}

interface GameGuideProps {
  session: GameSession;
  /** For a game that is played otherwise with a friend. */
  friendGuide?: GameGuideEntry;
  onStart(): void;
  onExit(): void;
}

/** How to win, three steps, and the keys. It covers the board and keeps every key press from the game and the host. */
export function GameGuide({ session, friendGuide, onStart, onExit }: GameGuideProps) {
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(GAME_GUIDE_LABELS);
  const { guide: ownGuide, figures, aiRole } = useGameListing();
  // A friend's guide replaces the game's own as a whole, but the figures still come from the
  // listing, for the session's difficulty.
  const guide = buildGameGuide(friendGuide ?? ownGuide, locale, figures?.(session.aiDifficulty));
  const isSolo = session.mode === "solo";
  const dialog = useRef<HTMLDialogElement>(null);
  const startButton = useRef<HTMLButtonElement>(null);

  // The dialog must open first, since nothing in a closed one can take the focus. With the start
  // button focused, a fresh Enter starts the game.
  useLayoutEffect(() => {
    const element = dialog.current;
    showModal(element);
    startButton.current?.focus();
    // Closing gives the focus back to where it was.
    return () => element?.close();
  }, []);

  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    event.stopPropagation();
    // While an input method is composing, Enter and Escape belong to it.
    if (event.nativeEvent.isComposing) return;
    if (event.code === "Tab") return wrapFocus(event);
    const isOnControl = (event.target as Element).closest(CONTROLS) !== null;
    // A held Enter may be the one that pressed the lobby's start button.
    const isOwnEnter = event.code === "Enter" && (event.repeat || !isOnControl);
    // A fresh Enter on a control is left to the browser, so on the back button it leaves and
    // doesn't start the game.
    if (event.code !== "Escape" && !isOwnEnter) return;
    // Held keys are stopped too: a repeated Enter would click the focused start button. For Escape
    // this keeps the browser from closing the dialog itself, so that `onExit` decides.
    event.preventDefault();
    if (!event.repeat) (isOwnEnter ? onStart : onExit)();
  }

  return (
    <dialog
      ref={dialog}
      aria-label={HOW_TO_PLAY_MESSAGES.instructions[locale]}
      className={styles.dialog}
      onKeyDown={onKeyDown}
    >
      <BoardPage
        session={session}
        eyebrow={guide.kicker}
        title={HOW_TO_PLAY_MESSAGES.instructions[locale]}
        data-testid="game-guide"
        footer={
          <>
            <Button size="small" onClick={onExit}>
              {gameHostTexts.back[locale]}
            </Button>
            <Button
              ref={startButton}
              tone="primary"
              className={styles.start}
              data-testid="game-guide-start"
              onClick={onStart}
            >
              {words.start}{" "}
              <span aria-hidden>
                <KeyCap>Enter</KeyCap>
              </span>
            </Button>
          </>
        }
      >
        <Card cloth="honey" className={styles.goal}>
          <h2>{words.winTitle}</h2>
          {isSolo && <DifficultyBadge difficulty={session.aiDifficulty} />}
          <p>{guide.goal}</p>
        </Card>
        <ol aria-label={words.stepsLabel} className={styles.steps}>
          {guide.steps.map(({ label, detail }) => (
            <li key={label} data-cloth="cream">
              <strong>{label}</strong>
              {detail}
            </li>
          ))}
        </ol>
        <section className={styles.controls}>
          <h2>
            {words.playerControls} <small>{guide.roles[0]}</small>
          </h2>
          <KeyRows bindings={guide.bindings.filter(({ isQuick }) => isQuick)} />
        </section>
        <details
          className={styles.more}
          onToggle={({ currentTarget }) => currentTarget.scrollIntoView({ block: "nearest" })}
        >
          <summary>{words.more}</summary>
          <Card cloth="teal">
            <h2>{words.tip}</h2>
            <p>{guide.tip}</p>
            <h2>{guide.roles[0]}</h2>
            <KeyRows bindings={guide.bindings} />
            <h2>{guide.roles[1]}</h2>
            <p>{isSolo ? words[AI_SEAT_LABELS[aiRole]] : words.remoteControl}</p>
            <h2>{words.utilities}</h2>
            <KeyRows bindings={guide.utilities} />
          </Card>
        </details>
      </BoardPage>
    </dialog>
  );
}
