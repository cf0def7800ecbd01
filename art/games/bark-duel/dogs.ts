/*
 * Describes the five dogs in the same form as the cats: measures and colors, brushes for face and
 * fur, and functions that sew ears, tail, chest and whatever the skill needs. Most skills only
 * change the pose and add something held, which lies between the head and the lifted paws. The
 * corgi instead builds a scene of its own around the finished toy. Brushes color a piece without
 * changing its outline, while creases press lines into its surface.
 */
import { shadowed } from "../../felt/materials";
import { bow, star } from "../../felt/notions";
import { bend, cord, outline, points, slab, steps, symmetric } from "../../felt/outlines";
import { softPatch, strokeLine } from "../../felt/paint";
import { creases, dots, fillPolygon, layered } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { bothSides } from "../../felt/points";
import { ellipse, flower, frameShape } from "../../felt/shapes";
import { brass, felt, INK, patch, sewn, wool, yarn } from "../../world/kit/cloth";
import { prop } from "../../world/kit/diorama";
import type { Breed } from "./breed";
import { collar, kerchief, pawPads, pointedEar, shaggy, spots } from "./parts";
import { spectacles, TOKENS } from "./tokens";

const WHITE = "#fff8ee";

/**
 * Takes only the right half of the outline, which has to start and end at x = 0 because the left
 * half is its mirror image.
 */
const blaze =
  (half: string): Brush =>
  (context) =>
    fillPolygon(context, symmetric(half), WHITE);

const crown = prop((stage) => {
  stage.piece(symmetric("0,-52! 20,-16! 46,-38! 38,8! 0,16"), felt("#f8c845", 12));
  // Zero counts as false, so the middle ball is blue and the outer two are red.
  for (const [x, y] of points("-46,-40 0,-54 46,-40")) stage.piece(ellipse(x, y, 9), felt(x ? INK.red : INK.blue, 8));
});

const CORGI = "#ee9a48";
const corgi: Breed = {
  school: "dog",
  fur: CORGI,
  pale: WHITE,
  tint: "warm",
  build: [1.14, 0.8],
  mask: blaze("0,84 14,96 20,170 36,226 84,262 130,300 100,350 0,350"),
  earRoot: [96, 136],
  // The pink lining follows the outline of the ear at a smaller size and is sewn on top, which
  // leaves a rim of fur around it.
  ear({ stage, coat }) {
    stage.piece(outline("-58,0 -34,-84 20,-142 58,-146 80,-98 74,-20 44,44"), coat(CORGI, 30));
    stage.piece(
      outline("-24,-10 -6,-72 34,-114 52,-92 50,-28 28,14"),
      patch("#f8c4b4", { puff: 12, ...shadowed(0.35, 6, 2) }),
    );
  },
  tail: ({ stage, coat }) => stage.piece(ellipse(44, -22, 34, 30), coat(CORGI, 26)),
  chest({ stage }) {
    collar(stage, "#4470b8");
    star(stage, 0, 368, 26, "#f8c845");
  },
  top: ({ stage }) => crown(stage, [0, 96, 0.92]),
  rest: { mouth: "tongue" },
  skill: { eyes: "wink", mouth: "tongue", look: [-26, -14], tilt: -12, duck: -20 },
  // Shows the corgi from behind, looking back. The toy is sewn first and a little smaller, then
  // the hind feet with their pads, and the rump goes over all of them. Sewing the toy last would
  // put its front before the rump.
  skillScene({ stage, coat }, sewToy) {
    stage.put([-16, 36, 0.86], sewToy);
    bothSides((side) => {
      stage.piece(ellipse(side * 92, 470, 40, 30), coat(WHITE, 24));
      pawPads(stage, [side * 92, 478, 0.7]);
    });
    const heart: Brush = (context) => bothSides((side) => softPatch(context, WHITE, side * 50, 420, 76, 84, 0, 0.76));
    // Two ellipses in one piece make a single rump, which is why the crease down x = 0 is needed
    // to part the cheeks.
    const rump = [ellipse(-66, 388, 100, 92), ellipse(66, 388, 100, 92)];
    stage.piece(rump, coat(CORGI, 80, { paint: heart, bumpDepth: 14, bump: creases([points("0,360 0,490")], 16) }));
    stage.piece(ellipse(0, 336, 34, 30), coat(CORGI, 26));
  },
};

const COLLIE = "#57526a";
const borderCollie: Breed = {
  school: "dog",
  fur: COLLIE,
  pale: WHITE,
  tint: [0.52, 0.46, 0.62],
  pile: "long",
  iris: "#d99a4a",
  build: [0.96, 1.04],
  skull: [ellipse(0, 204, 138, 116), shaggy(0, 244, 146, 72, 14, 16)],
  mask: layered(
    (context) => bothSides((side) => softPatch(context, "#8d869e", side * 72, 210, 50, 50, 0, 0.6)),
    blaze("0,76 26,90 20,160 34,222 76,262 84,350 0,350"),
  ),
  earRoot: [98, 128],
  // The ears differ: the left one stands, while the right one gets a short base and a lighter flap
  // folded over it.
  ear(sewing, side) {
    if (side < 0) return pointedEar(sewing, COLLIE, "#e8aab0");
    const { stage, coat } = sewing;
    stage.piece(outline("-54,4 -30,-56 20,-74 52,-40 44,46"), coat(COLLIE, 26));
    stage.piece(outline("-22,-66 30,-80 80,-48 98,14 72,16 24,-24"), coat("#645e78", 22));
  },
  // The white patch lies around the end of the tail at 116,-136, so only the tip turns white.
  tail: ({ stage, coat }) =>
    stage.piece(
      cord("0,10,22 66,12,34 116,-34,40 128,-96,28 116,-136,8"),
      coat(COLLIE, 36, { paint: (context) => softPatch(context, WHITE, 124, -130, 70, 70, 0, 0.8) }),
    ),
  chest({ stage, coat }) {
    stage.piece(shaggy(0, 346, 96, 50, 11, 16), coat(WHITE, 40));
    kerchief(stage, "#d9483f", dots(WHITE, 30, 5));
  },
  rest: { tilt: -5 },
  skill: {
    eyes: "fierce",
    tilt: 0,
    paws: [
      [-150, 384],
      [150, 226],
    ],
    // The right paw, lifted to 150,226, comes after the glasses and so lies over their side. The
    // sheep stands above the left paw at -150,384.
    holds({ stage }) {
      spectacles(stage, [0, 210]);
      TOKENS.sheep(stage, [-184, 322, 0.8, -10]);
    },
  },
};

const TEDDY = "#b9774a";
const teddy: Breed = {
  school: "dog",
  fur: TEDDY,
  pale: "#d9a26e",
  socks: "#cd9060",
  muzzle: "#e8bd8c",
  tint: "warm",
  pile: "curly",
  size: 0.94,
  build: [0.9, 1],
  skull: [ellipse(0, 222, 140, 108), flower(0, 160, 9, 40, 66)],
  earRoot: [122, 160],
  earsHang: true,
  // Curls and root are shapes of one piece, so the ear hangs from the head without a seam.
  ear: ({ stage, coat }) => stage.piece([flower(42, 84, 8, 26, 36), ellipse(20, 24, 40, 52, -20)], coat("#9c5c38", 44)),
  tail({ stage, coat }) {
    stage.piece(cord("0,0 60,-14 86,-54", 13), coat(TEDDY, 12));
    stage.piece(flower(94, -76, 7, 20, 24), coat(TEDDY, 36));
  },
  chest: ({ stage }) => bow(stage, 0, 354, 62, "#f5839c"),
  rest: { tilt: 4 },
  skill: {
    eyes: "happy",
    mouth: "open",
    tilt: -8,
    ears: 52,
    kick: 16,
    paws: [
      [-190, 330],
      [180, 250],
    ],
    // The wider ruffle lies below, and the narrower, paler one covers its upper part.
    holds({ stage }) {
      stage.piece(shaggy(0, 416, 156, 30, 18, 14), felt("#f5839c", 14));
      stage.piece(shaggy(0, 404, 124, 20, 16, 12), felt("#fcc6d2", 12));
    },
  },
};

const scrolls: Brush = (context) => {
  // The x of a curl also serves as its starting angle, so the five curls are turned differently:
  // the one at -62 runs from -62 to 218 degrees, the one at 66 from 66 to 346. Each leaves 80
  // degrees open.
  for (const [x, y] of points("-62,344 -20,366 26,350 66,342 14,392"))
    strokeLine(context, bend(x, y, 11, 11, x, x + 280), WHITE, 4.5);
};

const SHIBA = "#dfa45a";
const shiba: Breed = {
  school: "dog",
  fur: SHIBA,
  pale: WHITE,
  tint: "warm",
  lids: 0.34,
  eyeSize: 0.86,
  skull: [ellipse(0, 204, 134, 112), ellipse(0, 254, 172, 80)],
  mask: layered(
    spots(WHITE, "0,232 40,240 90,240 140,232 200,250 180,350 -180,350 -200,250 -140,232 -90,240 -40,240"),
    (context) => bothSides((side) => softPatch(context, WHITE, side * 56, 158, 24, 17, side * 14, 0.75)),
  ),
  earRoot: [86, 130],
  ear: (sewing) => pointedEar(sewing, SHIBA, "#fbe6d4", 0.8),
  // The tail is really a plain disc with a short root. The crease makes it look rolled up, winding
  // from the root around the rim and in towards the middle at 80,-44.
  tail: ({ stage, coat }) =>
    stage.piece(
      [ellipse(80, -44, 62), cord("0,10 60,0", 26)],
      coat(SHIBA, 44, {
        paint: (context) => softPatch(context, WHITE, 76, -46, 40, 40, 0, 0.6),
        bumpDepth: 14,
        bump: creases([points("30,-14 70,-14 102,-30 104,-62 78,-74 60,-54 76,-42")], 12),
      }),
    ),
  chest: ({ stage }) => kerchief(stage, "#3f9468", scrolls),
  skill: {
    eyes: "closed",
    mouth: "frown",
    look: [34, -8],
    tilt: 10,
    ears: 34,
    paws: [[-132, 384], null],
    // The pole goes up through the left paw and ends behind the disc. The bar reaches about 72
    // units from the middle with its round ends, and the ring, 57 to 78, is sewn last to cover
    // them.
    holds({ stage }) {
      stage.piece(cord("-130,420 -150,260", 8), felt(INK.wood, 7));
      stage.piece(ellipse(-156, 236, 72), felt(WHITE, 14));
      stage.piece([cord("-200,192 -112,280", 10)], felt(INK.red, 8));
      stage.piece(frameShape(ellipse(-156, 236, 78), ellipse(-156, 236, 57)), felt(INK.red, 9));
    },
  },
};

const SILK = "#fffaf4";
/**
 * Makes strands 22 units apart that fan out downwards: the one at x 154 starts at about 92 and
 * ends at about 166. Left and right limit the strands at half height, not at the hem.
 */
const combed = (left: number, right: number, top: number, bottom: number) => ({
  bumpDepth: 6,
  bump: creases(
    steps(left, right, 22).map((x) => points(`${x * 0.6},${top} ${x},${(top + bottom) / 2} ${x * 1.08},${bottom}`)),
    7,
  ),
});

const maltese: Breed = {
  school: "dog",
  fur: SILK,
  pale: SILK,
  tint: "cream",
  pile: "long",
  size: 0.9,
  build: [0.96, 0.9],
  eyeSize: 1.08,
  skull: [ellipse(0, 208, 136, 114), shaggy(0, 256, 124, 66, 16, 14)],
  earRoot: [108, 128],
  earsHang: true,
  ear: ({ stage, coat }) =>
    stage.piece(
      outline("-24,-12 22,-8 62,50 82,140 88,222! 66,204 54,236! 36,208 16,224! 14,140 0,60"),
      coat("#f6e8dc", 26, combed(10, 76, 0, 230)),
    ),
  tail: ({ stage, coat }) => stage.piece(cord("0,0,20 60,-20,30 100,-30,34 130,10,24 134,46,6"), coat(SILK, 30)),
  chest({ stage, coat }) {
    // Again only the right half. The hem jumps between about 490 and 510, so the hair ends in
    // points around the ground line at 492.
    const skirt = symmetric(
      "0,320 90,330 136,400 170,504! 140,490 122,510! 100,488 78,500! 62,440 40,420 20,444! 0,428",
    );
    stage.piece(skirt, coat(SILK, 40, combed(-154, 154, 330, 510)));
    collar(stage, "#62b4d8");
    stage.piece(ellipse(0, 368, 15), brass(12));
  },
  top({ stage, coat }) {
    // The three locks share the root at 0,104. The outer two mirror each other, the middle one
    // falls over them, and the bow, sewn last, ties them where they meet.
    const fountain = [
      "0,104,14 -14,56,22 -50,30,18 -80,52,4",
      "0,104,14 14,56,22 50,30,18 80,52,4",
      "0,104,14 0,50,24 4,8,6",
    ];
    for (const lock of fountain) stage.piece(cord(lock), coat(SILK, 18));
    bow(stage, 0, 96, 52, "#62b4d8", { tails: false });
  },
  skill: {
    eyes: "fierce",
    mouth: "open",
    tilt: 8,
    ears: 22,
    paws: [
      [-160, 340],
      [-60, 400],
    ],
    holds({ stage }) {
      // The mop has its own origin at the head, so the turn of 6 degrees moves handle and strands
      // together. 100 units up, the handle passes about 168,340 on the left, beside the paw at
      // -160,340.
      stage.put([-178, 440, 1, 6], () => {
        stage.piece(cord("0,0 0,-330", 9), felt(INK.wood, 8));
        for (const x of steps(-60, 60, 20))
          stage.piece(cord(`${x * 0.4},0 ${x},36 ${x * 1.3},60`, 11), wool("#8fd0e8", 10));
        // The clamp comes after the strands because it hides their upper ends at y 0.
        sewn(stage, slab(-44, -18, 88, 30, 10), felt(INK.coral, 10));
        yarn(stage, points("0,-320 0,-306"), INK.dark, 5);
      });
    },
  },
};

export const DOGS = { corgi, "border-collie": borderCollie, teddy, shiba, maltese };
