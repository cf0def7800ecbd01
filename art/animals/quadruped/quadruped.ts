/*
 * Assembles a plan into a figure: joints for the core of the body, layers from back to front, and
 * the face's measurements. Trunk, tail, legs, ears, head and mane are each drawn around an origin
 * of their own and then placed relative to the chest, the rump or the middle of the trunk. One
 * head transform places the ears, head and mane and also converts the eye, cheek and mouth, so the
 * face stays aligned with the plush under it.
 */
import { mixHex } from "../../../src/shell/color";
import { strand } from "../../felt/hair";
import { apply, chain, scaling, translation } from "../../felt/matrix";
import { softPatch } from "../../felt/paint";
import type { Pt, Spine, Vec } from "../../felt/points";
import { ellipse, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { plushOf } from "../coat";
import { type Figure, GROUND, type Layer, placed } from "../figure";
import { ear } from "./ears";
import { drawHead } from "./head";
import { leg } from "./legs";
import type { Quadruped } from "./plan";
import { backQuills } from "./quills";

/** In head units: the head's joint, which is the face slot's center; the slot's size; where the neck ends. */
const FACE_CENTER: Vec = [-22, 6];
const FACE_SIZE = { width: 170, height: 150 };
const NAPE: Vec = [26, 52];
/** Where the neck begins in an animal that carries its head above its chest. */
const NECK_JOINT: Vec = [-18, -58];

/** Around the middle of the trunk. */
function drawTrunk(stage: Stage, { coat, body, head, quills }: Quadruped): void {
  const [chest, belly, rump] = body.radii;
  const half = body.length / 2;
  // The last point is the nape turned from head units into trunk space, the same mapping as
  // headSpace without its height, so the two must agree. For the kitten it is [-68 - 58 + 30.4,
  // -174 + 60.8], or about [-95.6, -113.2].
  const neck: Spine = [
    [-half - 4, -14, chest * 0.86],
    [-half - 12, -32, body.neckRadius * 1.08],
    [-half + head.at[0] + NAPE[0] * head.size, head.at[1] + NAPE[1] * head.size, body.neckRadius],
  ];
  const back: Spine = [
    [-half, 0, chest * 0.92],
    [half, 0, rump * 0.97],
  ];
  // The middle cushion takes the larger of two widths, so a short trunk still bulges: the kitten
  // gets 136 * 0.6 = 81.6, the hedgehog 126 * 0.8 = 100.8 instead of 36.
  const cushions = [
    ellipse(-half, 0, chest * 0.94, chest),
    ellipse(0, 4, Math.max(body.length * 0.6, belly * 0.8), belly),
    ellipse(half, 0, rump * 0.98, rump),
    tube(back),
    tube(neck),
  ];
  stage.piece(cushions, {
    ...plushOf(coat, [0.42, 0.35]),
    puff: 80,
    height: 0.95,
    paint(context) {
      body.marks?.(context);
      // Centered 10 units below the lowest edge of the belly cushion, so just the upper part of
      // the patch tints the trunk. It covers the lower ends of marks painted before it.
      softPatch(context, body.belly ?? coat.pale, -20, belly + 14, body.length, 44, 0, 0.45);
      softPatch(context, coat.pale, -half - chest * 0.84, 16, 36, 76, 10, 0.4);
      // Whatever shows between swaying quills looks like their shade.
      if (quills) softPatch(context, quills.deep, half * 0.6, -belly * 0.5, rump * 1.6, belly * 1.05, 10, 0.88);
    },
  });
}

/**
 * Serves both tail and mane. The list order is the stacking order, and a lock's index also sets
 * its shade and seed, so inserting one changes the look of those after it.
 */
function drawLocks(stage: Stage, locks: readonly Spine[], color: string): void {
  locks.forEach((spine, index) => {
    const shade = index % 2 ? mixHex(color, "#ffffff", 0.14) : mixHex(color, "#b98a5a", 0.1);
    strand(stage, spine, shade, { seed: 21 + index * 3, lines: 30, puff: 12, shadeTint: [0.8, 0.62, 0.6] });
  });
}

/** Around the middle of the rump. */
function tailLayer({ coat, tail: { joints, of } }: Quadruped): Layer {
  return {
    chain: { bones: ["tailRoot", "tailMid", "tailTip"], spine: joints, depth: "behind" },
    draw(stage) {
      if ("locks" in of) drawLocks(stage, of.locks, of.color);
      else stage.piece(tube(of.skin), { ...plushOf(coat, [0, -0.4]), puff: 24, paint: of.marks });
    },
  };
}

/** In head units. */
function maneLayer({ joints, locks, color }: NonNullable<Quadruped["mane"]>): Layer {
  return {
    chain: { bones: ["maneRoot", "maneTip"], spine: joints, depth: "front" },
    draw: (stage) => drawLocks(stage, locks, color),
  };
}

/** The middle of the trunk lies at x = 0. */
export function quadrupedFigure(animal: Quadruped): Figure {
  const { body, legs, head, mane, quills } = animal;
  // The trunk's middle stands above the ground by leg length plus lift, 116 + 46 = 162 for the
  // kitten. The legs' upper joints then lie exactly lift below it.
  const y = GROUND - legs.length - body.lift;
  const [chestX, rumpX] = [-body.length / 2, body.length / 2];
  const [neckX, neckY] = body.neckJoint ?? NECK_JOINT;
  // Scales head units before moving them, since head.at is in design units. The kitten's eye [-50,
  // -4] lands at x = -68 - 58 - 58.5 = -184.5.
  const headSpace = chain(translation(chestX + head.at[0], y + head.at[1]), scaling(head.size));
  const inHead = (point: Pt) => apply(headSpace, point);

  // Layer order is the overlap: the trunk hides the roots of far legs and tail, near legs cover
  // the back quills, and the mane falls over the near ear. The mouth line needs at least two
  // points, as its first and its second last are both read here.
  return {
    framing: animal.framing,
    coreJoints: {
      root: [0, y + 10],
      spineBack: [rumpX * 0.6, y],
      spineMid: [chestX * 0.2, y],
      chest: [chestX, y],
      neck: [chestX + neckX, y + neckY],
      head: inHead(FACE_CENTER),
      muzzle: inHead(head.mouth[0]!),
    },
    layers: [
      leg(animal, "front", "Far", chestX),
      leg(animal, "back", "Far", rumpX),
      placed(translation(rumpX, y), tailLayer(animal)),
      placed(translation(0, y), { draw: (stage) => drawTrunk(stage, animal) }),
      ...(quills ? [placed(translation(0, y), backQuills(animal, quills))] : []),
      leg(animal, "front", "Near", chestX),
      leg(animal, "back", "Near", rumpX),
      ...animal.neckwear(animal.neckLine).map((layer) => placed(translation(chestX, y), layer)),
      ...[
        ear(animal, "Far"),
        { draw: (stage: Stage) => drawHead(stage, animal) },
        ear(animal, "Near"),
        ...(mane ? [maneLayer(mane)] : []),
      ].map((layer) => placed(headSpace, layer)),
    ],
    face: {
      size: { width: FACE_SIZE.width * head.size, height: FACE_SIZE.height * head.size },
      eyes: [inHead(head.eye)],
      eyeRadius: head.eye[2] * head.size,
      cheeks: [inHead(head.cheek)],
      mouth: inHead(head.mouth.at(-2)!),
      smile: { line: head.mouth.map(inHead), plush: animal.coat.pale },
      tone: head.eyePatch ?? animal.coat.fur,
    },
  };
}
