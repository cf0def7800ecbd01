/*
 * Places a body picture on the stage with one affine matrix built from a keyframe, lays a ground
 * shadow under it and stacks the head's layers around it. The box is centred on the origin, so the
 * picture turns and squashes about its middle. Body, head and foreground share the matrix and one
 * opacity, which keeps them aligned.
 */
import type { TransformKeyframe } from "../../../rig/clips/transform-clip";
import { type AffineMatrix, multiplyAffine, rotationTranslationAffine } from "../../../rig/skeleton/affine";
import type { Rect } from "../../../shell/geometry";
import type { Context2D, Picture } from "../../../shell/window/surface";
import { BODY_CENTER_Y, fitCharacter, STAGE_CENTER_X } from "../../canvas/stage";
import type { DrawnFigure, FigureFrame } from "./figure-frame";
import { drawGroundShadow, shadowUnder } from "./ground-shadow";
import { HeadStack, headSlotOf } from "./head-stack";

/** Draws a picture into `box`, as one stiff piece under a matrix. */
export function drawRigid(context: Context2D, picture: Picture, matrix: AffineMatrix, box: Rect, opacity: number) {
  // The matrix multiplies the transform already set, while the alpha replaces the current one;
  // restoring keeps both from reaching the next layer.
  context.save();
  context.globalAlpha = opacity;
  context.transform(...matrix);
  context.drawImage(picture, box.x, box.y, box.width, box.height);
  context.restore();
}

/** The character as one picture that is moved, turned and squashed. */
export function drawWholeFigure(frame: FigureFrame, keyframe: TransformKeyframe): DrawnFigure {
  const { context, character, setting } = frame;
  const { body, look } = character;
  const { offsetX, offsetY, rotation, scaleX, scaleY, skewX, skewY } = keyframe;
  const opacity = keyframe.opacity * setting.opacity;
  const size = fitCharacter(body.size, setting.scale);
  const box = { x: -size.width / 2, y: -size.height / 2, ...size };
  const x = STAGE_CENTER_X + setting.offset.x + offsetX;
  const restY = BODY_CENTER_Y + setting.offset.y;

  // The shadow follows offsetX but not offsetY: at offsetY -12 it stays at rest height and gets a
  // lift of 12.
  const onGround = { ...box, x: x + box.x, y: restY + box.y };
  if (!frame.cutOut) drawGroundShadow(context, { ...shadowUnder(onGround, body.outline), lift: -offsetY, opacity });

  // Skew comes before scale: with scaleX 1.2 and skewX 0.1, a point 50 above the centre shifts by
  // 1.2 * 0.1 * -50 = -6.
  const squashed: AffineMatrix = [scaleX, scaleY * skewY, scaleX * skewX, scaleY, 0, 0];
  const matrix = multiplyAffine(rotationTranslationAffine(x, restY + offsetY, rotation), squashed);
  const slot = headSlotOf(look);
  const toSlot =
    slot && rotationTranslationAffine(box.x + slot.centerX * box.width, box.y + slot.centerY * box.height, 0);
  const head = toSlot && new HeadStack(frame, { head: multiplyAffine(matrix, toSlot), size, opacity });

  // Painting order is depth: hairstyle behind the body, face over it, then the foreground, then
  // the outer accessory.
  head?.drawHairstyle();
  drawRigid(context, body.picture, matrix, box, opacity);
  head?.drawFace();
  if (head?.needsForeground && body.foreground) drawRigid(context, body.foreground, matrix, box, opacity);
  head?.drawOuterAccessory();
  // Unlike skeletal clips, these states don't fade into each other, so each has a description of its own.
  return { ...size, description: `whole ${frame.state}`, expressionAnchor: head?.expressionAnchor ?? null };
}
