import { expressionAnchorForSprite } from "../../../character/overlays/expression-anchor";
import { spriteFrameIndex, spriteFrameStart } from "../../../character/sprites/sprite-frames";
import type { SpriteFrame } from "../../../character/sprites/sprite-pack";
import { isCustomAction } from "../../../character/sprites/sprite-states";
import { createKeyframeTransform, type TransformKeyframe } from "../../../rig/clips/transform-clip";
import type { Point, Rect, Size } from "../../../shell/geometry";
import { lerp, smoothstep } from "../../../shell/numbers";
import { BODY_CENTER_Y, fitCharacter, GROUND_Y, STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../../canvas/stage";
import { locomotionBob } from "../../figure/gait";
import type { LoopPart } from "../../figure/rest";
import type { DrawnFigure, FigureFrame, Setting } from "../../figure/window/figure-frame";
import { drawGroundShadow } from "../../figure/window/ground-shadow";
import { furnitureSpriteOffset } from "../../furniture/action-furniture";
import { placePart } from "../../pictures/picture-part";
import { headShift } from "../in-betweens";
import { SpritePainter } from "./sprite-painter";
import type { SpriteSample } from "./sprite-player";

const BOB_AMPLITUDE = 1.05;
/** The soles are drawn a little above the frame's anchor. */
const SHADOW_RISE = 4;
/** A sprite acts a blow out by itself, and is squashed less than a plain picture. */
const FLATTEST = 0.68;
const AT_REST = createKeyframeTransform();
/** A fraction of the frame: a head that lies lower would shear the whole drawing out of shape. */
const LOWEST_HEAD = 0.4;

/** Loops have enough drawings for their short time, and the user's own footage is shown as it is. */
const shiftsBetweenFrames = ({ actionId, loaded: { definition: action } }: SpriteSample) =>
  !action.loop && !isCustomAction({ actionId, action });

/** The drawing that shows of an action that goes round and round; null for any other, which also moves in between. */
export function loopPartOf(sample: SpriteSample): LoopPart | null {
  const { definition, frames } = sample.loaded;
  if (!definition.loop || isCustomAction({ actionId: sample.actionId, action: definition })) return null;
  const { progress, mirrored } = sample;
  const index = spriteFrameIndex(progress, frames.length, definition.frameWeights);
  const [from, to] = [spriteFrameStart(definition, index), spriteFrameStart(definition, index + 1)];
  const { durationMs } = definition;
  return { loop: definition, isMirrored: mirrored, swings: false, durationMs, progress, from, to };
}

/** Where on the stage the anchor of a frame of that size goes. */
function footingIn({ furniture, activity, offset }: Setting, anchor: Point, { height }: Size): Point {
  if (furniture) return furnitureSpriteOffset(furniture, { x: 0, y: 0 }, STAGE_WIDTH, STAGE_HEIGHT);
  const y = activity ? BODY_CENTER_Y + (anchor.y - 0.5) * height : GROUND_Y;
  return { x: STAGE_CENTER_X + offset.x, y: y + offset.y };
}

/** An upright figure keeps the shadow that it has at rest, however it waves or leans; a lying one casts its length. */
function drawSpriteShadow(
  { context, character, setting }: FigureFrame,
  frame: SpriteFrame,
  box: Rect,
  groundY: number,
) {
  const { body } = character;
  const content = placePart(box, frame.contentBounds);
  const lying = smoothstep(0.8, 1.3, content.width / content.height);
  const y = groundY - SHADOW_RISE;
  drawGroundShadow(context, {
    x: lerp(box.x + frame.anchor.x * box.width, content.x + content.width / 2, lying),
    y,
    figureWidth: lerp(body.outline.width * fitCharacter(body.size, setting.scale).width, content.width, lying),
    lift: y - (content.y + content.height),
    opacity: setting.opacity,
  });
}

/** Draws the character from its sprite pack. */
export class SpriteFigure {
  readonly #painter = new SpritePainter();

  /** `recoil` moves and squashes the whole frame about its anchor. */
  drawSpriteCharacter(figure: FigureFrame, sample: SpriteSample, recoil: TransformKeyframe = AT_REST): DrawnFigure {
    const { context, character, setting } = figure;
    const { actionId, mirrored, loaded, progress, frameSize } = sample;
    const index = spriteFrameIndex(progress, loaded.frames.length, loaded.definition.frameWeights);
    const frame = loaded.definition.frames[index]!;
    const { anchor } = frame;

    const fitted = fitCharacter(frameSize, setting.scale);
    const footing = footingIn(setting, anchor, fitted);
    const bob = locomotionBob(actionId, progress, setting.furniture ? 0 : BOB_AMPLITUDE);
    const width = fitted.width * Math.max(FLATTEST, recoil.scaleX);
    const height = fitted.height * Math.max(FLATTEST, recoil.scaleY);
    const x = footing.x + bob.x + recoil.offsetX - anchor.x * width;
    const box = { x, y: footing.y + bob.y + recoil.offsetY - anchor.y * height, width, height };

    context.save();
    if (mirrored) context.transform(-1, 0, 0, 1, 2 * x + width, 0);
    if (!setting.furniture && !figure.cutOut) drawSpriteShadow(figure, frame, box, footing.y);
    context.globalAlpha = setting.opacity;
    // The feet stay in place, and all above them is sheared and stretched along with the head.
    const isShifted = shiftsBetweenFrames(sample);
    const shift = isShifted ? headShift(loaded.definition, index, progress) : { x: 0, y: 0 };
    const headHeight = Math.max(LOWEST_HEAD, anchor.y - frame.face.centerY);
    const [shear, stretch] = [-shift.x / headHeight, -shift.y / headHeight];
    context.transform(1, 0, shear, 1 + stretch, -shear * footing.y, -stretch * footing.y);
    // A finer quality first makes smaller copies of the whole atlas, which only a very small pet needs.
    if (Math.abs(context.getTransform().a) * width > frameSize.width / 2) context.imageSmoothingQuality = "low";
    const { isHeadless } = loaded;
    this.#painter.drawSpriteFrame(figure, {
      actionId,
      frame,
      images: loaded.frames[index]!,
      frameSize,
      box,
      mirrored,
      isHeadless,
    });
    context.restore();

    const face = character.look.templateFace ?? null;
    const headBox = { ...box, x: x + (mirrored ? -shift.x : shift.x) * width, y: box.y + shift.y * height };
    const onStage = (place: Point, { x, y }: Point) => ({
      x: x + (mirrored ? 1 - place.x : place.x) * width,
      y: y + place.y * height,
    });
    const untilNext = (spriteFrameStart(loaded.definition, index + 1) - progress) * loaded.definition.durationMs;
    const mark = figure.act.blow?.mark;
    return {
      width,
      height,
      isSprite: true,
      description: `sprite ${actionId}${sample.isSubstitute ? " waiting" : ""}`,
      isMirrored: mirrored,
      changesAt: isShifted ? undefined : figure.now + untilNext,
      expressionAnchor: expressionAnchorForSprite(frame, headBox, face, mirrored, setting.opacity),
      isFromBehind: frame.face.visible === false,
      crown: onStage({ x: frame.face.centerX, y: frame.contentBounds.y }, headBox),
      blow: typeof mark === "object" ? onStage(mark, box) : undefined,
    };
  }
}
