/*
 * Wraps a hairstyle so that ears are drawn with it. An unturned head gets both after the back
 * hair, in the behind pass, and a turned one gets a single ear on top of the front hair. The two
 * tests are opposites, so no ear is drawn in both passes.
 */
import { shadowed } from "../../felt/materials";
import { fillOval, softPatch } from "../../felt/paint";
import { bothSides } from "../../felt/points";
import { valley } from "../../felt/relief";
import { ellipse } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { type Hairstyle, type Head, SKIN } from "../figure/doll";
import { isTurned } from "../figure/view";

function drawEar(stage: Stage, { view }: Head, side: number): void {
  // The ear is level with the eyes, which also lie at y 42.
  const [x, y] = view.project([side * 93, 42, 0]);
  stage.piece(ellipse(x, y, 13, 16, side * 12), {
    material: "skin",
    color: SKIN,
    puff: 9,
    ...shadowed(0.35, 3, 2),
    paint: (context) => softPatch(context, "#f4a48c", x + side, y, 8, 10),
    bumpDepth: 2.5,
    bump: (context) => fillOval(context, valley(0.35), x + side, y, 5, 7.5),
  });
}

/** For hair so short that the ears show. A turned head shows only the near one. */
export function withEars(hair: Hairstyle): Hairstyle {
  return {
    behind(stage, head) {
      hair.behind(stage, head);
      if (!isTurned(head.view)) bothSides((side) => drawEar(stage, head, side));
    },
    front(stage, head) {
      hair.front(stage, head);
      if (isTurned(head.view)) drawEar(stage, head, -1);
    },
  };
}
