/*
 * Holds the rules of a game in which a figure bounces from platform to platform until it reaches a
 * target height or falls off the bottom. A step copies the state, then flies, lands and scrolls in
 * that order, all on the same draft. The figure never ends a step above the scroll line: the
 * platforms are pushed down instead and cameraY grows, which gives the score. Chance comes in only
 * through drawRandom, which works on the state.
 */
import type { AiDifficultyId } from "../../host/session/ai-difficulty";
import { STEP_MS } from "../../kit/fixed-step-clock";
import { drawRandom } from "../../kit/seeded-random";
import { ARCADE_CANVAS_WIDTH, type ArcadeInput, type ArcadeRules, type ArcadeState } from "../arcade-rules";

export const FIGURE_RADIUS = 24;
export const BOUNCE_LANDING_MS = 180;
export const UNITS_PER_METER = 10;
/** The view scrolls so that the figure never rises above this line. */
export const SCROLL_LINE = 160;
/**
 * Used only for the landing check, as platforms carry no height of their own.
 */
const PLATFORM_THICKNESS = 12;
const START = { x: 280, y: 300 };

export interface BounceSettings {
  /** In meters. */
  target: number;
  platformWidth: number;
  /**
   * Scrolling refills the list to this number.
   */
  platformCount: number;
}

/**
 * From first to last the target rises, while platforms get narrower and fewer.
 */
export const BOUNCE_SETTINGS: Readonly<Record<AiDifficultyId, BounceSettings>> = {
  "artificial-idiot": { target: 70, platformWidth: 112, platformCount: 9 },
  "homo-sapiens": { target: 100, platformWidth: 80, platformCount: 8 },
  "worker-intelligence": { target: 120, platformWidth: 72, platformCount: 7 },
  "artificial-intelligence": { target: 135, platformWidth: 64, platformCount: 6 },
};

export interface BouncePlatform {
  /** Its upper left corner. */
  x: number;
  y: number;
  width: number;
  /** For how much longer the platform dips after a landing. */
  landingMs: number;
}

export interface BounceState extends ArcadeState<{ type: "landed" }> {
  settings: BounceSettings;
  rngState: number;
  /** The figure's center. */
  petX: number;
  petY: number;
  vx: number;
  vy: number;
  landingMs: number;
  platforms: BouncePlatform[];
  /** How far the view has scrolled up. */
  cameraY: number;
  /** The height, in meters. */
  score: number;
}

/**
 * The place across is drawn before heightOf runs, which may draw as well. Swapping the two would
 * change the layout that a seed gives.
 */
function addPlatform(draft: BounceState, heightOf: () => number): void {
  const width = draft.settings.platformWidth;
  const x = drawRandom(draft) * (ARCADE_CANVAS_WIDTH - width);
  draft.platforms.push({ x, y: heightOf(), width, landingMs: 0 });
}

function createBounceState(seed: number, difficulty: AiDifficultyId): BounceState {
  const settings = BOUNCE_SETTINGS[difficulty];
  const draft: BounceState = {
    settings,
    rngState: seed,
    petX: START.x,
    petY: START.y,
    vx: 0,
    vy: -10,
    landingMs: 0,
    platforms: [],
    cameraY: 0,
    score: 0,
    ticks: 0,
    outcome: null,
    events: [],
  };
  // Heights go upwards from 350 in steps of 55: 350, 295, 240. The list stays ordered from lowest
  // to highest, since later platforms are added above the top one.
  for (let index = 0; index < settings.platformCount; index++) addPlatform(draft, () => 350 - 55 * index);
  // The lowest platform lies under the figure, or most games would be lost before the player has found the keys.
  draft.platforms[0]!.x = START.x - settings.platformWidth / 2;
  return draft;
}

function fly(draft: BounceState, { moveX }: ArcadeInput): void {
  // A held direction sets full speed at once; without one, a tenth of the speed is lost each tick.
  draft.vx = moveX ? moveX * 5 : draft.vx * 0.9;
  draft.petX += draft.vx;
  // The figure comes back in at the opposite limit, -48 or 600, and not by the distance it
  // overshot.
  if (draft.petX < -2 * FIGURE_RADIUS) draft.petX = ARCADE_CANVAS_WIDTH;
  else if (draft.petX > ARCADE_CANVAS_WIDTH) draft.petX = -2 * FIGURE_RADIUS;
  draft.vy += 0.4;
  draft.petY += draft.vy;
}

function land(draft: BounceState): void {
  const { petX, petY, vy } = draft;
  const feet = petY + FIGURE_RADIUS;
  // Taking vy off the feet gives their place a tick ago, so the last condition asks whether they
  // were then less than 12 below the top. This keeps a fast fall from skipping a platform: with y
  // 300 and vy 8, feet at 318 still land, having been at 310.
  const platform = draft.platforms.find(
    ({ x, y, width }) =>
      petX + FIGURE_RADIUS > x && petX - FIGURE_RADIUS < x + width && feet > y && feet < y + PLATFORM_THICKNESS + vy,
  );
  if (!platform) return;
  // Gravity of 0.4 a tick turns this into 29 rising ticks and a climb of 174 units.
  draft.vy = -12;
  draft.landingMs = BOUNCE_LANDING_MS;
  platform.landingMs = BOUNCE_LANDING_MS;
  draft.events.push({ type: "landed" });
}

function scroll(draft: BounceState): void {
  // Positive, as this is called only with the figure above the line. Figure and platforms move
  // down by the same amount, which keeps their distances.
  const rise = SCROLL_LINE - draft.petY;
  draft.petY = SCROLL_LINE;
  draft.cameraY += rise;
  draft.score = Math.floor(draft.cameraY / UNITS_PER_METER);
  if (draft.score >= draft.settings.target) draft.outcome = "win";
  for (const platform of draft.platforms) platform.y += rise;
  // Platforms go once they are 20 units below the stage's lower edge.
  draft.platforms = draft.platforms.filter(({ y }) => y < 420);
  while (draft.platforms.length < draft.settings.platformCount) {
    // Measured from the highest platform so far: 50 units up, plus a random share of 20.
    addPlatform(draft, () => Math.min(...draft.platforms.map(({ y }) => y)) - 50 - drawRandom(draft) * 20);
  }
}

/**
 * An ended game comes back as the very same object. Otherwise the given state stays untouched,
 * which is why the platforms are copied one by one: landing and scrolling write to them.
 */
function stepBounce(state: BounceState, input: ArcadeInput): BounceState {
  if (state.outcome) return state;
  const waned = (ms: number) => Math.max(0, ms - STEP_MS);
  const draft: BounceState = {
    ...state,
    ticks: state.ticks + 1,
    landingMs: waned(state.landingMs),
    platforms: state.platforms.map((platform) => ({ ...platform, landingMs: waned(platform.landingMs) })),
    events: [],
  };
  fly(draft, input);
  // Tested after gravity has been added, so a rising figure passes through platforms from below.
  if (draft.vy > 0) land(draft);
  if (draft.petY < SCROLL_LINE) scroll(draft);
  // Can't overwrite a win, because scrolling has just put a winning figure at 160.
  if (draft.petY > 450) draft.outcome = "loss";
  return draft;
}

export const BOUNCE_RULES: ArcadeRules<BounceState> = {
  create: createBounceState,
  step: stepBounce,
  score: ({ score, settings }) => ({ height: score, target: settings.target }),
};

/** The figure's height against its usual one; its width is 2 minus that. */
export function computeBounceSquash(vy: number, landingMs: number, reducedMotion: boolean): number {
  if (reducedMotion) return 1;
  const base = vy < 0 ? 1.15 : 0.9;
  // Starts at 0.72 on landing and returns to the base as the time runs out: rising with 45 ms left
  // gives 0.72 + 0.43 × 0.75, about 1.04.
  return landingMs > 0 ? 0.72 + (base - 0.72) * (1 - Math.min(1, landingMs / BOUNCE_LANDING_MS)) : base;
}
