/*
 * Turns a loaded project into the description of what the pet canvas draws, and sets the animation
 * engine up for the same project. A look starts from the project's own picture and rig; where the
 * project has a template face, the template's pictures, colors and wardrobe are merged over that.
 * If the template has clothes for rooms, a complete variant of the look is then added for each of
 * them. Nothing is kept between calls, so a look is only as fresh as the load it was made from.
 * The engine's setup reads the same load but doesn't depend on the look.
 */
import { createTemplateFaceRender } from "../../../character/face/template-face-render";
import { PHOTO_ACTION_PACK_ACTIONS } from "../../../character/photo/photo-actions";
import type { TemplateFaceSettings } from "../../../character/project/character-project";
import {
  resolveTemplateAppearance,
  templateRecolorSettings,
  templateSpriteActionIds,
  withSkinDye,
} from "../../../character/templates/appearance";
import type { RoomClothes } from "../../../character/templates/room-clothes";
import { templateById } from "../../../character/templates/template-catalog";
import type { TemplateDefinition } from "../../../character/templates/template-definition";
import type { ItemId } from "../../../character/templates/wardrobe";
import {
  templateBodyImageUrl,
  templateCoreHeadMaskUrl,
  templateCutoutPartAssets,
  templateForegroundUrl,
  templateHeadMaskUrl,
  templateSkeletalOverlayUrl,
  templateSpritePackUrl,
} from "../../../character/templates/window/template-urls";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import type { CharacterLook } from "../../canvas/window/character-look";
import type { PetProjectLoad } from "./load-pet-project";

/** The pictures of a costume, or of clothes for a room, that go with the body's own. */
const costumePictures = (template: TemplateDefinition, costumeId: ItemId): Partial<CharacterLook> => ({
  templateHeadMaskImageSrc: templateHeadMaskUrl(template, costumeId),
  templateCoreHeadMaskImageSrc: templateCoreHeadMaskUrl(template, costumeId),
  cutoutPartAssets: templateCutoutPartAssets(template, costumeId),
  skeletalOverlayImageSrc: templateSkeletalOverlayUrl(template, costumeId),
});

/**
 * Resolves what is worn before anything else, because the costume's id chooses the foreground, the
 * masks, the cutout parts and the sprite pack. The face comes next, since the skin dye is known
 * only from its render. That one dye then goes into both the recoloring and the hairstyle's
 * material, so body and hair piece agree on the skin's tone.
 */
function templateLook(settings: TemplateFaceSettings, load: PetProjectLoad): Partial<CharacterLook> {
  const { appearance } = settings;
  const template = templateById(settings.templateId);
  const worn = resolveTemplateAppearance(template, appearance);
  // Null stands for no costume, and the URL helpers below are asked with it just as with an id.
  const costumeId = worn.costume?.id ?? null;
  const foregroundImageSrc = templateForegroundUrl(template, costumeId);
  const facePictures = {
    imageSrc: load.face,
    materials: load.faceBank?.materials,
    foregroundImageSrc,
    skinTone: load.faceSkinTone,
  };
  const templateFace = createTemplateFaceRender(template, settings, facePictures);
  const { skinDye } = templateFace;
  return {
    templateCostumeId: costumeId,
    templateRecolor: withSkinDye(
      templateRecolorSettings(template, appearance.accentColor, appearance.costumeId),
      skinDye,
    ),
    templateFace,
    templateHairstyle: worn.hairstyle && { ...worn.hairstyle, material: { ...worn.hairstyle.material, skinDye } },
    templateAccessory: worn.accessory,
    templateEyewear: worn.eyewear,
    ...costumePictures(template, costumeId),
    spritePackManifestSrc: templateSpritePackUrl(template, costumeId, appearance),
    spriteActionOverrides: load.actionOverrides,
    spriteActionStateIds: templateSpriteActionIds(template, worn),
  };
}

/**
 * Whatever isn't overridden here, such as the hairstyle, the recoloring and the sprite pack, is
 * carried over from the everyday look. The face keeps its render and its dye and changes only its
 * foreground, which has to match the clothes.
 */
function lookInRoom(look: CharacterLook, template: TemplateDefinition, clothes: RoomClothes): CharacterLook {
  const { templateFace, templateEyewear } = look;
  return {
    ...look,
    imageSrc: templateBodyImageUrl(template, clothes),
    ...costumePictures(template, clothes),
    templateFace: templateFace && { ...templateFace, foregroundImageSrc: templateForegroundUrl(template, clothes) },
    // Clothes for a room have no coat to pin a brooch to, and glasses are worn only for swimming.
    templateAccessory: null,
    templateEyewear: clothes === "swimsuit" ? templateEyewear : null,
  };
}

/** What the pet canvas is to draw for a project; null for one without a picture. */
export function lookOfProject(load: PetProjectLoad, imageRevision = 0): CharacterLook | null {
  const look = ownLook(load, imageRevision);
  const { templateFace } = load.project;
  const template = templateFace && templateById(templateFace.templateId);
  // Without a template, or with one that has no clothes for rooms, the look goes out without
  // `inRooms`.
  if (!look || !template?.roomClothes) return look;
  // The variants spread the look as it was before `inRooms` is added, so they don't contain
  // variants of their own.
  const inRoom = (clothes: RoomClothes) => lookInRoom(look, template, clothes);
  return {
    ...look,
    inRooms: { "bath-towel": inRoom("bath-towel"), swimsuit: inRoom("swimsuit"), pajamas: inRoom("pajamas") },
  };
}

/**
 * The order of the spreads matters: the template's keys come last, so for a project with both a
 * photo action pack and a template face the template's sprite pack and states win, even where
 * their value is undefined. A project without either gets no sprite keys at all.
 */
function ownLook(load: PetProjectLoad, imageRevision: number): CharacterLook | null {
  const { project, image, rig, photoActionPackUrl } = load;
  if (!image) return null;
  return {
    imageSrc: image,
    imageRevision,
    rigDocument: rig,
    isPhotoProject: project.mode === "photo-rig",
    // A rigged character draws from sprites only the states that are expressly allowed.
    ...(photoActionPackUrl && {
      spritePackManifestSrc: photoActionPackUrl,
      spriteActionStateIds: PHOTO_ACTION_PACK_ACTIONS,
    }),
    ...(project.templateFace && templateLook(project.templateFace, load)),
  };
}

/** Tells the engine what kind of body it moves. */
export function tuneEngineTo(engine: AnimationEngine, { project, rig }: PetProjectLoad): void {
  // Each setter is called every time, with a fallback for what the project lacks, so nothing of
  // the previous project lingers in an engine that is tuned again. Without a rig the clips are
  // emptied and the species counts as human, which also turns the acting out of placeholders on.
  const template = project.templateFace && templateById(project.templateFace.templateId);
  const species = rig?.rig.species ?? "human";
  engine.setRigClips(rig?.clips ?? []);
  engine.setRigSpecies(species);
  engine.setPreferSkeletalIdle(template?.preferSkeletalIdle ?? false, template?.skeletalIdleAnimationId);
  engine.setPreferPhotoSkeletalFallbacks(project.mode === "photo-rig");
  engine.setActOutPlaceholders(species === "human");
}
