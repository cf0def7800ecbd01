import type { FrameClock } from "../../shell/frame-clock";
import { clamp } from "../../shell/numbers";
import { createTrainingAttackState, stepTrainingAttack, type TrainingAttackState } from "./training-attack";
import type { TrainingDefenseMode } from "./training-dummy";
import type { TrainingScene } from "./training-scene";

const FIRST_STEP_MS = 16;
/** A slow machine shows the attack slowly instead of skipping its hit. */
const LONGEST_STEP_MS = 34;
const REST_MS = 850;
const READOUT_INTERVAL_MS = 70;

interface TrainingViews {
  /** Called in every frame. */
  draw(state: TrainingAttackState): void;
  /** Called seldom, but at once when a run begins, hits or ends. */
  read(state: TrainingAttackState): void;
}

/** Plays the attack again and again, with a rest in between, until the returned function is called. */
export function runTraining(
  scene: TrainingScene,
  mode: TrainingDefenseMode,
  clock: FrameClock,
  views: TrainingViews,
): () => void {
  let state = createTrainingAttackState(scene);
  let lastFrameAt: number | null = null;
  let lastReadAt = 0;
  let restedMs = 0;
  let cancel = clock.nextFrame(onFrame);
  views.read(state);

  function onFrame(now: number): void {
    const elapsedMs = lastFrameAt === null ? FIRST_STEP_MS : clamp(now - lastFrameAt, 0, LONGEST_STEP_MS);
    lastFrameAt = now;
    const before = state;
    restedMs = before.progress < 1 ? 0 : restedMs + elapsedMs;
    // It is stepped during the rest too, or an impact that outlasts the attack would hang in the air.
    state = restedMs < REST_MS ? stepTrainingAttack(scene, before, elapsedMs, mode) : createTrainingAttackState(scene);

    const isNews = !before.impact !== !state.impact || before.progress < 1 !== state.progress < 1;
    if (isNews || (state.progress < 1 && now - lastReadAt >= READOUT_INTERVAL_MS)) {
      lastReadAt = now;
      views.read(state);
    }
    views.draw(state);
    cancel = clock.nextFrame(onFrame);
  }

  return () => cancel();
}
