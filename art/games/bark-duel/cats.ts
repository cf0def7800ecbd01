/*
 * Describes the five cats as data for the shared toy: proportions, colors, brushes for the fur,
 * and small functions that sew ears, tails and extras. Factories at the top make the striped face
 * and the two kinds of tail, so a cat only names its colors. Within a function the order of sewing
 * is the order of depth, and things a cat holds go over its head but under its lifted paws. Places
 * are given in the toy's own units, so paws and held things have to agree.
 */
import { bow } from "../../felt/notions";
import { cord, outline, points, slab, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { bands, dots, fillPolygon, layered } from "../../felt/patterns";
import { bothSides } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { enamel, felt, INK, sewn, wool } from "../../world/kit/cloth";
import { daisy } from "../../world/kit/plants";
import type { Breed, Part } from "./breed";
import { bell, collar, pawPads, pointedEar, shaggy, spots, tabby } from "./parts";
import { TOKENS } from "./tokens";

const WHITE = "#fff8ee";
const PINK = "#f3a7a4";

/**
 * Each string is one stripe as x, y and thickness, thinning to 1 at its end. The first runs down
 * the middle of the forehead, the last two from the cheek inwards.
 */
const tabbyFace = (color: string) =>
  tabby(
    color,
    "0,76,11 0,110,9 0,156,1",
    "38,78,9 34,108,7 27,142,1",
    "196,206,11 150,216,7 118,216,1",
    "200,240,11 164,246,7 138,242,1",
  );

/**
 * Takes the colors once and returns the part to be sewn later. The third number of each point is
 * the thickness, which hardly changes here, from 19 to 22.
 */
const slimTail =
  (color: string, rings: string): Part =>
  ({ stage, coat }) =>
    stage.piece(
      cord("0,14,20 60,30,22 104,-8,22 98,-62,21 116,-100,19"),
      coat(color, 22, { paint: bands(rings, [-124, -70, -26], 22) }),
    );

/**
 * Swells from 24 to 48 and narrows to 14 at the tip, which makes it bushy where the slim tail
 * stays even.
 */
const plume =
  (color: string, rings: string): Part =>
  ({ stage, coat }) =>
    stage.piece(
      cord("0,14,24 66,10,40 110,-50,48 116,-124,42 100,-176,14"),
      coat(color, 42, { paint: bands(rings, [-190, -128, -68], 28) }),
    );

const COON = "#9a8572";
const COON_STRIPE = "#5f4c46";
const maineCoon: Breed = {
  school: "cat",
  fur: COON,
  pale: "#f4e8d6",
  tint: [0.6, 0.48, 0.52],
  pile: "long",
  iris: "#a4c45a",
  size: 1.02,
  build: [1.1, 1.06],
  skull: [ellipse(0, 202, 140, 114), shaggy(0, 246, 158, 76, 15, 24)],
  mask: layered(
    (context) => bothSides((side) => softPatch(context, "#e4d4bc", side * 72, 214, 48, 48, 0, 0.6)),
    tabbyFace(COON_STRIPE),
  ),
  markings: tabby(COON_STRIPE, "140,372,10 104,384,7 76,384,1"),
  earRoot: [96, 130],
  // The dark tuft goes first, so that the ear covers its lower end and only the tip shows above.
  ear(sewing) {
    sewing.stage.piece(cord("24,-90,12 34,-122,8 34,-150,1"), sewing.coat(COON_STRIPE, 8));
    pointedEar(sewing, COON, "#f0d4c4", 1.02);
  },
  tail: plume(COON, COON_STRIPE),
  chest: ({ stage, coat }) =>
    stage.piece([shaggy(0, 334, 132, 46, 14, 20), shaggy(0, 372, 64, 44, 8, 20)], coat("#f4e8d6", 46)),
  skill: {
    eyes: "fierce",
    mouth: "open",
    tilt: -8,
    // A raised foreleg that widens towards the viewer, then the huge paw over its end, then the
    // pads. Palm and toes are shapes of one piece, so no seam divides them.
    holds({ stage, coat }) {
      stage.piece(cord("96,380,32 168,300,38 176,220,44"), coat(COON, 34));
      stage.piece(
        [ellipse(176, 190, 84, 74), ...points("122,140 176,120 230,140").map(([x, y]) => ellipse(x, y, 34))],
        coat("#f4e8d6", 54),
      );
      pawPads(stage, [176, 186, 2.2]);
    },
  },
};

const MUNCHKIN = "#b4bbd4";
const munchkin: Breed = {
  school: "cat",
  fur: MUNCHKIN,
  pale: WHITE,
  tint: "cool",
  iris: "#e8b04a",
  size: 0.88,
  build: [1.06, 0.62],
  eyeSize: 1.28,
  mask: layered(tabbyFace("#858db0"), (context) => softPatch(context, WHITE, 0, 300, 120, 64, 0, 0.6)),
  earRoot: [90, 128],
  ear: (sewing) => pointedEar(sewing, MUNCHKIN, PINK, 0.78),
  tail: slimTail(MUNCHKIN, "#858db0"),
  // The band runs over the top of the head from cheek to cheek. The cups follow because they cover
  // its ends at 156 on either side.
  top({ stage }) {
    stage.piece(cord("-156,200 -138,134 -84,94 0,80 84,94 138,134 156,200", 11), felt("#f8c845", 9));
    bothSides((side) => {
      stage.piece(pillow(side * 160, 220, 30, 50, 2.6), felt("#f0608a", 26));
      stage.piece(pillow(side * 180, 220, 15, 32, 2.6), felt("#f8c845", 12));
    });
  },
  skill: {
    eyes: "happy",
    mouth: "open",
    tilt: 12,
    kick: 20,
    paws: [
      [-178, 330],
      [190, 290],
    ],
    holds({ stage }) {
      // These are the same two places as the lifted paws above; move both together or the handles
      // leave the paws. The sign of x leans the left one by -26 and the right one by 26 degrees,
      // both outwards.
      for (const [x, y, lean] of points("-178,330 190,290").map(([x, y]) => [x, y, Math.sign(x) * 26] as const)) {
        stage.put([x, y, 1, lean], () => {
          // The handle reaches from 20 below the paw to 70 above it, and the red head, from -154
          // to -54, hides its upper end. On that head the green stripe, -111 to -99, leaves 11
          // units of yellow on either side.
          stage.piece(cord("0,20 0,-70", 8), felt(INK.wood, 7));
          stage.piece(
            ellipse(0, -104, 42, 50),
            enamel(INK.red, 38, { paint: layered(bands("#f8c845", [-122], 34), bands("#3f9468", [-111], 12)) }),
          );
        });
      }
      TOKENS.note(stage, [-130, 10, 0.5, -14]);
    },
  },
};

const ORANGE = "#f6a238";
const GINGER = "#d8702a";
const orangeCat: Breed = {
  school: "cat",
  fur: ORANGE,
  pale: "#ffeecb",
  tint: "yellow",
  iris: "#8fb84a",
  build: [1.72, 1.06],
  lids: 0.42,
  skull: [ellipse(0, 210, 150, 110), ellipse(0, 258, 192, 82)],
  mask: tabbyFace(GINGER),
  markings: tabby(GINGER, "190,340,13 150,356,9 122,360,1", "214,384,13 170,396,9 136,398,1"),
  earRoot: [100, 136],
  ear: (sewing) => pointedEar(sewing, ORANGE, PINK, 0.74),
  tail: slimTail(ORANGE, GINGER),
  // The bib has to lie under the fish, which is a game token at less than half its size.
  chest({ stage }) {
    sewn(stage, symmetric("0,320 92,322 80,380 44,410 0,418"), felt(WHITE, 12), INK.blue, 9);
    TOKENS.fish(stage, [0, 374, 0.44]);
  },
  skill: {
    eyes: "fierce",
    mouth: "shout",
    ears: 62,
    duck: 16,
    wag: -20,
    kick: 10,
    paws: [
      [-222, 290],
      [222, 290],
    ],
  },
};

const SOOT = "#5d5262";
const calico: Breed = {
  school: "cat",
  fur: WHITE,
  pale: WHITE,
  tint: "cream",
  iris: "#6fbf8a",
  build: [0.86, 1.08],
  size: 0.96,
  eyeSize: 1.08,
  mask: layered(
    spots("#f09a44", "-10,70 -18,150 -44,228 -110,248 -190,230 -170,90"),
    spots(SOOT, "22,70 34,134 84,164 130,196 190,210 170,80"),
  ),
  markings: layered(
    spots(SOOT, "-120,340 -60,360 -62,420 -130,430"),
    spots("#f09a44", "120,330 56,356 64,424 130,440"),
  ),
  earRoot: [96, 128],
  // The ears take the colors of the face patches below them, orange on the left and dark on the
  // right. The belly patches are swapped on purpose of contrast: dark left, orange right.
  ear: (sewing, side) => pointedEar(sewing, side < 0 ? "#f09a44" : SOOT, PINK),
  tail: slimTail("#f09a44", SOOT),
  chest({ stage }) {
    collar(stage, "#d9483f");
    bell(stage);
  },
  top: ({ stage }) => daisy(stage, [108, 124, 3.8], "#f88aa4"),
  rest: { tilt: -6 },
  skill: {
    eyes: "wink",
    mouth: "open",
    tilt: -12,
    paws: [
      [-84, 396],
      [84, 396],
    ],
    holds({ stage }) {
      // The small block on top is sewn before the case, which covers its lower 12 units. The paws
      // at 84 to either side grip the case near its edges at 86.
      stage.piece(slab(20, 332, 44, 30, 8), felt("#f8c845", 8));
      sewn(stage, slab(-86, 350, 172, 104, 20), felt("#f88aa4", 20));
      stage.piece(ellipse(0, 402, 42), felt(WHITE, 12));
      stage.piece(ellipse(0, 402, 29), enamel(INK.navy, 26, { shine: 0.9 }));
      TOKENS.sparkle(stage, [196, 270, 0.72]);
      TOKENS.sparkle(stage, [-200, 330, -0.5]);
    },
  },
};

const SEAL = "#a0806e";
const ragdoll: Breed = {
  school: "cat",
  fur: "#f8ecdc",
  pale: WHITE,
  tint: "cream",
  pile: "long",
  iris: "#4aa8f0",
  build: [1.08, 0.96],
  eyeSize: 1.14,
  skull: [ellipse(0, 206, 144, 116), shaggy(0, 246, 154, 76, 18, 12)],
  mask(context) {
    bothSides((side) => softPatch(context, SEAL, side * 62, 196, 94, 84, 0, 0.5));
    // Painted over the dark patches to part them: a point at 168 between the eyes that widens to
    // 90 on either side at 340.
    fillPolygon(context, symmetric("0,168! 20,216 60,262 90,340 0,350"), WHITE);
  },
  earRoot: [98, 130],
  ear: (sewing) => pointedEar(sewing, "#8a6a5c", "#ecc0b8", 0.86),
  tail: plume(SEAL, SEAL),
  chest({ stage, coat }) {
    stage.piece(shaggy(0, 344, 100, 48, 12, 14), coat(WHITE, 40));
    bow(stage, 0, 352, 42, "#a88ae0");
  },
  // The fluffy band hides the cut edge of the cap, and the ball at the end covers its tip.
  top({ stage }) {
    stage.piece(
      outline("-84,110 -70,46 -10,8 70,4 140,34 166,84! 110,66 74,60 80,110"),
      felt("#a88ae0", 34, { paint: dots("#fff2b8", 38, 6) }),
    );
    stage.piece(cord("-84,116 0,100 80,114", 17), wool(WHITE, 16));
    stage.piece(ellipse(172, 100, 25), wool(WHITE, 22));
  },
  rest: { tilt: 5 },
  skill: {
    eyes: "closed",
    mouth: "round",
    tilt: 14,
    ears: 20,
    wag: -30,
    kick: 14,
    paws: [
      [-44, 400],
      [44, 410],
    ],
  },
  // The inner shift brings the toy's belly, at y 370, to the origin, so the outer turn of -62
  // degrees swings the toy around its belly and not around its head. The head ends up to the left,
  // over the pillow, which is sewn first.
  skillScene({ stage }, sewToy) {
    TOKENS.pillow(stage, [-124, 400, 1.3, 6]);
    stage.put([74, 362, 0.9, -62], () => stage.put([0, -370], sewToy));
  },
};

export const CATS = { "maine-coon": maineCoon, munchkin, "orange-cat": orangeCat, calico, ragdoll };
