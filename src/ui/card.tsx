/*
 * Draws felt surfaces that differ in element and style class. The cloth goes into `data-cloth`, a
 * caller's `className` joins the built-in one, and other props are spread last, so they win over
 * earlier attributes.
 */
import type { ComponentProps } from "react";
import styles from "./card.module.css";
import { classNames } from "./class-names";

export type Cloth = "cream" | "scarf" | "honey" | "teal" | "plum";

/** A patch of felt with a stitched hem. */
export function Card({ cloth = "cream", className, ...rest }: ComponentProps<"section"> & { cloth?: Cloth }) {
  return <section data-cloth={cloth} className={classNames(styles.card, className)} {...rest} />;
}

/** A small sewn-on label. */
export function Badge({ cloth = "honey", className, ...rest }: ComponentProps<"span"> & { cloth?: Cloth }) {
  return <span data-cloth={cloth} className={classNames(styles.badge, className)} {...rest} />;
}
