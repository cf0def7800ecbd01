import { z } from "zod";
import { HEX_COLOR_PATTERN } from "../../shell/color";

const itemId = z.string().regex(/^[a-z0-9][a-z0-9-]{0,63}$/);
const color = z.string().regex(HEX_COLOR_PATTERN);
const storedColor = color.lowercase().nullable();

/** What a template character wears and holds. Whether the template offers an id is only asked when it is drawn. */
export const templateAppearanceSchema = z.object({
  /** What the art's key color is recolored to. */
  accentColor: storedColor,
  costumeId: itemId.nullable(),
  hairstyleId: itemId.nullable(),
  hairstyleColor: storedColor.default(null),
  accessoryId: itemId.nullable(),
  eyewearId: itemId.nullable(),
  eyewearFrameColor: storedColor,
  eyewearLensColor: storedColor,
  weaponId: itemId.nullable(),
  shieldId: itemId.nullable(),
});

export type TemplateAppearance = z.infer<typeof templateAppearanceSchema>;
export type UncheckedAppearance = Partial<Record<keyof TemplateAppearance, unknown>>;

/** A "#rrggbb" of either case in lower case, else null. It serves for the hair color too. */
export function normalizeTemplateAccentColor(value: unknown): string | null {
  return color.safeParse(value).data?.toLowerCase() ?? null;
}

function normalizeItemId(value: unknown): string | null {
  return itemId.safeParse(value).data ?? null;
}

export const normalizeTemplateEyewearColor = normalizeTemplateAccentColor;
export const normalizeTemplateCostumeId = normalizeItemId;
export const normalizeTemplateHairstyleId = normalizeItemId;
export const normalizeTemplateAccessoryId = normalizeItemId;
export const normalizeTemplateEyewearId = normalizeItemId;
export const normalizeTemplateWeaponId = normalizeItemId;
export const normalizeTemplateShieldId = normalizeItemId;

/** Every missing or invalid value becomes null. */
export function normalizeTemplateAppearance(given: UncheckedAppearance): TemplateAppearance {
  return {
    accentColor: normalizeTemplateAccentColor(given.accentColor),
    costumeId: normalizeTemplateCostumeId(given.costumeId),
    hairstyleId: normalizeTemplateHairstyleId(given.hairstyleId),
    hairstyleColor: normalizeTemplateAccentColor(given.hairstyleColor),
    accessoryId: normalizeTemplateAccessoryId(given.accessoryId),
    eyewearId: normalizeTemplateEyewearId(given.eyewearId),
    eyewearFrameColor: normalizeTemplateEyewearColor(given.eyewearFrameColor),
    eyewearLensColor: normalizeTemplateEyewearColor(given.eyewearLensColor),
    weaponId: normalizeTemplateWeaponId(given.weaponId),
    shieldId: normalizeTemplateShieldId(given.shieldId),
  };
}
