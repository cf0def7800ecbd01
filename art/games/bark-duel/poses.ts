/*
 * Turns the name of a pose into the complete set of values a toy is sewn from. Three layers are
 * merged, and later ones win: the common rest, the breed's own rest, and then the named pose. The
 * skill pose comes from the breed instead of the shared table.
 */
import type { BreedPose } from "../../../src/games/bark-duel/bark-duel-art";
import { stitch } from "../../felt/needlework";
import { button } from "../../felt/notions";
import { gingham } from "../../felt/patterns";
import { hem } from "../../felt/points";
import { pillow } from "../../felt/shapes";
import { felt, INK } from "../../world/kit/cloth";
import { tuft } from "../kit/plush";
import type { Breed, Part, Pose } from "./breed";

/**
 * The paws are listed left, then right. A null paw stands on the ground, while a point lifts it to
 * that spot.
 */
const REST: Pose = {
  eyes: "open",
  mouth: "smile",
  tilt: 0,
  wag: 0,
  ears: 0,
  duck: 0,
  look: [0, 0],
  paws: [null, null],
  kick: 0,
};

/** A guard is a sofa cushion to hide behind. */
const cushion: Part = ({ stage }) => {
  // The half width of 142 lets the paws of the defend pose, at 132 to either side, rest on the
  // cushion's edges.
  const shape = pillow(0, 364, 142, 92, 4.2);
  stage.piece(
    shape,
    felt("#7cc3c6", 52, { paint: gingham("#3f939c", 24), bumpDepth: 16, bump: (context) => tuft(context, 0, 364, 96) }),
  );
  stitch(stage, hem(shape, 13), { closed: true, length: 11, gap: 8, width: 4, color: INK.thread });
  button(stage, 0, 364, 19, INK.gold);
};

/**
 * A value left out falls back to the breed's rest, so the written tilt of 0 matters: a breed that
 * rests at a tilt of 4 keeps it in idle but straightens up to bark.
 */
const POSES: Record<Exclude<BreedPose, "skill">, Partial<Pose>> = {
  idle: {},
  blink: { eyes: "happy", wag: 13, ears: 5 },
  bark: { eyes: "fierce", mouth: "shout", look: [0, -16], duck: -8, ears: -6, wag: -10, tilt: 0 },
  move: { mouth: "open", look: [30, 0], tilt: 7, wag: -20, ears: 12, paws: [null, [124, 372]], kick: 8 },
  jump: {
    eyes: "wide",
    mouth: "open",
    look: [0, -12],
    ears: 24,
    wag: 14,
    paws: [
      [-176, 300],
      [176, 300],
    ],
    kick: 26,
  },
  defend: {
    eyes: "squeezed",
    duck: 30,
    look: [0, -10],
    ears: 28,
    tilt: 0,
    paws: [
      [-132, 350],
      [132, 350],
    ],
    holds: cushion,
  },
  hit: {
    eyes: "squeezed",
    mouth: "round",
    tilt: -13,
    ears: 30,
    wag: 14,
    paws: [
      [-180, 384],
      [166, 300],
    ],
    kick: 18,
  },
  cheer: {
    eyes: "happy",
    mouth: "open",
    tilt: 5,
    wag: 12,
    paws: [
      [-186, 256],
      [186, 256],
    ],
    kick: 10,
  },
  beaten: {
    eyes: "dizzy",
    mouth: "frown",
    tilt: 9,
    duck: 26,
    ears: 26,
    wag: 8,
    paws: [
      [-150, 440],
      [150, 440],
    ],
    kick: 14,
  },
};

/**
 * The merge is shallow: a pose that gives paws replaces the pair, not one paw of it.
 */
export const poseOf = (breed: Breed, name: BreedPose): Pose => ({
  ...REST,
  ...breed.rest,
  ...(name === "skill" ? breed.skill : POSES[name]),
});
