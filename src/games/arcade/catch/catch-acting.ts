import { LOOKS } from "../../../actions/faces/looks";
import { distance, type Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import { acting, cheering, DEJECTED, EXCITED, eyesTo, turned, WATCHING } from "../../kit/acting";
import type { CompanionRole } from "../../kit/companion-role";
import { CATCHER_SIZE, type CatchState, FEEDBACK_TICKS, GROUND_Y } from "./catch-rules";

const HUGGING = acting(LOOKS.beaming, [0.9, 0.9]);
const MISSING = acting(LOOKS.hurt, [0.55, 0.55]);
/** How many ticks the companion's reaction to a catch or a miss lasts. */
const REACTION_TICKS = 26;
const REACH = { far: 190, near: 80 };

/** Whichever item arrives next. */
const nextOf = ({ items }: CatchState) =>
  items.filter(({ y }) => y < GROUND_Y).toSorted((a, b) => (GROUND_Y - a.y) / a.vy - (GROUND_Y - b.y) / b.vy)[0];

/** The companion in the boat looks out for what falls next, and reaches up for it. */
export function sailorRole(state: CatchState): CompanionRole {
  const { petX, outcome, feedback, ticks } = state;
  if (outcome) return outcome === "win" ? cheering(ticks) : DEJECTED;
  const newest = feedback.at(-1);
  if (newest && newest.ticks > FEEDBACK_TICKS - REACTION_TICKS) {
    if (!newest.caught) return MISSING;
    return newest.streak >= 3 ? cheering(ticks) : HUGGING;
  }
  const next = nextOf(state);
  if (!next) return acting(WATCHING.ahead, [0.12, 0.12]);
  const hands: Point = { x: petX + CATCHER_SIZE / 2, y: GROUND_Y - CATCHER_SIZE / 2 };
  const raised = 0.12 + 0.8 * smoothstep(REACH.far, REACH.near, distance(next, hands));
  const across = next.x - hands.x;
  return turned(acting((raised > 0.2 ? EXCITED : WATCHING)[eyesTo(across)], [raised, raised]), across);
}
