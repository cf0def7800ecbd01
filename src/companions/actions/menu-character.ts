import { isStateAllowedForSpecies } from "../../character/actions/species-actions";
import type { CharacterProject, TemplateFaceSettings } from "../../character/project/character-project";
import { templateById } from "../../character/templates/template-catalog";
import { findTemplateCostume } from "../../character/templates/wardrobe";
import type { AnimationState } from "../../rig/clips/clip";
import { isRigClipState, rigClipState } from "../../rig/clips/stored-clips";
import type { RigDocument } from "../../rig/document/rig-document";
import type { RigSpecies } from "../../rig/species";

export interface StoredCharacter {
  project: CharacterProject | null;
  rig: RigDocument | null;
  hasPicture: boolean;
}

/** A character that the animation engine moves, as far as its actions depend on it. */
export interface RigCharacter {
  mode: "template-face" | "photo-rig";
  species: RigSpecies;
  /** Absent for a photo. */
  templateId?: string;
  customClips: { id: string; name: string }[];
  weaponId: string | null;
  shieldId: string | null;
  /** Null: the template has no directional walks. False: it has none for the costume it wears. */
  directionalLocomotion: boolean | null;
}

export interface VideoCharacter {
  mode: "ultra-video";
  defaultActionId: string;
}

/** Without settings, the default template as it comes. */
function templateCharacter(settings: TemplateFaceSettings | undefined): RigCharacter {
  const template = templateById(settings?.templateId);
  const costume = findTemplateCostume(template, settings?.appearance.costumeId);
  return {
    mode: "template-face",
    species: template.species ?? "human",
    templateId: template.id,
    customClips: [],
    weaponId: settings?.appearance.weaponId ?? null,
    shieldId: settings?.appearance.shieldId ?? null,
    directionalLocomotion: template.supportsDirectionalLocomotion ? !costume?.assetPath : null,
  };
}

function photoCharacter(rig: RigDocument | null): RigCharacter {
  return {
    mode: "photo-rig",
    species: rig?.rig.species ?? "human",
    customClips: rig?.clips.map(({ id, name }) => ({ id, name })) ?? [],
    weaponId: null,
    shieldId: null,
    directionalLocomotion: null,
  };
}

/** What the pet window shows for these files. A photo needs its picture; without one it is the default template. */
export function describeCharacter({ project, rig, hasPicture }: StoredCharacter): RigCharacter | VideoCharacter {
  if (project?.mode === "ultra-video")
    return { mode: project.mode, defaultActionId: project.ultraVideo.defaultActionId };
  if (project?.mode === "template-face") return templateCharacter(project.templateFace);
  return hasPicture ? photoCharacter(rig) : templateCharacter(undefined);
}

export function canPlay({ species, customClips }: RigCharacter, state: AnimationState): boolean {
  return isRigClipState(state)
    ? customClips.some(({ id }) => rigClipState(id) === state)
    : isStateAllowedForSpecies(species, state);
}
