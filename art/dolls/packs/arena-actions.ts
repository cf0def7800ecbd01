// The fighting game picks actions by id and draws only their body pictures, so these have a face sewn in.
import type { FaceMood } from "../../../src/actions/faces/face-mood";
import { sewnFeatures } from "../exports/sewn-features";
import type { Sitter } from "../exports/sitter";
import type { ActionPlan } from "../exports/sprite-plan";
import { HEADINGS, walk } from "../moves/gaits";
import type { Move } from "../moves/move";
import { block, bounceOnGuard, dodge, ON_GUARD, parry, punch, reel } from "../moves/sparring";
import { fallDown, getHit, knockAway } from "../moves/tumbles";
import { action, looping } from "./actions";

const READY: FaceMood = { brows: "set" };
const FIERCE: FaceMood = { brows: "cross", mouth: "mouth-open" };
const BRACED: FaceMood = { eyes: "squeezed", brows: "cross", mouth: "mouth-flat" };
const STARTLED: FaceMood = { eyes: "startled", brows: "raised", mouth: "mouth-o" };
const HURT: FaceMood = { eyes: "squeezed", brows: "worried", mouth: "mouth-o" };
const DIZZY: FaceMood = { eyes: "spiral", brows: "worried", mouth: "mouth-wave" };

/**
 * Binds the sitter once, so that an action below needs to give only what sets it apart. The
 * returned builder wraps the move in a guard stance, hands it to `action`, and then spreads that
 * plan to add the features sewn for this sitter in the given mood.
 */
function fighting(sitter: Sitter) {
  return (id: string, displayName: string, durationMs: number, move: Move, mood: FaceMood): ActionPlan => {
    // The guard is laid over the rest pose, not over `bearing.standing`, so a pack's own way of
    // standing never shows in a fight. Where both set a field, `ON_GUARD` wins, as it is spread
    // last. The bearing is copied, since the same one may serve other moves, and its stride is
    // kept.
    const fromGuard: Move = (time, bearing) => move(time, { ...bearing, standing: { ...bearing.rest, ...ON_GUARD } });
    // No animation state has such a name, so the pet window never plays the action.
    return { ...action(id, displayName, [`arena:${id}`], durationMs, fromGuard), features: sewnFeatures(sitter, mood) };
  };
}

/**
 * Both fighters start from these four. Only the idle is wrapped in `looping`.
 */
function commonActions(sitter: Sitter): ActionPlan[] {
  const bout = fighting(sitter);
  return [
    looping(bout("idle", "备战", 1100, bounceOnGuard, READY)),
    bout("attack", "攻击", 620, punch, FIERCE),
    bout("defense", "防御", 840, block, BRACED),
    bout("fall-down", "倒地", 1200, fallDown, DIZZY),
  ];
}

export function playerActions(sitter: Sitter): ActionPlan[] {
  const bout = fighting(sitter);
  return [
    ...commonActions(sitter),
    looping(bout("walk", "进退", 720, walk(HEADINGS.right), READY)),
    bout("get-hit", "受击", 800, getHit, HURT),
    bout("knock-airborne", "浮空", 1160, knockAway, HURT),
  ];
}

/**
 * Shares `getHit` with the player, but under the id "hit-reaction" instead of "get-hit"; the pack
 * test lists these ids by hand, so a renamed one must change there too.
 */
export function rivalActions(sitter: Sitter): ActionPlan[] {
  const bout = fighting(sitter);
  return [
    ...commonActions(sitter),
    bout("dodge", "闪避", 920, dodge, STARTLED),
    bout("parry", "招架", 860, parry, FIERCE),
    bout("hit-reaction", "受击", 800, getHit, HURT),
    looping(bout("stunned", "眩晕", 1200, reel, DIZZY)),
  ];
}
