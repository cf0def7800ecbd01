// The machine, in the units of its scene. The wall behind the claw stays calm; what catches the eye is at the rim.
import { CABINET_LAMPS, CABINET_SIZE, CHUTE_BOX, RAIL_Y, WORLD_TOP } from "../../../src/games/claw/cabinet-layout";
import { mixHex, withAlpha } from "../../../src/shell/color";
import { shadowed } from "../../felt/materials";
import { translation } from "../../felt/matrix";
import { stitch, thread } from "../../felt/needlework";
import { star } from "../../felt/notions";
import { cord, cycle, points, slab, steps, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { channels, dots, fillPolygon, layered, ombre, stripes } from "../../felt/patterns";
import { inset } from "../../felt/points";
import { seededRandom } from "../../felt/random";
import { ellipse, frameShape, roundedRect } from "../../felt/shapes";
import type { Diorama } from "../../world/kit/diorama";
import { cloud } from "../../world/kit/outdoors";

/**
 * The claw's mechanism takes its brass, trim and star colors from here too, so a change recolors
 * both the cabinet and the claw.
 */
export const CABINET = {
  body: "#d4635a",
  trim: "#fff0dc",
  gold: "#efb544",
  sun: "#ffcb55",
  teal: "#4aa59c",
  wall: "#8fb9bd",
  plum: "#4a3450",
};

const { width: WIDTH, height: HEIGHT } = CABINET_SIZE;
/** Large quiet sheets of felt. */
const FLAT = { relief: 0.08, grain: 0.026 };
/**
 * Shared settings for the closed seams. Callers spread this first and then override single values,
 * such as the color on the sign.
 */
const SEAM = { closed: true, length: 9, gap: 6, width: 2.4, color: CABINET.trim };
/**
 * The outline of the glass, grown by the margin on all four sides. The corner radius grows with
 * it, so the ring between two of these outlines keeps an even width around the corners.
 */
const glassEdge = (margin: number) =>
  roundedRect(44 - margin, 56 - margin, WIDTH - 88 + 2 * margin, 556 + 2 * margin, 26 + margin, 12);

function wall(stage: Diorama): void {
  const paper = layered(ombre(["#b9dad4", CABINET.wall, "#7398ae"], 60, 560), stripes(withAlpha("#ffffff", 0.07), 64));
  // Patterns reach only so far to the right of the origin.
  stage.put([280, 0], () =>
    stage.piece(slab(-280, 40, WIDTH, 600), {
      color: CABINET.wall,
      puff: 6,
      height: 0.3,
      shadow: false,
      ...FLAT,
      paint: paper,
    }),
  );
  for (const spot of [
    [128, 262, 1.5],
    [560, 236, 1.15],
    [836, 322, 1.3],
    [330, 312, 0.9],
  ] as const)
    cloud(stage, spot, "#c9e2df");
  // Stars alternate between radius 11 and 8, and each is turned by its index so that they don't
  // all point the same way.
  for (const [index, [x, y]] of points("232,214 420,262 690,290 756,204 96,338 640,180 318,170").entries()) {
    star(stage, x, y, index % 2 ? 8 : 11, "#dcebd8", { turn: index, ...shadowed(0.18, 3, 2) });
  }
}

/** Three padded steps, one for each row of toys, in a bed of felt balls. */
function shelves(stage: Diorama): void {
  // A fixed seed gives the same heap of balls on each run. The rows share one sequence and a ball
  // takes four numbers from it, so adding a ball or reordering the calls changes the balls that
  // follow.
  const random = seededRandom(9);
  const balls = (y: number, haze: number) => {
    for (const x of steps(40, WIDTH - 30, 35)) {
      const color = mixHex(
        cycle(["#f0b0a2", "#f6dca8", "#a9d6ca", "#c6b8dc", "#f7ead6"], Math.floor(random() * 5)),
        "#7f9fb0",
        haze,
      );
      stage.piece(ellipse(x + random() * 12, y + random() * 10, 19 + random() * 4), {
        color,
        puff: 18,
        ...shadowed(0.35, 6, 3),
      });
    }
  };
  // The haze falls from 0.42 through 0.31 and 0.20 to 0.09, so the balls at the back fade most
  // towards the blue-grey and look further away.
  for (const [row, y] of [516, 544, 572, 598].entries()) balls(y, 0.42 - row * 0.11);
  for (const [row, color] of ["#7a70a4", "#877ab0", "#9486ba"].entries()) {
    // Each step is 8 wider on both sides and 67 lower than the one behind. The left edge goes 150,
    // 142, 134 and the right edge 690, 698, 706, so all three stay centred on 420.
    const [left, top, width] = [150 - row * 8, WORLD_TOP + 392 + row * 67, 540 + row * 16];
    // The front of a step reaches to top + 100, while the next step's seat begins at top + 67, so
    // the nearer step covers the lower part of the one behind.
    stage.piece(slab(left + 6, top + 20, width - 12, 80, 12), {
      color,
      puff: 12,
      ...FLAT,
      bump: channels(left, left + width, 34),
      bumpDepth: 5,
      ...shadowed(0.45, 10, 4),
    });
    const seat = slab(left, top, width, 32, 15, 1);
    stage.piece(seat, { color: mixHex(color, "#f4e4f4", 0.34), puff: 14, ...shadowed(0.5, 6, 5) });
    stitch(stage, inset(seat, 5), { ...SEAM, length: 6, gap: 5, width: 1.6, alpha: 0.7 });
  }
  // The last row of balls comes after the steps, so it lies in front of the lowest one.
  balls(614, 0.05);
}

function awning(stage: Diorama): void {
  // The flaps are 56 wide at the top, the same as their spacing, so neighbours meet without a gap:
  // the one at 60 ends at 88, where the one at 116 begins.
  for (const [index, x] of steps(60, 900, 56).entries()) {
    stage.at(translation(x, 0), () =>
      stage.piece(symmetric("28,22! 27,58 0,78"), {
        color: index % 2 ? CABINET.trim : CABINET.teal,
        puff: 12,
        ...shadowed(0.45, 8, 5),
      }),
    );
  }
  // The bar spans 12 to 36 and the flaps begin at 22, so it must follow them to hide their upper
  // edge. The sign then lies over the bar.
  stage.piece(roundedRect(20, 12, WIDTH - 40, 24, 12), {
    color: CABINET.gold,
    material: "leather",
    puff: 10,
    ...shadowed(0.5, 7, 5),
  });
  const sign = roundedRect(WIDTH / 2 - 210, 3, 420, 62, 31, 12);
  stage.piece(sign, { color: "#ffd977", puff: 14, ...FLAT, ...shadowed(0.5, 9, 6) });
  stitch(stage, inset(sign, 7), { ...SEAM, color: CABINET.body });
  for (const side of [-1, 1]) star(stage, WIDTH / 2 + side * 180, 34, 14, CABINET.body);
}

/**
 * Builds the machine from back to front: the body, the scene behind the glass, the frame, then the
 * awning and the lamps. What is drawn inside the clip can't spill over the body, while the awning
 * stays outside it because it hangs over the frame.
 */
export function drawCabinet(stage: Diorama): void {
  // The body runs 30 units past the picture on all sides, which keeps its rounded, padded edge out
  // of view.
  stage.piece(slab(-30, -30, WIDTH + 60, HEIGHT + 60), { color: CABINET.body, puff: 12, ...FLAT });
  stitch(stage, roundedRect(7, 7, WIDTH - 14, HEIGHT - 14, 12), SEAM);
  // The clip is 4 units larger than the glass. The frame added later covers from 13 outside the
  // glass up to its edge, so the cut edge of the scene lies hidden below it.
  stage.within(glassEdge(4), () => {
    wall(stage);
    shelves(stage);
    // The far rim of the chute: the toy falls between it and the front.
    stage.piece(slab(CHUTE_BOX.x + 8, CHUTE_BOX.y - 12, CHUTE_BOX.width - 16, 50, 16), {
      color: CABINET.trim,
      material: "sherpa",
      puff: 10,
      ...shadowed(0.4, 8, 3),
    });
    // The dark opening lies over the fleecy rim and leaves 12 units of it showing at the left and
    // right.
    stage.piece(slab(CHUTE_BOX.x + 20, CHUTE_BOX.y - 3, CHUTE_BOX.width - 40, 40, 10), {
      color: CABINET.plum,
      puff: 4,
      height: 0.2,
      shadow: false,
    });
    stage.piece(cord(`30,${RAIL_Y} ${WIDTH - 30},${RAIL_Y}`, 6), {
      color: CABINET.gold,
      material: "brass",
      puff: 6,
      ...shadowed(0.35, 8, 8),
    });
    // The warm glow and the two slanting streaks are painted straight onto what is already there,
    // so they must come after the wall, the shelves and the rail to look like light on the glass.
    stage.draw((context) => {
      softPatch(context, "#fff2c8", WIDTH / 2, 130, 460, 300, 0, 0, 0.22);
      for (const streak of ["790,56 850,56 700,380 640,380", "866,56 886,56 736,380 716,380"])
        fillPolygon(context, points(streak), withAlpha("#ffffff", 0.045));
    });
  });
  stage.piece(frameShape(glassEdge(13), glassEdge(0)), {
    color: CABINET.gold,
    material: "leather",
    puff: 8,
    ...shadowed(0.55, 12, 5),
  });
  awning(stage);
  for (const [index, [x, y]] of CABINET_LAMPS.entries()) {
    stage.piece(ellipse(x, y, 9), {
      color: index % 2 ? CABINET.sun : CABINET.trim,
      material: "sherpa",
      puff: 9,
      ...shadowed(0.45, 4, 2),
    });
  }
}

/** The front of the prize chute, with a window for the latest catches. It is drawn with 8 units of room around it. */
export function drawChute(stage: Diorama): void {
  const { width, height } = CHUTE_BOX;
  // This shift makes the 8 units of room on the left and top. The chute's job adds 16 to the width
  // to leave the same on the right, so the two must change together.
  stage.at(translation(8, 8), () => {
    const front = slab(5, 14, width - 10, height - 14, 12);
    stage.piece(front, { color: CABINET.teal, puff: 12, ...FLAT, paint: dots(withAlpha(CABINET.trim, 0.18), 16, 2) });
    // Grows the opening by a margin in the same way as glassEdge. The pane uses 2 and the frame
    // runs from 6 to 0, so the pane's edge ends up under the frame.
    const window = (margin: number) =>
      roundedRect(22 - margin, 50 - margin, width - 44 + 2 * margin, height - 64 + 2 * margin, 12 + margin);
    stage.piece(window(2), { color: "#2f6468", puff: 3, height: 0.2, shadow: false });
    stage.piece(frameShape(window(6), window(0)), {
      color: CABINET.gold,
      material: "leather",
      puff: 5,
      ...shadowed(0.5, 6, 4),
    });
    stage.piece(slab(0, 4, width, 26, 13, 1), {
      color: CABINET.trim,
      material: "sherpa",
      puff: 12,
      ...shadowed(0.5, 6, 5),
    });
    // Two arrowheads, 16 apart and 13 deep, that point down the chute because y grows downwards.
    for (const y of [84, 100])
      thread(
        stage,
        [
          [width / 2 - 16, y],
          [width / 2, y + 13, "c"],
          [width / 2 + 16, y],
        ],
        { width: 4, color: "#4f8f8c" },
      );
  });
}
