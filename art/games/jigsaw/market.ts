/*
 * Draws a seaside market by laying felt pieces on one stage from back to front. Later pieces cover
 * earlier ones, so the order of the calls is the depth of the scene. The sky, sea, boats, beach
 * and paving go down first, and the stalls with their goods are set over them. A stall or a crate
 * is built around an origin at its own foot and placed by the caller with x, y and sometimes a
 * scale, while the backdrop is given straight in picture coordinates.
 */
import { star } from "../../felt/notions";
import { cord, cycle, outline, points, slab, sweep } from "../../felt/outlines";
import { bands, blossoms, channels, dots, gingham, ombre, stripes } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { ellipse } from "../../felt/shapes";
import { felt, INK, sewn, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { tiles, wall } from "../../world/kit/interior";
import { bunting } from "../../world/kit/linen";
import { cloud, cottage, hills, hotAirBalloon, sun } from "../../world/kit/outdoors";
import { posy } from "../../world/kit/plants";
import { fruit } from "../../world/kit/tableware";
import { balloon, beachBall } from "../../world/kit/toys";
import { scalloped } from "../../world/kit/windows";
import { alpaca, fox } from "../claw/toys/furry-toys";
import { sitter } from "../claw/toys/sitter";
import { penguin } from "../claw/toys/smooth-toys";
import type { Toy } from "../claw/toys/toy";
import { bird, pond, sailboat } from "./props";

/**
 * The tower, gallery, lamp room and roof are centered on x 328, so they have to be moved together.
 * They overlap to hide their joints: the gallery spans y 79 to 86 and covers both the lamp room's
 * lower edge at 82 and the tower's top at 84.
 */
function lighthouse(stage: Diorama): void {
  stage.piece([ellipse(330, 190, 58, 20), ellipse(366, 182, 30, 18), ellipse(296, 186, 24, 14)], felt("#a89cb0", 14));
  stage.piece(
    outline("314,84! 342,84! 352,180! 304,180!"),
    felt(INK.white, 16, { paint: bands(INK.red, [100, 140], 20) }),
  );
  stage.piece(slab(316, 60, 24, 22, 3), felt(INK.sun, 6));
  stage.piece(slab(306, 79, 44, 7, 3), felt(INK.navy, 3));
  stage.piece(outline("328,38! 348,62! 308,62!"), felt(INK.red, 6));
}

function seaside(stage: Diorama): void {
  wall(stage, INK.blue, ombre(["#5cb4ec", "#b4e2f4", "#ffeccc"], 0, 150));
  sun(stage, [596, 44, 0.9]);
  cloud(stage, [60, 44, 1.4]);
  cloud(stage, [236, 92, 1]);
  cloud(stage, [452, 34, 1.1], "#fff0f0");
  hotAirBalloon(stage, [164, 92, 0.74, -5]);
  for (const [x, y, turn] of [
    [252, 26, -8],
    [384, 84, 10],
    [520, 76, -4],
    [92, 84, 8],
  ] as const)
    bird(stage, [x, y, 0.9, turn], INK.white);
  cloud(stage, [322, 26, 0.8], "#fff6dc");
  hills(stage, "-30,112 40,100 120,126 200,150", "#8cc47c", dots("#a8d690", 13, 2));
  cottage(stage, [36, 122, 0.6], INK.coral);
  const sea = slab(-30, 132, 700, 200, 2);
  pond(
    stage,
    sea,
    ombre(["#8adce4", "#48b4d8", "#6ad0d8"], 132, 290),
    "230,160 400,150 270,226 390,214 330,250 610,144 20,146 500,140",
  );
  lighthouse(stage);
  sailboat(stage, [440, 142, 0.9], INK.coral, INK.navy);
  sailboat(stage, [262, 206, 0.6], INK.sun, INK.red);
  sailboat(stage, [544, 140, 0.55], INK.mint, INK.gold);
  // The sand has to follow the sea, whose slab runs down to y 332: its ridge between y 268 and 280
  // hides the water's lower edge.
  hills(stage, "-30,280 140,274 320,268 500,276 680,270", "#f6dfae", dots("#e8c890", 12, 1.3));
  tiles(stage, [-24, 372, 670, 500], "#ecc4a4", { size: 36, bond: true });
}

/** 220 wide, around the middle of its foot. `keeper` sits behind the counter. */
const stall = prop((stage, color: string, cloth: Brush, keeper: Toy) => {
  for (const x of [-100, 100]) stage.piece(cord(`${x},0 ${x},-220`, 4.5), felt(INK.wood, 4));
  // The keeper's foot is at -46 and the counter's top at -66, so the counter must be drawn
  // afterwards to hide the lowest 20 units.
  sitter(stage, [0, -46, 0.31], keeper);
  scalloped(stage, [-116, -244, 116, -196], 8, INK.white, stripes(color, 58, 29));
  sewn(stage, slab(-108, -254, 216, 16, 8), felt(color, 6), INK.thread, 5);
  stage.piece(slab(-104, -66, 208, 68, 5), felt(INK.pine, 8, { bump: channels(-104, 104, 26), bumpDepth: 2 }));
  scalloped(stage, [-110, -72, 110, -36], 7, INK.cream, cloth);
});

const fruitCrate = prop((stage, color: string) => {
  // The back row of two fruits comes before the front row of three, and the crate's wall then
  // covers the lower part of the front row.
  for (const [x, y] of points("-10,-26 10,-26 -19,-15 0,-14 19,-15")) fruit(stage, [x, y, 0.8], color);
  sewn(stage, slab(-31, -20, 62, 22, 3), felt(INK.wood, 5), INK.thread, 4);
});

/** Animals sell flowers and fruit by the sea, with sailboats and a lighthouse behind them. */
export function drawMarket(stage: Diorama): void {
  seaside(stage);
  stall(stage, [122, 404], INK.coral, gingham(INK.coral, 9), { ...fox(false), tilt: 5 });
  stall(stage, [518, 404], INK.teal, blossoms(INK.lilac, INK.sun, 22, 2.6), { ...alpaca(false), tilt: -5 });
  // The ends reach 8 units over the awnings, whose inner edges are at 122 + 116 = 238 and 518 -
  // 116 = 402. Moving a stall means moving an end too.
  bunting(stage, "230,206 320,290 410,206");
  fruitCrate(stage, [46, 334], INK.red);
  fruitCrate(stage, [198, 334], "#9ccc5c");
  for (const [x, y, color] of [
    [56, 452, "#ffa63c"],
    [130, 462, "#9a6cc8"],
    [204, 450, INK.sun],
  ] as const)
    fruitCrate(stage, [x, y, 1.1], color);
  for (const [index, [x, y]] of points("440,336 596,336 456,462 530,470 602,458").entries()) {
    // A y above 400 is on the ground, in front of the stalls, and gets a larger posy than the two
    // places at 336 on the counter.
    posy(stage, [x, y, y > 400 ? 1.15 : 0.9], cycle([INK.blue, INK.sun, INK.coral, INK.lilac, INK.mint], index));
  }
  balloon(stage, [384, 330, 0.6, 10], INK.red);
  yarn(stage, sweep("384,330 380,370 362,410"), INK.white, 1.2);
  sitter(stage, [320, 456, 0.32], penguin(false));
  star(stage, 262, 330, 13, INK.coral);
  star(stage, 398, 462, 10, INK.gold, { turn: 0.5 });
  beachBall(stage, [254, 388, 0.55]);
}
