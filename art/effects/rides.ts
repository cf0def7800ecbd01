/*
 * Draws what carries the doll: a bouncing chair on springs, a toy car and a bunch of balloons.
 * Chair and car stand on the shared floor line, while the balloons' strings run to a point that
 * moves with the body. Each effect works out its whole picture from the frame alone and paints
 * from back to front.
 */
import { lerp, TAU } from "../../src/shell/numbers";
import { bow, button } from "../felt/notions";
import { cord, cycle, outline, piping, points, slab, steps, symmetric } from "../felt/outlines";
import { channels, wedges } from "../felt/patterns";
import { bothSides, type Vec } from "../felt/points";
import { ellipse, pillow } from "../felt/shapes";
import { brass, chrome, enamel, felt, fleece, INK, sewn, yarn } from "../world/kit/cloth";
import { type Diorama, prop } from "../world/kit/diorama";
import { cloud } from "../world/kit/outdoors";
import { balloon } from "../world/kit/toys";
import { smoke, sparkles } from "./bursts";
import type { Effect } from "./effect";

const FLOOR = 684;

function spring(stage: Diorama, x: number, top: number): void {
  // Three turns with sixteen points each. The foot stays 12 above the floor while the top follows
  // the seat, so a seat at 606 squeezes the coil to 46 high and one at 572 stretches it to 80.
  const coil = steps(0, 3, 1 / 16).map(
    (turn): Vec => [x + Math.sin(turn * TAU) * 24, lerp(top, FLOOR - 12, turn / 3) + Math.cos(turn * TAU) * 5],
  );
  stage.piece(ellipse(x, FLOOR - 4, 36, 9), felt(INK.teal));
  // A piece spans eight steps, half a turn, and its ninth point is also the first of the next
  // piece, so that no gap shows between them.
  for (const start of steps(0, 40, 8)) stage.piece(piping(coil.slice(start, start + 9), 5), brass());
}

export const springChair: Effect = (stage, frame) => {
  const seat = frame.pick("590 576 576 590 606 602 574 572 582 580");
  const size = frame.presence;
  // Moving to the floor, scaling and moving back makes the chair grow out of the floor below its
  // middle, while the code inside still uses stage coordinates.
  stage.put([300, FLOOR, size], () =>
    stage.put([-300, -FLOOR], () => {
      for (const x of [186, 414]) spring(stage, x, seat + 20);
      stage.put([300, seat], () => {
        const back = felt(INK.coral, 36, { bump: channels(-150, 150, 50), bumpDepth: 8 });
        sewn(stage, symmetric("0,-224 104,-206 152,-140 146,0! 0,0"), back, INK.thread, 10);
        sewn(stage, pillow(0, 4, 166, 32, 3.4), felt("#fa9a88", 24));
        bothSides((side) => {
          stage.piece(pillow(side * 150, -36, 32, 46, 2.6), felt(INK.sun, 24));
          button(stage, side * 150, -46, 9, INK.coral, INK.thread);
        });
      });
    }),
  );
  for (const x of [130, 470]) sparkles(stage, [x, 400, 0.55], frame.age(4, 9));
};

const wheel = prop((stage) => {
  stage.piece(ellipse(0, 0, 42), fleece("#585068", 18));
  stage.piece(ellipse(0, 0, 25), felt(INK.white, 10, { paint: wedges([INK.sun, INK.white], 0, 0, 60) }));
  button(stage, 0, 0, 10, INK.coral, INK.thread);
});

/** Faces right, on the floor at its origin. */
const rideOnCar = prop((stage, wheelTurn: number) => {
  stage.piece(cord("-150,-110 -164,-250", 3), felt(INK.white, 3));
  stage.piece(outline("-164,-250! -114,-236! -160,-212!"), felt(INK.sun, 6));
  sewn(stage, slab(-126, -206, 64, 120, 28), felt(INK.cream, 20), INK.coral);
  stage.piece(outline("92,-120! 82,-196 104,-192 138,-120!"), enamel("#c4ecf8", 10));
  stage.piece(cord("92,-120 82,-196", 5), chrome());
  const body = outline("-172,-40 -172,-104 -130,-136 -70,-122 -30,-100 40,-102 84,-134 146,-124 178,-84 172,-40 0,-30");
  sewn(stage, body, felt("#f46458", 34), INK.thread, 9);
  stage.piece(ellipse(166, -94, 13, 18), enamel("#ffe890", 12));
  // The wheels come after the body and lie over it. Their centres are 42 above the origin, as much
  // as their radius, so they just touch the floor. They are not mirrored, or they would turn
  // against each other.
  for (const side of [-1, 1]) {
    stage.piece(cord(`${side * 156},-42 ${side * 180},-44`, 9), chrome());
    wheel(stage, [side * 108, -42, 1, wheelTurn]);
  }
});

export const plushCar: Effect = (stage, frame) => {
  const [x] = frame.onBody(306, 0);
  for (const first of [4, 6]) smoke(stage, [158 + first * 2, 620 - first * 3, 0.42], frame.age(first, first + 3));
  // Every odd frame lifts the car by 3, which makes it jolt, and the wheels turn 25 further with
  // each frame.
  rideOnCar(stage, [x, FLOOR - (frame.index % 2) * 3, frame.pick("0.55 0.9 1 1 1 1 1 1 1 1")], frame.index * 25);
};

export const balloonFly: Effect = (stage, frame) => {
  const hand = frame.onBody(388, 520);
  const rise = frame.pick("470 400 340 300 270 240 210 184 166 150");
  const size = frame.pick("0.45 0.8 1.1 1.25 1.3 1.3 1.3 1.3 1.3 1.3");
  // The bunch grows around its own point 0,20, which stays at 460,`rise`. In frame 0 the first
  // knot is at 444.7,461.
  const bunch = points("-34,0 40,6 2,46").map(([x, y]): Vec => [460 + x * size, rise + (y - 20) * size]);
  // Strings go first so that the balloons cover their upper ends. The middle point is 0.3 of the
  // way across but 0.6 of the way down, so the string hangs in a curve.
  for (const knot of bunch)
    yarn(stage, [knot, [lerp(knot[0], hand[0], 0.3), lerp(knot[1], hand[1], 0.6)], hand], "#e8c8a0", 2.6);
  bunch.forEach((knot, index) => {
    // The offset by index keeps the balloons from swinging in step.
    const sway = Math.sin(frame.index + index * 2) * 5;
    balloon(stage, [...knot, size, (knot[0] - 460) / 5 + sway], cycle([INK.sun, INK.blue, "#f4586c"], index));
  });
  bow(stage, ...hand, 16 * size, INK.coral);
  // From frame 6 to 9 the cloud sinks from 416 to 524, which makes the doll seem to climb.
  if (frame.index > 5) cloud(stage, [120, 200 + frame.index * 36, 1.7]);
};
