/*
 * Draws one small trophy and writes it as a WebP. The drawing is laid out in a square of 200
 * units, which `unit` scales to the size in pixels, so `SIZE` can change without touching the
 * shapes.
 */
import { stitch } from "../felt/needlework";
import { piping, points, slab, symmetric } from "../felt/outlines";
import { ellipse } from "../felt/shapes";
import type { ArtJob } from "../pipeline/job";
import { felt, INK } from "./kit/cloth";
import { Diorama } from "./kit/diorama";
import { heart } from "./kit/keepsakes";

const PATH = "public/assets/companions/trophy.webp";
const SIZE = 176;

/** The cup that is won in a game, for the shelf of the companion manager. */
export const jobs: ArtJob[] = [
  {
    name: "world/trophy",
    outputs: [PATH],
    sample: true,
    draw(write) {
      const stage = new Diorama(SIZE, SIZE, { unit: SIZE / 200, supersample: 4 });
      stage.put([100, 186], () => {
        // The handles come before the cup, which hides their inner halves.
        for (const side of [-1, 1]) stage.piece(piping(ellipse(side * 52, -124, 27, 33), 7), felt(INK.gold, 8));
        // The stem reaches up to -74 behind the cup, which ends at -62, and down behind the base.
        stage.piece(symmetric("9,-74 9,-34 22,-26!"), felt(INK.gold, 9));
        stage.piece(slab(-42, -32, 84, 30, 9), felt(INK.wood, 12));
        stage.piece(symmetric("54,-164! 50,-112 32,-76 12,-62"), felt(INK.sun, 34));
        stage.piece(slab(-61, -176, 122, 20, 10), felt(INK.gold, 12));
        stitch(stage, points("-50,-166 50,-166"), { color: INK.thread });
        heart(stage, [0, -114, 1.25], INK.coral);
      });
      write.webp(PATH, stage.finish());
    },
  },
];
