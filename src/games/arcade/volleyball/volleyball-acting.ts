import { LOOKS } from "../../../actions/faces/looks";
import { distance } from "../../../shell/geometry";
import { clamp, smoothstep } from "../../../shell/numbers";
import { acting, cheering, DEJECTED, EXCITED, eyesTo, turned, WATCHING } from "../../kit/acting";
import type { CompanionRole } from "../../kit/companion-role";
import { NET } from "./bodies";
import type { VolleyballState } from "./volleyball-rules";

const STRIKING = acting(LOOKS.shouting, [1, 1]);
/** The distances of the ball at which the arms begin to rise, and at which they are up. */
const REACH = { far: 170, near: 70 };

/** The player's companion keeps its eyes on the ball and lives with every point. */
export function playerRole({
  player,
  ball,
  pointFor,
  outcome,
  hitCueCooldownMs,
  ticks,
}: VolleyballState): CompanionRole {
  const scorer = pointFor ?? (outcome && (outcome === "win" ? "player" : "ai"));
  if (scorer) return scorer === "player" ? cheering(ticks) : DEJECTED;
  if (hitCueCooldownMs > 0 && distance(player, ball) < 90) return STRIKING;
  const across = ball.x - player.x;
  const raised = smoothstep(REACH.far, REACH.near, distance(player, ball));
  const lean = clamp(across / 200, -0.25, 0.25);
  const looks = ball.x < NET.x ? EXCITED : WATCHING;
  const arms = [Math.max(0.12, raised - lean), Math.max(0.12, raised + lean)] as const;
  return turned(acting(looks[eyesTo(across)], arms), across);
}
