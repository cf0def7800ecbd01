/*
 * Paints a hallway whose doorway either stands open on a glowing cubicle or is shut by a door, as
 * `busy` decides. Wall, wainscot and floor come first, then the doorway in its current state, then
 * the furniture that both states share, so later pieces lie over earlier ones. The helpers draw
 * straight onto the stage they are handed and return nothing.
 */
import { outline, slab, symmetric } from "../../felt/outlines";
import { blossoms, layered, stripes } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { brass, enamel, felt, fleece, INK, sewn } from "../kit/cloth";
import type { Diorama } from "../kit/diorama";
import { chequeredFloor, floorboards, legs, panel, rug, tiles, wainscot, wall } from "../kit/interior";
import { clock, picture } from "../kit/keepsakes";
import { wallLamp } from "../kit/lamps";
import { herb, rubberPlant } from "../kit/plants";
import { duck, teddy } from "../kit/toys";
import { casement } from "../kit/windows";
import type { Scene } from "../scene";

/**
 * Clips the cubicle when open and is the door's own outline when closed, so both states fill the
 * same opening, x 176 to 400 and y 92 to 492.
 */
const DOORWAY = slab(176, 92, 224, 400, 26);
const DOOR = "#f8c870";

function cubicle(stage: Diorama): void {
  // The tiles run from x 160 to 416, past the doorway on both sides, so the cubicle has to be
  // drawn inside a clip.
  tiles(stage, [160, 80, 416, 440], "#fdeee6", { size: 32, accents: ["#f8c8c4", "#c4e6dc"] });
  chequeredFloor(stage, 432, INK.white, "#f4b4ac");
  casement(stage, [256, 140, 320, 204], { round: true });
  stage.piece(slab(244, 296, 88, 80, 12, 1), enamel(INK.white, 14));
  stage.piece(slab(238, 288, 100, 16, 7), enamel(INK.white));
  herb(stage, [312, 289, 0.8], INK.blue);
  stage.piece(ellipse(262, 320, 6), brass());
  stage.put([288, 392], () => {
    stage.piece(symmetric("46,0! 40,30 24,48 30,74! 0,77"), enamel(INK.white, 22));
    stage.piece(ellipse(0, 0, 52, 17), fleece(INK.pink, 10));
  });
  stage.piece(slab(352, 346, 26, 44, 2), felt(INK.white, 3));
  stage.piece(slab(350, 326, 32, 28, 9), felt(INK.white, 10));
}

function closedDoor(stage: Diorama): void {
  sewn(stage, DOORWAY, felt(DOOR, 14), INK.thread, 9);
  panel(stage, [204, 170, 372, 310], "#fddc94");
  // Left edges 204 and 294 give panels from 204 to 282 and from 294 to 372, flush with the wide
  // panel above and 12 units apart.
  for (const left of [204, 294]) panel(stage, [left, 352, left + 78, 466], "#fddc94");
  sewn(stage, ellipse(288, 240, 58), felt(INK.teal, 10));
  stage.put([288, 240], () => {
    stage.piece(slab(-30, -36, 19, 42, 5), enamel(INK.white, 6));
    stage.piece(outline("-30,4! 32,4! 26,20 10,26 14,38! -22,38! -18,24 -28,16"), enamel(INK.white, 8));
    stage.piece(slab(-10, -6, 44, 9, 4), felt(INK.pink, 4));
  });
  stage.piece(ellipse(376, 331, 12), brass(12));
  stage.piece(ellipse(288, 132, 20), brass(7));
  stage.glowing(1, () => stage.piece(ellipse(288, 132, 13), enamel("#ff8a5c", 12, { gain: 1.2 })));
  stage.lamp(288, 132, 110, "#ffa070", 0.7);
}

/** A hallway at dusk. The door closes, its lamp comes on, and the bear waits his turn. */
export const restroom: Scene = {
  hour: "dusk",
  draw(stage, busy) {
    wall(stage, "#fbe6cc", layered(stripes("#f6d2b8", 48), blossoms("#ee9c8c", INK.white, 48)));
    wainscot(stage, 330, "#6cb8b4");
    floorboards(stage, 484, "#c98c5c");
    // The frame shows 18 units beyond the doorway at the left, right and top.
    stage.piece(slab(158, 74, 260, 420, 38), felt(INK.white, 10));
    if (busy) closedDoor(stage);
    else {
      stage.within(DOORWAY, () => stage.glowing(0.8, () => cubicle(stage)));
      // The leaf grows from y 96–492 at the frame to y 70–516 at its free edge, so it seems to
      // swing toward the viewer.
      sewn(stage, outline("398,96! 446,70! 446,516! 398,492!"), felt(DOOR, 10));
      stage.piece(ellipse(436, 334, 8, 11), brass(9));
    }
    rug(stage, [288, 530], 112, 24, [INK.coral, INK.cream, INK.coral, INK.cream, INK.sun]);
    wallLamp(stage, [88, 182, 1.2]);
    picture(stage, [502, 150], 68, 84, "#c4e8f0", () => duck(stage, [2, 20, 1]));
    clock(stage, [502, 250, 1.2], INK.coral);
    rubberPlant(stage, [76, 516, 1.7], INK.cream);
    legs(stage, [472, 532], 466, 516, INK.wood);
    stage.piece(slab(456, 452, 92, 20, 9), felt(INK.coral, 10));
    teddy(stage, [502, 458, 1.05], busy ? "awake" : "asleep");
  },
};
