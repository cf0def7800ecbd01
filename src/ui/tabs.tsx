import { useId } from "react";
import { CoveringInput } from "./covering-input";
import styles from "./tabs.module.css";

interface TabsProps<Value extends string> {
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChange(value: NoInfer<Value>): void;
}

/** One choice out of a few, side by side. Radio buttons underneath bring the arrow keys and the announcements. */
export function Tabs<Value extends string>({ label, options, value, onChange }: TabsProps<Value>) {
  const name = useId();
  return (
    <div role="radiogroup" aria-label={label} className={styles.tabs}>
      {options.map((option) => (
        <label key={option.value}>
          <CoveringInput
            type="radio"
            name={name}
            checked={option.value === value}
            onChange={() => onChange(option.value)}
          />
          {option.label}
        </label>
      ))}
    </div>
  );
}
