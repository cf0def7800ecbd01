import type { SustainedActivityState } from "../../rig/clips/activity-states";

/**
 * A real person is mostly legs, and would stand on the table where a stocky figure sits behind it. These replace the
 * factor on a photo's size and add to its offset, in canvas units.
 */
export const LIFELIKE_PLACEMENTS: Partial<Record<SustainedActivityState, { scale: number; drop: number }>> = {
  flyAirplane: { scale: 0.7, drop: 20 },
  rideTrain: { scale: 0.76, drop: 20 },
  driveCar: { scale: 0.84, drop: 22 },
  phoneCall: { scale: 0.8, drop: 20 },
  sleepInBed: { scale: 0.7, drop: 0 },
  shopAtMall: { scale: 0.72, drop: 0 },
  workout: { scale: 0.7, drop: -8 },
  swim: { scale: 0.8, drop: 24 },
  cook: { scale: 0.84, drop: 16 },
  eatMeal: { scale: 0.82, drop: 34 },
  deskWork: { scale: 0.76, drop: 22 },
  readBook: { scale: 0.8, drop: 32 },
  watchTV: { scale: 0.8, drop: 34 },
  doLaundry: { scale: 0.72, drop: -8 },
  cleanRoom: { scale: 0.72, drop: 4 },
};
