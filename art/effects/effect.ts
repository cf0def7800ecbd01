import type { InteractionState } from "../../src/rig/clips/interaction-states";
import { INTERACTION_KEYFRAMES } from "../../src/rig/clips/whole-image/interaction-keyframes";
import type { Vec } from "../felt/points";
import type { Diorama, Spot } from "../world/kit/diorama";

// Effects are drawn in the pet canvas at twice its size, 600 by 700. A doll stands in the middle of it: the top of its
// head at y 160, its eyes at 385, shoulders at 465 and feet at 650; the head reaches from x 176 to 424.

export const UNITS_PER_CANVAS_UNIT = 2;

/** The whole body turns and stretches about this point. */
const BODY_CENTER = [300, 410] as const;

/** One of the ten frames of a sheet. */
export class Frame {
  constructor(
    readonly state: InteractionState,
    readonly index: number,
  ) {}

  /** This frame's value, from one for each frame. */
  pick(values: string): number {
    return Number(values.trim().split(/\s+/)[this.index]);
  }

  /** This frame's "x,y,scale,degrees", from one for each frame; "-" leaves the prop out. */
  spot(track: string): Spot {
    const word = track.trim().split(/\s+/)[this.index]!;
    const [x = 0, y = 0, scale = 1, degrees = 0] = word === "-" ? [0, 0, 0] : word.split(",").map(Number);
    return [x, y, scale, degrees];
  }

  /** How far through the frames `first` to `last` this one is: within 0..1 for them, outside it for the others. */
  age(first: number, last: number): number {
    return (this.index - first + 0.5) / (last - first + 1);
  }

  during(first: number, last: number): boolean {
    return this.index >= first && this.index <= last;
  }

  /** Where a point of the resting body is while this frame shows, half way to the next pose. */
  onBody(x: number, y: number): Vec {
    const poses = INTERACTION_KEYFRAMES[this.state].slice(this.index, this.index + 2);
    const mean = (channel: keyof (typeof poses)[number], neutral: number) =>
      poses.reduce((sum, pose) => sum + (pose[channel] ?? neutral), 0) / poses.length;
    const [centerX, centerY] = BODY_CENTER;
    return [
      centerX + (x - centerX) * mean("scaleX", 1) + mean("offsetX", 0) * UNITS_PER_CANVAS_UNIT,
      centerY + (y - centerY) * mean("scaleY", 1) + mean("offsetY", 0) * UNITS_PER_CANVAS_UNIT,
    ];
  }

  /** The size of a prop that pops up at the start and shrinks away at the end: felt never fades. */
  get presence(): number {
    return this.pick("0.55 0.9 1 1 1 1 1 1 0.9 0.45");
  }
}

/** Frame 4 is the only one shown under reduced motion, so it tells the whole story. */
export type Effect = (stage: Diorama, frame: Frame) => void;
