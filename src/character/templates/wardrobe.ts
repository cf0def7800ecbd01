/*
 * Looks up what a template offers by a stored id and gives null when the id is missing or not
 * offered. Clothing, hair and the like come from the template's own lists, while weapons and
 * shields come from shared catalogs. Finding an item and being allowed to wear it are separate
 * questions, the second answered by isAppearanceItemAvailable.
 */
import { getShield, type ShieldDefinition } from "../../rig/equipment/shield-catalog";
import { getWeapon, type WeaponDefinition } from "../../rig/equipment/weapon-catalog";
import type {
  AtlasMaterial,
  TemplateAccessory,
  TemplateCostume,
  TemplateDefinition,
  TemplateEyewear,
  TemplateHairstyle,
  WornItem,
} from "./template-definition";

/** A stored choice; nothing means that none was made. */
export type ItemId = string | null | undefined;

/**
 * A null or undefined id matches nothing, and a template without the list gives null too. The
 * first of two equal ids wins.
 */
function findById<Item extends { id: string }>(items: readonly Item[] | undefined, id: ItemId): Item | null {
  return items?.find((item) => item.id === id) ?? null;
}

export function findTemplateCostume(template: TemplateDefinition, id: ItemId): TemplateCostume | null {
  return findById(template.colorization?.costumes, id);
}

// The next three also find withheld items.

export function findTemplateHairstyle(template: TemplateDefinition, id: ItemId): TemplateHairstyle | null {
  return findById(template.hairstyles, id);
}

export function findTemplateAccessory(template: TemplateDefinition, id: ItemId): TemplateAccessory | null {
  return findById(template.accessories, id);
}

export function findTemplateEyewear(template: TemplateDefinition, id: ItemId): TemplateEyewear | null {
  return findById(template.eyewears, id);
}

/**
 * Only an item with hold set to true is refused, so an empty slot passes.
 */
export function isAppearanceItemAvailable(item: WornItem | null | undefined): boolean {
  return item?.hold !== true;
}

/** False for a material whose atlas lies in another template's folder. */
export function isOwnTemplateAsset(template: TemplateDefinition, material: AtlasMaterial | null | undefined): boolean {
  // The slashes on both sides keep one id from matching a longer one that begins or ends with it.
  return !material || material.assetPath.includes(`/templates/${template.id}/`);
}

export function templateWeapon(template: TemplateDefinition, id: ItemId): WeaponDefinition | null {
  // The template's list is asked first, so a catalogued weapon that it does not name gives null.
  return id && template.weaponIds?.includes(id) ? getWeapon(id) : null;
}

export function templateShield(template: TemplateDefinition, id: ItemId): ShieldDefinition | null {
  return id && template.shieldIds?.includes(id) ? getShield(id) : null;
}
