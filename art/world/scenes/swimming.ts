/*
 * Paints a pool in layers from the sky down to the near edge. The far side is laid first, then six
 * strips of water with the floating things slipped in between them, then the swim ring and the
 * near deck. When `busy` is set the waves double in height and shift, the beach ball drifts, and a
 * teddy appears in the ring.
 */
import { cord, slab, steps, symmetric } from "../../felt/outlines";
import { stripes, wedges } from "../../felt/patterns";
import { ellipse, frameShape } from "../../felt/shapes";
import { chrome, enamel, felt, fleece, INK } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";
import { legs, molding, tiles, wall } from "../kit/interior";
import { foldedTowels } from "../kit/linen";
import { cloud, palm, sky, sun } from "../kit/outdoors";
import { beachBall, duck, teddy } from "../kit/toys";
import { wave } from "../kit/water";
import type { Scene } from "../scene";

/**
 * From the far, pale strip to the near, dark one. The index sets a strip's height in the picture,
 * so adding a color adds a strip 44 units further down.
 */
const DEPTHS = ["#a8ecea", "#8ce0e4", "#70d2e0", "#58c2da", "#46b0d4", "#3a9ecc"];

const parasol = prop((stage) => {
  const gores = wedges([INK.coral, INK.white], 0, -166, 20, 0);
  stage.piece(cord("0,0 0,-126", 3.6), felt(INK.wood, 4));
  const canopy = symmetric("0,-154 64,-130 88,-88! 70,-78 52,-86! 34,-76 16,-85! 0,-76");
  stage.piece(canopy, felt(INK.white, 28, { paint: gores }));
  stage.piece(ellipse(0, -156, 6.5), felt(INK.coral, 6));
});

const swimRing = prop((stage) => {
  // The hole sits 5 units above the ring's middle, which leaves 21 units of rim in front and 11
  // behind, as if seen from above.
  const ring = frameShape(ellipse(0, 0, 62, 25), ellipse(0, -5, 34, 9));
  stage.piece(ring, felt(INK.white, 14, { paint: wedges([INK.coral, INK.white], 0, -5, 45, 22) }));
});

function laneRope(stage: Diorama, y: number): void {
  steps(-4, 580, 17).forEach((x, index) => {
    // Floats 16 wide stand 17 apart, leaving a gap of 1, and bob by 2 units. Indexes 0 and 1 are
    // coral, 2 and 3 white, and so on.
    stage.piece(slab(x - 8, y - 6 + Math.sin(x / 40) * 2, 16, 12, 5), enamel(index % 4 < 2 ? INK.coral : INK.white, 6));
  });
}

function poolside(stage: Diorama): void {
  wall(stage, INK.blue, sky("day", 0, 170));
  sun(stage, [236, 58, 0.75]);
  cloud(stage, [276, 88]);
  cloud(stage, [394, 56, 0.8]);
  steps(0, 600, 46).forEach((x, index) => {
    stage.piece([ellipse(x, 148, 30, 32), ellipse(x + 20, 140, 20, 22)], fleece(index % 2 ? "#86bd6e" : "#98ca7e", 22));
  });
  tiles(stage, [-24, 156, 600, 206], "#fdeccc", { size: 34, bond: true });
  palm(stage, [512, 186]);
  parasol(stage, [104, 188, 0.95]);
  legs(stage, [356, 424], 176, 190, INK.wood);
  stage.piece(cord("344,168 412,168 430,160 452,128", 8), felt(INK.white, 10, { paint: stripes(INK.teal, 17) }));
  tiles(stage, [-24, 206, 600, 270], "#b2eeea", { size: 20 });
  // Covers the joint at y 206 between the deck and the pool's wall.
  molding(stage, 196, 16, INK.white);
}

/** Summer at the pool, in strips of felt water. */
export const swimming: Scene = {
  hour: "day",
  draw(stage, busy) {
    poolside(stage);
    DEPTHS.forEach((color, strip) => {
      wave(stage, 234 + strip * 44, color, strip * 0.45 + (busy ? 0.2 : 0), busy ? 12 : 6);
      // Things are drawn right after their strip so that the next one laps over them: the rope at
      // 254 comes before the strip at 278, the ball at 306 before the one at 322, the duck at 462
      // before the one at 454.
      if (strip === 0) laneRope(stage, 254);
      if (strip === 1) beachBall(stage, [busy ? 490 : 440, 306, 1.2]);
      if (strip === 4) duck(stage, [84, 462, 1.5]);
    });
    swimRing(stage, [404, 446]);
    if (busy) teddy(stage, [404, 452, 0.8]);
    tiles(stage, [-24, 506, 600, 600], "#fdeccc", { size: 44, bond: true });
    molding(stage, 498, 20, INK.white);
    for (const x of [486, 528])
      stage.put([x, 508], () => stage.piece(cord("0,-10 0,-64 4,-80 14,-82 18,-68 18,8", 5), chrome()));
    foldedTowels(stage, [100, 556], [INK.sun, INK.coral]);
  },
};
