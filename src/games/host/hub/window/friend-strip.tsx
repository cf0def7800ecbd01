import type { ComponentProps } from "react";
import styles from "./coplay.module.css";

/** News of the friend in the board's strip, where it covers nothing. Its text must be in the current locale. */
export const FriendStrip = (props: ComponentProps<"p">) => (
  <p role="status" className={styles.strip} data-cloth="plum" data-runtime-i18n-ignore="true" {...props} />
);
