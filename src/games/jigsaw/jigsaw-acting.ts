import { LOOKS } from "../../actions/faces/looks";
import type { CompanionRole } from "../kit/companion-role";
import type { JigsawRelay } from "./relay";

/** Those of its roles that a doll may have sprites for. */
export const HELPER_SPRITES = ["cheer", "think"] as const;

const APPLAUDING: CompanionRole = { state: "skeletalIdle", look: LOOKS.beaming, arms: [0.75, 0.75] };
const PUZZLED: CompanionRole = {
  state: "skeletalIdle",
  look: { brows: "puzzled", firstEye: "lidded", mouth: "mouth-flat" },
};
const STUDYING: CompanionRole = { state: "skeletalIdle", look: LOOKS.left };

/** The companion looks left at the board, and is as glad of the user's pieces as of its own. */
export function helperRole({ state, mark, sinceAiTurnMs }: JigsawRelay): CompanionRole {
  if (state.phase === "complete") return { state: "cheer", every: 2000 };
  if (mark?.kind === "wrong") return PUZZLED;
  if (mark) return mark.seat === "p1" ? APPLAUDING : { state: "jump", take: state.contributions.p2 };
  return sinceAiTurnMs > 0 ? { state: "think", every: 2900 } : STUDYING;
}
