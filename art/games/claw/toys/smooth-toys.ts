// The toys with a short pile. Each comes in its standard and its starlight edition, sewn to match its name.
import { mixHex } from "../../../../src/shell/color";
import { shadowed } from "../../../felt/materials";
import { chain, rotation } from "../../../felt/matrix";
import { stitch, thread } from "../../../felt/needlework";
import { bow, button, star } from "../../../felt/notions";
import { cord, cycle, outline, points, steps, sweep, symmetric } from "../../../felt/outlines";
import { softPatch } from "../../../felt/paint";
import { gingham, layered, ombre, wedges } from "../../../felt/patterns";
import { seam } from "../../../felt/relief";
import { ellipse, starShape } from "../../../felt/shapes";
import type { Stage } from "../../../felt/stage";
import { mirrored, pelt, type Toy } from "./toy";
import { bobbleHat, deerstalker, flatCap, GOLD, kerchief, leaf, pinned, scarf, stardust } from "./wear";

/**
 * Builds `Toy` records, with the `starlight` flag choosing colours, patterns and trimmings.
 * Calling one of these functions draws nothing: the record holds data and closures, which
 * `drawToy` runs later from back to front. First come `back`, the body and `chest`, then, inside
 * the tilted head, `ears`, skull, cheeks, eyes, `face` and `top`. What comes later covers what
 * came before, so the order of pieces inside a closure matters as well. A field left out falls
 * back on the standard body, so the coordinates here have to agree with that one.
 */
const BILL = "#f8903a";

export const duck = (starlight: boolean): Toy => ({
  fur: starlight ? "#fff0b0" : "#ffdc4e",
  pale: "#fff6cc",
  pad: BILL,
  tint: "yellow",
  foot: "web",
  wings: true,
  eye: [80, 204, 23, 28],
  scale: starlight ? 0.96 : 1,
  mask: (context) => softPatch(context, "#fff6cc", 0, 284, 110, 60, 0, 0.4),
  back(stage) {
    const candy = wedges(["#ff9a52", "#ffc65a"], 0, 206, 15, 7.5);
    // The rays reach 208 from the head's middle, past its half width of 160, so they frame it.
    // Their top lies at 206 - 208 = -2, just off the picture; the starlight `scale` of 0.96, taken
    // from the ground at 492, brings it down to about 18.
    if (starlight) stage.piece(starShape(0, 206, 208, 12, 0.78), { color: "#ff9a52", paint: candy, puff: 22 });
  },
  chest: (stage) => kerchief(stage, starlight ? "#f2789a" : "#4a9fc4"),
  face(stage) {
    // The lower half of the beak goes first. The upper one covers it down to 294 in the middle,
    // which leaves 17 units showing, to 311.
    stage.piece(symmetric("0,268 36,274 30,300 0,311"), { color: "#e2702a", puff: 14, ...shadowed(0.45, 6, 4) });
    stage.piece(symmetric("0,228 17,230 37,238 67,243 78,258 63,275 35,288 0,294"), {
      color: BILL,
      puff: 26,
      ...shadowed(0.5, 5, 4),
    });
    stitch(stage, sweep("-67,260 -50,274 -26,283 0,287 26,283 50,274 67,260"), {
      length: 5.4,
      gap: 3.8,
      width: 2,
      color: "#ffe0b4",
    });
  },
  top(stage) {
    if (starlight) return void star(stage, 0, 136, 26, "#f2789a");
    // The leaf's root is 38 units from the flower's middle, inside its radius of 54, so the flower
    // has to follow and hide it.
    leaf(stage, 20, 76, 1.2, -42);
    stage.piece(ellipse(56, 88, 54), { color: "#f5c528", puff: 12, ...shadowed(0.5, 7, 4) });
    stage.piece(ellipse(56, 88, 44), { color: "#fffbe6", puff: 6, ...shadowed(0.2, 3, 1) });
    // Stops at 300, since a petal at 360 degrees would fall on the one at 0.
    for (const degrees of steps(0, 300, 60)) {
      stage.at(pinned(56, 88, 1, degrees), () =>
        stage.piece(symmetric("0,-38 15,-33! 0,-6!"), {
          color: "#ffe24e",
          puff: 6,
          fuzz: 0.6,
          ...shadowed(0.25, 2, 1),
        }),
      );
    }
  },
});

/**
 * The eyes at (84, 132) sit on the two small ovals of `skull`, centred at (84, 136) and opposite,
 * so eyes and ovals must move together.
 */
export const frog = (starlight: boolean): Toy => ({
  ...(starlight
    ? {
        fur: "#86e6c6",
        pale: "#f4fff0",
        pad: "#d2fae6",
        tint: [0.5, 0.68, 0.68],
        pattern: stardust("-126,200 128,198 -70,298 74,296"),
      }
    : { fur: "#86c74f", pale: "#f1f3b4", pad: "#cfe58a", tint: [0.6, 0.66, 0.4] }),
  pile: "short",
  eye: [84, 132, 30, 34],
  cheek: [118, 240],
  feltCheeks: true,
  foot: "toes",
  skull: [ellipse(0, 230, 160, 100), ellipse(-84, 136, 54, 56), ellipse(84, 136, 54, 56)],
  chest(stage) {
    if (starlight) star(stage, 0, 398, 34, GOLD);
  },
  face(stage) {
    thread(stage, points("-78,228 -52,252 0,264 52,252 78,228"), { width: 5.4, color: "#3f6b42" });
    mirrored(stage, () => thread(stage, points("9,206 12,210"), { width: 5, color: "#3f6b42", ply: false }));
  },
  top(stage) {
    // The stalk starts at 136, a little inside the skull, whose top is at 130 in the middle, so no
    // gap opens under it. The star or the leaves follow, to lie over its upper end.
    stage.piece(cord("0,136,8 -3,104,7 2,72,6"), { color: "#4f9a4a", puff: 7, ...shadowed(0.4, 4, 2) });
    if (starlight) return void star(stage, 3, 54, 46, GOLD, { turn: 0.15 });
    leaf(stage, 2, 76, 1.15, -52, "#a6dc5e");
    leaf(stage, 2, 76, 1.3, 44, "#6fc052");
  },
});

export const penguin = (starlight: boolean): Toy => ({
  fur: starlight ? "#6a62c4" : "#42507e",
  pale: "#fffaf0",
  pad: BILL,
  tint: [0.5, 0.44, 0.6],
  foot: "web",
  wings: true,
  pile: "short",
  mask(context) {
    // The two upper patches overlap in the middle, as 56 is less than their radius of 76, and the
    // third joins them below into one pale face. This is paint on the skull, so it slides with
    // `turn` and lies under cheeks, eyes and beak.
    for (const x of [-56, 56]) softPatch(context, "#fffaf0", x, 226, 76, 80, 0, 0.9);
    softPatch(context, "#fffaf0", 0, 280, 104, 56, 0, 0.86);
  },
  chest(stage) {
    if (starlight) bow(stage, 0, 350, 50, "#ee6a66");
  },
  face(stage) {
    stage.piece(symmetric("0,234 26,248 12,266 0,272"), { color: BILL, puff: 16, ...shadowed(0.45, 5, 4) });
    thread(stage, points("-21,251 0,256 21,251"), { width: 3, color: "#b85a1c", ply: false });
  },
  // No peak is handed to `flatCap`, so the cap goes without one. The rotation tips crown, band and
  // star together.
  top: (stage) =>
    starlight ? stage.at(rotation(9, 0, 200), () => flatCap(stage, "#fffaf0", "#35408a")) : bobbleHat(stage, "#56a4e4"),
});

export const dinosaur = (starlight: boolean): Toy => {
  const spikeColors = starlight ? ["#f79ad0", "#ffe07a", "#b99af4"] : ["#f2864e"];
  // The tip points up from the origin, and the caller turns and places it. The standard edition
  // has a single colour for indices up to 2, so `cycle` has to wrap round.
  const spike = (stage: Stage, index: number) =>
    stage.piece(symmetric("0,-52 22,-16 32,22"), { color: cycle(spikeColors, index), puff: 16, ...shadowed(0.35, 5) });
  return {
    ...(starlight
      ? {
          fur: "#7cc4f4",
          pad: "#f7b4dc",
          tint: [0.52, 0.54, 0.78],
          pattern: layered(ombre(["#b79cf4", "#7cc4f4", "#84ecd0", "#7cc4f4"], 80, 440), stardust("-40,132 44,146")),
        }
      : { fur: "#74d0b8", pad: "#f7b267", tint: [0.5, 0.6, 0.62] }),
    pale: "#fdf0c4",
    scale: 0.95,
    pile: "short",
    eye: [88, 190, 25, 30],
    cheek: [130, 244],
    feltCheeks: true,
    // Spikes first, then the tail over their feet. The trunk is drawn later and hides the tail's
    // thick end at (70, 450).
    back(stage, toy) {
      for (const [index, place] of [
        pinned(176, 464, 0.9, 125),
        pinned(214, 424, 0.8, 85),
        pinned(222, 374, 0.62, 70),
      ].entries())
        stage.at(place, () => spike(stage, index));
      stage.piece(cord("70,450,38 140,456,35 184,428,26 204,384,14 202,348,6"), pelt(toy, 34, [0, -0.4]));
    },
    ears(stage) {
      // From the outside in, so that the middle spike lies over its neighbours. Size falls with
      // the angle: 1.2 at 0, about 1.02 at 31 and 0.84 at 62 degrees. Dividing by 31 gives colour
      // 0, 1 or 2, the same on the left and the right; an angle that is no multiple of 31 would
      // give a broken index.
      for (const degrees of [-62, 62, -31, 31, 0]) {
        stage.at(chain(rotation(degrees, 0, 210), pinned(0, 92, 1.2 - Math.abs(degrees) / 170)), () =>
          spike(stage, Math.abs(degrees) / 31),
        );
      }
    },
    face(stage, toy) {
      // `color` stands after the spread, or `pelt` would put the plain fur colour back.
      stage.piece(ellipse(0, 266, 84, 50), {
        ...pelt(toy, 44),
        color: mixHex(toy.fur, "#f4fff0", 0.3),
        height: 0.8,
        ...shadowed(0.28, 8),
      });
      mirrored(stage, () => thread(stage, points("22,240 26,246"), { width: 7, color: "#2f6b72", ply: false }));
      thread(stage, points("-50,270 -28,285 0,290 28,285 50,270"), { width: 5, color: "#2f6b72" });
    },
  };
};

export const whale = (starlight: boolean): Toy => ({
  ...(starlight
    ? { fur: "#7a82e4", pattern: stardust("70,250 10,270 -110,252 136,262 -160,306") }
    : { fur: "#6cb8ea" }),
  pale: "#f7f6ee",
  pad: "#f7f6ee",
  tint: [0.46, 0.5, 0.7],
  pile: "short",
  scale: 0.94,
  eye: [112, 300, 22, 27],
  cheek: [146, 344],
  feltCheeks: true,
  skull: symmetric("0,200 104,216 176,286 192,374 160,452 84,488 0,494"),
  // Without the standard trunk, legs and arms, the skull is the whole animal, down to 494. It is
  // drawn after the tail and hides the root at (80, 330).
  body(stage, toy) {
    const flukes = outline("160,150 128,128 82,112 70,70 106,62 146,82 166,106 184,76 220,48 250,62 240,106 198,134");
    stage.piece([cord("80,330,70 146,216,40 160,140,22"), flukes], pelt(toy, 30, [0, -0.3]));
  },
  face(stage, toy) {
    stage.piece(symmetric("0,398 80,392 150,376 176,392 150,452 84,484 0,490"), {
      color: toy.pale,
      puff: 34,
      height: 0.6,
      shadeTint: [0.74, 0.7, 0.82],
      ...shadowed(0.3, 6, 2),
      bumpDepth: 5,
      bump(context) {
        // The grooves draw together towards the bottom, where 96 becomes 86.4. They run from 380
        // to 496, beyond the belly's 398 to 490 in the middle, so that none stops short of its
        // edge.
        for (const x of steps(-96, 96, 48))
          seam(
            context,
            [
              [x, 380],
              [x * 0.9, 496],
            ],
            { width: 3, pucker: 0, depth: 0.6 },
          );
      },
    });
    thread(stage, points("-50,334 -26,350 0,355 26,350 50,334"), { width: 5.4, color: "#27407e" });
    const flipper = { ...pelt(toy, 18), color: mixHex(toy.fur, "#1c3c70", 0.12), ...shadowed(0.45, 8, 4) };
    mirrored(stage, () => stage.piece(outline("160,380 196,392 224,436 214,462 180,454 152,420"), flipper));
  },
  top(stage) {
    const spout = (spine: string, color: string) => stage.piece(cord(spine), { color, puff: 12, ...shadowed(0.35, 5) });
    if (starlight) {
      spout("-20,212,5 -30,150,10 -84,84,14", "#f9b0d4");
      spout("-34,212,5 -56,160,10 -108,112,14", "#a4ecec");
      // Both streams end about 28 units from the star's middle, so the star comes last, to lie
      // over their ends.
      star(stage, -112, 84, 58, GOLD, { turn: -0.3 });
    } else {
      spout("-40,214,9 -46,150,12 -72,106,15 -106,116,13 -110,148,9", "#e4f6fc");
      spout("-40,214,9 -34,150,12 -10,106,15 22,116,13 26,148,9", "#e4f6fc");
    }
  },
});

/**
 * The skull takes its colour from `fur`, hence the skin there, while `clothes.coat` replaces the
 * pelt on trunk and arms. No `foot` is set, so `leg` takes the branch that reads trousers and
 * boots.
 */
export const detective = (starlight: boolean): Toy => {
  const cloth = starlight ? "#3d4682" : "#dba564";
  const weave = starlight ? stardust("-78,104 -30,74 40,96 100,122 -118,140") : gingham("#a86a34", 20);
  const hair = { color: starlight ? "#c6c8e4" : "#673322", material: "hair", puff: 24, fiberAngle: 90 } as const;
  const [skin, ribbon] = ["#ffe4d0", starlight ? "#9a7ae0" : "#de343d"];
  return {
    fur: skin,
    pale: skin,
    pad: "#a8785c",
    tint: [0.92, 0.72, 0.66],
    pile: "short",
    eye: [62, 236, 22, 28],
    iris: starlight ? "#7f8ff0" : "#b5652f",
    cheek: [96, 278],
    skull: ellipse(0, 228, 134, 104),
    clothes: {
      coat: { color: cloth },
      mittens: { color: skin, material: "skin" },
      trousers: "#3d4f7c",
      boots: starlight ? "#2c2c4c" : "#84492f",
    },
    // Reaches 166 to each side against the skull's 134, so 32 units of hair show around the head
    // that is drawn over it.
    back: (stage) => stage.piece(symmetric("0,90 120,120 166,220 166,304 128,336 0,320"), { ...hair, puff: 40 }),
    chest(stage) {
      button(stage, -6, 452, 10);
      scarf(stage, ribbon);
      star(stage, 24, 402, 36, "#e4ebf4", { notch: 0.58, material: "brass", shadeTint: [0.5, 0.54, 0.66] });
      stage.piece(ellipse(24, 402, 12), {
        color: "#9fb0c8",
        material: "brass",
        puff: 8,
        shadeTint: [0.5, 0.54, 0.66],
        ...shadowed(0.4, 2, 1),
      });
    },
    face: (stage) => thread(stage, points("-16,282 0,292 16,282"), { width: 4.6, color: "#b04a48" }),
    top(stage) {
      mirrored(stage, () => stage.piece(cord("116,160,26 136,230,24 130,296,15 116,318,5"), hair));
      // `top` runs after the eyes, so a longer lock could fall across them. These end at 204 to
      // 208, and the eyes begin at 236 - 28 = 208.
      for (const lock of [
        "-70,150,34 -92,186,22 -104,208,5",
        "70,150,34 92,186,22 104,208,5",
        "-16,150,36 -24,186,26 -22,208,5",
        "26,150,30 26,184,20 18,204,5",
      ])
        stage.piece(cord(lock), hair);
      // The hat comes after the hair, because its brim has to cover the roots of the locks.
      deerstalker(stage, cloth, weave, starlight ? "#e4ebf4" : "#3d4f7c");
    },
  };
};
