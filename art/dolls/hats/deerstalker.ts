/*
 * Builds the draw function of a deerstalker: the colours are fixed first, and the function that
 * comes back is called with a stage and a head. The head's yaw becomes a view, which decides where
 * the flaps' edges, the middle seam and the two peaks fall in the picture. Everything is drawn
 * inside the hat's frame from back to front: the far peak, the crown, the flaps, the bow and at
 * last the near peak. The outline of a flap is worked out on its own beforehand, so that a flap
 * which is out of sight can be left out.
 */
import { mixHex } from "../../../src/shell/color";
import { blob, curve } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { chain, scaling, translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { bow } from "../../felt/notions";
import { inset, type Knot, type Side, type Vec } from "../../felt/points";
import { seam } from "../../felt/relief";
import type { Stage } from "../../felt/stage";
import type { Head } from "../figure/doll";
import { isTurned, type Place, type View, viewFrom } from "../figure/view";
import { HEM_STITCH } from "../garments/trimmings";
import { hatFrame } from "./hat-frame";
import { drawPeak } from "./peak";
import { type PlaidColors, plaid } from "./plaid";

/**
 * The crown has the plain cloth colour, while the flaps and peaks mix it with 10 and 6 percent of
 * a cream, so that they stand out from it.
 */
export interface DeerstalkerColors {
  cloth: string;
  check: PlaidColors;
  ribbon: string;
  thread: string;
}

// biome-ignore format: one shape a line
const SHAPES = {
  crown: [[-104, -44], [-110, -82], [-88, -126], [-46, -150], [0, -156], [46, -150], [88, -126], [110, -82], [104, -44], [60, -58], [0, -64], [-60, -58]],
  flapEdge: [[76, -46, 56], [66, -72, 66], [52, -110, 58], [22, -142, 36], [10, -163, 4]],
  // Where an edge of a flap has turned away, the flap ends at the hat's rim.
  rim: [[107, -40], [116, -84], [92, -132], [40, -160], [10, -163]],
} satisfies { crown: Vec[]; flapEdge: Place[]; rim: Vec[] };

/** On a hat that flies up higher than this, the hair no longer hides the flaps' corners at the rim. */
const HIGHEST_IN_HAIR = 10;

/** The outline of an ear flap that is tied up on the crown; nothing when it is out of sight. */
function flapKnots(view: View, side: Side, isClear: boolean): Knot[] | undefined {
  // Puts the rim on the side of the picture where this flap is seen, which swaps once the doll has
  // its back to us. Math.sign gives 0 for a cosine of exactly 0, and without the `|| 1` all five
  // points would collapse onto x 0.
  const rim = SHAPES.rim.map(([x, y]): Vec => [Math.sign(side * view.cos || 1) * x, y]);
  const edge = (direction: number) => SHAPES.flapEdge.map(([x, y, z]) => view.project([side * x, y, z * direction]));
  // A point that has turned away is replaced by the rim point of the same index, so flapEdge and
  // rim need the same number of points in the same order, from the ear upwards.
  const visiblePart = (places: Place[]) =>
    places.map(([x, y, depth], index): Vec => (depth > 0 ? [x, y] : rim[index]!));
  const [front, back] = [edge(1), edge(-1)];
  const [earX, earY, earDepth] = view.project([side * 107, -38, 0]);

  let [first, second] = [visiblePart(front), visiblePart(back)];
  // The ear is well round the far side: what is left of the flap lies between the edge nearer to
  // us and the rim. It is dropped if that strip is less than 12 units wide at its second point, or
  // if the edge is already more than 112 units out.
  if (earDepth < -20) {
    first = (front[1]![2] > back[1]![2] ? front : back).map(([x, y]) => [x, y]);
    second = rim;
    const sliver = Math.abs(second[1]![0] - first[1]![0]);
    if (sliver < 12 || Math.abs(first[1]![0]) > 112) return undefined;
  }
  const corner = ([x, y]: Vec): Knot => [x, y, "c"];
  const overEar: Knot[] = earDepth > 20 ? [[earX, earY]] : [];
  const up = [corner(first[0]!), ...first.slice(1, 4), corner(first[4]!)];
  const [rimX, rimY] = second[0]!;
  const end: Knot = isClear ? [0.95 * rimX, rimY] : corner(second[0]!);
  // The outline goes up the first edge and comes down the second, whose top point is left out
  // because the first edge has closed the top already. A knot over the ear, if there is one, comes
  // last and lies between the two lower ends.
  return [...up, ...second.slice(1, 4).toReversed(), end, ...overEar];
}

function drawCrown(stage: Stage, view: View, { cloth, check }: DeerstalkerColors): void {
  const width = 1 - 0.03 * Math.abs(view.sin);
  // The seam is straight when seen from the front and bulges as the head turns. With a sine of 0.5
  // and a positive cosine it passes through x 15, 47.5 and 56; with a negative cosine these change
  // sign, since we then look at the other half of the seam.
  const towardsSeam = Math.sign(view.cos) * view.sin;
  const middleSeam = curve([
    [30 * towardsSeam, -158],
    [95 * towardsSeam, -110],
    [112 * towardsSeam, -60],
  ]);
  stage.piece(blob(SHAPES.crown.map(([x, y]) => [x * width, y])), {
    color: cloth,
    puff: 60,
    height: 0.8,
    paint: plaid(check, view, -60, 118),
    bumpDepth: 2.4,
    bump: (context) => seam(context, middleSeam, { width: 1.8, pucker: 3.4, depth: 0.7 }),
    ...shadowed(0.5, 6, 4, 1),
  });
}

/** A crown, two ear flaps tied up under a bow, a peak in front and one behind. */
export function deerstalker(colors: DeerstalkerColors) {
  const { cloth, check, ribbon, thread } = colors;
  const paler = (amount: number) => mixHex(cloth, "#fff0d0", amount);

  return (stage: Stage, head: Head) => {
    const view = viewFrom(head.view.yaw);
    const nearPeak = view.cos >= 0 ? 1 : -1;
    const peak = (direction: number) => {
      // Each part sets its own count instead of running on from the last one, so a far peak or a
      // flap that is left out does not change the count of the parts after it.
      stage.pieceCount = 4500 + direction;
      drawPeak(stage, head.view, direction, { color: paler(0.06), paint: plaid(check, view, -30, 130) }, thread);
    };
    const flap = (side: Side) => {
      const knots = flapKnots(view, side, head.pose.hatLift > HIGHEST_IN_HAIR);
      if (!knots) return;
      const outline = blob(knots, 12);
      stage.pieceCount = 4520 + side;
      const paint = plaid(check, view, -66, 126);
      stage.piece(outline, { color: paler(0.1), puff: 18, paint, ...shadowed(0.5, 5, 3) });
      stitch(stage, inset(outline, 5), { ...HEM_STITCH, closed: true, color: thread });
    };

    // The rightmost matrix works first: y -50 of the crown goes to 0, is flattened to 92 percent
    // there, and lands on -56, the height of the band. The top at -156 ends at -153.52, so the hat
    // gets lower without leaving the band.
    stage.at(chain(hatFrame(head), translation(0, -56), scaling(1, 0.92), translation(0, 50)), () => {
      if (isTurned(view)) peak(-nearPeak);
      stage.pieceCount = 4510;
      drawCrown(stage, view, colors);
      flap(1);
      flap(-1);
      stage.pieceCount = 4530;
      // The bow is drawn about its own origin, so that it narrows in its place, down to 58 percent
      // in profile.
      const bowFrame = chain(translation(0, -160), scaling(0.58 + 0.42 * Math.abs(view.cos), 1));
      stage.at(bowFrame, () => bow(stage, 0, 0, 26, ribbon));
      peak(nearPeak);
    });
  };
}
