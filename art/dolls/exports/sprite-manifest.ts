/*
 * Works out, without drawing, what the manifest says about a pack's sprites. `describePack` runs
 * `describeAction` on each action, which turns the move into poses, settles the image names and
 * measures every pose for its outline, face, blow and anchor. Measuring is done in pixels of
 * `FRAME`; anchors, outlines and blows are then divided by its sides, so they hold at other sizes
 * too. The drawing jobs call the same helpers for poses, sizes and names, so a change to one of
 * these moves pictures and manifest together.
 */
import {
  type SpriteAction,
  type SpriteFaceBox,
  type SpriteFrame,
  type SpritePackManifest,
  validateSpritePack,
} from "../../../src/character/sprites/sprite-pack";
import type { Circle, Point, Rect, Size } from "../../../src/shell/geometry";
import { clamp01 } from "../../../src/shell/numbers";
import { apply, chain } from "../../felt/matrix";
import { boundsOf, type Polygon, type Vec } from "../../felt/points";
import { SKIN } from "../figure/doll";
import type { Pose } from "../figure/pose";
import { placeSkeleton } from "../figure/skeleton";
import { isFromBehind, viewFrom } from "../figure/view";
import { FRAME_COUNT, framesOf } from "../moves/move";
import { measureFaceBox, toPixels } from "./face-box";
import { outlinesOf } from "./outlines";
import { rounded } from "./rounding";
import { COLUMNS, layOut } from "./sheet-layout";
import type { Sitter } from "./sitter";
import { type ActionPlan, actorOf, type PackPlan } from "./sprite-plan";

/** Pixel for pixel on a dense display, while the few actions that the pet window keeps decoded stay near 40 MB. */
export const FRAME = { width: 512, height: 512 };
/** The fighting game keeps fourteen actions decoded, and shows them smaller. */
const ARENA_FRAME = { width: 416, height: 416 };

/**
 * Both frames are square, so a fraction measured on `FRAME` fits an arena picture as well: 0.5 is
 * pixel 256 in one and 208 in the other.
 */
export const frameSizeOf = ({ features }: ActionPlan): Size => (features ? ARENA_FRAME : FRAME);

const arenaCell = (index: number): Rect => ({
  x: (index % COLUMNS) * ARENA_FRAME.width,
  y: Math.floor(index / COLUMNS) * ARENA_FRAME.height,
  ...ARENA_FRAME,
});

/** Stands in for the foreground and the mask of an action that shows no face of the application's. */
export const EMPTY_IMAGE = "empty.webp";

export const posesOf = ({ sitter, bearing }: PackPlan, { move, loop = false }: ActionPlan) =>
  framesOf(move, loop, sitter.build, bearing);

/**
 * The head's turn doesn't count here, just as `dollLayers` leaves out the skin by the trunk's view
 * and not the head's.
 */
const showsFace = (pose: Pose) => !isFromBehind(viewFrom(pose.yaw));

export function imagesOf(pack: PackPlan, action: ActionPlan) {
  // One pose that shows the face is enough to give the whole action a foreground and a mask. The
  // two turn empty together, so callers test `faceMask` alone.
  const takesFace = !action.features && posesOf(pack, action).some(showsFace);
  return {
    body: `${action.id}.webp`,
    foreground: takesFace ? `${action.id}.foreground.webp` : EMPTY_IMAGE,
    faceMask: takesFace ? `${action.id}.mask.webp` : EMPTY_IMAGE,
  };
}

/** In pixels, by which hairs stand off the skin. */
const FUZZ = 1;

/**
 * The center is the middle of the bounding box, and the radius reaches the farthest point. A
 * square from (10, 20) to (30, 40) gives center (20, 30) and radius 14.14 + 1 = 15.14.
 */
function circleAround(points: Polygon): Circle {
  const [left, top, right, bottom] = boundsOf([points]);
  const [x, y] = [(left + right) / 2, (top + bottom) / 2];
  return { x, y, radius: FUZZ + Math.max(...points.map((point) => Math.hypot(point[0] - x, point[1] - y))) };
}

/** In fractions of the frame, which it may overstep. */
function outlineOf(sitter: Sitter, pose: Pose): Pick<SpriteFrame, "contentBounds" | "bareSkin"> {
  const { pieces, skin } = outlinesOf(sitter, pose, FRAME);
  const [left, top, right, bottom] = boundsOf(pieces);
  const { width, height } = FRAME;
  // The radius is divided by the width alone, which keeps the circle round only as long as the
  // frame is square.
  return {
    contentBounds: {
      x: left / width,
      y: top / height,
      width: (right - left) / width,
      height: (bottom - top) / height,
    },
    bareSkin: skin
      .map(circleAround)
      .map(({ x, y, radius }) => ({ x: x / width, y: y / height, radius: radius / width })),
  };
}

function faceOf(sitter: Sitter, pose: Pose, visible: boolean): SpriteFaceBox {
  const { rotation: _same, ...frontBox } = measureFaceBox(sitter, pose, FRAME, true);
  // A head that turns back against the body counts as frontal: yaw 0.5 with a head turn of -0.5
  // adds up to 0, and no `frontBox` is written.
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
  // Arms hang from the trunk and legs from the hips, so the joints of each need their own matrix.
  // Index 0 is the L limb.
  const [limbs, space] = limb.startsWith("hand") ? [arms, trunk] : [legs, hips];
  const [, [fromX, fromY], [toX, toY]] = limbs[limb.endsWith("L") ? 0 : 1].joints;
  // Prolongs the last bone by 30 units. From (10, 0) to (50, 30) the length is 50, so `beyond` is
  // 0.6 and the tip lies at (74, 48). The two joints must not coincide, or this divides by zero.
  const beyond = BLOW_REACH / Math.hypot(toX - fromX, toY - fromY);
  const tip: Vec = [toX + beyond * (toX - fromX), toY + beyond * (toY - fromY)];
  const [x, y] = apply(chain(toPixels(sitter, FRAME), space), tip);
  return { x: clamp01(x / FRAME.width), y: clamp01(y / FRAME.height) };
}

export function describeAction(pack: PackPlan, action: ActionPlan): SpriteAction {
  const { displayName, durationMs, loop = false, frameWeights, states, gameplay } = action;
  const poses = posesOf(pack, action);
  const images = imagesOf(pack, action);
  const takesFace = images.faceMask !== EMPTY_IMAGE;
  // All frames share the anchor of the last pose; one for each pose would let the figure slip
  // against its seat during the action.
  const anchor = anchorOf(pack.sitter, poses.at(-1)!, action);
  // `blows` is looked up by the index from 0, while the frame's own `index` starts at 1. The
  // outline is taken from the actor, whose costume includes a drink in the hand.
  const frames = poses.map(
    (pose, index): SpriteFrame => ({
      index: index + 1,
      ...images,
      ...(action.features && { sourceRect: arenaCell(index) }),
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
    sheets: action.features ? undefined : layOut(actorOf(pack, action), poses, FRAME, takesFace),
    frames,
  };
}

export function describePack(pack: PackPlan): SpritePackManifest {
  // Actions are keyed by id, so ids must be unique within a pack: a later duplicate would replace
  // the earlier entry.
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
  // Rounding comes before the check, so what is validated is what gets written.
  return validateSpritePack(rounded(manifest, 4));
}
