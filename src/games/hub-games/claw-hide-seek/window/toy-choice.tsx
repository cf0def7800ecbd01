/*
 * Lets the hider pick a toy and a time limit, and hands both to the parent. The cabinet is built
 * here from a random seed, and `onHide` passes on that seed with the toy's id instead of the
 * cabinet itself. The picked toy is local state, whereas the time limit belongs to the parent and
 * comes back as a prop.
 */
import { useState } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { randomHex } from "../../../../shell/window/hex-digits";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import { ToyPicture } from "../../../claw/window/toy-picture";
import { HIDE_SEEK_TEXTS } from "../hide-seek-texts";
import { HIDE_TIME_LIMITS_MS, type HideTimeLimit } from "../messages";
import { createHideCabinet } from "../replay";
import styles from "./hide-seek.module.css";
import { useToyName } from "./named-toy";

/**
 * `as const` keeps the label keys as literal types, so that they can index `words`.
 */
const LIMIT_LABELS = { 30000: "within30", 45000: "within45", 60000: "within60" } as const;

interface ToyChoiceProps {
  timeLimitMs: HideTimeLimit;
  busy: boolean;
  blocked: boolean;
  onTimeLimit(timeLimitMs: HideTimeLimit): void;
  onHide(seed: number, toyId: string): void;
}

/** The toys of a new cabinet, of which the hider picks one. */
export function ToyChoice({ timeLimitMs, busy, blocked, onTimeLimit, onHide }: ToyChoiceProps) {
  const words = useLocalizedMessages(HIDE_SEEK_TEXTS);
  const nameOf = useToyName();
  // The initializer runs on mounting and not on later renders, so the toys shown and the seed that
  // is handed over stay a pair. A parsed value of 0 becomes 1, so the seed is never 0.
  const [{ seed, toys }] = useState(() => createHideCabinet(Number.parseInt(randomHex(4), 16) || 1));
  // Null until a toy is picked, which keeps the hide button disabled. Another pick replaces the
  // first.
  const [toyId, setToyId] = useState<string | null>(null);
  return (
    <Card className={styles.choice}>
      <h2>{words.choose}</h2>
      <p>{words.chooseNote}</p>
      <fieldset aria-label={words.toys} className={styles.toys}>
        {toys.map(({ id, definitionId }) => (
          <button key={id} type="button" aria-pressed={id === toyId} onClick={() => setToyId(id)}>
            <span aria-hidden="true">
              <ToyPicture definitionId={definitionId} />
            </span>
            <strong>{nameOf(definitionId)}</strong>
            <small>{id === toyId ? words.picked : words.pick}</small>
          </button>
        ))}
      </fieldset>
      <fieldset aria-label={words.timeLimit} className={styles.row}>
        {HIDE_TIME_LIMITS_MS.map((limit) => (
          <Button key={limit} size="small" aria-pressed={limit === timeLimitMs} onClick={() => onTimeLimit(limit)}>
            {words[LIMIT_LABELS[limit]]}
          </Button>
        ))}
      </fieldset>
      <Button tone="primary" disabled={!toyId || busy || blocked} onClick={() => toyId && onHide(seed, toyId)}>
        {busy ? words.hiding : words.hide}
      </Button>
    </Card>
  );
}
