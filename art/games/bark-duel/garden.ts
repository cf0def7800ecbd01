// A show ring in a back garden: three runners, each with a cushion for the far row and one for the near row.

import { LANES } from "../../../src/games/bark-duel/rules/duel-state";
import { DUEL_STAGE, laneX, ROW_FLOORS } from "../../../src/games/bark-duel/stage-layout";
import { mixHex } from "../../../src/shell/color";
import { stitch } from "../../felt/needlework";
import { bend, cord, cycle, outline, points, slab, steps, sweep, symmetric } from "../../felt/outlines";
import { creases, dots, layered, ombre, stripes } from "../../felt/patterns";
import type { Piece } from "../../felt/piece";
import { walk } from "../../felt/points";
import { seededRandom } from "../../felt/random";
import { ellipse, flower, pillow } from "../../felt/shapes";
import { backing, CANDY, enamel, felt, fleece, INK, patch, sewn, wool, yarn } from "../../world/kit/cloth";
import { type Diorama, prop } from "../../world/kit/diorama";
import { cloud, hills, sky, tree } from "../../world/kit/outdoors";
import { daisy } from "../../world/kit/plants";
import { TOKENS } from "./tokens";

const { width: WIDTH, height: HEIGHT } = DUEL_STAGE;
/**
 * The pickets, the lawn and the runners all take their heights from this line, so moving it shifts
 * them together.
 */
const FENCE_FOOT = 168;
const RUNNERS = ["#ec9c86", "#e9c877", "#8ebfd8"];

/** Cloth from a height downwards. It is shifted, as patterns reach only so far from the origin. */
function across(stage: Diorama, top: number, cloth: Piece): void {
  // The shift is sideways only, so heights in the cloth's pattern remain stage heights. The slab
  // starts at 260 - 280 = -20 and is 40 wider than the stage, which leaves 20 to spare at either
  // side.
  stage.put([260, 0], () => stage.piece(slab(-280, top, WIDTH + 40, HEIGHT), cloth));
}

function fence(stage: Diorama): void {
  // The rails go first so that the pickets lie over them.
  for (const y of [122, 150]) stage.piece(slab(-10, y, WIDTH + 20, 8, 2), felt("#e6d2b8", 4));
  for (const x of steps(6, WIDTH, 29))
    stage.put([x, FENCE_FOOT], () => stage.piece(symmetric("0,-66! 10,-55! 10,4! 0,4"), felt("#fbf0de", 5)));
}

function bunting(stage: Diorama, course: string): void {
  const line = sweep(course);
  yarn(stage, line, INK.white, 2);
  walk(line, 33, { start: -0.5 }).forEach(([x, y, alongX, alongY], index) => {
    const flag = felt(cycle(CANDY, index), 4, { shadow: { alpha: 0.2, blur: 3, dy: 2 } });
    // The direction of the string at each flag becomes an angle in degrees, so a flag hangs square
    // to the string: where the string falls at 45 degrees, the flag is turned by 45.
    stage.put([x, y, 1, (Math.atan2(alongY, alongX) * 180) / Math.PI], () =>
      sewn(stage, outline("-13,0! 13,0! 0,28!"), flag, INK.white, 3.5),
    );
  });
}

const kennel = prop((stage) => {
  const planks = creases(
    steps(-36, 36, 18).map((x) => points(`${x},-90 ${x},4`)),
    3,
  );
  stage.piece(symmetric("0,-92! 46,-56! 44,0! 0,0"), felt("#e9b87c", 9, { bump: planks, bumpDepth: 2 }));
  stage.piece(symmetric("0,-50 17,-42 21,0! 0,0"), patch("#6a4438"));
  // Two cords that meet at the ridge make the roof. They come after the wall and cover its sloping
  // edges.
  for (const side of [-1, 1]) stage.piece(cord(`0,-94 ${side * 56},-52`, 8), felt(INK.red, 7));
  // The bone token is itself turned by -30, so the 30 here brings it level. At 0.15 its width of
  // about 200 shrinks to about 30.
  TOKENS.bone(stage, [0, -65, 0.15, 30]);
});

const catTree = prop((stage) => {
  // Slanting creases, 6 apart, make the posts look wound with rope. Both posts share them, so the
  // bands must span from the taller post's top to the ground.
  const rope = {
    bump: creases(
      steps(-100, 0, 6).map((y) => points(`-50,${y} 50,${y - 6}`)),
      2.5,
    ),
    bumpDepth: 2,
  };
  stage.piece(slab(-28, -96, 15, 94, 3), felt("#e0c090", 7, rope));
  stage.piece(slab(15, -54, 15, 52, 3), felt("#e0c090", 7, rope));
  // The pads come after the posts to cover their ends: the first is the base, the other two sit at
  // the post tops, -54 and -96.
  for (const [x, y, reach] of [
    [0, -3, 44],
    [22, -54, 27],
    [-20, -96, 30],
  ] as const)
    stage.piece(pillow(x, y, reach, 8), fleece(INK.lilac, 8));
  // The string ends at -74, just inside the ball whose top is at -76, so the ball hides its end.
  yarn(stage, points("2,-90 2,-74"), INK.white, 1.4);
  stage.piece(ellipse(2, -70, 6), wool(INK.coral, 5));
});

const yarnBall = prop((stage, color: string) => {
  // The loose end is laid first, so that it seems to come out from under the ball.
  yarn(stage, points("0,14 20,22 34,14 50,22"), color, 2.6);
  stage.piece(
    ellipse(0, 0, 18),
    felt(color, 16, {
      bump: creases(
        steps(8, 36, 5.5).map((reach) => bend(-16, 14, reach, reach, -110, 20)),
        2.4,
      ),
      bumpDepth: 2,
    }),
  );
});

const bowl = prop((stage) => {
  // The food comes before the bowl, whose front then hides the lower part of it.
  stage.piece(flower(0, -16, 7, 7, 10), wool("#b97a4c", 8));
  stage.piece(symmetric("0,-14 23,-16! 29,6! 0,10"), enamel(INK.teal, 9));
  TOKENS.paw(stage, [0, -3, 0.09]);
});

const lane = prop((stage, color: string) => {
  const [far, near] = [ROW_FLOORS.p2 * HEIGHT, ROW_FLOORS.p1 * HEIGHT];
  // The runner widens from 168 at the fence to 260 below the stage's lower edge, which gives the
  // ground depth. Its x values are around the lane's middle but its heights are the stage's own,
  // so a lane must be placed at y = 0.
  const runner = outline(`-84,${FENCE_FOOT + 10}! 84,${FENCE_FOOT + 10}! 130,${HEIGHT + 20}! -130,${HEIGHT + 20}!`);
  const pale = mixHex(color, INK.white, 0.62);
  sewn(stage, runner, backing(mixHex(color, INK.white, 0.25), { paint: dots(pale, 26, 2.2) }), INK.white, 8);
  // The far cushion is smaller than the near one, 74 against 98, in keeping with the widening
  // runner.
  for (const [y, radius] of [
    [far - 4, 74],
    [near - 6, 98],
  ] as const) {
    // Small ovals set every 15 along the edge turn the plain oval into a scalloped rim, which lies
    // 5 lower than the cushion and so shows beneath it.
    const rim = walk(ellipse(0, y + 5, radius, radius * 0.28), 15, { closed: true });
    stage.piece(
      [ellipse(0, y + 5, radius, radius * 0.28), ...rim.map(([x, at]) => ellipse(x, at, 8, 6.5))],
      felt(INK.white, 5),
    );
    const top = pillow(0, y, radius - 3, radius * 0.28, 2.3);
    stage.piece(top, fleece(color, 20, { height: 0.7 }));
    stitch(stage, ellipse(0, y - 2, radius * 0.8, radius * 0.18), { closed: true, color: INK.white });
  }
});

function meadow(stage: Diorama): void {
  // A fixed seed gives the same meadow on every run. Each spot draws two numbers in turn, so an
  // added or removed draw moves the plants after it.
  const random = seededRandom(8);
  for (const x of [14, WIDTH * 0.34, WIDTH * 0.66, WIDTH - 14]) {
    steps(205, HEIGHT, 44).forEach((y, index) => {
      // The scatter narrows as the runners widen: 41.5 across at y = 205, but 15.1 at y = 469.
      // Plants grow from a size of 0.78 to 1.07 over the same stretch.
      const spot = [x + (random() - 0.5) * (62 - y / 10), y + random() * 14, 0.55 + y / 900] as const;
      if (index % 2) daisy(stage, spot, cycle([INK.white, INK.pink, INK.white], index));
      else
        stage.put(spot, () => {
          // The outer blades spread from the root and stay shorter: a lean of 7 ends at -10.5, the
          // upright one at -14.
          for (const lean of [-7, 0, 7])
            yarn(stage, points(`${lean / 3},0 ${lean},${Math.abs(lean) / 2 - 14}`), "#6fa050", 2.6);
        });
    });
  }
}

export function sewGarden(stage: Diorama): void {
  across(stage, -20, backing("#bfe4f2", { paint: sky("day", -30, 140) }));
  for (const spot of [
    [90, 70, 1.2],
    [400, 62, 0.9],
    [560, 84, 0.7],
    [860, 66, 1.1],
  ] as const)
    cloud(stage, spot);
  hills(stage, "-20,104 130,84 330,110 560,96 780,82 960,104", "#b4d49a");
  // Here the pairs are a position and a size, not two coordinates: a tree at x = 24 is 1.9 times
  // the normal size.
  for (const [x, size] of points("24,1.9 262,1.3 690,1.2 920,2")) tree(stage, [x, 132, size], "#8cbc6c");
  fence(stage);
  const mown = layered(ombre(["#a4cc7c", "#8cbe6a"], FENCE_FOOT, HEIGHT), stripes("rgba(255,255,220,0.07)", 60));
  // The lawn starts at 166 and the pickets end at 172, so sewing it after the fence buries their
  // feet in the grass.
  across(stage, FENCE_FOOT - 2, backing("#9cc674", { paint: mown }));
  bunting(stage, "-10,4 150,30 320,22 470,-4");
  bunting(stage, "470,-4 620,22 790,30 950,4");
  kennel(stage, [WIDTH * 0.34, 190, 0.95]);
  catTree(stage, [WIDTH * 0.66, 190, 0.95]);
  // Each lane index needs a color in RUNNERS; a fourth lane would get undefined, which the
  // assertion hides from the type checker.
  for (const index of LANES) lane(stage, [laneX(index) * WIDTH, 0], RUNNERS[index]!);
  meadow(stage);
  bowl(stage, [WIDTH * 0.34, 300, 0.9]);
  yarnBall(stage, [WIDTH * 0.655, 312, 0.85], INK.coral);
}
