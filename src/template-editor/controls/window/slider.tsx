/*
 * Draws a labelled range input whose value lives with the caller: a move goes out through
 * `onChange`, and the new value comes back as a prop. One `format` serves both the number on show
 * and the one that is read out.
 */
import { type CSSProperties, type ReactNode, useId } from "react";
import type { SliderRange } from "../../slider-range";
import styles from "./slider.module.css";

interface SliderProps extends SliderRange {
  label: string;
  hint?: string;
  value: number;
  disabled?: boolean;
  onChange(value: number): void;
  /** Between these two the pointer drags the slider; the keys move it without either. */
  onDragStart?(): void;
  /**
   * Can come more than once for a drag, or without one: pointer up, pointer cancel and blur all
   * lead here.
   */
  onDragEnd?(): void;
}

/** A button on a length of yarn. */
export function Slider({
  label,
  hint,
  value,
  min,
  max,
  format,
  disabled,
  onChange,
  onDragStart,
  onDragEnd,
}: SliderProps) {
  const id = useId();
  // `--share` runs from 0 at `min` to 1 at `max`, so 0.75 between 0.5 and 1.5 gives 0.25.
  return (
    <div className={styles.slider}>
      <label htmlFor={id}>{label}</label>
      <span aria-hidden>{format(value)}</span>
      <input
        id={id}
        type="range"
        step={0.01}
        {...{ min, max, value, disabled }}
        aria-valuetext={format(value)}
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
