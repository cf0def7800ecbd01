import styles from "./checkbox.module.css";

interface CheckboxProps {
  label: string;
  /** Smaller words under the label. */
  detail?: string;
  checked: boolean;
  disabled?: boolean;
  onChange(checked: boolean): void;
}

/** A felt square that gets a tick sewn on. */
export function Checkbox({ label, detail, checked, disabled, onChange }: CheckboxProps) {
  return (
    <label className={styles.checkbox}>
      <input type="checkbox" {...{ checked, disabled }} onChange={({ target }) => onChange(target.checked)} />
      <span>
        <strong>{label}</strong> {detail && <small>{detail}</small>}
      </span>
    </label>
  );
}
