import { ellipse } from "../../felt/shapes";
import { backing, brass, felt, INK } from "../kit/cloth";
import { couch } from "../kit/couch";
import type { Diorama } from "../kit/diorama";
import { across, moulding, panel, rail, wall } from "../kit/interior";
import { parcel, suitcase } from "../kit/keepsakes";
import { wallLamp } from "../kit/lamps";
import { cottage, fir, hills, moon, stars } from "../kit/outdoors";
import { cord, outline, points, slab } from "../kit/outlines";
import { bands, blossoms, channels } from "../kit/patterns";
import { posy } from "../kit/plants";
import { loaf, mug, plate, steam, teapot } from "../kit/tableware";
import { sleepingCat, teddy } from "../kit/toys";
import { curtain, scalloped, view } from "../kit/windows";
import type { Scene } from "../scene";

const VELVET = "#c8485a";
const TABLE_EDGE = 305;

function landscape(stage: Diorama, underWay: boolean): void {
  moon(stage, [226, 184]);
  stars(stage, "104,176 150,196 176,166 128,218");
  hills(stage, "30,280 110,240 180,270 250,236 330,270", "#8c7cb4");
  hills(stage, "30,310 130,296 220,284 330,304", "#5f8a94");
  if (underWay) for (const [x, y] of points("108,322 134,330 246,312")) fir(stage, [x, y], "#4a7880");
  cottage(stage, underWay ? [192, 304, 0.8] : [160, 328, 1.7]);
}

function diningTable(stage: Diorama): void {
  stage.piece(ellipse(354, 506, 52, 12), brass(10));
  stage.piece(cord("354,400 354,502", 9), brass(9));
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
    moulding(stage, 460, 13, INK.gold);
    for (const left of [30, 136]) panel(stage, [left, 378, left + 94, 448], "#d8945c");
    stage.piece(slab(56, 136, 250, 216, 40), brass(8));
    view(stage, slab(70, 150, 222, 188, 28), () => landscape(stage, busy));
    curtain(stage, [38, 132, 1.08], VELVET);
    rail(stage, 34, 312, 132, INK.gold);
    suitcase(stage, [130, 88], "#e8a860");
    suitcase(stage, [226, 88, 0.8], INK.mint);
    suitcase(stage, [400, 88], "#6a9cc0");
    parcel(stage, [486, 88, 0.8], INK.pink, INK.white);
    rail(stage, 52, 530, 92, INK.gold);
    const bench = { colour: "#48a498", halfWidth: 124, seats: 2, backHeight: 330, seatHeight: 130, armHeight: 170 };
    couch(stage, [414, 492], bench, () => teddy(stage, [498, 384, 1.05], busy ? "asleep" : "awake"));
    wallLamp(stage, [540, 168, 0.9]);
    stage.lamp(330, 250, 260, "#ffd9a0", 0.7);
    diningTable(stage);
    posy(stage, [272, 338], INK.blue);
    if (busy) {
      steam(stage, [404, 286, 0.6]);
      teapot(stage, [432, 344, 1.15], VELVET);
      plate(stage, [320, 343, 0.8], "#f8d8d0");
      loaf(stage, [320, 343, 0.48]);
      mug(stage, [368, 348, 1.2], INK.teal);
    }
    suitcase(stage, [112, 532, 1.45], "#e8a860");
    sleepingCat(stage, [112, 462, 0.95], "#d4ccdc");
  },
};
