/*
 * Renders a chair, a sofa and a bed, each to a PNG of its own. Every entry pairs a canvas size
 * with a drawing routine, and the mapping at the end wraps it in a job that makes a fresh stage,
 * hands the routine its floor line, then grades, finishes and writes the picture. The path is
 * built from the pet window's own furniture table, so a changed asset URL there also moves the
 * output.
 */
import { posix } from "node:path";
import { ACTION_FURNITURE, type FurnitureId, furnitureAssetUrl } from "../../src/pet-window/furniture/action-furniture";
import { outline, slab } from "../felt/outlines";
import { dots } from "../felt/patterns";
import type { ArtJob } from "../pipeline/job";
import { bedPillow, bedstead, quilt } from "./kit/bedding";
import { felt, INK, sewn } from "./kit/cloth";
import { couch } from "./kit/couch";
import { Diorama } from "./kit/diorama";
import { cushion, knittedCushion, plaid } from "./kit/linen";

/** The pictures have two pixels for each unit of the pet canvas, and every piece stands at this share of the height. */
const FLOOR = 0.79;

interface Furniture {
  name: FurnitureId;
  width: number;
  height: number;
  /**
   * `floor` is a y measured from the top, rounded to a whole unit: 531 for a height of 672, 547
   * for 693.
   */
  draw(stage: Diorama, floor: number): void;
}

const chair: Furniture = {
  name: "chair",
  width: 672,
  height: 672,
  draw(stage, floor) {
    const cut = { color: "#5cb0b0", halfWidth: 100, seats: 1, backHeight: 330, seatHeight: 122, armHeight: 184 };
    // The cushion is placed in the couch's own units and grows with it. At 1.18 the back of 330
    // stands about 389 high.
    couch(stage, [330, floor + 4, 1.18], cut, () => knittedCushion(stage, [58, -140, 1.1, 12], INK.sun));
    plaid(stage, [184, floor - 212, 0.8], "#e8705a");
  },
};

const sofa: Furniture = {
  name: "sofa",
  width: 624,
  height: 693,
  draw(stage, floor) {
    const cut = { color: "#f08c74", halfWidth: 232, seats: 2, backHeight: 310, seatHeight: 160, armHeight: 220 };
    couch(stage, [312, floor], cut, () => {
      plaid(stage, [-128, -308, 0.86], INK.teal);
      knittedCushion(stage, [-186, -172, 1.25, -12], INK.sun);
      cushion(stage, [164, -176, 1.7, 14], INK.cream, dots(INK.teal, 13, 2.4));
    });
  },
};

/** Seen from the side, the pillow on the right. The quilt is laid over the sleeper up to the neck. */
const bed: Furniture = {
  name: "bed",
  width: 624,
  height: 693,
  draw(stage, floor) {
    // The scale of -1 mirrors the bed, so its head is at x 592 and its foot at 592 - 558 = 34.
    // What the callback draws is not mirrored and uses picture coordinates.
    bedstead(stage, [592, floor, -1], 558, 236, () => {
      bedPillow(stage, [446, 388, 1, -3], 92, 70);
      quilt(stage, outline("338,304! 240,292 64,314 42,400 36,506! 200,514 338,508!"));
      // Comes after the quilt to cover its upper edge: the band spans x 296 to 340, and the quilt
      // ends at 338.
      sewn(stage, slab(296, 296, 44, 218, 14), felt(INK.white, 18), INK.coral);
    });
  },
};

export const jobs: ArtJob[] = [chair, sofa, bed].map(({ name, width, height, draw }) => {
  const path = posix.join("public", furnitureAssetUrl(ACTION_FURNITURE[name]));
  return {
    name: `world/furniture/${name}`,
    outputs: [path],
    sample: name === "chair",
    draw(write) {
      const stage = new Diorama(width, height);
      draw(stage, Math.round(height * FLOOR));
      write.png(path, stage.grade([60, 120, width - 60, height * FLOOR]).finish(), { colors: "all" });
    },
  };
});
