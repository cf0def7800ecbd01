import { templateById } from "../../character/templates/template-catalog";
import type { RigDocument } from "../../rig/document/rig-document";
import { createTemplateRigDocument } from "../../rig/document/template-rig";

/** The rig is never stored, so its dates only have to be the same each time. */
const BUILT_AT = "2026-07-30T00:00:00.000Z";

/** A body is loaded and cut anew for every rig object, so a template has only one. */
const rigs = new Map<string, RigDocument>();

/** The rig with which a template character is drawn; the default template's for an unknown id. */
export function buildTemplateRuntimeRig(templateId: string): RigDocument {
  const template = templateById(templateId);
  const rig =
    rigs.get(template.id) ??
    createTemplateRigDocument(template, { now: BUILT_AT, rigId: `template-runtime-${template.id}` });
  rigs.set(template.id, rig);
  return rig;
}
