import { LIFE_SCENES } from "../../actions/people/life-scenes";

/** The same ids name the scenes and skeletal clips of these activities. */
export type SustainedActivityState = keyof typeof LIFE_SCENES;

export const SUSTAINED_ACTIVITY_STATES = Object.keys(LIFE_SCENES) as readonly SustainedActivityState[];

export function isSustainedActivityState(value: unknown): value is SustainedActivityState {
  return SUSTAINED_ACTIVITY_STATES.includes(value as SustainedActivityState);
}
