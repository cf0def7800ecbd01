/*
 * Draws a picnic at night from the sky forward to the fireflies, each layer covering the one
 * before. The layers are drawn inside glowing callbacks with different levels: 0.85 for the sky,
 * 0.5 for the hills, 0.75 for the picnic and 1 for the fireflies. Lamps are added beside the
 * things that shine, at the same coordinates, so a light and its source have to be moved together.
 * Most places are in picture coordinates; the telescope's tube has its own turned coordinates.
 */
import { stitch } from "../../felt/needlework";
import { button, star } from "../../felt/notions";
import { bend, cord, outline, piping, points, slab } from "../../felt/outlines";
import { bands, blossoms, dots, gingham, ombre, stripes } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { brass, felt, INK, patch, sewn } from "../../world/kit/cloth";
import type { Diorama } from "../../world/kit/diorama";
import { wall } from "../../world/kit/interior";
import { fairyLights } from "../../world/kit/lamps";
import { basket } from "../../world/kit/linen";
import { cloud, cottage, fir, hills, hotAirBalloon, moon, stars } from "../../world/kit/outdoors";
import { fruit, loaf, mug, plate, teapot } from "../../world/kit/tableware";
import { bear, bunny } from "../claw/toys/furry-toys";
import { sitter } from "../claw/toys/sitter";
import { meadowFlowers, toadstool } from "./props";

/**
 * The stars come after the thread and cover its bends. Even points get a star of 8 and odd ones
 * 5.5, and the index also turns them, so neighbors differ. A course closes a loop by repeating a
 * point, which then gets two stars: the one that returns to 330,150 puts a 5.5 star over the 8
 * star it began with.
 */
function constellation(stage: Diorama, course: string, color: string): void {
  stitch(stage, points(course), { length: 4, gap: 3, width: 1.3, color });
  for (const [index, [x, y]] of points(course).entries())
    star(stage, x, y, index % 2 ? 5.5 : 8, color, { turn: index });
}

function nightSky(stage: Diorama): void {
  wall(stage, INK.navy, ombre(["#232c66", "#454a98", "#8a6cb8", "#eaa0a4"], 0, 290));
  stage.piece(cord("-20,190,20 140,120,34 330,84,28 500,20,30 600,-30,20"), patch("#5a58a8", { shadow: false }));
  constellation(stage, "24,70 66,40 112,46 150,72 204,66 212,112 158,116 150,72", "#ffeeb0");
  constellation(stage, "262,26 296,56 330,24 366,58 402,28", "#b8ecf0");
  constellation(stage, "330,150 372,116 420,134 400,176 352,188 330,150", "#ffc4d8");
  stars(
    stage,
    "20,20 130,14 190,22 24,128 84,106 96,160 250,96 270,160 450,84 620,24 612,150 470,170 220,180 30,200 560,186 150,178 478,20",
  );
  stars(stage, "30,172 60,150 128,132 176,96 232,104 262,72 340,88 392,70 430,50 476,46 520,10 560,12", 3);
  moon(stage, [548, 84, 2.7, 12]);
  cloud(stage, [506, 142, 1.3], "#b4a8dc");
  cloud(stage, [180, 226, 1.2], "#d8b0d0");
  stage.piece(ellipse(292, 120, 15), felt(INK.coral, 12, { paint: bands(INK.sun, [111, 123], 4) }));
  // The planet's ring is an arc from -40 to 220 degrees, not a full ellipse. The missing 100
  // degrees make it seem to pass behind the ball, which is already drawn.
  stage.piece(piping(bend(292, 120, 27, 7, -40, 220), 2), felt(INK.mint, 2));
  hotAirBalloon(stage, [62, 250, 0.62, -6]);
}

function hillside(stage: Diorama): void {
  // The three ridges go from far to near, at about y 222 to 268, 284 to 322 and 412 to 446.
  // Cottages and firs come right after the farthest one, so the nearer hills can cover them.
  hills(stage, "-30,262 90,238 220,268 360,232 500,258 680,222", "#6a68b0", stripes("#7472b8", 18));
  for (const [x, y] of points("130,262 268,268 436,258")) cottage(stage, [x, y, 0.62], "#a0508c");
  for (const [x, y] of points("18,290 100,276 176,284 310,262 392,262 480,280")) fir(stage, [x, y, 0.8], "#3f7484");
  hills(stage, "-30,322 100,296 260,288 420,296 560,284 680,300", "#4f8c7c", blossoms("#7ab49a", "#e8e4a0", 32, 2));
  hills(stage, "-30,430 80,412 240,440 420,446 560,416 680,426", "#3f7a6c", dots("#58927e", 14, 2));
}

function tent(stage: Diorama): void {
  sewn(
    stage,
    outline("566,206! 660,344! 478,344!"),
    felt(INK.gold, 16, { paint: bands(INK.coral, [244, 284, 324], 12) }),
  );
  // The door shares the tent's base at y 344 and is drawn with a glow of 1, inside the 0.75 that
  // drawPicnic sets around the tent.
  stage.glowing(1, () => stage.piece(outline("566,250! 596,344! 538,344!"), felt("#fff0b0", 8)));
  stage.piece(outline("566,206! 566,184! 590,192! 568,200!"), felt(INK.red, 3));
  stage.lamp(566, 316, 120);
}

function telescope(stage: Diorama): void {
  for (const footX of [346, 376, 406]) stage.piece(cord(`376,296 ${footX},386`, 3.2), felt(INK.wood, 3));
  // Inside this call 0,0 is the pivot at 376,286, and the parts turn together by -36 degrees. The
  // body runs from -36 to 48 and overlaps the eyepiece, which ends at -28, and the front rim,
  // which starts at 42, so no gap opens between them.
  stage.put([376, 286, 1, -36], () => {
    stage.piece(slab(-62, -6, 34, 12, 3), brass());
    sewn(stage, slab(-36, -12, 84, 24, 5), felt(INK.teal, 11), INK.thread, 4);
    stage.piece(slab(42, -17, 24, 34, 5), brass(9));
  });
  // Back in picture coordinates, the button hides the point at 376,296 where the three legs meet
  // under the tube.
  button(stage, 376, 294, 7, INK.gold);
}

/** A bear and a bunny have a picnic under the stars, with a telescope. */
export function drawPicnic(stage: Diorama): void {
  stage.glowing(0.85, () => nightSky(stage));
  stage.glowing(0.5, () => hillside(stage));
  fairyLights(stage, "-10,286 50,312 110,296");
  stage.glowing(0.75, () => {
    tent(stage);
    sewn(stage, outline("96,366! 330,356! 420,452! 40,466!"), felt(INK.cream, 6, { paint: gingham(INK.red, 15) }));
    telescope(stage);
    sitter(stage, [150, 404, 0.36], { ...bear(false), tilt: -7, turn: 10 });
    // The toy is spread first, so that the tilt, turn and reach given here replace any that it
    // brings along.
    sitter(stage, [282, 400, 0.33], {
      ...bunny(false),
      tilt: 8,
      turn: 16,
      reach: [
        [-91, 406],
        [168, 300],
      ],
    });
    basket(stage, [480, 436, 0.62], [INK.red, INK.sun, INK.mint, INK.pink]);
    teapot(stage, [100, 452, 0.62], INK.blue);
    mug(stage, [162, 452, 0.66], INK.sun);
    plate(stage, [236, 448, 0.9]);
    // The loaf shares the plate's x and is drawn later and 4 units higher, so it lies on the
    // plate.
    loaf(stage, [236, 444, 0.7]);
    mug(stage, [304, 446, 0.66], INK.lilac);
    for (const [x, y] of points("346,442 366,436")) fruit(stage, [x, y, 0.8], INK.red);
    toadstool(stage, [28, 372, 1.1], INK.red);
    toadstool(stage, [606, 456, 1.3], INK.lilac);
    meadowFlowers(stage, "18,420 20,462 440,466 560,462 566,384 618,384 452,344 64,334 200,474 330,472", 1.05);
  });
  stage.glowing(1, () => {
    for (const [x, y] of points("214,222 440,312 470,236 530,372 622,250 410,404 60,388 536,446 316,226")) {
      // The wings mirror each other around the firefly: for the one at 214,222 they are centered
      // on 210,218 and 218,218 and tilted by 30 and -30 degrees. The body follows and covers their
      // inner ends.
      for (const side of [-1, 1]) stage.piece(ellipse(x + side * 4, y - 4, 4, 2.4, side * -30), patch(INK.white));
      stage.piece(ellipse(x, y, 3.6), felt("#f4ff9a", 3));
      stage.lamp(x, y, 26, "#e8ff90", 0.9);
    }
  });
  stage.lamp(220, 400, 230, "#ffd090", 0.7);
}
