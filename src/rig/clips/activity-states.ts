/** Everyday activities that last until another state is played. The same ids name their scenes and skeletal clips. */
export const SUSTAINED_ACTIVITY_STATES = [
  "useRestroom",
  "takeShower",
  "flyAirplane",
  "rideTrain",
  "driveCar",
  "phoneCall",
  "sleepInBed",
  "shopAtMall",
  "workout",
  "swim",
  "seeDoctor",
  "cook",
  "eatMeal",
  "deskWork",
  "readBook",
  "watchTV",
  "doLaundry",
  "cleanRoom",
] as const;

export type SustainedActivityState = (typeof SUSTAINED_ACTIVITY_STATES)[number];

export function isSustainedActivityState(value: unknown): value is SustainedActivityState {
  return SUSTAINED_ACTIVITY_STATES.includes(value as SustainedActivityState);
}
