/*
 * Outlines a fighter's hurtboxes in the fighter's own colour and the hitboxes of an attack in red,
 * as translucent shapes with dashed edges. Each shape becomes a path first, and all are painted
 * the same way.
 */
import { isolated, oval, polygon } from "../../../felt/window/needlework";
import type { WorldHitbox } from "../../../rig/combat/hitbox";
import { withAlpha } from "../../../shell/color";
import type { Context2D } from "../../../shell/window/surface";
import { fighterHitboxes } from "../rules/attack";
import { type CombatFighter, fighterHurtboxes } from "../rules/fighter";

const COLORS = { player: "#6bd8ff", rival: "#c398ff", attack: "#ff6b87" };

function outlineOf(hitbox: WorldHitbox): Path2D {
  if (hitbox.kind === "polygon") return polygon(hitbox.vertices.map(({ x, y }) => [x, y]));
  const path = new Path2D();
  if (hitbox.kind === "arc") {
    const { center, aimAngle, halfAngle } = hitbox;
    path.arc(center.x, center.y, hitbox.outerRadius, aimAngle - halfAngle, aimAngle + halfAngle);
    // The inner edge runs backwards from where the outer one ended, so closing the path gives a
    // slice of a ring.
    path.arc(center.x, center.y, hitbox.innerRadius, aimAngle + halfAngle, aimAngle - halfAngle, true);
  } else {
    const { from, to, radius } = hitbox;
    // At right angles to the capsule's axis. For one that points right this is 90°: the first arc
    // rounds the left end from 90° to 270°, the second the right end from 270° on to 90°, and
    // straight sides join them.
    const across = Math.atan2(to.y - from.y, to.x - from.x) + Math.PI / 2;
    path.arc(from.x, from.y, radius, across, across + Math.PI);
    path.arc(to.x, to.y, radius, across + Math.PI, across);
  }
  path.closePath();
  return path;
}

function mark(context: Context2D, outline: Path2D, color: string): void {
  isolated(context, () => {
    Object.assign(context, { fillStyle: withAlpha(color, 0.2), strokeStyle: color, lineWidth: 1.5 });
    context.setLineDash([4, 3]);
    context.fill(outline);
    context.stroke(outline);
  });
}

/** Draws the shapes by which the rules find hits. */
export function drawColliders(context: Context2D, fighter: CombatFighter): void {
  for (const { center, radius } of fighterHurtboxes(fighter))
    mark(context, oval(center.x, center.y, radius), COLORS[fighter.id]);
  for (const hitbox of fighterHitboxes(fighter)) mark(context, outlineOf(hitbox), COLORS.attack);
}
