/*
 * Lays a dialog over a paused game, with the portrait, the key hints and the ways to go on. It
 * decides nothing about the pause itself: the parent shows it, and the buttons call `onResume` or
 * `restart.run`. The key caps on the buttons are only labels. Without `restart`, resuming is the
 * one choice offered.
 */
import { useId } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import { GAME_FRAME_TEXTS } from "../../frame-texts";
import { Verbatim } from "../verbatim";
import styles from "./cards.module.css";
import type { RestartControl } from "./frame-controls";
import { KeyCap, type KeyHint, KeyHints } from "./key-hints";
import { Rosette } from "./rosette";
import { useCardFocus } from "./use-card-focus";

interface PauseCardProps {
  hints: readonly KeyHint[];
  portrait?: string | null;
  onResume(): void;
  restart?: RestartControl;
}

export function PauseCard({ hints, portrait, onResume, restart }: PauseCardProps) {
  const texts = useLocalizedMessages(GAME_FRAME_TEXTS);
  // No delay here, while the result card passes 1000 ms so that a hammered Space does not start a
  // new match.
  const resumeButton = useCardFocus(0);
  // Links the dialog to its heading, which gives it its accessible name.
  const titleId = useId();
  return (
    <div className={styles.veil} data-testid="game-pause-card">
      <Card role="dialog" aria-labelledby={titleId} className={styles.card}>
        <div data-cloth="teal" className={styles.emblem}>
          <Rosette portrait={portrait} />
        </div>
        <h2 id={titleId}>
          <Verbatim>{texts.paused}</Verbatim>
        </h2>
        <KeyHints hints={hints} />
        <div className={styles.actions} data-runtime-i18n-ignore="true">
          <Button ref={resumeButton} tone="primary" onClick={onResume}>
            {texts.resume} <KeyCap>P</KeyCap>
          </Button>
          {restart && (
            <Button onClick={restart.run}>
              {restart.label} <KeyCap>R</KeyCap>
            </Button>
          )}
        </div>
      </Card>
    </div>
  );
}
