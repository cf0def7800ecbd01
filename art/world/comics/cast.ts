import type { FaceMood } from "../../../src/actions/faces/face-mood";
import { withAlpha } from "../../../src/shell/color";
import { type Figure, GROUND } from "../../animals/figure";
import { RED_DETECTIVE } from "../../dolls/cast";
import { firstLook } from "../../dolls/exports/first-look";
import type { Sitter } from "../../dolls/exports/sitter";
import { drawDoll } from "../../dolls/figure/draw-doll";
import type { Pose } from "../../dolls/figure/pose";
import { multiply, scaling } from "../../felt/matrix";
import { bead } from "../../felt/notions";
import { release } from "../../felt/pictures";
import { Stage } from "../../felt/stage";
import { type Diorama, prop } from "../kit/diorama";

export const LAUGHING: FaceMood = { eyes: "happy", mouth: "mouth-laugh", flushed: true };
export const WINKING: FaceMood = { firstEye: "happy", mouth: "mouth-open" };

export interface Role {
  pose: Pose;
  mood?: FaceMood;
  /** The detective if left out. */
  actor?: Sitter;
}

/** Sews a figure on a stage of its own, in its own shades and with fibers to its size, and lays it on with a shadow. */
function layOn(stage: Diorama, sew: (apart: Stage) => void): void {
  const size = Math.hypot(stage.matrix[0], stage.matrix[1]);
  const apart = new Stage(stage.width, stage.height, { unit: size * stage.unit });
  apart.at(multiply(scaling(1 / size), stage.matrix), sew);
  const { context } = stage;
  context.save();
  context.shadowColor = withAlpha("#3a1a2c", 0.4);
  context.shadowBlur = 8 * stage.scale;
  context.shadowOffsetX = 2.5 * stage.scale;
  context.shadowOffsetY = 4 * stage.scale;
  context.drawImage(apart.canvas, 0, 0);
  context.restore();
  release(apart.canvas);
}

/** Its soles on the origin, 452 high. */
export const doll = prop((stage, { pose, mood, actor = RED_DETECTIVE }: Role) => {
  layOn(stage, (apart) => drawDoll(apart, actor, pose, firstLook(actor, mood)));
});

/** Its feet on the origin, with beads for the eyes that the application would sew on. */
export const animal = prop((stage, { framing, layers, face }: Figure, iris: string) => {
  stage.put([-framing.centerX, -GROUND], () =>
    layOn(stage, (apart) => {
      for (const layer of layers) layer.draw(apart);
      for (const [x, y] of face.eyes) bead(apart, x, y, face.eyeRadius, face.eyeRadius * 1.1, { iris });
    }),
  );
});
