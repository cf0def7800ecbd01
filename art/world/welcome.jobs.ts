/*
 * Composes the welcome picture: two life scenes sewn on as tilted patches, and three figures
 * waving or standing on a rug below them. Each patch is a scene painted to an image of its own,
 * drawn onto the stage with an extra guest added on top. The patches are finished before the job
 * pauses to reclaim memory, and the rug, figures, hearts and glints follow.
 */
import { birdFigure } from "../animals/bird/bird";
import { DUCKLING } from "../animals/bird/birds";
import { quadrupedFigure } from "../animals/quadruped/quadruped";
import { KITTEN } from "../animals/quadruped/quadrupeds";
import { FIRST_LOOK_SOURCES } from "../dolls/exports/first-look";
import { arm, foot, posed, REST_POSE } from "../dolls/figure/pose";
import { slab } from "../felt/outlines";
import { reclaimMemory } from "../felt/pictures";
import type { Polygon } from "../felt/points";
import type { ArtJob } from "../pipeline/job";
import { animal, doll, LAUGHING } from "./comics/cast";
import { glints } from "./comics/signs";
import { felt, INK, sewn } from "./kit/cloth";
import { Diorama, prop } from "./kit/diorama";
import { rug } from "./kit/interior";
import { heart } from "./kit/keepsakes";
import { pot, steam } from "./kit/tableware";
import { paintScene, SCENE_SIZE, type Scene } from "./scene";
import { bedSleep } from "./scenes/bed-sleep";
import { cooking } from "./scenes/cooking";

const PATH = "public/welcome-comic.webp";
const CARD = slab(0, 0, SCENE_SIZE, SCENE_SIZE, 48);

/** A life scene as a bound patch, around its middle. `guest` draws in the scene's units and shows only in `visible`. */
const scenePatch = prop((stage, scene: Scene, binding: string, visible: Polygon, guest: () => void) => {
  const picture = paintScene(scene, true);
  // Moves the origin to the scene's upper left corner, so the patch is placed by its middle while
  // the guest is drawn in the scene's own units.
  stage.put([-SCENE_SIZE / 2, -SCENE_SIZE / 2], () => {
    sewn(stage, slab(-30, -30, SCENE_SIZE + 60, SCENE_SIZE + 60, 74), felt(binding, 14), INK.white, 14);
    // The binding is 30 units larger on each side and comes first; this clip rounds the picture's
    // corners inside it.
    stage.within(CARD, () => stage.draw((context) => context.drawImage(picture, 0, 0)));
    stage.within(visible, guest);
  });
});

function sewPatches(stage: Diorama): void {
  const stirring = posed({ yaw: 20, headRoll: 5, arms: [arm(34, 23), arm(80, 120, 0, 0, 1.15)] });
  // Only the upper 322 units show the guest, so the doll, whose place is at y 410, is cut off
  // there and seems to stand behind what the scene has in front. The pot follows the doll to be in
  // front of her.
  scenePatch(stage, [208, 214, 0.53, -9], cooking, INK.coral, slab(0, 0, SCENE_SIZE, 322), () => {
    doll(stage, [186, 410, 0.68], { pose: stirring, mood: LAUGHING });
    pot(stage, [345, 310, 1.1], INK.teal, true);
    steam(stage, [345, 256, 1.1]);
  });
  // Here the doll lies turned by -84 degrees, and whatever reaches right of x 280 stays hidden,
  // leaving the scene's own drawing visible.
  scenePatch(stage, [892, 210, 0.53, 8], bedSleep, INK.lilac, slab(0, 0, 280, SCENE_SIZE), () => {
    doll(stage, [388, 330, 0.62, -84], { pose: REST_POSE, mood: { eyes: "closed", flushed: true } });
  });
}

export const jobs: ArtJob[] = [
  {
    name: "world/welcome",
    outputs: [PATH],
    inputs: FIRST_LOOK_SOURCES,
    async draw(write) {
      const stage = new Diorama(1100, 800);
      sewPatches(stage);
      // Both scene images have already been drawn onto the stage here, and nothing below uses them
      // again.
      await reclaimMemory();
      rug(stage, [550, 706], 470, 72, [INK.mint, INK.white, INK.pink, INK.white, INK.sun]);
      const waving = posed({
        headRoll: -6,
        lean: -2,
        arms: [arm(40, 26), arm(88, 138, 0, 0, 1.3)],
        feet: [foot({ out: 6 }), foot({ out: 8 })],
        scarf: [-6, -12, -18],
      });
      animal(stage, [262, 718, 0.54], birdFigure(DUCKLING), "#8a5030");
      doll(stage, [540, 724, 1.42], { pose: waving, mood: { eyes: "wide", mouth: "mouth-laugh", flushed: true } });
      animal(stage, [852, 730, 0.52], quadrupedFigure(KITTEN), "#6fb07a");
      heart(stage, [96, 480, 1.2, -14], INK.coral);
      heart(stage, [1024, 440, 0.9, 14], INK.pink);
      glints(stage, "400,70 716,84 60,580 1040,540");
      write.webp(PATH, stage.finish(), 92);
    },
  },
];
