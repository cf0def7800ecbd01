// A night runner: a black suit traced with light, a cyan coat with long tails, and a headset with a cat's ears.

import { withAlpha } from "../../../../src/shell/color";
import { bend, cord, outline, points, sweep, symmetric } from "../../../felt/outlines";
import { strokeLine } from "../../../felt/paint";
import type { Line } from "../../../felt/points";
import { ellipse, pillow } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { boot, LADY_FIT } from "../../garments/footwear";
import { limbBand } from "../../garments/limb-wear";
import { ladyArm, ladyBodice, ladyLeg, ladySeat, waistband } from "../../garments/separates";
import { COOL_SHADE, darker, GLOSSY, LOOSE, onBothSides, paler } from "../../garments/tailoring";
import { BLACK_CLOTH, VIOLET_CLOTH } from "../../garments/violet";

/**
 * The faint shine replaces that of GLOSSY, which keeps the suit dark enough for the light tubes to
 * stand out.
 */
const SUIT = { ...BLACK_CLOTH, ...GLOSSY, shine: 0.08 };
const TEAL = { color: "#12b0c4", ...GLOSSY, ...COOL_SHADE };
const NEON = "#5cfff0";
const PANEL = { ...paler(VIOLET_CLOTH, 0.1), ...GLOSSY };

/** A tube of light. Its glow falls only on cloth, or it would be cut into pieces with the limbs. */
function lightTube(stage: Stage, line: Line, width = 2.6): void {
  // The tube is built from the outside in: a wide faint glow, the coloured line, then a nearly
  // white core.
  stage.draw((context) => {
    // This mode paints where something opaque already lies and leaves empty canvas empty, so a
    // tube has to be drawn after the garment it sits on.
    context.globalCompositeOperation = "source-atop";
    context.lineJoin = "round";
    // With the default width the glows are 10.4, 7.8 and 5.2 wide. They add up towards the middle,
    // where three layers of 0.13 cover about 0.34, so the light fades outwards in steps.
    for (const spread of [4, 3, 2]) strokeLine(context, line, withAlpha(NEON, 0.13), width * spread);
    strokeLine(context, line, NEON, width);
    strokeLine(context, line, "#f0fffd", width * 0.4);
  });
}

export const NEON_CYAN: Costume = {
  leg(stage, leg) {
    ladyLeg(stage, leg, SUIT);
    // The sole keeps TEAL's gloss and shading, but its colour is replaced by the neon one.
    boot(stage, leg, { leather: SUIT, sole: { ...TEAL, color: NEON }, from: 1.2, radii: [13.8, 12], fit: LADY_FIT });
    // One frame carries both the lights and the knee plate, so they bend with the leg. The suit
    // and boot come first because the tubes need cloth under them.
    stage.at(frameAt(leg, 1), () => {
      lightTube(stage, points("6,-60 6,-26 0,-18"));
      lightTube(stage, points("-10,26 0,34 10,26"));
      lightTube(stage, points("-9,40 0,48 9,40"));
      stage.piece(symmetric("0,-12! 11,-7! 11,5! 0,15!"), { ...TEAL, puff: 7 });
    });
  },

  trunk(stage) {
    ladySeat(stage, 34, SUIT);
    ladyBodice(stage, SUIT);
    // The arc runs from -55 to 235, which is 290 degrees, and leaves a gap of 70 centred straight
    // up. The short line that follows stands in that gap.
    lightTube(stage, bend(0, -72, 9, 9, -55, 235));
    lightTube(stage, points("0,-85 0,-74"));
    onBothSides(stage, () => {
      // The darker lining goes down first, and the coat front drawn next lies over it, so it shows
      // only where the tail swings clear.
      stage.piece(outline("28,0! 70,85! 36,66!"), { ...darker(PANEL, 0.15), puff: 6 });
      stage.piece(outline("16,-100! 35,-92 38,-70 31,-34 52,16 72,86! 48,56! 27,6 17,-32 16,-70"), {
        ...TEAL,
        ...LOOSE,
      });
      // The tube keeps just inside the coat's inner edge, so its glow has cloth on both sides
      // along most of the way.
      lightTube(stage, sweep("19,-84 19,-34 30,6 50,54 68,79"), 2.2);
      stage.piece(outline("12,-90! 20,-108! 44,-116! 36,-94!"), { ...paler(TEAL, 0.2), ...LOOSE, puff: 6 });
    });
    // The belt crosses the coat fronts and holds them in at the waist; the buckle and its light
    // then go on top, in that order.
    waistband(stage, -28, 32, 10, PANEL);
    stage.piece(pillow(0, -26, 9, 7.5), SUIT);
    lightTube(stage, points("-4,-26 4,-26"), 3.4);
  },

  hat(stage) {
    onBothSides(stage, () => {
      // The ears precede the headband, which covers their bases and makes them look fixed to it.
      stage.piece(outline("30,-110! 62,-146 92,-166! 98,-120 88,-72!"), { ...SUIT, ...LOOSE });
      stage.piece(outline("52,-112! 84,-146! 82,-92!"), { ...TEAL, puff: 5, shadow: false });
      // The first corner is repeated at the end to close the triangle. The corners are those of
      // the inner ear above and must change with it.
      lightTube(stage, points("52,-112 84,-146 82,-92 52,-112"), 3.6);
    });
    // The band and its light share this path, so the tube stays along the band's centre.
    const band = "-106,4 -96,-56 -56,-100 0,-114 56,-100 96,-56 106,4";
    stage.piece(cord(band, 8), { ...SUIT, ...LOOSE });
    lightTube(stage, sweep(band), 3);
    onBothSides(stage, () => {
      // The pad spans y -8 to 56 around x = 104 and comes after the band, so it hides the end at
      // 106,4.
      stage.piece(pillow(104, 24, 20, 32, 2.4), { ...SUIT, ...LOOSE });
      stage.piece(ellipse(109, 24, 11, 20), PANEL);
      // A full turn of the arc gives a closed ring, which follows the rim of the violet disc just
      // drawn.
      lightTube(stage, bend(109, 24, 11, 21, 0, 360), 3.2);
    });
  },

  arm(stage, arm) {
    ladyArm(stage, arm, TEAL, {
      tube: { radii: [12.5, 11.5, 12], ...TEAL },
      glove: SUIT,
      cuff: { halfWidth: 13, halfLength: 6.5, ...SUIT },
    });
    // The light reaches 11 to either side, within the cuff's half-width of 13. The arm has to be
    // drawn first, since without the cuff beneath it the tube would leave no mark.
    stage.at(frameAt(arm, 2), () => lightTube(stage, points("-11,0 11,0")));
    limbBand(stage, arm, 0.45, { halfWidth: 12.8, halfLength: 4, ...PANEL });
  },
};
