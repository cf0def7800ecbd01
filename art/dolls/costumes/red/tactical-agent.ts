// Ready for a mission: a camouflaged helmet with night glasses, a vest full of pouches, knee pads and a bandana.

import { shadowed } from "../../../felt/materials";
import { cord, cycle, symmetric } from "../../../felt/outlines";
import { fillOval } from "../../../felt/paint";
import type { Brush } from "../../../felt/piece";
import { bothSides } from "../../../felt/points";
import { seededRandom } from "../../../felt/random";
import { ellipse, pillow, roundedRect } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { boot } from "../../garments/footwear";
import { applique, LEAF } from "../../garments/motifs";
import { bandana, RED_CLOTH } from "../../garments/neckwear";
import { childArm, childSeat, childTop, trouserLeg, waistband } from "../../garments/separates";
import { buckle, COOL_SHADE, darker, GLOSSY, LOOSE, onBothSides, paler, SILVER } from "../../garments/tailoring";
import { GOLD, patch } from "../../garments/trimmings";
import { BRIM, CROWN } from "../../hats/caps";

/**
 * Dresses a doll for a mission through callbacks, each of which gets a stage and lays pieces on it
 * in call order, the cloth before whatever is fastened to it. The cloth constants are plain option
 * objects that get spread into a piece, so a property written later in a literal replaces an
 * earlier one. Helmet, top, trousers and sleeves share one camouflage brush, while pouches,
 * glasses and headset have helpers of their own.
 */
const OLIVE = { color: "#7c8c52" };
const WEBBING = { color: "#3c4440", ...COOL_SHADE };
const SAND = { color: "#d6c08a" };

/**
 * The generator starts from the same seed at each call, so a doll drawn twice gets the same blots.
 * Each blot takes five random numbers in a fixed order, and one more draw inside the loop would
 * move all the blots after it.
 */
const camouflage: Brush = (context) => {
  const random = seededRandom(11);
  for (let blot = 0; blot < 330; blot++) {
    const color = cycle(["#55683c", "#b9b578", "#66773f"], blot);
    // With random numbers from 0 to 1, centers fall between -130 and 130 across and between -180
    // and 100 down, enough for helmet and trunk alike.
    const [x, y] = [random() * 260 - 130, random() * 280 - 180];
    fillOval(context, color, x, y, 6 + random() * 8, 4 + random() * 3, random() * 60 - 30);
  }
};
const FATIGUES = { color: "#8a9a5c", paint: camouflage };

/**
 * Everything is measured from the center x. For x = 27 the bag runs from 16 to 38 and the flap
 * from 15 to 39, so the flap overhangs by 1 on either side. The stud at -37 sits just above the
 * flap's lower edge at -36.
 */
function drawPouch(stage: Stage, x: number): void {
  stage.piece(roundedRect(x - 11, -48, 22, 29, 6), { ...SAND, puff: 9, ...shadowed(0.55, 3, 2.4) });
  patch(stage, roundedRect(x - 12, -50, 24, 14, 5), paler(SAND, 0.15), "#6a6038");
  stage.piece(ellipse(x, -37, 2.8), { ...GOLD, color: "#5a5a48" });
}

function drawNightGlasses(stage: Stage): void {
  stage.piece(cord("-108,-72 -56,-88 0,-92 56,-88 108,-72", 7), { ...WEBBING, puff: 6 });
  stage.piece(roundedRect(-18, -122, 36, 36, 9), { ...WEBBING, ...GLOSSY, puff: 8 });
  bothSides((side) => {
    // Centered 27 from the middle with radius 25, the housings leave a gap of 4, which the bridge
    // behind them fills. The lens of 16.5 leaves a rim of 8.5.
    stage.piece(ellipse(side * 27, -96, 25), { ...WEBBING, ...GLOSSY, ...LOOSE });
    stage.piece(ellipse(side * 27, -96, 16.5), {
      color: "#6df0a0",
      material: "rubber",
      ...COOL_SHADE,
      shine: 1,
      puff: 16,
    });
  });
}

function drawHeadset(stage: Stage): void {
  // The microphone is on one side only, so it stays outside the mirrored part. Its fleece tip
  // covers the end of the cord.
  stage.piece(cord("-104,30 -90,68 -58,82", 2.8), { ...WEBBING, ...GLOSSY, puff: 3 });
  stage.piece(ellipse(-54, 82, 9, 7), { ...WEBBING, material: "fleece", puff: 7 });
  onBothSides(stage, () => {
    stage.piece(cord("106,-40 110,0", 7), { ...WEBBING, puff: 5 });
    stage.piece(pillow(108, 16, 17, 29, 2.6), { ...WEBBING, ...LOOSE });
    stage.piece(pillow(115, 16, 11, 21, 2.6), { ...OLIVE, ...GLOSSY, puff: 9 });
  });
}

export const TACTICAL_AGENT: Costume = {
  leg(stage, leg) {
    boot(stage, leg, {
      leather: { ...WEBBING, ...GLOSSY },
      sole: SAND,
      from: 1.4,
      radii: [15.5, 15],
      laces: SAND.color,
    });
    trouserLeg(stage, leg, 1.42, [20, 21, 19], FATIGUES);
    stage.at(frameAt(leg, 0.8), () => patch(stage, pillow(0, 0, 13, 11, 2.8), { ...WEBBING, puff: 9 }, SAND.color));
  },

  trunk(stage) {
    childSeat(stage, FATIGUES);
    childTop(stage, -12, 46, FATIGUES);
    stage.piece(symmetric("0,-92 18,-102! 32,-98! 33,-72 44,-56 45,-16! 0,-12"), { ...WEBBING, ...LOOSE, puff: 20 });
    // Flaps 24 wide on centers 27 apart leave 3 units between neighbors.
    for (const x of [-27, 27, 0]) drawPouch(stage, x);
    waistband(stage, -7, 46, 10, darker(OLIVE, 0.35));
    buckle(stage, 0, -5, 7, SILVER);
  },

  hat(stage) {
    // The headset goes first so that the helmet covers the upper ends of its straps; the glasses
    // go last, on top of helmet and brim.
    drawHeadset(stage);
    stage.piece(symmetric("0,-158 60,-147 102,-108 118,-58 120,-22! 92,-28 56,-40 0,-44"), { ...CROWN, ...FATIGUES });
    // These points follow the lower edge of the helmet to within a unit, so change both together.
    stage.piece(cord("-119,-22 -92,-29 -56,-41 0,-45 56,-41 92,-29 119,-22", 6.5), { ...darker(OLIVE, 0.2), ...BRIM });
    applique(stage, LEAF, [88, -122, 28, 14], { color: "#6fc055" });
    applique(stage, LEAF, [108, -104, 22, 52], { color: "#94d468" });
    drawNightGlasses(stage);
  },

  arm(stage, arm) {
    childArm(stage, arm, FATIGUES, { glove: WEBBING, cuff: { halfWidth: 16.5, halfLength: 5.5, ...OLIVE } });
    stage.at(frameAt(arm, 0.5), () => {
      // Two chevrons, 8 apart. For y = -4 the ends lie at -1 and the peak at -6.
      for (const y of [-4, 4]) stage.piece(cord(`-7,${y + 3} 1,${y - 2} 9,${y + 3}`, 2.2), { ...GOLD, shine: 0 });
    });
  },

  neckwear: bandana(RED_CLOTH),
};
