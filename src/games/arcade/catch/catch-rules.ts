/*
 * Runs the catch game as a function from one state and one input to the next state. A tick ages
 * the feedback notes, steers the catcher, perhaps spawns an item, then lets the items fall one by
 * one and judges those that are caught or missed. The steps write to a fresh draft and leave the
 * old state as it was. Randomness comes from the state's rngState, so a seed and its inputs replay
 * the same game.
 */
import { distance, type Point } from "../../../shell/geometry";
import { clamp, TAU } from "../../../shell/numbers";
import { type AiDifficultyId, getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import { drawRandom } from "../../kit/seeded-random";
import type { ArcadeInput, ArcadeRules, ArcadeState } from "../arcade-rules";

export const CATCHER_SIZE = 60;
export const GROUND_Y = 350;
export const FEEDBACK_TICKS = 48;
export const CATCH_ITEM_KINDS = ["star", "heart", "ball", "apple", "gem"] as const;
const CATCHER_SPEED = 6;
/**
 * Limits for the catcher's left edge. With its size of 60, it spans 10 to 590 at most.
 */
const [LEFTMOST, RIGHTMOST] = [10, 530];
/** The boat is drawn 52 units to each side and an item 20, so that whatever touches the boat is caught. */
const CATCH_REACH = 71;

export const CATCH_SETTINGS: Readonly<Record<AiDifficultyId, { target: number; lives: number }>> = {
  "artificial-idiot": { target: 14, lives: 5 },
  "homo-sapiens": { target: 20, lives: 3 },
  "worker-intelligence": { target: 24, lives: 3 },
  "artificial-intelligence": { target: 25, lives: 4 },
};

export interface CatchItem extends Point {
  vy: number;
  kind: (typeof CATCH_ITEM_KINDS)[number];
  rotation: number;
}

export interface CatchFeedback extends Point {
  /** For how many more ticks the note is shown. */
  ticks: number;
  caught: boolean;
  streak: number;
}

export interface CatchState extends ArcadeState<{ type: "caught" | "missed"; item: CatchItem }> {
  settings: { target: number; lives: number; pace: number };
  rngState: number;
  /** The catcher's left edge. */
  petX: number;
  /** In radians. */
  tilt: number;
  score: number;
  lives: number;
  /** The level, which rises with every five catches. */
  difficulty: number;
  streak: number;
  spawnTimer: number;
  items: CatchItem[];
  feedback: CatchFeedback[];
}

function createCatchState(seed: number, difficulty: AiDifficultyId): CatchState {
  const settings = { ...CATCH_SETTINGS[difficulty], pace: getAiDifficultyProfile(difficulty).challengeMultiplier };
  return {
    settings,
    rngState: seed,
    petX: 270,
    tilt: 0,
    score: 0,
    lives: settings.lives,
    difficulty: 1,
    streak: 0,
    spawnTimer: 0,
    items: [],
    feedback: [],
    ticks: 0,
    outcome: null,
    events: [],
  };
}

/**
 * Moves by at most largestStep toward the target. The target is clamped first, so an unreachable
 * one stops at the limit: from 528 toward 870 with a limit of 530 gives 530.
 */
export function stepTowardClamped(
  current: number,
  target: number,
  largestStep: number,
  low: number,
  high: number,
): number {
  return clamp(current + clamp(clamp(target, low, high) - current, -largestStep, largestStep), low, high);
}

function steer(draft: CatchState, { moveX, pointerX }: ArcadeInput): void {
  // A held direction wins over the pointer. With neither, the catcher stays put and the tilt fades
  // by a fifth per tick.
  if (moveX) {
    draft.petX = clamp(draft.petX + moveX * CATCHER_SPEED, LEFTMOST, RIGHTMOST);
    draft.tilt = moveX * 0.15;
  } else if (pointerX !== null) {
    const nextX = stepTowardClamped(draft.petX, pointerX - CATCHER_SIZE / 2, CATCHER_SPEED, LEFTMOST, RIGHTMOST);
    // A full step of 6 gives 0.15, the same tilt as a held key.
    draft.tilt = (nextX - draft.petX) * 0.025;
    draft.petX = nextX;
  } else draft.tilt *= 0.8;
}

function spawn(draft: CatchState): void {
  const { pace } = draft.settings;
  // The wait shrinks with level and pace but never below 28 ticks. At pace 1, level 1 waits 65
  // ticks and level 3 waits 55.
  if (++draft.spawnTimer < Math.max(28, Math.round((70 - 5 * draft.difficulty) / pace))) return;
  draft.spawnTimer = 0;
  // The draws happen in the order x, speed, kind, rotation. Reordering these fields changes the
  // game a seed produces.
  draft.items.push({
    x: 30 + drawRandom(draft) * 540,
    y: -12,
    vy: (2 + 0.4 * draft.difficulty + drawRandom(draft)) * pace,
    kind: CATCH_ITEM_KINDS[Math.floor(drawRandom(draft) * CATCH_ITEM_KINDS.length)]!,
    rotation: drawRandom(draft) * TAU,
  });
}

function judge(draft: CatchState, item: CatchItem, caught: boolean): void {
  draft.streak = caught ? draft.streak + 1 : 0;
  if (caught) draft.score++;
  else draft.lives--;
  // Derived from the score, so it cannot drift: 4 points is level 1, 5 points is level 2.
  draft.difficulty = 1 + Math.floor(draft.score / 5);
  const note = { x: item.x, y: caught ? item.y - 28 : 340, ticks: FEEDBACK_TICKS, caught, streak: draft.streak };
  // Keeps the three latest notes and adds the new one, so at most four are shown.
  draft.feedback = [...draft.feedback.slice(-3), note];
  draft.events.push({ type: caught ? "caught" : "missed", item });
  // Tests the target before the lives, and settles the game at most once, since fall judges
  // nothing after an outcome.
  if (draft.score >= draft.settings.target) draft.outcome = "win";
  else if (draft.lives <= 0) draft.outcome = "loss";
}

/** Returns the item one tick on, or nothing once it is caught or missed. */
function fall(draft: CatchState, before: CatchItem): CatchItem[] {
  // Items later in the list stay untouched once the game is decided. This makes list order count
  // when a catch and a miss share a tick.
  if (draft.outcome) return [before];
  const item = { ...before, y: before.y + before.vy, rotation: before.rotation + 0.035 + 0.004 * draft.difficulty };
  const caught = distance(item, { x: draft.petX + CATCHER_SIZE / 2, y: GROUND_Y - CATCHER_SIZE / 2 }) < CATCH_REACH;
  // An item below the ground line stays in play until it passes 412, so it can still be caught on
  // the way if the boat gets close enough.
  if (!caught && item.y <= 412) return [item];
  judge(draft, item, caught);
  return [];
}

function stepCatch(state: CatchState, input: ArcadeInput): CatchState {
  // A finished game returns the same object, so further ticks change nothing.
  if (state.outcome) return state;
  // Notes age before new ones are added, so a new note starts with its full 48 ticks.
  const feedback = state.feedback.map((note) => ({ ...note, ticks: note.ticks - 1 })).filter(({ ticks }) => ticks > 0);
  // The item list is copied because spawn pushes into it; a shared array would alter the previous
  // state. The events start empty, so they describe this tick alone.
  const draft: CatchState = { ...state, ticks: state.ticks + 1, items: [...state.items], feedback, events: [] };
  // Steering comes first, so catches are measured from the catcher's new position. A newly spawned
  // item already falls in its first tick.
  steer(draft, input);
  spawn(draft);
  draft.items = draft.items.flatMap((item) => fall(draft, item));
  return draft;
}

export const CATCH_RULES: ArcadeRules<CatchState> = {
  create: createCatchState,
  step: stepCatch,
  score: ({ score, settings, lives }) => ({ collected: score, target: settings.target, livesRemaining: lives }),
};
