import { z } from "zod";

/** The ids of face materials and of custom actions. They are used as file and folder names. */
export const TEMPLATE_ITEM_ID_PATTERN = /^[a-z0-9][a-z0-9-]{0,63}$/;
export const templateItemIdSchema = z.string().regex(TEMPLATE_ITEM_ID_PATTERN);

export function isTemplateItemId(value: unknown): value is string {
  return templateItemIdSchema.safeParse(value).success;
}

export const FACE_MATERIAL_VIEWS = ["front", "left", "right"] as const;

export const CUSTOM_ACTION_TEMPLATE_IDS = ["chibi-detective-red-scarf-v2", "purple-fashion-girl-v1"] as const;

export function isCustomActionTemplate(value: unknown): value is string {
  return CUSTOM_ACTION_TEMPLATE_IDS.some((id) => id === value);
}
