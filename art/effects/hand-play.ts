/*
 * Draws gloves that touch the doll, from a slap to a pair of cradling hands, one frame at a time.
 * An effect keeps nothing between frames: it reads positions, gaps and tilts from `frame` and
 * places gloves and bursts with them. The number lists and the track hold ten entries, one for
 * each frame. Later drawings lie over earlier ones, so the order of calls matters.
 */
import { bothSides } from "../felt/points";
import type { Diorama } from "../world/kit/diorama";
import { dizzyStars, impact, risingHearts, sparkles, swoosh } from "./bursts";
import type { Effect, Frame } from "./effect";
import { cuppedHand, openHand, pinchingHand, pointingHand } from "./gloves";

/** Draws the right-hand half of a pair and its mirror image about the body's axis. */
function pair(stage: Diorama, frame: Frame, draw: () => void): void {
  // Inside `draw`, x counts from this axis: a swoosh at 166 appears 166 to the right of it and,
  // mirrored, 166 to the left.
  const [axis] = frame.onBody(300, 0);
  bothSides((side) => stage.put([axis, 0, side], draw));
}

export const slap: Effect = (stage, frame) => {
  if (frame.during(3, 4)) swoosh(stage, [frame.index === 3 ? 490 : 450, 290, 1, -16]);
  impact(stage, [350, 350, 1.15], frame.age(4, 8));
  const track = `
    500,330,0.55,20 486,310,0.9,26 484,296,1,34 450,340,1.15,0 404,384,1.25,-26
    396,390,1.2,-36 430,380,1.1,-16 470,360,1,0 490,350,0.8,10 505,345,0.4,14`;
  openHand(stage, frame.spot(track));
  dizzyStars(stage, [290, 170], frame.age(5, 9));
};

export const headPat: Effect = (stage, frame) => {
  const [x, y] = frame.onBody(326, 176);
  const lift = frame.pick("60 46 20 -10 2 -12 -4 -6 24 56");
  const stroke = frame.pick("70 40 14 0 0 -6 -26 8 30 70");
  cuppedHand(stage, [x + stroke, y - lift, 1.2 * frame.presence, -84 + lift * 0.3]);
  risingHearts(stage, [160, 250], frame.age(3, 9));
  risingHearts(stage, [460, 310, 0.8], frame.age(4, 9));
};

export const fingerPress: Effect = (stage, frame) => {
  // The doll ducks as well as being squashed, so the finger goes deeper than the body's own motion.
  const y = frame.pick("150 196 250 320 388 396 340 264 200 150");
  sparkles(stage, [300, y, 1.3], frame.age(3, 8));
  // The glove's origin is its fingertip, so `y` is the point of contact, and growing to 1.45
  // leaves that point in place.
  pointingHand(stage, [300, y, frame.pick("0.55 0.85 1.1 1.35 1.45 1.45 1.35 1.15 0.85 0.45"), 206]);
  if (frame.during(4, 6)) pair(stage, frame, () => swoosh(stage, [166, 500, 0.8, -10]));
};

export const lift: Effect = (stage, frame) => {
  const [x, y] = frame.onBody(340, 212);
  const gap = frame.pick("60 26 0 0 0 0 0 0 14 60");
  if (frame.during(3, 6)) pair(stage, frame, () => swoosh(stage, [150, y + 300, 0.8, 90]));
  // Frames 2 to 7 have no gap, so finger and thumb close there. In frame 1 the hand is 26 to the
  // right, 13 higher and 26 open.
  pinchingHand(stage, [x + gap, y - gap / 2, 0.98 * frame.presence, 276], gap ? 26 : 0);
  sparkles(stage, [190, 200, 0.8], frame.age(4, 8));
};

export const earTug: Effect = (stage, frame) => {
  const [x, y] = frame.onBody(412, 424);
  const gap = frame.pick("40 16 0 0 0 0 0 0 14 40");
  pair(stage, frame, () => {
    pinchingHand(stage, [x - 300 + gap, y - gap, 0.82 * frame.presence, 200], gap ? 26 : 0);
    if (frame.during(3, 6)) swoosh(stage, [x - 282, y + 24, 0.7, 20]);
  });
  dizzyStars(stage, [300, 200], frame.age(4, 9));
};

export const massage: Effect = (stage, frame) => {
  const knead = frame.pick("0 -10 8 -10 8 -6 10 -6 0 0");
  const gap = frame.pick("40 16 0 0 0 0 0 0 16 40");
  // `pair` would move both hands alike; here `side` sends one up while the other goes down. A
  // knead of -10 without a gap puts them at 486 and 502.
  bothSides((side) =>
    stage.put([300, 0, side], () => {
      cuppedHand(stage, [112 + gap, 494 + knead * 0.8 * side - gap, 0.78 * frame.presence, -104 + knead * side]);
    }),
  );
  sparkles(stage, [150, 360, 0.6], frame.age(2, 6));
  sparkles(stage, [450, 360, 0.6], frame.age(4, 8));
  risingHearts(stage, [440, 290, 0.8], frame.age(4, 9));
};

export const handsHug: Effect = (stage, frame) => {
  const reach = frame.pick("160 142 122 98 80 72 78 92 128 160");
  // The negative size mirrors the glove, so thumb and bent fingers change sides. As `reach`
  // shrinks from 160 to 72, the tilt goes from -20 to -72.8.
  pair(stage, frame, () => cuppedHand(stage, [reach + 10, 520, -0.92 * frame.presence, -20 - (160 - reach) * 0.6]));
  risingHearts(stage, [150, 430, 0.9], frame.age(3, 8));
  risingHearts(stage, [450, 400, 0.9], frame.age(4, 9));
};

export const handsCradle: Effect = (stage, frame) => {
  // Only the height follows the body, and never below 600: a y of 650 gives 600, a y of 610 gives
  // 588.
  const [, y] = frame.onBody(300, 650);
  const reach = frame.pick("140 112 90 76 72 72 72 72 90 140");
  for (const x of [136, 464]) sparkles(stage, [x, 420, 0.55], frame.age(3, 8));
  // The palms meet under the feet and the fingers rise on either side, like a nest.
  pair(stage, frame, () => openHand(stage, [reach + 18, Math.min(y - 22, 600), 1.15 * frame.presence, 58]));
};
