// The mole and its decoy, on 512 by 512 units. Their bodies end in the hole, at the lower edge.
import { mixHex } from "../../../src/shell/color";
import { shadowed } from "../../felt/materials";
import { blush, satin, stitch, thread } from "../../felt/needlework";
import { bead, bow, button } from "../../felt/notions";
import { cord, outline, points, slab, sweep, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { dots, gingham } from "../../felt/patterns";
import { bothSides, type Vec } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import { felt, INK, sewn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { fur, tuft } from "../kit/plush";

/**
 * Paints the mole, calm or stunned, and a rag double of it. Both start from the same BODY, so they
 * share a silhouette, and cloth, eyes and trimmings tell them apart. The mole is layered from the
 * body through face, strap and bow to helmet and paws, and later parts hide the ends of earlier
 * ones. `stunned` is handed down to the face and also moves helmet and paws; the decoy has a
 * single state.
 */
const FUR = "#94799a";
const PALE = "#f9e4d6";
const PINK = "#f59a92";
const TEAL = "#4fb2bf";
const MOUTH = "#8c4a58";

/**
 * Half an outline, mirrored at x 0. It is about 284 wide at y 290 and runs down to 504, close to
 * the lower edge at 512.
 */
const BODY = symmetric("0,118 80,136 130,200 142,290 138,380 128,500! 0,504");

/** Tied on against the hammer. */
const helmet = prop((stage) => {
  stage.piece(symmetric("0,-54 60,-46 118,-50 106,-6 122,34 60,32 0,38"), {
    color: TEAL,
    puff: 40,
    ...shadowed(0.5, 9, 6),
    paint: dots("#f2fbf6", 36, 5.6),
    bump: (context) => tuft(context, 0, -8, 70, 8, 0, 0.3),
    bumpDepth: 9,
  });
  // Sits in the middle of the tuft, at the same (0, -8).
  button(stage, 0, -8, 13, "#f5c04a", "#8a5a1c");
});

const paw = prop((stage) => {
  // The fingers fan out: an outer one starts at 20.8 from the middle and ends at 29.9.
  const fingers = [-26, 0, 26].map((x) => cord(`${x * 0.8},4,13 ${x * 1.15},27,11`));
  stage.piece([ellipse(0, 0, 42, 30), ...fingers], felt(PINK, 24));
  // The claws begin at y 32, inside the fingertips that end at 38, and taper from there.
  for (const x of [-30, 0, 30]) stage.piece(cord(`${x},32,6.5 ${x * 1.05},44,3.4`), felt("#fff2e2", 6));
});

function dizzyEye(stage: Diorama, side: number): void {
  const spiral = Array.from({ length: 26 }, (_, step): Vec => {
    // The angle runs to 4.6 half turns, which is 2.3 rounds, while the radius grows from 3 to 3 +
    // 25 * 0.84 = 24, inside the white of 32. Multiplying by `side` winds the two eyes in opposite
    // directions.
    const [angle, radius] = [(step / 25) * 4.6 * Math.PI, 3 + step * 0.84];
    return [side * (74 + Math.cos(angle) * radius), 210 + Math.sin(angle) * radius];
  });
  stage.piece(ellipse(side * 74, 210, 32), felt("#fff4e6", 14, { height: 0.5 }));
  thread(stage, spiral, { width: 5, color: "#4a3048", ply: false, steps: 4 });
}

function face(stage: Diorama, stunned: boolean): void {
  const muzzle = [ellipse(0, 286, 74, 50), ellipse(0, 262, 46, 40)];
  stage.piece(muzzle, { color: PALE, puff: 44, ...fur("cream", [0, 0.3], { length: 5 }), ...shadowed(0.3, 8, 3) });
  bothSides((side) => {
    if (stunned) dizzyEye(stage, side);
    else bead(stage, side * 74, 208, 22, 27);
    blush(stage, side * 104, 258, 30, 20, { color: "#ff7f86", alpha: 0.55 });
  });
  stage.piece(ellipse(0, 246, 31, 23), felt(PINK, 22));
  // The open mouth replaces the tooth and the lip lines, so this branch returns early.
  if (stunned) {
    satin(stage, symmetric("0,294 24,300 20,322 0,330"), "#8c3a48", {
      puff: 5,
      paint: (context) => softPatch(context, "#f08a90", 0, 326, 18, 12, 0, 0.8),
    });
    return;
  }
  // The tooth comes first; the mouth line, at y 290 in the middle, then runs over its upper edge.
  stage.piece(slab(-13, 290, 26, 22, 6), felt(INK.white, 6));
  for (const line of ["0,270 0,288", "-28,286 -16,296 0,290 16,296 28,286"]) {
    thread(stage, points(line), { width: 4.4, color: MOUTH });
  }
}

export const mole = prop((stage, stunned: boolean = false) => {
  stage.piece(BODY, {
    color: FUR,
    puff: 110,
    height: 0.95,
    ...fur([0.56, 0.44, 0.58], [0, 0.35], { length: 6 }),
    paint: (context) => softPatch(context, PALE, 0, 430, 92, 100),
  });
  face(stage, stunned);
  // Half of the strap. It starts at (96, 140), where the helmet will cover it, and ends on the
  // middle line, where the bow hides the joint with the mirrored half.
  const ribbon = cord("96,140,8 132,210,8 126,296,8 70,346,7 0,356,7");
  bothSides((side) => stage.put([0, 0, side], () => stage.piece(ribbon, felt(mixHex(TEAL, "#ffffff", 0.12), 7))));
  bow(stage, 0, 354, 34, TEAL);
  // Stunned, the helmet slips 14 to the side and 4 down, and tilts by 12.
  helmet(stage, stunned ? [14, 132, 1.05, 12] : [0, 128]);
  // Unturned, the fingers point down. At rest the paws turn by 24 and lie before the body;
  // stunned, they turn by 120 the other way, which flings them out and up.
  bothSides((side) => paw(stage, stunned ? [side * 150, 350, 0.9, side * -120] : [side * 100, 392, 0.9, side * 24]));
});

/** A rag mole: button eyes, a patch, and a question mark for a belly. */
export const decoy = prop((stage) => {
  sewn(stage, BODY, felt("#c3a0ea", 100), INK.thread, 16);
  stage.piece(ellipse(0, 276, 62, 46), felt(PALE, 36));
  stage.piece(ellipse(0, 250, 27, 20), felt(PINK, 20));
  // The eyes differ in size, height and color, unlike the mole's matching pair.
  button(stage, -70, 206, 31, INK.navy, INK.thread);
  button(stage, 72, 210, 22, INK.coral, INK.thread);
  stitch(stage, sweep("-34,290 0,302 34,286"), { length: 13, gap: 5, width: 5, color: MOUTH, slant: 1 });
  // From this origin the patch reaches 40 up and 30 down, so it lies across the top of the body at
  // y 118.
  stage.put([8, 126, 1, -9], () => {
    stage.piece(slab(-100, -40, 200, 70, 22, 3), felt("#fff3d8", 30, { paint: gingham("#e9a13c", 20) }));
  });
  // The hook ends at about 406 + 11 = 417 and the dot begins at 436 - 13 = 423, which keeps the
  // two apart.
  stage.piece(cord("-30,366 -16,340 16,338 30,362 4,388 0,406", 11), felt("#6b3f9c", 10));
  stage.piece(ellipse(0, 436, 13), felt("#6b3f9c", 10));
  // The arm begins at x 120, inside the edge of the body, so no gap opens at the shoulder.
  const arm = outline("120,310 186,286 204,318 134,366");
  bothSides((side) => stage.put([0, 0, side], () => stage.piece(arm, felt("#b48ee0", 24))));
});
