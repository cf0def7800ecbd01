// The ears, noses and mouths that several toys have.
import { shadowed, TINTS } from "../../../felt/materials";
import { chain, scaling, transform, translation } from "../../../felt/matrix";
import { satin, thread } from "../../../felt/needlework";
import { outline, points, symmetric } from "../../../felt/outlines";
import type { Brush } from "../../../felt/piece";
import type { Shape } from "../../../felt/points";
import type { Stage } from "../../../felt/stage";
import { fur } from "../../kit/plush";
import { mirrored, pelt, type Toy } from "./toy";

/**
 * Shapes one ear on the right and lets mirrored repeat it on the left. The optional paint goes on
 * the fur alone, so the lining keeps its plain color.
 */
export function pointedEars(stage: Stage, toy: Toy, lining: string, paint?: Brush): void {
  mirrored(stage, () => {
    stage.piece(outline("46,130 74,60 122,14 136,18 152,84 144,170"), { ...pelt(toy, 26, [0, -0.5]), paint });
    stage.piece(outline("74,118 96,74 122,48 133,90 126,140"), {
      color: lining,
      puff: 10,
      height: 0.5,
      ...shadowed(0.35, 6, 2),
    });
  });
}

export function muzzle(stage: Stage, shape: Shape, color: string): void {
  stage.piece(shape, {
    color,
    puff: 34,
    height: 0.8,
    ...fur(TINTS.cream, [0, 0.3], { length: 6 }),
    ...shadowed(0.28, 8),
  });
}

/** A nose of this half-width with a small smile under it. */
export function snout(stage: Stage, y: number, size: number, noseColor: string, mouthColor = "#6b3a2c"): void {
  // The nose is scaled around the origin first and then moved to y, so its position doesn't depend
  // on its size.
  const nose = transform(chain(translation(0, y), scaling(size, size * 0.72)), symmetric("0.4,-1 1,-0.5 0.5,0.6 0,1"));
  satin(stage, nose, noseColor, { puff: 8, fiberAngle: 90, shine: 0.25 });
  // The mouth starts at 0.68 of the size while the nose ends at 0.72, so the thread begins just
  // under the nose's tip and leaves no gap. The smile itself keeps the same size on all toys.
  stage.at(translation(0, y + size * 0.68), () => {
    thread(stage, points("0,0 0,11"), { width: 4.2, color: mouthColor });
    mirrored(stage, () => thread(stage, points("0,11 8,20 20,16"), { width: 4.2, color: mouthColor }));
  });
}
