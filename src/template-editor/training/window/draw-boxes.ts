// The shapes that hit and are hit, tacked onto the scene with thread.
import { isolated, oval, polygon, threadOutline } from "../../../felt/window/needlework";
import type { Hurtbox, WorldHitbox } from "../../../rig/combat/hitbox";
import type { Context2D } from "../../../shell/window/surface";

/**
 * An empty `dashes` gives an unbroken line.
 */
interface BoxStyle {
  fill: string;
  line: string;
  width: number;
  dashes: number[];
}

const ACTIVE_ATTACK: BoxStyle = {
  fill: "rgba(193, 57, 65, 0.2)",
  line: "rgba(193, 57, 65, 0.98)",
  width: 2.1,
  dashes: [7, 4],
};
const IDLE_ATTACK: BoxStyle = {
  fill: "rgba(193, 57, 65, 0.055)",
  line: "rgba(193, 57, 65, 0.5)",
  width: 1.2,
  dashes: [3, 6],
};
const TOUCHED_PART: BoxStyle = { fill: "rgba(58, 127, 136, 0.14)", line: "#3a7f88", width: 2.1, dashes: [] };
const UNTOUCHED_PART: BoxStyle = {
  fill: "rgba(58, 127, 136, 0.08)",
  line: "rgba(58, 127, 136, 0.75)",
  width: 1,
  dashes: [3, 3],
};

/**
 * The fill goes first so that the thread lies on top of it, half its width inside the outline and
 * half outside. Dashes and colors would stay set on the context, hence the isolation.
 */
function tack(context: Context2D, outline: Path2D, { fill, line, width, dashes }: BoxStyle): void {
  isolated(context, () => {
    context.fillStyle = fill;
    context.fill(outline);
    context.strokeStyle = line;
    context.lineWidth = width;
    context.lineJoin = "round";
    context.setLineDash(dashes);
    context.stroke(outline);
  });
}

/**
 * A capsule is outlined as a thick thread between its ends, and a thread's width is its whole
 * thickness, so the radius is doubled.
 */
function outlineOf(hitbox: WorldHitbox): Path2D {
  if (hitbox.kind === "polygon") return polygon(hitbox.vertices.map(({ x, y }) => [x, y]));
  if (hitbox.kind === "capsule") {
    const { from, to, radius } = hitbox;
    return threadOutline(
      [
        [from.x, from.y],
        [to.x, to.y],
      ],
      { color: "", width: 2 * radius },
    );
  }
  // Only the arc is left here. The outer edge runs forwards and the inner one back, so the path
  // goes once round the band: with aim 0 and half angle 0.5, from -0.5 to 0.5 outside, then from
  // 0.5 to -0.5 inside. `arc` itself adds the straight side between them, and `closePath` the
  // other. An inner radius of 0 leaves a plain wedge.
  const { center, aimAngle, halfAngle, innerRadius, outerRadius } = hitbox;
  const sector = new Path2D();
  sector.arc(center.x, center.y, outerRadius, aimAngle - halfAngle, aimAngle + halfAngle);
  sector.arc(center.x, center.y, innerRadius, aimAngle + halfAngle, aimAngle - halfAngle, true);
  sector.closePath();
  return sector;
}

export function drawAttackBox(context: Context2D, hitbox: WorldHitbox, isActive: boolean): void {
  tack(context, outlineOf(hitbox), isActive ? ACTIVE_ATTACK : IDLE_ATTACK);
}

/**
 * Without a `touchedId` no part matches, and all get the fainter style.
 */
export function drawDummyHurtboxes(context: Context2D, hurtboxes: readonly Hurtbox[], touchedId?: string): void {
  for (const { id, center, radius } of hurtboxes) {
    tack(context, oval(center.x, center.y, radius), id === touchedId ? TOUCHED_PART : UNTOUCHED_PART);
  }
}
