import type { TemplateFaceRender } from "../../../character/face/template-face-render";
import type { FaceFit } from "../../../character/project/face-fit";
import type { AllowedSpriteStates } from "../../../character/sprites/sprite-states";
import type { TemplateRecolorSettings } from "../../../character/templates/appearance";
import type { RoomClothes } from "../../../character/templates/room-clothes";
import type {
  TemplateAccessory,
  TemplateEyewear,
  TemplateFaceSlot,
  TemplateHairstyle,
} from "../../../character/templates/template-definition";
import type { CutoutPartImage } from "../../../character/templates/window/template-urls";
import type { TemplateActionOverrideEntry } from "../../../companions/files/action-override";
import type { RigDocument } from "../../../rig/document/rig-document";

/** Everything that says what a character looks like, with its pictures as addresses. */
export interface CharacterLook {
  /** The body picture. */
  imageSrc: string;
  /** Tells a replaced picture from the one that had the same address. */
  imageRevision?: number;
  /** Without a rig, a skeleton is fitted to the picture. */
  rigDocument?: RigDocument | null;
  isPhotoProject?: boolean;

  templateCostumeId?: string | null;
  templateRecolor?: TemplateRecolorSettings | null;
  templateFace?: TemplateFaceRender | null;
  /** Shows an editor's user where the face will go. */
  templateFaceGuide?: { slot: TemplateFaceSlot; fit: FaceFit } | null;
  templateHairstyle?: TemplateHairstyle | null;
  templateAccessory?: TemplateAccessory | null;
  templateEyewear?: TemplateEyewear | null;
  /** Where a slot is missing, the hairstyle's is used, and then the face's. */
  templateHairstyleSlot?: TemplateFaceSlot | null;
  templateAccessorySlot?: TemplateFaceSlot | null;
  templateEyewearSlot?: TemplateFaceSlot | null;
  /** What lies in front of the face; the face's own `foregroundImageSrc` when absent. */
  templateForegroundImageSrc?: string | null;
  /** Covers the body's own head, which a hairstyle replaces. */
  templateHeadMaskImageSrc?: string | null;
  /** Covers the body's own head in the base picture of the cutout. */
  templateCoreHeadMaskImageSrc?: string | null;

  cutoutPartAssets?: readonly CutoutPartImage[] | null;
  /** Drawn over the skeletal body, and deformed with it. */
  skeletalOverlayImageSrc?: string | null;

  /** The same doll in the clothes of her rooms. */
  inRooms?: Readonly<Record<RoomClothes, CharacterLook>>;

  spritePackManifestSrc?: string | null;
  spriteActionOverrides?: readonly TemplateActionOverrideEntry[];
  spriteActionStateIds?: AllowedSpriteStates;
}
