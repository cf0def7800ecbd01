// In head units.
import { arc, blob } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { blush, satin, thread } from "../../felt/needlework";
import { fillOval } from "../../felt/paint";
import type { Spine, Vec } from "../../felt/points";
import { tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { plushOf } from "../coat";
import type { Quadruped } from "./plan";
import { headQuills } from "./quills";

const SHORT_PILE = { length: 5.5 };
// biome-ignore format: one spine to a line
/** The fur that hides the roots of a hedgehog's foremost quills. */
const RUFF: Spine = [[-26, -64, 12], [-14, -34, 30], [4, 4, 32], [18, 36, 28], [26, 54, 16]];

/**
 * The animal faces left, so whiskers sweep back towards positive x. From [-62, 44] the middle tip
 * is [4, 48] and the outer ones [-5, 23] and [-5, 73].
 */
function whiskers(stage: Stage, [x, y]: Vec): void {
  for (const row of [-1, 0, 1]) {
    const tip: Vec = [x + 66 - Math.abs(row) * 9, y + 4 + row * 25];
    thread(stage, arc([x, y + row * 4.5], tip, 8 - row), { width: 1.9, color: "#fffaf0", ply: false, shadow: 0.3 });
    stage.draw((context) => fillOval(context, "rgba(150,90,70,.55)", x - 1 - Math.abs(row) * 7, y + row * 9, 1.7));
  }
}

/**
 * Paints from back to front: the skull overlaps the chin, and nose and mouth need the muzzle
 * beneath them. The eye is not drawn here; quadrupedFigure passes it on in the figure's face.
 */
export function drawHead(stage: Stage, { coat, head, quills }: Quadruped): void {
  stage.piece(head.chin, { ...plushOf(coat, [0.1, 0.4], SHORT_PILE), color: coat.pale, puff: 20 });
  stage.piece(head.skull, {
    ...plushOf(coat, [0.5, 0.12]),
    puff: 90,
    height: 0.95,
    paint: head.marks,
    ...shadowed(0.45, 10, 6),
  });
  // The ruff has to follow the quills to cover their roots, and both must precede the blush and
  // muzzle, which lie on top.
  if (quills) {
    headQuills(stage, quills);
    stage.piece(tube(RUFF), {
      ...plushOf(coat, [0.8, -0.2]),
      puff: 16,
      melt: [-4, 8, 22, -3],
      ...shadowed(0.4, 4, 1, 2),
    });
  }
  blush(stage, ...head.cheek, { color: "#f4736a", alpha: 0.55 });
  // The melt fades the rear edge into the skull. In the kitten it is clear at x = -34 and solid
  // from -66, while the snout reaches -130.
  stage.piece(head.muzzle, {
    ...plushOf(coat, [0.5, 0.1], SHORT_PILE),
    color: coat.pale,
    puff: 30,
    height: 0.8,
    melt: head.muzzleMelt,
    ...shadowed(0.22, 6, 3, 1),
  });
  thread(stage, head.mouth, { width: 3.4, color: "#8c4a3e" });
  satin(stage, blob(head.nose.outline, 10), head.nose.color, { fiberAngle: 20, puff: 6 });
  if (head.whiskersAt) whiskers(stage, head.whiskersAt);
}
