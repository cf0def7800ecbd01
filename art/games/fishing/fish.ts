// The clever fish, swimming right, on 512 by 512 units.
import { TAU } from "../../../src/shell/numbers";
import { shadowed } from "../../felt/materials";
import { chain, rotation, scaling, translation } from "../../felt/matrix";
import { blush, thread } from "../../felt/needlework";
import { bead } from "../../felt/notions";
import { outline, points, sweep } from "../../felt/outlines";
import { softPatch } from "../../felt/paint";
import { seam } from "../../felt/relief";
import { ellipse, frameShape } from "../../felt/shapes";
import type { Stage } from "../../felt/stage";
import { fur } from "../kit/plush";

const RIM = "#efb544";

/**
 * The first string is the outline and each further one a line pressed into the felt, so a fin can
 * have as many rays as it needs.
 */
function fin(stage: Stage, shape: string, ...rays: string[]): void {
  stage.piece(outline(shape), {
    color: "#ffc74a",
    puff: 18,
    ...shadowed(0.45, 7, 4),
    bumpDepth: 6,
    bump(context) {
      for (const ray of rays) seam(context, sweep(ray), { width: 3.4, pucker: 0, depth: 0.26 });
    },
  });
}

function face(stage: Stage): void {
  blush(stage, 374, 312, 30, 19, { color: "#f4605a" });
  thread(stage, points("398,312 416,318 432,308 440,296"), { width: 5, color: "#9a3a2c" });
  // These two threads start beneath the brass ring, which is laid over them later and hides their
  // ends.
  thread(stage, points("317,232 280,220 262,226"), { width: 6, color: RIM, ply: false });
  thread(stage, points("412,228 430,222 444,228"), { width: 6, color: RIM, ply: false });
  stage.piece(ellipse(366, 240, 46), { color: "#fff8ec", puff: 20, height: 0.5, ...shadowed(0.4, 7) });
  // The pupil sits 8 units right of the white's middle, so the fish looks where it swims.
  bead(stage, 374, 242, 24, 29, { color: "#1c1014" });
  // The ring's inner radius of 45 is one less than the white's 46, which hides the edge of the
  // white.
  stage.piece(frameShape(ellipse(366, 240, 54), ellipse(366, 240, 45)), {
    color: RIM,
    material: "brass",
    puff: 5,
    ...shadowed(0.4, 3),
  });
  thread(stage, points("336,176 362,164 392,172"), { width: 6, color: "#a2482f" });
}

/** A `phase` from 0 to 1 is one beat of the tail. */
export function drawFish(stage: Stage, phase: number): void {
  // The two values are a quarter beat apart. At phase 0 the tail is straight and 0.96 long, at
  // 0.25 it is turned 16 degrees and 0.82 long, at 0.5 straight again and 0.68 long. Phase 1
  // matches phase 0, so the beat can repeat.
  const [swing, stretch] = [Math.sin(phase * TAU), Math.cos(phase * TAU)];
  // A chain works from right to left: the fish rocks about 256,270, its middle goes to the origin,
  // it grows, and then it moves to the center of the picture with a bob of 4 units.
  stage.at(
    chain(translation(256, 256 + swing * 4), scaling(1.08), translation(-246, -262), rotation(swing * 2, 256, 270)),
    () => {
      // The tail turns and shortens about 142,270, a point under the body, so its root stays
      // covered through the beat.
      stage.at(
        chain(translation(142, 270), rotation(swing * 16), scaling(0.82 + 0.14 * stretch, 1), translation(-142, -270)),
        () =>
          fin(
            stage,
            "160,270 110,232 52,176 24,182 30,234 54,270 30,308 24,358 52,364 110,308",
            "140,262 40,200",
            "140,268 40,236",
            "140,272 40,304",
            "140,278 40,340",
          ),
      );
      stage.at(rotation(swing * 4, 250, 180), () =>
        fin(
          stage,
          "176,196 190,128 238,96 292,112 334,176 300,212 220,216",
          "210,204 204,160 212,112",
          "240,204 236,160 240,112",
          "270,204 268,112",
          "300,204 296,112",
        ),
      );
      fin(stage, "214,350 190,404 226,414 262,392 276,350");
      // The body comes after the tail and the upper and lower fins to cover their roots. Scales,
      // side fin and face lie on it and must follow.
      stage.piece(outline("122,268 164,200 236,152 324,146 404,180 448,240 452,288 414,344 338,388 244,386 166,336"), {
        color: "#ff8f5e",
        puff: 110,
        height: 0.95,
        ...shadowed(0.45, 10, 5),
        ...fur([0.84, 0.5, 0.42], [-0.4, 0.1], { length: 5 }),
        paint: (context) => softPatch(context, "#fff4de", 318, 388, 176, 82, -6, 0.6),
      });
      for (const place of points("186,232 186,282 226,206 226,256 226,306 268,280")) {
        stage.at(translation(...place), () =>
          thread(stage, points("-8,-20 9,-11 9,11 -8,20"), { width: 4.4, color: "#ffd2a4", shadow: 0.3 }),
        );
      }
      // The side fin swings between 8 and 40 degrees about its root at 268,318, while its height
      // goes from 0.8 to 1.
      stage.at(chain(translation(268, 318), rotation(24 + stretch * 16), scaling(1, 0.9 + 0.1 * swing)), () =>
        fin(stage, "0,-18 -54,-22 -86,6 -72,32 -30,34 6,18", "-6,-5 -78,-6", "-6,3 -78,10", "-6,10 -78,24"),
      );
      face(stage);
    },
  );
  stage.grade([60, 20, 450, 512]);
}
