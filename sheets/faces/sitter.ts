/*
 * Reads a template's pictures from the public folder and draws the figure, standing still, with
 * any designed face. The constructor is private, so a sitter comes from the asynchronous load,
 * which has the pictures ready before anything is drawn. A caller gets a box from whole or
 * closeUp, passes it to draw, and receives the anchor by which effects can be placed on the
 * figure. Boxes are in cell pixels and keep the proportions of the source picture, while the face
 * slot is measured in fractions of that picture.
 */
import { join } from "node:path";
import type { FaceMood } from "../../src/actions/faces/face-mood";
import type { FaceBuilderSettings } from "../../src/character/face/face-settings";
import { createTemplateFaceRender } from "../../src/character/face/template-face-render";
import { defaultFaceBuilderForTemplate } from "../../src/character/face/template-faces";
import { drawFaceLayerInBox } from "../../src/character/face/window/face-placement";
import { TemplateFaceLayers } from "../../src/character/face/window/template-face-layers";
import { type ExpressionAnchor, expressionAnchorForTransform } from "../../src/character/overlays/expression-anchor";
import { DEFAULT_FACE_FIT } from "../../src/character/project/face-fit";
import type { TemplateDefinition } from "../../src/character/templates/template-definition";
import { createKeyframeTransform } from "../../src/rig/clips/transform-clip";
import type { Rect, Size } from "../../src/shell/geometry";
import type { Context2D, Picture } from "../../src/shell/window/surface";
import { readPicture } from "../../tools/node-canvas";

/** A template that stands still to have faces tried on it. */
export class Sitter {
  private constructor(
    readonly template: TemplateDefinition,
    private readonly body: Picture,
    private readonly foreground: Picture | null,
  ) {}

  static async load(template: TemplateDefinition): Promise<Sitter> {
    const { assetPath, foregroundAssetPath } = template;
    // The foreground is optional, and null makes draw leave that layer out.
    const foreground = foregroundAssetPath ? await readPicture(join("public", foregroundAssetPath)) : null;
    return new Sitter(template, await readPicture(join("public", assetPath)), foreground);
  }

  get ownFace(): FaceBuilderSettings {
    return defaultFaceBuilderForTemplate(this.template);
  }

  /**
   * The accent is undefined for a template without colorization, so users of the palette have to
   * allow for that.
   */
  get palette() {
    return { accentColor: this.template.colorization?.baseColor, skinTone: this.template.faceSlot.skinTone };
  }

  /** Where the figure stands when all of it shows in a cell. */
  whole(cell: Size): Rect {
    const { sourceWidth, sourceHeight } = this.template;
    // The smaller ratio makes both sides fit. A source of 1000 by 1500 in a cell of 250 by 300
    // gets min(0.25, 0.2) = 0.2, so it stands 200 by 300 at x 25, y 0.
    const scale = Math.min(cell.width / sourceWidth, cell.height / sourceHeight);
    const [width, height] = [sourceWidth * scale, sourceHeight * scale];
    return { x: (cell.width - width) / 2, y: (cell.height - height) / 2, width, height };
  }

  /** Where the figure stands when its face, `faceWidth` pixels wide, is in the middle of a cell. */
  closeUp(cell: Size, faceWidth: number): Rect {
    const { faceSlot, sourceWidth, sourceHeight } = this.template;
    // This works back from the face to the whole picture: a face 118 pixels wide in a slot of
    // width 0.4 needs a figure 295 pixels wide. The box may reach beyond the cell and start at
    // negative coordinates. The face's center is put at 54% of the cell's height, a little below
    // the middle.
    const width = faceWidth / faceSlot.width;
    const height = (width * sourceHeight) / sourceWidth;
    return {
      x: cell.width / 2 - faceSlot.centerX * width,
      y: cell.height * 0.54 - faceSlot.centerY * height,
      width,
      height,
    };
  }

  /** Draws the figure with a designed face, as the pet canvas does. */
  draw(
    context: Context2D,
    box: Rect,
    faceBuilder: FaceBuilderSettings,
    mood: FaceMood | null = null,
  ): ExpressionAnchor {
    const choice = { faceSource: "face-builder", fit: DEFAULT_FACE_FIT, faceBuilder } as const;
    const face = createTemplateFaceRender(this.template, choice);
    const layer = new TemplateFaceLayers(face).layer(mood);
    const [centerX, centerY] = [box.x + box.width / 2, box.y + box.height / 2];
    context.save();
    context.imageSmoothingQuality = "high";
    context.drawImage(this.body, box.x, box.y, box.width, box.height);
    // The body is drawn in cell coordinates, but the face code gets only the box's size, so the
    // origin moves to the box's center first. The foreground comes last because it has to cover
    // the face, and it starts at minus half the size for the same reason.
    context.translate(centerX, centerY);
    if (layer) drawFaceLayerInBox(context, layer, face.slot, face.fit, box.width, box.height);
    if (this.foreground) context.drawImage(this.foreground, -box.width / 2, -box.height / 2, box.width, box.height);
    context.restore();
    // The context is restored by now, so the center is passed along to give the anchor in cell
    // coordinates.
    return expressionAnchorForTransform(face, box.width, box.height, createKeyframeTransform(), centerX, centerY);
  }
}
