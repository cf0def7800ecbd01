/*
 * Sews earrings, an ear cuff, a choker and a brooch as patterns for `drawAccessory`. Paired
 * earrings are cut once, hanging from their fastening, and mirrored; the cuff is worn on one ear
 * only and is cut mostly in head units. Threads and chains come before the beads and stars that
 * hide their ends.
 */
import { starShape } from "../../../felt/window/motifs";
import { CREAM, cushion, inLight, type Knot, sampled } from "../../../felt/window/needlework";
import { at, bead, beads, cord, felt, gem, pair, stitches } from "../../../felt/window/notions";
import type { Context2D } from "../../../shell/window/surface";
import { type AccessoryPattern, between } from "./accessory-pattern";

/** Where an earring is fastened; what hangs there hides a doll's own stud. */
const LOBE: Knot = [77, 52];

/**
 * Puts the origin at the right lobe, so `sewOne` cuts downwards from (0, 0); `pair` adds the left
 * ear.
 */
const sewEarrings = (context: Context2D, sewOne: () => void) => pair(context, () => at(context, LOBE, 0, 1, sewOne));

export const JEWELRY = {
  "pearl-earrings": {
    fitsAt: 1,
    bounds: between(-96, 40, 96, 94),
    sew: (context, base, accent) =>
      sewEarrings(context, () => {
        // Both ends of the thread vanish under the beads that follow.
        cord(context, "M0 0V16", accent, 3);
        bead(context, [0, 0], 6.5, accent);
        bead(context, [0, 23], 12, base);
      }),
  },

  "crescent-earrings": {
    fitsAt: 0.62,
    bounds: between(-102, 40, 102, 108),
    sew: (context, base, accent) =>
      sewEarrings(context, () => {
        cord(context, "M0 0V13", base, 3);
        felt(context, "M-4 12C24 8 28 48 0 49Q-10 49-16 40C8 44 12 20-4 12Z", inLight(base, 0.3), 5);
        bead(context, [0, 0], 7, inLight(accent, 0.2));
        bead(context, [-6, 28], 3.6, inLight(accent, 0.5));
      }),
  },

  "star-ear-cuff": {
    fitsAt: 0.72,
    bounds: between(62, 8, 112, 118),
    sew(context, base, accent) {
      for (const y of [20, 32]) cord(context, `M76 ${y}q9-6 16 2`, base, 6);
      // This chain runs from the cuff at (90, 36) to (77, 52), which is the lobe, and sags on its
      // way. Another `LOBE` would need other numbers here.
      beads(
        context,
        sampled(6, (along) => [90 - 13 * along, 36 + 62 * along * (1.26 - along)]),
        2.6,
        base,
      );
      // Leads from just under the lobe to (84, 78), where the star, sewn later, covers its end.
      beads(
        context,
        sampled(4, (along) => [78 + 6 * along, 56 + 22 * along]),
        2.8,
        base,
      );
      bead(context, LOBE, 7, base);
      at(context, [85, 94], 0.2, 1, () => {
        cushion(context, starShape(19), inLight(base, 0.3), 5);
        cushion(context, starShape(11), accent, 4);
      });
    },
  },

  "studded-choker": {
    fitsAt: 0.58,
    bounds: between(-34, 64, 34, 110),
    sew(context, base, accent) {
      felt(context, "M-25 70Q0 76 25 70Q29 76 26 84Q0 92-26 84Q-29 76-25 70Z", inLight(base, 0.1), 4);
      beads(
        context,
        [
          [-19, 78],
          [-7, 81],
          [7, 81],
          [19, 78],
        ],
        3.2,
        accent,
      );
      // The ring's top at y 87 touches the lower edge of the band. It takes two half circles, as a
      // single arc back to its start draws nothing.
      cord(context, "M0 87A7 7 0 0 1 0 101A7 7 0 0 1 0 87Z", accent, 4);
    },
  },

  "quartz-brooch": {
    fitsAt: 0.44,
    bounds: between(0, 80, 48, 136),
    sew: (context, base, accent) =>
      at(context, [23, 107], 0.15, 1, () => {
        // One outline serves the felt, its edge and the stitches, so they stay aligned. The gem is
        // shrunk to 0.92 to leave the setting visible around it.
        const setting = "M0-22L17-10V9L0 22L-17 9V-10Z";
        felt(context, setting, accent, 4);
        cord(context, setting, accent, 4);
        stitches(context, setting, CREAM, 1.6);
        at(context, [0, 0], 0, 0.92, () => gem(context, base));
      }),
  },
} satisfies Record<string, AccessoryPattern>;
