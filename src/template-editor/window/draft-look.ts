import { templateById } from "../../character/templates/template-catalog";
import type { TemplateActionOverrideEntry } from "../../companions/files/action-override";
import type { CharacterLook } from "../../pet-window/canvas/window/character-look";
import { type PetProjectLoad, templateProjectLoad } from "../../pet-window/project/window/load-pet-project";
import { lookOfProject } from "../../pet-window/project/window/project-look";
import { type CharacterDraft, isAnimal, isFaceReady, projectOfDraft } from "../character-draft";
import { toDisplayFaceBank } from "../face-source/face-banks";

/** What the pet window would load once the draft is saved. */
export function loadOfDraft(
  draft: CharacterDraft,
  actionOverrides: TemplateActionOverrideEntry[] = [],
): PetProjectLoad {
  return {
    ...templateProjectLoad(projectOfDraft(draft, new Date(0))),
    face: draft.photoFace,
    faceSkinTone: draft.skinTone,
    faceBank: draft.faceBank && toDisplayFaceBank(draft.faceBank),
    actionOverrides,
  };
}

/** The draft as the desktop will show it; an animal that waits for its photo shows where that will go. */
export function lookOfDraft(draft: CharacterDraft, actionOverrides?: TemplateActionOverrideEntry[]): CharacterLook {
  const template = templateById(draft.templateId);
  const showsGuide = isAnimal(template) && !isFaceReady(draft);
  return {
    ...lookOfProject(loadOfDraft(draft, actionOverrides))!,
    templateFaceGuide: showsGuide ? { slot: template.faceSlot, fit: draft.fit } : null,
  };
}
