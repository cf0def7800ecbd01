import type { AiDifficultyProfile } from "../../host/session/ai-difficulty";
import { isOnGround, NET, type VolleyBody } from "./bodies";

const HOME_X = 450;
/** The AI stands this far behind the ball. From straight below, it would only hit the ball up and down. */
const STANCE_BEHIND_BALL = 20;
/** The AI jumps when the falling ball is this far above it. */
const JUMP_DISTANCE = 110;

export interface RivalSight {
  ball: VolleyBody;
  ticks: number;
  serveMs: number;
  pet: AiDifficultyProfile;
  /** -1..1: how the AI misreads the ball that is in flight. */
  misreading: number;
}

/** Sets the AI's speeds for this tick. */
export function steerRival(rival: VolleyBody, { ball, ticks, serveMs, pet, misreading }: RivalSight): void {
  const { skill, mistakeRate } = pet;
  const runGain = 0.034 + 0.056 * skill;
  const wobble = (1 - skill) * (((ticks * 37) % 11) - 5) * 3;
  const onMySide = ball.x > NET.x;
  // A runner who eases towards a moving ball trails it by its speed over the gain.
  const lead = serveMs > 0 ? 0 : ball.vx / runGain;
  // Squared, most misreadings are slight and a few are blunders.
  const error = misreading * Math.abs(misreading) * (27 + 200 * mistakeRate);
  const aim = onMySide ? ball.x + lead + STANCE_BEHIND_BALL + error : HOME_X;
  rival.vx = (aim + wobble - rival.x) * runGain;

  const inReach = rival.y - ball.y <= JUMP_DISTANCE && Math.abs(rival.x - ball.x) < 28 + 62 * skill;
  if (serveMs <= 0 && onMySide && ball.vy > 0 && inReach && isOnGround(rival)) rival.vy = -8.4 - 3.4 * skill;
}
