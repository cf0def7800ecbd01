import { createStarterClip } from "../../rig/clips/starter-clip";
import type { RigDocument } from "../../rig/document/rig-document";
import { defaultFaceBuilderForTemplate } from "../face/template-faces";
import { templateById } from "../templates/template-catalog";
import type { CharacterProject, TemplateFaceSettings } from "./character-project";
import { untouchedTemplateProject } from "./project-creators";

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

function isUntouched({ templateId, faceSource, faceBuilder, appearance }: TemplateFaceSettings): boolean {
  const template = templateById(templateId);
  const { templateFace } = untouchedTemplateProject(template, new Date(0));
  const isDesigned = faceBuilder !== null && !isSame(faceBuilder, defaultFaceBuilderForTemplate(template));
  return faceSource === templateFace?.faceSource && !isDesigned && isSame(appearance, templateFace.appearance);
}

/**
 * Whether work of the user goes when another character takes the place of this one: a photo, or a template when it is
 * another than `templateId`. Videos stay, and can be put back on the desktop.
 */
export function losesOwnWork(present: CharacterProject | null, templateId: string | null): boolean {
  if (present?.mode === "photo-rig") return true;
  const face = present?.templateFace;
  return !!face && face.templateId !== templateId && !isUntouched(face);
}

/** Whether the user has made actions for a photo, or changed the one that it comes with. They go with the photo. */
export function hasOwnActions({ clips, rig }: RigDocument): boolean {
  const starter = createStarterClip(rig.skeleton);
  return clips.some((clip) => !isSame(clip, starter));
}
