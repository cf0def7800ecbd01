/*
 * Paints three standalone companion pictures and turns each into a job that writes one webp. Each
 * painter builds its own stage and returns a canvas, and a painter runs only when its job draws.
 * The painter's function name becomes both the job name and the file name, so renaming one moves
 * its output.
 */
import { FASHION_GIRL } from "../dolls/cast";
import { FIRST_LOOK_SOURCES } from "../dolls/exports/first-look";
import { arm, posed, REST_POSE } from "../dolls/figure/pose";
import { slab } from "../felt/outlines";
import { blossoms } from "../felt/patterns";
import { blank } from "../felt/pictures";
import type { ArtJob } from "../pipeline/job";
import { doll, LAUGHING } from "./comics/cast";
import { riggedDoll } from "./comics/first-page";
import { glints } from "./comics/signs";
import { INK } from "./kit/cloth";
import { Diorama } from "./kit/diorama";
import { wall } from "./kit/interior";
import { heart } from "./kit/keepsakes";
import { bunting } from "./kit/linen";
import { paintScene, SCENE_SIZE } from "./scene";
import { bedSleep } from "./scenes/bed-sleep";

/** Two companions greet each other. */
function meeting() {
  const stage = new Diorama(1160, 340, { unit: 2 });
  wall(stage, "#a4dcc8", blossoms(INK.white, INK.sun, 46));
  bunting(stage, "-10,8 130,34 290,22 450,34 590,8");
  const cheering = posed({ yaw: 18, headRoll: -5, arms: [arm(110, 150, 0, 0, 1.2), arm(40, 20, 30, 70)] });
  doll(stage, [212, 266, 0.56], { pose: cheering, mood: LAUGHING });
  const waving = posed({ yaw: 15, headRoll: -4, arms: [arm(70, 150), arm(24, 0, 20, 60)] });
  // The negative size flips this doll, so that the two companions turn towards each other.
  doll(stage, [360, 272, -0.57], { pose: waving, actor: FASHION_GIRL, mood: LAUGHING });
  heart(stage, [287, 70, 0.75, 8], "#f4586c");
  glints(stage, "96,84 476,96 60,132");
  return stage.finishLit();
}

/** The companion in its bed, between pillow and blanket. */
function asleep() {
  const stage = new Diorama(SCENE_SIZE, SCENE_SIZE);
  const room = paintScene(bedSleep, true);
  stage.draw((context) => context.drawImage(room, 0, 0));
  // The sleeper is drawn over the finished room, so this clip is what makes the quilt seem to
  // cover it. Its width of 280 has to match the quilt's left edge in the busy bedroom; a wider
  // clip would paint the body on top of the quilt.
  stage.within(slab(0, 0, 280, SCENE_SIZE), () =>
    doll(stage, [388, 330, 0.62, -84], { pose: REST_POSE, mood: { eyes: "closed", flushed: true } }),
  );
  const cut = blank(500, 300);
  // The offsets keep x 34 to 534 and y 176 to 476 of the scene, which also cuts off the seam that
  // runs 10 units inside the card's border.
  cut.drawImage(stage.finish(), -34, -176);
  return cut.canvas;
}

function rigged() {
  const stage = new Diorama(420, 560, { unit: 1.16 });
  riggedDoll(stage, [170, 470]);
  return stage.finish();
}

/** What windows show that have nothing else to show, or only words. */
export const jobs: ArtJob[] = Object.entries({ meeting, asleep, rigged }).map(([name, paint]) => {
  const path = `public/assets/companions/${name}.webp`;
  return {
    name: `world/moments/${name}`,
    outputs: [path],
    inputs: FIRST_LOOK_SOURCES,
    draw: (write) => write.webp(path, paint(), 90),
  };
});
