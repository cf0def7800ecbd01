/*
 * Sews the ornaments worn below the face. Each entry tells `drawAccessory` how to sew the piece,
 * which area it may paint and at which scale it needs no resizing. Inside an `at` callback the
 * outlines are cut around the ornament's own middle, while `bounds` stays in head units, so a
 * piece that is moved or enlarged needs new bounds too. Later calls paint over earlier ones, so
 * whatever is tucked under comes first.
 */
import { spiralLine, starShape } from "../../../felt/window/motifs";
import { CREAM, cushion, inLight, inShadow, oval, sampled, thread } from "../../../felt/window/needlework";
import { at, bead, beads, cord, felt, GOLD, gem, stitches } from "../../../felt/window/notions";
import { TAU } from "../../../shell/numbers";
import { roundedBox } from "../../pictures/window/felt-shapes";
import { type AccessoryPattern, between } from "./accessory-pattern";

const PETALS = 6;

/** The scarf's end hangs over the right of the chest, so most of these are pinned on the left. */
export const COAT_ACCESSORIES = {
  "detective-badge": {
    fitsAt: 0.68,
    bounds: between(-60, 104, -4, 166),
    sew: (context, base, accent) =>
      at(context, [-32, 133], -0.08, 1, () => {
        felt(context, "M0-25Q10-18 21-19C25 4 18 20 0 27C-18 20-25 4-21-19Q-10-18 0-25Z", inLight(base, 0.25), 7);
        stitches(context, "M0-19Q8-14 17-14C19 3 14 16 0 22C-14 16-19 3-17-14Q-8-14 0-19Z", "#7d8ba0", 1.4);
        cushion(context, starShape(12), accent, 4);
      }),
  },

  "scarf-pin": {
    fitsAt: 0.46,
    bounds: between(-2, 64, 44, 114),
    sew: (context, base, accent) =>
      at(context, [21, 88], 0, 1, () => {
        cushion(context, oval(0, 0, 16), CREAM, 4);
        // Turn 0 and turn 1 give the same point, (16, 0). The first sample is dropped below, so
        // that the ring doesn't get two beads there.
        const wreath = sampled(12, (turn) => [16 * Math.cos(turn * TAU), 16 * Math.sin(turn * TAU)]);
        beads(context, wreath.slice(1), 4.4, inLight(base, 0.15));
        at(context, [0, 0], 0, 0.6, () => gem(context, accent));
      }),
  },

  "pocket-watch": {
    fitsAt: 0.62,
    bounds: between(-58, 100, 10, 166),
    sew(context, base, accent) {
      // The chain is cut in head units, outside `at`: it starts at (-28, 112), sags to about y 124
      // and ends at (2, 116). Its start meets the watch's top bead, so the two must be moved
      // together.
      beads(
        context,
        sampled(7, (along) => [-28 + 30 * along, 112 + 40 * along * (1.1 - along)]),
        2.7,
        base,
      );
      at(context, [-32, 137], 0.12, 1, () => {
        bead(context, [0, -24], 5.5, base);
        cushion(context, oval(0, 0, 21), inLight(base, 0.1), 8);
        cushion(context, oval(0, 0, 15), CREAM, 2);
        cord(context, "M0-10V0L7 4", accent, 3);
        bead(context, [0, 0], 2.6, GOLD);
      });
    },
  },

  "rose-brooch": {
    fitsAt: 0.68,
    bounds: between(-72, 104, 0, 170),
    sew: (context, base, accent) =>
      at(context, [-32, 130], 0, 1, () => {
        const rose = inLight(base, 0.14);
        // The leaves start 10 from the middle and are sewn first, so the petals hide their inner
        // ends.
        for (const angle of [1.2, 2.5]) {
          at(context, [0, 0], angle, 1, () => felt(context, "M10 0Q24-15 37 0Q24 14 10 0Z", inLight(accent, 0.22), 5));
        }
        for (let petal = 0; petal < PETALS; petal++) {
          // Petals sit 12 from the middle and, at a sixth of a turn each, 12 from one another.
          // That is less than their own width, so they overlap without gaps.
          const angle = (TAU * petal) / PETALS;
          cushion(context, oval(12 * Math.cos(angle), 12 * Math.sin(angle), 9, 11, angle), rose, 5);
        }
        cushion(context, oval(0, 0, 13), inShadow(base, 0.25), 3);
        thread(context, spiralLine(11, 2), { color: inLight(base, 0.36), width: 4.2 });
      }),
  },

  "tactical-radio": {
    fitsAt: 0.75,
    bounds: between(-64, 80, -8, 168),
    sew: (context, base, accent) =>
      at(context, [-34, 137], -0.12, 1, () => {
        const casing = inLight(base, 0.14);
        // The aerial and the knob come before the casing, whose top edge at y -23 then covers
        // their feet.
        cord(context, "M-9-22V-46", casing, 5);
        bead(context, [-9, -47], 4.6, accent);
        bead(context, [8, -24], 4.4, "#f0795e");
        cushion(context, roundedBox(-17, -23, 34, 47, 9), casing, 8);
        cushion(context, roundedBox(-11, -16, 22, 13, 4), accent, 3);
        stitches(context, "M-9 5H11M-9 11H11M-9 17H11", CREAM, 1.7);
      }),
  },
} satisfies Record<string, AccessoryPattern>;
