/** How long each of the ten frames of an interaction lasts. The effect sheet and the body's motion both follow it. */
export const INTERACTION_FRAME_DURATIONS_MS = {
  remoteWhip: [110, 100, 90, 80, 65, 85, 110, 135, 150, 190],
  remoteSlap: [120, 100, 90, 75, 70, 90, 110, 130, 150, 190],
  remotePistolShot: [130, 110, 95, 70, 70, 80, 85, 120, 150, 190],
  remoteRocketBlast: [140, 120, 110, 85, 80, 90, 95, 145, 170, 220],
  remoteGrenadeBlast: [130, 120, 110, 95, 100, 100, 75, 155, 190, 605],
  remoteKiss: [130, 115, 100, 90, 90, 105, 125, 140, 165, 210],
  remoteHeadPat: [125, 110, 95, 100, 100, 110, 135, 155, 170, 215],
  remoteFingerPress: [130, 115, 100, 95, 100, 120, 135, 155, 175, 220],
  remoteLift: [130, 115, 105, 100, 110, 130, 150, 165, 180, 225],
  remoteFrisbeeCatch: [105, 85, 80, 75, 75, 90, 110, 145, 160, 220],
  remoteWaterSplash: [125, 105, 90, 80, 75, 90, 115, 140, 170, 235],
  remoteRoseGift: [120, 100, 90, 85, 80, 100, 115, 140, 170, 260],
  remoteGiftBox: [125, 105, 95, 90, 85, 110, 125, 150, 180, 270],
  remoteLipstickGift: [120, 100, 90, 85, 80, 100, 115, 140, 170, 260],
  remoteConsoleGift: [125, 105, 95, 90, 85, 110, 125, 150, 180, 270],
  remoteCakeGift: [130, 110, 100, 95, 90, 115, 130, 155, 185, 280],
  remoteSpringChair: [125, 95, 85, 80, 85, 105, 125, 175, 200, 330],
  remoteEarTug: [120, 105, 95, 90, 100, 115, 130, 145, 175, 235],
  remoteLoveHeart: [120, 100, 90, 85, 90, 105, 120, 145, 180, 255],
  remotePlushCar: [130, 105, 95, 90, 90, 110, 125, 150, 180, 300],
  remoteBalloonFly: [135, 110, 100, 95, 100, 120, 140, 160, 190, 320],
  remoteMassage: [125, 110, 105, 100, 105, 115, 130, 150, 180, 255],
  remoteHandsHug: [125, 110, 100, 95, 105, 125, 140, 155, 180, 270],
  remoteHandsCradle: [130, 115, 105, 100, 110, 130, 150, 165, 185, 285],
  remoteBurgerCola: [135, 120, 110, 105, 110, 120, 130, 155, 185, 290],
} as const;

/** Something that is done to the companion: a pat, a gift, a splash of water. */
export type InteractionState = keyof typeof INTERACTION_FRAME_DURATIONS_MS;

/**
 * `Object.keys` is typed as plain strings, so the cast restores the names. It holds because the
 * table is a literal with just these keys, and they come in the order they are written.
 */
export const INTERACTION_STATES = Object.keys(INTERACTION_FRAME_DURATIONS_MS) as readonly InteractionState[];

/**
 * Narrows a value of unknown origin, such as a state name, to one that can index the table.
 */
export function isInteractionState(value: unknown): value is InteractionState {
  // `Object.hasOwn` looks at the table's own keys only; with `in`, an inherited name like
  // "toString" would pass as an interaction. The type check turns away null, numbers and objects
  // before they are used as a key.
  return typeof value === "string" && Object.hasOwn(INTERACTION_FRAME_DURATIONS_MS, value);
}

/**
 * The whole length is the sum of the ten frames, for example 1115 ms for `remoteWhip`.
 */
export function interactionEffectDurationMs(state: InteractionState): number {
  // The table is `as const`, so its numbers have literal types. The explicit `number` lets the
  // running total be a sum that is not itself one of them.
  return INTERACTION_FRAME_DURATIONS_MS[state].reduce<number>((total, duration) => total + duration, 0);
}
