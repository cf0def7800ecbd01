/*
 * Paints a soft dark ellipse with a light rim at each foot joint that the skeleton has, turned
 * along with the joint. Sizes follow the figure's width down to fixed minimums.
 */
import type { BoneTransforms } from "../../../rig/skeleton/skeleton";
import { TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";

/** Marks where the feet of a crawling photo touch the ground, which the photo itself can't show. */
export function drawFootShadows(context: Context2D, joints: BoneTransforms, width: number, opacity: number): void {
  // A width of 200 gives a radius of 11 and a depth of 3.08; below about 127 the radius stays at
  // 7.
  const radius = Math.max(7, 0.055 * width);
  const depth = Math.max(2.4, 0.28 * radius);
  for (const foot of [joints.get("footL"), joints.get("footR")]) {
    if (!foot) continue;
    context.save();
    context.globalAlpha = opacity;
    // Elements 4 and 5 of the joint's matrix are its position, 0 and 1 the direction of its x
    // axis.
    context.translate(foot[4], foot[5] + 0.62 * depth);
    context.rotate(Math.atan2(foot[1], foot[0]));

    const shade = context.createRadialGradient(0, 0, 0, 0, 0, radius);
    shade.addColorStop(0, "rgba(32, 38, 39, 0.22)");
    shade.addColorStop(0.68, "rgba(32, 38, 39, 0.11)");
    shade.addColorStop(1, "rgba(32, 38, 39, 0)");
    context.fillStyle = shade;
    context.beginPath();
    context.ellipse(0, 0, radius, depth, 0, 0, TAU);
    context.fill();

    context.strokeStyle = "rgba(255, 244, 218, 0.34)";
    context.lineWidth = Math.max(0.8, 0.35 * depth);
    context.beginPath();
    context.ellipse(0, 0.1 * depth, 0.72 * radius, 0.55 * depth, 0, 0, TAU);
    context.stroke();
    context.restore();
  }
}
