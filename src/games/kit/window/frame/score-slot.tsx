import type { ComponentProps, ReactNode } from "react";
import type { Cloth } from "../../../../ui/card";
import styles from "./score-slot.module.css";

interface ScoreSlotProps extends Omit<ComponentProps<"div">, "className" | "children"> {
  label: ReactNode;
  value: ReactNode;
  cloth?: Cloth;
  /** A player's picture, before the figures. */
  portrait?: string | null;
  /** 0..1: a thread that grows along the lower edge. */
  progress?: number;
  /** Lights the patch up: it is this player's turn. */
  active?: boolean;
  /** For a figure that runs, such as a clock. Otherwise a text or a number hops when it changes. */
  steady?: boolean;
}

/** A patch in the frame's header that shows one figure. */
export function ScoreSlot({
  label,
  value,
  cloth = "cream",
  portrait,
  progress,
  active,
  steady,
  ...rest
}: ScoreSlotProps) {
  const hops = !steady && typeof value !== "object";
  return (
    <div data-cloth={cloth} data-active={active || undefined} className={styles.slot} {...rest}>
      {portrait && <img src={portrait} alt="" />}
      <span className={styles.label}>{label}</span>
      <strong key={hops ? String(value) : undefined} className={styles.value}>
        {value}
      </strong>
      {progress !== undefined && (
        <span className={styles.thread}>
          <i className={styles.progress} style={{ scale: `${Math.min(1, progress)} 1` }} />
        </span>
      )}
    </div>
  );
}
