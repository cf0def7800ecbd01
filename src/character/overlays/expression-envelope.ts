import { smoothstep } from "../../shell/numbers";

const RISE_ENDS = 0.18;
const FALL_BEGINS = 0.74;

/** How strongly an expression shows after `progress` (0..1) of its time: a quick rise, a hold and a soft fall. */
export function expressionIntensity(progress: number): number {
  if (progress < RISE_ENDS) return 1 - (1 - progress / RISE_ENDS) ** 3;
  return 1 - smoothstep(FALL_BEGINS, 1, progress);
}
