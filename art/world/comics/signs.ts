// What the comics say instead of words.

import { stitch } from "../../felt/needlework";
import { star } from "../../felt/notions";
import { cord, outline, points, sweep } from "../../felt/outlines";
import { hem } from "../../felt/points";
import { ellipse, pillow } from "../../felt/shapes";
import { felt, INK } from "../kit/cloth";
import { type Diorama, prop } from "../kit/diorama";

/** The mouse pointer, its tip at the origin. */
export const pointer = prop((stage) => {
  const arrow = outline("0,0! 58,54! 34,58! 48,88! 31,96! 17,65! 0,82!");
  stage.piece(arrow, felt(INK.navy, 6));
  // Drawn second and pulled in by 4.5, the white leaves the navy showing as a rim.
  stage.piece(hem(arrow, 4.5), felt(INK.white, 9, { shadow: false }));
});

/** A sewn arrow through "x,y x,y …". */
export function trail(stage: Diorama, course: string, color: string): void {
  const line = sweep(course);
  stitch(stage, line, { length: 12, gap: 11, width: 5.5, color });
  // The direction comes from the third point from the end, so the swept line needs at least three
  // points. A last stretch from 0,0 to 10,10 gives 45 degrees.
  const [[fromX, fromY], [x, y]] = [line.at(-3)!, line.at(-1)!];
  const heading = (Math.atan2(y - fromY, x - fromX) * 180) / Math.PI;
  // The head's origin is the end of the line and its tip lies 20 units beyond, so a course should
  // stop that far short of its target.
  stage.put([x, y, 1, heading], () => stage.piece(outline("20,0! -6,15! -1,0! -6,-15!"), felt(color, 6)));
}

export function glints(stage: Diorama, places: string): void {
  for (const [index, [x, y]] of points(places).entries()) {
    // Sizes repeat in threes by place in the list: 16, 12.5, 9, then 16 again.
    star(stage, x, y, 16 - (index % 3) * 3.5, INK.sun, { points: 4, notch: 0.42 });
  }
}

/** Around its middle, its tail to the lower left. */
export const speechBubble = prop((stage) => {
  stage.piece([pillow(0, 0, 52, 41, 2.5), outline("-30,24! -38,60! 0,34!")], felt(INK.white, 14));
});

export const musicNote = prop((stage, color: string) => {
  stage.piece(
    [ellipse(0, 0, 11, 8.5, -20), cord("8,-2 8,-38", 2.8), cord("9,-36,4 20,-28,4.4 23,-16,2")],
    felt(color, 6),
  );
});
