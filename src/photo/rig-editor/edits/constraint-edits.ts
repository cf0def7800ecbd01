/*
 * Adds, changes and deletes the constraints on the skeleton. Both kinds are added through
 * `append`, which also selects the new constraint, and changing or deleting then works on
 * whichever one is selected. Where the selected bone doesn't allow a constraint, the edit returns
 * nothing.
 */
import type { RigConstraint, RotationLimitConstraint, TwoBoneIkConstraint } from "../../../rig/skeleton/constraints";
import { byId, type Draft, type RigEdit, withChanged } from "../editor-state";

const append =
  (constraint: RigConstraint): RigEdit =>
  ({ rig }) => ({
    rig: { constraints: [...rig.constraints, constraint] },
    view: { lastSelectedConstraintId: constraint.id },
  });

/** The selected bone with its parent and grandparent, if it has both. */
export function selectedChain({ rig: { skeleton }, view }: Draft) {
  // Each step needs the one before, so a missing bone or parent makes the whole chain undefined.
  const end = byId(skeleton.bones, view.lastSelectedBoneId);
  const mid = end && byId(skeleton.bones, end.parentId);
  const root = mid && byId(skeleton.bones, mid.parentId);
  return root && { root, mid, end };
}

/** A bone has one limit at most: when there is one already, it is selected. */
export const addRotationLimit =
  (id: string): RigEdit =>
  (draft) => {
    const boneId = draft.view.lastSelectedBoneId;
    if (!boneId) return {};
    // Only rotation limits are compared, so a bone at the end of an IK chain can still get a
    // limit.
    const present = draft.rig.constraints.find((other) => other.type === "rotation-limit" && other.boneId === boneId);
    if (present) return { view: { lastSelectedConstraintId: present.id } };
    // A new limit allows a quarter turn either way from zero.
    const range = { minRotation: -Math.PI / 2, maxRotation: Math.PI / 2 };
    return append({ id, type: "rotation-limit", enabled: true, boneId, ...range })(draft);
  };

export const addTwoBoneIk =
  (id: string): RigEdit =>
  (draft) => {
    const chain = selectedChain(draft);
    if (!chain) return {};
    const { root, mid, end } = chain;
    // The target starts at the end bone's bind position, from where it can be moved.
    return append({
      id,
      type: "two-bone-ik",
      enabled: true,
      rootBoneId: root.id,
      midBoneId: mid.id,
      endBoneId: end.id,
      targetX: end.bindX,
      targetY: end.bindY,
      bendDirection: 1,
      weight: 1,
    })(draft);
  };

export const changeConstraint =
  (change: Partial<RotationLimitConstraint> | Partial<TwoBoneIkConstraint>): RigEdit =>
  ({ rig, view }) => ({
    rig: { constraints: withChanged(rig.constraints, view.lastSelectedConstraintId, () => change) },
  });

/**
 * The view still names the deleted constraint here; `repairSelections` then sets that selection to
 * null.
 */
export const deleteConstraint: RigEdit = ({ rig, view }) => ({
  rig: { constraints: rig.constraints.filter(({ id }) => id !== view.lastSelectedConstraintId) },
});
