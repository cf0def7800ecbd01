import { faceSlotBox } from "../../../character/face/face-slot";
import type { FaceFit } from "../../../character/project/face-fit";
import type { SpriteFaceBox, SpriteFrame } from "../../../character/sprites/sprite-pack";
import type { AtlasMaterial } from "../../../character/templates/template-definition";
import { hairFromBehind } from "../../../character/templates/wardrobe-art";
import type { Rect, Size } from "../../../shell/geometry";
import { type Context2D, createSurface, type Picture, resizeSurface } from "../../../shell/window/surface";
import { faceBoxIn } from "../../canvas/face-box";
import type { FigureFrame } from "../../figure/window/figure-frame";
import { placePart } from "../../pictures/picture-part";
import { eyewearBox } from "../../wear/eyewear-place";
import { drawAtlasMaterial } from "../../wear/window/atlas-material";
import { drawAccessory } from "../../wear/window/draw-accessory";
import { drawEyewear } from "../../wear/window/draw-eyewear";
import { slantOfHead, spriteFrameFaceView, turnOfHead } from "../sprite-selection";
import type { LoadedSpriteFrame, SpriteImageSource } from "./sprite-runtime";

/** One frame of an action, and where on the stage it goes. */
export interface PlacedSprite {
  actionId: string;
  frame: SpriteFrame;
  images: LoadedSpriteFrame;
  /** Pixels. */
  frameSize: Size;
  box: Rect;
  /** The context has been mirrored for this sprite. */
  mirrored: boolean;
  /** The sprite is seen from behind, and its head is missing. */
  isHeadless?: boolean;
}

interface WornFace {
  layer: Picture;
  fit: FaceFit;
  place: SpriteFaceBox;
  flipped?: boolean;
}

const OTHER_SIDE = { left: "right", right: "left" } as const;

function drawImageSource(context: Context2D, { image, place }: SpriteImageSource, box: Rect): void {
  const { x, y, width, height } = placePart(box, place);
  context.drawImage(image, x, y, width, height);
}

function drawFaceInto(context: Context2D, { layer, fit, place: face, flipped }: WornFace, picture: Rect): void {
  const fitted = faceSlotBox(face, fit, picture.width, picture.height);
  const width = fitted.width * (face.fitScaleX ?? 1);
  const height = fitted.height * (face.fitScaleY ?? 1);
  context.save();
  context.translate(
    picture.x + (face.centerX + (face.fitOffsetX ?? 0)) * picture.width + fitted.offsetX,
    picture.y + (face.centerY + (face.fitOffsetY ?? 0)) * picture.height + fitted.offsetY,
  );
  context.rotate(face.rotation + fit.rotation);
  if (flipped) context.scale(-1, 1);
  context.imageSmoothingQuality = "medium";
  context.drawImage(layer, -width / 2, -height / 2, width, height);
  context.restore();
}

/** The face from the frame's view, or else from the front; null when the character has none. */
function faceFor(
  { character, mood }: FigureFrame,
  { frame, actionId }: PlacedSprite,
  place: SpriteFaceBox,
): WornFace | null {
  const fit = character.look.templateFace?.fit;
  const layer = character.face?.layer(mood, spriteFrameFaceView(frame, actionId)) ?? character.face?.layer(mood);
  return fit && layer ? { fit, layer, place } : null;
}

/** The user's photo of the side to which the head is seen to turn, when the face bank has one. */
function sidePhotoFor({ character }: FigureFrame, { frame, mirrored }: PlacedSprite): WornFace | null {
  const worn = character.look.templateFace;
  const side = turnOfHead(frame.face);
  if (!worn || worn.sewn || !side) return null;
  const layer = character.face?.layer(null, mirrored ? OTHER_SIDE[side] : side);
  // A photo of the side is foreshortened already, and must not appear mirrored.
  const place = { ...frame.face, width: frame.face.frontBox!.width };
  return layer ? { layer, fit: worn.fit, place, flipped: mirrored } : null;
}

/** The area grows in steps of so many pixels, so that its surface is seldom made anew. */
const AREA_STEP = 64;

/** The square of the frame, in pixels, that holds its face mask however the head is tilted. */
function areaOfFace({ frame: { face }, frameSize: { width, height } }: PlacedSprite): Rect {
  const reach = Math.max(1, face.maskScaleX, face.maskScaleY);
  const diagonal = reach * Math.hypot((face.frontBox ?? face).width * width, face.height * height);
  const side = AREA_STEP * Math.ceil(diagonal / AREA_STEP);
  const [x, y] = [face.centerX * width - side / 2, face.centerY * height - side / 2];
  return { x: Math.round(x), y: Math.round(y), width: side, height: side };
}

/** Pixels of the scratch surface to one of the canvas: fewer would blur, and the frame's own are often twice as many. */
const SCRATCH_DETAIL = 1.3;
/** A figure that stretches and bends changes its size all the time, and the surface must not be made anew for that. */
const DETAIL_STEPS = 8;

/** Puts the layers of a sprite frame together with the face and what is worn on it. */
export class SpritePainter {
  readonly #scratch = createSurface(1, 1);
  /** What the scratch surface shows. An action holds each of its drawings for several frames. */
  #scratched: readonly unknown[] = [];

  drawSpriteFrame(figure: FigureFrame, sprite: PlacedSprite): void {
    const { context, character } = figure;
    const { frame, images, box } = sprite;
    const { templateHairstyle, templateAccessory, templateEyewear, templateFace } = character.look;
    if (frame.face.visible === false) {
      drawImageSource(context, images.body, box);
      drawImageSource(context, images.foreground, box);
      if (sprite.isHeadless && templateHairstyle)
        drawAtlasMaterial(context, hairFromBehind(templateHairstyle.material), faceBoxIn(box, frame.face));
      return;
    }

    const material = character.body.isHeadless ? templateHairstyle?.material : undefined;
    // A hairstyle is always seen from the front, also on a head that is turned.
    const face = material ? { ...frame.face, ...frame.face.frontBox } : frame.face;
    const faceBox = faceBoxIn(box, face);
    if (material) this.#drawWithHeadMaterial(figure, sprite, material, face);
    else this.#drawWithOwnHead(figure, sprite);
    drawAccessory(context, templateAccessory, faceBox, "under-foreground");
    if (!material) {
      drawEyewear(context, templateEyewear, eyewearBox(faceBox, templateFace), slantOfHead(face));
      drawImageSource(context, images.foreground, box);
    }
    drawAccessory(context, templateAccessory, faceBox, "over-foreground");
  }

  #drawWithOwnHead(figure: FigureFrame, sprite: PlacedSprite): void {
    const { frame, images, box } = sprite;
    drawImageSource(figure.context, images.body, box);
    const face = sidePhotoFor(figure, sprite) ?? faceFor(figure, sprite, frame.face);
    if (!face) return;
    const worn = [face.layer, face.fit];
    this.#drawThroughScratch(figure.context, sprite, areaOfFace(sprite), worn, (scratch, whole) => {
      drawFaceInto(scratch, face, whole);
      scratch.globalCompositeOperation = "destination-in";
      drawImageSource(scratch, images.faceMask, whole);
    });
  }

  /** The head goes behind the frame, whose hands, cup and scarf then cover it as they would cover its own. */
  #drawWithHeadMaterial(figure: FigureFrame, sprite: PlacedSprite, material: AtlasMaterial, place: SpriteFaceBox) {
    const { context } = figure;
    const { templateEyewear, templateFace } = figure.character.look;
    const { images, box } = sprite;
    const face = faceFor(figure, sprite, place);
    const drawHead = () => {
      drawAtlasMaterial(context, material, faceBoxIn(box, place));
      if (face) drawFaceInto(context, face, box);
      drawAtlasMaterial(context, material, faceBoxIn(box, place), "hair");
      drawEyewear(context, templateEyewear, eyewearBox(faceBoxIn(box, place), templateFace));
    };
    // Without a mask of the whole head, as in the user's own actions, the frame's own head can only be covered.
    if (images.seamExclusionMask === images.faceMask) {
      drawImageSource(context, images.body, box);
      drawHead();
      return;
    }
    drawHead();
    this.#drawThroughScratch(context, sprite, { x: 0, y: 0, ...sprite.frameSize }, [], (scratch, whole) => {
      drawImageSource(scratch, images.body, whole);
      scratch.globalCompositeOperation = "destination-out";
      drawImageSource(scratch, images.seamExclusionMask, whole);
    });
  }

  /**
   * `paint` draws the frame's images and what is `worn` on a clear surface in the frame's pixels, whose `area` is then
   * put in its place on the stage.
   */
  #drawThroughScratch(
    context: Context2D,
    { images, frameSize, box, mirrored }: PlacedSprite,
    area: Rect,
    worn: readonly unknown[],
    paint: (scratch: Context2D, whole: Rect) => void,
  ) {
    const [scaleX, scaleY] = [box.width / frameSize.width, box.height / frameSize.height];
    const { c, d } = context.getTransform();
    const needed = SCRATCH_DETAIL * scaleY * Math.hypot(c, d);
    const detail = Math.min(1, Math.ceil(DETAIL_STEPS * needed) / DETAIL_STEPS);
    const [width, height] = [Math.ceil(detail * area.width), Math.ceil(detail * area.height)];
    const scratch = this.#scratch;
    const wanted = [images, mirrored, width, height, ...worn];
    if (wanted.some((value, index) => value !== this.#scratched[index])) {
      this.#scratched = [];
      resizeSurface(scratch, { width, height });
      scratch.reset();
      scratch.scale(width / area.width, height / area.height);
      scratch.translate(-area.x, -area.y);
      paint(scratch, { x: 0, y: 0, ...frameSize });
      this.#scratched = wanted;
    }
    context.drawImage(
      scratch.canvas,
      box.x + area.x * scaleX,
      box.y + area.y * scaleY,
      area.width * scaleX,
      area.height * scaleY,
    );
  }
}
