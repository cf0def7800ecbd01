/*
 * Gives each sustained activity the small looping animation of its scene: which cue plays, how
 * long a cycle lasts and in how many steps. The table is plain data, looked up by state.
 */
import type { SustainedActivityState } from "../../rig/clips/activity-states";

export type SustainedSceneCue =
  | "occupied-light"
  | "water-drops"
  | "cloud-drift"
  | "window-streaks"
  | "road-flow"
  | "signal-rings"
  | "sleep-breath"
  | "store-glimmer"
  | "gym-display"
  | "pool-stroke"
  | "clinic-monitor"
  | "stove-flame"
  | "meal-steam"
  | "monitor-refresh"
  | "page-flutter"
  | "television-scan"
  | "washer-drum"
  | "cleaning-sweep";

/** A scene's small animation, which moves in steps, like stop motion. */
export interface SustainedSceneMotionProfile {
  /**
   * Steps in one cycle; durationMs divided by this is how long a step stands still.
   */
  frameCount: number;
  /** One cycle: as long as the body's clip for the same activity. */
  durationMs: number;
  cue: SustainedSceneCue;
}

/**
 * Ten steps for every scene, so the duration alone sets the pace: cook's 3200 ms make steps of 320
 * ms, watchTV's 6200 ms steps of 620 ms.
 */
const cycle = (durationMs: number, cue: SustainedSceneCue) => ({ frameCount: 10, durationMs, cue });

/**
 * The Record type makes a new activity state a compile error until it has a profile.
 */
export const SUSTAINED_SCENE_MOTION_PROFILES: Readonly<Record<SustainedActivityState, SustainedSceneMotionProfile>> = {
  useRestroom: cycle(4800, "occupied-light"),
  takeShower: cycle(4200, "water-drops"),
  flyAirplane: cycle(5800, "cloud-drift"),
  rideTrain: cycle(5200, "window-streaks"),
  driveCar: cycle(3600, "road-flow"),
  phoneCall: cycle(4600, "signal-rings"),
  sleepInBed: cycle(5600, "sleep-breath"),
  shopAtMall: cycle(1700, "store-glimmer"),
  workout: cycle(2600, "gym-display"),
  swim: cycle(2800, "pool-stroke"),
  seeDoctor: cycle(5000, "clinic-monitor"),
  cook: cycle(3200, "stove-flame"),
  eatMeal: cycle(3800, "meal-steam"),
  deskWork: cycle(2900, "monitor-refresh"),
  readBook: cycle(4400, "page-flutter"),
  watchTV: cycle(6200, "television-scan"),
  doLaundry: cycle(3600, "washer-drum"),
  cleanRoom: cycle(2800, "cleaning-sweep"),
};
