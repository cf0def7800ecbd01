import {
  type SpriteAction,
  type SpriteFaceBox,
  type SpriteFrame,
  type SpritePackManifest,
  validateSpritePack,
} from "../../../src/character/sprites/sprite-pack";
import type { Circle, Point, Rect, Size } from "../../../src/shell/geometry";
import { clamp01 } from "../../../src/shell/numbers";
import { apply, chain, transform } from "../../felt/matrix";
import type { Piece } from "../../felt/piece";
import { boundsOf, type Polygon, polygonsOf, type Shape, type Vec } from "../../felt/points";
import { Stage } from "../../felt/stage";
import { SKIN } from "../figure/doll";
import { drawDoll } from "../figure/draw-doll";
import type { Pose } from "../figure/pose";
import { placeSkeleton } from "../figure/skeleton";
import { isFromBehind, viewFrom } from "../figure/view";
import { FRAME_COUNT, framesOf } from "../moves/move";
import { measureFaceBox, toPixels } from "./face-box";
import { rounded } from "./rounding";
import type { Sitter } from "./sitter";
import { type ActionPlan, actorOf, type PackPlan } from "./sprite-plan";

/** Pixel for pixel on a dense display, while the three actions that the pet window keeps decoded stay near 125 MB. */
export const FRAME = { width: 512, height: 512 };
/** The fighting game keeps fourteen actions decoded, and shows them smaller. */
const ARENA_FRAME = { width: 416, height: 416 };
const COLUMNS = 4;

export const cellSizeOf = ({ features }: ActionPlan): Size => (features ? ARENA_FRAME : FRAME);

export const atlasOf = ({ width, height }: Size): Size => ({
  width: width * COLUMNS,
  height: (height * FRAME_COUNT) / COLUMNS,
});

export const ATLAS = atlasOf(FRAME);

export const frameCell = (index: number, size: Size = FRAME): Rect => ({
  x: (index % COLUMNS) * size.width,
  y: Math.floor(index / COLUMNS) * size.height,
  ...size,
});

/** The masks of the whole head lie at half size in two more rows of the mask atlas. */
export const MASK_ATLAS = { width: ATLAS.width, height: ATLAS.height + FRAME.height };

export const headMaskCell = (index: number): Rect => ({
  x: ((index % (2 * COLUMNS)) * FRAME.width) / 2,
  y: ATLAS.height + (Math.floor(index / (2 * COLUMNS)) * FRAME.height) / 2,
  width: FRAME.width / 2,
  height: FRAME.height / 2,
});

/** Stands in for the foreground and the mask of an action that shows no face of the application's. */
export const EMPTY_IMAGE = "empty.webp";

export const posesOf = ({ sitter, bearing }: PackPlan, { move, loop = false }: ActionPlan) =>
  framesOf(move, loop, sitter.build, bearing);

const showsFace = (pose: Pose) => !isFromBehind(viewFrom(pose.yaw));

export function imagesOf(pack: PackPlan, action: ActionPlan) {
  const takesFace = !action.features && posesOf(pack, action).some(showsFace);
  return {
    body: `${action.id}.webp`,
    foreground: takesFace ? `${action.id}.foreground.webp` : EMPTY_IMAGE,
    faceMask: takesFace ? `${action.id}.mask.webp` : EMPTY_IMAGE,
  };
}

/** Collects the outlines of pieces instead of sewing them. */
class OutlineStage extends Stage {
  readonly outlines: Polygon[] = [];
  /** All points of each piece of skin. */
  readonly skin: Polygon[] = [];

  override draw(): this {
    return this;
  }

  override piece(shape: Shape, { color }: Piece): this {
    const outlines = polygonsOf(shape).map((outline) => transform(this.matrix, outline));
    this.outlines.push(...outlines);
    if (color === SKIN) this.skin.push(outlines.flat());
    return this;
  }
}

/** In pixels, by which hairs stand off the skin. */
const FUZZ = 1;

function circleAround(points: Polygon): Circle {
  const [left, top, right, bottom] = boundsOf([points]);
  const [x, y] = [(left + right) / 2, (top + bottom) / 2];
  return { x, y, radius: FUZZ + Math.max(...points.map((point) => Math.hypot(point[0] - x, point[1] - y))) };
}

/** In fractions of the frame, which it may overstep. */
function outlineOf(sitter: Sitter, pose: Pose): Pick<SpriteFrame, "contentBounds" | "bareSkin"> {
  const stage = new OutlineStage(1, 1);
  stage.at(toPixels(sitter, FRAME), () => drawDoll(stage, sitter, pose));
  const [left, top, right, bottom] = boundsOf(stage.outlines);
  const { width, height } = FRAME;
  return {
    contentBounds: {
      x: left / width,
      y: top / height,
      width: (right - left) / width,
      height: (bottom - top) / height,
    },
    bareSkin: stage.skin
      .map(circleAround)
      .map(({ x, y, radius }) => ({ x: x / width, y: y / height, radius: radius / width })),
  };
}

function faceOf(sitter: Sitter, pose: Pose, visible: boolean): SpriteFaceBox {
  const { rotation: _same, ...frontBox } = measureFaceBox(sitter, pose, FRAME, true);
  const isFrontal = pose.yaw + pose.headTurn === 0 && pose.headPitch === 0;
  return {
    ...measureFaceBox(sitter, pose, FRAME, !visible),
    maskScaleX: 0.9,
    maskScaleY: 1.03,
    // A turned head shows the ordinary face, narrowed: few faces come with a side view.
    ...(visible ? { materialView: "front", ...(!isFrontal && { frontBox }) } : { visible }),
  };
}

function anchorOf(sitter: Sitter, pose: Pose, { restsOn }: ActionPlan) {
  // The lower edge is where the body picture stands too, so nothing jumps between a sprite and the skeleton.
  if (!restsOn) return { x: 0.5, y: 1 };
  const [x, y] = apply(chain(toPixels(sitter, FRAME), placeSkeleton(sitter.build, pose).trunk), restsOn);
  return { x: clamp01(x / FRAME.width), y: clamp01(y / FRAME.height) };
}

/** Body units from a wrist to the knuckles, and from an ankle to the sole. */
const BLOW_REACH = 30;

function blowOf(sitter: Sitter, pose: Pose, limb: string | undefined): Point | undefined {
  if (!limb) return undefined;
  const { arms, legs, trunk, hips } = placeSkeleton(sitter.build, pose);
  const [limbs, space] = limb.startsWith("hand") ? [arms, trunk] : [legs, hips];
  const [, [fromX, fromY], [toX, toY]] = limbs[limb.endsWith("L") ? 0 : 1].joints;
  const beyond = BLOW_REACH / Math.hypot(toX - fromX, toY - fromY);
  const tip: Vec = [toX + beyond * (toX - fromX), toY + beyond * (toY - fromY)];
  const [x, y] = apply(chain(toPixels(sitter, FRAME), space), tip);
  return { x: clamp01(x / FRAME.width), y: clamp01(y / FRAME.height) };
}

function describeAction(pack: PackPlan, action: ActionPlan): SpriteAction {
  const { displayName, durationMs, loop = false, frameWeights, states, gameplay } = action;
  const poses = posesOf(pack, action);
  const images = imagesOf(pack, action);
  const takesFace = images.faceMask !== EMPTY_IMAGE;
  const anchor = anchorOf(pack.sitter, poses.at(-1)!, action);
  const frames = poses.map(
    (pose, index): SpriteFrame => ({
      index: index + 1,
      ...images,
      sourceRect: frameCell(index, cellSizeOf(action)),
      ...(takesFace && { seamExclusionSourceRect: headMaskCell(index) }),
      anchor,
      ...outlineOf(actorOf(pack, action), pose),
      face: faceOf(pack.sitter, pose, takesFace),
      blow: blowOf(pack.sitter, pose, action.blows?.[index]),
      layers: [
        { id: "body", zIndex: 0 },
        { id: "face", zIndex: 20 },
        { id: "foreground", zIndex: 40 },
      ],
    }),
  );
  return {
    displayName,
    durationMs,
    loop,
    frameCount: FRAME_COUNT,
    frameWeights,
    stateAliases: states,
    frameOrder: `row-major-${COLUMNS}xN`,
    anchorMode: "shared-bottom-center",
    gameplay,
    frames,
  };
}

export function describePack(pack: PackPlan): SpritePackManifest {
  const manifest: SpritePackManifest = {
    schemaVersion: 1,
    characterId: pack.sitter.templateId,
    ...pack.header,
    frameSize: FRAME,
    frameCountPerAction: FRAME_COUNT,
    renderOrder: ["shadow", "body", "face", "foreground", "effects"],
    faceComposite: { skinTone: SKIN, blendStrength: 0.15, coordinates: "normalized", rotationUnit: "radian" },
    actions: Object.fromEntries(pack.actions.map((action) => [action.id, describeAction(pack, action)])),
  };
  return validateSpritePack(rounded(manifest, 4));
}
