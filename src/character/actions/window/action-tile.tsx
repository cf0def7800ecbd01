import type { ComponentProps } from "react";
import { Button } from "../../../ui/button";
import type { Cloth } from "../../../ui/card";
import { classNames } from "../../../ui/class-names";
import type { ActionPicture } from "../action-pictures";
import { ActionFigure } from "./action-figure";
import styles from "./action-tile.module.css";

interface ActionTileProps extends ComponentProps<"button"> {
  picture: ActionPicture | undefined;
  /** Stands in for a missing picture. */
  icon: string | undefined;
  label: string | undefined;
  description?: string;
  cloth: Cloth;
  /** It was the last to be played. */
  isActive?: boolean;
  /** Its request is under way. It keeps the focus meanwhile, which a disabled button would lose. */
  isBusy?: boolean;
}

/** A button with somebody who does what it asks for. */
export function ActionTile(tile: ActionTileProps) {
  const { picture, icon, label, description, cloth, isActive, isBusy, ...rest } = tile;
  return (
    <Button data-cloth={cloth} aria-current={isActive} aria-disabled={isBusy} className={styles.tile} {...rest}>
      <span aria-hidden className={styles.picture}>
        {picture ? <ActionFigure picture={picture} /> : icon}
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
