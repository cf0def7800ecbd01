/*
 * Pairs a text input with its label through a generated id, or through `aria-label` when the label
 * is hidden. Its `onChange` hands over the text instead of the event.
 */
import { type ComponentProps, type ReactNode, useId } from "react";
import { classNames } from "./class-names";
import styles from "./text-field.module.css";

interface TextFieldProps extends Omit<ComponentProps<"input">, "onChange" | "children"> {
  label: string;
  /** The label is still read out. */
  hideLabel?: boolean;
  onChange(text: string): void;
  /** Buttons that belong to the field, in one row with it. */
  children?: ReactNode;
}

export function TextField({ label, hideLabel, onChange, className, children, ...rest }: TextFieldProps) {
  const id = useId();
  // `rest` comes last, so a caller can replace defaults such as `type` or `autoComplete`.
  return (
    <div className={classNames(styles.field, className)}>
      {!hideLabel && <label htmlFor={id}>{label}</label>}
      <input
        id={id}
        type="text"
        autoComplete="off"
        aria-label={hideLabel ? label : undefined}
        onChange={({ target }) => onChange(target.value)}
        {...rest}
      />
      {children}
    </div>
  );
}
