/*
 * Gathers the built-in templates, names the default and finds a template by its id. The catalog
 * and the menu list hold the same records in different orders. A template added to the catalog
 * alone would not be found by id, because the lookup searches the menu list.
 */
import { ANIMAL_TEMPLATES } from "./animal-templates";
import {
  DETECTIVE_TEMPLATE,
  FASHION_GIRL_TEMPLATE,
  FEMALE_DETECTIVE_TEMPLATE,
  RED_SCARF_TEMPLATE,
} from "./human-templates";
import type { TemplateDefinition } from "./template-definition";

export const TEMPLATE_CATALOG: readonly TemplateDefinition[] = [
  DETECTIVE_TEMPLATE,
  RED_SCARF_TEMPLATE,
  FASHION_GIRL_TEMPLATE,
  FEMALE_DETECTIVE_TEMPLATE,
  ...ANIMAL_TEMPLATES,
];

export const DEFAULT_TEMPLATE = RED_SCARF_TEMPLATE;

/** The order of the menus. */
export const TEMPLATE_ORDER: readonly TemplateDefinition[] = [
  DEFAULT_TEMPLATE,
  FASHION_GIRL_TEMPLATE,
  DETECTIVE_TEMPLATE,
  FEMALE_DETECTIVE_TEMPLATE,
  ...ANIMAL_TEMPLATES,
];

/** An unknown id gives the default template. */
export function templateById(templateId: string | null | undefined): TemplateDefinition {
  return TEMPLATE_ORDER.find((template) => template.id === templateId) ?? DEFAULT_TEMPLATE;
}
