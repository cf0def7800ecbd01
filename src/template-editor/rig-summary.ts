/*
 * Sums up a template's rig in one localized line, from its number of bones and of two types of
 * constraint.
 */
import type { TemplateDefinition } from "../character/templates/template-definition";
import type { DesktopLocale } from "../shell/locale";
import { translate } from "../shell/texts";
import { TEMPLATE_EDITOR_MESSAGES } from "./editor-texts";

export function rigSummary(locale: DesktopLocale, { skeleton, constraints }: TemplateDefinition): string {
  // Constraints of other types go uncounted; a type that the template lacks gives 0.
  const count = (type: string) => constraints.filter((constraint) => constraint.type === type).length;
  const values = { bones: skeleton.bones.length, limits: count("rotation-limit"), ik: count("two-bone-ik") };
  return translate(locale, TEMPLATE_EDITOR_MESSAGES.rigSummary, values);
}
