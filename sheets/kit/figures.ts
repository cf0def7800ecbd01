// One puppet for every species, and for the templates whose proportions differ from their species' default.
import { templateById } from "../../src/character/templates/template-catalog";
import type { RigConstraint } from "../../src/rig/skeleton/constraints";
import type { SkeletonDefinition } from "../../src/rig/skeleton/definition";
import { DEFAULT_SKELETON_BY_SPECIES } from "../../src/rig/skeleton/presets";
import type { RigSpecies } from "../../src/rig/species";
import { mixHex } from "../../src/shell/color";
import type { Puppet } from "./puppet";

/**
 * Joins a skeleton with the function that dresses it, so that whoever uses a figure needs to know
 * nothing about its species.
 */
export interface Figure {
  species: RigSpecies;
  skeleton: SkeletonDefinition;
  constraints: readonly RigConstraint[];
  /** The box that the skeleton is laid out in, in pixels of the pet canvas. */
  width: number;
  height: number;
  /** Where the soles rest, as a fraction of the height. */
  floor: number;
  /**
   * Shapes are attached to bones by id, and later ones cover earlier ones, so the order of calls
   * is what decides depth.
   */
  draw(puppet: Puppet): void;
}

/**
 * The letter completes a bone id such as hipL, and the sign mirrors sideways offsets and angles.
 */
const SIDES = [
  ["L", -1],
  ["R", 1],
] as const;
const SKIN = "#f9dcc4";
const HAIR = "#7a4a30";
const CREAM = "#fff5e4";
const PINK = "#f5b3b8";
const ORANGE = "#f29b3c";

/** The side or the legs further away are a shade darker, so that crossing limbs can be told apart. */
const shaded = (color: string) => mixHex(color, "#4a3040", 0.2);

/**
 * The parts of the head are multiples of head, while trunk and limbs have fixed widths. This lets
 * one function draw both a small head of 24 and a doll's head of 46; the eyes, for instance, are
 * 0.42 * head from the middle, about 10 and 19 pixels.
 */
function drawPerson(puppet: Puppet, coat: string, head: number): void {
  for (const [side, sign] of SIDES) {
    const trousers = side === "L" ? shaded("#5874ad") : "#5874ad";
    // The legs come before the coat, which covers their upper ends.
    puppet.tube([`hip${side}`, `thigh${side}`, `shin${side}`, `foot${side}`], trousers, 12, 8.5);
    puppet.ball(`foot${side}`, "#8a5a3c", [3 * sign, 3, 13, 8]);
  }
  puppet.tube(["root", "spineLow", "spineMid", "chest"], coat, 24, 24);
  // One tube runs from arm to arm through the top of the spine, so the shoulders stay joined to
  // the trunk however the arms move.
  puppet.tube(["armL", "clavicleL", "spineHigh", "clavicleR", "armR"], coat, 10);
  for (const boneId of ["waist", "spineMid", "chest"]) puppet.ball(boneId, CREAM, [0, 2, 2.5, 2.5]);
  puppet.ball("neck", "#d9544f", [0, 0.3 * head, 20, 7]);
  puppet.ball("head", HAIR, [0, -0.12 * head, 1.12 * head, 1.04 * head]);
  // The face covers most of the hair but sits lower, which leaves hair showing above it. The two
  // locks are then laid over the face.
  puppet.ball("head", SKIN, [0, 0.14 * head, 0.92 * head, 0.8 * head]);
  for (const [, sign] of SIDES) {
    puppet.patch("head", HAIR, [0.42 * head * sign, -0.5 * head, 0.6 * head, 0.34 * head, 0.45 * sign]);
    puppet.eye("head", 0.42 * head * sign, 0.2 * head, 0.12 * head);
  }
  puppet.smile("head", 0, 0.42 * head, 0.16 * head);
  // The arms are drawn after the head, so a raised hand shows in front of the face.
  for (const [side] of SIDES) {
    puppet.tube([`arm${side}`, `forearm${side}`, `hand${side}`], coat, 9, 7);
    puppet.ball(`hand${side}`, SKIN, [0, 5, 6.5, 8]);
  }
}

/**
 * The kind changes only the ears, the tail and the color of the nose. Leg bones are named by pair
 * and side, as in frontKneeFar, so the skeleton must have such ids for both pairs and both sides.
 */
function drawFourLegged(puppet: Puppet, fur: string, kind: "cub" | "rabbit"): void {
  const drawLegs = (side: string, color: string) => {
    for (const pair of ["front", "back"]) {
      puppet.tube([`${pair}Leg${side}`, `${pair}Knee${side}`, `${pair}Paw${side}`], color, 15, 10);
      puppet.tube([`${pair}Paw${side}`, `${pair}Toe${side}`], CREAM, 9.5, 8.5);
    }
  };
  // A cub's ear is a single tube that narrows to the tip. A rabbit's goes on past the tip bone
  // with a long ball and a pink patch, which both turn with that bone.
  const drawEar = (side: string, color: string) => {
    puppet.tube([`ear${side}`, `earTip${side}`], color, 12, kind === "cub" ? 5 : 10);
    if (kind === "cub") return;
    puppet.ball(`earTip${side}`, color, [0, -14, 11, 32]);
    puppet.patch(`earTip${side}`, PINK, [0, -12, 5, 24]);
  };
  // The far legs and the tail go behind the body and the near legs in front of it. The ears come
  // before the head, which hides where they begin.
  drawLegs("Far", shaded(fur));
  if (kind === "cub") puppet.tube(["tailRoot", "tailMid", "tailTip"], fur, 12, 7);
  else puppet.ball("tailRoot", CREAM, [26, -12, 16, 16]);
  puppet.tube(["spineBack", "spineMid", "chest", "neck"], fur, 37, 31);
  drawLegs("Near", fur);
  drawEar("Far", shaded(fur));
  drawEar("Near", fur);
  puppet.ball("head", fur, [0, 4, 43, 38]);
  puppet.ball("muzzle", CREAM, [6, 2, 18, 14]);
  puppet.patch("muzzle", kind === "cub" ? "#3b2620" : PINK, [-6, -3, 5.5, 4.5]);
  puppet.smile("muzzle", 4, 2, 7);
  // The eyes are not mirrored: the one at -24 is smaller and further from the bone than the one at
  // 6, as on a head turned partly aside.
  puppet.eye("head", -24, -4, 4.5);
  puppet.eye("head", 6, 0, 5.5);
}

/**
 * The tail and the legs are drawn first so that the body hides their upper ends. The wings lie
 * over the body, and the head covers the foot of the crest.
 */
function drawBird(puppet: Puppet, feathers: string): void {
  puppet.tube(["root", "tail", "tailRoot", "tailTip", "tailFan"], shaded(feathers), 22, 10);
  for (const [side, sign] of SIDES) {
    puppet.tube([`leg${side}`, `foot${side}`, `toe${side}`], ORANGE, 5);
    puppet.ball(`foot${side}`, ORANGE, [3 * sign, 3, 9, 5]);
  }
  puppet.tube(["root", "chest"], feathers, 44, 42);
  puppet.patch("root", CREAM, [0, 2, 28, 30]);
  for (const [side] of SIDES)
    puppet.tube([`wing${side}`, `wingTip${side}`, `wingFeather${side}`], shaded(feathers), 17, 7);
  puppet.tube(["crestRoot", "crestTip"], ORANGE, 9, 4);
  puppet.ball("head", feathers, [0, 0, 47, 43]);
  for (const [, sign] of SIDES) puppet.eye("head", 21 * sign, 0, 5.5);
  puppet.ball("head", ORANGE, [0, 13, 10, 7]);
}

function drawFish(puppet: Puppet): void {
  const fins = "#ffc66e";
  // The tail, back and belly fins come before the body, which covers their roots. The pectoral fin
  // comes after it because it lies on the near flank.
  for (const [, sign] of SIDES) puppet.ball("tailFin", fins, [0, 16 * sign, 28, 13, 0.75 * sign]);
  puppet.ball("dorsalFin", fins, [4, -4, 30, 17, -0.3]);
  puppet.ball("analFin", fins, [0, 0, 17, 10, 0.6]);
  puppet.tube(["root", "bodyBack", "tailBase"], "#f78a52", 40, 12);
  puppet.ball("bodyFront", "#f78a52", [14, 2, 68, 44]);
  puppet.ball("pectoralL", fins, [14, -8, 18, 10, 0.5]);
  puppet.eye("head", 10, -4, 7);
  puppet.smile("head", -2, 12, 8);
}

function drawSnake(puppet: Puppet): void {
  // The root bone lies in the middle of the snake, between spine1 and spine3, so the ids are
  // listed in the order from head to tail. Any other order would make the tube double back on
  // itself.
  const spine = ["spine2", "spine1", "root", "spine3", "spine4", "spine5", "spine6"];
  puppet.tube(["head", ...spine, "tail"], "#86c27a", 21, 6);
  // The last spine bone is left out, so the light patches stop before the thin end of the body.
  for (const boneId of spine.slice(0, -1)) puppet.patch(boneId, "#e9f2b0", [0, -3, 5, 6]);
  puppet.ball("head", "#86c27a", [-6, -4, 32, 26]);
  for (const x of [-22, 2]) puppet.eye("head", x, -9, 4.5);
  puppet.smile("head", -11, 1, 7);
}

/**
 * The default skeletons come without a picture to measure, so the width and the floor are given by
 * hand. The height is 260 for each of them.
 */
function ofSpecies(species: RigSpecies, width: number, floor: number, draw: Figure["draw"]): Figure {
  return { species, skeleton: DEFAULT_SKELETON_BY_SPECIES[species], constraints: [], width, height: 260, floor, draw };
}

function ofTemplate(templateId: string, draw: Figure["draw"]): Figure {
  const { species = "human", skeleton, constraints, sourceWidth, sourceHeight } = templateById(templateId);
  const scale = 260 / Math.max(sourceWidth, sourceHeight);
  // Y grows downwards, so the largest bindY belongs to the lowest bone. The extra 0.035 leaves
  // room for the foot below that bone: a lowest bone at 0.93 puts the floor at 0.965.
  const floor = Math.max(...skeleton.bones.map(({ bindY }) => bindY)) + 0.035;
  return { species, skeleton, constraints, width: sourceWidth * scale, height: sourceHeight * scale, floor, draw };
}

/**
 * The check with satisfies keeps the exact names as keys, so a misspelt figure is a type error.
 * The templates are looked up as this module loads.
 */
export const FIGURES = {
  human: ofSpecies("human", 150, 0.965, (puppet) => drawPerson(puppet, "#e8b04f", 24)),
  doll: ofTemplate("chibi-detective-v1", (puppet) => drawPerson(puppet, "#d9a066", 46)),
  quadruped: ofSpecies("quadruped", 260, 0.975, (puppet) => drawFourLegged(puppet, "#e3ad6c", "cub")),
  kitten: ofTemplate("pet-kitten-v1", (puppet) => drawFourLegged(puppet, "#f3a65a", "cub")),
  rabbit: ofSpecies("rabbit", 240, 0.975, (puppet) => drawFourLegged(puppet, "#ece3df", "rabbit")),
  bird: ofSpecies("bird", 240, 0.815, (puppet) => drawBird(puppet, "#7fb6e6")),
  chick: ofTemplate("pet-chick-v1", (puppet) => drawBird(puppet, "#ffd95e")),
  fish: ofSpecies("fish", 260, 0.72, drawFish),
  snake: ofSpecies("snake", 260, 0.6, drawSnake),
} satisfies Record<string, Figure>;
