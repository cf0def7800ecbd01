/*
 * Paints a car seen from the front on a country road. The scenery goes down from sky to road, then
 * comes a soft shadow, and then the car in coordinates of its own, with its origin at `BONNET`.
 * The cabin must be drawn before the body, which covers the lower edge of the cabin and of the
 * bear inside. `busy` loads the roof with luggage and lifts the balloon by 30.
 */
import { stitch } from "../../felt/needlework";
import { cord, outline, points, slab, sweep, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { channels, creases, dots, ombre, stripes } from "../../felt/patterns";
import { bothSides, inset } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { backing, chrome, enamel, felt, fleece, INK, patch, sewn } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { rail, wall } from "../kit/interior";
import { heart, suitcase } from "../kit/keepsakes";
import { cloud, cottage, fir, hills, hotAirBalloon, sky, sun, tree } from "../kit/outdoors";
import { daisy } from "../kit/plants";
import { beachBall, teddy } from "../kit/toys";
import { glass } from "../kit/water";
import type { Scene } from "../scene";

const PAINT = "#5fc4b8";
/** The car's middle, and the edge of the bonnet that hides the driver. */
const BONNET = [282, 318] as const;

/** As high as the rest of the car, for a driver who is half head. */
function cabin(stage: Diorama, packed: boolean): void {
  // The luggage comes before the roof, which then hides its lowest edge: the roof's top is at -242
  // and the suitcase stands at -238.
  if (packed) {
    suitcase(stage, [-42, -238, 0.95], INK.coral);
    beachBall(stage, [40, -260]);
    rail(stage, -96, 96, -241, INK.chrome);
  }
  stage.piece(symmetric("0,-242 116,-236 164,-196 184,-60 164,16! 0,16"), enamel(INK.cream, 22));
  // One outline serves three times: as the painted pane, as the clip for the seats and the bear,
  // and as the glass laid over them. Its lower edge at 4 and the cabin's at 16 both reach below 0,
  // where the body begins, so no gap shows at the join.
  const windscreen = symmetric("0,-218 110,-213 144,-180 161,-50 152,4! 0,4");
  stage.piece(windscreen, patch("#a8d4e0"));
  stage.within(windscreen, () => {
    for (const left of [-144, 8]) {
      stage.piece(slab(left, -128, 136, 180, 38), felt("#f6b8a0", 20, { bump: channels(left, left + 136, 34) }));
    }
    teddy(stage, [78, 24, 1.5]);
  });
  glass(stage, windscreen);
}

const headlamp = prop((stage) => {
  stage.piece(ellipse(0, 0, 39), chrome(12));
  stage.piece(ellipse(0, 0, 29), enamel("#ffeaa8", 20, { paint: ombre(["#fff8dc", "#f8cc6c"], -30, 30) }));
  stage.piece(ellipse(-10, -11, 9, 6, -35), patch("#ffffff", { gain: 1.3 }));
});

function body(stage: Diorama): void {
  // A side of -1 mirrors the whole group, so the numbers describe the right half only. Mirrors and
  // tyres come before the shell, which hides their inner ends.
  bothSides((side) =>
    stage.put([0, 0, side], () => {
      stage.piece(cord("160,4 186,-18", 4), chrome());
      stage.piece(pillow(196, -28, 19, 14), enamel(PAINT, 12));
      stage.piece(slab(104, 160, 72, 78, 18, 1), fleece("#50485a", 18, { bump: channels(104, 176, 18) }));
    }),
  );
  // These creases only shape the surface of the shell, so they must exist before it is drawn. The
  // stitching below follows them 8 to 10 units nearer the middle; move both together.
  const wings = creases(
    [-1, 1].map((side) => sweep(`${side * 78},4 ${side * 94},56 ${side * 84},170`)),
    12,
  );
  stage.piece(symmetric("0,0! 110,0! 166,8 198,40 208,96 204,170 170,188 0,192"), enamel(PAINT, 46, { bump: wings }));
  // Here only the positions are multiplied by the side and nothing is mirrored, so the highlight
  // sits at the upper left of both headlamps.
  bothSides((side) => {
    stitch(stage, sweep(`${side * 69},12 ${side * 84},58 ${side * 76},160`), { color: INK.thread, width: 2 });
    headlamp(stage, [side * 146, 84]);
    stage.piece(ellipse(side * 176, 138, 12, 9), enamel("#f39a45"));
  });
  const smile = symmetric("0,88 66,76 62,112 34,136 0,141");
  stage.piece(smile, chrome(10));
  // Shrinking the same outline by 7 leaves a chrome rim of that width around the grille.
  stage.piece(inset(smile, 7), patch("#4a4452", { paint: stripes(INK.chrome, 12, 3.6) }));
  stage.piece(cord("-196,170 0,180 196,170", 11), chrome(12));
  sewn(stage, slab(-44, 160, 88, 34, 7), felt(INK.cream, 6), PAINT, 4.5);
  heart(stage, [0, 177, 0.45], INK.red);
  heart(stage, [0, 44, 0.85], INK.cream, INK.coral);
}

/** A little car with a smiling grille, on a country road. */
export const drive: Scene = {
  hour: "day",
  draw(stage, busy) {
    wall(stage, INK.blue, sky("day", 0, 280));
    sun(stage, [72, 80]);
    cloud(stage, [66, 150, 1]);
    cloud(stage, [440, 50, 0.8]);
    hotAirBalloon(stage, [518, busy ? 170 : 200, 0.85]);
    hills(stage, "-40,262 60,226 180,262 430,270 540,232 620,256", "#a9d295");
    fir(stage, [30, 270, 1.3]);
    fir(stage, [62, 290, 1.6], "#6aa67c");
    cottage(stage, [532, 262, 1.1]);
    hills(stage, "-40,316 120,290 460,288 620,316", "#86bd6e", dots("#fff6d8", 26, 1.7));
    tree(stage, [540, 350, 1.7]);
    // Road and centre line are both symmetrical about 282, the car's middle: (230 + 334) / 2 and
    // (276 + 288) / 2. If `BONNET` moves sideways, these numbers have to follow, as nothing links
    // them.
    stage.piece(outline("230,296! 334,296! 660,600! -96,600!"), backing("#9a94a8"));
    stage.piece(outline("276,506! 288,506! 293,556! 271,556!"), felt(INK.cream, 4));
    for (const [x, y] of points("26,372 52,400 20,428 552,400 530,378 560,440")) daisy(stage, [x, y, 0.8], INK.white);
    stage.draw((context) => softPatch(context, "#3a2a48", BONNET[0], 546, 230, 30, 0, 0.6, 0.45));
    // Inside this group the cabin uses negative heights and the body positive ones. The roof at
    // -242 lands at 318 - 242 = 76, and the tyres at 238 reach 556, just over the shadow centred
    // at 546.
    stage.put(BONNET, () => {
      cabin(stage, busy);
      body(stage);
    });
  },
};
