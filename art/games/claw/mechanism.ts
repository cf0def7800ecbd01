// The claw: a felt cap, brass joints and padded fingers, drawn on 512 by 512 units.
import { mixHex } from "../../../src/shell/color";
import { lerp, radians } from "../../../src/shell/numbers";
import { curve } from "../../felt/curves";
import { shadowed } from "../../felt/materials";
import { translation } from "../../felt/matrix";
import { stitch } from "../../felt/needlework";
import { button, star } from "../../felt/notions";
import { steps, sweep, symmetric } from "../../felt/outlines";
import type { Vec } from "../../felt/points";
import { seam } from "../../felt/relief";
import { ellipse, pillow, tube } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { CABINET } from "./cabinet";
import { mirrored } from "./toys/toy";

/**
 * The fixed length lets finger name all six points when it takes them apart, so whatever builds a
 * chain must deliver exactly six.
 */
type Joints = [Vec, Vec, Vec, Vec, Vec, Vec];

const HUB = translation(256, 156);
const brass = (puff: number) => ({ color: CABINET.gold, material: "brass" as const, puff, ...shadowed(0.45, 6, 4) });

/** The right finger's root, its knuckle, and four links that curl inward as the claw closes from 0 to 1. */
function joints(closure: number): Joints {
  const chain: Vec[] = [[54, 22]];
  // Degrees are measured from straight down, and a negative angle points back to the middle. The
  // five links run 84, 58, 37, 16, -5 when open and 62, 9, -20, -49, -78 when closed.
  let degrees = lerp(84, 62, closure);
  for (let link = 0; link < 5; link++) {
    const [x, y] = chain[link]!;
    chain.push([x + Math.sin(radians(degrees)) * 59, y + Math.cos(radians(degrees)) * 59]);
    // The first bend, at the knuckle, sets a new angle outright. The later ones subtract a fixed
    // step of 21 to 29 degrees, which gives the even curl.
    degrees = link ? degrees - lerp(21, 29, closure) : lerp(58, 9, closure);
  }
  return chain as Joints;
}

/** One felt skin over the links, with a soft tip that cannot hurt a toy. */
function finger(stage: Stage, [root, knuckle, first, second, third, end]: Joints, shade = 0): void {
  // A shade of 0 leaves the colors as they are. The rear finger passes 0.3 to sink into the dark.
  const dye = (color: string) => mixHex(color, "#2a2444", shade);
  const metal = (puff: number) => ({ ...brass(puff), color: dye(CABINET.gold) });
  const between = (from: Vec, to: Vec, share: number): Vec => [
    lerp(from[0], to[0], share),
    lerp(from[1], to[1], share),
  ];
  stage.piece(
    tube([
      [...root, 13],
      [...knuckle, 13],
    ]),
    metal(12),
  );
  stage.piece(
    tube([
      [...third, 21],
      [...between(third, end, 0.62), 28],
    ]),
    { color: dye("#ffe3b8"), puff: 26, ...shadowed(0.45, 6, 4) },
  );
  stage.piece(
    tube(
      [
        [...knuckle, 21],
        [...first, 27],
        [...second, 26],
        [...third, 21],
      ],
      { endCap: 0.3 },
    ),
    { color: dye("#e8675e"), puff: 26, ...shadowed(0.45, 7, 4) },
  );
  // The slice drops points at both ends of the curve, so the stitches stay clear of the knuckle
  // and the brass band.
  stitch(stage, curve([knuckle, first, second, third], false, 12).slice(8, 32), {
    length: 8,
    gap: 6,
    width: 3,
    color: CABINET.trim,
  });
  // The band runs from 80% of the link before the third joint to 16% of the one after it, and so
  // covers the place where skin and tip meet.
  stage.piece(
    tube(
      [
        [...between(second, third, 0.8), 23],
        [...between(third, end, 0.16), 22],
      ],
      { startCap: 0.3, endCap: 0.3 },
    ),
    metal(8),
  );
  // The knuckle comes last because it hides where the metal bar enters the felt.
  stage.piece(ellipse(...knuckle, 21), metal(12));
}

/** The cap and the two side fingers, which pass in front of a toy. */
export function drawClaw(stage: Stage, closure: number): void {
  stage.at(HUB, () => {
    // The fingers go first so that the cap covers their roots. Only the right one is worked out;
    // mirrored supplies the left.
    mirrored(stage, () => finger(stage, joints(closure)));
    stage.piece(symmetric("0,12 82,2 84,22 46,40 0,45"), brass(16));
    stage.piece(symmetric("0,-78 42,-70 78,-36 86,10! 44,23 0,27"), {
      color: "#e8675e",
      puff: 60,
      ...shadowed(0.5, 8, 5),
      bumpDepth: 5,
      bump(context) {
        // The seams fan out from the top: for x 42 the points lie at 4.2, 33.6 and 42, while the
        // middle seam stays straight.
        for (const x of [-42, 0, 42])
          seam(
            context,
            curve([
              [x * 0.1, -80],
              [x * 0.8, -36],
              [x, 30],
            ]),
            { width: 2.4, depth: 0.8 },
          );
      },
    });
    stitch(stage, sweep("-76,0 -42,12 0,16 42,12 76,0"), { length: 8, gap: 6, width: 3.2, color: CABINET.trim });
    star(stage, 0, -28, 25, CABINET.sun);
    stage.piece(pillow(0, -80, 25, 13), brass(10));
  });
}

export function drawRearFinger(stage: Stage): void {
  // Seen from the front, this finger hangs straight down and takes no closure. The steps give 26,
  // 59, 92, 125, 158 and 191, the six points that the cast to Joints promises.
  stage.at(HUB, () => finger(stage, steps(26, 191, 33).map((y): Vec => [0, y]) as Joints, 0.3));
}

/** The trolley that runs along the rail, in the middle of its frame. */
export function drawTrolley(stage: Stage): void {
  stage.at(translation(256, 256), () => {
    stage.piece(pillow(0, 42, 22, 16), brass(10));
    stage.piece(pillow(0, 0, 104, 38, 3.4), { color: "#e8675e", puff: 30, ...shadowed(0.45, 6, 4) });
    for (const x of [-58, 58]) button(stage, x, 0, 24, CABINET.sun, CABINET.body);
  });
}
