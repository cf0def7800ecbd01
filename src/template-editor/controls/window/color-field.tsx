import { type CSSProperties, type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from "react";
import { normalizeHexColor } from "../../wardrobe/colors";
import styles from "./color-field.module.css";

interface ColorFieldProps {
  /** "#rrggbb" in lower case. */
  color: string;
  caption: string;
  pickerLabel: string;
  hexLabel: string;
  /** Called with every color on the way of a drag or of some typing. */
  onChange(color: string): void;
  /** Called once with the color at which that has ended. */
  onSettle?(color: string): void;
}

/** Any color at all: a ball of yarn that opens the system's picker, and a field for its hexadecimal digits. */
export function ColorField({ color, caption, pickerLabel, hexLabel, onChange, onSettle }: ColorFieldProps) {
  const picker = useRef<HTMLInputElement>(null);
  const unsettled = useRef<string | null>(null);
  const [typed, setTyped] = useState<string | null>(null);

  function change(next: string | null) {
    if (!next) return;
    unsettled.current = next;
    onChange(next);
  }

  function settle() {
    if (unsettled.current) onSettle?.(unsettled.current);
    unsettled.current = null;
    setTyped(null);
  }

  // React's onChange is the input event, which comes all along the drag.
  const onPicked = useEffectEvent(settle);
  useEffect(() => {
    const input = picker.current;
    const listener = () => onPicked();
    input?.addEventListener("change", listener);
    return () => input?.removeEventListener("change", listener);
  }, []);

  function leaveOnKey(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key !== "Enter" && event.key !== "Escape") return;
    // Or Escape would close the drawer as well.
    event.preventDefault();
    event.currentTarget.blur();
  }

  return (
    <div className={styles.field}>
      <span className={styles.picker} style={{ "--yarn": color } as CSSProperties}>
        <input
          ref={picker}
          type="color"
          aria-label={pickerLabel}
          value={color}
          onChange={({ target }) => change(target.value)}
          onBlur={settle}
        />
      </span>
      <span className={styles.caption}>{caption}</span>
      <input
        type="text"
        className={styles.hex}
        aria-label={hexLabel}
        aria-invalid={typed !== null && !normalizeHexColor(typed)}
        maxLength={7}
        spellCheck={false}
        value={typed ?? color.toUpperCase()}
        onChange={({ target }) => {
          setTyped(target.value);
          change(normalizeHexColor(target.value));
        }}
        onKeyDown={leaveOnKey}
        onBlur={settle}
      />
    </div>
  );
}

export interface Swatch {
  color: string;
  /** What is read out. */
  label: string;
  /** What the pointer shows. */
  title: string;
}

interface SwatchesProps {
  label: string;
  swatches: readonly Swatch[];
  color: string;
  onChoose(color: string): void;
}

/** Balls of yarn to choose from. */
export function Swatches({ label, swatches, color, onChoose }: SwatchesProps) {
  return (
    <fieldset aria-label={label} className={styles.swatches}>
      {swatches.map((swatch) => (
        <button
          key={swatch.color}
          type="button"
          title={swatch.title}
          aria-label={swatch.label}
          aria-pressed={swatch.color === color}
          className={styles.yarn}
          style={{ "--yarn": swatch.color } as CSSProperties}
          onClick={() => onChoose(swatch.color)}
        />
      ))}
    </fieldset>
  );
}

/** A ball of yarn that only shows a color. It is sized by the font. */
export const YarnBall = ({ color }: { color: string }) => (
  <span className={styles.ball} style={{ "--yarn": color } as CSSProperties} />
);
