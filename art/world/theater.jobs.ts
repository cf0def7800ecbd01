/*
 * Builds the picture of a small stage, 1200 units square, and writes it as one WebP. The painted
 * sky and the floor lie at the back, the curtains and the valance frame them, and the props stand
 * in front, with a row of footlights along the bottom. Props are drawn around an origin of their
 * own and placed by the job, while the valance and the sky use the picture's units directly. The
 * middle is left free for the figure described at the job.
 */
import { stitch } from "../felt/needlework";
import { star } from "../felt/notions";
import { cord, cycle, outline, points, slab, steps, sweep, symmetric } from "../felt/outlines";
import { softPatch } from "../felt/paint";
import { channels } from "../felt/patterns";
import type { Brush } from "../felt/piece";
import type { Line } from "../felt/points";
import { fold } from "../felt/relief";
import { ellipse } from "../felt/shapes";
import type { ArtJob } from "../pipeline/job";
import { brass, CANDY, chrome, enamel, felt, INK, patch, sewn, wool, yarn } from "./kit/cloth";
import { Diorama, prop } from "./kit/diorama";
import { across, floorboards, legs, rug, wall } from "./kit/interior";
import { cloud, hills } from "./kit/outdoors";
import { teddy } from "./kit/toys";

const PATH = "public/assets/creator/theater.webp";
const VELVET = "#d1474d";

/**
 * Turns a set of lines into a brush that presses a fold along each of them. Both the curtains and
 * the valance use it as a bump, so it shapes their relief and not their color.
 */
function folded(lines: Line[], width: number): Brush {
  return (context) => {
    for (const line of lines) fold(context, line, { width, depth: 0.6 });
  };
}

/** The left curtain, tied back, from the picture's top corner. */
const curtain = prop((stage) => {
  // Each fold keeps its share of the curtain's width at every height, because the factors repeat
  // the x values of the inner edge below. A share of 0.14 starts at x 56, narrows to 33 at the tie
  // and widens to 41 at the bottom. Change the outline and these factors together.
  const folds = steps(0.14, 0.9, 0.125).map((share) =>
    sweep(
      `${share * 400},0 ${share * 372},300 ${share * 300},520 ${share * 236},650 ${share * 276},800 ${share * 290},990`,
    ),
  );
  const shape = outline("-30,-20! 400,-20! 372,300 300,520 236,650! 276,800 290,980! 140,992 -30,984!");
  stage.piece(shape, felt(VELVET, 34, { bump: folded(folds, 26), bumpDepth: 15 }));
  stage.piece(cord("-20,610 120,656 244,650", 9), felt(INK.gold, 8));
  stage.piece(cord("240,652 250,690,3", 4), felt(INK.gold, 4));
  stage.piece(
    symmetric("0,684 12,696 16,742! 0,746").map(([x, y]) => [x + 250, y]),
    felt(INK.gold, 10, { material: "hair" }),
  );
});

function valance(stage: Diorama): void {
  for (const x of steps(0, 1200, 200)) {
    for (const angle of steps(20, 160, 14)) {
      // With y pointing down, angles from 20 to 160 follow the lower rim. At 90 degrees the pompon
      // sits at x, 152, just outside the swag, which ends at 146 and is drawn later to cover its
      // inner side.
      const turn = (angle * Math.PI) / 180;
      stage.piece(ellipse(x + 116 * Math.cos(turn), 56 + 96 * Math.sin(turn), 9), wool(INK.sun, 8));
    }
    const swags = [60, 92, 122].map((y) =>
      sweep(`${x - 108},40 ${x - 56},${y - 14} ${x},${y} ${x + 56},${y - 14} ${x + 108},40`),
    );
    stage.piece(ellipse(x, 56, 112, 90), felt(VELVET, 30, { bump: folded(swags, 17), bumpDepth: 8 }));
  }
  // Laid over the swags to hide their upper parts.
  stage.piece(across(stage, -20, 44), felt("#b5363f", 14, { bump: channels(0, 1200, 40), bumpDepth: 4 }));
  stitch(stage, points("0,32 600,32 1200,32"), { color: INK.sun });
}

/** On its tripod, looking to the right. */
const filmCamera = prop((stage) => {
  for (const foot of [-52, 4, 54]) stage.piece(cord(`0,-150 ${foot},${foot === 4 ? 8 : 0}`, 6), felt(INK.wood, 6));
  for (const [x, radius, color] of [
    [-30, 36, INK.sun],
    [34, 29, INK.coral],
  ] as const) {
    // Both reels rest on y -222 whatever their size: the middles are at -258 and -251. The
    // camera's body starts at -230 and is drawn later, so it overlaps them by 8 units.
    const y = -222 - radius;
    stage.piece(ellipse(x, y, radius), felt(color, 12));
    // Steps of 0.4π are 72 degrees, a fifth of a turn. The first hole is straight above the
    // middle, 19.8 units up on the larger reel.
    for (const turn of steps(0, 4, 1).map((hole) => hole * 0.4 * Math.PI))
      stage.piece(
        ellipse(x + 0.55 * radius * Math.sin(turn), y - 0.55 * radius * Math.cos(turn), radius / 5),
        patch(INK.cream),
      );
    stage.piece(ellipse(x, y, 5), chrome(4));
  }
  stage.piece(outline("50,-200! 96,-222! 96,-156! 50,-178!"), enamel(INK.navy, 12));
  sewn(stage, slab(-62, -230, 122, 84, 16, 2), felt(INK.teal, 20));
  stage.piece(ellipse(-4, -188, 17), brass(10));
  stage.piece(cord("-4,-188 -30,-170", 4), enamel(INK.red, 4));
});

/** Standing on its lower edge. */
const clapperboard = prop((stage) => {
  // The bar begins at x 0 of its own origin, so it turns around its left end; the 1 is the scale,
  // needed to reach the angle.
  const stick = (degrees: number, y: number) =>
    stage.put([-56, y, 1, degrees], () => {
      const bar = slab(0, -18, 112, 18, 4);
      stage.piece(bar, felt(INK.white, 6));
      stage.within(bar, () => {
        for (const x of steps(8, 100, 30))
          stage.piece(points(`${x + 8},-20 ${x + 23},-20 ${x + 15},2 ${x},2`), patch(INK.navy));
      });
    });
  sewn(stage, slab(-56, -72, 112, 72, 8), felt(INK.navy, 10));
  star(stage, -24, -36, 17, INK.sun);
  for (const y of [-46, -28]) yarn(stage, points(`4,${y} 38,${y}`), INK.white, 3);
  stick(0, -70);
  stick(-20, -88);
});

/** A stool with the first of the audience on it. */
const frontRow = prop((stage) => {
  legs(stage, [-42, 42], -76, 0, INK.pine);
  stage.piece(slab(-64, -94, 128, 24, 11), felt(INK.lilac, 12));
  // The teddy sits 8 units below the seat's upper edge at -94, so he sinks in a little.
  teddy(stage, [0, -86, 1.25]);
});

function paintedSky(stage: Diorama): void {
  wall(stage, "#cdbdec", (context) => {
    const dusk = context.createLinearGradient(0, 100, 0, 820);
    // Three colors land on stops 0, 0.5 and 1. A fourth would need another divisor, as a stop
    // above 1 throws.
    for (const [index, color] of ["#ab9be0", "#e9c6e4", "#ffe2c4"].entries()) dusk.addColorStop(index / 2, color);
    context.fillStyle = dusk;
    context.fillRect(0, 0, 1200, 1200);
  });
  stage.draw((context) => softPatch(context, "#fff6e2", 600, 680, 330, 470, 0, 0.2, 0.6));
  cloud(stage, [370, 620, 1.25]);
  cloud(stage, [830, 560, 1.05]);
  points("420,300 505,222 700,232 790,330").forEach(([x, y], index) => {
    // The threads start at y 100, which the valance covers later, so the stars seem to hang from
    // behind it.
    yarn(stage, points(`${x},100 ${x},${y}`), INK.cream, 2.4);
    star(stage, x, y, index % 3 ? 19 : 27, cycle([INK.sun, INK.white], index));
  });
  hills(stage, "-20,800 260,770 560,850 900,790 1220,820", "#f3b9b4");
  hills(stage, "-20,860 300,880 620,868 900,846 1220,870", "#c9a8de");
}

/**
 * The little theater in which a video character is shown. Feet stand at (600, 1070); a narrow window shows only
 * x 230 to 970. Nothing here is green, so that what is left of a green screen is seen at once.
 */
export const jobs: ArtJob[] = [
  {
    name: "world/theater",
    outputs: [PATH],
    draw(write) {
      const stage = new Diorama(1200, 1200, { hour: "day" });
      paintedSky(stage);
      floorboards(stage, 930, "#e3b783");
      rug(stage, [600, 1066], 214, 48, [INK.sun, INK.white, INK.sun, INK.cream]);
      curtain(stage, [0, 0]);
      // The scale of -1 mirrors the left curtain, so its inner edge at 400 falls on 800.
      curtain(stage, [1200, 0, -1]);
      // Follows the curtains in order to cover their tops.
      valance(stage);
      filmCamera(stage, [310, 1050, 1.05]);
      frontRow(stage, [904, 1010]);
      clapperboard(stage, [868, 1092, 0.9, 5]);
      stage.piece(across(stage, 1152), felt("#b5363f", 14));
      steps(40, 1160, 80).forEach((x, index) => {
        stage.piece(ellipse(x, 1178, 13), enamel(cycle(CANDY, index), 12, { gain: 1.15 }));
      });
      write.webp(PATH, stage.finishLit(), 86);
    },
  },
];
