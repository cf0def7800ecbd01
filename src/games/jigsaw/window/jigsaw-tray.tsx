/*
 * Shows the tray's visible pieces between two arrows that step through the rest. Presses become
 * changes to the relay shared with the board; the tray keeps no state of its own. Its buttons are
 * out of the tab order and refuse focus on a press, which leaves the keyboard to the game.
 */
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { JIGSAW_TRAY_ROW, type JigsawState, trayRowsOf, visibleTrayPieces } from "../jigsaw-rules";
import { JIGSAW_TEXTS } from "../jigsaw-texts";
import { pickUp, putBack, steer } from "../relay";
import type { ChangeRelay } from "./jigsaw-board";
import styles from "./jigsaw-table.module.css";
import { keepFocus, PieceFace } from "./piece-face";

export function JigsawTray({ state, change }: { state: JigsawState; change: ChangeRelay }) {
  const words = useLocalizedMessages(JIGSAW_TEXTS);
  const pieces = visibleTrayPieces(state, "p1");
  // With 10 pieces visible out of 24 available the arrows work; with 6 out of 6 there is nothing
  // to step to, and they are disabled.
  const isLong = pieces.length < state.pieces.filter(({ status }) => status === "available").length;
  // `step` is a whole tray row, negative for earlier pieces. A held piece is put back within the
  // same change, before the step is taken.
  const arrow = (label: string, sign: string, step: number) => (
    <Button
      size="small"
      tabIndex={-1}
      aria-label={label}
      disabled={!isLong}
      onMouseDown={keepFocus}
      onClick={() => change((relay) => steer(putBack(relay), step, 0))}
    >
      {sign}
    </Button>
  );
  return (
    <Card className={styles.tray} data-rows={trayRowsOf(state)}>
      {arrow(words.earlier, "‹", -JIGSAW_TRAY_ROW)}
      <div>
        {pieces.map((piece) => (
          <button
            key={piece.id}
            type="button"
            tabIndex={-1}
            aria-label={formatMessage(words.piece, { number: piece.id + 1 })}
            aria-pressed={piece.id === state.players.p1.selectedPieceId}
            data-piece={piece.id}
            onMouseDown={(event) => {
              keepFocus(event);
              // Acts on the press, not on the click, so the piece is in hand as soon as the button
              // goes down.
              change((relay) => pickUp(relay, piece.id));
            }}
          >
            <PieceFace cell={piece} />
          </button>
        ))}
      </div>
      {arrow(words.later, "›", JIGSAW_TRAY_ROW)}
    </Card>
  );
}
