// The match-3 game's own effects, and the ways in which it dresses the shared ones.
import { lerp, TAU } from "../../../src/shell/numbers";
import { chain, rotation, scaling, transform, translation } from "../../felt/matrix";
import { cycle, outline } from "../../felt/outlines";
import type { Polygon, SpinePoint, Vec } from "../../felt/points";
import { ellipse, lock, starShape } from "../../felt/shapes";
import { type Effect, type EffectBrush, easeOut, life, many } from "../kit/effect-painter";
import { fromMiddle } from "../kit/effects";
import type { Emblem } from "./emblems";

const MIDDLE: Vec = [256, 256];
/** How far motifs and emblems reach as they are given. */
const REACH = 120;

/**
 * Polygons that are put down together in one color. An emblem is a stack of these, each with its
 * own color and thickness.
 */
type Motif = readonly Polygon[];

/**
 * Shrinks the motif around its own origin, then turns it, then moves it; in another order the
 * position would be turned or scaled too. The puff shrinks along with it: at radius 60, half of
 * `REACH`, a puff of 70 becomes 35.
 */
function putMotif(brush: EffectBrush, motif: Motif, at: Vec, radius: number, angle: number, color: string, puff = 70) {
  const matrix = chain(translation(...at), rotation(angle), scaling(radius / REACH));
  const polygons = motif.map((polygon) => transform(matrix, polygon));
  brush.put(polygons, color, (puff * radius) / REACH);
}

function putEmblem(brush: EffectBrush, emblem: Emblem, at: Vec, radius: number, angle = 0): void {
  for (const [polygons, color, thickness] of emblem) putMotif(brush, polygons, at, radius, angle, color, thickness);
}

/**
 * Runs the effects in turn on the same brush, so later ones lie on top.
 */
export const together =
  (...effects: Effect[]): Effect =>
  (brush) => {
    for (const effect of effects) effect(brush);
  };

/** A piece bursts into its stuffing. */
export const stuffing: Effect = ({ put, age }) =>
  many(6, (index, count) => {
    // Big and small tufts alternate, 62 and 46 units at their fullest. Their life runs 1.5 times
    // as fast as the strip, so it is over after two thirds of it.
    const radius = (62 - (index % 2) * 16) * life(age * 1.5);
    put(
      ellipse(...fromMiddle((index / count) * TAU, lerp(30, 120, easeOut(age * 1.6))), radius),
      "#fff8ee",
      radius,
      "sherpa",
    );
  });

/** Little copies of a motif fly outwards, tumbling. */
export const scatter =
  (motif: Motif, number: number, radius: number): Effect =>
  (brush) => {
    const { age, tones, random, strength } = brush;
    many(number * strength, (index, count) => {
      // Taking the radius off keeps a copy's rim within 250 of the middle. Every other copy stops
      // at 78% of the way, which gives two loose rings: with a radius of 44, at 206 and about 161.
      const reach = (250 - radius) * (index % 2 ? 0.78 : 1);
      const at = fromMiddle(((index + 0.5) / count) * TAU, lerp(36, reach, easeOut(age * 1.15)));
      // A copy keeps its size and spin from frame to frame only if `random` repeats its numbers
      // for each frame, so the number and order of these calls must not depend on the age.
      const size = radius * (0.75 + 0.25 * random()) * life(age);
      putMotif(brush, motif, at, size, (random() - 0.5) * 200 * age, index % 3 === 2 ? tones[1] : tones[0]);
    });
  };

/** Motifs whirl inwards. */
export const gather =
  (motif: Motif): Effect =>
  (brush) =>
    many(9, (index, count) => {
      const { age, tones } = brush;
      // The power of 1.6 makes the pull start slowly and quicken towards the middle.
      const at = fromMiddle((index / count) * TAU + age * 2.2, lerp(212, 30, age ** 1.6));
      putMotif(brush, motif, at, 40 * life(age), age * 160, cycle([tones[0], tones[0], tones[1]], index));
    });

/** Motifs float up like bubbles. */
export const rise =
  (motif: Motif): Effect =>
  (brush) =>
    many(8, (index, count) => {
      const { age, tones, random } = brush;
      // Each motif sets off up to 0.3 late, so its own age can be below zero at first. The factor
      // 1.3 makes up for the delay: even the latest has reached 1 when the strip ends.
      const own = age * 1.3 - random() * 0.3;
      // Steps of 3 through 8 columns visit 0, 3, 6, 1, 4, 7, 2, 5: each column once, but with
      // neighbors in the list well apart.
      const x = lerp(80, 432, ((index * 3) % count) / (count - 1)) + Math.sin(own * 5 + index) * 14;
      const at: Vec = [x, lerp(440 - random() * 110, 70 + random() * 110, own)];
      putMotif(
        brush,
        motif,
        at,
        (36 + random() * 26) * life(own),
        Math.sin(own * 6) * 14,
        cycle(tones.slice(0, 2), index),
      );
    });

/** An emblem pops up, wobbles and goes. */
export const show =
  (emblem: Emblem): Effect =>
  (brush) => {
    const { age } = brush;
    // The smaller of two curves wins: a springy growth, and a straight decline that takes over
    // near the end. At age 1 the decline still leaves 0.08 * 4.4, about a third of the size.
    const size = Math.min(easeOut(age * 3.4) * (1 + 0.2 * Math.sin(age * 9) * (1 - age)), (1.08 - age) * 4.4);
    putEmblem(brush, emblem, MIDDLE, 140 * size, Math.sin(age * 12) * 12 * (1 - age));
  };

/**
 * The right half of the shield emblem's outline, closed by a zigzag tear from the bottom back to
 * the top.
 */
const SHIELD_HALF = outline("0,-114! 50,-92 98,-86! 94,10 56,78 0,118! 18,54! -14,8! 16,-44!");

/** A shield tears in two. */
export const tornShield: Effect = (brush) => {
  const { age, tones } = brush;
  // The halves keep their full size until an age of about 0.66 and then shrink, while the squared
  // age below makes them fall faster and faster.
  const [apart, radius] = [easeOut(age * 1.2) * 92, 130 * Math.min(1, (1.04 - age) * 2.6)];
  for (const side of [-1, 1]) {
    const half = transform(scaling(side, 1), SHIELD_HALF);
    putMotif(brush, [half], [256 + side * apart, 240 + 110 * age * age], radius, side * age * 44, tones[0], 36);
  }
};

/**
 * Flies on the spot, facing right, and is whole to its last frame. Its tail is the same above and below,
 * because the game turns it along its way.
 */
export const comet =
  (head: Emblem): Effect =>
  (brush) => {
    const { put, age, tones, strength, random } = brush;
    const grown = 0.45 + 0.55 * easeOut(age * 3.5);
    const ribbons = Math.round(strength * 2);
    // Goes from the outermost row inwards, so that the middle ribbon lies on top. Row 0 is a
    // single ribbon and the others are pairs, each shorter and thinner than the row inside it.
    for (let row = ribbons; row >= 0; row--) {
      for (const side of row > 0 ? [-1, 1] : [0]) {
        const [length, width] = [(330 - row * 44) * grown, (40 - row * 8) * grown];
        const spine = [1, 0.66, 0.33, 0].map((back): SpinePoint => {
          // The factor `back` is 0 at the head and 1 at the tip, so the ribbon stays fixed to the
          // head and flaps most at its end.
          const wave = Math.sin(age * 16 - back * 5 + row) * 14 * back;
          return [366 - length * back, 256 + side * row * (26 + 14 * back) * grown + wave, width * (1.06 - back)];
        });
        put(lock(spine, 8), cycle(tones, row), width);
      }
    }
    many(5 * strength, (index) => {
      // Each star starts at its own point and wraps around, making two trips per strip. Ages 0 and
      // 1 therefore give it the same place in its trip.
      const own = (age * 2 + random()) % 1;
      const radius = 26 * life(own);
      const y = 256 + (index % 2 ? 1 : -1) * (80 + own * 70);
      put(starShape(330 - own * 290 * grown, y, radius, 4, 0.44, own * 2), cycle(tones, index + 1), radius);
    });
    // Comes last to hide the front ends of the ribbons, which stop at x = 366, behind the head's
    // center.
    putEmblem(brush, head, [384, 256], 116 * grown, age * 220);
  };
