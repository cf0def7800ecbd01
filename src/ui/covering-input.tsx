import type { ComponentProps } from "react";
import styles from "./covering-input.module.css";

/** An unseen input over the whole of its positioned label. It brings the clicks, arrow keys and announcements. */
export const CoveringInput = (props: ComponentProps<"input">) => <input className={styles.input} {...props} />;
