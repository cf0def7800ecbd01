// What the three arcade games' rules share. Places are in stage units with y downwards; one tick is a sixtieth of a
// second, and speeds are in units a tick.
import type { Size } from "../../shell/geometry";
import type { AiDifficultyId } from "../host/session/ai-difficulty";
import type { GameOutcome } from "../kit/game-props";
import type { Direction } from "../kit/player-input";

export const ARCADE_CANVAS_WIDTH = 600;
export const ARCADE_CANVAS_HEIGHT = 400;
export const ARCADE_STAGE: Size = { width: ARCADE_CANVAS_WIDTH, height: ARCADE_CANVAS_HEIGHT };

export interface ArcadeInput {
  moveX: Direction;
  jump: boolean;
  /** Where on the stage the pointer is dragged. */
  pointerX: number | null;
}

export const NO_ARCADE_INPUT: ArcadeInput = { moveX: 0, jump: false, pointerX: null };

export interface ArcadeState<Event = unknown> {
  ticks: number;
  /** Null while the game runs. */
  outcome: GameOutcome | null;
  /** What the last tick alone has brought. */
  events: Event[];
}

export interface ArcadeRules<State extends ArcadeState> {
  create(seed: number, difficulty: AiDifficultyId): State;
  /** One tick. An ended game stays as it is. */
  step(state: State, input: ArcadeInput): State;
  /** The figures of the settlement. */
  score(state: State): Record<string, number>;
}
