/*
 * Choreographs washing, sleeping and exercise, mostly with the hands placed relative to the chest
 * or ears so that they follow the body. `body` and `shift` move the figure, `hands` takes its
 * places from the marks that result, and the props are drawn at those hands or marks. The waves
 * have whole counts, so they meet again where the loop wraps.
 */
import { oval } from "../../../../felt/window/needlework";
import { mirrored } from "../../../../rig/clips/authoring";
import { drawProp } from "../hand-props";
import { arc, between, bothHands, type Choreography, during, moved, posture, wave } from "./choreography";

/** Knees together, she hops from foot to foot until the door has shut. */
export const useRestroom: Choreography = {
  body: (time) => ({
    ...posture({ lean: 0.1 * wave(time, 9), tilt: 0.06 * wave(time, 9, 0.15), slump: 1.5 }),
    ...mirrored({ thigh: -0.22, shin: 0.6, foot: -0.38 }),
  }),
  // The absolute value gives two hops to each sway, with the highest point at either side.
  shift: (time) => [0.6 * wave(time, 9), 0.4 - 1.2 * Math.abs(wave(time, 9))],
  hands: ({ chest }) => bothHands((side) => moved(chest, 1.3 * side, 9)),
};

/** She lathers her hair, and sings. */
export const takeShower: Choreography = {
  body: (time) => posture({ lean: 0.07 * wave(time, 2), tilt: 0.09 * wave(time, 2, 0.12), nod: 0.6 * wave(time, 12) }),
  hands: ({ time, ears }) =>
    bothHands((side) =>
      moved(ears[side < 0 ? 0 : 1], side * (2.6 + 0.7 * wave(time, 12, 0.25)), -1.5 + 2 * side * wave(time, 12)),
    ),
  held(pen, { time, ears, tilt }, hands) {
    for (const [index, hand] of hands.entries()) {
      drawProp(
        pen,
        "lather",
        between(moved(ears[index]!, 0, -7), hand, 0.35),
        12 + wave(time, 6, index / 2),
        index === 0 ? -1.1 : 1.1,
      );
    }
    // The cap of foam sits 20 above the middle of the ears. It shifts sideways by 20 × `tilt`, so
    // a tilt of 0.1 moves it by 2 and it stays on the leaning head.
    drawProp(pen, "lather", moved(between(...ears, 0.5), 20 * tilt, -20), 22 + wave(time, 4), tilt);
  },
};

/** She holds on to the edge of the quilt. */
export const sleepInBed: Choreography = {
  // These are fixed places in the scene, since the quilt doesn't follow her chest. With no `body`,
  // the clip's own pose stays.
  hands: ({ time }) => [
    [47.6, 63],
    [48 + 0.3 * wave(time, 1), 54],
  ],
};

/**
 * The weights are fully up from 0.47 to 0.69. The press starts at 0.3, while she is still rising
 * from the squat.
 */
const pressing = (time: number) => during(time, 0.3, 0.86, 0.17);
const squatting = (time: number) => during(time, 0.02, 0.38, 0.15) + 0.3 * arc(time, 0.8, 0.98);

/** She squats, then lifts the weights, which tremble at the top. */
export const workout: Choreography = {
  forPhotos: "carried",
  body: (time) =>
    posture({
      squat: squatting(time),
      slump: 2 * squatting(time) - 1.5 * pressing(time),
      tilt: 0.015 * pressing(time) * wave(time, 18),
    }),
  hands: ({ time, chest }) =>
    bothHands((side) => {
      // The tremble belongs to the raised place, so it fades out with `pressing` as the weights
      // come down.
      const up = moved(chest, side * (15.5 + 0.25 * wave(time, 18)), -8.5);
      return between(moved(chest, 11 * side, 2), up, pressing(time));
    }),
  held(pen, { time }, hands) {
    for (const [index, hand] of hands.entries())
      drawProp(pen, "dumbbell", hand, 12.5, (index === 0 ? -0.4 : 0.4) * pressing(time));
  },
};

/** In a ring, with her head well above the water, she paddles and kicks up spray. */
export const swim: Choreography = {
  isSeated: true,
  body: (time) => ({
    root: -0.55 + 0.05 * wave(time, 4),
    spineLow: 0.15,
    neck: 0.3 + 0.06 * wave(time, 2),
    thighL: -0.8 + 0.25 * wave(time, 8),
    shinL: -0.3 + 0.3 * wave(time, 8, 0.2),
    thighR: -0.8 - 0.25 * wave(time, 8),
    shinR: -0.3 - 0.3 * wave(time, 8, 0.2),
  }),
  shift: (time) => [3 * wave(time, 1), 0.8 * wave(time, 4, 0.1)],
  hands: ({ time, chest }) =>
    bothHands((side) =>
      moved(chest, 12.5 * side + 2.5 * wave(time, 4, side / 4 - 0.25), 3 - 4.5 * wave(time, 4, side / 4)),
    ),
  held(pen, { time, chest }) {
    pen.fill(oval(chest[0] + 1.5, chest[1] + 10.5, 17 + wave(time, 4), 3), { color: "#ffffff", alpha: 0.4 });
    drawProp(pen, "swimRing", moved(chest, 1.5, 6), 27, -0.08 + 0.05 * wave(time, 4, 0.15));
  },
  over(pen, { time, chest }) {
    for (const side of [-1, 1]) {
      // The spray's age, from the moment at which that hand strikes the water.
      const age = (4 * time - side / 4 + 0.35) % 1;
      for (const spread of [-0.4, 0.5, 1.3]) {
        // A larger `spread` flies further out but lower: 1.3 peaks at 5.4 and −0.4 at 8.8. From
        // age 0.9 on the arc is 0, and so is the drop's alpha.
        const place = moved(chest, side * (15 + 6 * spread * age), 8 - (8 - 2 * spread) * arc(age, 0, 0.9));
        pen.applique("drop", place, 1.3, { color: "#e6fbff", alpha: 3 * arc(age, 0, 0.9) });
      }
    }
  },
};
