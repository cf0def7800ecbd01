/*
 * Turns the weapon and shield catalogs into one nested menu whose innermost entries hand an
 * animation state key to the caller's trigger. What is equipped comes before the library it
 * belongs to, and both are built by the same helpers, so an attack sends the same key from either
 * place. Nothing is stored here: locale, equipped ids and trigger are passed down, and the click
 * handlers keep hold of the trigger.
 */
import type { RigCharacter } from "../../companions/actions/menu-character";
import type { AnimationState } from "../../rig/clips/clip";
import { ATTACK_DIRECTIONS } from "../../rig/equipment/attack-directions";
import { getShield, SHIELD_ACTIONS, SHIELD_CATALOG, type ShieldDefinition } from "../../rig/equipment/shield-catalog";
import { shieldDescriptions, shieldNames, shieldSubtitles } from "../../rig/equipment/shield-texts";
import { buildShieldStateKey, buildWeaponStateKey } from "../../rig/equipment/state-keys";
import { getWeapon, WEAPON_CATALOG, type WeaponDefinition } from "../../rig/equipment/weapon-catalog";
import { WEAPON_FAMILIES } from "../../rig/equipment/weapon-families";
import { attackLabels, weaponDescriptions, weaponNames } from "../../rig/equipment/weapon-texts";
import type { DesktopLocale } from "../../shell/locale";
import { translate } from "../../shell/texts";
import { equipmentMenuTexts, weaponFamilyNames } from "./equipment-texts";
import { type MenuEntry, submenu } from "./menu-entry";
import { menuTexts } from "./menu-texts";

/**
 * Receives the finished key; whether and how it is played is up to the caller.
 */
type Trigger = (state: AnimationState) => void;

/**
 * The tick is part of the text and not a checked property, so an entry that opens a submenu can
 * carry it too.
 */
const ticked = (isEquipped: boolean, label: string) => (isEquipped ? `✓ ${label}` : label);

/**
 * The label is passed in because the equipped entry and the library name the same weapon
 * differently; tooltip and attacks are the same in both.
 */
function weaponEntry(locale: DesktopLocale, { id }: WeaponDefinition, label: string, trigger: Trigger): MenuEntry {
  return {
    label,
    toolTip: weaponDescriptions[id][locale],
    submenu: ATTACK_DIRECTIONS.map((direction) => ({
      label: attackLabels[direction.id][locale],
      // For the weapon "moon-curved-blade" and the direction "upRight" the key is
      // "weapon:moon-curved-blade:upRight".
      click: () => trigger(buildWeaponStateKey(id, direction.id)),
    })),
  };
}

/**
 * The id of an action is also the key of its text, so a new shield action needs an entry of that
 * name in equipmentMenuTexts.
 */
function shieldActions(locale: DesktopLocale, { id }: ShieldDefinition, trigger: Trigger): MenuEntry[] {
  return SHIELD_ACTIONS.map((action) => ({
    label: equipmentMenuTexts[action.id][locale],
    click: () => trigger(buildShieldStateKey(id, action.id)),
  }));
}

/**
 * Returns null when nothing is equipped or the catalog does not know the id; equipmentEntry passes
 * that on, and the line is missing from the menu.
 */
function buildEquippedWeaponMenu(locale: DesktopLocale, weaponId: string | null, trigger: Trigger): MenuEntry | null {
  const weapon = getWeapon(weaponId);
  if (!weapon) return null;
  const label = translate(locale, equipmentMenuTexts.equipped, { name: weaponNames[weapon.id][locale] });
  return weaponEntry(locale, weapon, `⚔️ ${label}`, trigger);
}

/**
 * Families follow the order of WEAPON_FAMILIES, and the weapons in each keep their catalog order.
 */
function buildWeaponLibraryMenu(locale: DesktopLocale, trigger: Trigger, equippedId: string | null): MenuEntry {
  const families = WEAPON_FAMILIES.map(({ id, emoji }) => {
    // The family's label counts this filtered list, such as 3 for the swords, whereas the
    // library's label counts the whole catalog. A family without weapons would still be listed,
    // with 0.
    const weapons = WEAPON_CATALOG.filter(({ family }) => family === id);
    const values = { name: weaponFamilyNames[id][locale], count: weapons.length };
    return {
      label: `${emoji} ${translate(locale, equipmentMenuTexts.family, values)}`,
      submenu: weapons.map((weapon) =>
        weaponEntry(locale, weapon, ticked(weapon.id === equippedId, weaponNames[weapon.id][locale]), trigger),
      ),
    };
  });
  const label = translate(locale, equipmentMenuTexts.weaponLibrary, { count: WEAPON_CATALOG.length });
  return { label: `🗡️ ${label}`, submenu: families };
}

/**
 * Has the plain description as its tooltip; guard arc and stamina are shown in the library only.
 */
function buildEquippedShieldMenu(locale: DesktopLocale, shieldId: string | null, trigger: Trigger): MenuEntry | null {
  const shield = getShield(shieldId);
  if (!shield) return null;
  return {
    label: `🛡️ ${translate(locale, equipmentMenuTexts.equipped, { name: shieldNames[shield.id][locale] })}`,
    toolTip: shieldDescriptions[shield.id][locale],
    submenu: shieldActions(locale, shield, trigger),
  };
}

function buildShieldLibraryMenu(locale: DesktopLocale, trigger: Trigger, equippedId: string | null): MenuEntry {
  // The tooltip adds the numbers to the description. Stamina is formatted for the locale, so 16.5
  // is written "16,5" in French, while the arc is inserted as it is.
  const shields = SHIELD_CATALOG.map((shield) => ({
    label: ticked(
      shield.id === equippedId,
      `${shieldNames[shield.id][locale]} · ${shieldSubtitles[shield.id][locale]}`,
    ),
    toolTip: translate(locale, equipmentMenuTexts.shieldFacts, {
      description: shieldDescriptions[shield.id][locale],
      arc: shield.guardArcDegrees,
      stamina: shield.staminaPerSecond.toLocaleString(locale),
    }),
    submenu: shieldActions(locale, shield, trigger),
  }));
  const label = translate(locale, equipmentMenuTexts.shieldLibrary, { count: shields.length });
  return { label: `🛡️ ${label}`, submenu: shields };
}

/** The submenu from which a human companion attacks with any weapon and defends with any shield. */
export function equipmentEntry(
  locale: DesktopLocale,
  { weaponId, shieldId }: Pick<RigCharacter, "weaponId" | "shieldId">,
  trigger: Trigger,
): MenuEntry | null {
  // The order puts each equipped item directly before its library. With neither a known weapon nor
  // a known shield, two of the four are null and the submenu holds just the libraries.
  return submenu(translate(locale, menuTexts.equipment), [
    buildEquippedWeaponMenu(locale, weaponId, trigger),
    buildWeaponLibraryMenu(locale, trigger, weaponId),
    buildEquippedShieldMenu(locale, shieldId, trigger),
    buildShieldLibraryMenu(locale, trigger, shieldId),
  ]);
}
