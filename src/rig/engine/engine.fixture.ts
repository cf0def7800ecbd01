import { ManualClock } from "../../shell/manual-clock.fixture";
import { fromRestToRest, looping, restToRest } from "../clips/authoring";
import { BUILT_IN_CLIPS } from "../clips/library";
import { storedClip } from "../clips/stored-clip.fixture";
import { isShieldState, isWeaponState } from "../equipment/state-keys";
import { AnimationEngine } from "./animation-engine";

/**
 * An engine with the built-in clips, the rig clip "mine", the condition "injured" and empty equipment clips.
 * `reported` lists the state changes from the end of `prepare` on, `built` the equipment clips that were made.
 */
export function createTestEngine(prepare?: (engine: AnimationEngine) => void) {
  const clock = new ManualClock();
  const built: string[] = [];
  const engine = new AnimationEngine({
    clock,
    clips: BUILT_IN_CLIPS,
    conditions: {
      clips: (["Human", "Quadruped", "Bird"] as const).map((kind) =>
        looping(`condition${kind}Injured`, 1000, fromRestToRest()),
      ),
      clipName(state, species) {
        const kind = species === "human" ? "Human" : species === "bird" ? "Bird" : "Quadruped";
        return state === "injured" ? `condition${kind}Injured` : null;
      },
    },
    buildEquipmentClip(state) {
      if (!isWeaponState(state) && !isShieldState(state)) return null;
      built.push(state);
      return restToRest(state, 600, []);
    },
  });
  engine.setRigClips([storedClip(fromRestToRest())]);
  prepare?.(engine);
  const reported: string[] = [];
  engine.setStateChangeCallback((state) => reported.push(state));
  return { engine, clock, reported, built };
}

/** The engine tells the name of its clip only during an expression, so this starts one. */
export function playingClip(engine: AnimationEngine): string {
  engine.play("exprBlush");
  return engine.getRenderableState();
}
