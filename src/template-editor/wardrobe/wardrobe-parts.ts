/*
 * Works out what a template's wardrobe offers and what a character has on. The offered items
 * decide which parts can be opened, and the chosen items, resolved from the appearance, yield the
 * names for the summary.
 */
import type { TemplateAppearance } from "../../character/project/template-appearance";
import { resolveTemplateAppearance } from "../../character/templates/appearance";
import type { TemplateDefinition } from "../../character/templates/template-definition";
import { WARDROBE_NAMES } from "../../character/templates/template-name-texts";
import { isAppearanceItemAvailable, templateShield, templateWeapon } from "../../character/templates/wardrobe";
import { getShield } from "../../rig/equipment/shield-catalog";
import { shieldNames } from "../../rig/equipment/shield-texts";
import { getWeapon } from "../../rig/equipment/weapon-catalog";
import { weaponNames } from "../../rig/equipment/weapon-texts";
import type { LocaleRow } from "../../shell/texts";

const ITEM_PARTS = ["outfits", "hairstyles", "eyewear", "accessories", "weapons", "shields"] as const;

export type WardrobePart = (typeof ITEM_PARTS)[number] | "color";

export function offeredItems(template: TemplateDefinition) {
  // A list that the template lacks becomes an empty one. Ids that the weapon or shield catalog
  // doesn't know are dropped, as flatMap leaves out the empty array.
  return {
    outfits: template.colorization?.costumes ?? [],
    hairstyles: template.hairstyles?.filter(isAppearanceItemAvailable) ?? [],
    eyewear: template.eyewears?.filter(isAppearanceItemAvailable) ?? [],
    accessories: template.accessories?.filter(isAppearanceItemAvailable) ?? [],
    weapons: template.weaponIds?.flatMap((id) => getWeapon(id) ?? []) ?? [],
    shields: template.shieldIds?.flatMap((id) => getShield(id) ?? []) ?? [],
  };
}

/** The parts in which the template has something to choose; none for one that can't be recolored. */
export function offeredParts(template: TemplateDefinition): WardrobePart[] {
  const items = offeredItems(template);
  // The parts keep the order of ITEM_PARTS, with the color last. A template with hairstyles and
  // weapons alone yields "hairstyles", "weapons", "color".
  return template.colorization ? [...ITEM_PARTS.filter((part) => items[part].length > 0), "color"] : [];
}

/** What is worn and held, with the chosen colors applied. */
export function chosenItems(template: TemplateDefinition, appearance: TemplateAppearance) {
  const worn = resolveTemplateAppearance(template, appearance);
  // The accent color is the chosen one, else that of the costume, else the template's base color,
  // and gray when none of them is set.
  return {
    ...worn,
    weapon: templateWeapon(template, appearance.weaponId),
    shield: templateShield(template, appearance.shieldId),
    accentColor: appearance.accentColor ?? worn.costume?.accentColor ?? template.colorization?.baseColor ?? "#808080",
  };
}

export type ChosenItems = ReturnType<typeof chosenItems>;

export function chosenNames({ costume, hairstyle, eyewear, accessory, weapon, shield }: ChosenItems): LocaleRow[] {
  // A part with nothing on stays null and is filtered out below, so the number of names is the
  // number of things worn and held. They come in the order of ITEM_PARTS.
  const worn = [costume, hairstyle, eyewear, accessory].map((item) => item && WARDROBE_NAMES[item.id]);
  return [...worn, weapon && weaponNames[weapon.id], shield && shieldNames[shield.id]].filter((name) => name !== null);
}
