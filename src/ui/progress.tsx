import styles from "./progress.module.css";

/** Step `current` of `total`, counted from 1, as beads on a thread. */
export function StepProgress({ label, current, total }: { label: string; current: number; total: number }) {
  const steps = Array.from({ length: total }, (_, index) => index + 1);
  return (
    <div
      role="progressbar"
      aria-label={label}
      aria-valuemin={1}
      aria-valuemax={total}
      aria-valuenow={current}
      className={styles.steps}
    >
      {steps.map((step) => (
        <span key={step} data-state={step === current ? "current" : step < current ? "done" : "ahead"} />
      ))}
    </div>
  );
}

/** A length of yarn that grows from 0 to `max`. */
export function ProgressBar({ label, value, max = 100 }: { label: string; value: number; max?: number }) {
  return <progress aria-label={label} value={value} max={max} className={styles.bar} />;
}
