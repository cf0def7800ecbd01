/*
 * Draws a weapon or a shield as a small still icon on its own canvas. The effect runs after the
 * canvas is mounted and again when `gear` changes, and scales each piece to the same size whatever
 * its real measures.
 */
import { useEffect, useRef } from "react";
import { getAttackDirection } from "../../../rig/equipment/attack-directions";
import type { ShieldDefinition } from "../../../rig/equipment/shield-catalog";
import type { WeaponDefinition } from "../../../rig/equipment/weapon-catalog";
import { drawShield } from "../../../rig/equipment/window/draw-shield";
import { drawWeapon } from "../../../rig/equipment/window/draw-weapon";
import { prepareHiDpiCanvas } from "../../kit/window/canvas/hidpi-canvas";

const SIDE = 44;

export function GearPicture({ gear }: { gear: WeaponDefinition | ShieldDefinition }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  useEffect(() => {
    const context = canvas.current && prepareHiDpiCanvas(canvas.current, SIDE, SIDE);
    if (!context) return;
    context.clearRect(0, 0, SIDE, SIDE);
    // Only weapons have a `reach`, and this check tells the two kinds apart. A shield given such a
    // field would be drawn as a weapon.
    if ("reach" in gear) {
      // A reach of 76 gives a scale of 0.5, so each weapon spans 38 of the 44 pixels.
      const scale = 38 / gear.reach;
      drawWeapon(context, gear, [scale, 0, 0, scale, 10, 34], {
        direction: getAttackDirection("upRight")!,
        progress: 0,
      });
    } else {
      const scale = 38 / Math.max(gear.width, gear.height);
      // A shield is drawn a little before and above its grip.
      drawShield(context, gear, [scale, 0, 0, scale, SIDE / 2 - 10 * scale, SIDE / 2 + 6 * scale], {
        action: "block",
        progress: 0,
      });
    }
  }, [gear]);
  return <canvas ref={canvas} width={SIDE} height={SIDE} />;
}
