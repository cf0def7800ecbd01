import { LOOKS } from "../../../actions/faces/looks";
import { smoothstep } from "../../../shell/numbers";
import { ANXIOUS, acting, cheering, EXCITED, eyesTo, turned } from "../../kit/acting";
import type { CompanionRole } from "../../kit/companion-role";
import { type BounceState, FIGURE_RADIUS } from "./bounce-rules";

const LANDING = acting(LOOKS.snug, [0.45, 0.45]);
const SOARING_SPEED = -5;

/** The companion shouts for joy on the way up, and flaps its arms and looks for the next cloud on the way down. */
export function climberRole({ petX, petY, vx, vy, landingMs, platforms, outcome, ticks }: BounceState): CompanionRole {
  if (outcome === "win") return cheering(ticks);
  if (landingMs > 90) return LANDING;
  if (vy < SOARING_SPEED) return acting(LOOKS.laughing, [1, 1]);
  const below = platforms.filter(({ y }) => y > petY + FIGURE_RADIUS).toSorted((a, b) => a.y - b.y)[0];
  const across = below ? below.x + below.width / 2 - petX : 0;
  const flap = 0.25 * Math.sin(ticks * 0.7) * smoothstep(0, 6, vy);
  return turned(acting((below ? EXCITED : ANXIOUS)[eyesTo(across)], [0.7 + flap, 0.7 + flap]), vx || across);
}
