/*
 * Sews one toy's face in layers: cheeks and eyes first, then the muzzle, the mouth and the nose,
 * with whiskers last unless the breed is of the dog school. sewFace moves the origin before it
 * calls a helper, so eye works around the middle of an eye and mouth around the foot of the nose.
 * The pose picks the expression, while the breed supplies eye size, lids, iris and muzzle color.
 */
import { TAU } from "../../../src/shell/numbers";
import { shadowed } from "../../felt/materials";
import { blush, satin, thread } from "../../felt/needlework";
import { bead } from "../../felt/notions";
import { outline, points, steps, symmetric } from "../../felt/outlines";
import { fillOval } from "../../felt/paint";
import { bothSides, type Line } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import { patch, yarn } from "../../world/kit/cloth";
import type { Breed, Eyes, Mouth, Sewing } from "./breed";

const DARK = "#2a1518";
const LIP = "#6b3a34";

/**
 * The radius grows from 3 to 25 while the angle makes 2.2 turns; at t = 0.5 the thread is 14 from
 * the middle after 1.1 turns.
 */
const SPIRAL: Line = steps(0, 1, 1 / 36).map((t) => [
  (3 + 22 * t) * Math.cos(t * 2.2 * TAU),
  (3 + 22 * t) * Math.sin(t * 2.2 * TAU),
]);

/** The stitches of the right eye, around its middle. */
const SEWN_EYES: Partial<Record<Eyes, Line[]>> = {
  happy: [points("-24,8 -13,-8 0,-13 13,-8 24,8")],
  closed: [points("-24,-2 -13,9 0,12 13,9 24,-2")],
  squeezed: [points("22,-17 -18,0"), points("-18,0 22,15")],
  dizzy: [SPIRAL],
};

function eye({ stage }: Sewing, breed: Breed, eyes: Eyes, side: number): void {
  // Expressions without an entry here, such as open, wide and fierce, fall through to the glass
  // bead below.
  const sewn = SEWN_EYES[eyes];
  if (sewn) {
    for (const line of sewn)
      thread(
        stage,
        line.map(([x, y]) => [x * side, y]),
        { width: eyes === "dizzy" ? 5.5 : 8, color: DARK, steps: 4 },
      );
    return;
  }
  const size = (breed.eyeSize ?? 1) * (eyes === "wide" ? 1.12 : 1);
  const [width, height] = [25 * size, 30 * size];
  // A lid is the part of the bead that is left out, so that it always has the fur's own color.
  const lids = eyes === "open" ? (breed.lids ?? 0) : eyes === "fierce" ? 0.24 : 0;
  // Tilts the lid so that it hangs lower towards the nose. On the right eye at size 1, a fierce
  // lid has y = -15.6 in the middle, -5.1 at x = -25 and -26.1 at x = 25.
  const slope = eyes === "fierce" ? -0.42 * side : 0;
  // With no lid the cut lies at -60, well above a bead 30 high at size 1, so nothing is cut off. A
  // lid of 0.5 gives y = 0 and hides the upper half.
  const lidAt = (x: number) => [x, (lids > 0 ? height * (2 * lids - 1) : -60) + x * slope] as const;
  stage.within([lidAt(-60), lidAt(60), [60, 60], [-60, 60]], () =>
    bead(stage, 0, 0, width, height, { iris: breed.iris }),
  );
  if (lids > 0) thread(stage, [lidAt(-width - 3), lidAt(width + 3)], { width: 7, color: DARK });
}

const OPEN_MOUTHS: Partial<Record<Mouth, readonly [width: number, depth: number]>> = {
  open: [27, 44],
  shout: [42, 66],
  round: [17, 40],
};

/** The origin is the foot of the nose. */
function mouth({ stage }: Sewing, kind: Mouth): void {
  const open = OPEN_MOUTHS[kind];
  if (open) {
    const [width, depth] = open;
    stage.piece(
      symmetric(`0,10 ${width * 0.6},15 ${width},18 ${width * 0.8},${depth * 0.74 + 6} 0,${depth + 10}`),
      patch("#7c2434", {
        ...shadowed(0.3, 3, 1),
        // The oval's middle is 4 above the mouth's lowest point, so only its upper part can lie
        // inside the mouth.
        paint: (context) => fillOval(context, "#f4868f", 0, depth + 6, width * 0.72, depth * 0.42),
      }),
    );
    if (kind === "shout")
      bothSides((side) => stage.piece(outline(`${side * 19},17! ${side * 33},19! ${side * 26},35!`), patch("#fffdf6")));
  }
  if (kind === "tongue") satin(stage, symmetric("0,16 15,20 16,42 0,56"), "#f0808a", { puff: 8 });
  thread(stage, points("0,0 0,11"), { width: 4.6, color: LIP });
  // The corners reach at least 26 out, and further when the open mouth is wider: 27 for open, 42
  // for shout.
  const lip = kind === "frown" ? "0,11 10,17 20,27" : `0,11 11,21 ${Math.max(26, open?.[0] ?? 0)},15`;
  if (kind !== "round")
    bothSides((side) => stage.put([0, 0, side], () => thread(stage, points(lip), { width: 4.6, color: LIP })));
}

export function sewFace(sewing: Sewing, breed: Breed): void {
  const { stage, pose, coat } = sewing;
  const isDog = breed.school === "dog";
  bothSides((side) => {
    blush(stage, side * 112, 264, 32, 21, { color: "#f4736a", alpha: 0.5 });
    // A wink is split here into two plain expressions, the right eye happy and the left open, so
    // eye needs no case for it.
    const eyes = pose.eyes === "wink" ? (side > 0 ? "happy" : "open") : pose.eyes;
    stage.put([side * 72, 210], () => eye(sewing, breed, eyes, side));
  });
  const snout = isDog
    ? [ellipse(0, 264, 62, 46)]
    : [ellipse(-27, 268, 38, 30), ellipse(27, 268, 38, 30), ellipse(0, 286, 30, 23)];
  stage.piece(
    snout,
    coat(breed.muzzle ?? breed.pale, 34, {
      height: 0.8,
      material: "fleece",
      fur: { length: 5 },
      ...shadowed(0.26, 8, 3),
    }),
  );
  stage.put([0, 256], () => mouth(sewing, pose.mouth));
  // Sewn after the mouth: a dog's nose reaches down to 261 and covers the top of the mouth's
  // thread, which starts at 256. At size 0.68 the nose ends at about 256.
  stage.put([0, 245, isDog ? 1 : 0.68], () =>
    satin(stage, symmetric("0,-16 14,-15 23,-7 12,10 0,16"), isDog ? "#3f2830" : "#e8787c", { puff: 9, shine: 0.3 }),
  );
  if (isDog) return;
  bothSides((side) =>
    stage.put([0, 0, side], () => {
      for (const whisker of ["62,256 110,246 160,246", "62,268 110,270 156,282"])
        yarn(stage, points(whisker), "#fffaf0", 3.4);
    }),
  );
}
