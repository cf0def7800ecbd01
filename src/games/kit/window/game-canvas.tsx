import type { ComponentProps } from "react";
import type { Size } from "../../../shell/geometry";
import { FittedStage } from "./fitted-stage";

/** A canvas as large as its room allows. Draw on it through `prepareHiDpiCanvas`; children lie over it. */
export function GameCanvas({ width, height, children, ...rest }: Size & Omit<ComponentProps<"canvas">, keyof Size>) {
  return (
    <FittedStage width={width} height={height}>
      <canvas role="img" {...rest} />
      {children}
    </FittedStage>
  );
}
