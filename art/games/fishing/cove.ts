// The cove from the side, in the units of its scene. The water is calm where the fish swims.
import { COVE_SIZE, PIER, WATER_Y } from "../../../src/games/fishing/cove-layout";
import { mixHex, withAlpha } from "../../../src/shell/color";
import { TAU } from "../../../src/shell/numbers";
import { shadowed } from "../../felt/materials";
import { stitch } from "../../felt/needlework";
import { star } from "../../felt/notions";
import { cord, cycle, outline, points, slab, steps, sweep, symmetric } from "../../felt/outlines";
import { softPatch, tracePath, withStops } from "../../felt/paint";
import { bands, ombre } from "../../felt/patterns";
import type { Vec } from "../../felt/points";
import { seam } from "../../felt/relief";
import { ellipse } from "../../felt/shapes";
import { type Diorama, prop } from "../../world/kit/diorama";
import { cloud } from "../../world/kit/outdoors";

const WIDTH = COVE_SIZE.width;
/**
 * The broad planes of sky, hills, water and sand spread this in, so that they share one shallow
 * relief and grain.
 */
const FLAT = { relief: 0.08, grain: 0.026 };
const [CREAM, WOOD, DEEP] = ["#fff4e2", "#b98258", "#4690b0"];

const kelp = prop((stage, color: string) => {
  // Gives a point on the stem, from the root at share 0 to the tip 120 units up at share 1. The
  // sway is multiplied by share, so the root stays at the origin however the stem bends.
  const along = (share: number): Vec => [Math.sin(share * 5) * 7 * share + share * 8, -120 * share];
  stage.piece(
    cord(
      steps(0, 1, 0.25)
        .map((share) => along(share).join())
        .join(" "),
      2.6,
    ),
    { color: mixHex(color, "#20405c", 0.2), puff: 3 },
  );
  // The leaves sit on the same curve as the stem, because both ask along for their place.
  for (const index of steps(1, 7, 1)) {
    // Leaves change sides and close up towards the tip: the first leans 61 degrees, the second
    // -58, the sixth -46. The seventh ends the stem nearly upright at 8.
    const degrees = index === 7 ? 8 : (index % 2 ? 1 : -1) * (64 - 3 * index);
    stage.put([...along(index / 7), 1.1 - index * 0.05, degrees], () =>
      stage.piece(symmetric("0,-30! 7.5,-14 0,3"), {
        color: mixHex(color, "#f0f0a0", 0.11 * (index % 3)),
        puff: 6,
        ...shadowed(0.4, 4, 2),
        bumpDepth: 1.5,
        bump: (context) => seam(context, points("0,0 0,-23"), { width: 1.5, pucker: 0, depth: 0.4 }),
      }),
    );
  }
});

const rock = prop((stage, color: string) => {
  stage.piece(outline("-40,20 -37,-15 -16,-36 8,-38 32,-21 40,20 0,28"), {
    color,
    puff: 24,
    height: 1.1,
    ...shadowed(0.45, 7),
  });
  stitch(stage, sweep("-32,-8 -14,-28 8,-30 27,-16 33,4"), {
    length: 4.4,
    gap: 3.6,
    width: 1.2,
    color: mixHex(color, "#ffffff", 0.42),
  });
});

/**
 * Side branches start inside a thicker one, as at 0,-22 on the trunk, so no gap shows at a fork.
 * The four cords go into one piece and share its color and shadow.
 */
const coral = prop((stage, color: string) => {
  const branches = [
    "0,0,9 0,-26,8 -14,-44,6 -16,-62,5",
    "0,-22,7 16,-40,6 16,-58,5",
    "-12,-42,5 -30,-50,4.5",
    "14,-38,5 32,-44,4.5",
  ];
  stage.piece(
    branches.map((branch) => cord(branch)),
    { color, material: "fleece", puff: 7, ...shadowed(0.35, 4, 2) },
  );
});

/**
 * Tower, lamp room, gallery and roof follow each other so that the gallery covers the joint at y
 * -48 and the roof the top of the lamp room.
 */
const lighthouse = prop((stage) => {
  stage.piece(symmetric("10,-48! 15,12!"), {
    color: CREAM,
    puff: 9,
    paint: bands("#e0695c", [-35, -9], 13),
    ...shadowed(0.35, 4, 2),
  });
  stage.piece(slab(-7.5, -62, 15, 15, 4), { color: "#ffd774", puff: 6 });
  stage.piece(slab(-13.5, -50, 27, 5.5, 2.5), { color: "#4a5a8c", puff: 3 });
  stage.piece(symmetric("0,-75 12,-61!"), { color: "#e0695c", puff: 5 });
});

/**
 * Paints from the sky forward. The sky reaches 40 units below WATER_Y, so the water laid over it
 * later leaves no slit along the waves.
 */
function shore(stage: Diorama): void {
  // Patterns reach only so far to the right of the origin.
  stage.put([200, 0], () =>
    stage.piece(slab(-220, -20, 800, WATER_Y + 60), {
      color: CREAM,
      puff: 4,
      ...FLAT,
      paint: ombre(["#9fd0e0", "#d9ece6", "#ffe6c0"], 0, WATER_Y),
    }),
  );
  stage.piece(ellipse(508, 118, 28), { color: "#ffd774", puff: 28, height: 0.6, ...shadowed(0.15, 8, 2) });
  for (const spot of [
    [170, 52, 1.3],
    [400, 100, 0.9],
    [590, 52, 1.2],
  ] as const)
    cloud(stage, spot, "#fffaf2");
  stage.piece(outline("-20,104! 60,98 150,122 250,140 380,176! -20,176!"), {
    color: "#a3cbc2",
    puff: 9,
    height: 0.6,
    ...FLAT,
    ...shadowed(0.2, 7, 1),
  });
  stage.piece(outline("420,176! 520,140 640,118 780,100! 780,176!"), {
    color: "#aecfc0",
    puff: 9,
    height: 0.6,
    ...FLAT,
    ...shadowed(0.2, 7, 1),
  });
  lighthouse(stage, [52, 122]);
  // The near hill comes after the lighthouse and hides its foot, which reaches y 134 while the
  // hill's edge passes near 126 there.
  stage.piece(outline("-20,118! 56,126 120,144 190,180! -20,180!"), {
    color: "#7ab08e",
    puff: 9,
    height: 0.6,
    ...FLAT,
    ...shadowed(0.3, 6, 1),
  });
}

/** Sheets of water, each a little deeper, with sunbeams through them. */
function water(stage: Diorama): void {
  // The columns are the level, the height of the swell, the length of one wave and the color. The
  // order is from the surface down, as each sheet covers the lower part of the one before.
  const sheets = [
    [WATER_Y, 4, 64, "#86d0d2"],
    [236, 6, 256, "#6dbcca"],
    [314, 7, 320, "#58a8c0"],
    [392, 6, 350, DEEP],
  ] as const;
  for (const [level, swell, length, color] of sheets) {
    // Adding the level to the angle shifts the waves of each sheet, so that their crests do not
    // all start at the same place.
    const surface = steps(-20, WIDTH + 20, 4).map(
      (x): Vec => [x, level + swell * Math.cos((x / length) * TAU + level)],
    );
    // Two corners 140 below the level close the wavy line into a sheet. That is more than the 78
    // units between the lower levels, so the next sheet overlaps it.
    stage.piece([...surface, [WIDTH + 20, level + 140], [-20, level + 140]], {
      color,
      puff: 5,
      height: 0.5,
      ...FLAT,
      ...shadowed(0.18, 8, -3),
    });
    // The stitches belong to the surface alone and follow its wave 8 units further down.
    if (level === WATER_Y)
      stitch(
        stage,
        surface.map(([x, y]) => [x, y + 8]),
        { length: 7.5, gap: 6.5, width: 1.8, color: CREAM },
      );
  }
  stage.light("soft-light", (context) => {
    context.filter = "blur(14px)";
    // Each beam leans left and widens to 1.7 times its width. The first goes in from x 200 to 240
    // and ends from 90 to 158 at y 450, where the gradient has faded to nothing.
    for (const [x, width, lean] of [
      [200, 40, -110],
      [300, 60, -90],
      [420, 34, -60],
      [500, 56, -30],
    ] as const) {
      context.fillStyle = withStops(
        context.createLinearGradient(0, WATER_Y, 0, 450),
        [0, withAlpha("#fffadc", 0.5)],
        [1, withAlpha("#fffadc", 0)],
      );
      tracePath(
        context,
        [
          [x, WATER_Y + 8],
          [x + width, WATER_Y + 8],
          [x + width * 1.7 + lean, 450],
          [x + lean, 450],
        ],
        true,
      );
      context.fill();
    }
  });
}

function bed(stage: Diorama): void {
  // Mixing in a third of the deep water's color pushes the rocks and weeds at the back into the
  // distance.
  const hazy = (color: string) => mixHex(color, DEEP, 0.35);
  rock(stage, [14, 452, 2], hazy("#8f88a8"));
  rock(stage, [742, 430, 2.4], hazy("#8f88a8"));
  for (const [index, spot] of (
    [
      [30, 470, 1.5],
      [62, 476, -1],
      [712, 476, -1.6],
      [672, 478, 1.1],
      [742, 470, 1.2],
    ] as const
  ).entries()) {
    kelp(stage, spot, cycle([hazy("#5aa67c"), "#80b880"], index));
  }
  // The sand comes after the kelp and hides its roots: at x 30 its edge lies above y 458 and the
  // root at 470. Coral, front rocks and starfish follow, so they lie on top of it.
  stage.piece(outline("-20,446! 90,458 230,470 380,473 540,469 680,456 780,444! 780,540! -20,540!"), {
    color: "#f8dca8",
    puff: 13,
    ...FLAT,
    ...shadowed(0.35, 8, -3),
  });
  coral(stage, [100, 470, 0.8], "#ff8a70");
  coral(stage, [640, 470, -0.75], "#f5a8b8");
  rock(stage, [18, 500, 0.9], "#9a92b4");
  rock(stage, [744, 498, 1], "#9a92b4");
  star(stage, 706, 484, 13, "#ffb84f", { notch: 0.46, turn: 0.3 });
}

function pier(stage: Diorama): void {
  // The sign of the shade picks the light or the dark tint and its size sets the amount: -0.34
  // mixes in 34 percent of the dark one, and 0 leaves the plain wood.
  const timber = (shade: number) => ({
    color: mixHex(WOOD, shade > 0 ? "#ffdcae" : "#5a2a20", Math.abs(shade)),
    material: "leather" as const,
    puff: 6,
    ...shadowed(0.5, 5),
  });
  stage.piece(slab(PIER.x + 6, PIER.y + 12, 170, 11, 4), timber(-0.34));
  // Planks are 29 wide at a spacing of 30, which leaves a gap of 1 unit. They come after the beam
  // and cover its upper 4 units.
  for (const [index, x] of steps(PIER.x, WIDTH, 30).entries()) {
    stage.piece(slab(x, PIER.y, 29, 16, 4), {
      ...timber(cycle([0.1, 0.24, 0.04], index)),
      bumpDepth: 1.5,
      bump(context) {
        // The value sets both height and start: the grain line at 6 begins 5 units in, the one at
        // 11 begins 10 in.
        for (const y of [6, 11])
          seam(
            context,
            [
              [x + y - 1, PIER.y + y],
              [x + 24, PIER.y + y],
            ],
            { width: 1, pucker: 0, depth: 0.4 },
          );
      },
    });
  }
}

export function drawCove(stage: Diorama): void {
  shore(stage);
  water(stage);
  // The posts fade from plain wood above the waterline to 85 percent deep water at y 460.
  const sunken = ombre(
    [WOOD, mixHex(WOOD, "#6ab4c4", 0.5), mixHex(WOOD, DEEP, 0.7), mixHex(WOOD, DEEP, 0.85)],
    WATER_Y - 20,
    460,
  );
  // The posts stand between water and bed in the order, so the sand covers their feet at y 480 and
  // the pier their tops. The shift is sideways only, since the gradient counts in the scene's own
  // heights.
  for (const x of [664, 738]) {
    stage.put([x, 0], () =>
      stage.piece(cord(`0,${PIER.y + 12} 2,480`, 9), {
        color: WOOD,
        puff: 9,
        paint: sunken,
        ...shadowed(0.3, 7, 2, 2),
      }),
    );
  }
  bed(stage);
  pier(stage);
  // This warm light is centered on the sun that shore paints at 508,118 and has to follow it. It
  // comes last, to tint the finished scene.
  stage.light("soft-light", (context) => softPatch(context, "#ffe2a0", 508, 118, 280, 280, 0, 0, 0.7));
}
