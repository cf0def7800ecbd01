import type { ComponentProps } from "react";
import styles from "./button.module.css";
import { classNames } from "./class-names";

interface ButtonProps extends ComponentProps<"button"> {
  /** "primary" for the one thing that a screen or card is for, "quiet" for what is seldom needed. */
  tone?: "primary" | "plain" | "quiet";
  size?: "small" | "medium" | "large";
}

/** A stuffed felt button. With `aria-pressed` it shows that it is chosen. */
export function Button({ tone = "plain", size = "medium", className, ...rest }: ButtonProps) {
  return (
    <button type="button" className={classNames(styles.button, styles[tone], styles[size], className)} {...rest} />
  );
}
