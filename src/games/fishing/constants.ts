// The measures that the rules share with the AI, the coach and the drawing. Positions are pixels on a stage of
// 760 × 456, times are milliseconds.

export const FISHING_STEP_MS = 1000 / 60;
export const ROUND_MS = 32_000;

export const FISH_BOUNDS = { left: 100, right: 601, top: 142, bottom: 373 } as const;
export const HOOK_BOUNDS = { left: 68, right: 633, top: 120, bottom: 395 } as const;

export const FISHING_HOOK_RADIUS = 42;
export const HOOK_MISS_MS = 380;
export const HOOK_IMMUNITY_MS = 1500;
/** A fish that was hooked less long ago dashes to little effect. */
export const HOOK_GRACE_MS = 450;
export const PULL_COMMIT_MS = 240;
/** A brace of this quality or more is good; one of its negative or less is wrong. */
export const GOOD_BRACE = 0.55;

/** The range of the catch meter in which a dash can be perfect. */
export const FISHING_GREEN_ZONE_LOW = 50;
export const FISHING_GREEN_ZONE_HIGH = 78;

/** Every dash asks for this much energy, though a perfect one costs less. */
export const DASH_ENERGY = 24;
export const DASH_COOLDOWN_MS = 3000;
export const DASH_FX_MS = 340;
export const PERFECT_DASH_FX_MS = 520;

export const NET_RADIUS = 86;
export const NET_COOLDOWN_MS = 7000;
export const NET_WINDUP_MS = 300;
export const NET_OPEN_MS = 720;
/** A fish is hooked after so long in the open net. */
export const NET_SNARE_MS = 300;
export const NET_ESCAPE_FX_MS = 360;

export const TIDE_WARNING_MS = 900;
export const TIDE_FLOW_MS = 3200;
export const TIDE_HALF_HEIGHT = 42;
/** Pixels a second. */
export const TIDE_SPEED = 46;
