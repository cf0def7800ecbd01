/*
 * Draws the sender's batch as a row of selectable pieces with a countdown and three action
 * buttons. It keeps no match state of its own: everything shown is derived from the state it is
 * given, and each click hands onMove one of the operations from the match rules. The whole card is
 * inert while the game is paused or once the match is over.
 */
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Badge, Card } from "../../../ui/card";
import { KeyCap } from "../../kit/window/frame/key-hints";
import { BLOCKS_LABELS } from "../blocks-phrases";
import { canSendBatch, withBatchSelection, withBatchSent, withSelectedPieceMoved } from "../blocks-rules";
import { BATCH_SIZE, FIRST_SEND_WINDOW_MS, isMatchOver, SEND_WINDOW_MS, type SmashTetrisState } from "../blocks-state";
import { BLOCKS_TEXTS } from "../blocks-texts";
import { TRAY } from "../room-layout";
import styles from "./batch-tray.module.css";
import { MiniPiece } from "./mini-piece";
import { stageBox } from "./stage-box";

/**
 * One decimal is shown even for whole seconds, so 4000 ms keeps its ".0" and the text changes less
 * in width as it counts down.
 */
const SECONDS = {
  style: "unit",
  unit: "second",
  unitDisplay: "short",
  minimumFractionDigits: 1,
  maximumFractionDigits: 1,
} as const;

interface BatchTrayProps {
  state: SmashTetrisState;
  paused: boolean;
  /**
   * Takes a function from one state to the next rather than a finished state, so a click does not
   * depend on the state that was last drawn.
   */
  onMove(move: (state: SmashTetrisState) => SmashTetrisState): void;
}

/** The sender's desk: the next five pieces in their order, and the time left to change it. */
export function BatchTray({ state, paused, onMove }: BatchTrayProps) {
  const texts = useLocalizedMessages(BLOCKS_TEXTS);
  const { locale } = useDesktopI18n();
  // The launch count also serves as the key of the slot list, so React builds the list anew for
  // each batch instead of reusing the old buttons.
  const { p1Batch, p1Selection, sendWindowMs, batchesSent } = state;
  // Governs the launch button, the badge and the countdown only; the pieces can still be selected
  // and reordered while the tray is closed.
  const open = canSendBatch(state);
  // The share of the current window that is left, as the bar's width. The first window is longer,
  // so the divisor depends on whether a batch was sent: 4000 ms is 40% before the first launch and
  // 50% after it.
  const timeLeft = sendWindowMs / (batchesSent === 0 ? FIRST_SEND_WINDOW_MS : SEND_WINDOW_MS);
  // Called while rendering, this returns the click handler, and the selected slot is read only
  // when the move is applied.
  const shift = (offset: number) => () => onMove((now) => withSelectedPieceMoved(now, offset));

  return (
    <Card
      className={styles.tray}
      style={stageBox(TRAY)}
      aria-label={BLOCKS_LABELS.tray}
      data-put-away={isMatchOver(state)}
      inert={paused || isMatchOver(state)}
    >
      <header>
        <h2>{BLOCKS_LABELS.trayTitle}</h2>
        <Badge cloth={open ? "teal" : "cream"}>{open ? BLOCKS_LABELS.open : BLOCKS_LABELS.closed}</Badge>
      </header>
      <div
        key={batchesSent}
        role="listbox"
        aria-label={BLOCKS_LABELS.order}
        aria-orientation="horizontal"
        className={styles.slots}
      >
        {p1Batch.map((piece, index) => (
          <button
            key={index}
            type="button"
            role="option"
            aria-selected={index === p1Selection}
            aria-label={formatMessage(texts.slot, { position: index + 1, piece })}
            onClick={() => onMove((now) => withBatchSelection(now, index))}
          >
            <b>{index + 1}</b>
            <MiniPiece key={piece} type={piece} />
          </button>
        ))}
      </div>
      <div className={styles.countdown}>
        <span className={styles.thread} data-open={open}>
          <i style={{ width: `${timeLeft * 100}%` }} />
        </span>
        {open
          ? formatMessage(texts.countdown, { time: (sendWindowMs / 1000).toLocaleString(locale, SECONDS) })
          : BLOCKS_LABELS.closedHint}
      </div>
      <div className={styles.actions}>
        <Button disabled={p1Selection === 0} onClick={shift(-1)}>
          <KeyCap>F</KeyCap> {BLOCKS_LABELS.earlier}
        </Button>
        <Button disabled={p1Selection === BATCH_SIZE - 1} onClick={shift(1)}>
          <KeyCap>G</KeyCap> {BLOCKS_LABELS.later}
        </Button>
        <Button tone="primary" disabled={!open} onClick={() => onMove(withBatchSent)}>
          <KeyCap>H</KeyCap> {open ? BLOCKS_LABELS.send : BLOCKS_LABELS.standby}
        </Button>
      </div>
    </Card>
  );
}
