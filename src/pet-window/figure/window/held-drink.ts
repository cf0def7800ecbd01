import { bow, CREAM, cushion, isolated, oval, thread } from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { AnimationState } from "../../../rig/clips/clip";
import { directionBetween, pointMoved } from "../../../rig/plane";
import type { BoneTransforms } from "../../../rig/skeleton/skeleton";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { roundedBox } from "../../pictures/window/felt-shapes";
import { jointOf } from "../landmarks";

/** Each drink is sewn upright around the origin. */
const BOUNDS = { x: -26, y: -50, width: 52, height: 78 };
/** The height of the figure for which the cup is drawn at the size at which it is sewn. */
const FIGURE_HEIGHT = { doll: 380, person: 540 };
/** How much lower a doll holds a cup with a straw, whose large head comes down to it. */
const STRAW_DROP = 20;

function sewCola(surface: Context2D): void {
  // biome-ignore format: one line
  thread(surface, [[3, -18], [2, -36], [-9, -43]], { color: "#f6c445", width: 5 });
  cushion(surface, new Path2D("M-14 -18H14L10 21Q9 24 6 24H-6Q-9 24 -10 21Z"), CREAM, 4, () =>
    thread(surface, bow(18, 3, 1), { color: "#e0443e", width: 12 }),
  );
  cushion(surface, roundedBox(-16, -24, 32, 9, 4), "#e0443e", 2);
}

function sewCoffee(surface: Context2D): void {
  cushion(surface, roundedBox(-16, -13, 32, 27, 9), "#58aeb0", 5);
  cushion(surface, oval(0, -11, 15, 5), CREAM, 1.5);
  cushion(surface, oval(0, -11, 12, 3.2), "#7a4a2c", 1);
}

const DRINKS = new Map<AnimationState, (surface: Context2D) => void>([
  ["drinkCola", sewCola],
  ["drinkCoffee", sewCoffee],
]);

export interface DrinkMoment {
  state: AnimationState;
  /** How far the clip has got, 0..1. */
  progress: number;
  joints: BoneTransforms;
  figureHeight: number;
  isLifelike: boolean;
  opacity: number;
}

/** Puts a cup into the right hand of a skeleton that drinks. Sprite frames come with their own. */
export function drawHeldDrink(context: Context2D, moment: DrinkMoment) {
  const { state, progress, joints, figureHeight, isLifelike, opacity } = moment;
  const sew = DRINKS.get(state);
  const [elbow, wrist] = ["forearmR", "handR"].map((boneId) => jointOf(joints.get(boneId)));
  const presence = smoothstep(0, 0.08, progress) - smoothstep(0.92, 1, progress);
  if (!sew || !elbow || !wrist || presence <= 0) return;
  const scale = (presence * figureHeight) / FIGURE_HEIGHT[isLifelike ? "person" : "doll"];
  const palm = pointMoved(wrist, directionBetween(elbow, wrist, 1), 0.035 * figureHeight);
  isolated(context, () => {
    context.globalAlpha *= opacity;
    context.translate(palm.x, palm.y);
    context.scale(scale, scale);
    if (state === "drinkCola" && !isLifelike) {
      context.translate(0, STRAW_DROP);
      // Her lips are on the other side of the cup.
      context.scale(-1, 1);
    }
    drawSewnPiece(context, state, BOUNDS, sew);
  });
}
