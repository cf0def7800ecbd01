/*
 * Builds one leg as a chain of three bones from hip to ground, together with its drawing: a shank
 * and then a foot, picked from a table by the kind named in the plan. Feet are drawn around their
 * own origin at full size, then moved, turned and scaled into place. The layer is in figure space,
 * so it needs no further placing.
 */
import { mixHex } from "../../../src/shell/color";
import { blob, curve } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { mirror, type Side, type Spine, type Vec } from "../../felt/points";
import { seam } from "../../felt/relief";
import { tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { GROUND, type Layer } from "../figure";
import type { Bird } from "./plan";

// biome-ignore format: one outline to a line
const FOOT: { webHalf: Vec[]; rib: Vec[]; outerToe: Spine; middleToe: Spine } = {
  webHalf: [[30, -14], [54, 8], [56, 24], [42, 30], [28, 23], [14, 32]],
  rib: [[7, -7], [16, 8], [26, 22]],
  outerToe: [[0, -12, 12], [19, 2, 11], [33, 12, 11]],
  middleToe: [[0, -12, 12], [0, 19, 12]],
};
/** From the origin of a foot to its sole. */
const FOOT_HEIGHT = 33;

const FEET: Record<Bird["legs"]["foot"], (stage: Stage, color: string) => void> = {
  webbed(stage, color) {
    const ribs = [curve(FOOT.rib), curve(mirror(FOOT.rib))];
    // The outline runs from the heel down the right half to the front. The mirrored half is
    // reversed to lead back up, or the line would cross itself.
    stage.piece(blob([[0, -20], ...FOOT.webHalf, [0, 36], ...mirror(FOOT.webHalf).reverse()], 10), {
      color,
      puff: 17,
      ...shadowed(0.4, 5, 2.6, 1),
      bump(context) {
        for (const rib of ribs) seam(context, rib, { width: 2.4, pucker: 0, depth: 0.7 });
      },
    });
    // The stitches follow the same lines as the seams pressed in above, so they sit in the
    // grooves.
    for (const rib of ribs) stitch(stage, rib, { length: 5, gap: 3.6, width: 1.9, color: "#ffd9a6" });
  },
  toed(stage, color) {
    // The three toes go in as one piece, so they share one surface without seams between them.
    const toes = [mirror(FOOT.outerToe), FOOT.middleToe, FOOT.outerToe].map((toe) => tube(toe));
    stage.piece(toes, { color, puff: 12 });
  },
};

export function leg({ legs }: Bird, side: Side): Layer {
  const name = side < 0 ? "L" : "R";
  const hip: Vec = [side * legs.apart, GROUND - legs.length];
  // The foot's origin rises with its size to keep the sole on the ground: the duckling's lies at
  // 600 - 33 * 0.92 = 569.64.
  const foot: Vec = [hip[0] + side * 5, GROUND - FOOT_HEIGHT * legs.footSize];
  const footRadius = 40 * legs.footSize;
  return {
    chain: {
      bones: [`leg${name}`, `foot${name}`, `toe${name}`],
      spine: [
        [...hip, legs.radius],
        [foot[0], foot[1] - 12 * legs.footSize, footRadius / 2],
        [foot[0], foot[1] + 10 * legs.footSize, footRadius],
        [foot[0], GROUND, footRadius],
      ],
      depth: side < 0 ? "behind" : "front-tucked",
    },
    draw(stage) {
      // The shank starts 26 above the hip, where the body, a later layer, covers its end. The foot
      // is drawn after it and hides the lower end.
      const shank: Spine = [
        [hip[0], hip[1] - 26, legs.radius],
        [foot[0] - side, foot[1] - 8, legs.radius * 0.86],
      ];
      stage.piece(tube(shank), { color: mixHex(legs.color, "#a03a20", 0.16), puff: 12 });
      const footSpace = chain(translation(...foot), rotation(-side * 7), scaling(legs.footSize));
      stage.at(footSpace, () => FEET[legs.foot](stage, legs.color));
    },
  };
}
