/*
 * Draws still pictures of weapons and shields for use as patches. Each component gives Thumbnail
 * the item's id and a function that returns the painter. The painter works out scale and position
 * from the canvas it gets, then hands the drawing function a transform whose origin is the item's
 * grip.
 */
import { Thumbnail } from "../../../pet-window/portrait/window/thumbnail";
import { getAttackDirection } from "../../../rig/equipment/attack-directions";
import type { ShieldDefinition } from "../../../rig/equipment/shield-catalog";
import type { WeaponDefinition } from "../../../rig/equipment/weapon-catalog";
import { drawShield } from "../../../rig/equipment/window/draw-shield";
import { drawWeapon } from "../../../rig/equipment/window/draw-weapon";

/**
 * Shared by both painters, so that every picture shows the start of a move and not some moment
 * within it.
 */
const STILL = { quality: "high", motion: "reduced", progress: 0 } as const;
/** How far the pommel reaches behind the grip, in lengths of the weapon's reach. */
const BUTT = 0.34;

function paintWeapon(context: CanvasRenderingContext2D, weapon: WeaponDefinition): void {
  const { width, height } = context.canvas;
  const direction = getAttackDirection("upRight")!;
  // A dart is held in its middle; every other weapon near its end.
  const middle = weapon.family === "dart" ? 0 : ((1 - BUTT) / 2) * weapon.reach;
  // Fits the whole length, 1.34 times the reach, to 1.08 of the canvas's shorter side. A reach of
  // 100 on a 200 by 200 canvas gives 216 / 134, about 1.61.
  const scale = (1.08 * Math.min(width, height)) / ((1 + BUTT) * weapon.reach);
  // The weapon spans from 0.34 of its reach behind the grip to its full reach ahead, so its
  // midpoint lies 0.33 ahead, or 33 units for a reach of 100. Moving the grip back by that much
  // along the direction puts the midpoint at the canvas center.
  const x = width / 2 - Math.cos(direction.angle) * middle * scale;
  const y = height / 2 - Math.sin(direction.angle) * middle * scale;
  drawWeapon(context, weapon, [scale, 0, 0, scale, x, y], { ...STILL, direction, flightShare: 0 });
}

function paintShield(context: CanvasRenderingContext2D, shield: ShieldDefinition): void {
  const { width, height } = context.canvas;
  // The longer side decides, so neither side outgrows 0.78 of the canvas's shorter one. A 40 by 50
  // shield on a 100 by 100 canvas gets 78 / 50 = 1.56.
  const scale = (0.78 * Math.min(width, height)) / Math.max(shield.width, shield.height);
  // The shield's center lies 10 units before its grip and 6 above it.
  const grip = [scale, 0, 0, scale, width / 2 - 10 * scale, height / 2 + 6 * scale] as const;
  drawShield(context, shield, grip, { ...STILL, action: "block" });
}

export function WeaponPreviewCanvas({ weapon }: { weapon: WeaponDefinition }) {
  return <Thumbnail subject={weapon.id} prepare={() => (context) => paintWeapon(context, weapon)} />;
}

export function ShieldPreviewCanvas({ shield }: { shield: ShieldDefinition }) {
  return <Thumbnail subject={shield.id} prepare={() => (context) => paintShield(context, shield)} />;
}
