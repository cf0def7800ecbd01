/*
 * Paints the second page's three panels: a film set, a dance set off by a key, and a board game.
 * As on the first page, the panel functions fill a stage of 400 by 600 units from back to front,
 * and what is painted later hides what came before. The props and poses they share out are built
 * around local origins, with heights above the ground negative because y grows downward. Several
 * objects rely on overlap to look joined, so their pieces can't be reordered freely.
 */
import { withAlpha } from "../../../src/shell/color";
import { FASHION_GIRL } from "../../dolls/cast";
import { arm, foot, posed } from "../../dolls/figure/pose";
import { blush } from "../../felt/needlework";
import { cord, outline, points, slab, steps, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { bands, blossoms, channels, fillPolygon, gingham, joints, stripes, wedges } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { chrome, enamel, felt, INK, patch, sewn, yarn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { chequeredFloor, floorboards, shelf, wall } from "../kit/interior";
import { heart } from "../kit/keepsakes";
import { bunting } from "../kit/linen";
import { scalloped } from "../kit/windows";
import { doll, LAUGHING, WINKING } from "./cast";
import { glints, musicNote, pointer, speechBubble } from "./signs";

/**
 * One step of a walk, with swing from 1 to -1. At 1 the first foot is 24 forward and the second 24
 * back; the arms get the opposite signs, so that they swing against the feet. At 0 the feet pass
 * each other, the second still lifted by 8.
 */
function stride(swing: number) {
  const feet = [foot({ forward: 24 * swing }), foot({ forward: -24 * swing, lift: 8 })] as const;
  return posed({
    yaw: 45,
    hipSpread: 0.3,
    feet,
    arms: [arm(20, 14, -40 * swing, -20 * swing), arm(20, 14, 40 * swing, 60 * swing)],
  });
}

const filmStrip = prop((stage) => {
  stage.piece(slab(-230, -62, 460, 124, 4), felt("#4c4468", 5));
  // The holes are 12 wide and 22 apart, which leaves 10 between them. Both rows keep 6 units from
  // the strip's long edges.
  for (const x of steps(-220, 220, 22)) for (const y of [-56, 47]) stage.piece(slab(x, y, 12, 9, 2), patch(INK.cream));
  for (const [index, swing] of [1, 0, -1].entries()) {
    const x = (index - 1) * 112;
    stage.piece(slab(x - 50, -42, 100, 84, 6), patch("#c4e8f4", { paint: bands("#a4d48c", [24], 30) }));
    // The frames are 112 apart but the dolls 126, so the walker moves on by 14 within the frame
    // from one picture to the next. At 0.17 a doll is about 77 high and fits the frame's 84.
    doll(stage, [x + (index - 1) * 14, 38, 0.17], { pose: stride(swing) });
  }
});

/** On a tripod, looking to the right. */
const filmCamera = prop((stage) => {
  for (const x of [-36, 0, 36]) stage.piece(cord(`0,-100 ${x},0`, 4), enamel(INK.pine, 5));
  for (const x of [-24, 20]) {
    stage.piece(ellipse(x, -172, 25), felt(INK.sun));
    for (const [holeX, holeY] of points("0,-13 12,5 -12,5"))
      stage.piece(ellipse(x + holeX, holeY - 171, 6), patch(INK.navy));
  }
  // The lens starts at 34 and the body, sewn on next, ends at 40, so the joint is hidden. The
  // reels and the top of the tripod are tucked under the body in the same way.
  stage.piece(outline("34,-134! 68,-150! 68,-102! 34,-116!"), enamel(INK.navy));
  sewn(stage, slab(-44, -154, 84, 58, 12), felt(INK.teal, 12));
  stage.piece(ellipse(-2, -125, 9), enamel(INK.red));
});

const clapperboard = prop((stage) => {
  const striped = felt(INK.white, 4, { paint: stripes("#4c4468", 22) });
  stage.piece(slab(-42, -50, 84, 54, 5), felt("#4c4468"));
  stage.piece(slab(-42, -54, 84, 14, 3), striped);
  // The upper bar is drawn from its lower left corner, which lies on the origin. The turn of -22
  // therefore opens it about the corner where it meets the lower bar.
  stage.put([-42, -54, 1, -22], () => stage.piece(slab(0, -14, 84, 14, 3), striped));
  stage.piece(outline("-9,-32! 14,-19! -9,-6!"), felt(INK.sun, 4));
});

/** The companion stars in a film. */
export function filming(stage: Diorama): void {
  wall(stage, "#c8485c", undefined, channels(-20, 420, 34));
  floorboards(stage, 476, "#d89c68", INK.gold);
  stage.draw((context) => {
    // The beam widens from 70 to 260 units. Its foot is centered on 254, as are the pool of light
    // and the doll. Painted first, it stays behind the film strip and the doll.
    fillPolygon(context, points("220,100 290,100 384,534 124,534"), withAlpha("#ffe8b0", 0.36));
    softPatch(context, "#fff4d0", 254, 534, 140, 34, 0, 0.8, 0.7);
  });
  filmStrip(stage, [200, 104, 1, -6]);
  const takingABow = posed({
    headRoll: 6,
    lean: -3,
    arms: [arm(30, -40, 20, 80), arm(100, 128, 0, 0, 1.25)],
    scarf: [-10, -20, -28],
  });
  doll(stage, [254, 536, 0.72], { pose: takingABow, mood: WINKING });
  filmCamera(stage, [76, 540, 0.95]);
  clapperboard(stage, [146, 566, 0.8, 6]);
  glints(stage, "130,240 356,208 66,290");
}

/** A round key with a face on it. */
const moodKey = prop((stage, color: string, mood: "glad" | "smitten" | "sleepy") => {
  stage.piece(ellipse(0, 0, 36), felt(color, 24));
  for (const x of [-13, 13]) {
    if (mood === "smitten") heart(stage, [x, -7, 0.4], INK.red, INK.red);
    else yarn(stage, points(`${x - 6},-6 ${x},${mood === "glad" ? -13 : -1} ${x + 6},-6`), INK.dark, 2.8);
    blush(stage, x * 1.7, 7, 8, 6);
  }
  if (mood === "sleepy") stage.piece(ellipse(0, 14, 4.6), patch("#a84858"));
  else stage.piece(symmetric("11,8! 7,19 0,22"), patch("#c84858"));
});

/** One press on the panel, and the companion dances and sends a greeting. */
export function dancing(stage: Diorama): void {
  wall(stage, "#ffe6a0", wedges(["#ffe6a0", "#ffd47c"], 190, 290, 15));
  chequeredFloor(stage, 410, INK.white, INK.mint);
  const dance = posed({
    lean: -8,
    headRoll: -6,
    arms: [arm(116, 150, 0, 0, 1.3), arm(70, 40, 0, 0, 1.1)],
    feet: [foot(), foot({ out: 30, lift: 24, roll: -34 })],
    scarf: [-16, -30, -44],
    hairSway: [8, -4],
    hemFlare: 0.12,
  });
  doll(stage, [190, 446, 0.74], { pose: dance, mood: LAUGHING });
  speechBubble(stage, [318, 84]);
  heart(stage, [318, 85, 1.2], "#f4586c");
  musicNote(stage, [56, 120, 1.2, -14], INK.teal);
  musicNote(stage, [112, 78, 0.9, 8], INK.coral);
  musicNote(stage, [336, 270, 1.1, 12], INK.lilac);
  // The strip spans 40 to 360, and the keys stand at 102, 200 and 298 with a radius of 36, which
  // leaves 26 between neighbors. The pointer rests on the middle one.
  sewn(stage, slab(40, 466, 320, 100, 34), felt(INK.white, 12), INK.lilac);
  moodKey(stage, [102, 516], INK.pink, "smitten");
  moodKey(stage, [200, 516], INK.sun, "glad");
  moodKey(stage, [298, 516], "#a8d8f0", "sleepy");
  pointer(stage, [222, 526, 0.55]);
}

/** The opponent who is always there to play: sitting, 120 high. */
const robot = prop((stage) => {
  // One color for all the tin parts; just the puff differs, from 8 for the limbs to 18 for the
  // head.
  const tin = (puff: number) => felt("#a8d4e4", puff);
  stage.piece(cord("0,-96 0,-114", 2.4), chrome());
  stage.piece(ellipse(0, -118, 7), felt(INK.coral));
  // The limbs begin inside the body's outline and are sewn on before it, so that it covers their
  // ends. The head later overlaps the body by 4 units in place of a neck.
  for (const limb of ["-24,-34 -42,-52", "24,-34 38,-18", "-14,-8 -26,-6", "14,-8 26,-6"])
    stage.piece(cord(limb, 8), tin(8));
  stage.piece(slab(-25, -46, 50, 42, 12), tin(14));
  heart(stage, [0, -24, 0.42], INK.coral);
  stage.piece(slab(-38, -100, 76, 58, 20), tin(18));
  stage.piece(slab(-28, -90, 56, 38, 13), patch(INK.navy));
  for (const line of ["-19,-72 -13,-79 -7,-72", "7,-72 13,-79 19,-72", "-6,-64 0,-60 6,-64"])
    yarn(stage, points(line), "#8cf8dc", 3);
});

function gameTable(stage: Diorama): void {
  // The hanging cloth starts at 470, behind the table top that reaches down to 484, so no gap can
  // show between them.
  scalloped(stage, [14, 470, 386, 556], 9, INK.white, gingham(INK.coral, 10));
  stage.piece(outline("40,404! 360,404! 388,484! 12,484!"), felt(INK.white, 6, { paint: gingham(INK.coral, 10) }));
  // The grid of 30 by 20 counts from the corner 80,414. The middle of its third column in the
  // first row is 155,424, where the first piece lies; a change to the grid has to move the pieces
  // too.
  const board = felt("#f4d098", 5, { bump: joints([80, 414, 320, 480], 30, 20), bumpDepth: 2.4 });
  stage.piece(outline("112,414! 288,414! 306,474! 94,474!"), board);
  for (const [index, [x, y]] of points("155,424 185,424 215,444 185,444 245,462 155,462 245,424").entries()) {
    stage.piece(ellipse(x, y, 11, 8), enamel(index % 2 ? INK.white : INK.navy));
  }
}

/** A board game with a friend, while the robot waits for its turn. */
export function playing(stage: Diorama): void {
  wall(stage, "#a4dcc8", blossoms(INK.white, INK.sun, 46));
  floorboards(stage, 500, "#e0a874");
  bunting(stage, "-10,30 100,62 200,44 300,62 410,30");
  shelf(stage, 140, 260, 196, INK.pine);
  robot(stage, [200, 197, 0.9]);
  const cheering = posed({ yaw: 18, headRoll: -5, arms: [arm(110, 150, 0, 0, 1.2), arm(40, 20, 30, 70)] });
  doll(stage, [122, 468, 0.6], { pose: cheering, mood: LAUGHING });
  const waving = posed({ yaw: 15, headRoll: -4, arms: [arm(70, 150), arm(24, 0, 20, 60)] });
  // The negative size mirrors the doll. Both poses turn the same way, by 18 and 15, so the
  // mirroring is what makes the players face each other.
  doll(stage, [284, 524, -0.68], { pose: waving, actor: FASHION_GIRL });
  // The table comes after both dolls, whose soles are at 468 and 524, and hides their legs.
  gameTable(stage);
  heart(stage, [334, 150, 0.8, 14], "#f4586c");
  glints(stage, "60,150 100,120");
}
