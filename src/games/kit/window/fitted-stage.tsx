import type { ComponentProps, CSSProperties } from "react";
import type { Size } from "../../../shell/geometry";
import { classNames } from "../../../ui/class-names";
import styles from "./fitted-stage.module.css";

/**
 * The largest box with the stage's proportions that fits its parent, with a bound edge. A canvas fills it. Other
 * children lie over the canvas, and can measure in the stage's units: `calc(40 * var(--unit))`.
 */
export function FittedStage({ width, height, className, style, ...rest }: Size & ComponentProps<"div">) {
  const size = { "--stage-width": width, "--stage-height": height } as CSSProperties;
  return (
    <div className={styles.room}>
      <div className={classNames(styles.stage, className)} style={{ ...size, ...style }} {...rest} />
    </div>
  );
}
