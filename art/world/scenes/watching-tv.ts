/*
 * Paints a living room from behind the sofa, facing a television that shows a cartoon when `busy`
 * is set and a play button otherwise. The room, the cabinet and the set are laid down first, then
 * the teddy, then the sofa that hides his lower part. The set gives off light into the room only
 * while it plays, and the popcorn waits on the sofa only until then.
 */
import { stitch } from "../../felt/needlework";
import { cord, outline, points, slab, symmetric } from "../../felt/outlines";
import { blossoms, channels, stripes } from "../../felt/patterns";
import { ellipse, flower } from "../../felt/shapes";
import { brass, chrome, enamel, felt, INK, patch, sewn, wool } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { floorboards, legs, panel, rug, wall } from "../kit/interior";
import { heart, picture } from "../kit/keepsakes";
import { floorLamp } from "../kit/lamps";
import { plaid } from "../kit/linen";
import { cloud, hotAirBalloon, sun } from "../kit/outdoors";
import { duck, teddy } from "../kit/toys";
import { glass, wave } from "../kit/water";
import type { Scene } from "../scene";

/**
 * The top of the sofa's back. The blanket and the popcorn hang on it too, so raising the sofa
 * carries them along.
 */
const SOFA_EDGE = 334;
const SOFA = "#58b08c";
const TEAK = "#b06c48";

function cartoon(stage: Diorama): void {
  sun(stage, [228, 130, 0.55]);
  cloud(stage, [98, 140, 0.9]);
  wave(stage, 196, "#58bce0", 0);
  // Between the two waves, so the second one covers the duck's underside.
  duck(stage, [160, 230, 1.9]);
  wave(stage, 226, "#3a9cc8", 0.5);
}

/** The film is about to begin. */
function playButton(stage: Diorama): void {
  stage.piece(ellipse(158, 172, 46), patch(INK.white));
  stage.piece(outline("142,146! 186,172! 142,198!"), patch(INK.coral));
}

const popcorn = prop((stage) => {
  // The kernels come before the box, whose front hides those that reach below its rim at -70.
  for (const [x, y] of points("-20,-74 20,-76 0,-80 -10,-90 12,-91 2,-68"))
    stage.piece(flower(x, y, 4, 7, 6), wool("#fff2cc", 7));
  stage.piece(symmetric("36,-70! 26,0!"), felt(INK.white, 14, { paint: stripes(INK.red, 16) }));
});

function television(stage: Diorama, playing: boolean): void {
  for (const tip of ["120,36", "204,42"]) {
    stage.piece(cord(`160,82 ${tip}`, 2), chrome(2));
    // Each tip holds a single point, so the first element is there. The same text also ends the
    // antenna's rod.
    stage.piece(ellipse(...points(tip)[0]!, 6), felt(INK.coral, 6));
  }
  stage.piece(ellipse(160, 80, 22, 12), enamel(INK.slate));
  sewn(stage, slab(30, 78, 258, 200, 22, 1), enamel(INK.cream, 12), INK.coral, 6);
  const screen = slab(46, 92, 225, 161, 12);
  stage.glowing(1, () => {
    stage.piece(screen, patch(playing ? "#a4dcf4" : "#6c8cc8"));
    // Picks one of the two painters and calls it with the stage. The clip keeps waves and clouds
    // from spilling over the set's casing.
    stage.within(screen, () => (playing ? cartoon : playButton)(stage));
  });
  // Outside the glowing group and after it, so the pane lies over the picture.
  glass(stage, screen, 0);
  for (const x of [232, 254]) stage.piece(ellipse(x, 263, 5), enamel(INK.coral, 5));
  if (playing) stage.lamp(220, 190, 280, "#a8dcff", 0.5);
}

function sofaFromBehind(stage: Diorama): void {
  const back = slab(200, SOFA_EDGE, 400, 226, 30);
  // The channels span x 200 to 600, the width of the back; the two have to change together.
  stage.piece(back, felt(SOFA, 22, { bump: channels(200, 600, 57), bumpDepth: 9 }));
  stage.piece(slab(200, SOFA_EDGE, 400, 22, 11), felt("#70c4a0", 10));
  stage.put([196, 420], () => {
    stage.piece(symmetric("0,-36 24,-28 34,0 30,44 30,132 0,142"), felt("#64ba96", 26));
    stitch(stage, ellipse(0, 0, 17), { closed: true, color: INK.thread });
    stage.piece(ellipse(0, 0, 6), brass());
  });
  plaid(stage, [316, SOFA_EDGE], "#ee8660");
}

/** Film night, seen from behind the sofa. */
export const watchingTv: Scene = {
  hour: "dusk",
  draw(stage, busy) {
    wall(stage, "#f0a888", blossoms("#fcd4b8", "#fff0d2", 40, 2.6));
    floorboards(stage, 392, "#c88458");
    rug(stage, [200, 510], 190, 46, [INK.cream, INK.teal, INK.cream, INK.sun]);
    legs(stage, [52, 266], 370, 416, TEAK);
    stage.piece(slab(28, 278, 262, 104, 10, 1), felt(TEAK, 9));
    // Doors from 40 to 154 and 164 to 278 leave 12 units of cabinet at either side. Half the
    // width, 57, and y 332 put the knob in the middle.
    for (const left of [40, 164]) panel(stage, [left, 294, left + 114, 370], "#d49868", [left + 57, 332]);
    television(stage, busy);
    picture(stage, [348, 86], 58, 72, INK.cream, () => heart(stage, [0, 0, 0.75], INK.red));
    picture(stage, [424, 72], 64, 56, "#a9dce6", () => hotAirBalloon(stage, [0, 19, 0.35]));
    floorLamp(stage, [520, 420], 270);
    // Has to come before the sofa, so that only what rises above the sofa's edge at 334 is seen.
    teddy(stage, [326, 364, 1.05, -6]);
    sofaFromBehind(stage);
    if (!busy) popcorn(stage, [432, SOFA_EDGE + 8, 0.8]);
  },
};
