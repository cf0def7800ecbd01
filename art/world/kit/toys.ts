/*
 * Sews toys and sleeping animals from rounded pieces, stacked from the back to the front. A head
 * comes after the body and the ears, whose lower parts it covers, and the face comes last. Pairs
 * are made in two ways: by mirroring the stage with a scale of -1, or by multiplying x with the
 * side. Markings such as stripes are brushes, which run as the `paint` of a piece.
 */
import { mixHex } from "../../../src/shell/color";
import { TINTS } from "../../felt/materials";
import { blush } from "../../felt/needlework";
import { bead, bow } from "../../felt/notions";
import { cord, outline, points, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { fillPolygon, wedges } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { bothSides } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { enamel, felt, fleece, INK, patch, yarn } from "./cloth";
import { prop } from "./diorama";

/** The bear who keeps the companion company: sitting, 96 high. */
export const teddy = prop((stage, mood: "awake" | "asleep" = "awake", coat: string = "#dba068") => {
  // A function, because puff follows the size of the part: 22 for the head, 8 for an arm.
  const fur = (puff: number) => fleece(coat, puff, { shadeTint: TINTS.warm });
  // Without a shadow, so that belly, muzzle and soles look set into the fur and not laid upon it.
  const pale = fleece("#fdebd0", 6, { shadow: false });
  stage.piece(ellipse(0, -23, 24, 23), fur(18));
  stage.piece(ellipse(0, -20, 13, 14), pale);
  bothSides((side) =>
    stage.put([0, 0, side], () => {
      stage.piece(cord("19,-37 27,-24", 8), fur(8));
      stage.piece(ellipse(21, -9, 12, 11), fur(10));
      stage.piece(ellipse(22, -8, 6.5), pale);
      stage.piece(ellipse(24, -85, 11), fur(9));
      stage.piece(ellipse(24, -85, 5.5), patch("#f6c0ac"));
    }),
  );
  // Covers the lower part of the ears, which reach down to -74 while the head begins at -90.
  stage.piece(pillow(0, -64, 31, 26, 2.3), fur(22));
  stage.piece(ellipse(0, -55, 12, 9.5), pale);
  stage.piece(ellipse(0, -59, 4.2, 3), enamel(INK.dark, 3));
  // Here x is multiplied by the side and the stage stays as it is, so these places can be read
  // directly as positions on the face.
  bothSides((side) => {
    yarn(stage, points(`0,-56 ${side * 2},-52 ${side * 5},-52.5`), INK.dark, 1.2);
    blush(stage, side * 21, -57, 7, 5);
    // Asleep, the bead gives way to a thread that sags from -66 to -63 in its middle, a closed
    // lid.
    if (mood === "awake") bead(stage, side * 14, -66, 3.8);
    else yarn(stage, points(`${side * 10},-66 ${side * 14},-63 ${side * 18},-66`), INK.dark, 1.8);
  });
  // Sits at -38, exactly the lower edge of the head, and so hides the neck.
  bow(stage, 0, -38, 11, INK.red, { tails: false });
});

/** A cat curled up asleep, 100 wide, its head to the left. */
export const sleepingCat = prop((stage, coat: string = "#f5ae68") => {
  // Shared by body and head, with places measured from the cat's origin. The first three stripes
  // fall on the back, the other three on the forehead, around x -25.
  const tabby: Brush = (context) => {
    const dark = mixHex(coat, "#7a3a20", 0.26);
    for (const x of [6, 19, 32]) fillPolygon(context, cord(`${x},-46,4 ${x + 3},-26,1`), dark);
    for (const x of [-32, -25, -18]) fillPolygon(context, cord(`${x},-44,2 ${x},-32,1`), dark);
  };
  // The stripes come first, so that the pale patch softens over them.
  const muzzle: Brush = (context) => {
    tabby(context);
    softPatch(context, "#fff2e0", -25, -9, 20, 12);
  };
  stage.piece(outline("-24,0 -20,-30 12,-42 42,-30 46,-6 14,2"), fleece(coat, 22, { paint: tabby }));
  stage.piece(cord("42,-10 30,-2 6,-1", 7), fleece(mixHex(coat, "#ffffff", 0.16), 7));
  // Moves the origin below the middle of the head, so the ears can be mirrored around 0. The head
  // itself is sewn outside this block: inside, its stripes would shift by 25.
  stage.put([-25, 0], () => {
    bothSides((side) => {
      stage.piece(outline(`${side * 5},-36 ${side * 19},-51! ${side * 22},-28`), fleece(coat, 6));
      stage.piece(outline(`${side * 11},-37 ${side * 18},-45! ${side * 19},-33`), patch(INK.pink));
    });
  });
  stage.piece(pillow(-25, -20, 25, 20, 2.3), fleece(coat, 18, { paint: muzzle }));
  for (const x of [-36, -14]) yarn(stage, points(`${x - 4},-20 ${x},-17 ${x + 4},-20`), INK.dark, 1.7);
  stage.piece(ellipse(-25, -14, 2.8, 2), patch("#e8787c"));
  for (const x of [-35, -16]) stage.piece(ellipse(x, -1, 8, 5), fleece("#fff2e0", 5));
});

/** A bath duck that looks to the left. */
export const duck = prop((stage) => {
  const down = felt("#ffd04a", 12, { shadeTint: TINTS.yellow });
  // Body and head share one felt, so where the head overlaps the body they read as one bird. The
  // bill must follow the head, as it starts at x -20, within the head's edge at -22.5.
  stage.piece(outline("-22,-14 -14,-20 4,-16 20,-24 23,-14 16,-2 0,0 -16,-3"), down);
  stage.piece(ellipse(-10, -27, 12.5, 12), down);
  stage.piece(outline("-20,-27 -28,-25 -27,-21 -19,-21"), felt("#f8903a", 4));
  stage.piece(outline("-2,-14 10,-15 14,-10 6,-6 -2,-8"), felt("#f9be3b", 4));
  bead(stage, -14, -30, 2);
});

/** 48 across, around its middle. */
export const beachBall = prop((stage) => {
  // The wedges meet at -7,-8 instead of the middle, which makes the ball look turned towards the
  // upper left.
  const paint = wedges([INK.coral, INK.sun, INK.white, INK.blue, INK.white, INK.mint], -7, -8, 60);
  stage.piece(ellipse(0, 0, 24), enamel(INK.coral, 26, { paint }));
});

/** 56 wide, above the knot at its origin. */
export const balloon = prop((stage, color: string) => {
  // The knot comes first. Its tip at -5 disappears behind the balloon, which ends at -2.
  stage.piece(symmetric("0,-5! 5,3!"), felt(color, 3));
  stage.piece(symmetric("0,-68 21,-60 28,-39 18,-14 0,-2"), enamel(color, 28, { shine: 0.5 }));
});
