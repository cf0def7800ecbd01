// The frames of a hand being thrown and of a hand that has won. The last frame of each stays on the screen.
import { star } from "../../felt/notions";
import { cord, cycle, outline, slab, spineOf, symmetric } from "../../felt/outlines";
import { bothSides } from "../../felt/points";
import { ellipse, tube } from "../../felt/shapes";
import { brass, enamel, felt, INK, sewn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { easeOut, life } from "../kit/effect-painter";
import { HAND_FRAME, HANDS, hand, type Sign } from "./hands";

/**
 * Paints one frame of a throw or of a win, chosen by a frame number from 0 to 7. No state is kept
 * between calls: the number is looked up in tables and turned into a progress value for the parts
 * that fly. Painting runs from back to front, so rays, stars and ribbon go down before the hand,
 * and the paper planes after it. The hand itself comes from `hand`, which takes a pose and, for
 * the rock, a callback that dresses it.
 */
const MIDDLE = HAND_FRAME / 2;
const LAST_FRAME = 7;

/**
 * One entry per frame, so the length of both tables goes with LAST_FRAME. Both end at 1, the
 * default pose of `hand`, so the last frame shows the sign at rest.
 */
const THROW_STRETCH = [0.84, 0.72, 1.0, 1.16, 1.08, 0.95, 1.02, 1];
const THROW_SPREAD = [0, 0, 0.2, 1.15, 1.3, 0.92, 1.03, 1];

/** The fist comes down, and springs open among rays. */
export function throwFrame(stage: Diorama, sign: Sign, frame: number): void {
  // Frame 1 gives 0 and frame 7 gives 1; frame 0 gives -1/6, ahead of the burst.
  const age = (frame - 1) / (LAST_FRAME - 1);
  for (const [index, degrees] of [-78, -52, -26, 0, 26, 52, 78].entries()) {
    const [size, reach] = [life(age), 210 + 100 * easeOut(age)];
    if (size === 0) continue;
    // Turning about one point fans the rays out. At size 1 a ray is 70 long and thickens outwards
    // from 4 to 14.
    stage.put([MIDDLE, 400, 1, degrees], () =>
      stage.piece(
        cord(`0,${-reach + 70 * size},${4 * size} 0,${-reach},${14 * size}`),
        felt(index % 2 ? INK.white : HANDS[sign].skin),
      ),
    );
  }
  hand(stage, frame < 2 ? "rock" : sign, { stretch: THROW_STRETCH[frame], spread: THROW_SPREAD[frame] });
}

const TWINKLES = [
  [92, 210, 34],
  [590, 170, 40],
  [170, 76, 24],
  [622, 330, 22],
  [520, 56, 24],
  [54, 360, 20],
] as const;

/** Stars that fly out from behind the hand and stay. */
function twinkles(stage: Diorama, age: number): void {
  // The factor lets the stars run ahead of the frames: in frame 6 the argument is already 6 / 7 *
  // 1.3, about 1.11.
  const out = easeOut(age * 1.3);
  if (out === 0) return;
  for (const [index, [x, y, radius]] of TWINKLES.entries()) {
    const color = cycle([INK.sun, INK.white], index);
    const cut = { points: index < 2 ? 5 : 4, turn: (1 - out) * 2 + index * 0.15 };
    // Place and radius grow together from one point: with `out` at 0.5 the first star is at (216,
    // 295) with radius 17.
    star(stage, MIDDLE + (x - MIDDLE) * out, 380 + (y - 380) * out, radius * out, color, cut);
  }
}

/** 210 wide, standing on its origin. */
const crown = prop((stage) => {
  stage.piece(ellipse(0, -52, 70, 46), felt(INK.red, 30));
  stage.piece(symmetric("0,-122! 42,-56! 100,-100! 84,0! 0,8"), { ...brass(20), color: "#ffd055" });
  for (const [x, y] of [
    [-100, -104],
    [0, -126],
    [100, -104],
  ] as const)
    stage.piece(ellipse(x, y, 15), enamel(INK.white, 14));
  sewn(stage, slab(-94, -22, 188, 40, 18), felt(INK.white, 16), INK.gold, 9);
  stage.piece(symmetric("0,-76! 15,-54! 0,-32!"), enamel(INK.teal, 10));
});

function rockWins(stage: Diorama, frame: number): void {
  const stretch = [0.84, 1.12, 1.1, 1.02, 0.86, 1.05, 0.98, 1][frame];
  // Lift, size and tilt per frame. In frame 2 the crown is at y 126 - 86 = 40; in frame 4 the lift
  // is -6 while the stretch is 0.86, so it lands as the fist gives way. A frame past 7 has no row
  // and would throw here.
  const [lift, size, tilt] = [
    [0, 0, 0],
    [60, 0.45, -30],
    [86, 0.85, -12],
    [66, 1, 10],
    [-6, 1.08, 2],
    [22, 1, -12],
    [0, 1, -6],
    [0, 1, -8],
  ][frame]!;
  // Passed as `wear`, the crown is squashed and stretched together with the fist.
  hand(stage, "rock", { stretch }, () => crown(stage, [254, 126 - lift!, size! * 1.1, tilt]));
}

function scissorsWin(stage: Diorama, frame: number): void {
  // The argument is 0 in frame 2, where a spread of 0.1 shuts the blades, and 1 in frame 7, so the
  // ribbon parts from the snip onwards.
  const parted = easeOut((frame - 2) / 5);
  const ribbon = () =>
    bothSides((side) =>
      stage.put([MIDDLE - 18 + side * 84 * parted, 262 - 96 * parted, side, side * 26 * parted], () => {
        // With `parted` at 0 both halves start from one point and hardly bend. The left half is
        // the right one mirrored by a negative size, so it needs the opposite angle to droop
        // alike.
        const curl = 26 * parted;
        const band = tube(spineOf(`0,0 70,${-curl} 140,${curl * 0.6} 205,${8 + curl * 0.4}`, 25), {
          startCap: 0,
          endCap: -0.8,
        });
        sewn(stage, band, felt("#e8505a", 14), INK.thread, 9);
      }),
    );
  ribbon();
  hand(stage, "scissors", {
    spread: [1.25, 1.55, 0.1, 0.3, 1.2, 0.25, 1.15, 1][frame],
    stretch: [0.94, 1.04, 0.96, 1, 1.06, 0.98, 1.02, 1][frame],
  });
}

/** Points to the right, 150 long. */
const paperPlane = prop((stage, color: string) => {
  stage.piece(outline("80,0! -40,14! -44,52!"), felt("#e2c8d8", 6));
  stage.piece(outline("80,0! -76,-44! -42,6!"), felt(color, 7));
  stage.piece(outline("80,0! -32,18! -10,58!"), felt(color, 7));
});

function paperWins(stage: Diorama, frame: number): void {
  // The 0.4 gives the planes some size in frame 0 already, and the fraction still reaches 1 in
  // frame 7.
  const flown = easeOut((frame + 0.4) / (LAST_FRAME + 0.4));
  hand(stage, "paper", { lean: [0, -9, 8, -8, 7, -4, 2, 0][frame], stretch: frame === 0 ? 0.88 : 1, spread: 1.1 });
  for (const [x, y, size, degrees, color] of [
    [176, 176, -0.85, 34, INK.pink],
    [520, 200, 0.8, -24, INK.sun],
    [372, 92, 1.1, -32, INK.white],
  ] as const) {
    // A negative size mirrors the plane, so the pink one flies to the left.
    paperPlane(stage, [MIDDLE + (x - MIDDLE) * flown, 470 + (y - 470) * flown, size * flown, degrees], color);
  }
}

const WINS = { rock: rockWins, scissors: scissorsWin, paper: paperWins };

export function winFrame(stage: Diorama, sign: Sign, frame: number): void {
  twinkles(stage, frame / LAST_FRAME);
  WINS[sign](stage, frame);
}
