import type { ComponentProps } from "react";
import { Button } from "../../../ui/button";
import type { Cloth } from "../../../ui/card";
import { classNames } from "../../../ui/class-names";
import styles from "./action-tile.module.css";

interface ActionTileProps extends ComponentProps<"button"> {
  icon: string;
  label: string;
  description?: string;
  cloth: Cloth;
  /** It was the last to be played. */
  isActive?: boolean;
  /** Its request is under way. It keeps the focus meanwhile, which a disabled button would lose. */
  isBusy?: boolean;
}

/** A button with its picture sewn on as a round patch. */
export function ActionTile({ icon, label, description, cloth, isActive, isBusy, ...rest }: ActionTileProps) {
  return (
    <Button data-cloth={cloth} aria-current={isActive} aria-disabled={isBusy} className={styles.tile} {...rest}>
      <span aria-hidden className={styles.patch}>
        {icon}
      </span>
      <span>
        {label}
        {description && <small>{description}</small>}
      </span>
    </Button>
  );
}

export function ActionTiles({ className, ...rest }: ComponentProps<"fieldset">) {
  return <fieldset className={classNames(styles.tiles, className)} {...rest} />;
}
