import { drawFaceLayerOnTransform, drawFaceSlotGuideOnTransform } from "../../../character/face/window/face-placement";
import { type ExpressionAnchor, expressionAnchorForBone } from "../../../character/overlays/expression-anchor";
import type {
  AtlasMaterial,
  TemplateAccessory,
  TemplateFaceSlot,
} from "../../../character/templates/template-definition";
import type { AffineMatrix } from "../../../rig/skeleton/affine";
import type { Size } from "../../../shell/geometry";
import { type FaceBox, faceBoxIn } from "../../canvas/face-box";
import type { PetCharacter } from "../../canvas/window/character-loader";
import type { CharacterLook } from "../../canvas/window/character-look";
import { eyewearBox } from "../../wear/eyewear-place";
import { drawAtlasMaterial } from "../../wear/window/atlas-material";
import { drawAccessory } from "../../wear/window/draw-accessory";
import { drawEyewear } from "../../wear/window/draw-eyewear";
import type { FigureFrame } from "./figure-frame";

/** A photo would stick out of a head that lies on the ground. */
const PRONE_PHOTO_SCALE = 0.78;

export interface HeadPlacement {
  /** The frame whose origin is the center of the face. */
  head: AffineMatrix;
  /** The frame for an accessory that is pinned to another part of the body. */
  accessory?: AffineMatrix;
  /** The size of the whole character. */
  size: Size;
  opacity: number;
}

/** The part of a frame that the head needs, so that a still portrait can be dressed as well. */
export interface HeadFrame extends Pick<FigureFrame, "context" | "mood" | "state"> {
  character: Pick<PetCharacter, "look" | "face"> & { body: Pick<PetCharacter["body"], "isHeadless"> };
}

export function headSlotOf(look: CharacterLook): TemplateFaceSlot | undefined {
  return look.templateHairstyleSlot ?? look.templateFace?.slot ?? look.templateFaceGuide?.slot;
}

/**
 * What a template wears on its head, for one frame. The methods stand in drawing order, and the body's layers are drawn
 * between them.
 */
export class HeadStack {
  readonly #frame: HeadFrame;
  readonly #look: CharacterLook;
  readonly #placement: HeadPlacement;

  constructor(frame: HeadFrame, placement: HeadPlacement) {
    this.#frame = frame;
    this.#look = frame.character.look;
    this.#placement = placement;
  }

  get expressionAnchor(): ExpressionAnchor | null {
    const { head, size, opacity } = this.#placement;
    const face = this.#look.templateFace;
    return face ? expressionAnchorForBone(head, face, size.width, size.height, opacity) : null;
  }

  /** Whether the fringe and the hat have to be drawn over the face again. A template's own face stays clear of them. */
  get needsForeground(): boolean {
    const { templateFace, templateEyewear, templateAccessory } = this.#look;
    const hasOtherFace = !!templateFace && templateFace.source !== "template-default";
    return hasOtherFace || !!templateEyewear || templateAccessory?.renderLayer === "under-foreground";
  }

  get #headMaterial(): AtlasMaterial | undefined {
    return this.#frame.character.body.isHeadless ? this.#look.templateHairstyle?.material : undefined;
  }

  /** A hairstyle is a whole head, which goes behind a body that has lost its own. Its face lies under its fringe. */
  drawHairstyle(): void {
    const { context } = this.#frame;
    const material = this.#headMaterial;
    if (!material) return;
    this.#wear(this.#placement.head, null, (box) => drawAtlasMaterial(context, material, box));
    this.#drawFeatures();
    this.#wear(this.#placement.head, null, (box) => drawAtlasMaterial(context, material, box, "hair"));
  }

  /** Draws the face, and the glasses and accessories that the foreground covers. */
  drawFace(): void {
    const { context } = this.#frame;
    const { templateEyewear, templateEyewearSlot, templateFace } = this.#look;
    if (!this.#headMaterial) this.#drawFeatures();
    if (templateEyewear) {
      this.#wear(this.#placement.head, templateEyewearSlot, (box) =>
        drawEyewear(context, templateEyewear, eyewearBox(box, templateFace)),
      );
    }
    this.#drawAccessory("under-foreground");
  }

  drawOuterAccessory(): void {
    this.#drawAccessory("over-foreground");
  }

  #drawFeatures(): void {
    const { context, character, mood, state } = this.#frame;
    const { templateFace: face, templateFaceGuide: guide } = this.#look;
    const { head, size, opacity } = this.#placement;
    const layer = character.face?.layer(mood);
    context.save();
    if (face && layer) {
      const shrinks = !face.sewn && !face.printed && state === "prone";
      const fit = shrinks ? { ...face.fit, scale: face.fit.scale * PRONE_PHOTO_SCALE } : face.fit;
      context.globalAlpha = opacity;
      drawFaceLayerOnTransform(context, layer, head, face.slot, fit, size.width, size.height);
    }
    if (guide) {
      context.globalAlpha = 0.92 * opacity;
      drawFaceSlotGuideOnTransform(context, head, guide.slot, guide.fit, size.width, size.height);
    }
    context.restore();
  }

  #drawAccessory(layer: TemplateAccessory["renderLayer"]): void {
    const { templateAccessory, templateAccessorySlot } = this.#look;
    if (templateAccessory?.renderLayer !== layer) return;
    const { head, accessory = head } = this.#placement;
    this.#wear(accessory, templateAccessorySlot, (box) =>
      drawAccessory(this.#frame.context, templateAccessory, box, layer),
    );
  }

  #wear(matrix: AffineMatrix, ownSlot: TemplateFaceSlot | null | undefined, draw: (box: FaceBox) => void): void {
    const slot = ownSlot ?? headSlotOf(this.#look);
    if (!slot) return;
    const { context } = this.#frame;
    const { size, opacity } = this.#placement;
    context.save();
    context.globalAlpha = opacity;
    context.transform(...matrix);
    draw(faceBoxIn({ ...size, x: 0, y: 0 }, { ...slot, centerX: 0, centerY: 0 }));
    context.restore();
  }
}
