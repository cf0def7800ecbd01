/*
 * Draws the example photos and the small choice pictures for the photo screens, and wraps each in
 * a job that writes one webp. The drawings share one coordinate square, and the job builder scales
 * the stage to the wanted pixel size, so a drawing doesn't need to know how large it comes out.
 * The two large examples put a figure on a common meadow, while the small ones stand on an empty
 * stage.
 */
import { star } from "../felt/notions";
import { points, slab } from "../felt/outlines";
import { softPatch } from "../felt/paint";
import { bands, dots } from "../felt/patterns";
import { ellipse } from "../felt/shapes";
import type { ArtJob } from "../pipeline/job";
import { chrome, enamel, felt, INK, patch, sewn, yarn } from "./kit/cloth";
import { Diorama } from "./kit/diorama";
import { wall } from "./kit/interior";
import { cloud, hills, sky, sun } from "./kit/outdoors";
import { daisy } from "./kit/plants";
import { sideDog, sideRabbit } from "./photo-examples/side-animals";
import { starChild } from "./photo-examples/star-child";

/**
 * Width and height of the square that the drawings are laid out in, whatever the output size.
 */
const SIDE = 420;

/** A plain place, as a good photo has it. */
function meadow(stage: Diorama, grass: string): void {
  wall(stage, "#bfe4f2", sky("day", 0, 330));
  sun(stage, [48, 50, 0.75]);
  cloud(stage, [362, 78, 0.8]);
  hills(stage, "-20,352 110,338 280,346 440,334", grass, dots("#ffffff55", 34, 2));
  // The soft dark patch lies at y 388, just above the line y 392 where the figures stand, so it
  // grounds them. It must be painted before them.
  stage.draw((context) => softPatch(context, "#7fae6c", 210, 388, 170, 16));
  daisy(stage, [30, 392, 0.9], INK.white);
  daisy(stage, [392, 384, 0.8], INK.pink);
}

function camera(stage: Diorama): void {
  stage.piece(slab(92, 96, 50, 40, 10), enamel(INK.sun, 10));
  stage.piece(slab(160, 78, 110, 60, 22), felt(INK.cream, 16));
  sewn(
    stage,
    slab(40, 120, 340, 220, 44, 4),
    felt(INK.coral, 40, { paint: bands(INK.cream, [110], 76) }),
    INK.thread,
    14,
  );
  // Ring, lens and highlight are stacked from large to small: radius 84, then 60, then a spot
  // towards the upper left. Another order would bury the smaller ones.
  stage.piece(ellipse(214, 232, 84), chrome(20));
  stage.piece(ellipse(214, 232, 60), enamel(INK.navy, 40, { shine: 0.6 }));
  stage.piece(ellipse(194, 210, 16, 12, -40), patch(INK.white));
  stage.piece(slab(310, 146, 42, 26, 8), enamel(INK.blue, 8));
}

function wishingCloud(stage: Diorama): void {
  for (const [x, y, color] of [
    [112, 316, INK.coral],
    [210, 346, INK.sun],
    [308, 308, INK.blue],
  ] as const) {
    // The threads start at y 200, behind the cloud that is drawn last around y 190, so their upper
    // ends stay hidden.
    yarn(stage, points(`${x},200 ${x},${y}`), INK.wood, 5);
    star(stage, x, y, 48, color);
  }
  cloud(stage, [210, 190, 3.6]);
}

function picture(name: string, pixels: number, draw: (stage: Diorama) => void): ArtJob {
  const path = `public/assets/creator/${name}.webp`;
  return {
    name: `world/photo-examples/${name}`,
    outputs: [path],
    draw(write) {
      // The unit is pixels per drawing unit: 840 pixels give 2 and 210 pixels give 0.5, so both
      // stages still span 420 units.
      const stage = new Diorama(pixels, pixels, { unit: pixels / SIDE });
      draw(stage);
      write.webp(path, stage.finish(), 88);
    },
  };
}

/** What a good photo looks like, and the pictures on the photo screens' choices. */
export const jobs: ArtJob[] = [
  picture("person-example", 840, (stage) => {
    meadow(stage, "#a5d08a");
    starChild(stage, [210, 392]);
  }),
  picture("animal-example", 840, (stage) => {
    meadow(stage, "#b9d684");
    sideDog(stage, [220, 392, 1.08]);
  }),
  picture("quadruped", 210, (stage) => sideDog(stage, [222, 360, 1.15])),
  picture("rabbit", 210, (stage) => sideRabbit(stage, [208, 384, 1.25])),
  picture("local-method", 210, camera),
  picture("cloud-method", 210, wishingCloud),
];
