import { stitch } from "../felt/needlework";
import { cord, points, sweep } from "../felt/outlines";
import { channels, creases } from "../felt/patterns";
import { ellipse, pillow } from "../felt/shapes";
import { felt } from "../world/kit/cloth";
import { type Diorama, prop } from "../world/kit/diorama";

const GLOVE = "#fff0dc";
const PALM = pillow(0, 4, 41, 40, 2.5);

const skin = (puff = 16) => felt(GLOVE, puff, { shadeTint: [0.88, 0.66, 0.62] });

function cuff(stage: Diorama, y: number): void {
  stage.piece(cord(`0,${y - 24} 0,${y}`, 26), skin());
  const band = pillow(0, y + 6, 39, 19, 3.4);
  stage.piece(band, felt("#58b8c4", 14, { bump: channels(-40, 40, 10), bumpDepth: 2.6 }));
}

/** Three darts on the back of the hand. */
function darts(stage: Diorama, y: number): void {
  for (const x of [-14, 0, 14])
    stitch(stage, points(`${x * 1.15},${y - 14} ${x},${y + 14}`), { color: "#e8a088", width: 2 });
}

// Every glove points up, with its thumb on the left.

/** Around the middle of its palm; the fingers end 84 above it, the cuff 76 below. */
export const openHand = prop((stage) => {
  const fingers = ["-24,-10 -33,-62", "1,-14 1,-72", "25,-8 35,-58", "-20,22 -46,8 -60,-10"];
  cuff(stage, 52);
  stage.piece([PALM, ...fingers.map((finger) => cord(finger, 15))], skin());
  darts(stage, 10);
});

/** The fingertip is at its origin, the cuff ends 170 below. */
export const pointingHand = prop((stage) => {
  stage.put([22, 96], () => {
    cuff(stage, 50);
    for (const [x, y] of points("27,-22 4,-30")) stage.piece(ellipse(x, y, 15, 19), skin(12));
    stage.piece([PALM, cord("-22,-10 -22,-80", 16)], skin());
    stage.piece(cord("-26,22 -20,2 4,-6", 13), skin(12));
  });
});

/** Finger and thumb meet at its origin, `opening` apart; the cuff ends 150 below. */
export const pinchingHand = prop((stage, opening: number = 0) => {
  stage.put([8, 78], () => {
    cuff(stage, 48);
    for (const finger of ["26,0 52,-18 60,-40", "18,-12 38,-40 38,-62"]) stage.piece(cord(finger, 13), skin(12));
    const forefinger = cord(`10,-14 ${18 + opening / 2},-50 ${4 + opening / 2},-74`, 14);
    const thumb = cord(`-20,10 ${-38 - opening / 2},-30 ${-22 - opening / 2},-68`, 14);
    stage.piece([PALM, forefinger, thumb], skin());
    darts(stage, 12);
  });
});

/** Fingers together and softly bent to the left, as for stroking or holding; around the middle of its palm. */
export const cuppedHand = prop((stage) => {
  cuff(stage, 52);
  const fingers = ["24,-6 22,-44 8,-66", "2,-10 -2,-50 -16,-72", "-20,-6 -26,-42 -38,-60"];
  const clefts = creases(
    ["12,-22 10,-48 -3,-72", "-10,-22 -15,-48 -29,-69"].map((cleft) => sweep(cleft)),
    7,
  );
  stage.piece(cord("-18,24 -44,14 -60,-2", 14), skin(12));
  stage.piece([PALM, ...fingers.map((finger) => cord(finger, 15))], { ...skin(20), bump: clefts });
  darts(stage, 12);
});
