// The hammer spirit, on 512 by 512 units: a soft mallet with a wisp of felt for a handle.
import { shadowed } from "../../felt/materials";
import { blush, satin, stitch, thread } from "../../felt/needlework";
import { bead } from "../../felt/notions";
import { cord, points, sweep, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { ombre } from "../../felt/patterns";
import { bothSides } from "../../felt/points";
import { seam } from "../../felt/relief";
import { ellipse, pillow } from "../../felt/shapes";
import { brass, felt, INK } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { fur } from "../kit/plush";

/**
 * Paints the hammer from back to front: the wisp that serves as body and handle, the mallet head
 * over its top, then the face on the head. Positions are counted from a middle line at x 0, so a
 * part is mirrored by multiplying its x with the side. `striking` changes nothing but the eyes, so
 * both pictures agree in outline.
 */
const WISP = "#cfeaf4";

function wisp(stage: Diorama): void {
  // The wisp thins from 44 to 6 on its way down; its top at y 236 goes under the head.
  stage.piece(cord("0,236,44 0,300,46 6,356,38 -16,410,26 6,452,15 40,462,6"), {
    color: WISP,
    puff: 40,
    ...fur([0.62, 0.66, 0.84], [0, 0.4], { length: 7 }),
    paint: ombre(["#fbf8f0", "#98cae2"], 260, 470),
  });
  bothSides((side) => {
    stage.piece(cord(`${side * 36},300 ${side * 76},310 ${side * 110},288`, 15), felt(WISP, 14));
    stage.piece(ellipse(side * 112, 284, 25), felt("#fff6ea", 22));
  });
}

function mallet(stage: Diorama): void {
  bothSides((side) => {
    const hoop = sweep(`${side * 162},52 ${side * 172},158 ${side * 162},264`);
    // The end caps come before the barrel. They reach in to 106 while the barrel reaches out to
    // 136, so about 30 units lie hidden and no gap shows.
    stage.piece(pillow(side * 150, 158, 44, 106, 2.8), {
      ...felt("#ffcf70", 42),
      bump: (context) => seam(context, hoop, { width: 3, pucker: 7, step: 11, depth: 0.7 }),
      bumpDepth: 5,
    });
  });
  // Spans y 236 to 276 and covers the place where wisp and head meet; the barrel then covers its
  // upper part, down to 250.
  stage.piece(pillow(0, 256, 62, 20, 3.4), brass(14));
  stage.piece(pillow(0, 158, 136, 92, 4.4), { color: "#ff8a66", puff: 84, height: 0.95, ...shadowed(0.5, 10, 5) });
  bothSides((side) => {
    const hem = sweep(`${side * 118},82 ${side * 126},158 ${side * 118},234`);
    stitch(stage, hem, { length: 9, gap: 7, width: 3.6, color: INK.thread });
  });
}

export const hammer = prop((stage, striking: boolean = false) => {
  wisp(stage);
  mallet(stage);
  bothSides((side) => {
    blush(stage, side * 84, 188, 28, 19, { color: "#e8484e" });
    const shutEye = points(`${side * 78},134 ${side * 46},150 ${side * 78},166`);
    // Two strokes that meet at the inner corner, at 46, make an eye squeezed shut.
    if (striking) thread(stage, shutEye, { width: 8, color: "#4a2030" });
    else bead(stage, side * 60, 146, 22, 27);
  });
  satin(stage, symmetric("0,188 30,182! 22,206 0,216"), "#8c2f3a", {
    puff: 6,
    // Centered on the lower edge of the mouth at 216, so the upper half of the patch shows, as a
    // tongue.
    paint: (context) => softPatch(context, "#f28c88", 0, 216, 18, 12, 0, 0.8),
  });
});
