import type { Size } from "../../shell/geometry";
import type { FaceFit } from "../project/face-fit";
import type { TemplateFaceSlot } from "../templates/template-definition";

/** The size of a face layer and the shift of its center from the slot's, in pixels. */
export interface FaceLayerBox extends Size {
  offsetX: number;
  offsetY: number;
}

/** For a character whose picture is drawn `width` × `height` pixels. */
export function faceSlotBox(
  slot: Pick<TemplateFaceSlot, "width" | "height">,
  fit: FaceFit,
  width: number,
  height: number,
): FaceLayerBox {
  const slotWidth = slot.width * width;
  const slotHeight = slot.height * height;
  return {
    width: slotWidth * fit.scale * fit.scaleX,
    height: slotHeight * fit.scale * fit.scaleY,
    offsetX: fit.offsetX * slotWidth,
    offsetY: fit.offsetY * slotHeight,
  };
}
