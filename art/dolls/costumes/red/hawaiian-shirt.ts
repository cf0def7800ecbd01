// On holiday: a frayed straw hat, a hibiscus shirt, a garland, shorts and flip-flops.

import { shadowed, TINTS } from "../../../felt/materials";
import { outline, points, steps, symmetric } from "../../../felt/outlines";
import { blossoms, layered, lozenges } from "../../../felt/patterns";
import type { PieceStyle } from "../../../felt/piece";
import { seam } from "../../../felt/relief";
import { ellipse } from "../../../felt/shapes";
import type { Costume } from "../../figure/doll";
import { frameAt } from "../../figure/limb";
import { flipFlop } from "../../garments/footwear";
import { BARE_SKIN, limbBand, limbTube } from "../../garments/limb-wear";
import { applique, LEAF, sewBlossom } from "../../garments/motifs";
import { RED_CLOTH } from "../../garments/neckwear";
import { bareChildArm, childLeg, childSeat, childTop, trouserLeg } from "../../garments/separates";
import { beadsAlong, COOL_SHADE, LOOSE, onBothSides, paler, WHITE_CLOTH } from "../../garments/tailoring";
import { GOLD } from "../../garments/trimmings";
import { BRIM, CROWN, tilted } from "../../hats/caps";

const STRAW = { color: "#f2d284", shadeTint: TINTS.yellow, material: "hair", fiberAngle: 90, fuzz: 4 } as const;
const SHORTS = { color: "#ff9f43" };
const LEAF_GREEN = { color: "#3fa85c" };

const PRINT = {
  color: "#27b9c4",
  ...COOL_SHADE,
  paint: layered(lozenges("#14808c", 19, 4), blossoms("#fffbe8", "#ffc93c", 27, 4.6)),
};

/** The rings in which a straw hat is plaited. */
const plaited = (centerY: number, flatness: number): PieceStyle => ({
  bumpDepth: 2,
  bump(context) {
    // The rings must outgrow the hat to plait it to the edge. From a centre at -190 with flatness
    // 0.6, the crown's lower edge at -56 needs a radius of 134 / 0.6, about 223; the brim's front
    // at -26 needs 58 / 0.34, about 171. The limit of 260 leaves room for both.
    for (const radius of steps(20, 260, 11)) {
      seam(context, ellipse(0, centerY, radius, radius * flatness), {
        width: 1.2,
        depth: 0.5,
        pucker: 2.6,
        closed: true,
      });
    }
  },
});

export const HAWAIIAN_SHIRT: Costume = {
  leg(stage, leg) {
    childLeg(stage, leg, BARE_SKIN);
    flipFlop(stage, leg, RED_CLOTH, PRINT);
    trouserLeg(stage, leg, 0.86, [20, 21, 21.5], SHORTS);
    limbBand(stage, leg, 0.86, { halfWidth: 21.5, halfLength: 3, ...WHITE_CLOTH });
  },

  trunk(stage) {
    childSeat(stage, SHORTS);
    childTop(stage, -6, 42, WHITE_CLOTH);
    // The shirt hangs open: its front edges stay 8 or more units from the middle, so a strip of
    // the white vest shows between them.
    onBothSides(stage, () =>
      stage.piece(outline("20,-103! 41,-88 47,-56 53,4! 30,9 9,8! 8,-50"), { ...PRINT, ...LOOSE, puff: 20 }),
    );
    // Buttons belong on one front, so they are threaded outside onBothSides, about 5 units in from
    // the edge.
    beadsAlong(stage, points("13,-44 14,4"), 16, 2.8, { ...GOLD, color: "#8a5a2c" });
  },

  hat: (stage) =>
    tilted(stage, -7, () => {
      // The order of the spreads matters: the fuzz of 1.5 replaces the 4 from STRAW to keep the
      // crown neat, while the brim below keeps the 4 and looks frayed. The plaiting comes last so
      // that its bump wins.
      stage.piece(symmetric("0,-156 46,-150 76,-122 88,-66! 0,-56"), {
        ...CROWN,
        ...STRAW,
        fuzz: 1.5,
        ...plaited(-190, 0.6),
      });
      stage.piece(symmetric("0,-90 46,-93 83,-100! 90,-70! 0,-56"), {
        ...RED_CLOTH,
        puff: 8,
        ...shadowed(0.35, 3, -1),
      });
      stage.piece(symmetric("0,-68 84,-76 140,-80 168,-62 140,-38 74,-28 0,-26"), {
        ...BRIM,
        ...STRAW,
        ...plaited(-84, 0.34),
      });
      applique(stage, LEAF, [96, -116, 26, 38], LEAF_GREEN);
      applique(stage, LEAF, [104, -86, 22, 86], paler(LEAF_GREEN, 0.2));
      // The blossom follows the two leaves and covers their inner ends, so they seem to grow from
      // behind it.
      sewBlossom(stage, 68, -92, 28, WHITE_CLOTH.color);
    }),

  arm(stage, arm) {
    bareChildArm(stage, arm);
    // The sleeve widens from 15 to 19 to hang loosely, and goes over an arm that is already
    // complete.
    limbTube(stage, arm, { to: 0.8, radii: [15, 19], ...PRINT });
    if (arm.side > 0)
      stage.at(frameAt(arm, 1.96), () =>
        beadsAlong(stage, points("-14,0 14,0"), 5.6, 3.2, { ...GOLD, color: "#fff3dc" }),
      );
  },

  neckwear: {
    ring(stage) {
      const petals = [RED_CLOTH.color, "#ffd84a", RED_CLOTH.color, WHITE_CLOTH.color];
      // Colours are matched to places by index, so a fifth place needs a fifth colour; the `!`
      // merely silences the type checker and would let undefined through. Mirroring turns the four
      // places into eight flowers.
      for (const [index, [x, y]] of points("33,-95 29,-81 21,-69 9,-61").entries()) {
        onBothSides(stage, () => sewBlossom(stage, x, y, 11, petals[index]!, "#ff9f43"));
      }
      // The middle flower is last and a little larger, covering the spot where the lowest pair at
      // 9 and -9 run into each other.
      sewBlossom(stage, 0, -56, 12.5, RED_CLOTH.color);
    },
  },
};
