// A guitarist: a studded midnight-blue biker jacket, tall boots, star glasses on her beanie, a guitar on her back.

import { knitted } from "../../../felt/knitting";
import { TINTS } from "../../../felt/materials";
import { chain, rotation, translation } from "../../../felt/matrix";
import { thread } from "../../../felt/needlework";
import { star } from "../../../felt/notions";
import { cord, outline, points, sweep, symmetric } from "../../../felt/outlines";
import { channels } from "../../../felt/patterns";
import { ellipse, roundedRect } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { boot, LADY_FIT } from "../../garments/footwear";
import { BARE_SKIN, limbBand } from "../../garments/limb-wear";
import { applique, LIGHTNING } from "../../garments/motifs";
import { ladyArm, ladyBodice, ladyLeg, ladySeat, waistband } from "../../garments/separates";
import {
  beadsAlong,
  buckle,
  COOL_SHADE,
  darker,
  GLOSSY,
  LOOSE,
  onBothSides,
  paler,
  SILVER,
  WHITE_CLOTH,
  zip,
} from "../../garments/tailoring";
import { BLACK_CLOTH, VIOLET_CLOTH } from "../../garments/violet";
import { BRIM, CROWN, tilted } from "../../hats/caps";

/**
 * COOL_SHADE is spread last, so its shading holds even where GLOSSY sets the same field.
 */
const MIDNIGHT = { color: "#2a4c8e", ...GLOSSY, ...COOL_SHADE };
const BLACK_LEATHER = { ...BLACK_CLOTH, ...GLOSSY };
const ELECTRIC_YELLOW = { color: "#ffd84a" };

/** Its body is about the origin and its neck points up. */
function drawGuitar(stage: Stage): void {
  // Half of the body, mirrored about the neck's axis; the neck, frets of the strings and plate
  // below are centred on that same x = 0.
  const body = symmetric("0,-22 10,-25 20,-42 29,-30 24,-6 36,18 26,40 0,46");
  stage.piece(body, { ...ELECTRIC_YELLOW, ...GLOSSY, shadeTint: TINTS.yellow, puff: 12 });
  stage.piece(symmetric("0,-18 16,-18 14,0 22,18 0,28"), { ...WHITE_CLOTH, ...GLOSSY, puff: 3 });
  // The neck runs from -130 to -2, which carries it 20 past the body's top edge at -22, so the two
  // look joined.
  stage.piece(roundedRect(-6, -130, 12, 128, 2), { ...BLACK_LEATHER, puff: 3 });
  for (const y of [4, 18]) stage.piece(roundedRect(-10, y, 20, 6, 2), { ...BLACK_LEATHER, puff: 3 });
  // The strings are stretched last over neck and pickups. They stop at y = 22, within the lower
  // block, which spans 18 to 24.
  for (const x of [-3.4, 0, 3.4])
    thread(stage, points(`${x},22 ${x},-130`), { width: 0.9, color: "#f0f0f0", ply: false });
  beadsAlong(stage, points("-22,24 -12,42"), 10, 3, SILVER);
}

function drawJacket(stage: Stage): void {
  onBothSides(stage, () => {
    // One front, mirrored for the other. Its inner edge stays between x = 14 and 18, leaving the
    // middle of the chest open for the lightning bolt.
    stage.piece(outline("14,-105! 35,-92 39,-70 35,-34! 18,-31! 15,-70"), { ...MIDNIGHT, ...LOOSE });
    // The lapel goes over the front and is made paler to stand out from it; the zip starts at -50,
    // where the lapel's point ends.
    stage.piece(outline("12,-105! 30,-104! 27,-90! 33,-82! 15,-50! 12,-80"), {
      ...paler(MIDNIGHT, 0.16),
      ...LOOSE,
      puff: 5,
    });
    zip(stage, "18,-50 19,-33", SILVER);
  });
}

function drawStarGlasses(stage: Stage): void {
  // The wire comes first and the stars cover its middle, so it shows as the side pieces.
  stage.piece(cord("-98,-78 -54,-96 0,-102 54,-96 98,-78", 3.2), SILVER);
  onBothSides(stage, () => {
    // A radius of 37 at x = 37 makes the mirrored pair reach the middle together. Mirroring also
    // reverses the turn, so they lean opposite ways.
    star(stage, 37, -96, 37, ELECTRIC_YELLOW.color, {
      ...GLOSSY,
      shadeTint: TINTS.yellow,
      notch: 0.62,
      turn: 0.14,
      puff: 6,
    });
    // The lens has the same centre, notch and turn as the frame and a radius of 26 against 37. If
    // one of those differed, the yellow rim would become uneven.
    star(stage, 37, -96, 26, VIOLET_CLOTH.color, { material: "rubber", shine: 0.8, notch: 0.62, turn: 0.14 });
  });
}

export const MIDNIGHT_ROCK: Costume = {
  // The guitar is turned about its body and then moved. The neck's end at 0,-130 goes to about
  // 80,-102 after the turn and to 24,-72 after the move, so it slants up across her back.
  back: (stage) => stage.at(chain(translation(-56, 30), rotation(38)), drawGuitar),

  leg(stage, leg) {
    ladyLeg(stage, leg, BLACK_CLOTH);
    stage.at(frameAt(leg, 0.62), () => {
      // Two slits of skin colour, 8 and then 6 in half-width. They cast no shadow, because they
      // should read as holes in the black and not as patches on it.
      for (const y of [0, 8]) stage.piece(ellipse(0, y, 8 - y / 4, 2), { ...BARE_SKIN, puff: 2, shadow: false });
    });
    boot(stage, leg, { leather: MIDNIGHT, sole: BLACK_LEATHER, from: 1.15, radii: [14.5, 12.5], fit: LADY_FIT });
    for (const place of [1.25, 1.55, 1.85]) {
      // The straps narrow with the boot: 14.6 at 1.25, about 13.9 at 1.55 and about 13.2 at 1.85.
      // This keeps them slightly wider than the shaft, whose radii go from 14.5 to 12.5.
      limbBand(stage, leg, place, { halfWidth: 17.6 - place * 2.4, halfLength: 3, ...BLACK_LEATHER });
      stage.at(frameAt(leg, place), () => buckle(stage, 4, 0, 4.2, SILVER));
    }
  },

  trunk(stage) {
    ladySeat(stage, 35, BLACK_LEATHER);
    ladyBodice(stage, paler(VIOLET_CLOTH, 0.1));
    applique(stage, LIGHTNING, [0, -66, 17], ELECTRIC_YELLOW);
    // The belt lies below the jacket's hem at about -31, so the jacket drawn afterwards leaves it
    // and its studs in view.
    waistband(stage, -13, 31, 10, MIDNIGHT);
    beadsAlong(stage, sweep("-30,-15 0,-11 30,-15"), 8.5, 2.3, SILVER);
    beadsAlong(stage, sweep("8,-7 20,8 33,-6"), 3.6, 2, SILVER);
    // Last, so that the fronts lie over the sides of the bodice while the bolt shows between them.
    drawJacket(stage);
  },

  hat: (stage) =>
    tilted(stage, -7, () => {
      const wool = { ...CROWN, ...COOL_SHADE, stitchWidth: 12, row: 10, bumpDepth: 3.4 };
      const crown = outline("-98,-60! -92,-110 -56,-148 4,-164 62,-162 96,-138 98,-100 98,-60! 0,-70");
      // The box encloses the crown with room to spare, 10 at the sides and 8 above its top at
      // -164. A larger crown needs a larger box.
      knitted(stage, crown, MIDNIGHT.color, { ...wool, box: [-108, -172, 108, -50] });
      const turnUp = symmetric("0,-96 56,-90 101,-74! 105,-56 101,-38! 56,-54 0,-60");
      // The felt material and zero shine come after the darkened MIDNIGHT to undo its gloss. The
      // ribs span -108 to 108, a little past the turn-up's widest point at 105, so they reach both
      // ends.
      stage.piece(turnUp, {
        ...darker(MIDNIGHT, 0.15),
        material: "felt",
        shine: 0,
        ...BRIM,
        bump: channels(-108, 108, 9),
        bumpDepth: 3,
      });
      // Drawn inside the same tilt as the beanie, so the glasses lean with it and rest on the
      // turn-up.
      drawStarGlasses(stage);
    }),

  arm(stage, arm) {
    ladyArm(stage, arm, MIDNIGHT, {
      tube: { radii: [12.5, 11.5, 11], ...MIDNIGHT },
      cuff: { halfWidth: 12, halfLength: 5, ...BLACK_LEATHER },
    });
    // The studs cross the wrist on top of the cuff and therefore have to follow the arm.
    stage.at(frameAt(arm, 2), () => beadsAlong(stage, points("-10,0 10,0"), 6.6, 2, SILVER));
    stage.at(frameAt(arm, 0.1), () => beadsAlong(stage, sweep("8,-9 6,4 6,18"), 8, 2.6, SILVER));
  },
};
