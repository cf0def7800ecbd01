/*
 * Draws a toy horse on a stick between a rider's hips for the riding, mounting and dismounting
 * states. The state and progress give a presence from 0 to 1, which sets the size, while the hip
 * and foot joints give the place and the length of the stick. The shapes are written in units of a
 * figure 330 high, with the origin between the hips, and one scale brings them to the real figure.
 */
import { CREAM, cushion, isolated, oval, paint, runningStitch, thread } from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { AnimationState } from "../../../rig/clips/clip";
import { midpoint } from "../../../rig/plane";
import type { BoneTransforms } from "../../../rig/skeleton/skeleton";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { jointOf } from "../landmarks";

/** Sewn around the place between the rider's hips, for a figure of this height. */
const FIGURE_HEIGHT = 330;
const BOUNDS = { x: -52, y: -78, width: 108, height: 112 };
const HEAD =
  "M-18 20C-24 0 -26 -24 -13 -40C-5 -49 8 -48 15 -40C23 -30 36 -23 43 -14C49 -5 43 7 32 6C24 6 18 2 13 1C10 8 11 14 14 20Z";
const COAT = "#93a6c6";
const MUZZLE = "#f2d3c4";
const BRIDLE = "#e0443e";
const MANE = [
  [-25, 12],
  [-29, -5],
  [-28, -22],
  [-20, -37],
] as const;

const STICK = { x: -5, y: 0, width: 10, height: 60 };
/** A doll's horse would hide a stick that is no longer than her legs. */
const SHORTEST_STICK = 56;

function sewStick(surface: Context2D): void {
  // biome-ignore format: one line
  thread(surface, [[0, 4], [0, 56]], { color: "#a86c3c", width: 8 });
}

/**
 * Later shapes cover earlier ones, so the ear and mane come before the head, which hides their
 * inner edges, and the eye and bridle come after it.
 */
function sewHorse(surface: Context2D): void {
  cushion(surface, new Path2D("M-13 -40Q-16 -58 -10 -72Q2 -62 6 -48Z"), COAT, 3);
  for (const [x, y] of MANE) cushion(surface, oval(x, y, 11, 12), CREAM, 4);
  cushion(surface, new Path2D(HEAD), COAT, 8, () => paint(surface, oval(41, -2, 19, 17), MUZZLE));
  cushion(surface, oval(-1, -46, 12, 8, 0.5), CREAM, 4);
  cushion(surface, oval(9, -24, 4.2, 5.4), "#33201c", 1);
  paint(surface, oval(7.6, -26.2, 1.5, 1.8), "white");
  paint(surface, oval(38, -9, 1.6, 2.2, 0.4), "#8a5244");
  // biome-ignore format: one line
  thread(surface, [[29, 0], [34, 2], [39, 0]], { color: "#8a5244", width: 1.6 });
  runningStitch(surface, new Path2D("M19 -33Q16 -14 21 1"), BRIDLE, 3);
  cushion(surface, new Path2D("M-20 14Q-3 21 15 14L16 23Q-3 30 -20 23Z"), BRIDLE, 3);
}

/**
 * Nothing until 0.1, half at 0.2 and the full horse from 0.3 on.
 */
const arriving = (progress: number) => smoothstep(0.1, 0.3, progress);
const leaving = (progress: number) => 1 - smoothstep(0.7, 0.9, progress);

/** How much of the horse is there at a time 0..1 of a clip. Who has mounted goes on riding by the skeleton's clip. */
const PRESENCE = new Map<AnimationState, (progress: number) => number>([
  ["mountHorse", arriving],
  ["skeletalMountHorse", arriving],
  ["horseRide", () => 1],
  ["skeletalHorseRide", () => 1],
  ["dismountHorse", leaving],
  ["skeletalDismountHorse", leaving],
]);

interface Rider {
  state: AnimationState;
  progress: number;
  joints: BoneTransforms;
  figureHeight: number;
  opacity: number;
}

/** Gives a rider a horse on a stick. */
export function drawHobbyHorse(context: Context2D, { state, progress, joints, figureHeight, opacity }: Rider): void {
  const presence = PRESENCE.get(state)?.(progress) ?? 0;
  const [left, right, foot, otherFoot] = ["thighL", "thighR", "footL", "footR"].map((id) => jointOf(joints.get(id)));
  // Any state outside the map has presence 0 and ends here, as does a skeleton that lacks one of
  // the four joints.
  if (presence <= 0 || !left || !right || !foot || !otherFoot) return;
  const scale = (presence * figureHeight) / FIGURE_HEIGHT;
  const { x, y } = midpoint(left, right);
  // The drop from hips to the lower foot, turned back into sewing units because the scale is
  // applied again below. With a figure 165 high and a foot 40 below the hips this is 80, so the
  // stick is stretched by 80 / 60 and, at full presence, comes out 40 long again.
  const toGround = ((Math.max(foot.y, otherFoot.y) - y) * FIGURE_HEIGHT) / figureHeight;
  isolated(context, () => {
    context.globalAlpha *= opacity;
    context.translate(x, y);
    context.scale(scale, scale);
    // The stick leans and stretches in a state of its own, so the head drawn over its top keeps
    // its proportions.
    isolated(context, () => {
      context.rotate(0.1);
      context.scale(1, Math.max(SHORTEST_STICK, toGround) / STICK.height);
      drawSewnPiece(context, "hobby-stick", STICK, sewStick);
    });
    drawSewnPiece(context, "hobby-horse", BOUNDS, sewHorse);
  });
}
