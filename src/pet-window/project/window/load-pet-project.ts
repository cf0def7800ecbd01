import { readSkinTone } from "../../../character/face/window/skin-tone";
import type { CharacterProject, CharacterProjectIn } from "../../../character/project/character-project";
import { createPhotoCharacterProject, untouchedTemplateProject } from "../../../character/project/project-creators";
import { migrateCharacterProject } from "../../../character/project/project-migration";
import { DEFAULT_TEMPLATE, templateById } from "../../../character/templates/template-catalog";
import { templateBodyImageUrl } from "../../../character/templates/window/template-urls";
import type { characterFileChannels } from "../../../companions/channels";
import type { TemplateActionOverrideEntry } from "../../../companions/files/action-override";
import type { FaceMaterialBank } from "../../../companions/files/face-bank";
import { isCustomActionTemplate } from "../../../companions/files/template-items";
import { migrateRigDocument } from "../../../rig/document/migrate";
import type { RigDocument } from "../../../rig/document/rig-document";
import type { BridgeOf } from "../../../shell/channel-table";
import { buildTemplateRuntimeRig } from "../template-runtime-rig";

export type CharacterFilesBridge = BridgeOf<typeof characterFileChannels>;

/** A companion's project with all that its mode needs. */
export interface PetProjectLoad {
  project: CharacterProject;
  /** A photo character's picture, or the address of a template's body. A video character has none. */
  image: string | null;
  rig: RigDocument | null;
  /** The manifest of the key poses that were bought for a photo. Only the pet window asks for it. */
  photoActionPackUrl?: string | null;
  /** This and the fields below belong to a template. */
  face: string | null;
  /** The skin of the person in the photo that is the face. */
  faceSkinTone: string | null;
  faceBank: FaceMaterialBank | null;
  actionOverrides: TemplateActionOverrideEntry[];
  /** The companion has no character of its own, and this is the default one. */
  isStandIn?: boolean;
}

export function bareProjectLoad(project: CharacterProject): PetProjectLoad {
  return { project, image: null, rig: null, face: null, faceSkinTone: null, faceBank: null, actionOverrides: [] };
}

/** A template as it comes, without the user's own face and actions. */
export function templateProjectLoad(project: CharacterProjectIn<"template-face">): PetProjectLoad {
  const { templateId, appearance } = project.templateFace;
  const image = templateBodyImageUrl(templateById(templateId), appearance.costumeId);
  return { ...bareProjectLoad(project), image, rig: buildTemplateRuntimeRig(templateId) };
}

async function loadTemplate(files: CharacterFilesBridge, project: CharacterProjectIn<"template-face">) {
  const { id } = templateById(project.templateFace.templateId);
  const hasPhoto = project.templateFace.faceSource === "uploaded";
  const [face, faceBank, actionOverrides] = await Promise.all([
    hasPhoto ? files.getTemplateFaceImage() : null,
    hasPhoto ? files.getTemplateFaceBank() : null,
    isCustomActionTemplate(id) ? files.getTemplateActionOverrides(id) : [],
  ]);
  const faceSkinTone = await readSkinTone(face, project.templateFace);
  return { ...templateProjectLoad(project), face, faceSkinTone, faceBank, actionOverrides };
}

/** Loads the companion's character, or the default template when it has none. That project is not stored. */
export async function loadPetProject(files: CharacterFilesBridge): Promise<PetProjectLoad> {
  const project = migrateCharacterProject(await files.getCharacterProject());
  if (project?.mode === "ultra-video") return bareProjectLoad(project);
  if (project?.mode === "template-face") return loadTemplate(files, project);

  const now = new Date();
  const [image, rig] = await Promise.all([files.getCachedImage(), files.getRigDocument()]);
  if (image)
    return { ...bareProjectLoad(project ?? createPhotoCharacterProject(now)), image, rig: migrateRigDocument(rig) };

  return { ...templateProjectLoad(untouchedTemplateProject(DEFAULT_TEMPLATE, now)), isStandIn: true };
}
