/** The key poses of a photo character's action pack, in the order in which they are generated. */
export const PHOTO_ACTION_PACK_ACTIONS = [
  "idle",
  "walk",
  "run",
  "crouch",
  "kneel",
  "crawl",
  "sit",
  "lieSleep",
] as const;

export type PhotoActionId = (typeof PHOTO_ACTION_PACK_ACTIONS)[number];

const LOOP_DURATIONS_MS: Partial<Record<PhotoActionId, number>> = {
  idle: 900,
  walk: 720,
  run: 480,
  crawl: 720,
  lieSleep: 1800,
};
const ONE_SHOT_DURATION_MS = 1000;

export function photoActionDurationMs(actionId: PhotoActionId): number {
  return LOOP_DURATIONS_MS[actionId] ?? ONE_SHOT_DURATION_MS;
}

export function isLoopingPhotoAction(actionId: PhotoActionId): boolean {
  return actionId in LOOP_DURATIONS_MS;
}
