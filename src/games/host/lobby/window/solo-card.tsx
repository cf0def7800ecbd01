/*
 * Shows the difficulties as a radio group inside a form and starts the game with the chosen one.
 * The game's listing gives the AI's role, which picks the title, the copy and the kind of
 * explanation. The stars count the place in AI_DIFFICULTY_IDS, the first id having one, so that
 * list has to run from easy to hard.
 */
import { type SubmitEvent, useEffect, useState } from "react";
import type { DesktopGameId } from "../../../../companions/games/desktop-games";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import { CoveringInput } from "../../../../ui/covering-input";
import { difficultyNames } from "../../host-texts";
import { AI_DIFFICULTY_IDS, type AiDifficultyId } from "../../session/ai-difficulty";
import { difficultyNote } from "../../session/difficulty-notes";
import { useGameListing } from "../../window/game-listing";
import { storeDifficulty, storedDifficulty } from "../../window/stored-choices";
import { difficultyExplanations, difficultyNicknames, pressureExplanations, SOLO_MODE_TEXTS } from "../solo-texts";
import styles from "./lobby.module.css";

interface SoloCardProps {
  gameType: DesktopGameId;
  /** A friend waits, and so the invitation has the red button. */
  isFriendWaiting: boolean;
  onPlay(difficulty: AiDifficultyId): void;
}

/** The choice of a difficulty, which is remembered for each game, and the start. */
export function SoloCard({ gameType, isFriendWaiting, onPlay }: SoloCardProps) {
  const { locale } = useDesktopI18n();
  const { aiRole, difficultyNotes, figures } = useGameListing();
  const words = useLocalizedMessages(SOLO_MODE_TEXTS[aiRole]);
  const names = useLocalizedMessages(difficultyNames);
  const nicknames = useLocalizedMessages(difficultyNicknames);
  // A partner helps and pressure has nobody on the other side, so explanations of a rival's
  // reactions would be wrong for these two.
  const hasOpponent = aiRole !== "partner" && aiRole !== "pressure";
  const explanations = useLocalizedMessages(hasOpponent ? difficultyExplanations : pressureExplanations);
  // Given as a function so that storage is read only for the first render and not again on each
  // choice.
  const [difficulty, setDifficulty] = useState(() => storedDifficulty(gameType));
  // Stores each choice when it is made, not at the start, so it is kept even if the user leaves
  // without playing. It also runs on mount and then writes back what was read.
  useEffect(() => storeDifficulty(gameType, difficulty), [gameType, difficulty]);

  // Submitting covers both the click and the Enter key. Without preventDefault the browser would
  // send the form and load the page anew.
  function play(event: SubmitEvent) {
    event.preventDefault();
    onPlay(difficulty);
  }

  return (
    <Card cloth="honey" className={styles.solo}>
      <form onSubmit={play}>
        <h2>{words.title}</h2>
        <p className={styles.copy}>{words.copy}</p>
        <div role="radiogroup" aria-label={words.setting} className={styles.levels}>
          {AI_DIFFICULTY_IDS.map((id, index) => (
            <label key={id} className={styles.level}>
              <CoveringInput
                type="radio"
                name="difficulty"
                checked={id === difficulty}
                data-testid={`game-mode-lobby-ai-difficulty-${id}`}
                onChange={() => setDifficulty(id)}
              />
              <span className={styles.stars} aria-hidden>
                {"★".repeat(index + 1)}
              </span>
              <strong>{names[id]}</strong>
              <small>{nicknames[id]}</small>
            </label>
          ))}
        </div>
        <p aria-live="polite" className={styles.explanation}>
          {locale === "zh-CN"
            ? difficultyNote(difficultyNotes, difficulty, figures?.(difficulty))
            : explanations[difficulty]}
        </p>
        <Button
          type="submit"
          tone={isFriendWaiting ? "plain" : "primary"}
          autoFocus
          data-testid="game-mode-lobby-play-ai"
        >
          {formatMessage(words.start, { level: names[difficulty] })}
        </Button>
      </form>
    </Card>
  );
}
