export const RED_SCARF_TEMPLATE_ID = "chibi-detective-red-scarf-v2";
export const FASHION_GIRL_TEMPLATE_ID = "purple-fashion-girl-v1";

/** The templates that have a wardrobe and accept custom actions. */
export const WARDROBE_TEMPLATE_IDS = [RED_SCARF_TEMPLATE_ID, FASHION_GIRL_TEMPLATE_ID] as const;

export type WardrobeTemplateId = (typeof WARDROBE_TEMPLATE_IDS)[number];
export type HumanTemplateId = WardrobeTemplateId | "chibi-detective-v1" | "chibi-detective-female-v1";
export type AnimalTemplateId = `pet-${"pony" | "kitten" | "puppy" | "songbird" | "chick" | "duckling" | "hedgehog"}-v1`;
export type TemplateId = HumanTemplateId | AnimalTemplateId;

/** Where a template's pictures lie, relative to the page. */
export const templateFolder = (templateId: TemplateId) => `./templates/${templateId}`;
