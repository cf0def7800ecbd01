import type { ComponentProps, CSSProperties } from "react";
import { classNames } from "../../../ui/class-names";
import styles from "./meter.module.css";

interface MeterProps extends ComponentProps<"div"> {
  value: number;
  max: number;
  /** Shows for a moment how much a hit has taken. */
  showsLoss?: boolean;
}

/** A bar with its name and its figure on it. A class may set `--fill`, and `--from` to fill it from the right. */
export function Meter({ value, max, showsLoss = false, className, children, ...rest }: MeterProps) {
  const shown = Math.ceil(value);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a <meter> can hold neither words nor a second bar
    <div
      role="meter"
      aria-valuenow={shown}
      aria-valuemax={max}
      data-shows-loss={showsLoss}
      className={classNames(styles.meter, className)}
      style={{ "--share": value / max } as CSSProperties}
      {...rest}
    >
      {children}
      <b>{shown}</b>
    </div>
  );
}
