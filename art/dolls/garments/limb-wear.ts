// What sleeves and trouser legs are made of. Places along a limb: 0 shoulder or hip, 1 elbow or knee, 2 wrist or ankle.
import { lerp } from "../../../src/shell/numbers";
import { blob } from "../../felt/curves";
import { limbAnchor } from "../../felt/limbs";
import { shadowed } from "../../felt/materials";
import { chain, type Matrix, rotation, scaling, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import type { Piece } from "../../felt/piece";
import { inset, type SpinePoint } from "../../felt/points";
import { pillow, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { SKIN } from "../figure/doll";
import { type Arm, along, frameAt, type Limb } from "../figure/limb";
import { FINE_STITCH } from "./trimmings";

export interface LimbTube extends Piece {
  from?: number;
  to?: number;
  /** Spread evenly between `from` and `to`. */
  radii: readonly number[];
  /** How far each end bulges: 1 is a half ball, 0.2 a hem. */
  startCap?: number;
  endCap?: number;
}

/** One skin over a stretch of a limb, smooth at any bend. */
export function limbTube(stage: Stage, limb: Limb, style: LimbTube): void {
  const { from = 0, to = 2, radii, startCap = 0.9, endCap = 0.3, ...cloth } = style;
  const spine = radii.map((radius, index): SpinePoint => {
    const [x, y, size] = along(limb, lerp(from, to, index / (radii.length - 1)));
    return [x, y, radius * size];
  });
  stage.piece(tube(spine, { startCap, endCap }), {
    puff: 17,
    anchor: limbAnchor(limb.joints),
    ...shadowed(0.45, 4.5, 2),
    ...cloth,
  });
}

export interface LimbBand extends Piece {
  halfWidth: number;
  halfLength: number;
  /** The color of a running stitch along its middle. */
  thread?: string;
}

/** A cuff, turn-up or stripe round a limb. */
export function limbBand(stage: Stage, limb: Limb, place: number, style: LimbBand): void {
  const { halfWidth, halfLength, thread, ...cloth } = style;
  stage.at(frameAt(limb, place), () => {
    stage.piece(pillow(0, 0, halfWidth, halfLength, 3.4), { puff: 7, ...shadowed(0.35, 2.4, 2.6, 1), ...cloth });
    if (!thread) return;
    const reach = halfWidth - 4;
    stitch(
      stage,
      [
        [-reach, -0.5],
        [0, 0.6],
        [reach, -0.5],
      ],
      { ...FINE_STITCH, color: thread },
    );
  });
}

/** With its wrist on the origin, fingers down and thumb towards -x. */
const MITTEN = [
  blob([
    [-8.5, -4],
    [8.5, -4],
    [11, 8],
    [8, 18],
    [0, 21],
    [-8, 18],
    [-10.5, 8],
  ]),
  tube([
    [-6, 4, 4.2],
    [-12.5, 9.5, 4.3],
  ]),
];

export interface Sleeve {
  /** From the shoulder to the wrist. For a short sleeve, make this the bare arm and lay a `limbTube` over it. */
  tube: LimbTube;
  cuff?: LimbBand;
  /** 1.16 suits a child and 0.84 a lady. */
  handSize: number;
  /** Instead of bare skin. */
  glove?: Piece;
}

export const BARE_SKIN: Piece = { material: "skin", color: SKIN };

/** A whole arm: hand, sleeve and cuff. */
export function sleevedArm(stage: Stage, arm: Arm, { tube, cuff, handSize, glove = BARE_SKIN }: Sleeve): void {
  const hand = (space: Matrix) =>
    stage.at(space, () => stage.piece(MITTEN, { puff: 12, ...shadowed(0.35, 2.4, 2.6, 1), ...glove }));

  if (!arm.endOn) {
    hand(chain(frameAt(arm, 2), translation(0, 4), scaling(handSize)));
    limbTube(stage, arm, tube);
    if (cuff) limbBand(stage, arm, 2, cuff);
    return;
  }

  // We look into the cuff, and the open hand is the nearest thing.
  const [x, y, size] = arm.joints[2];
  const atWrist = chain(translation(x, y), scaling(size));
  limbTube(stage, arm, { ...tube, endCap: 0.9 });
  if (cuff) {
    const { halfWidth, halfLength: _unseen, thread, ...cloth } = cuff;
    const opening = pillow(0, 0, halfWidth, halfWidth - 2, 2.4);
    stage.at(atWrist, () => {
      stage.piece(opening, { puff: 8, ...cloth });
      if (thread) stitch(stage, inset(opening, 4), { ...FINE_STITCH, closed: true, color: thread });
    });
  }
  const palm = handSize * 1.1;
  hand(chain(atWrist, rotation(180 + arm.side * 16), translation(0, -4), scaling(arm.side * palm, palm)));
}
