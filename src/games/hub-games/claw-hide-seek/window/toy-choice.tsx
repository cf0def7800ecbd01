import { useState } from "react";
import { randomHex } from "../../../../shell/window/hex-digits";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import { clawToyOf } from "../../../claw/toys";
import { ToyPicture } from "../../../claw/window/toy-picture";
import { HIDE_LABELS } from "../labels";
import { HIDE_TIME_LIMITS_MS, type HideTimeLimit } from "../messages";
import { createHideCabinet } from "../replay";
import styles from "./hide-seek.module.css";

interface ToyChoiceProps {
  timeLimitMs: HideTimeLimit;
  busy: boolean;
  blocked: boolean;
  onTimeLimit(timeLimitMs: HideTimeLimit): void;
  onHide(seed: number, toyId: string): void;
}

/** The toys of a new cabinet, of which the hider picks one. */
export function ToyChoice({ timeLimitMs, busy, blocked, onTimeLimit, onHide }: ToyChoiceProps) {
  const [{ seed, toys }] = useState(() => createHideCabinet(Number.parseInt(randomHex(4), 16) || 1));
  const [toyId, setToyId] = useState<string | null>(null);
  return (
    <Card className={styles.choice}>
      <h2>{HIDE_LABELS.choose}</h2>
      <p>{HIDE_LABELS.chooseNote}</p>
      <fieldset aria-label={HIDE_LABELS.toys} className={styles.toys}>
        {toys.map(({ id, definitionId }) => (
          <button key={id} type="button" aria-pressed={id === toyId} onClick={() => setToyId(id)}>
            <span aria-hidden="true">
              <ToyPicture definitionId={definitionId} />
            </span>
            <strong>{clawToyOf(definitionId).displayName}</strong>
            <small>{id === toyId ? HIDE_LABELS.picked : HIDE_LABELS.pick}</small>
          </button>
        ))}
      </fieldset>
      <fieldset aria-label={HIDE_LABELS.timeLimit} className={styles.row}>
        {HIDE_TIME_LIMITS_MS.map((limit) => (
          <Button key={limit} size="small" aria-pressed={limit === timeLimitMs} onClick={() => onTimeLimit(limit)}>
            {HIDE_LABELS.timeLimits[limit]}
          </Button>
        ))}
      </fieldset>
      <Button tone="primary" disabled={!toyId || busy || blocked} onClick={() => toyId && onHide(seed, toyId)}>
        {busy ? HIDE_LABELS.hiding : HIDE_LABELS.hide}
      </Button>
    </Card>
  );
}
