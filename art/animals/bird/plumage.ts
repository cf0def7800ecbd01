import { mixHex } from "../../../src/shell/color";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, transform, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import type { Side, Spine, SpinePoint } from "../../felt/points";
import { tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { CREAM_THREAD, plushOf } from "../coat";
import { type Layer, placed } from "../figure";
import type { Bird } from "./plan";

/** One long feather along its spine. One of felt has a stitched quill. */
function feather(stage: Stage, { coat, feathers }: Bird, spine: Spine, paleness: number): void {
  const cloth = feathers.ofFelt ? { shadeTint: coat.tint } : plushOf(coat, [0.6, 0.1], { length: 5.5 });
  const color = mixHex(feathers.color, coat.fur, paleness);
  stage.piece(tube(spine), { ...cloth, color, puff: 14, ...shadowed(0.42, 5, 2) });
  if (!feathers.ofFelt) return;
  stitch(stage, spine.slice(-2), { length: 4.8, gap: 3.6, width: 1.8, color: CREAM_THREAD });
}

// biome-ignore format: one spine to a line
/** For a wing 100 long that points to the right from its joint. The feathers get shorter towards the body, or it would look like a hand. */
const WING: Record<"joints" | "shoulder", Spine> & { feathers: Spine[] } = {
  joints: [[0, 0, 34], [32, -2, 38], [62, 0, 30], [100, -6, 12]],
  feathers: [
    [[-14, -2, 14], [6, 16, 17], [26, 31, 13]],
    [[-12, -4, 15], [24, 10, 19], [52, 25, 13.5]],
    [[-10, -8, 15], [40, 2, 19], [74, 10, 13]],
    [[-10, -14, 14], [20, -15, 17], [56, -11, 16], [91, -13, 10]],
  ],
  shoulder: [[-26, -6, 22], [2, -6, 28], [30, -6, 24], [46, -9, 17]],
};

/** Measured from the middle of the body. The joint lies on its outline, so that all that moves is clear of it. */
export function wing(bird: Bird, side: Side): Layer {
  const { coat, body, wings } = bird;
  const name = side < 0 ? "L" : "R";
  const shoulder = translation(body.radii[0] + 2, -body.radii[1] * 0.08);
  return placed(chain(scaling(side, 1), shoulder, rotation(wings.droop), scaling(wings.length / 100)), {
    chain: {
      bones: [`wing${name}`, `wingTip${name}`, `wingFeather${name}`],
      spine: WING.joints,
      depth: side < 0 ? "behind-shown" : "front",
    },
    draw(stage) {
      for (const [index, spine] of WING.feathers.entries()) feather(stage, bird, spine, index * 0.16);
      stage.piece(tube(WING.shoulder), {
        ...plushOf(coat, [0.6, 0.1]),
        puff: 24,
        melt: [-50, -6, -26, -6],
        ...shadowed(0.3, 6, 3),
      });
    },
  });
}

/** Measured from the middle of the body. */
export function tail(bird: Bird): Layer {
  const { at, angle, length } = bird.tail;
  // Long felt feathers lie close and end round; a tuft of down is spread and pointed.
  const [fan, tipRadius] = bird.feathers.ofFelt ? [15, 16] : [28, 6];
  const along = (share: number, radius: number): SpinePoint => [length * share, 0, radius];
  return placed(chain(translation(...at), rotation(angle)), {
    chain: {
      bones: ["tailRoot", "tailTip", "tailFan"],
      spine: [along(0, 24), along(0.35, 34), along(0.68, 42), along(1.15, 30)],
      depth: "behind",
    },
    draw(stage) {
      for (const spread of [-1, 1, 0]) {
        const spine = [along(-0.4, 12), along(0.4, 15), along(spread ? 0.88 : 1, tipRadius)];
        const fanned = transform(rotation(spread * fan, -length * 0.3, 0), spine);
        feather(stage, bird, fanned, spread ? 0 : 0.3);
      }
    },
  });
}
