import type { Point } from "../../../shell/geometry";
import {
  type AiDifficultyId,
  type AiDifficultyProfile,
  getAiDifficultyProfile,
} from "../../host/session/ai-difficulty";
import { STEP_MS } from "../../kit/fixed-step-clock";
import { drawRandom } from "../../kit/seeded-random";
import type { ArcadeInput, ArcadeRules, ArcadeState } from "../arcade-rules";
import {
  bodiesOverlap,
  createVolleyBody,
  flyBall,
  integrateVolleyBody,
  isOnGround,
  NET,
  resolveBodyCollision,
  type VolleyBody,
} from "./bodies";
import { steerRival } from "./volleyball-ai";

export const POINTS_TO_WIN = 5;
export const SERVE_HOLD_MS = 1100;
const HIT_CUE_COOLDOWN_MS = 140;

export type VolleySide = "player" | "ai";

export interface VolleyEvent extends Point {
  type: "jump" | "hit" | "net" | "point";
  /** Who jumped, hit or scored; at the net, on whose side. */
  side: VolleySide;
}

export interface VolleyballState extends ArcadeState<VolleyEvent> {
  pet: AiDifficultyProfile;
  /** The first ball hangs until the player has found the keys. */
  hasBegun: boolean;
  rngState: number;
  /** -1..1, drawn anew for every flight of the ball, so that the same serve does not always end the same way. */
  misreading: number;
  player: VolleyBody;
  ai: VolleyBody;
  ball: VolleyBody;
  playerScore: number;
  aiScore: number;
  /** How long the ball still hangs before the serve. */
  serveMs: number;
  /** Who took the last point, until the ball is released. */
  pointFor: VolleySide | null;
  hitCueCooldownMs: number;
}

function createVolleyballState(seed: number, difficulty: AiDifficultyId): VolleyballState {
  return {
    pet: getAiDifficultyProfile(difficulty),
    hasBegun: false,
    rngState: seed,
    misreading: 0,
    player: createVolleyBody(120, 335, 25, 0.6, 0),
    ai: createVolleyBody(480, 335, 25, 0.6, 0),
    ball: { ...createVolleyBody(150, 100, 15, 0.35, 0.85), vx: 2, vy: -3 },
    playerScore: 0,
    aiScore: 0,
    serveMs: SERVE_HOLD_MS,
    pointFor: null,
    hitCueCooldownMs: 0,
    ticks: 0,
    outcome: null,
    events: [],
  };
}

/** The ball stays held for the tick in which the time runs out. */
export function computeServeHold(remainingMs: number, elapsedMs: number) {
  return { remainingMs: Math.max(0, remainingMs - Math.max(0, elapsedMs)), holdBall: remainingMs > 0 };
}

function serveVolleyball(draft: VolleyballState, toPlayerSide: boolean): void {
  draft.ball = { ...draft.ball, x: toPlayerSide ? 150 : 450, y: 100, vx: toPlayerSide ? -1 : 1, vy: -2 };
  draft.serveMs = SERVE_HOLD_MS;
}

function report(draft: VolleyballState, type: VolleyEvent["type"], side: VolleySide, { x, y }: Point): void {
  draft.events.push({ type, side, x, y });
}

function movePlayer(draft: VolleyballState, { moveX, jump }: ArcadeInput): void {
  const { player } = draft;
  player.vx = moveX ? moveX * 5 : player.vx * 0.8;
  if (jump && isOnGround(player)) {
    player.vy = -12;
    report(draft, "jump", "player", player);
  }
  integrateVolleyBody(player, 10, 275);
}

function touch(draft: VolleyballState, side: VolleySide): void {
  const { ball } = draft;
  if (!bodiesOverlap(draft[side], ball)) return;
  resolveBodyCollision(draft[side], ball);
  // A ball under a player's feet gets no lift, or it would carry the player up to the sky and keep both there.
  if (ball.y <= draft[side].y) ball.vy -= 3;
  if (draft.hitCueCooldownMs > 0) return;
  draft.hitCueCooldownMs = HIT_CUE_COOLDOWN_MS;
  report(draft, "hit", side, ball);
}

function awardPoint(draft: VolleyballState): void {
  const side = draft.ball.x < NET.x ? "ai" : "player";
  draft.pointFor = side;
  report(draft, "point", side, draft.ball);
  if (++draft[`${side}Score`] >= POINTS_TO_WIN) draft.outcome = side === "player" ? "win" : "loss";
  else serveVolleyball(draft, side === "ai");
}

function playBall(draft: VolleyballState): void {
  const { ball } = draft;
  draft.pointFor = null;
  if (flyBall(ball)) report(draft, "net", ball.x < NET.x ? "player" : "ai", ball);
  touch(draft, "player");
  touch(draft, "ai");
  if (isOnGround(ball)) awardPoint(draft);
  if (draft.events.some(({ type }) => type !== "jump")) draft.misreading = drawRandom(draft) * 2 - 1;
}

function stepVolleyball(state: VolleyballState, input: ArcadeInput): VolleyballState {
  if (state.outcome) return state;
  const draft: VolleyballState = {
    ...state,
    player: { ...state.player },
    ai: { ...state.ai },
    ball: { ...state.ball },
    ticks: state.ticks + 1,
    hasBegun: state.hasBegun || input.moveX !== 0 || input.jump,
    hitCueCooldownMs: Math.max(0, state.hitCueCooldownMs - STEP_MS),
    events: [],
  };
  movePlayer(draft, input);
  steerRival(draft.ai, draft);
  integrateVolleyBody(draft.ai, 325, 590);
  if (!draft.hasBegun) return draft;
  const { remainingMs, holdBall } = computeServeHold(draft.serveMs, STEP_MS);
  draft.serveMs = remainingMs;
  if (!holdBall) playBall(draft);
  return draft;
}

export const VOLLEYBALL_RULES: ArcadeRules<VolleyballState> = {
  create: createVolleyballState,
  step: stepVolleyball,
  score: ({ playerScore, aiScore }) => ({ player: playerScore, ai: aiScore }),
};
