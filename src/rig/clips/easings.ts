/** Maps progress 0..1 to eased progress 0..1. */
export type Easing = (progress: number) => number;

export const ANIMATION_EASINGS = {
  linear: (t) => t,
  // Two parabolas that meet at 0.5: 0.25 gives 0.125 and 0.75 gives 0.875.
  easeInOut: (t) => (t < 0.5 ? 2 * t * t : -1 + (4 - 2 * t) * t),
  easeOut: (t) => t * (2 - t),
} as const satisfies Record<string, Easing>;
