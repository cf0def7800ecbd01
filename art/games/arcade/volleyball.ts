// A beach at sunset on 600 by 400 units, with the ball, the net and the players' swim rings.
import { stitch } from "../../felt/needlework";
import { button, star } from "../../felt/notions";
import { bend, cord, outline, piping, points, slab, steps, sweep, symmetric } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { bands, dots, wedges } from "../../felt/patterns";
import { ellipse } from "../../felt/shapes";
import { backing, felt, INK, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { cloud, hills, palm } from "../../world/kit/outdoors";
import { foam, wave } from "../../world/kit/water";
import { skyBands } from "./sky-bands";

/**
 * Drawn around a point at the waterline; the sails end 2 units above the hull, which leaves a thin
 * gap between them.
 */
const sailboat = prop((stage) => {
  stage.piece(outline("1,-30! 17,-4! 1,-4!"), felt(INK.white, 4));
  stage.piece(outline("-2,-24! -2,-4! -13,-4!"), felt(INK.coral, 4));
  stage.piece(outline("-16,-2! 19,-2! 12,6! -10,6!"), felt("#8a5068", 4));
});

const shell = prop((stage, color: string) => {
  stage.piece(symmetric("0,-9 8,-6 10,0 3,7! 0,7"), felt(color, 5));
  for (const x of [-5, 0, 5]) yarn(stage, points(`0,5 ${x},-5`), INK.white, 0.9);
});

export function beach(stage: Diorama): void {
  stage.piece(slab(-20, -20, 640, 440), backing("#8a74c0"));
  // The strips start at 44, 90, 136, 182 and 228. The last one runs down to 468, so there is sky
  // behind the whole sea and sand.
  skyBands(stage, 44, 46, ["#ac82c4", "#d494bc", "#f4a4a4", "#fcbc94", "#fed8a0"]);
  stage.draw((context) => softPatch(context, "#fff2c0", 168, 250, 150, 120, 0, 0.1, 0.6));
  // The sun reaches down to 296, and the waves sewn later from 272 on cover its lower part, so it
  // seems to sink into the sea.
  stage.piece(ellipse(168, 250, 46), felt("#ffd45c", 22, { shadeTint: [0.98, 0.72, 0.5], shadow: { alpha: 0.12 } }));
  stitch(stage, ellipse(168, 250, 39), { closed: true, color: "#fff6d8", width: 1.5 });
  cloud(stage, [84, 84, 1.15], "#f6d0dc");
  cloud(stage, [520, 66, 1.3], "#f0cce0");
  cloud(stage, [392, 176, 0.7], "#ffe0d4");
  hills(stage, "380,286 440,256 490,262 540,240 620,258", "#b486b0");
  wave(stage, 272, "#7c9cd0", 0.3, 3);
  // Placed between two waves in the order of sewing: the one at 272 lies behind the boat and the
  // one at 290 in front of it.
  sailboat(stage, [410, 283, 0.8]);
  wave(stage, 290, "#68b0cc", 0.7, 5);
  wave(stage, 309, "#7cccd0", 0.2, 6);
  // These pairs are not places but a height and half a length. The glints are centered under the
  // sun at x 168 and shrink towards the shore: the first runs from 134 to 202, the last from 154
  // to 182.
  for (const [y, reach] of points("284,34 302,24 321,14"))
    stage.piece(cord(`${168 - reach},${y} ${168 + reach},${y}`, 1.6), felt("#ffe6a0", 2));
  foam(stage, -10, 610, 335, 6);
  hills(stage, "-20,334 120,338 300,335 470,339 620,333", "#f6d49c", dots("#ecc488", 15, 0.9));
  palm(stage, [26, 352, -1.3]);
  palm(stage, [578, 352, 1.2]);
  hills(stage, "-20,378 100,384 300,388 480,382 620,376", "#f0c688");
  stitch(stage, sweep("14,366 300,368 586,366"), { color: "#d9503f", width: 2.2, length: 9, gap: 6 });
  star(stage, 74, 389, 10, INK.coral, { turn: 0.4 });
  shell(stage, [112, 393, 0.7, 20], INK.pink);
  shell(stage, [520, 389, 0.9, -15], INK.lilac);
  button(stage, 486, 393, 4.5, INK.teal, INK.white);
}

/** On 36 by 36 units. */
export function ball(stage: Diorama): void {
  // Six wedges of 60 degrees close the circle, and no two neighbors share a color, not even the
  // last and the first.
  const paint = wedges([INK.white, "#e8383a", "#ffc83d", INK.white, "#1f80d0", "#e8383a"], 18, 18, 60);
  stage.piece(ellipse(18, 18, 15.4), felt(INK.white, 14, { paint, fuzz: 0.8 }));
  // Each seam crosses the whole ball, so three turns are enough for six spokes. The button sewn
  // last hides where they meet.
  for (const angle of steps(0, 120, 60)) {
    stage.put([18, 18, 1, angle], () =>
      stitch(stage, points("-14,0 14,0"), { length: 1.6, gap: 1.3, width: 0.6, color: "#8a5a3c" }),
    );
  }
  button(stage, 18, 18, 3.4, INK.cream, INK.red);
}

/** Seen nearly from its end, on 48 by 150 units; its top is at y 14. */
export function net(stage: Diorama): void {
  // The mound comes first and the knob last, so that the pole stands in the one and under the
  // other.
  const post = (x: number, top: number, foot: number, radius: number) => {
    stage.piece(ellipse(x, foot, radius * 2.8, radius * 1.1), felt("#f0c688", 4));
    stage.piece(
      cord(`${x},${top} ${x},${foot - 2}`, radius),
      felt(INK.white, 4, { paint: bands(INK.red, steps(top + 8, foot, 20), 10) }),
    );
    stage.piece(ellipse(x, top, radius * 1.45), felt(INK.gold, 5));
  };
  // Far post, net, near post: the order gives the depth. The near post is thicker and stands 20
  // units lower, and the two tops at 9 and 19 average 14.
  post(32, 9, 122, 2.8);
  for (const y of steps(20, 92, 9)) yarn(stage, points(`18,${y + 8} 32,${y - 4}`), INK.white, 1.1);
  // Both ends rise by 1 for each unit to the right, so these strands keep a length of 72 and
  // follow the slant of the net.
  for (const x of [22.5, 27.5]) yarn(stage, points(`${x},${43 - x} ${x},${115 - x}`), INK.white, 1.1);
  for (const y of [24, 101]) stage.piece(cord(`18,${y} 32,${y - 11}`, 2.4), felt(INK.teal, 3));
  post(17, 19, 142, 3.6);
}

/** On 64 by 36 units: even frames are the half behind the wearer, odd ones the half before. */
export function swimRing(stage: Diorama, index: number): void {
  // Frames 0 and 1 are the two halves of the orange ring, 2 and 3 those of the teal one.
  const color = index < 2 ? "#f5a623" : "#2f9fb0";
  const paint = wedges([color, INK.white], 32, 14, 36);
  // Angles grow clockwise from the right, so the front half is the lower one. The halves overlap
  // by 22 degrees at both ends, which keeps the ring closed around its wearer.
  const half = index % 2 ? bend(32, 16, 21, 7, -12, 192) : bend(32, 16, 21, 7, 170, 370);
  stage.piece(piping(half, 5.6), felt(color, 6, { paint }));
}
