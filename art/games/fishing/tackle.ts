// The small things of the duel, each in the middle of 512 by 512 units.
import { TAU } from "../../../src/shell/numbers";
import { shadowed } from "../../felt/materials";
import { rotation, translation } from "../../felt/matrix";
import { stitch, thread } from "../../felt/needlework";
import { bead } from "../../felt/notions";
import { cord, outline, steps } from "../../felt/outlines";
import { bands } from "../../felt/patterns";
import { hem } from "../../felt/points";
import { ellipse, frameShape, lock } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { type Effect, easeOut, life, many } from "../kit/effect-painter";
import { fromMiddle } from "../kit/effects";

/** A blunt brass hook under a float, with a felt worm that does not mind. */
export function drawHook(stage: Stage): void {
  // The shank starts at y 150, inside the float that is painted last and reaches down to 212, so
  // its end stays hidden.
  stage.piece(cord("256,150 256,330 232,420 160,440 110,384 116,320", 19), {
    color: "#f2bd4c",
    material: "brass",
    puff: 18,
  });
  // The worm follows the hook in the order, so it lies across the brass.
  stage.piece(cord("170,330,18 230,350,26 286,316,28 330,340,28 372,290,34"), {
    color: "#f79aa8",
    puff: 26,
    ...shadowed(0.45, 9, 6),
  });
  for (const x of [362, 388]) bead(stage, x, 282, 7, 9);
  stage.piece(ellipse(256, 130, 82), {
    color: "#e8574e",
    puff: 70,
    paint: bands("#fff6ea", [130], 100),
    ...shadowed(0.5, 10, 8),
  });
}

/** Points right. It is cream, so that the scene can dye it. */
export function drawArrow(stage: Stage): void {
  const arrow = outline("50,186! 250,186! 250,70! 470,256! 250,442! 250,326! 50,326!");
  stage.piece(arrow, { color: "#fffaf0", puff: 50, fuzz: 4 });
  // The stitches run 30 units inside the outline, a margin the big puff needs to keep them on the
  // face of the arrow.
  stitch(stage, hem(arrow, 30), { closed: true, length: 26, gap: 22, width: 11, color: "#c9a98c" });
}

export function drawNet(stage: Stage): void {
  const radius = 232;
  stage.at(translation(256, 256), () => {
    // Two sets of parallel strings, turned 45 degrees either way, cross to make the mesh.
    for (const degrees of [45, -45]) {
      for (const offset of steps(-196, 196, 56)) {
        // Half the length of the string at this distance from the middle, so that it ends on the
        // circle: 124 at offset 196, 230 at 28. The offset must stay below the radius, or the root
        // is not a number.
        const reach = Math.sqrt(radius ** 2 - offset ** 2);
        stage.at(rotation(degrees), () =>
          thread(
            stage,
            [
              [-reach, offset],
              [0, offset * 1.1],
              [reach, offset],
            ],
            { width: 6, color: "#fff0d0" },
          ),
        );
      }
    }
    // The rim spans radius 224 to 240 and covers the ends of the strings at 232.
    stage.piece(frameShape(ellipse(0, 0, radius + 8), ellipse(0, 0, radius - 8)), {
      color: "#f2bd4c",
      material: "hair",
      puff: 8,
      ...shadowed(0.4, 5),
    });
    // Ten beads, stopping at 324 because 360 would repeat the first. The even number lets the two
    // colors alternate all the way round.
    for (const degrees of steps(0, 324, 36)) {
      stage.at(rotation(degrees), () =>
        stage.piece(ellipse(0, radius, 22, 17), {
          color: degrees % 72 ? "#fff6ea" : "#e8574e",
          puff: 16,
          ...shadowed(0.45, 5),
        }),
      );
    }
  });
}

/** Bubbles that fly apart and rise. */
export const bubbles: Effect = ({ put, age, tones, random }) =>
  many(16, (index, count) => {
    // The bubbles start evenly spread, each turned by up to one radian more. They end 70 to 200
    // units out, and the rise is subtracted later.
    const [x, y] = fromMiddle((index / count) * TAU + random(), (70 + random() * 130) * easeOut(age));
    const radius = (14 + random() * 20) * life(age);
    put(ellipse(x, y - 30 * age, radius), tones[index % 3 ? 1 : 0], radius, "rubber");
  });

/** An exclamation mark that pops up. */
export const alarm: Effect = ({ put, age, tones: [color, pale] }) => {
  // The shared size scales the disc, the mark and their offsets about 256,256, so the sign keeps
  // its proportions as it pops.
  const size = life(age * 0.9);
  put(ellipse(256, 256, 200 * size), pale, 60 * size);
  put(
    lock([
      [256, 256 - 110 * size, 42 * size],
      [256, 256 + 30 * size, 24 * size],
    ]),
    color,
    36 * size,
  );
  put(ellipse(256, 256 + 112 * size, 34 * size), color, 34 * size);
};
