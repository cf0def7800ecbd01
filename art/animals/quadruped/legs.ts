/*
 * Builds one leg as a layer whose origin is its upper joint, with y growing down to the paw. Knee,
 * paw, bone spine and skin are all derived from the plan's leg length and radius, so they stay in
 * step when either changes. The layer is then placed so that y = length falls on the ground, or a
 * little above it for a far leg. Drawing lays down the skin with its marks and sock, then a hoof
 * or toes, then perhaps a heart.
 */
import { arc, blob } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, transform, translation } from "../../felt/matrix";
import { stitch, thread } from "../../felt/needlework";
import { softPatch } from "../../felt/paint";
import { inset, type Knot, type Spine, type Vec } from "../../felt/points";
import { ellipse, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { CREAM_THREAD, farSide, plushOf } from "../coat";
import { GROUND, type Layer, placed } from "../figure";
import type { Quadruped } from "./plan";

/** `dx` is the leg's place from the middle of the chest or the rump. The near paws step out: a table has no charm. */
const STANCE = {
  frontFar: { dx: 38, stepOut: 4 },
  backFar: { dx: -36, stepOut: -2 },
  frontNear: { dx: -12, stepOut: -12 },
  backNear: { dx: 10, stepOut: 12 },
};
/** The far paws stand a little higher in the picture. */
const FAR_RISE = 8;

// biome-ignore format: one outline to a line
const OUTLINES: Record<"heart" | "hoof", Knot[]> = {
  heart: [[0, 22, "c"], [-21, 1], [-19, -16], [-8, -19], [0, -11, "c"], [8, -19], [19, -16], [21, 1]],
  hoof: [[-0.92, -0.05], [0, 0.1], [0.84, -0.05], [1.04, 0.85], [0.7, 1.02], [-1.05, 1.02], [-1.4, 0.8]],
};

function heart(stage: Stage, color: string): void {
  const outline = blob(OUTLINES.heart, 10);
  stage.piece(outline, { color, puff: 7, ...shadowed(0.5, 3.4, 2.6, 1) });
  stitch(stage, inset(outline, 3.6), { closed: true, length: 4.2, gap: 3, width: 1.5, color: CREAM_THREAD });
}

function hoof(stage: Stage, [x, y]: Vec, radius: number, color: string): void {
  // The outline is in units of the radius around the paw, so scaling comes before the move. At
  // radius 26 its lowest points, at 1.02, fall 26.5 below the paw's center.
  const outline = blob(transform(chain(translation(x, y), scaling(radius)), OUTLINES.hoof), 10);
  stage.piece(outline, { color, material: "leather", puff: 16, shine: 0.25, ...shadowed(0.4, 4, 1, 1) });
}

function toes(stage: Stage, [x, y]: Vec, radius: number, color: string): void {
  for (const toeX of [x - 27, x - 14]) {
    const line = arc([toeX, y], [toeX + 1, y + radius * 0.62], -2.5);
    thread(stage, line, { width: 2.6, color, ply: false, shadow: 0.2 });
  }
}

/** One skin from the hip to the paw. Near legs grow out of the body, far ones lie in its shade. */
export function leg(
  { coat, legs, quills }: Quadruped,
  end: "front" | "back",
  flank: "Near" | "Far",
  girdleX: number,
): Layer {
  const [isBack, isFar] = [end === "back", flank === "Far"];
  // Only a near hind leg without quills has a haunch. It widens the top joint from 1.3 to 2 radii,
  // adds an ellipse to the skin and raises the melt, and without it a heart color in the plan has
  // no effect.
  const hasHaunch = isBack && !isFar && !quills;
  const { dx, stepOut } = STANCE[`${end}${flank}`];
  // Forwards is negative x. With girdleX = -30 and spread 22, the near front leg stands at -30 -
  // 12 - 22 = -64 and the far one at -30 + 38 - 35.2 = -27.2.
  const x = girdleX + dx + (isBack ? 1 : -1) * (legs.spread ?? 0) * (isFar ? 1.6 : 1);
  const { length } = legs;
  const radius = legs.radius * (isFar ? 0.94 : 1);
  const shaded = (color: string) => (isFar ? farSide(coat, color) : color);

  const knee: Vec = [(isBack ? 8 : 2) + stepOut * 0.4, length * 0.4];
  // Uses the plan's radius, not the thinner far one, so near and far paws have the same height
  // within their legs. For length 116 and radius 28 that is 89.4.
  const paw: Vec = [stepOut, length - legs.radius * 0.95];
  // Four bones need five points, the last being the tip of the toe. The paw's points step towards
  // negative x because the toes point left.
  const joints: Spine = [
    [0, 0, radius * (hasHaunch ? 2 : 1.3)],
    [...knee, radius * 1.1],
    [stepOut, length - radius * 1.55, radius],
    [stepOut - radius * 0.55, length - radius * 0.6, radius * 0.8],
    [stepOut - radius * 1.2, length - radius * 0.05, radius * 0.4],
  ];
  const skin = [
    tube([
      [0, -14, radius * 1.3],
      [knee[0] * 0.6, knee[1] * 0.6, radius * 1.18],
      [knee[0], knee[1] + radius * 0.4, radius * 1.02],
      [paw[0] - 2, paw[1], radius * 0.93],
    ]),
    ellipse(paw[0] - radius * 0.26, paw[1] + radius * 0.2, radius * 1.2, radius * 0.76),
    ...(hasHaunch ? [ellipse(-4, -12, radius * 2, radius * 2.1, -14)] : []),
  ];
  // The skin fades in from clearY down to solidY, which blends the leg's top into the trunk. At
  // radius 28 that is -64.4 to -11.2 with a haunch and -33.6 to 22.4 without.
  const [clearY, solidY] = hasHaunch ? [-2.3 * radius, -0.4 * radius] : [-1.2 * radius, 0.8 * radius];

  return placed(translation(x, GROUND - length - (isFar ? FAR_RISE : 0)), {
    chain: {
      bones: ["Leg", "Knee", "Paw", "Toe"].map((segment) => `${end}${segment}${flank}`),
      spine: joints,
      depth: isFar ? "behind" : "front",
    },
    draw(stage) {
      stage.piece(skin, {
        ...plushOf(coat, [0.05, 0.5]),
        color: shaded(coat.fur),
        puff: radius * 1.1,
        melt: isFar ? undefined : [-8, clearY, 0, solidY],
        ...shadowed(0.42, 9, 3, 1),
        // The sock goes on after the marks, so it softens stripes that reach the paw. Marks learn
        // only front or back, not the flank, so their colors are not shaded on far legs.
        paint(context) {
          legs.marks?.(context, isBack);
          if (!legs.sock) return;
          softPatch(
            context,
            shaded(legs.sock),
            paw[0] - 6,
            paw[1] + radius * 0.35,
            radius * 2.2,
            radius * 1.6,
            0,
            0.72,
          );
        },
      });
      if (legs.hoof) hoof(stage, paw, radius, shaded(legs.hoof));
      else toes(stage, paw, radius, shaded("#c08468"));
      // Above the joint, where the leg's swing doesn't bend it.
      const { heart: heartColor } = legs;
      if (hasHaunch && heartColor) stage.at(chain(translation(-8, -26), rotation(-10)), () => heart(stage, heartColor));
    },
  });
}
