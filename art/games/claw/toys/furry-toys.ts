// The toys with long fur. Each comes in its standard and its starlight edition, sewn to match its name.
import { mixHex } from "../../../../src/shell/color";
import { shadowed } from "../../../felt/materials";
import { satin, stitch, thread } from "../../../felt/needlework";
import { bow, button, star } from "../../../felt/notions";
import { cord, cycle, outline, points, spineOf, steps, sweep, symmetric } from "../../../felt/outlines";
import { softPatch, stripe } from "../../../felt/paint";
import { fillPolygon, layered, ombre, stripes } from "../../../felt/patterns";
import type { Brush } from "../../../felt/piece";
import { mirror } from "../../../felt/points";
import { ellipse, pillow } from "../../../felt/shapes";
import { fur } from "../../kit/plush";
import { muzzle, pointedEars, snout } from "./features";
import { mirrored, pelt, type Toy } from "./toy";
import { collar, flatCap, GOLD, leaf, pinned, scarf, stardust, strawberry } from "./wear";

const LILAC_SHADE = [0.66, 0.58, 0.82] as const;

/**
 * The edition picks the fur, pad and tint together through the spread, and the parts below read
 * them back from the toy they are given. A new color belongs in both branches.
 */
export const bunny = (starlight: boolean): Toy => ({
  ...(starlight
    ? { fur: "#dccdf8", pad: "#b79be8", tint: LILAC_SHADE }
    : { fur: "#fbd0d6", pad: "#f09aa6", tint: [0.88, 0.62, 0.66] }),
  pale: "#fff6f0",
  tilt: 3,
  skull: [ellipse(0, 208, 138, 116), ellipse(0, 242, 150, 86)],
  mask: (context) => softPatch(context, "#fff6f0", 0, 268, 84, 56),
  chest: (stage) => bow(stage, 0, 350, 52, starlight ? "#f58fb8" : "#4fa79c"),
  face(stage) {
    stage.piece(pillow(0, 272, 12, 11, 4), { color: "#fffdf6", puff: 5, fuzz: 0.4, ...shadowed(0.35, 3, 1) });
    snout(stage, 238, 14, "#e8788a", "#a04a58");
  },
  top(stage, toy) {
    mirrored(stage, () => {
      // The color follows the spread of pelt because the later key wins. It moves the ears 30%
      // from the fur towards the pad color, which sets them apart from the head.
      stage.piece(outline("62,100 112,92 164,140 204,240 214,326 186,364 150,332 132,236 112,158"), {
        ...pelt(toy, 28, [0.1, 0.6]),
        color: mixHex(toy.fur, toy.pad, 0.3),
        ...shadowed(0.5, 9, 5),
      });
      stage.piece(outline("146,186 176,240 192,314 180,338 162,310 150,244"), {
        color: toy.pad,
        puff: 10,
        height: 0.5,
        ...shadowed(0.3, 6, 1),
      });
    });
    // The standard edition ends here with a pinned strawberry. The void turns the call into
    // undefined, so the early return gives no value, like the path with the stars.
    if (!starlight) return void stage.at(pinned(-62, 96, 1.25, -18), strawberry);
    // The largest star is last in the list and so lies on top of the two beside it.
    for (const [x, y, radius, color] of [
      [-86, 100, 28, "#8fe0d6"],
      [8, 76, 26, "#ffa9c9"],
      [-40, 74, 42, "#ffe07a"],
    ] as const)
      star(stage, x, y, radius, color, { turn: x / 200 });
  },
});

export const bear = (starlight: boolean): Toy => ({
  ...(starlight
    ? { fur: "#f6d27e", pale: "#fff6dc", pad: "#fbe9bc", tint: "yellow" }
    : { fur: "#c98a52", pale: "#f8e2c0", pad: "#f0c79a", tint: "warm" }),
  chest(stage) {
    // Both editions have the two buttons one below the other; only the color differs.
    for (const y of [376, 438]) button(stage, 0, y, 27, starlight ? "#4f9a6a" : "#d9483f", "#fff2dc");
  },
  ears: (stage, toy) =>
    mirrored(stage, () => {
      stage.piece(ellipse(114, 106, 52), pelt(toy, 34, [0, -0.3]));
      stage.piece(ellipse(112, 112, 30), { color: toy.pad, puff: 12, height: 0.5, ...shadowed(0.35, 6, 2) });
    }),
  face(stage, toy) {
    muzzle(stage, ellipse(0, 262, 58, 44), toy.pale);
    snout(stage, 242, 21, "#5a3028");
  },
  top(stage) {
    // The standard bear wears nothing on its head, so the wreath and its star belong to the
    // starlight edition alone.
    if (!starlight) return;
    mirrored(stage, () => {
      // Four pairs of leaves follow the curve of the head, and mirrored makes it eight. With each
      // pair the angles shift, from -48 to -24 for one leaf and from -112 to -82 for the other, so
      // the wreath turns with the head.
      for (const [index, [x, y]] of points("40,126 72,130 104,140 132,158").entries()) {
        leaf(stage, x, y, 0.85, -48 + index * 8, "#6fb565");
        leaf(stage, x, y, 0.8, -112 + index * 10, "#4f9a5a");
      }
    });
    star(stage, 0, 118, 26, "#fff6dc");
  },
});

/**
 * Gives what both cats have in common: tail, ears, stripes and face. The caller supplies fur,
 * tint, iris and stripe color and adds the chest and top itself.
 */
export function tabby(colors: Pick<Toy, "fur" | "tint" | "iris">, stripeColor: string): Toy {
  // Makes one brush out of several stripes. In a spine, the third number of a point sets the
  // stripe's thickness there, so "0,80,10 0,104,8 0,148,1" runs down the forehead and tapers from
  // 10 to 1.
  const bars = (...spines: string[]) =>
    layered(
      ...spines.map(
        (spine): Brush =>
          (context) =>
            stripe(context, stripeColor, spineOf(spine)),
      ),
    );
  return {
    ...colors,
    pale: "#fff6ee",
    pad: "#f3a7a4",
    // The stripes are painted on the tail's own piece, at the places where the cord passes, so a
    // new tail curve needs new stripe points.
    back: (stage, toy) =>
      stage.piece(cord("70,450,20 140,470,22 186,430,22 178,376,21 196,340,18"), {
        ...pelt(toy, 22, [0, -0.4]),
        paint: bars("170,470,4 185,455,8 200,440,4", "160,412,4 187,414,8 214,416,4", "156,376,4 182,374,8 208,372,4"),
      }),
    // The mask has one stripe in the middle and three on each side. The prefix "" or "-" is put
    // before the x, so "32,80,8" also gives "-32,80,8". This works as long as the x values are
    // written without a sign.
    ears: (stage, toy) => pointedEars(stage, toy, toy.pad),
    mask: bars(
      "0,80,10 0,104,8 0,148,1",
      ...["", "-"].flatMap((side) => [
        `${side}32,80,8 ${side}29,104,6 ${side}24,134,1`,
        `${side}176,216,9 ${side}140,224,6 ${side}116,222,1`,
        `${side}176,248,9 ${side}140,256,6 ${side}116,254,1`,
      ]),
    ),
    face(stage, toy) {
      // Two ellipses make the cheeks and a third, lower one the chin, passed together as a single
      // shape.
      muzzle(stage, [ellipse(-28, 268, 40, 32), ellipse(28, 268, 40, 32), ellipse(0, 288, 32, 24)], toy.pale);
      snout(stage, 246, 15, "#e8787c", "#8c4a4e");
      mirrored(stage, () => {
        // Two whiskers on the right, which mirrored doubles to four. They come after the muzzle so
        // that the threads lie over it.
        for (const whisker of ["62,256 108,243 152,242", "62,266 108,263 152,272"])
          thread(stage, points(whisker), { width: 3, color: "#fffaf0", ply: false, shadow: 0.3 });
      });
    },
  };
}

export const cat = (starlight: boolean): Toy =>
  starlight
    ? {
        ...tabby({ fur: "#f7b4dc", tint: [0.8, 0.54, 0.74], iris: "#4fc4c0" }, "#c98ae0"),
        // Written after the spread of tabby, so these add to the shared cat. The narrower stripes
        // are layered second and leave part of the wider ones showing, which gives the scarf three
        // colors.
        chest: (stage) => scarf(stage, "#5fd6b4", layered(stripes("#7f9cf0", 96, 64), stripes("#b98cf0", 96, 32))),
        top: (stage) => star(stage, 92, 112, 32, GOLD, { turn: 0.3 }),
      }
    : {
        ...tabby({ fur: "#ffbb90", tint: [0.86, 0.56, 0.48], iris: "#7fbf6a" }, "#ee8f62"),
        chest: (stage) => scarf(stage, "#4f9fb8"),
      };

export const puppy = (starlight: boolean): Toy => ({
  ...(starlight
    ? { fur: "#93a8ee", pad: "#d6dcff", tint: "cool", pattern: stardust("-88,168 84,160 -124,226 126,222 -40,164") }
    : { fur: "#c08d68", pad: "#f0c4a4", tint: "warm" }),
  pale: "#fff6e6",
  mask: (context) => softPatch(context, "#fff6e6", 0, 258, 62, 86, 0, 0.5),
  // The collar goes on first, so the brass tag hangs in front of it.
  chest(stage) {
    collar(stage, starlight ? "#f58fb8" : "#d9483f");
    stage.piece(ellipse(0, 368, 19), { color: GOLD, material: "brass", puff: 12, ...shadowed(0.5, 5) });
  },
  face(stage, toy) {
    muzzle(stage, ellipse(0, 264, 62, 44), toy.pale);
    // The tongue starts at y 282, just below the smile, whose lowest point is 244 + 0.68 * 23 +
    // 20, about 280. If the snout's position or size changes, the tongue must move with it.
    satin(stage, symmetric("13,282 15,304 0,318"), "#f0808a", { puff: 8, fiberAngle: 0 });
    snout(stage, 244, 23, "#4a2c2a");
  },
  top(stage, toy) {
    // The color after the spread replaces the coat's, which makes the ears darker than the head in
    // both editions.
    const ear = { ...pelt(toy, 26, [0.1, 0.6]), color: starlight ? "#4d4fa6" : "#70452f", ...shadowed(0.5, 9, 5) };
    const paint = starlight ? stardust("158,236 146,170") : undefined;
    mirrored(stage, () =>
      stage.piece(outline("70,104 112,96 156,134 184,206 180,270 152,284 126,248 118,186 92,140"), { ...ear, paint }),
    );
    // The cap follows the ears so that it lies over the tops where they join the head.
    flatCap(stage, starlight ? "#6a4fb0" : "#3f6fae", starlight ? GOLD : "#fff0dc", "#2f3458");
  },
});

export const fox = (starlight: boolean): Toy => {
  const [dark, pale] = [starlight ? "#5f86c4" : "#5b3a40", "#fff8f0"];
  // The right half of the pale face. It reaches x 200 and y 350, past the skull's 176 and 334, so
  // no strip of darker fur is left along the jaw.
  const cheek = outline("0,250! 40,234 96,246 146,232 200,236! 200,350! 0,350!");
  return {
    ...(starlight ? { fur: "#b4def6", tint: [0.58, 0.66, 0.86] } : { fur: "#ee8a3c", tint: "warm" }),
    pale,
    pad: dark,
    scale: 0.95,
    skull: symmetric("0,92 70,104 122,150 146,214 176,256 150,290 92,318 0,334"),
    mask(context) {
      // The left cheek is the same outline reflected, so the two halves meet at x 0.
      for (const side of [cheek, mirror(cheek)]) fillPolygon(context, side, pale);
    },
    back(stage, toy) {
      // The third numbers let the tail swell from 24 to 50 and end at 11, which gives the bushy
      // shape. The paint whitens its tip, with a longer patch in the starlight edition.
      stage.piece(cord("60,446,24 136,452,40 196,406,50 206,340,40 194,288,11"), {
        ...fur(toy.tint, [0, -0.5], { length: 11 }),
        color: starlight ? "#8fc4f0" : "#dc4a34",
        puff: 40,
        paint: (context) => softPatch(context, pale, 202, 290, 70, starlight ? 110 : 56, 0, 0.7),
      });
      if (starlight) star(stage, 200, 402, 32, "#ffffff", { points: 8, notch: 0.4 });
    },
    chest: (stage) => bow(stage, 0, 356, 48, starlight ? "#8f7fe0" : "#3f8f9c"),
    // The dark patch is centred at 130,8, close to the ear's tip at 136,18, and fades out down the
    // ear. The lining is a separate piece and stays pale.
    ears: (stage, toy) => pointedEars(stage, toy, pale, (context) => softPatch(context, dark, 130, 8, 52, 50, 0, 0.7)),
    face(stage) {
      // No muzzle is drawn here, because the pale cheeks of the mask already form the light ground
      // for the nose.
      snout(stage, 248, 19, "#3f2830");
      if (starlight) star(stage, 0, 148, 28, "#ffffff", { points: 8, notch: 0.4 });
    },
  };
};

export const alpaca = (starlight: boolean): Toy => {
  // The gradient runs from y 40 to 490 in the toy's own coordinates. The coat, the neck and the
  // tuft share it, so their colors continue from one piece into the next.
  const sunset = ombre(["#d9b4f4", "#f9b9d2", "#ffd0a0", "#ffb48f"], 40, 490);
  // The standard edition sets paint to undefined on purpose: spread last, it also replaces a paint
  // that came before it.
  const wool = { paint: starlight ? sunset : undefined };
  return {
    fur: starlight ? "#fcc9b8" : "#fdf1dc",
    pale: "#fff8ea",
    pad: starlight ? "#b98ae0" : "#9cc8e8",
    tint: "cream",
    pile: "wool",
    pattern: wool.paint,
    eye: [60, 166, 21, 26],
    cheek: [74, 210],
    skull: [ellipse(0, 164, 104, 92), ellipse(0, 196, 92, 70)],
    back(stage, toy) {
      // A thick upright cord from y 400 to 240 forms the long woolly neck that reaches up behind
      // the head.
      stage.piece(cord("0,400,76 0,240,66"), { ...pelt(toy, 44), ...wool });
    },
    chest(stage) {
      // The cord and its stitches use the same points, so the seam stays on the band when the
      // curve changes.
      const neck = "-70,292 -48,318 0,330 48,318 70,292";
      stage.piece(cord(neck, 14), { color: starlight ? "#8f6ad0" : "#6fb4e0", puff: 11, ...shadowed(0.5, 6, 4) });
      stitch(stage, sweep(neck), { length: 7, gap: 6, width: 3.4, color: "#ffe08a" });
      for (const index of steps(-2, 2, 1)) {
        // The five ornaments hang in an arc: x runs from -64 to 64, and y is 360 in the middle,
        // 353 beside it and 332 at the ends.
        const [x, y] = [index * 32, 360 - index * index * 7];
        if (starlight) star(stage, x, y, 20, GOLD);
        else
          stage.piece(ellipse(x, y, 16), {
            color: cycle(["#f5c04a", "#ef8a80"], index + 2),
            material: "sherpa",
            puff: 15,
            ...shadowed(0.45, 5),
          });
      }
    },
    // The ear is drawn upright around its own origin and then pinned at 82,96 with a turn of 30.
    // Heights inside it no longer match the toy's, so the starlight ear takes a flat lilac and not
    // the gradient.
    ears: (stage, toy) =>
      mirrored(stage, () =>
        stage.at(pinned(82, 96, 1.1, 30), () => {
          stage.piece(symmetric("0,-80 25,-30 22,20"), {
            color: starlight ? "#dfb8f0" : toy.fur,
            puff: 16,
            ...fur("cream", [0, -0.5]),
          });
          stage.piece(symmetric("0,-56 13,-28 12,8"), {
            color: "#f3b3a4",
            puff: 8,
            height: 0.5,
            ...shadowed(0.3, 5, 1),
          });
        }),
      ),
    face(stage) {
      muzzle(stage, ellipse(0, 214, 52, 38), "#fffaf2");
      snout(stage, 200, 14, "#a8705c", "#a8705c");
    },
    top(stage, toy) {
      // Five overlapping ellipses form one tuft and are passed to a single piece. The lowest
      // reaches y 130 while the skull begins at 72, so the wool falls over the forehead.
      const cloud = [
        ellipse(-22, 62, 46, 42),
        ellipse(30, 68, 42, 38),
        ellipse(-66, 98, 40, 32),
        ellipse(66, 98, 40, 32),
        ellipse(0, 96, 70, 34),
      ];
      stage.piece(cloud, { ...pelt(toy, 36), color: "#fffaf4", ...wool, ...shadowed(0.45, 8, 5) });
    },
  };
};
