/*
 * Wraps a native range input that its parent controls: `value` comes in, `onChange` reports each
 * move, and the slider keeps no value itself. `format` turns the number into text for the active
 * locale, used both on screen and for screen readers.
 */
import { type CSSProperties, type ReactNode, useId } from "react";
import type { SliderRange } from "../shell/slider-range";
import { useDesktopI18n } from "../shell/window/desktop-i18n";
import styles from "./slider.module.css";

interface SliderProps extends SliderRange {
  label: string;
  /** Hides the value too. Both are still read out. */
  hideLabel?: boolean;
  hint?: string;
  value: number;
  step?: number;
  disabled?: boolean;
  onChange(value: number): void;
  /** Between these two the pointer drags the slider; the keys move it without either. */
  onDragStart?(): void;
  /**
   * Can come without a start, or more than once per drag: releasing the pointer calls it, and so
   * does losing focus later.
   */
  onDragEnd?(): void;
}

/** A button on a length of yarn. */
export function Slider({
  label,
  hideLabel,
  hint,
  value,
  min,
  max,
  step = 0.01,
  format,
  disabled,
  onChange,
  onDragStart,
  onDragEnd,
}: SliderProps) {
  const id = useId();
  const { locale } = useDesktopI18n();
  const shown = format(value, locale);
  // `--share` is the filled part from 0 to 1: with min 1, max 5 and value 2 it is 0.25. It needs
  // `max` above `min`.
  return (
    <div className={styles.slider}>
      {!hideLabel && <label htmlFor={id}>{label}</label>}
      {!hideLabel && <span aria-hidden>{shown}</span>}
      <input
        id={id}
        type="range"
        {...{ min, max, step, value, disabled }}
        aria-label={hideLabel ? label : undefined}
        aria-valuetext={shown}
        style={{ "--share": (value - min) / (max - min) } as CSSProperties}
        onChange={({ target }) => onChange(target.valueAsNumber)}
        onPointerDown={onDragStart}
        onPointerUp={onDragEnd}
        onPointerCancel={onDragEnd}
        onBlur={onDragEnd}
      />
      {hint && <small>{hint}</small>}
    </div>
  );
}

export const Sliders = ({ children }: { children: ReactNode }) => <div className={styles.sliders}>{children}</div>;
