/** Clockwise from up. `angle` is in radians on screen (0 is right, π/2 is down); `x` and `y` are unit steps. */
export const ATTACK_DIRECTIONS = [
  { id: "up", label: "向上", shortLabel: "上", angle: -Math.PI / 2, x: 0, y: -1 },
  { id: "upRight", label: "右上", shortLabel: "右上", angle: -Math.PI / 4, x: 1, y: -1 },
  { id: "right", label: "向右", shortLabel: "右", angle: 0, x: 1, y: 0 },
  { id: "downRight", label: "右下", shortLabel: "右下", angle: Math.PI / 4, x: 1, y: 1 },
  { id: "down", label: "向下", shortLabel: "下", angle: Math.PI / 2, x: 0, y: 1 },
  { id: "downLeft", label: "左下", shortLabel: "左下", angle: (3 * Math.PI) / 4, x: -1, y: 1 },
  { id: "left", label: "向左", shortLabel: "左", angle: Math.PI, x: -1, y: 0 },
  { id: "upLeft", label: "左上", shortLabel: "左上", angle: (-3 * Math.PI) / 4, x: -1, y: -1 },
] as const;

export type AttackDirection = (typeof ATTACK_DIRECTIONS)[number];
/**
 * A union of the eight literal ids, which `as const` keeps from widening to string; a new entry in
 * the table extends it.
 */
export type AttackDirectionId = AttackDirection["id"];

/**
 * Accepts any string, so an id needs no check beforehand: "downLeft" gives the entry with angle
 * 3π/4, while an unknown id, null or undefined matches no entry and gives null.
 */
export function getAttackDirection(id: string | null | undefined): AttackDirection | null {
  return ATTACK_DIRECTIONS.find((direction) => direction.id === id) ?? null;
}
