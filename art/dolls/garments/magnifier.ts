/*
 * Sews a leather handle, a gold collar and a gold disc as felt pieces, then paints the glass
 * straight onto the disc. The order matters: the disc covers the handle's top, which starts at y
 * 8, inside its radius of 13.6.
 */
import { shadowed } from "../../felt/materials";
import { fillOval, withStops } from "../../felt/paint";
import { ellipse, roundedRect } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { GOLD } from "./trimmings";

/** With its lens on the origin and its handle hanging down. */
export function drawMagnifier(stage: Stage): void {
  const handle = { color: "#5b3a2c", material: "leather", puff: 4, ...shadowed(0.45, 2, 2.6, 1) } as const;
  stage.piece(roundedRect(-3.6, 8, 7.2, 29, 3.6), handle);
  stage.piece(roundedRect(-3.8, 11, 7.6, 5, 1.6), { ...GOLD, puff: 2, shine: 0, shadow: false });
  stage.piece(ellipse(0, 0, 13.6), { ...GOLD, puff: 3.4, shine: 0.5, ...shadowed(0.45, 2.4, 2.6, 1) });
  stage.draw((context) => {
    // Of the disc, a gold rim 3.6 wide stays visible; the 9.3 glass then leaves a brown line of
    // 0.7.
    fillOval(context, "#6a451c", 0, 0, 10);
    const glass = context.createLinearGradient(-7, -8, 7, 8);
    fillOval(context, withStops(glass, [0, "#dff6f8"], [0.5, "#a6d7e4"], [1, "#6ea9c4"]), 0, 0, 9.3);
    // Clips to the oval just filled, because the streaks are 24 long and the glass only 18.6
    // across.
    context.clip();
    context.rotate(-0.75);
    context.fillStyle = "rgba(255,255,255,0.85)";
    context.fillRect(-12, -5.4, 24, 3.4);
    context.fillStyle = "rgba(255,255,255,0.6)";
    context.fillRect(-12, -0.6, 24, 1.5);
  });
}
