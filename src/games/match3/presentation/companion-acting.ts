import { LOOKS } from "../../../actions/faces/looks";
import type { CompanionRole } from "../../kit/companion-role";

/** What a player's doll does; another `sequence` makes it do so again. */
export interface Gesture {
  name: "hop" | "flinch" | "cheer";
  sequence: number;
}

/** Those of its roles that a doll may have sprites for. */
export const MATCH3_SPRITES_PLAYED = ["cheer", "getHit"] as const;

const SHIVERING: CompanionRole = {
  state: "skeletalIdle",
  look: { eyes: "squeezed", brows: "worried", mouth: "mouth-wave" },
};
const WATCHING: CompanionRole = { state: "idle", look: LOOKS.right };

/** The companion lives with what happens on its board, and watches the other one in between. */
export function companionRole(
  gesture: Gesture | undefined,
  { isFrozen, isActive }: { isFrozen: boolean; isActive: boolean },
): CompanionRole {
  const take = gesture?.sequence;
  if (gesture?.name === "cheer") return { state: "cheer", every: 2000 };
  if (gesture?.name === "flinch") return { state: "getHit", from: 0.1, take };
  if (isFrozen) return SHIVERING;
  if (gesture?.name === "hop") return { state: "cheer", take };
  return isActive ? { state: "idle" } : WATCHING;
}
