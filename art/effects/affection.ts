/*
 * Draws three effects: a kiss, a winged heart and a caught frisbee. Each takes its prop's place,
 * size and turn for the current frame from a track of ten entries, and adds bursts that run on
 * ages of their own. What is drawn later lies on top, so the sparkles come first, behind the prop.
 */
import { scaling, transform } from "../felt/matrix";
import { bead } from "../felt/notions";
import { cord, HEART, points, symmetric } from "../felt/outlines";
import { wedges } from "../felt/patterns";
import { bothSides } from "../felt/points";
import { ellipse } from "../felt/shapes";
import { felt, fleece, INK, patch, sewn, yarn } from "../world/kit/cloth";
import { prop } from "../world/kit/diorama";
import { risingHearts, sparkles, swoosh } from "./bursts";
import type { Effect } from "./effect";

const lips = prop((stage) => {
  stage.piece(symmetric("0,-2 46,-2! 28,22 0,29"), felt("#f4506c", 16));
  stage.piece(symmetric("0,-18! 15,-27 31,-17 48,-2! 22,1 0,5"), felt("#ec4060", 14));
  stage.piece(ellipse(-12, 14, 9, 3, 10), patch("#ffb4c0"));
});

export const kiss: Effect = (stage, frame) => {
  // One "x,y,scale,degrees" for each frame, counted from 0: frame 4 reads "372,412,1.15,-16",
  // where the lips are largest.
  const track = `
    520,250,0.4,20 494,290,0.7,4 464,320,0.95,20 424,370,1.1,0 372,412,1.15,-16
    366,408,0.8,-18 368,408,0.72,-16 368,412,0.72,-16 368,416,0.62,-16 368,418,0.3,-16`;
  // Frame 4 has the age 0.5 / 4 = 0.125 and frame 7 has 0.875. Outside these frames the age leaves
  // 0..1 and the burst shrinks to nothing.
  sparkles(stage, [380, 404, 0.9], frame.age(4, 7));
  lips(stage, frame.spot(track));
  risingHearts(stage, [466, 370, 1.25], frame.age(3, 9));
  risingHearts(stage, [140, 330], frame.age(5, 9));
};

export const loveHeart: Effect = (stage, frame) => {
  const track = `
    460,190,0.35,24 440,214,0.6,14 420,244,0.8,4 408,274,0.95,-6 404,290,1.1,-8
    402,282,1.22,0 404,286,1.05,5 404,282,1.18,-3 404,284,0.9,0 404,280,0.4,0`;
  sparkles(stage, [400, 284, 0.95], frame.age(3, 8));
  stage.put(frame.spot(track), () => {
    // The wings beat by frame parity: 22 degrees one way on odd frames, 4 the other way on even
    // ones. They are put down before the heart, which covers them where they meet.
    bothSides((side) =>
      stage.put([side * 38, -8, side, side * (frame.index % 2 ? -22 : 4)], () => {
        stage.piece([cord("0,0 30,-22", 9), cord("0,4 30,-6", 8), cord("0,8 22,9", 7)], fleece(INK.white, 8));
      }),
    );
    sewn(stage, transform(scaling(2.5), HEART), felt("#f4586c", 30), INK.thread, 8);
    for (const x of [-16, 16]) bead(stage, x, -8, 5);
    yarn(stage, points("-6,4 0,9 6,4"), "#8c2440", 2.4);
  });
  // Stays outside the `put` above, so these hearts don't swell and shrink with the big one.
  risingHearts(stage, [310, 250, 0.7], frame.age(5, 9));
};

export const frisbeeCatch: Effect = (stage, frame) => {
  const track = `
    510,84,0.4,-30 470,110,0.65,-24 420,160,0.9,-10 430,230,1,12 446,290,1.1,20
    444,284,1.1,8 446,270,1.05,-8 446,280,1,6 446,286,0.9,0 446,296,0.45,0`;
  const spot = frame.spot(track);
  sparkles(stage, [446, 268, 0.85], frame.age(4, 8));
  // The streaks follow the disc only while it flies in, and turn by 20 degrees more each frame:
  // -20, -40, -60.
  if (frame.during(1, 3)) swoosh(stage, [spot[0] + 30, spot[1] - 24, 0.6, -20 * frame.index]);
  stage.put(spot, () => {
    stage.piece(ellipse(0, 5, 66, 26), felt("#e85c50", 10));
    sewn(stage, ellipse(0, -2, 62, 23), felt(INK.coral, 16));
    // The wedges move on by 40 with each frame, which makes the disc seem to spin.
    stage.piece(
      ellipse(0, -4, 36, 12),
      felt(INK.white, 5, { paint: wedges([INK.sun, INK.white], 0, -4, 60, frame.index * 40) }),
    );
  });
};
