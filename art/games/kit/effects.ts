// The five effects that most games share.
import { clamp, clamp01, lerp, TAU } from "../../../src/shell/numbers";
import { chain, rotation, scaling, transform, translation } from "../../felt/matrix";
import { cycle, spineOf } from "../../felt/outlines";
import type { SpinePoint, Vec } from "../../felt/points";
import { ellipse, lock, roundedRect, starShape, tube } from "../../felt/shapes";
import { type Effect, easeOut, life, many } from "./effect-painter";

/**
 * Half of a frame's 512 units. Reaches that are measured from here must stay below 256, with the
 * scrap's own thickness included, or the frame cuts them off.
 */
const MIDDLE = 256;

/** The place at an angle in radians and a distance from the middle of the frame. */
export const fromMiddle = (angle: number, distance: number): Vec => [
  MIDDLE + Math.cos(angle) * distance,
  MIDDLE + Math.sin(angle) * distance,
];

/** A star pops and its stuffing flies out. */
export const burst: Effect = ({ put, age, tones, strength, random }) => {
  const [color, pale] = tones;
  // The spread is quick at first while the size holds: at age 0.5 the scraps are at 0.91 of their
  // way and still have 0.875 of their size.
  const [spread, size] = [easeOut(age * 1.1), life(age)];
  many(7, (index, count) => {
    const radius = (34 - (index % 3) * 7) * size * easeOut(age * 3);
    // Larger tufts stay nearer: the radii 34, 27 and 20 go with the distances 118, 148 and 178.
    const place = fromMiddle((index / count) * TAU + 0.5, lerp(20, 118 + 30 * (index % 3), spread));
    put(ellipse(...place, radius * 1.1, radius), pale, radius, "sherpa");
  });
  many(10, (index, count) => {
    const angle = 0.2 + (index / count) * TAU;
    // Long deep spikes alternate with short pale ones. The strength stops counting at 1.6, where
    // the factor is 1.12: the longest tip is then at 233, and its radius of at most 23 still fits
    // into the frame.
    const tip = (index % 2 ? 172 : 208) * Math.min(1.12, 0.8 + 0.2 * strength) * spread;
    const width = (index % 2 ? 17 : 23) * size;
    const joint = (back: number, share: number): SpinePoint => [...fromMiddle(angle, tip - back * size), width * share];
    put(lock([joint(74, 0.2), joint(30, 0.7), joint(0, 1)], 6), tones[index % 2 ? 1 : 2], width);
  });
  // The life runs 1.5 times as fast here, so the star is gone at age 2/3 while its stuffing is
  // still flying.
  const core = life(age * 1.5) * (0.8 + 0.2 * easeOut(age * 3)) * Math.min(1.15, 0.75 + 0.25 * strength);
  put(starShape(MIDDLE, MIDDLE, 158 * core, 10, 0.62, 0.2 + TAU / 4), color, 60 * core);
  put(starShape(MIDDLE, MIDDLE, 98 * core, 10, 0.66, 0.75), pale, 40 * core);
  many(8 * strength, (index, count) => {
    const angle = 0.5 + (index / count) * TAU;
    // The random numbers are matched to the scraps by the order of the calls, and the generator
    // starts anew for every frame. The number of calls must not depend on the age, or the scraps
    // would jump from frame to frame.
    const place = fromMiddle(angle, lerp(40, 120 + random() * 50, spread));
    const radius = (17 + random() * 9) * size;
    put(starShape(...place, radius, 5, 0.5, angle + age * 3), cycle(tones, index), radius);
  });
};

const RINGS = [
  { delay: 0, width: 21, reach: 222 },
  { delay: 0.12, width: 14, reach: 172 },
  { delay: 0.26, width: 12, reach: 126 },
];

/** Three rings of running stitch that run away. */
export const ring: Effect = ({ put, age, tones, strength }) => {
  const stitches = 14;
  RINGS.forEach(({ delay, width, reach }, row) => {
    // Each ring has a clock that starts after its delay and still ends at age 1. With a delay of
    // 0.26, an age of 0.63 gives 0.37 / 0.74 = 0.5.
    const own = (age - delay) / (1 - delay);
    if (own <= 0) return;
    const radius = lerp(26, reach * Math.min(1.04, 0.8 + 0.2 * strength), easeOut(own));
    // The limit of 12 percent of the radius keeps the stitches from merging while the ring is
    // small: at a radius of 26 they are at most 3.12 thick.
    const thickness = Math.min(width * life(own), radius * 0.12);
    // Half a stitch takes 0.36 of the pitch, so stitches fill 72 percent of the ring at first and
    // shorten toward the end. The round ends reach beyond the spine by its thickness, which is
    // therefore taken off as an angle. The minimum keeps the spine from shrinking to a point or
    // turning around.
    const halfArc = Math.max(0.001, (TAU / stitches) * 0.36 * (1 - own ** 4) - thickness / radius);
    many(stitches, (index) => {
      // Half a pitch for each row staggers neighboring rings, and each turns by half a radian
      // during its life.
      const angle = ((index + row / 2) / stitches) * TAU + own * 0.5;
      const spine = [-1, 0, 1].map((end): SpinePoint => [...fromMiddle(angle + end * halfArc, radius), thickness]);
      put(tube(spine, { steps: 5 }), cycle(tones, row), thickness);
    });
  });
};

/** The first two are left out of a weak streak. */
const RIBBONS: readonly (readonly [y: number, lag: number, length: number, width: number, tone: 0 | 1 | 2])[] = [
  [-92, 0.16, 190, 11, 1],
  [98, 0.2, 170, 11, 0],
  [-56, 0.07, 270, 16, 2],
  [60, 0.1, 250, 15, 1],
  [0, 0, 360, 30, 0],
  [-22, 0.04, 230, 9, 1],
  [24, 0.08, 170, 8, 2],
];

/** A shooting star with ribbon tails, rushing to the right. */
export const streak: Effect = ({ put, age, tones, strength, random }) => {
  const headAt = (time: number) => lerp(60, 452, 1 - (1 - clamp01(time)) ** 1.7);
  // Slicing relies on the order of the table, which is also the order of drawing: the two ribbons
  // that can be spared must stay first.
  for (const [y, lag, fullLength, fullWidth, tone] of RIBBONS.slice(strength < 0.8 ? 2 : 0)) {
    const own = age * 1.06 - lag;
    const x = headAt(own) - 8;
    // The length is limited to x - 12, so that the tail stays inside the left edge. For the
    // longest ribbon at an own age of 0.1, x is about 116, and 104 is used instead of about 270.
    const length = Math.min(fullLength * life(own), x - 12) * (1 - clamp01(own) ** 5);
    // A ribbon that lags does not reach the end of its own life: with a lag of 0.2 it stops at
    // 0.86. The last factor brings its width to zero at age 1 all the same.
    const width = fullWidth * life(own) * (1 - age ** 5);
    // The flare spreads the ribbons behind the star: one at -92 is 138 above the middle at its
    // tail and 64 at its head.
    const joint = (back: number, flare: number, share: number): SpinePoint => [
      x - length * back,
      MIDDLE + y * flare,
      width * share,
    ];
    put(
      lock([joint(1, 1.5, 0.08), joint(0.6, 1.25, 0.55), joint(0.2, 0.9, 1), joint(0, 0.7, 0.55)], 8),
      tones[tone],
      width,
    );
  }
  many(7 * strength, (index) => {
    const own = age * 1.1 - random() * 0.35;
    const radius = (12 + random() * 9) * life(own);
    const x = headAt(own) - 60 - random() * 170 * clamp01(own);
    const y = MIDDLE + (index % 2 ? 1 : -1) * (36 + random() * 110);
    put(starShape(x, y, radius, 4, 0.44, own * 2), cycle(tones, index), radius);
  });
  const radius = 56 * life(age) * Math.min(1.15, 0.8 + 0.2 * strength);
  put(starShape(headAt(age * 1.06), MIDDLE, radius * 1.1, 5, 0.54, age * 2.4), tones[0], radius * 0.7);
  put(starShape(headAt(age * 1.06), MIDDLE, radius * 0.62, 5, 0.54, age * 2.4), tones[1], radius * 0.4);
};

const WATER_LINE = 408;

/** A crown of water that stands at y 408, then drops that fall back. */
export const splash: Effect = ({ put, age, tones, strength, random }) => {
  const [color, pale, deep] = tones;
  // The crown is gone at age 1 / 1.45, about 0.69, and leaves the rest of the time to the falling
  // drops. The added 0.3 lets it start at about two thirds of its height factor.
  const rise = life(age * 1.45) * easeOut(age * 4 + 0.3) * Math.min(1.2, 0.7 + 0.3 * strength);
  const [reach, pool] = [lerp(60, 150, easeOut(age)), life(age)];
  put(ellipse(MIDDLE, WATER_LINE, (reach + 54) * pool, 36 * pool), deep, 16 * pool);
  put(ellipse(MIDDLE, WATER_LINE - 1, (reach + 14) * pool, 23 * pool), color, 12 * pool);
  const crown = (width: number, fullHeight: number, count: number, dye: string) => {
    const tongues = Array.from({ length: count }, (_, index) => {
      // The side runs from -1 to 1 and needs a count of at least 2, or it divides by zero.
      const side = (index / (count - 1)) * 2 - 1;
      // Outer tongues are lower, and every second one is shortened. Of six, the first three get
      // the factors 0.78, 0.692 and 1.068.
      const height = fullHeight * rise * (1 - 0.3 * side * side + (index % 2 ? -0.2 : 0.08));
      const joint = (out: number, up: number, radius: number): SpinePoint => [
        MIDDLE + side * width * (0.7 + out),
        WATER_LINE - height * up,
        radius,
      ];
      return lock(
        [joint(0, 0, width * 0.3), joint(0.16, 0.42, width * 0.17 + 4), joint(0.42, 0.8, 11), joint(0.86, 1, 6)],
        8,
      );
    });
    put([...tongues, ellipse(MIDDLE, WATER_LINE - 4, width * 0.92, 22 * rise + 4)], dye, 26 * rise);
  };
  // The tips of the tongues have fixed radii that do not shrink with the rise, so a very low crown
  // would be a row of blobs.
  if (rise > 0.1) {
    crown(reach, 236, 6, color);
    crown(reach * 0.62, 122, 4, pale);
  }
  many(13 * strength, (index, count) => {
    // Steps of 5 send drops that are drawn one after another to different sides: of 13 drops, the
    // first four take the slots 0, 5, 10 and 2.
    const angle = ((((index * 5) % count) + 0.5) / count - 0.5) * 2.1;
    const speed = 300 + random() * 130;
    const [speedX, speedY] = [Math.sin(angle) * speed * 0.64, -Math.cos(angle) * speed * 2];
    // The path is a throw with gravity: a drop sent straight up at a speed of 365 turns at age
    // 0.49, at about y 158. The heading below uses the slope of this formula, where 740 becomes
    // 1480, so both numbers must change together.
    const y = WATER_LINE - 70 + speedY * age + 740 * age * age;
    const size = (15 + random() * 9) * life(age);
    const heading = (Math.atan2(speedX, -(speedY + 1480 * age)) * 360) / TAU;
    const placed = chain(translation(MIDDLE + speedX * age, y), rotation(heading), scaling(size));
    // The thick end points up before turning, so a heading of 0 is a drop that flies upward, with
    // its thin tail behind it.
    const drop = tube(spineOf("0,1.7,0.1 0,0.8,0.42 0,0,0.88"), { steps: 8 });
    if (y < WATER_LINE + 4) put(transform(placed, drop), cycle(tones, index + 1), size);
  });
};

const CONFETTI_COLORS = ["#ff6f59", "#ffcb3d", "#52c2e8", "#7fc15a", "#b07ad0", "#fff4ea"];
/**
 * The scraps are about one unit in radius around 0,0, because they are scaled to their size when
 * they are placed.
 */
const SCRAPS = [
  roundedRect(-1, -0.62, 2, 1.24, 0.2),
  ellipse(0, 0, 0.9),
  starShape(0, 0, 1.3),
  tube(spineOf("-1.6,0,0.3 -0.55,-0.7,0.34 0.55,0.7,0.34 1.6,0,0.3"), { steps: 5 }),
];

/** Scraps from the sewing box, thrown up from y 400. */
export const confetti: Effect = ({ put, age, tones, strength, random }) => {
  // The set drops the effect's own color if the list has it too: #ffcb3d gives six colors, a color
  // from outside the list seven.
  const colors = [...new Set([tones[0], ...CONFETTI_COLORS])];
  many(32 * strength, (index, count) => {
    // Each scrap gets its own slice of the fan and a random place within it, so the scraps cover
    // the whole width without clumps.
    const angle = (((index + random()) / count) * 2 - 1) * 1.5;
    const flown = (0.35 + 0.65 * random()) * easeOut(age * 1.25);
    const x = MIDDLE + Math.sin(angle) * flown * 232;
    const y = 400 - (Math.cos(angle) * 0.8 + 0.34) * flown * 400 + 250 * age * age * (0.4 + random());
    // The smallest of the three counts: a scrap grows from 0.4 to full size by age 0.12 and
    // shrinks from about 0.75 on.
    const size = (15 + random() * 9) * Math.min(1, age * 5 + 0.4, (1.03 - age) * 3.6);
    const turn = random() * 360 + age * (random() - 0.5) * 700;
    const flutter = 0.4 + 0.6 * Math.abs(Math.cos(random() * 6 + age * 8));
    // The flutter narrows the scrap along its own width before it is turned, so it seems to
    // tumble. The clamp holds scraps that fall too far at y 486, inside the frame.
    const placed = chain(translation(x, clamp(y, 28, 486)), rotation(turn), scaling(flutter * size, size));
    put(transform(placed, cycle(SCRAPS, index)), cycle(colors, index), size * 0.6);
  });
};
