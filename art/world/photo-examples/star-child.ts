/*
 * Builds a felt child out of layered pieces, with the origin on the ground between the feet and
 * heights as negative y. Limbs are described for the right side only and drawn a second time in
 * mirror image. The order of the parts matters: legs and arms come first, the clothes then cover
 * where they join the body, and the head goes on last.
 */
import { TINTS } from "../../felt/materials";
import { blush, stitch } from "../../felt/needlework";
import { bead, button, star } from "../../felt/notions";
import { cord, outline, points, symmetric } from "../../felt/outlines";
import { bands } from "../../felt/patterns";
import { bothSides } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { enamel, felt, fleece, INK, patch, sewn, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";

const DENIM = "#5a7fc0";
const skin = (puff: number) => felt("#fbd0b0", puff, { material: "skin", shadeTint: TINTS.warm });
const hair = (puff: number) => fleece("#7d4a2e", puff, { shadeTint: TINTS.warm });

/**
 * Runs the drawing once for each side on a stage flipped by the side's sign, so the callback must
 * give right-hand coordinates and must not depend on running once.
 */
function mirrored(stage: Diorama, drawRight: () => void): void {
  bothSides((side) => stage.put([0, 0, side], drawRight));
}

function leg(stage: Diorama): void {
  stage.piece(cord("64,-44 73,-22", 10), felt(INK.white, 8));
  stage.piece(outline("58,-24 76,-30 100,-20 106,-6 84,-2 60,-4"), felt(INK.red, 12));
  stage.piece(cord("61,-3 103,-3", 4.5), felt(INK.white, 4));
  for (const x of [78, 86]) yarn(stage, points(`${x + 3},-26 ${x - 2},-18`), INK.white, 2);
  // The trouser leg is drawn after the sock and shoe, so it hides the sock's upper end; the
  // turned-up cuff then covers its hem.
  stage.piece(cord("17,-146,22 42,-96,20 61,-54,18"), felt(DENIM, 18));
  stitch(stage, points("34,-146 55,-100 72,-62"), { color: INK.sun });
  stage.piece(pillow(65, -46, 21, 8, 3, -24), felt("#a9c4ea", 6));
}

function arm(stage: Diorama): void {
  stage.piece(cord("122,-186 131,-200", 5.5), skin(5));
  stage.piece(ellipse(130, -178, 17, 14, 22), skin(12));
  for (const line of ["138,-179 145,-176", "135,-173 141,-169"]) yarn(stage, points(line), "#dd9f80", 1.2);
  // Inside this frame the sleeve lies flat along the x axis, and the turn of 24 degrees lowers it.
  // The cuff at 88 lands near x 110, y -186, just where the hand begins, so a change of angle or
  // length means moving the hand too.
  stage.put([30, -222, 1, 24], () => {
    const paint = bands(INK.white, [-8, 3], 4.5);
    stage.piece(cord("0,0,17 42,0,15 78,0,13.5"), felt(INK.coral, 14, { paint }));
    stage.piece(pillow(88, 0, 7, 15, 3), felt(INK.white, 6));
  });
}

function dungarees(stage: Diorama): void {
  const paint = bands(INK.white, [-230, -219, -208, -197, -186], 4.5);
  stage.piece(symmetric("0,-246 32,-240 42,-216 40,-170 0,-160"), felt(INK.coral, 24, { paint }));
  sewn(stage, symmetric("0,-212 25,-211! 28,-180! 42,-172! 43,-140 24,-122 0,-120"), felt(DENIM, 18), INK.sun, 5);
  // The straps run down to y -208, a little past the bib's top edge at about -212, and the buttons
  // at -205 cover their ends.
  mirrored(stage, () => stage.piece(cord("25,-240 19,-208", 5), felt(DENIM, 4)));
  // Only the position changes sides here; the button itself isn't flipped, unlike pieces drawn
  // through mirrored.
  bothSides((side) => button(stage, side * 18, -205, 5.5, INK.sun));
  star(stage, 0, -174, 16, INK.sun);
}

function head(stage: Diorama): void {
  mirrored(stage, () => {
    // The buns are the highest point: 342 plus a radius of 20 gives the figure's height of 362.
    stage.piece(ellipse(50, -342, 20), hair(18));
    stage.piece(ellipse(42, -332, 15, 5, 42), felt(INK.sun, 4));
  });
  stage.piece(pillow(0, -296, 60, 52, 2.2), hair(24));
  // The ears go between hair and face, so the face covers their inner halves.
  mirrored(stage, () => stage.piece(ellipse(54, -277, 9, 11), skin(7)));
  stage.piece(pillow(0, -284, 53, 45, 2.4), skin(30));
  // Each half of the fringe begins 3 units beyond the middle, so the two overlap and leave no gap
  // in the parting.
  mirrored(stage, () => stage.piece(outline("-3,-344! 30,-341 54,-320 58,-286! 40,-301 16,-311 -1,-326!"), hair(12)));
  bothSides((side) => {
    blush(stage, side * 34, -266, 12, 8);
    bead(stage, side * 22, -281, 7, 8.5);
  });
  stage.piece(symmetric("0,-266 10,-268! 7,-257 0,-254"), enamel("#a8403c", 3, { shadow: false }));
  stage.piece(ellipse(0, -257.5, 4.5, 2.6), patch(INK.pink));
}

/** A child who stands as the local rigging needs it: arms out, feet well apart. 362 high, above the origin. */
export const starChild = prop((stage) => {
  mirrored(stage, () => {
    leg(stage);
    arm(stage);
  });
  dungarees(stage);
  head(stage);
});
