import { translation } from "../../../felt/matrix";
import { softPatch } from "../../../felt/paint";
import { Stage } from "../../../felt/stage";
import type { Diorama, Spot } from "../../../world/kit/diorama";
import { drawToy, type Toy } from "./toy";

/** A toy in a scene, sitting at (x, y), 420 high at size 1. It is sewn apart, or its fur would not shrink with it. */
export function sitter(stage: Diorama, [x, y, size = 1]: Spot, toy: Toy): void {
  const unit = stage.unit * size;
  const bench = new Stage(512 * unit, 512 * unit, { unit, supersample: 4 });
  bench.at(translation(256, 0), () => drawToy(bench, toy));
  const picture = bench.finish();
  stage.draw((context) => {
    softPatch(context, "#5a2a3c", x + 4, y - 8 * size, 190 * size, 36 * size, 0, 0.4, 0.4);
    context.drawImage(picture, x - 256 * size, y - 492 * size, 512 * size, 512 * size);
  });
}
