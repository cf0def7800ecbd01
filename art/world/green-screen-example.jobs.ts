/*
 * Paints one demonstration picture, a figure before a green cloth between two lamps, and writes it
 * as WebP. Pieces are laid from back to front, so the order of the calls decides what covers what.
 * With 1.5 pixels to a unit, the 1080 by 600 picture measures 720 by 400 in the coordinates used
 * here.
 */
import { stitch } from "../felt/needlework";
import { cord, points, slab } from "../felt/outlines";
import { dots } from "../felt/patterns";
import { ellipse } from "../felt/shapes";
import type { ArtJob } from "../pipeline/job";
import { enamel, felt, INK } from "./kit/cloth";
import { Diorama, prop } from "./kit/diorama";
import { floorboards, wall } from "./kit/interior";
import { starChild } from "./photo-examples/star-child";

const PATH = "public/assets/creator/green-screen-example.webp";

/** On its tripod, shining to the right. */
const studioLamp = prop((stage) => {
  for (const foot of [-34, 34]) stage.piece(cord(`0,-56 ${foot},0`, 4.5), felt(INK.wood, 5));
  stage.piece(cord("0,-50 0,-220", 4.5), felt(INK.wood, 5));
  stage.put([0, -232, 1, 16], () => {
    stage.piece(ellipse(30, 0, 20, 32), felt("#fff3c8", 12, { gain: 1.2 }));
    // The housing ends at x 30, the middle of the bulb, so only the right half of the bulb shows.
    stage.piece(points("-34,-16 30,-44 30,44 -34,16"), enamel(INK.coral, 18));
  });
});

/** How a clip of the user's own should be filmed. */
export const jobs: ArtJob[] = [
  {
    name: "world/green-screen-example",
    outputs: [PATH],
    draw(write) {
      const stage = new Diorama(1080, 600, { unit: 1.5 });
      wall(stage, "#f9dfc9", dots("#fff1e0", 34, 2.6));
      floorboards(stage, 320, "#e3b783");
      stage.piece(slab(190, 24, 340, 362, 10), felt("#55c46a", 12));
      stage.piece(cord("172,26 548,26", 9), felt(INK.pine, 8));
      // The first corner is repeated at the end to bring the stitches back to their start.
      stitch(stage, points("256,52 464,52 464,372 256,372 256,52"), { color: INK.white });
      starChild(stage, [360, 364, 0.82]);
      studioLamp(stage, [92, 368]);
      // Mirrored to shine left. Both lamps stand 268 units from the middle at x 360.
      studioLamp(stage, [628, 368, -1]);
      write.webp(PATH, stage.finish(), 86);
    },
  },
];
