// The places of the tabletop games. The duels are 720 by 560 units, with the players' feet at y 400.
import { button, star } from "../../felt/notions";
import { cycle, outline, slab, steps } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { blossoms, channels, dots, gingham, layered, stripes } from "../../felt/patterns";
import { bothSides } from "../../felt/points";
import { seededRandom } from "../../felt/random";
import { ellipse } from "../../felt/shapes";
import { CANDY, felt, INK, sewn, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { across, floorboards, rug, wall } from "../../world/kit/interior";
import { fairyLights } from "../../world/kit/lamps";
import { bunting } from "../../world/kit/linen";
import { cloud, hills, moon, sky, stars } from "../../world/kit/outdoors";
import { bowl, mug, steam, teapot } from "../../world/kit/tableware";
import { curtain, scalloped } from "../../world/kit/windows";

/**
 * Paints the three backdrops, each as a run of calls that goes broadly from the back to the front:
 * wall or sky, hanging things, floor or cloth, then what stands before them. A later call covers
 * an earlier one, so the order is part of the picture. WARM and COOL tell the two sides apart and
 * return in the cushions and the button bowls. Both duels share the cushions and the apron, so
 * hands and dice can rest at the same points in either.
 */
const WARM = "#f59a5c";
const COOL = "#58aec8";

/** What a hand or a die rests on: its origin is the middle of its top. */
const pouffe = prop((stage, color: string) => {
  stage.piece(outline("-80,0! 80,0! 84,26 60,44 0,50 -60,44 -84,26"), felt(color, 14, { bump: channels(-84, 84, 21) }));
  // Centered on the origin and painted over the padded side, so a thing placed at the cushion's
  // own position rests on the middle of its top.
  sewn(stage, ellipse(0, 0, 84, 25), felt(color, 14, { gain: 1.12 }));
});

function pouffes(stage: Diorama): void {
  // 252 and 468 both lie 108 from the middle at 360. The lamps in `diceArena`, at 250 and 470, go
  // with them.
  pouffe(stage, [252, 352], WARM);
  pouffe(stage, [468, 352], COOL);
}

/** The padded front of the stage, on which the buttons lie. */
function apron(stage: Diorama, color: string, trim: string): void {
  // The pouffes end at y 352 + 50 = 402, clear of this edge.
  stage.piece(across(stage, 424), felt(color, 16, { paint: dots("#ffffff22", 24, 2.6) }));
  // The trim runs from y 414 to 444 and so covers the edge at 424. It starts 10 outside the
  // picture on either side.
  scalloped(stage, [-10, 414, 730, 444], 20, trim);
}

/** A puppet theater. */
export function rpsStudio(stage: Diorama): void {
  wall(
    stage,
    "#a6dad0",
    layered(stripes("#bfe6da", 56), (context) => softPatch(context, "#fff6dc", 360, 250, 300, 210, 0, 0.35, 0.9)),
  );
  for (const [x, y, radius] of [
    [118, 150, 13],
    [78, 186, 9],
    [612, 122, 11],
  ] as const) {
    yarn(
      stage,
      [
        [x, 0],
        [x, y],
      ],
      INK.white,
      1.4,
    );
    // Painted over the end of its yarn, which stops at the star's center.
    star(stage, x, y, radius, INK.sun);
  }
  floorboards(stage, 322, "#e2ac78");
  rug(stage, [360, 378], 250, 40, [INK.pink, INK.cream, INK.sun, INK.cream]);
  pouffes(stage);
  for (const swag of ["20,64 120,78 230,36", "490,36 600,78 700,64"]) bunting(stage, swag);
  // For side 1 this gives x -24 and size 1.9, for side -1 x 744 and size -1.9, which is the same
  // curtain mirrored.
  bothSides((side) => curtain(stage, [360 - side * 384, -10, side * 1.9], "#dc4c52"));
  scalloped(stage, [-10, -10, 730, 50], 12, "#e2585a");
  // The spacing divides the valance's span, from -10 to 730, by the same 12 that is passed to
  // `scalloped` above; change them together.
  for (const x of steps(-10, 730, 740 / 12)) stage.piece(ellipse(x, 42, 6), felt(INK.gold, 6));
  apron(stage, "#c8484f", INK.gold);
}

/** A fairground under the stars. */
export function diceArena(stage: Diorama): void {
  wall(stage, "#7a70c0", sky("night", 0, 340));
  stars(stage, "40,130 120,170 200,124 300,150 420,132 520,166 690,190 30,230 360,200 580,120", 6);
  moon(stage, [650, 128, 1.2]);
  cloud(stage, [96, 124, 1], "#cfc2f0");
  // The far ridge goes first; the nearer one then covers its foot.
  hills(stage, "-20,270 110,244 280,286 470,252 620,276 740,250", "#8884cc");
  hills(stage, "-20,306 160,290 360,308 560,288 740,304", "#6aa8b0");
  rug(stage, [360, 384], 410, 70, [INK.sun, "#8d6cc8", INK.cream, "#a888dc", "#c0a8ec"]);
  pouffes(stage);
  fairyLights(stage, "-10,30 110,78 240,88 360,70 480,88 610,78 730,30");
  stage.glowing(0.7, () => apron(stage, "#6c4ca8", INK.gold));
  // These stars lie on the apron, so they have to follow it.
  stage.glowing(0.9, () => stars(stage, "60,492 134,518 586,518 660,492", 17));
  bothSides((side) => stage.lamp(360 + side * 110, 270, 230, "#ffe0b0", 0.7));
}

/** A bowl heaped with one side's buttons. */
const buttonBowl = prop((stage, color: string) => {
  // The seed is fixed and the sequence begins anew here, so both bowls get the same heap and
  // repeated runs paint the same picture.
  const random = seededRandom(4);
  for (const [x, y] of [
    [-8, -44],
    [10, -43],
    [-21, -35],
    [21, -34],
    [0, -34],
  ] as const) {
    button(stage, x + random() * 2, y + random() * 2, 11, color, INK.thread);
  }
  // After the buttons, so that they lie behind the front of the bowl.
  bowl(stage, [0, 0], INK.white);
});

/** A tea table, 760 by 700 units. The board lies on its left; the companion stands at the lower right. */
export function gomokuSalon(stage: Diorama): void {
  wall(stage, "#f4cdb4", blossoms("#fbe6d4", INK.coral, 44));
  // Neighboring swags share an end point, (260, 16) and (520, 16), so the three hang as one line.
  for (const course of ["-20,14 120,52 260,16", "260,16 390,52 520,16", "520,16 650,52 790,14"]) bunting(stage, course);
  // The check reaches only so far from its origin.
  stage.put([380, 430], () =>
    stage.piece(slab(-400, -262, 800, 560), felt("#8cc8b4", 14, { paint: gingham("#ffffff30", 19) })),
  );
  teapot(stage, [706, 204, 1.25], INK.coral);
  mug(stage, [664, 232, 1.05], INK.sun);
  steam(stage, [664, 206, 0.5]);
  // The cool bowl goes with the cool rug on the companion's side, the warm one to the lower left.
  buttonBowl(stage, [700, 310, 1.15], COOL);
  rug(stage, [694, 592], 62, 19, [COOL, INK.cream, COOL]);
  buttonBowl(stage, [66, 686, 1.15], WARM);
  // The remainder sets the middle button 14 lower: y 660, 674, 660.
  for (const [index, x] of [668, 700, 730].entries()) {
    button(stage, x, 660 + (index % 2) * 14, 10, cycle(CANDY, index + 1), INK.thread);
  }
}
