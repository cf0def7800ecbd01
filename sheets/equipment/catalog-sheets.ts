// Every weapon, shield and impact by itself.
import { evaluateActionFrame } from "../../src/rig/combat/action-profile";
import { buildWeaponAttackProfile } from "../../src/rig/combat/attack-profiles";
import { buildDefenseProfile } from "../../src/rig/combat/defense-profiles";
import { resolveHit } from "../../src/rig/combat/hit-resolution";
import { drawCombatImpact } from "../../src/rig/combat/window/draw-impact";
import { ATTACK_DIRECTIONS } from "../../src/rig/equipment/attack-directions";
import { ATTACK_ENVELOPES } from "../../src/rig/equipment/attack-envelope";
import { SHIELD_CATALOG, type ShieldDefinition } from "../../src/rig/equipment/shield-catalog";
import { buildWeaponStateKey, parseWeaponState } from "../../src/rig/equipment/state-keys";
import { WEAPON_CATALOG, type WeaponDefinition } from "../../src/rig/equipment/weapon-catalog";
import { weaponFlight } from "../../src/rig/equipment/weapon-path";
import { drawShield, drawShieldImpactRing } from "../../src/rig/equipment/window/draw-shield";
import { drawWeapon } from "../../src/rig/equipment/window/draw-weapon";
import { drawWeaponEffects } from "../../src/rig/equipment/window/weapon-effects";
import type { AffineMatrix } from "../../src/rig/skeleton/affine";
import type { Size } from "../../src/shell/geometry";
import { type Ground, inRows, type SheetCell, type SheetRow, writeContactSheet } from "../kit/contact-sheet";

/**
 * Lays out weapons, shields and impact effects on four contact sheets, with no character holding
 * them. weaponCell and shieldCell turn a catalog entry and a progress into a cell by building a
 * grip matrix that fits the item to the cell; largeRows and smallRows choose sizes and grounds.
 * impactRow instead runs an attack and a defense through the hit rules and draws the outcome as it
 * ages. The direction is taken by its position in the table, so the table's order matters here.
 */
const RIGHT = ATTACK_DIRECTIONS[2];

/** `length` is the weapon's from grip to tip, in pixels of the sheet. */
function weaponCell(weapon: WeaponDefinition, progress: number, length: number, { height }: Size): SheetCell {
  // A weapon with a reach of 95 drawn at length 190 is scaled by 2, so long and short weapons come
  // out equally long.
  const scale = length / weapon.reach;
  // Subtracting the flight distance keeps a thrown weapon inside its cell. The share of 0.3 has to
  // equal flightShare below, or the shift would not match the flight. At length 160 and no flight,
  // the grip lies at 67.2, and for a dart a third of the length further right, at about 120.5.
  const x = 0.42 * length - scale * weaponFlight(weapon, progress, 0.3) + (weapon.family === "dart" ? length / 3 : 0);
  const grip: AffineMatrix = [scale, 0, 0, scale, x, height * 0.55];
  const options = { direction: RIGHT, progress, quality: "ultra", flightShare: 0.3 } as const;
  return {
    label: length > 100 ? weapon.id : undefined,
    // The weapon and its effects get the same grip and options, so that the effects follow the
    // weapon; they are painted on top of it.
    draw(context) {
      drawWeapon(context, weapon, grip, options);
      drawWeaponEffects(context, weapon, grip, options);
    },
  };
}

function shieldCell(shield: ShieldDefinition, progress: number, scale: number, { width, height }: Size): SheetCell {
  // The grip lies left of and below the center by an offset that grows with the shield. At scale
  // 2.2 in a cell of 225 by 250 it is at 90.5, 142.6.
  const grip: AffineMatrix = [scale, 0, 0, scale, width / 2 - 10 * scale, height / 2 + 8 * scale];
  const options = { action: "block", progress, quality: "ultra" } as const;
  return {
    label: scale > 1 ? shield.id : undefined,
    draw(context) {
      drawShield(context, shield, grip, options);
      drawShieldImpactRing(context, shield, grip, options);
    },
  };
}

/**
 * One function serves both sheets: at rest everything has progress 0, in a blow each weapon takes
 * the fourth value of its style's envelope and each shield 0.52. Items are drawn smaller in the
 * blow. All these sizes pass the limits for labels, a length over 100 and a scale over 1.
 */
function largeRows(isBlow: boolean): SheetRow[] {
  const weaponSize = { width: 300, height: 190 };
  const shieldSize = { width: 225, height: 250 };
  const weapons = WEAPON_CATALOG.map((weapon) =>
    weaponCell(weapon, isBlow ? ATTACK_ENVELOPES[weapon.attackStyle][3] : 0, isBlow ? 160 : 190, weaponSize),
  );
  const shields = SHIELD_CATALOG.map((shield) => shieldCell(shield, isBlow ? 0.52 : 0, isBlow ? 1.5 : 2.2, shieldSize));
  return [...inRows(weapons, 6, weaponSize), ...inRows(shields, 8, shieldSize, ["slate"])];
}

/** Each in a square of 100 pixels. */
function smallRows(): SheetRow[] {
  // A length of 72 and a scale of 0.9 stay below the label limits, so these cells carry no text.
  const size = { width: 108, height: 100 };
  const cells = [
    ...WEAPON_CATALOG.map((weapon) => weaponCell(weapon, 0, 72, size)),
    ...SHIELD_CATALOG.map((shield) => shieldCell(shield, 0, 0.9, size)),
  ];
  // The whole set is repeated on each ground, 13 cells to a row.
  return (["light", "dark", "colorful"] as const).flatMap((ground) => inRows(cells, 13, size, [ground]));
}

function impactRow(weaponId: string, defense: "guard" | "parry" | "evade" | null, ground: Ground): SheetRow {
  // Building a state key and parsing it back gives the attack in the form the profile expects. The
  // id must be one the parser knows, as the result is used without a check.
  const attack = parseWeaponState(buildWeaponStateKey(weaponId, "right"))!;
  // The attack is taken halfway through and the defense at 0.4. Without a defense, null is passed
  // on and the hit is resolved against nobody defending.
  const resolution = resolveHit(
    evaluateActionFrame(buildWeaponAttackProfile(attack), 0.5),
    defense && evaluateActionFrame(buildDefenseProfile(defense), 0.4),
  );
  const contact = { point: { x: 70, y: 65 }, normal: { x: 1, y: 0 } };
  // Ten cells: five ages with full motion, then the same five with reduced motion. Only age 0 is
  // labeled, which marks the start of each half. All ten share one contact and one resolution, so
  // they differ in age and motion alone.
  const cells = (["full", "reduced"] as const).flatMap((motion) =>
    [0, 40, 90, 160, 260].map(
      (ageMs): SheetCell => ({
        label: ageMs === 0 ? `${resolution.outcome}, ${motion}` : undefined,
        draw: (context) => drawCombatImpact(context, { contact, resolution, ageMs, motion }),
      }),
    ),
  );
  return { cellSize: { width: 140, height: 120 }, cells, ground };
}

export async function writeCatalogSheets(): Promise<void> {
  await writeContactSheet("equipment-rest", largeRows(false));
  await writeContactSheet("equipment-blow", largeRows(true));
  await writeContactSheet("equipment-small", smallRows());
  // The curved blade comes first without a defense and then against each of the three, so those
  // rows show what the defense changes.
  await writeContactSheet("equipment-impacts", [
    impactRow("moon-curved-blade", null, "dark"),
    impactRow("cloud-spear", null, "light"),
    impactRow("starlight-dart", null, "slate"),
    impactRow("serpent-whip", null, "dark"),
    impactRow("meteor-hammer", null, "light"),
    impactRow("moon-curved-blade", "guard", "slate"),
    impactRow("moon-curved-blade", "parry", "dark"),
    impactRow("moon-curved-blade", "evade", "slate"),
  ]);
}
