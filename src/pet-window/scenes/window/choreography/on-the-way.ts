import type { Knot } from "../../../../felt/window/needlework";
import { TAU } from "../../../../shell/numbers";
import { roundedBox } from "../../../pictures/window/felt-shapes";
import { drawProp } from "../hand-props";
import { between, bothHands, type Choreography, during, moved, posture, wave } from "./choreography";

/** She leans to the porthole and waves at the clouds, then spreads her arms and flies along. */
export const flyAirplane: Choreography = {
  isSeated: true,
  tableEdge: 60,
  body(time) {
    const [looking, flying] = [during(time, 0.04, 0.46), during(time, 0.54, 0.92)];
    return posture({
      lean: -0.24 * looking + 0.2 * flying * wave(time, 5),
      tilt: -0.1 * looking,
      slump: 0.4 * wave(time, 9),
    });
  },
  hands({ time, chest }) {
    const flying = during(time, 0.54, 0.92);
    const [left, right] = bothHands((side) =>
      between([61 + 4.6 * side, 60.6], moved(chest, 14 * side, side * 2.6 * wave(time, 5)), flying),
    );
    return [between(left, [47.6 + 1.2 * wave(time, 12), 49], during(time, 0.08, 0.44)), right];
  },
};

const sipping = (time: number) => during(time, 0.46, 0.78, 0.09);

/** The rails knock twice, and are quiet for a while. */
const jolt = (time: number) => Math.max(0, wave(time, 12)) * Math.max(0, Math.sign(wave(time, 3, -0.05)));

/** She watches the land go by, and drinks her tea between two jolts. */
export const rideTrain: Choreography = {
  isSeated: true,
  tableEdge: 53,
  body: (time) =>
    posture({
      lean: 0.04 * wave(time, 3) - 0.14 * during(time, 0.02, 0.42),
      tilt: -0.1 * sipping(time),
      slump: -0.9 * jolt(time),
    }),
  hands: ({ time, chest, mouth }) => [
    [55, 54.5],
    between(moved(chest, 7.5, 4.5), moved(mouth, 4.2, 2.4), sipping(time)),
  ],
  held(pen, { time }, [, right]) {
    const cup = moved(right, -3.2, -0.6);
    pen.steam(moved(cup, 0, -2.6), 5, TAU * 3 * time, 0.7 * (1 - sipping(time)));
    drawProp(pen, "teacup", cup, 8.5, -0.35 * sipping(time));
  },
};

const WHEEL: Knot = [37, 54.4];
const WHEEL_RADIUS = 7.6;

/** The steering wheel's angle through a bend to the left and one to the right. */
const steering = (time: number) => 0.5 * (during(time, 0.52, 0.9, 0.12) - during(time, 0.06, 0.44, 0.12));

export const driveCar: Choreography = {
  isSeated: true,
  forPhotos: "still",
  body: (time) => posture({ lean: 0.22 * steering(time), tilt: 0.12 * steering(time), slump: 0.4 * wave(time, 11) }),
  hands: ({ time }) =>
    bothHands((side) => {
      const angle = 0.85 * side + steering(time);
      return moved(WHEEL, WHEEL_RADIUS * Math.sin(angle), -WHEEL_RADIUS * Math.cos(angle));
    }),
  held: (pen, { time }) =>
    pen.through(roundedBox(0, 0, 100, 55.3, 0), () =>
      drawProp(pen, "wheel", WHEEL, 2.3 * WHEEL_RADIUS, steering(time)),
    ),
};

/** She marches along with a bag in each hand, and the bags swing after her. */
export const shopAtMall: Choreography = {
  forPhotos: "carried",
  body(time) {
    const step = wave(time, 2);
    const leg = (lift: number) => [0, 0, -4.5 * Math.max(0, lift)] as const;
    return { ...posture({ lean: 0.09 * step, tilt: 0.09 * wave(time, 2, 0.12) }), shinL: leg(step), shinR: leg(-step) };
  },
  shift: (time) => [2 * wave(time, 1), -0.7 * Math.abs(wave(time, 2))],
  hands: ({ time, chest }) => bothHands((side) => moved(chest, 11.5 * side, 3.4 + 2 * side * wave(time, 2, 0.08))),
  held(pen, { time }, hands) {
    for (const [index, hand] of hands.entries()) {
      const angle = 0.24 * wave(time, 2, 0.25) + (index === 0 ? 0.12 : -0.12);
      const [x, y] = [-5.6 * Math.sin(angle), 5.6 * Math.cos(angle)];
      drawProp(pen, index === 0 ? "tealBag" : "pinkBag", moved(hand, x, y), 13, angle);
    }
  },
};
