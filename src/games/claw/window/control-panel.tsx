/*
 * Draws the controls of the claw game: a card on the toy being aimed at, two arrows with the drop
 * button between them, and the hearts of the assist. It holds no state of its own; aim, hint and
 * assist level come in as props, and presses go out through callbacks. An arrow reports its
 * direction when pressed and 0 when let go, so the receiver has to remember the last direction in
 * between.
 */
import type { KeyboardEvent, MouseEvent } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { Direction } from "../../kit/player-input";
import { CLAW_LABELS, CLAW_OUTCOME_CAPTIONS, CLAW_RARITY_CAPTIONS } from "../claw-phrases";
import { type ClawAim, type GripHint, MAX_ASSIST_LEVEL } from "../claw-state";
import { CLAW_TEXTS } from "../claw-texts";
import { clawToyOf } from "../toys";
import styles from "./control-panel.module.css";
import { ToyPicture } from "./toy-picture";

/**
 * Turns a share into a whole percentage of at most 100: 0.456 becomes 46, and 1.3 becomes 100, so
 * the bar cannot run out of its frame.
 */
const percentOf = (share: number) => Math.min(100, Math.round(share * 100));

/** A click must not focus a button, or Space would press it again instead of dropping the claw. */
const keepFocus = (event: MouseEvent) => event.preventDefault();

function AimCard({ aim, hint }: { aim: ClawAim; hint: GripHint }) {
  const texts = useLocalizedMessages(CLAW_TEXTS);
  // Without a target the card falls back to a question mark and the no-target label, and leaves
  // out the grip bar.
  const toy = aim.targetDefinitionId ? clawToyOf(aim.targetDefinitionId) : null;
  // The fill of the bar and the mark for the required grip go through the same conversion, so they
  // can be compared on one scale.
  const percent = percentOf(aim.gripStrength);
  // Playing by eye still shows the toy and its name, but withholds what would give the result
  // away: the bar, the percentage, the predicted caption and the outcome attribute.
  const byEye = hint === "by-eye";
  const grip = formatMessage(texts.grip, { percent });
  return (
    <div className={styles.aim} data-testid="claw-aim-card" data-outcome={byEye ? undefined : aim.predictedOutcome}>
      <div className={styles.portrait} data-rarity={toy?.rarity}>
        {toy ? <ToyPicture definitionId={toy.id} /> : "?"}
        {toy && <small>{CLAW_RARITY_CAPTIONS[toy.rarity]}</small>}
      </div>
      <strong>{toy?.displayName ?? CLAW_LABELS.noTarget}</strong>
      {toy && !byEye && (
        <div className={styles.grip} aria-hidden="true">
          <i style={{ width: `${percent}%` }} />
          <b style={{ left: `${percentOf(aim.requiredGrip)}%` }} />
        </div>
      )}
      <p>
        {byEye ? (
          <span>{texts.byEye}</span>
        ) : (
          <span>{aim.guaranteed ? CLAW_LABELS.guaranteed : CLAW_OUTCOME_CAPTIONS[aim.predictedOutcome]}</span>
        )}
        {toy && !byEye && !aim.guaranteed && <span>{grip}</span>}
      </p>
    </div>
  );
}

function FriendshipGrip({ level }: { level: number }) {
  // Ready means exactly the maximum level. Below it the hearts fill from the left: level 2 fills
  // pips 1 and 2 and leaves 3 empty.
  const ready = level === MAX_ASSIST_LEVEL;
  return (
    <div className={styles.assist} data-ready={ready}>
      <strong>{CLAW_LABELS.assist}</strong>
      <span className={styles.hearts} role="img" aria-label={`${level} / ${MAX_ASSIST_LEVEL}`}>
        {[1, 2, 3].map((pip) => (
          <svg key={pip} viewBox="0 0 24 22" data-filled={pip <= level} aria-hidden="true">
            <path d="M12 20C-4 9 5-3 12 6c7-9 16 3 0 14z" />
          </svg>
        ))}
      </span>
      <p>{ready ? CLAW_LABELS.assistReady : CLAW_LABELS.assistCharging}</p>
    </div>
  );
}

function ArrowButton({ direction, onMove }: { direction: Direction; onMove(direction: Direction): void }) {
  // Also runs when the pointer leaves, the press is cancelled or focus is lost; otherwise the claw
  // would keep moving after a press that ended elsewhere.
  const release = () => onMove(0);
  // Makes the handlers for both key down, with the arrow's direction, and key up, with 0. Other
  // keys, such as Tab, keep their normal effect. A repeating key just reports the same direction
  // again.
  const onKey = (held: Direction) => (event: KeyboardEvent) => {
    if (event.key !== " " && event.key !== "Enter") return;
    event.preventDefault();
    onMove(held);
  };
  return (
    <button
      type="button"
      aria-label={direction < 0 ? CLAW_LABELS.left : CLAW_LABELS.right}
      onMouseDown={keepFocus}
      onPointerDown={() => onMove(direction)}
      onPointerUp={release}
      onPointerCancel={release}
      onPointerLeave={release}
      onKeyDown={onKey(direction)}
      onKeyUp={onKey(0)}
      onBlur={release}
    >
      <svg viewBox="-12 -12 24 24" aria-hidden="true">
        <path d="M-3-6 6 0l-9 6z" transform={`scale(${direction} 1)`} />
      </svg>
    </button>
  );
}

interface ControlPanelProps {
  aim: ClawAim;
  hint: GripHint;
  assistLevel: number;
  /**
   * Set on the fieldset, which switches off all three buttons together.
   */
  disabled: boolean;
  onMove(direction: Direction): void;
  onDrop(): void;
}

/** The panel under the glass. */
export function ControlPanel({ aim, hint, assistLevel, disabled, onMove, onDrop }: ControlPanelProps) {
  const texts = useLocalizedMessages(CLAW_TEXTS);
  return (
    <div className={styles.panel}>
      <AimCard aim={aim} hint={hint} />
      <fieldset className={styles.buttons} aria-label={CLAW_LABELS.controls} disabled={disabled}>
        <ArrowButton direction={-1} onMove={onMove} />
        <button
          type="button"
          className={styles.drop}
          data-testid="claw-drop-button"
          onMouseDown={keepFocus}
          onClick={onDrop}
        >
          {texts.drop}
        </button>
        <ArrowButton direction={1} onMove={onMove} />
      </fieldset>
      <FriendshipGrip level={assistLevel} />
    </div>
  );
}
