/*
 * Turns every interaction effect into a job that paints its frames side by side on one sheet. The
 * table finds the drawing function for a state, `paintFrame` runs it on a fresh stage cut to the
 * effect's square, and the job copies the results from left to right before it writes the file.
 * Loading the module only builds the list; painting starts when a job's `draw` is called.
 */
import { posix } from "node:path";
import { STAGE_HEIGHT, STAGE_WIDTH } from "../../src/pet-window/canvas/stage";
import {
  INTERACTION_EFFECTS,
  type InteractionEffect,
  interactionSheetSquare,
} from "../../src/pet-window/effects/interaction-effects";
import type { InteractionState } from "../../src/rig/clips/interaction-states";
import { blank, reclaimMemory } from "../felt/pictures";
import type { ArtJob } from "../pipeline/job";
import { Diorama } from "../world/kit/diorama";
import { frisbeeCatch, kiss, loveHeart } from "./affection";
import { type Effect, Frame, UNITS_PER_CANVAS_UNIT } from "./effect";
import { burgerCola, cakeGift, consoleGift, giftBox, lipstickGift, roseGift } from "./gifts";
import { earTug, fingerPress, handsCradle, handsHug, headPat, lift, massage, slap } from "./hand-play";
import { balloonFly, plushCar, springChair } from "./rides";
import { grenadeBlast, pistolShot, rocketBlast, waterSplash, whip } from "./toy-weapons";

/**
 * The Record type demands an entry for each interaction state, so a new state does not compile
 * until it has an effect here.
 */
const EFFECTS: Record<InteractionState, Effect> = {
  remoteWhip: whip,
  remoteSlap: slap,
  remotePistolShot: pistolShot,
  remoteRocketBlast: rocketBlast,
  remoteGrenadeBlast: grenadeBlast,
  remoteKiss: kiss,
  remoteHeadPat: headPat,
  remoteFingerPress: fingerPress,
  remoteLift: lift,
  remoteFrisbeeCatch: frisbeeCatch,
  remoteWaterSplash: waterSplash,
  remoteRoseGift: roseGift,
  remoteGiftBox: giftBox,
  remoteLipstickGift: lipstickGift,
  remoteConsoleGift: consoleGift,
  remoteCakeGift: cakeGift,
  remoteSpringChair: springChair,
  remoteEarTug: earTug,
  remoteLoveHeart: loveHeart,
  remotePlushCar: plushCar,
  remoteBalloonFly: balloonFly,
  remoteMassage: massage,
  remoteHandsHug: handsHug,
  remoteHandsCradle: handsCradle,
  remoteBurgerCola: burgerCola,
};

function paintFrame(effect: InteractionEffect, index: number) {
  const { x, y, size } = interactionSheetSquare(effect, STAGE_WIDTH, STAGE_HEIGHT);
  // Output pixels for one design unit. With 2 units to a canvas unit, a square of 400 shown in 320
  // pixels would give 320 / 800 = 0.4.
  const unit = effect.frameSize / (size * UNITS_PER_CANVAS_UNIT);
  const stage = new Diorama(effect.frameSize, effect.frameSize, { unit, supersample: 4 });
  // Brings the square's top left corner to the picture's origin, so that effects can draw in the
  // same coordinates wherever their square lies.
  stage.put([-x * UNITS_PER_CANVAS_UNIT, -y * UNITS_PER_CANVAS_UNIT], () => {
    EFFECTS[effect.state](stage, new Frame(effect.state, index));
  });
  return stage.finish();
}

export const jobs: ArtJob[] = Object.values(INTERACTION_EFFECTS).map((effect) => {
  // `posix` keeps forward slashes on every platform, and joining leaves a single slash even if the
  // URL starts with one.
  const path = posix.join("public", effect.assetUrl);
  return {
    name: `effects/${effect.state}`,
    outputs: [path],
    inputs: ["src/pet-window/effects/interaction-effects.ts", "src/rig/clips/whole-image/interaction-keyframes.ts"],
    async draw(write) {
      const sheet = blank(effect.frameSize * effect.frameCount, effect.frameSize);
      for (let index = 0; index < effect.frameCount; index++) {
        sheet.drawImage(paintFrame(effect, index), index * effect.frameSize, 0);
        // Waiting here, before the next frame is begun, gives memory a chance to be freed between
        // the supersampled stages.
        await reclaimMemory();
      }
      write.webp(path, sheet.canvas, 90);
    },
  };
});
