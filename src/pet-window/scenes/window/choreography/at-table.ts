/*
 * Choreographs the activities in which she sits behind a table or blanket, whose upper edge is
 * `tableEdge`. Each one derives everything from `time` and the body's marks and keeps no state, so
 * any frame can be drawn by itself. `body` bends her, `hands` then places the palms by the
 * resulting marks, and `held` and `over` draw the props. Where a hand and a prop must move
 * together, both read the place from one helper, such as `bookOf` or `panOf`. Movements must have
 * the same value at times 0 and 1, or the loop jumps.
 */
import { CREAM, type Knot, polygon, sampled, smooth } from "../../../../felt/window/needlework";
import { clamp01, smoothstep, TAU } from "../../../../shell/numbers";
import { drawProp } from "../hand-props";
import { arc, between, bothHands, type Choreography, during, moved, posture, wave } from "./choreography";

/**
 * Where the receiver's cord ends.
 */
const TELEPHONE: Knot = [60.5, 53];

/** She talks with her free hand, then listens and doodles, then laughs. */
export const phoneCall: Choreography = {
  isSeated: true,
  tableEdge: 49,
  forPhotos: "still",
  body(time) {
    const laugh = during(time, 0.76, 0.98);
    // Adding 1 to the wave keeps each factor at 0 or more, so listening only dips the head, by up
    // to 2.4, and laughing only lifts it, by up to 2.
    const nod = 1.2 * during(time, 0.46, 0.74) * (1 + wave(time, 7)) - laugh * (1 + wave(time, 18));
    return posture({ tilt: -0.13 + 0.04 * wave(time, 2) + 0.12 * laugh, lean: 0.06 * laugh, nod });
  },
  hands({ time, chest, ears }) {
    const explaining = moved(chest, 13 + 1.2 * wave(time, 5), 1 + 1.8 * wave(time, 5, 0.2));
    const doodling: Knot = [40 + 1.3 * wave(time, 9), 51 + 0.5 * wave(time, 9, 0.25)];
    // `during` is 0 at time 0, so the loop begins and ends with the doodling hand. She explains
    // fully from 0.06 to 0.38.
    return [moved(ears[0], -2.2, 3.4), between(doodling, explaining, during(time, 0, 0.44))];
  },
  held(pen, { time, ears, tilt }, [, right]) {
    const end = moved(ears[0], 3.4 - 8 * tilt, 10);
    // The cord winds 18 times, with six to seven samples to a turn; far fewer would make the coils
    // angular. The sag is 0 at both ends and greatest in the middle, 26 × 0.5 × 0.5 = 6.5.
    const coil = sampled(120, (along) => {
      const [turn, sag] = [along * 18 * TAU, 26 * along * (1 - along)];
      return moved(between(end, TELEPHONE, along), 0.7 * Math.cos(turn), sag + 0.9 * Math.sin(turn));
    });
    pen.line(coil, { color: "#b8403c", width: 0.55 });
    drawProp(pen, "receiver", moved(ears[0], -0.2, 2.6), 19, tilt - 1.85);
    // The pencil appears when the hand is already most of the way down to its doodle. At time 0,
    // which a still photo uses, there is none.
    if (time > 0.42) drawProp(pen, "pencil", moved(right, -0.3, -0.4), 9, 2);
  },
};

const BOWL: Knot = [49.5, 52];

/** The height of the noodles on their way from the bowl to the mouth. */
const lifted = (time: number) => during(time, 0.2, 0.72, 0.14);

/**
 * Stirs in the bowl while `lifted` is 0 and waits just beside the mouth while it is 1, from 0.34
 * to 0.58. `hands` and `held` both use it, so the sticks stay in her grip.
 */
const chopstickTips = (time: number, mouth: Knot) =>
  between(moved(BOWL, 1.4 * wave(time, 6), -0.4), moved(mouth, 0.6, 0.8), lifted(time));

/** She fishes for noodles, lifts them, slurps them up and chews. */
export const eatMeal: Choreography = {
  isSeated: true,
  tableEdge: 46,
  body(time) {
    const chewing = during(time, 0.62, 1);
    const nod = 2 * during(time, 0.28, 0.56) - 1.5 * arc(time, 0.54, 0.66) + 0.6 * chewing * wave(time, 12);
    return posture({ nod, tilt: 0.1 * chewing * wave(time, 3), slump: 1.5 * during(time, 0, 0.3) });
  },
  // The right hand is 2.6 above the tips at the bowl and 2.4 below them at the mouth, which turns
  // the chopsticks over as they rise.
  hands: ({ time, mouth }) => [moved(BOWL, -9.5, 0), moved(chopstickTips(time, mouth), 7.5, -2.6 + 5 * lifted(time))],
  held(pen, { time, mouth }, [, right]) {
    const tips = chopstickTips(time, mouth);
    // From 0.4 the strands hang from the mouth. The tips are within one hundredth of it by then,
    // so the change hardly shows.
    const top = time < 0.4 ? tips : mouth;
    // The share of the noodles not yet eaten, not a side. They span from `top` to the bowl until
    // 0.4 and then shrink: at 0.5 the share is 0.5, and they end halfway down.
    const left = time < 0.2 ? 0 : 1 - smoothstep(0.4, 0.6, time);
    for (const strand of left > 0.02 ? [-1, 0, 1] : []) {
      const end = between(top, moved(BOWL, 1.6 * strand, 0), left);
      const noodle = sampled(12, (along) =>
        moved(between(top, end, along), 0.6 * strand + along * 0.7 * wave(time, 14, along * 1.5 + strand / 4), 0),
      );
      // The wider dark stroke goes first, so that it shows as an outline on both sides of the
      // light one.
      pen.line(noodle, { color: "#c98a3c", width: 1.05 });
      pen.line(noodle, { color: "#ffe8a0", width: 0.7 });
    }
    for (const gap of [-0.7, 0.7]) {
      // A share of 1.6 carries each stick past the hand by 60% of its distance from the tips. The
      // pair is 0.7 apart at the tips and 1.96 at the far end.
      pen.line([moved(tips, -0.8, gap / 2), moved(between(tips, right, 1.6), 0, 1.4 * gap)], {
        color: "#8c2c24",
        width: 0.8,
      });
    }
  },
};

/** She types in bursts, stops to think, and strikes the last key with a flourish. */
export const deskWork: Choreography = {
  isSeated: true,
  tableEdge: 45,
  body(time) {
    const typing = during(time, 0, 0.6, 0.04);
    const nod = 1 + 0.5 * typing * wave(time, 14) - 2.5 * during(time, 0.62, 0.84) + 2 * arc(time, 0.82, 0.92);
    return posture({ lean: -0.1 * typing, tilt: -0.07 * typing + 0.08 * during(time, 0.62, 0.84), nod });
  },
  hands({ time, chest }) {
    const typing = during(time, 0, 0.6, 0.04);
    // `Math.max` lets only one hand rise at a time: the right on the wave's positive half, the
    // left on its negative half. Without typing both rest at 51.6.
    const [left, right] = bothHands((side) => [
      70.5 + 5 * side + 1.2 * typing * wave(time, 3, side / 5),
      51.6 - 2.4 * typing * Math.max(0, side * wave(time, 12)),
    ]);
    // Written out instead of using `during`, because the hand rises slowly, over 0.14, and strikes
    // within 0.04.
    const raised = smoothstep(0.62, 0.76, time) - smoothstep(0.8, 0.84, time);
    return [left, between(right, moved(chest, 13, -6), raised)];
  },
  over(pen, { time }, [, right]) {
    // Starts just before the hand lands at 0.84 and peaks at 0.9.
    pen.sparkle(moved(right, 3, -1.5), 3 * arc(time, 0.83, 0.97), 1);
  },
};

const PAGE_TURN = [0.72, 0.9] as const;

/**
 * The book rises by 1.4 at the exciting part and is back by 0.68, before the page starts to turn
 * at 0.72.
 */
const bookOf = (time: number, chest: Knot) => moved(chest, 0, 3.6 - 1.4 * during(time, 0.46, 0.68));

/** Her head follows the lines; at the exciting part she draws the book closer, and then turns the page. */
export const readBook: Choreography = {
  isSeated: true,
  tableEdge: 51,
  forPhotos: "still",
  // 4.4 waves don't close by themselves. `during` holds them at 0 outside 0 to 0.46, so the head
  // is still where the loop wraps.
  body: (time) =>
    posture({ tilt: -0.07 * wave(time, 4.4) * during(time, 0, 0.46, 0.03), nod: 1.5 - 3 * during(time, 0.46, 0.68) }),
  hands({ time, chest }) {
    const [left, right] = bothHands((side) => moved(bookOf(time, chest), 9.6 * side, 1));
    return [between(left, moved(left, 2, -6), during(time, 0.66, 0.84)), right];
  },
  held(pen, { time, chest }) {
    const book = bookOf(time, chest);
    const turned = smoothstep(...PAGE_TURN, time);
    if (turned > 0 && turned < 1) {
      // The free edge travels a half circle from −9 to 9. Halfway it is above the spine with a
      // lift of 5, so the page stands upright.
      const [edge, lift] = [-9 * Math.cos(Math.PI * turned), 5 * Math.sin(Math.PI * turned)];
      const top = smooth(
        moved(book, 0, -3.6),
        moved(book, 0.4 * edge, -5.6 - 0.7 * lift),
        moved(book, edge, -5.8 - lift),
      );
      pen.fill(polygon([...top, moved(book, edge, 0), book]), { color: CREAM });
      pen.line(top, { color: "#d9bfa6", width: 0.3 });
    }
    drawProp(pen, "book", book, 21);
  },
};

const PAN: Knot = [60, 51.5];
const TOSS = [0.44, 0.74] as const;

/** The pan dips, jerks up, and dips again under the weight of the caught pancake. */
const panLift = (time: number) => 4.5 * arc(time, 0.4, 0.56) - 1.2 * arc(time, 0.3, 0.42) - 1.4 * arc(time, 0.73, 0.84);

/**
 * `panLift` counts upwards while y grows downwards, hence the minus sign.
 */
const panOf = (time: number) => moved(PAN, 1.1 * during(time, 0, 0.3) * wave(time, 10), -panLift(time));

/** She shakes the pan, tosses the pancake and catches it. */
export const cook: Choreography = {
  isSeated: true,
  tableEdge: 56,
  forPhotos: "still",
  body: (time) =>
    posture({
      lean: 0.08 - 0.14 * arc(time, ...TOSS),
      tilt: 0.06 - 0.14 * arc(time, ...TOSS),
      slump: -0.9 * panLift(time),
    }),
  hands: ({ time, chest }) => [
    between(moved(chest, -6, 7.5), moved(chest, -13, -4), during(time, 0.78, 1)),
    moved(panOf(time), -12, -0.6 + 0.6 * panLift(time)),
  ],
  held(pen, { time }) {
    const flight = arc(time, ...TOSS);
    const flip = clamp01((time - TOSS[0]) / (TOSS[1] - TOSS[0]));
    drawProp(pen, "pan", moved(panOf(time), -4.6, 0), 27, -0.05 * panLift(time));
    // Placed relative to the pan, so it lands there wherever the pan is. At 0.59 it is 20.9 above
    // the pan and half turned; after the catch the turn is a full one, which looks like none.
    drawProp(pen, "pancake", moved(panOf(time), 1.5 * flight, -1.9 - 19 * flight), 12.5, TAU * flip);
  },
};

const POPCORN_JUMP = [0.56, 0.68] as const;

const tubOf = (time: number, chest: Knot) => moved(chest, -7, 4.5 - 2.5 * arc(time, 0.55, 0.64));

/** Her eyes stay on the screen while her hand finds the popcorn. A fright makes it jump, and she laughs it off. */
export const watchTV: Choreography = {
  isSeated: true,
  tableEdge: 58,
  forPhotos: "still",
  body(time) {
    const laugh = during(time, 0.72, 0.94, 0.03);
    const lean = -0.12 * during(time, 0.04, 0.58, 0.04) + 0.12 * during(time, 0.55, 0.72, 0.02);
    return posture({
      lean,
      tilt: -0.05 + 0.1 * laugh,
      slump: -4 * arc(time, 0.55, 0.63) + 0.9 * laugh * wave(time, 26),
    });
  },
  hands({ time, chest, mouth }) {
    // The two trips to the mouth don't overlap, so the sum stays within 0 to 1.
    const eating = during(time, 0.08, 0.26, 0.05) + during(time, 0.32, 0.5, 0.05);
    const snacking = between(moved(tubOf(time, chest), 3, -4), moved(mouth, 2.4, 1.6), eating);
    return [moved(tubOf(time, chest), -4, 2.4), between(snacking, moved(chest, 12, -3), during(time, 0.55, 0.7, 0.02))];
  },
  held: (pen, { time, chest }) => drawProp(pen, "popcorn", tubOf(time, chest), 13, -0.12),
  over(pen, { time, chest }, [, right]) {
    const kernel = (place: Knot) => pen.applique("puff", place, 1.2, { color: "#fff2cc" });
    // An ease of 0.001 makes `during` almost a switch. The kernel goes along from the tub and
    // vanishes while the hand is at the mouth.
    if (during(time, 0.08, 0.17, 0.001) + during(time, 0.32, 0.41, 0.001) > 0.5) kernel(moved(right, -1.6, -1.6));
    const flight = arc(time, ...POPCORN_JUMP);
    for (const spread of flight > 0 ? [-9, -6, -3.5, -1, 2] : []) {
      // `spread` sets the sideways reach and also varies the height. The remainder keeps its sign,
      // so −9 gives 9 − 3 = 6 and 2 gives 9 + 2 = 11.
      kernel(
        moved(tubOf(time, chest), spread * smoothstep(...POPCORN_JUMP, time), -4 - (9 + ((spread * 7) % 4)) * flight),
      );
    }
  },
};
