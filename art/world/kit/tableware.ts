/*
 * Makes crockery and food that stand with their foot near y 0, so heights are negative and a prop
 * can be put straight on a shelf. Handles, spouts and knobs are sewn before the body, which covers
 * their ends. Labels, rims and stitches follow on top. Lighter and darker parts are mixed from the
 * one color passed in, so they match whatever the caller picks.
 */
import { mixHex } from "../../../src/shell/color";
import { stitch } from "../../felt/needlework";
import { cord, outline, points, slab, sweep, symmetric } from "../../felt/outlines";
import { bands, creases, dots } from "../../felt/patterns";
import { bothSides } from "../../felt/points";
import { ellipse } from "../../felt/shapes";
import { brass, enamel, felt, INK, patch } from "./cloth";
import { prop } from "./diorama";

export const pot = prop((stage, color: string, open: boolean = false) => {
  const handle = enamel(mixHex(color, "#3a1020", 0.2), 5);
  // One handle is drawn for the right and mirrored by a scale of -1. It starts at x 38, inside the
  // body's rim at 40, so no gap shows.
  bothSides((side) => stage.put([0, 0, side], () => stage.piece(cord("38,-34 51,-35 52,-27 38,-25", 4), handle)));
  // Either branch must come before the body. That hides the front of the opening, whose ellipse
  // reaches down to -36 while the body begins at -40 in the middle, and likewise the lower edge of
  // the lid.
  if (open) {
    stage.piece(ellipse(0, -45, 40, 9), enamel(mixHex(color, "#ffffff", 0.16), 4));
    stage.piece(ellipse(0, -44, 35, 6), patch("#ffc25c", { paint: dots("#8ab85c", 11, 1.8) }));
  } else {
    // The knob reaches down to -54.5 and the lid, sewn next, begins at -58, so the knob seems to
    // grow out of it.
    stage.piece(ellipse(0, -61, 6.5), brass(7));
    stage.piece(symmetric("0,-58 28,-53 40,-44! 0,-39"), enamel(mixHex(color, "#ffffff", 0.1), 12));
  }
  stage.piece(symmetric("0,-40 40,-44! 40,-18 34,-3 0,3"), enamel(color, 24));
  stage.piece(cord("-40,-44 0,-40 40,-44", 3.6), enamel(mixHex(color, "#ffffff", 0.16), 4));
  stitch(stage, sweep("-35,-33 0,-30 35,-33"), { color: INK.thread, width: 1.6 });
});

export const jar = prop((stage, color: string, lid: string = INK.red) => {
  stage.piece(slab(-12, -27, 24, 27, 5, 1), enamel(color, 9));
  stage.piece(slab(-7.5, -17, 15, 9, 2.4), patch(INK.white));
  // Spans -33 to -25 and so overlaps the top of the jar, at -27, by 2.
  stage.piece(slab(-11.5, -33, 23, 8, 3.4), felt(lid, 4));
});

export const bottle = prop((stage, color: string) => {
  // The neck ends at -32, and the body, which starts at -34, covers its foot.
  stage.piece(slab(-3.6, -44, 7.2, 12, 2), enamel(INK.white, 3));
  stage.piece(symmetric("5,-34 10,-28 10,-3 0,0"), enamel(color, 10));
  stage.piece(slab(-6, -22, 12, 12, 2.4), patch(INK.white));
});

export const mug = prop((stage, color: string) => {
  stage.piece(cord("9,-16 19,-15 18,-7 9,-6", 2.5), enamel(color, 3));
  stage.piece(symmetric("0,-20 11,-21! 10.5,-3 0,1"), enamel(color, 10, { paint: dots(INK.white, 8, 1.5) }));
  // The drink comes last because it lies on the body's top edge. Its half width of 10.4 stays
  // within the rim's 11, leaving a thin border.
  stage.piece(ellipse(0, -20.6, 10.4, 2.6), patch("#6b3f2c"));
});

export const teapot = prop((stage, color: string) => {
  // The third number of a point is the thickness there, so the spout tapers from 5 to 2.6.
  stage.piece(cord("-16,-12,5 -28,-18,3.6 -33,-32,2.6"), enamel(color, 5));
  stage.piece(cord("16,-29 30,-29 31,-15 17,-8", 2.8), enamel(color, 4));
  stage.piece(ellipse(0, -41, 4), brass());
  stage.piece(symmetric("0,-38 15,-33 23,-18 15,-1 0,0"), enamel(color, 18, { paint: dots(INK.white, 11, 2) }));
  stage.piece(cord("-13,-33 0,-31 13,-33", 1.8), brass(2));
});

/** 68 wide, its rim 30 above its foot. */
export const bowl = prop((stage, color: string) => {
  stage.piece(symmetric("0,-25 34,-30! 29,-11 14,0"), enamel(color, 20, { paint: bands(INK.white, [-17], 3) }));
  // Follows the same three points as the upper edge of the bowl. Change one and the other must
  // follow.
  stage.piece(cord("-34,-30 0,-25 34,-30", 2.6), enamel(mixHex(color, "#ffffff", 0.3), 3));
});

export const plate = prop((stage, color: string = INK.white) => {
  stage.piece(ellipse(0, 0, 34, 9), enamel(color, 5));
});

export const loaf = prop((stage) => {
  // Three parallel scores, 18 apart, each leaning 10 to the right on its way up.
  const bump = creases(
    [-18, 0, 18].map((x) => points(`${x - 5},-8 ${x + 5},-32`)),
    10,
  );
  stage.piece(outline("-38,0 -42,-20 -30,-35 2,-39 30,-33 38,-16 34,0 0,3"), felt("#e8a458", 22, { bump }));
});

/** A tomato, an orange or a cherry, by its color and size. */
export const fruit = prop((stage, color: string = INK.red) => {
  // Centered at -12 with a half height of 12, so the fruit rests exactly on its origin. The leaves
  // start at -21, just inside its top.
  stage.piece(ellipse(0, -12, 13, 12), felt(color, 12));
  for (const tip of ["-7,-25", "0,-29", "7,-25"]) stage.piece(cord(`0,-21,2 ${tip},1.2`), patch(INK.green));
});

/** Three curls of loose wool, 70 high. */
export const steam = prop((stage) => {
  const wisp = felt("#ffffff", 7, { material: "hair", fuzz: 2.6, shadeTint: [0.92, 0.9, 0.95], shadow: false });
  const curl = cord("0,0,2 5,-17,5 -4,-35,6 4,-53,4.6 1,-70,1.2");
  // The curls go onto the sheet that `veil` hands over and not onto the stage, so that the veil
  // applies to them. The middle one keeps its 70, the outer two shrink to about 52.
  stage.veil(0.72, (sheet) => {
    for (const x of [-18, 0, 18]) sheet.put([x, 0, x ? 0.74 : 1], () => sheet.piece(curl, wisp));
  });
});
