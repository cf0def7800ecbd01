import { LOOKS } from "../../actions/faces/looks";
import { acting, cheering, DEJECTED, EXCITED, WATCHING } from "../kit/acting";
import type { CompanionRole } from "../kit/companion-role";
import { columnOf } from "./holes";
import type { WhackDuelState } from "./whack-state";

const STRUCK = acting(LOOKS.dazed, [0.6, 0.6]);
const COLLECTING = acting(LOOKS.laughing, [0.85, 0.85]);
/** How long the mole looks glad to be up, before it watches the hammer. */
const GLAD_MS = 500;

const STRIKING = acting(LOOKS.shouting, [0.9, 0.9]);
const LURKING = acting({ brows: "set", mouth: "mouth-smirk" }, [0.35, 0.35]);

/** The companion on the hammer's head. */
export function riderRole({ phase, hammer, scores }: WhackDuelState): CompanionRole {
  if (phase === "match-over") return scores.p1.total >= scores.p2.total ? cheering(0) : DEJECTED;
  return phase === "playing" && hammer.swingMs > 0 ? STRIKING : LURKING;
}

/** The companion as the mole: it pops up beaming, and never lets the hammer out of its eyes for long. */
export function moleRole({ phase, mole, hammer, scores }: WhackDuelState, isStruck: boolean): CompanionRole {
  if (isStruck) return STRUCK;
  if (phase === "match-over") return scores.p1.total >= scores.p2.total ? cheering(0) : DEJECTED;
  if (mole.surfaced && mole.surfacedMs < GLAD_MS) return COLLECTING;
  const side = Math.sign(columnOf(hammer.aimHoleIndex) - columnOf(mole.holeIndex));
  const looks = mole.surfaced ? EXCITED : WATCHING;
  return acting(looks[side < 0 ? "left" : side > 0 ? "right" : "ahead"], mole.surfaced ? [0.6, 0.6] : [0.1, 0.1]);
}
