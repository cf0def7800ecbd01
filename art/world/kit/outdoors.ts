/*
 * Makes what stands outdoors: skies, things that hang in them, land, trees and small buildings.
 * Props stand on their origin or float around it, while `stars` and `hills` take places in the
 * stage's own coordinates. A scene is layered from back to front, so sky comes before hills and
 * far hills before near ones. Within a prop the same order hides joints, as when foliage covers
 * the top of a trunk.
 */
import { mixHex } from "../../../src/shell/color";
import { star } from "../../felt/notions";
import { cord, outline, points, slab, steps, symmetric } from "../../felt/outlines";
import { creases, fillPolygon, ombre } from "../../felt/patterns";
import type { Brush } from "../../felt/piece";
import { ellipse, pillow } from "../../felt/shapes";
import { felt, fleece, INK, patch, yarn } from "./cloth";
import { type Diorama, prop } from "./diorama";
import type { Hour } from "./lighting";

/**
 * Colors from the top down to the horizon. The lists may differ in length, as dusk has four colors
 * and the others three.
 */
const SKIES: Record<Hour, readonly string[]> = {
  day: ["#7fc4ea", "#bfe4f2", "#eaf3e4"],
  dusk: ["#5457a0", "#a07abc", "#f5a08c", "#fdd596"],
  night: ["#26326c", "#3c4b8c", "#6470ac"],
};

/**
 * Paints nothing yet: it returns a brush to hand to a piece as its `paint`. `top` and `horizon`
 * are in the coordinates of that piece.
 */
export const sky = (hour: Hour, top: number, horizon: number): Brush => ombre(SKIES[hour], top, horizon);

/**
 * Spread into a felt or fleece style to replace its shadow with a weak one, for things that float
 * far from what is behind them.
 */
const FAINT = { shadow: { alpha: 0.18, blur: 4, dy: 3 } };

export const cloud = prop((stage, color: string = "#ffffff") => {
  const puffs = [ellipse(-18, -9, 15, 11), ellipse(2, -15, 18, 16), ellipse(21, -8, 14, 10), pillow(1, -4, 34, 7, 3)];
  stage.piece(puffs, fleece(color, 14, { shadeTint: [0.84, 0.86, 0.95], ...FAINT }));
});

export const moon = prop((stage) => {
  const sickle = outline("-4,-20! 12,-14 18,2 8,17 -14,16! -1,10 5,-1 3,-11");
  stage.glowing(1, () => stage.piece(sickle, felt("#fff0b8", 6)));
});

export const sun = prop((stage) => {
  // Twelve rays, 30 degrees apart. The steps end at 330 because 360 would lay another ray on the
  // first. The rays start at 36, which leaves a gap of 7 around the disc of radius 29.
  for (const angle of steps(0, 330, 30))
    stage.put([0, 0, 1, angle], () => yarn(stage, points("0,-36 0,-44"), INK.sun, 3.4));
  stage.piece(ellipse(0, 0, 29), felt(INK.sun, 24, { shadeTint: [0.95, 0.7, 0.45], ...FAINT }));
});

/** Little felt stars at "x,y x,y …". */
export function stars(stage: Diorama, places: string, radius = 5): void {
  stage.glowing(1, () =>
    points(places).forEach(([x, y], index) => {
      // Odd places get smaller stars: a radius of 5 gives 5, 3.5, 5 and so on. Turning by the
      // index keeps neighbors from looking alike.
      star(stage, x, y, radius * (index % 2 ? 0.7 : 1), "#ffeeb0", { turn: index });
    }),
  );
}

/** Land under a skyline of "x,y x,y …", down to the picture's lower edge. */
export function hills(stage: Diorama, skyline: string, color: string, paint?: Brush): void {
  const ridge = points(skyline);
  // The foot lies 30 below the picture, so the lower edge of the felt stays out of sight. The
  // sides drop straight from the first and last points of the skyline, which therefore needs at
  // least one point and should reach past both edges of what is seen.
  const foot = stage.extent[1] + 30;
  const land = outline(`${ridge[0]![0]},${foot}! ${skyline} ${ridge.at(-1)![0]},${foot}!`);
  // The shadow is shifted upwards, onto whatever lies behind the ridge.
  stage.piece(land, felt(color, 10, { paint, shadow: { alpha: 0.3, blur: 5, dy: -1 } }));
}

const trunk = (stage: Diorama) => stage.piece(cord("0,2 0,-20", 3.2), felt("#8a5a3c", 4));

export const tree = prop((stage, color: string = "#86b860") => {
  trunk(stage);
  stage.piece([ellipse(0, -38, 17, 20), ellipse(-9, -28, 12), ellipse(10, -28, 12)], fleece(color, 12));
});

export const fir = prop((stage, color: string = "#5f9a74") => {
  trunk(stage);
  // From the bottom up, so that a higher tier overlaps the one below. The third sits at -36 with a
  // scale of 0.68 and is mixed with 14 percent white.
  for (const tier of [0, 1, 2]) {
    const boughs = felt(mixHex(color, "#ffffff", tier * 0.07), 7);
    stage.put([0, -8 - tier * 14, 1 - tier * 0.16], () => stage.piece(symmetric("0,-27! 17,-2 0,1"), boughs));
  }
});

export const palm = prop((stage) => {
  const rings = steps(-110, -10, 12).map((y) => points(`-30,${y} 20,${y - 3}`));
  stage.piece(cord("0,4,8 -4,-60,6.4 -15,-120,5.4"), felt("#c08a5a", 9, { bump: creases(rings), bumpDepth: 3 }));
  const fronds = ["-26,-12 -49,10 -58,32", "-28,-29 -53,-21 -62,-2", "-15,-42 -29,-44 -40,-34"].map(points);
  // Moves the origin to the tip of the trunk, from where the fronds are measured.
  stage.put([-15, -120], () => {
    fronds.forEach(([root, middle, tip], tier) => {
      const frond = cord(`0,0,3 ${root},9 ${middle},7 ${tip},1`);
      const rib = creases([[[0, 0], root!, middle!]], 4);
      const leaf = felt(mixHex("#5c9a58", "#8cc46c", tier / 2), 8, { bump: rib, bumpDepth: 2 });
      // A scale of -1 mirrors the frond, so three shapes make six.
      for (const side of [-1, 1]) stage.put([0, 0, side], () => stage.piece(frond, leaf));
    });
    // Sewn after the fronds, to cover the spot where they meet.
    for (const x of [-5, 6]) stage.piece(ellipse(x, 6, 6), felt("#8a5a3c", 6));
  });
});

export const cottage = prop((stage, roof: string = "#d4664f") => {
  // The chimney precedes the roof, which hides its foot: at its left edge, x 10, the roof line is
  // near -37.5, so about 6.5 of it stands out.
  stage.piece(slab(10, -44, 7, 18, 1), felt(roof, 3));
  stage.piece(slab(-20, -26, 40, 27, 2), felt("#fbe8cc", 6));
  stage.piece(outline("-26,-24! 0,-46! 26,-24!"), felt(roof, 7));
  stage.glowing(1, () => {
    for (const x of [-14, 5]) stage.piece(slab(x, -18, 9, 10, 2), patch(stage.lampsOn ? "#ffd35c" : "#8cc4dc"));
  });
});

export const hotAirBalloon = prop((stage) => {
  const gores: Brush = (context) => {
    const colors = [INK.red, "#fff3d8", INK.red];
    // Ellipses of equal height but half widths of 44, 27 and 10, painted over one another. What
    // stays visible of the wider ones curves like the seams of a balloon.
    for (const [index, color] of colors.entries()) fillPolygon(context, ellipse(0, -68, 44 - index * 17, 44), color);
  };
  // The ropes end at -34, behind the envelope that is sewn later and reaches down to -28.
  for (const side of [-1, 1]) yarn(stage, points(`${side * 7},-10 ${side * 15},-34`), "#8a5a3c", 1.3);
  stage.piece(symmetric("9,-12! 7,0"), felt("#c98a52", 6));
  stage.piece(symmetric("0,-106 32,-92 40,-66 26,-42 12,-30 0,-28"), felt(INK.red, 30, { paint: gores, ...FAINT }));
});
