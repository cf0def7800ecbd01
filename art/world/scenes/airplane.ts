/*
 * Draws the aeroplane cabin from the wall forwards: portholes, lockers, seats, then whatever
 * stands before them. Being busy closes the lockers, puts the teddy to sleep and swaps the folded
 * towels for a spread blanket and a trolley. The seat at x 356 is left without a passenger, and
 * the blanket lies across it.
 */
import { tassels } from "../../felt/knitting";
import { outline, points, slab, symmetric } from "../../felt/outlines";
import { creases, gingham, lozenges } from "../../felt/patterns";
import { ellipse, pillow } from "../../felt/shapes";
import { backing, chrome, enamel, felt, INK, patch, sewn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { across, legs, molding, panel, wainscot, wall } from "../kit/interior";
import { heart, suitcase } from "../kit/keepsakes";
import { foldedTowels } from "../kit/linen";
import { cloud, sun } from "../kit/outdoors";
import { bottle, teapot } from "../kit/tableware";
import { teddy } from "../kit/toys";
import { scalloped, view } from "../kit/windows";
import type { Scene } from "../scene";

const SEAT = "#5a86c8";

/**
 * Sews the frame, then opens a smaller window in it, which leaves a rim of 17 units at the sides
 * and 18 above and below. The callback draws in stage coordinates, not relative to the porthole,
 * so moving a porthole means moving its clouds as well.
 */
function porthole(stage: Diorama, x: number, outside: () => void): void {
  sewn(stage, pillow(x, 265, 62, 86, 2.5), felt(INK.white, 12), "#9cb8e0", 7);
  view(stage, pillow(x, 265, 45, 68, 2.3), outside);
}

function lockers(stage: Diorama, shut: boolean): void {
  molding(stage, -24, 146, "#e4e8f6");
  for (const [index, color] of [INK.coral, INK.teal, INK.gold].entries()) {
    // Lockers are 176 wide and 186 apart, so they start at 14, 200 and 386 with gaps of 10.
    const left = 14 + index * 186;
    stage.piece(slab(left, 22, 176, 86, 18), patch("#7c88b4"));
    if (!shut) suitcase(stage, [left + 88, 108, 1.1], color);
    // The flap is drawn after the suitcase. Open, it is 28 high and covers just the top of the
    // hold; shut, it is 92 high and hides the dark inside completely, which is why no suitcase is
    // drawn then.
    sewn(stage, slab(left, 18, 176, shut ? 92 : 28, 18, 1), felt(INK.white, 16), "#9cb8e0");
    if (shut) stage.piece(slab(left + 66, 80, 44, 12, 6), enamel(INK.coral, 6));
  }
  molding(stage, 118, 16, INK.coral);
}

/**
 * The origin is the lower middle of the seat. The armrests come last, so they stand in front of
 * the backrest and cushion.
 */
const seat = prop((stage) => {
  legs(stage, [-44, 44], 0, 46, "#9aa4bc");
  sewn(stage, symmetric("0,-270 50,-262 66,-226 68,-60! 0,-56"), felt(SEAT, 26, { paint: lozenges("#84aae0") }));
  scalloped(stage, [-42, -270, 42, -216], 4, INK.white);
  stage.piece(pillow(0, -52, 70, 34, 3.6), felt("#6e9ad8", 24));
  sewn(stage, slab(-66, -28, 132, 36, 10), felt(SEAT, 12));
  for (const left of [-84, 62]) stage.piece(slab(left, -116, 22, 108, 11), felt("#f2e6d4", 11));
});

function trolley(stage: Diorama): void {
  // The wheels come before the cart, so its body hides their upper parts.
  for (const x of [56, 154]) stage.piece(ellipse(x, 540, 12), enamel(INK.slate));
  stage.piece(slab(36, 424, 138, 110, 12, 1), enamel(INK.coral, 14));
  panel(stage, [48, 444, 162, 522], "#fa9a8a");
  heart(stage, [105, 483, 0.9], INK.white, INK.coral);
  stage.piece(slab(28, 416, 154, 15, 7), chrome());
  teapot(stage, [76, 418, 1.1], INK.sun);
  bottle(stage, [130, 418], "#f8a040");
  bottle(stage, [156, 418], INK.mint);
}

/** A window seat above the clouds. The belt that the pet window draws lies across the travel blanket. */
export const airplane: Scene = {
  hour: "day",
  draw(stage, busy) {
    // The creases fall midway between windows: the portholes stand at 89 and 233, and 161 lies 72
    // from each.
    wall(stage, "#cfe0f6", undefined, creases([161, 305, 449].map((x) => points(`${x},0 ${x},576`))));
    wainscot(stage, 378, "#a8c0e8", INK.white);
    stage.piece(across(stage, 456), backing("#55649e", { paint: lozenges("#f0c878", 30, 3.4) }));
    lockers(stage, busy);
    porthole(stage, 89, () => {
      sun(stage, [80, 240, 0.6]);
      cloud(stage, [96, 334, 1.9]);
    });
    porthole(stage, 233, () => {
      cloud(stage, [246, 244, 0.7]);
      cloud(stage, [226, 338, 1.8]);
      stage.piece(outline("290,286! 204,268! 196,250! 190,252! 194,278! 290,316!"), enamel("#e8eef6"));
    });
    for (const x of [356, 512]) seat(stage, [x, 454]);
    teddy(stage, [512, 400, 1.25], busy ? "asleep" : "awake");
    if (busy) {
      // The top edge stays almost level, between y 345 and 346, because the busy picture has to
      // hide the companion along a straight upper edge.
      const blanket = outline("292,346! 356,345! 420,346! 428,410 422,470! 356,476 290,470! 284,410");
      stage.piece(blanket, felt(INK.cream, 16, { paint: gingham("#f08a6c", 12) }));
      tassels(stage, 356, 472, 62, 0, { count: 14, length: 14, color: INK.cream, thickness: 4.5 });
      trolley(stage);
    } else foldedTowels(stage, [356, 392, 0.9], [INK.cream, "#f08a6c"]);
  },
};
