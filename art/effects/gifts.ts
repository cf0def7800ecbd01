/*
 * Draws the presents that are handed over, and a meal of burger and cola. A present is only a
 * drawing around its own middle: `gift` wraps it into an effect that carries it along the shared
 * delivery path with sparkles behind. The drawing gets the same frame, so it can open, light up or
 * flicker as it travels. The meal has two props on separate paths and so goes without that
 * wrapper. Pieces are laid from back to front throughout.
 */
import { bow, star } from "../felt/notions";
import { cord, outline, points, slab, steps, symmetric } from "../felt/outlines";
import { bands, dots, fillPolygon } from "../felt/patterns";
import { ellipse, flower } from "../felt/shapes";
import { brass, enamel, felt, INK, patch, sewn, wool } from "../world/kit/cloth";
import { type Diorama, prop } from "../world/kit/diorama";
import { heart, parcelBox, parcelLid } from "../world/kit/keepsakes";
import { leaf } from "../world/kit/plants";
import { fruit, plate } from "../world/kit/tableware";
import { duck } from "../world/kit/toys";
import { scalloped } from "../world/kit/windows";
import { confetti, risingHearts, sparkles } from "./bursts";
import type { Effect, Frame } from "./effect";

/** A present sails in from above, lands beside the raised hand at frame 4, bounces, and is put away. */
const DELIVERY = `
  470,276,0.4,30 452,310,0.7,22 436,350,0.9,12 426,392,1,4 424,412,1.08,-4
  424,396,1.12,3 424,406,1.05,-2 424,408,1,0 420,410,0.9,0 400,424,0.45,0`;

/** `draw` works around the present's middle, within 60 of it. */
function gift(draw: (stage: Diorama, frame: Frame) => void, raise = 0): Effect {
  // `raise` lifts the present and its sparkles together, for a drawing that hangs low around its
  // origin.
  return (stage, frame) =>
    stage.put([0, -raise], () => {
      // The sparkles stay at one spot near the landing place instead of following the present, and
      // live from frame 3, at age 0.08, to frame 8, at 0.92.
      sparkles(stage, [420, 390, 0.82], frame.age(3, 8));
      stage.put(frame.spot(DELIVERY), () => draw(stage, frame));
    });
}

export const roseGift = gift((stage, frame) => {
  stage.piece(cord("0,-20 3,20 -4,62", 3.6), felt("#5c9458", 4));
  leaf(stage, [2, 26, 1.2, 62], 1);
  leaf(stage, [2, 18, 1.1, -66], 0);
  bow(stage, 0, 38, 17, INK.white);
  // The bloom opens by growing from 0.8 to 1.15, which it reaches at frame 5, while stem and
  // leaves keep their size.
  stage.put([0, -32, frame.pick("0.8 0.8 0.85 0.95 1.05 1.15 1.15 1.15 1.15 1.15")], () => {
    ["#d42c48", "#e8445c", "#f4647c"].forEach((color, ring) => {
      for (const angle of steps(0, 288, 72)) {
        // The rings shrink to 1, 0.7 and 0.4. Each is turned by 36 degrees, half the gap between
        // petals, so its petals lie over the gaps of the ring below.
        stage.put([0, 0, 1 - ring * 0.3, angle + ring * 36], () =>
          stage.piece(ellipse(0, -19, 19, 14), felt(color, 9)),
        );
      }
    });
    stage.piece(ellipse(0, 0, 6), felt("#d42c48", 5));
  });
});

export const giftBox = gift((stage, frame) => {
  // One number drives both lid and heart. At 0 the lid rests on the box and the heart has no size;
  // at frame 6 it is 64, so the lid is 70 higher, 19 to the left and tilted by 22 degrees, and the
  // heart is 1.28 times its size. The heart is drawn before the box, so it seems to come from
  // inside.
  const opening = frame.pick("0 0 0 0 8 44 64 66 60 40");
  heart(stage, [0, -4 - opening * 0.62, opening / 50], "#f4586c");
  parcelBox(stage, [0, 56, 1.6], INK.teal, INK.sun, dots(INK.white, 11, 1.8));
  parcelLid(stage, [-opening * 0.3, -16 - opening * 1.1, 1.6, -opening * 0.35], INK.teal, INK.sun);
  confetti(stage, [0, -40, 0.8], frame.age(5, 9));
});

export const lipstickGift = gift((stage, frame) => {
  // Counts down to 0, and less twist means a longer stick: its highest point goes from -48 at
  // frame 0 to -62 at frame 4. The foot stays at 0, where the brass collar drawn after it hides
  // the end.
  const twist = frame.pick("14 14 10 4 0 0 0 0 0 0");
  stage.put([-8, 0, 1, -12], () => {
    stage.piece(
      outline(`-13,0! -13,${twist - 40} -8,${twist - 50} 11,${twist - 62} 13,${twist - 54} 13,0!`),
      enamel("#e8385c", 12),
    );
    stage.piece(slab(-17, -16, 34, 30, 3), brass(12));
    sewn(stage, slab(-22, 10, 44, 48, 7), felt(INK.pink, 14), INK.thread, 5);
    heart(stage, [0, 34, 0.45], INK.white, INK.pink);
  });
  // Drawn outside the tilted group, so the hearts don't share the lipstick's slant of 12 degrees.
  risingHearts(stage, [-30, -30, 0.7], frame.age(4, 9));
}, 16);

export const consoleGift = gift((stage, frame) => {
  sewn(stage, slab(-72, -40, 144, 80, 28, 1), felt(INK.lilac, 18));
  stage.piece(slab(-33, -28, 66, 56, 8), felt(INK.navy, 4));
  // The screen lights up at frame 4, together with the duck, so that the one frame shown under
  // reduced motion has the game running.
  stage.piece(slab(-28, -23, 56, 46, 5), patch(frame.index < 4 ? "#5c6c9c" : "#b8f0dc"));
  // The duck hops by 4: its y is 18 on even frames and 14 on odd ones.
  if (frame.index >= 4) duck(stage, [0, 18 - (frame.index % 2) * 4, 0.85]);
  stage.piece([slab(-56, -12, 8, 24, 2), slab(-64, -4, 24, 8, 2)], felt(INK.white, 3));
  stage.piece(ellipse(56, -7, 6.5), enamel(INK.coral, 6));
  stage.piece(ellipse(45, 8, 6.5), enamel(INK.sun, 6));
});

export const cakeGift = gift((stage, frame) => {
  plate(stage, [0, 50, 2], "#bfe4f2");
  stage.piece(slab(-54, -12, 108, 62, 12, 1), felt("#f8cc8c", 18, { paint: bands("#f8849c", [22], 9) }));
  scalloped(stage, [-56, -16, 56, 14], 6, INK.white);
  stage.piece(ellipse(0, -15, 56, 12), felt(INK.white, 7));
  stage.piece(slab(-5, -54, 10, 38, 3), felt(INK.white, 4, { paint: bands(INK.blue, [-50, -40, -30], 5) }));
  for (const [x, y] of points("-38,-12 38,-12 -16,-5 16,-5")) fruit(stage, [x, y, 0.72], "#ec4858");
  // The flame swings about its own foot at -55, just above the candle's top at -54, by 10 degrees
  // on odd frames and -8 on even ones.
  stage.put([0, -55, 1, frame.index % 2 ? 10 : -8], () =>
    stage.piece(symmetric("0,-26! 8,-8 0,1"), felt("#ffb030", 7)),
  );
});

/**
 * Stacked from the bottom bun up, so each layer overlaps the one beneath.
 */
const burger = prop((stage) => {
  stage.piece(slab(-46, 18, 92, 22, 11), felt("#eaa858", 11));
  stage.piece(slab(-49, 5, 98, 18, 9), wool("#8c5038", 9));
  stage.piece(outline("-46,2! 46,2! 30,10 16,21! -2,10 -30,14!"), felt("#ffd040", 4));
  stage.piece(slab(-45, -5, 90, 10, 5), felt(INK.red, 5));
  stage.piece(cord("-50,-6 -36,-2 -22,-9 -8,-2 8,-9 22,-2 36,-9 50,-4", 5), felt("#84c45c", 5));
  stage.piece(symmetric("0,-48 32,-40 48,-14 0,-9"), felt("#f0ac5c", 22));
  // The seed's own x doubles as its turn, so that no two of them lie at the same slant.
  for (const [x, y] of points("-24,-28 -8,-37 10,-27 24,-33 -4,-21"))
    stage.piece(ellipse(x, y, 3.4, 2, x), patch(INK.white));
});

/**
 * The straw goes first: it starts at -40, behind the lid, which spans -44 to -31 and hides its
 * end.
 */
const cola = prop((stage) => {
  stage.piece(
    cord("0,-40 -2,-66 -8,-74 -26,-78", 4),
    felt(INK.white, 4, { paint: bands(INK.blue, [-72, -60, -48], 6) }),
  );
  stage.piece(symmetric("30,-36! 22,42 0,45"), felt(INK.red, 18));
  stage.piece(slab(-34, -44, 68, 13, 6), felt(INK.white, 6));
  star(stage, 0, 4, 16, INK.white);
});

export const burgerCola: Effect = (stage, frame) => {
  const sip = `
    470,360,0.4,20 462,400,0.7,12 458,440,0.9,4 456,454,1 456,456,1
    450,452,1,-4 430,452,1,-12 400,456,1,-18 400,456,0.9,-22 410,460,0.4,-10`;
  // Comes before the burger, which therefore passes in front of the cup.
  cola(stage, frame.spot(sip));
  // The two dashes at the end give a scale of 0, so the burger is gone in frames 8 and 9 while the
  // cola is put away.
  const track = `
    420,330,0.4,-30 390,380,0.7,-20 360,430,0.9,-10 342,458,1 336,462,1.05
    332,460,1,-6 332,460,1,4 330,460,0.9 - -`;
  stage.put(frame.spot(track), () => {
    burger(stage, [0, 0]);
    // The count is a running total, so earlier bites stay: one at frame 5, two at frame 6, all
    // four at frame 7.
    const bites = points("-44,-34 -30,6 0,-30 12,16").slice(0, frame.pick("0 0 0 0 0 1 2 4 0 0"));
    stage.draw((context) => {
      // Bites are cut by erasing what is already drawn, so the burger has to come first. The fill
      // color doesn't matter, only that it is opaque.
      context.globalCompositeOperation = "destination-out";
      for (const [x, y] of bites) fillPolygon(context, flower(x - 10, y, 7, 13, 20), "#000000");
    });
  });
  // Drawn last, so that no bite can cut into the sparkles.
  sparkles(stage, [440, 350, 0.55], frame.age(4, 9));
};
