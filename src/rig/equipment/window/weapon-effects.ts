import type { Context2D } from "../../../shell/window/surface";
import type { AffineMatrix } from "../../skeleton/affine";
import type { WeaponDefinition } from "../weapon-catalog";
import { drawImpactBurst } from "./blow-lights";
import { drawChargeGlow } from "./swing-lights";
import { inWeaponFrame, type WeaponDrawOptions } from "./weapon-frame";

/** The two large lights of an attack, apart from `drawWeapon` so that they can lie above the character. */
export function drawWeaponEffects(
  context: Context2D,
  weapon: WeaponDefinition,
  grip: Readonly<AffineMatrix>,
  options: WeaponDrawOptions,
): void {
  inWeaponFrame(context, weapon, grip, options, (moment) => {
    drawChargeGlow(context, moment);
    drawImpactBurst(context, moment);
  });
}
