/*
 * Builds the key hints for one role; moving and pulling share their keys, while the trick is on G
 * for the fish and H for the rod.
 */
import type { KeyHint } from "../../kit/window/frame/key-hints";
import type { FishingRole } from "../fishing-state";
import type { FISHING_COPY } from "../fishing-texts";

export function roleHints(role: FishingRole, copy: Record<keyof typeof FISHING_COPY, string>): KeyHint[] {
  return [
    { keys: ["W", "A", "S", "D"], label: copy[`${role}MoveKeys`] },
    { keys: ["F"], label: copy[`${role}PullKey`] },
    { keys: [role === "fish" ? "G" : "H"], label: copy[`${role}TrickKey`] },
  ];
}
