/*
 * Paints a train compartment, with `busy` meaning that the journey has begun. The wall and the
 * window come first, then the luggage rack, the couch, the table in front of it and what stands on
 * the table, and at last the suitcase and cat in the foreground. The same flag reaches the
 * landscape, the teddy and the tea things, so all of them change together.
 */
import { button } from "../../felt/notions";
import { cord, outline, points, slab } from "../../felt/outlines";
import { bands, blossoms, channels } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { backing, brass, felt, INK, patch, wool } from "../kit/cloth";
import { couch } from "../kit/couch";
import { type Diorama, prop } from "../kit/diorama";
import { across, molding, panel, rail, wall } from "../kit/interior";
import { parcel, suitcase } from "../kit/keepsakes";
import { wallLamp } from "../kit/lamps";
import { cottage, fir, hills, moon, stars } from "../kit/outdoors";
import { posy } from "../kit/plants";
import { loaf, mug, plate, teapot } from "../kit/tableware";
import { sleepingCat, teddy } from "../kit/toys";
import { curtain, scalloped, view } from "../kit/windows";
import type { Scene } from "../scene";

const VELVET = "#c8485a";
/**
 * The far edge of the table top; the near edge and the cloth are measured from it.
 */
const TABLE_EDGE = 305;

function landscape(stage: Diorama, underWay: boolean): void {
  moon(stage, [226, 184]);
  stars(stage, "104,176 150,196 176,166 128,218");
  hills(stage, "30,280 110,240 180,270 250,236 330,270", "#8c7cb4");
  hills(stage, "30,310 130,296 220,284 330,304", "#5f8a94");
  if (underWay) for (const [x, y] of points("108,322 134,330 246,312")) fir(stage, [x, y], "#4a7880");
  // Under way, the cottage is less than half as large and has moved right and up, so it seems left
  // behind. Moon, stars and hills stay where they are.
  cottage(stage, underWay ? [192, 304, 0.8] : [160, 328, 1.7]);
}

const toyEngine = prop((stage) => {
  for (const [x, y, radius] of [
    [-38, -60, 6],
    [-24, -66, 8],
  ] as const)
    stage.piece(ellipse(x, y, radius), wool(INK.white, 6));
  stage.piece(outline("-44,-54! -26,-54! -30,-32! -40,-32!"), felt(INK.gold, 5));
  stage.piece(slab(-52, -38, 70, 28, 13), felt("#4f8cc8", 12));
  stage.piece(slab(8, -54, 40, 44, 5), felt(INK.red));
  stage.piece(slab(18, -46, 20, 16, 4), patch("#ffe9a8"));
  stage.piece(slab(2, -61, 52, 10, 5), felt(INK.navy, 5));
  // Each wheel's middle is as high as its radius, 14 for the one at x 28 and 10 for the others, so
  // they all touch the ground at y 0.
  for (const x of [-34, -8, 28]) button(stage, x, x > 0 ? -14 : -10, x > 0 ? 14 : 10, INK.sun, INK.dark);
});

function diningTable(stage: Diorama): void {
  stage.piece(ellipse(354, 506, 52, 12), brass(10));
  stage.piece(cord("354,400 354,502", 9), brass(9));
  // The cloth starts at 349, ten units above the near edge at 359, so the top drawn after it hides
  // where it begins.
  scalloped(stage, [232, TABLE_EDGE + 44, 476, 432], 8, INK.white, bands(VELVET, [402, 410], 3));
  const top = outline(`250,${TABLE_EDGE}! 458,${TABLE_EDGE}! 478,${TABLE_EDGE + 54}! 230,${TABLE_EDGE + 54}!`);
  stage.piece(top, felt(INK.white, 6));
}

/** An evening train: mahogany, brass, green plush, and tea once it is under way. */
export const train: Scene = {
  hour: "dusk",
  draw(stage, busy) {
    wall(stage, "#c67c4c", undefined, channels(-12, 600, 36));
    stage.piece(across(stage, 470), backing("#a8485c", { paint: blossoms("#e8a868", VELVET, 34) }));
    molding(stage, 460, 13, INK.gold);
    for (const left of [30, 136]) panel(stage, [left, 378, left + 94, 448], "#d8945c");
    stage.piece(slab(56, 136, 250, 216, 40), brass(8));
    // Leaves 14 units of the brass frame showing on all four sides; the landscape's hills run past
    // the pane and rely on this clip.
    view(stage, slab(70, 150, 222, 188, 28), () => landscape(stage, busy));
    curtain(stage, [38, 132, 1.08], VELVET);
    // Comes after the curtain to cover its upper end.
    scalloped(stage, [38, 130, 308, 166], 9, VELVET);
    rail(stage, 34, 312, 132, INK.gold);
    suitcase(stage, [130, 88], INK.coral);
    suitcase(stage, [226, 88, 0.8], INK.mint);
    toyEngine(stage, [364, 88]);
    parcel(stage, [486, 88, 0.8], INK.pink, INK.white);
    rail(stage, 52, 530, 92, INK.gold);
    const bench = { color: "#48a498", halfWidth: 124, seats: 2, backHeight: 330, seatHeight: 130, armHeight: 170 };
    // The teddy's place is counted from the couch's own origin, so it moves along with the couch.
    couch(stage, [414, 492], bench, () => teddy(stage, [90, -122, 1.05], busy ? "asleep" : "awake"));
    wallLamp(stage, [528, 158, 0.9]);
    stage.lamp(330, 250, 260, "#ffd9a0", 0.7);
    // Must follow the couch to stand in front of it, and come before the tableware, whose y of 338
    // to 348 falls on the top between 305 and 359.
    diningTable(stage);
    posy(stage, [272, 338], INK.blue);
    if (busy) {
      teapot(stage, [432, 344, 1.15], VELVET);
      plate(stage, [366, 346, 0.8], "#f8d8d0");
      loaf(stage, [366, 346, 0.48]);
    } else mug(stage, [368, 348, 1.2], INK.teal);
    suitcase(stage, [112, 532, 1.45], "#6a9cc0");
    // Placed 70 units above the suitcase's foot and drawn after it, so the cat lies on the case;
    // move the two together.
    sleepingCat(stage, [112, 462, 0.95], "#d4ccdc");
  },
};
