// A hedgehog's coat of plump felt spikes. Long hair would look like a brush.
import { mixHex, withAlpha } from "../../../src/shell/color";
import { lerp, radians } from "../../../src/shell/numbers";
import { blob } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import { withStops } from "../../felt/paint";
import type { Brush } from "../../felt/piece";
import type { Box, Spine } from "../../felt/points";
import { seededRandom } from "../../felt/random";
import type { Stage } from "../../felt/stage";
import type { Layer } from "../figure";
import type { Quadruped, Quills } from "./plan";

/**
 * The spike stands upright with its root near the origin and its tip at y = -36, so turning it
 * about the origin swings it around its root. The gradient of the pale tip runs over the same
 * length.
 */
const SPIKE_LENGTH = 36;
// biome-ignore format: one outline to a line
const SPIKE = blob([[-9, 6], [-10.5, -8], [-2, -SPIKE_LENGTH], [2, -SPIKE_LENGTH], [10.5, -8], [9, 6]], 8);
/** The way they are combed. */
const [BACK_X, BACK_Y] = [0.8, 0.2];

/**
 * Fills the box with staggered rows: odd rows are shifted by half a spacing, and rows lie 0.8 of a
 * spacing apart. The fixed seed gives the same coat at each drawing. Numbers are drawn only for
 * roots that `grows` accepts, so a changed outline also changes the whims of the roots after it.
 */
function plant(stage: Stage, quills: Quills, box: Box, size: number, grows: (x: number, y: number) => boolean): void {
  const [left, top, right, bottom] = box;
  const spacing = 21 * size;
  const random = seededRandom(5);
  const roots: { x: number; y: number; whim: number }[] = [];
  for (let row = 0, y = top; y < bottom; row++, y += spacing * 0.8) {
    for (let x = left + ((row % 2) * spacing) / 2; x < right; x += spacing) {
      if (grows(x, y)) roots.push({ x: x + (random() - 0.5) * 4, y: y + (random() - 0.5) * 4, whim: random() });
    }
  }
  // Clear up to y = -15 (0.42 of 36), then fading in to the full tip color at y = -31.
  const paleTip: Brush = (context) => {
    const gradient = context.createLinearGradient(0, 0, 0, -SPIKE_LENGTH);
    context.fillStyle = withStops(gradient, [0.42, withAlpha(quills.tip, 0)], [0.86, quills.tip]);
    context.fillRect(-20, -50, 40, 70);
  };
  const look = { puff: 9, shadeTint: [0.6, 0.48, 0.64], paint: paleTip, ...shadowed(0.5, 3.4, 1.8, 0.6) } as const;

  // Those further back come first, so that every root lies under the next tip.
  roots.sort((a, b) => (b.x - a.x) * BACK_X + (b.y - a.y) * BACK_Y);
  for (const { x, y, whim } of roots) {
    const outX = ((x - (left + right) / 2) / (right - left)) * 1.8;
    const outY = ((y - (top + bottom) / 2 - 14) / (bottom - top)) * 2.6;
    // The spikes fan out from the middle of the box, with the combing added. In the middle that
    // leaves atan2(0.2, 0.8), about 14 degrees; the 90 is added because an unturned spike points
    // up, not right. The whim tilts it by up to 6 degrees either way.
    const angle = Math.atan2(outY + BACK_Y, outX + BACK_X) / radians(1) + 90 + (whim - 0.5) * 12;
    const color = mixHex(quills.color, quills.deep, whim * 0.45);
    stage.at(chain(translation(x, y), rotation(angle), scaling(size)), () => stage.piece(SPIKE, { ...look, color }));
  }
}

/** The back of the head, in head units. */
export function headQuills(stage: Stage, quills: Quills): void {
  const behindFace = (x: number, y: number) =>
    Math.hypot(x / 90, y / 84) < 1.03 && x > Math.max(4, 20 + y * 0.42) && y < 50;
  plant(stage, quills, [-44, -96, 96, 62], 0.95, behindFace);
}

/** The dome of the back, around the middle of the trunk. */
export function backQuills({ body }: Quadruped, quills: Quills): Layer {
  const [, height, rump] = body.radii;
  const width = body.length / 2 + rump + 4;
  const onDome = (x: number, y: number) =>
    Math.hypot(x / width, y / (height + 4)) < 1 && y < height * lerp(0.22, 0.5, (x / width + 1) / 2);
  // Three points for two bones. Being "front-tucked", the coat is cut at the first point and what
  // lies before it joins the body core; the second point parts the two bones.
  const spine: Spine = [
    [width * 0.35, -height * 0.1, height],
    [width * 0.75, -height * 0.14, height * 0.8],
    [width * 1.15, -height * 0.18, height * 0.4],
  ];
  return {
    chain: { bones: ["quillRoot", "quillTip"], spine, depth: "front-tucked" },
    draw: (stage) => plant(stage, quills, [-width, -height - 8, width, height], 1.12, onDome),
  };
}
