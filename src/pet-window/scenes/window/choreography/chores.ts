import { isolated, type Knot } from "../../../../felt/window/needlework";
import { lerp } from "../../../../shell/numbers";
import { drawProp } from "../hand-props";
import { arc, between, bothHands, type Choreography, during, moved, posture, wave } from "./choreography";

const FLOOR_Y = 81;

const stroke = (time: number, delay = 0) => wave(time, 2, delay);

const mopHead = (time: number): Knot => [53 + 9 * stroke(time, 0.06), FLOOR_Y + 1.2 * wave(time, 4, 0.3)];

/** Her whole body pushes the mop out and draws it back. */
export const cleanRoom: Choreography = {
  forPhotos: "carried",
  body: (time) =>
    posture({ lean: 0.12 + 0.16 * stroke(time), tilt: 0.07 * stroke(time, 0.15), squat: 0.3 + 0.25 * stroke(time) }),
  hands({ time, chest }) {
    const top = moved(chest, 1 + 1.5 * stroke(time), 3.6);
    return [top, between(top, mopHead(time), 0.3)];
  },
  held(pen, { time }, [top]) {
    const head = mopHead(time);
    pen.line([moved(head, -7, 3), moved(head, 7, 3)], { color: "#ffffff", width: 2.6, alpha: 0.3 });
    pen.line([between(top, head, -0.16), head], { color: "#8a5632", width: 1.7 });
    pen.line([between(top, head, -0.16), head], { color: "#dca878", width: 1.15 });
    // The strands drag behind.
    drawProp(pen, "mop", moved(head, 0, 0.6), 17, 0.3 * stroke(time, -0.2) - 0.1);
    for (const side of [-1, 1]) {
      const age = (2 * time + (side > 0 ? 0.7 : 0.2)) % 1;
      pen.applique("bubble", [53 + side * (12 + 4 * age), FLOOR_Y - 12 * age], 2.1 - age, {
        color: "#bfe8f8",
        alpha: 1.5 * arc(age, 0, 1),
      });
    }
  },
};

/** The shirt goes up slowly and down with a snap, twice. */
const shaking = (time: number) =>
  during(time, 0.04, 0.22, 0.09) -
  0.5 * arc(time, 0.19, 0.28) +
  during(time, 0.26, 0.42, 0.08) -
  0.5 * arc(time, 0.39, 0.5);

const hugging = (time: number) => during(time, 0.68, 0.98, 0.08);

/** She shakes a shirt out, holds it up to look at it, and buries her face in it. */
export const doLaundry: Choreography = {
  body: (time) =>
    posture({
      squat: 0.25 - 0.3 * shaking(time),
      nod: 2 * hugging(time) - 1.5 * shaking(time),
      lean: 0.1 * hugging(time) * wave(time, 5),
      tilt: 0.13 * during(time, 0.48, 0.7),
    }),
  hands: ({ time, chest, mouth }) =>
    bothHands((side) =>
      between(moved(chest, 9.5 * side, 2.4 - 5.5 * shaking(time)), moved(mouth, 5.6 * side, 2.6), hugging(time)),
    ),
  held(pen, { time }, [left, right]) {
    const [x, y] = between(left, right, 0.5);
    // The hem flies up as the hands come down.
    const length = lerp(1 + 0.3 * (shaking(time) - shaking(time - 0.03)), 0.72, hugging(time));
    isolated(pen.context, () => {
      pen.context.transform(lerp(1, 0.72, hugging(time)), 0, 0.08 * wave(time, 6), length, x, y - 1);
      drawProp(pen, "shirt", [0, 8], 24);
    });
  },
};
