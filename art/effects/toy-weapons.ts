/*
 * Draws toys that hit, shoot at or drench the doll. Props are built around a handy origin, such as
 * a muzzle or a sucker, and the effects move them along tracks with one entry for each frame.
 * Bursts are timed by frame numbers to start when the toy arrives, so a changed track usually
 * needs its `age` spans changed too.
 */
import { bead, bow, star } from "../felt/notions";
import { bend, cord, outline, piping, points, slab, steps, sweep, symmetric } from "../felt/outlines";
import { bands, joints } from "../felt/patterns";
import { ellipse, pillow } from "../felt/shapes";
import { brass, enamel, felt, fleece, INK, patch, sewn, yarn } from "../world/kit/cloth";
import { prop } from "../world/kit/diorama";
import { confetti, dizzyStars, impact, smoke, splash, WATER } from "./bursts";
import type { Effect } from "./effect";

/** The lash of the whip in every frame, from the tip of its handle. */
const LASHES = [
  "490,380 510,360 520,390 506,414",
  "490,340 510,290 536,320 526,380",
  "500,300 476,200 510,130 540,200",
  "484,330 470,230 440,180 460,110",
  "466,420 440,370 400,410 340,480",
  "456,440 420,440 370,490 300,490",
  "466,440 430,450 420,500 376,520",
  "476,430 452,460 468,500 436,530",
  "486,430 468,460 490,490 472,520",
  "496,440 488,454 498,468 490,480",
];

export const whip: Effect = (stage, frame) => {
  // `LASHES` needs a row for each frame, as the index is used without a check.
  const lash = sweep(LASHES[frame.index]!);
  const size = frame.presence;
  impact(stage, [330, 474, 0.85], frame.age(4, 8), "#ff9ab4");
  stage.piece(piping(lash, 8 * size), felt(INK.white, 7, { paint: bands("#f4607c", steps(100, 520, 22), 11) }));
  const [[rootX, rootY], [tipX, tipY]] = [lash[0]!, lash.at(-1)!];
  // The handle hangs from the lash's first point and is drawn after it, so it hides the lash's
  // end. Presence scales the handle, the lash's thickness and the pompom, but not the lash's path.
  stage.put([rootX, rootY, size, frame.pick("0 10 20 -20 -50 -70 -55 -35 -25 -20")], () => {
    sewn(stage, slab(-13, 0, 26, 92, 12), felt(INK.lilac, 12), INK.thread, 5);
    bow(stage, 0, 4, 24, INK.sun);
  });
  stage.piece(ellipse(tipX, tipY, 21 * size), fleece("#ff9cb4", 18, { fuzz: 6 }));
};

/** Points to the left from its muzzle. */
const popgun = prop((stage) => {
  // The grip starts at y 10, above the lower edge of the barrel at 24; the barrel is drawn later
  // and covers the joint.
  sewn(stage, outline("74,10! 112,10! 128,76 112,86 92,80"), felt("#f8a040", 14));
  stage.piece(piping(bend(72, 22, 20, 22, 60, 190), 3.4), felt(INK.sun, 4));
  sewn(stage, slab(10, -22, 112, 46, 22, 1), felt("#58c0d0", 18));
  stage.piece(slab(-4, -26, 22, 54, 10), felt(INK.coral, 10));
  star(stage, 72, 1, 13, INK.sun);
});

/** Flies to the left, its sucker at its origin. */
const dart = prop((stage) => {
  stage.piece(cord("12,0 66,0", 5), felt(INK.sun, 5));
  stage.piece(outline("52,0! 80,-17! 74,0! 80,17!"), felt(INK.mint, 5));
  stage.piece(outline("0,-20! 12,-13 18,0 12,13 0,20!"), enamel(INK.red));
});

export const pistolShot: Effect = (stage, frame) => {
  const kick = frame.pick("24 8 0 -6 16 10 2 0 6 20");
  impact(stage, [306, 484, 0.75], frame.age(4, 8));
  smoke(stage, [430, 470, 0.42], frame.age(3, 6));
  // The muzzle is the pivot, so the recoil swings the grip around it: in frame 4 a kick of 16
  // tilts the gun by 10 and pushes it 3.2 to the right.
  popgun(stage, [440 + kick * 0.2, 456, 0.9 * frame.presence, kick - 6]);
  const track = `
    - - - 380,468,0.9,-8 316,484,1,-8
    296,486,1,-22 310,486,1,8 320,488,1,-12 334,500,0.8,20 344,526,0.45,70`;
  // The dashes keep the entries in step with the frames: the dart's first place belongs to frame
  // 3, when the smoke starts, and its second to frame 4, when the impact starts. After that it
  // wobbles and drops.
  dart(stage, frame.spot(track));
};

/** Points up, around its middle. */
const rocket = prop((stage) => {
  // Both flames reach up to about y 40 and are drawn first, so that fins and hull cover their
  // upper ends.
  stage.piece(symmetric("0,40 18,54 0,104!"), felt("#ff9038", 12));
  stage.piece(symmetric("0,44 9,54 0,80!"), felt("#ffe27a", 7));
  stage.piece(symmetric("0,0 30,14 46,58! 18,44 0,44"), felt(INK.teal, 9));
  stage.piece(
    symmetric("0,-72! 24,-36 28,8 18,48! 0,50"),
    felt(INK.white, 22, { paint: bands(INK.red, [-76, 34], 38) }),
  );
  stage.piece(ellipse(0, -6, 16), brass());
  stage.piece(ellipse(0, -6, 11), enamel(INK.blue, 9, { shine: 0.7 }));
});

export const rocketBlast: Effect = (stage, frame) => {
  // Each puff starts when the rocket is near: the second appears in frame 2 at 106,312, just left
  // of the rocket at 124,290, and stays behind as it flies on.
  for (const first of [1, 2, 3]) smoke(stage, [50 + first * 28, 200 + first * 56, 0.36], frame.age(first, first + 4));
  smoke(stage, [260, 420, 1.4], frame.age(4, 9), "#ffe8d4");
  impact(stage, [260, 420, 1.25], frame.age(4, 7), "#ff9c40");
  confetti(stage, [280, 380, 1.7], frame.age(5, 9));
  const track = `
    90,150,0.5,160 100,220,0.8,160 124,290,1,150 156,350,1.1,138 186,384,1.1,124
    - - - - -`;
  // The last place belongs to frame 4, the frame in which the blast starts, so the rocket is still
  // seen in front of it once.
  rocket(stage, frame.spot(track));
};

/** A quilted pineapple with a ring to pull. */
const grenade = prop((stage, color: string) => {
  stage.piece(piping(ellipse(-24, -52, 14), 3), brass(3));
  stage.piece(slab(-14, -62, 28, 24, 6), felt(INK.sun));
  stage.piece(pillow(0, 0, 40, 46, 2.3), felt(color, 28, { bump: joints([-60, -56, 60, 60], 24), bumpDepth: 6 }));
  stage.piece(cord("6,-60 32,-48 44,-14", 5), felt(INK.coral, 5));
  for (const x of [-13, 13]) bead(stage, x, 0, 5);
  yarn(stage, points("-5,12 0,16 5,12"), INK.dark);
});

export const grenadeBlast: Effect = (stage, frame) => {
  smoke(stage, [340, 420, 1.4], frame.age(5, 8), "#ffe4ec");
  // A start between two frames means that the burst is already under way in frame 4, the first
  // frame it covers, while the grenade is at its largest.
  impact(stage, [386, 440, 1.2], frame.age(3.5, 7), "#ff9c40");
  const track = `
    510,170,0.55,60 486,250,0.9,20 450,390,1,-30 410,500,1,-10 386,460,1.2,12
    - - - - -`;
  // Frame 4 is the grenade's last place on the track, and it glows red just there.
  grenade(stage, frame.spot(track), frame.during(4, 4) ? "#f8886c" : "#84c070");
  confetti(stage, [320, 360, 2], frame.age(5, 9));
  // The last frame stays for more than half a second, so it keeps its stars.
  dizzyStars(stage, [290, 220], frame.age(7, 11));
};

/** Around the middle of its rim. */
const pail = prop((stage, full: boolean) => {
  sewn(stage, symmetric("46,0! 36,76 0,82"), felt(INK.sun, 22));
  star(stage, 0, 42, 17, INK.coral);
  stage.piece(ellipse(0, 0, 49, 13), felt("#ffe490", 5));
  // The smaller ellipse leaves a rim of the larger one showing, and its colour alone tells a full
  // pail from an empty one.
  stage.piece(ellipse(0, 0, 41, 8), patch(full ? WATER[0] : "#d8983c"));
});

export const waterSplash: Effect = (stage, frame) => {
  const track = `
    460,150,0.55,10 450,130,0.9,14 446,116,1,-24 424,116,1,-76 412,116,1,-104
    416,116,1,-118 424,120,1,-100 432,124,0.95,-50 452,130,0.85,-14 462,150,0.45,0`;
  // The pail still counts as full in frame 4, when it is tipped to -104 and pouring; from frame 5
  // on it shows its empty inside.
  pail(stage, frame.spot(track), frame.index < 5);
  const stream = [
    "420,116,20 384,126,22 358,164,15",
    "410,118,22 362,150,25 320,250,32",
    "380,150,4 346,190,14 316,260,24",
  ];
  // The three strands belong to frames 3, 4 and 5, so span and list must change together. The
  // first two start near the pail's mouth, the last has come loose from it. The splash begins in
  // frame 4, when the strand reaches 320,250.
  if (frame.during(3, 5)) stage.piece(cord(stream[frame.index - 3]!), enamel(WATER[0], 18));
  splash(stage, [304, 262, 1.05], frame.age(4, 9));
};
