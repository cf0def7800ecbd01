import { KeyCap } from "../../../kit/window/frame/key-hints";
import { TABLETOP_FX } from "../../tabletop-art";
import { SheetFrame } from "../../window/sprites";
import { RPS_LABELS, THROW_LABELS } from "../rps-phrases";
import type { Throw } from "../throws";
import { HAND_ART } from "./rps-hand";
import styles from "./throw-choices.module.css";

/** In the order of their keys. */
export const CHOICES = [
  { sign: "rock", key: "1", cloth: "scarf" },
  { sign: "scissors", key: "2", cloth: "honey" },
  { sign: "paper", key: "3", cloth: "teal" },
] as const;

/** Three cards. Once one is chosen it stands out, and none can be pressed. */
export function ThrowChoices({ chosen, onChoose }: { chosen?: Throw; onChoose(sign: Throw): void }) {
  return (
    <fieldset aria-label={RPS_LABELS.choices} className={styles.choices} disabled={chosen !== undefined}>
      {CHOICES.map(({ sign, key, cloth }) => (
        <button
          key={sign}
          type="button"
          data-cloth={cloth}
          data-chosen={sign === chosen}
          data-testid={`rps-${sign}`}
          onClick={() => onChoose(sign)}
        >
          <SheetFrame sheet={TABLETOP_FX.rpsHands} index={HAND_ART[sign].pose} className={styles.pose} />
          <strong>{THROW_LABELS[sign].name}</strong>
          <small>{THROW_LABELS[sign].hint}</small>
          <KeyCap>{key}</KeyCap>
        </button>
      ))}
    </fieldset>
  );
}
