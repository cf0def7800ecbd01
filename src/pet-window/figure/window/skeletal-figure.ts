import { walksOnAllFours } from "../../../character/overlays/conditions";
import { NEUTRAL_BONE_POSE, type SkeletalKeyframe, type SkeletalPose } from "../../../rig/clips/clip";
import { isRigClipState, rigClipState } from "../../../rig/clips/stored-clips";
import { mirrorKeyframe } from "../../../rig/cutout/animal-pose";
import { ARM_BONE_IDS } from "../../../rig/cutout/cutout";
import { adaptDollPose } from "../../../rig/cutout/doll-pose";
import { choosePhotoActionDrawPath, type PhotoActionDrawPath } from "../../../rig/cutout/render-mode";
import { applyAffine, multiplyAffine } from "../../../rig/skeleton/affine";
import { applyRigConstraints } from "../../../rig/skeleton/apply-constraints";
import type { ImageLayout } from "../../../rig/skeleton/image-layout";
import type { BoneTransforms, Skeleton } from "../../../rig/skeleton/skeleton";
import type { Point, Size } from "../../../shell/geometry";
import { lerp } from "../../../shell/numbers";
import { BODY_CENTER_Y, fitCharacter, STAGE_CENTER_X, STAGE_HEIGHT, STAGE_WIDTH } from "../../canvas/stage";
import { furnitureForDoll, furnitureRootOffset } from "../../furniture/action-furniture";
import { placePart } from "../../pictures/picture-part";
import { accessoryAttachmentMatrix } from "../accessory-attachment";
import { locomotionBob } from "../gait";
import type { HandSide } from "../grips";
import { JointSpeed } from "../joint-speed";
import { crownOf, jointOf, tipOf } from "../landmarks";
import { personFaceAnchor } from "../photo-face";
import { fitPoseToPhoto } from "../photo-posture";
import { reachFor } from "../reaching";
import { keyframeInScene, marksOf, palmsOf, withHandsPlaced } from "../scene-pose";
import { type Stance, stanceFor } from "../stance";
import { shiftOntoStage } from "../stay-on-stage";
import { Swing } from "../swing";
import type { BodyArt } from "./body-art";
import type { ActorHands, DrawnFigure, FigureFrame, PosedBody } from "./figure-frame";
import { drawFootShadows } from "./foot-shadows";
import { drawGroundShadow, shadowUnder } from "./ground-shadow";
import { HeadStack } from "./head-stack";
import { drawHeldBinoculars } from "./held-binoculars";
import { drawHeldDrink } from "./held-drink";
import { HeldItems } from "./held-items";
import { drawHobbyHorse } from "./hobby-horse";
import { SkinnedBody } from "./skinned-body";

const BOB_AMPLITUDE = 0.9;
/** The time constant with which the figure grows into another stance, about as fast as its pose fades over. */
const STANCE_EASING_MS = 70;
/** A lying figure's length, as a fraction of its picture's height. */
const LYING_LENGTH = 0.8;
const HAND_BONES = new Set(["handL", "handR"]);
const LOWER_ARM_BONES = new Set(["forearmL", "forearmR", ...HAND_BONES]);
const BODY_ANCHOR_BONES = ["chest", "spineHigh", "spineMid", "root"];

/** The face of a person on a photo, in heights of the picture. */
const PHOTO_FACE = 0.15;
/** The most that a person takes of a picture which wide arms have widened, in heights of it. */
const PHOTO_WIDTH = 2 / 3;

function faceSizeOf({ character }: FigureFrame, { width, height }: Size): Size {
  const slot = character.look.templateFace?.slot;
  return slot
    ? { width: slot.width * width, height: slot.height * height }
    : { width: PHOTO_FACE * height, height: PHOTO_FACE * height };
}

/** The clip's pose, limited to what this body can show. */
function fitPose(
  frame: FigureFrame,
  poses: SkeletalPose,
  layout: ImageLayout,
  drawPath: PhotoActionDrawPath,
  holdsItem: boolean,
) {
  const { state, species, character } = frame;
  const { body } = character;
  if (!body.rig) return poses;
  const { rig, constraints, clips } = body.rig;
  const { skeleton } = rig;
  // A template was drawn in parts, and is whole behind its limbs.
  if (!body.isPhoto) return applyRigConstraints(poses, skeleton, constraints, layout);
  return fitPoseToPhoto({
    poses,
    state,
    species,
    skeleton,
    constraints,
    clips,
    layout,
    photoActionMode: drawPath,
    hasHumanoidSplitLimbs: body.hasSplitLimbs,
    hasAuthoredHumanoidSplitLimbs: body.hasAuthoredSplitLimbs,
    holdsItem,
  });
}

/** The four-legged clips are written for a head on the left, but the user's own clips for the picture as it is. */
function facingAsDrawn({ state, species, character }: FigureFrame, keyframe: SkeletalKeyframe): SkeletalKeyframe {
  const looksAway = walksOnAllFours(species) && character.body.puppet.looksTo === "right" && !isRigClipState(state);
  return looksAway ? mirrorKeyframe(keyframe) : keyframe;
}

function withHandsAt(hands: ActorHands = {}, pose: SkeletalPose, skeleton: Skeleton, layout: ImageLayout) {
  const sides = Object.entries(hands) as [HandSide, Point][];
  return sides.reduce((reached, [side, place]) => reachFor(reached, skeleton, layout, side, place), pose);
}

/** Draws the character on its skeleton. */
export class SkeletalFigure {
  // These maps are overwritten in every frame.
  readonly #skin: BoneTransforms = new Map();
  readonly #joints: BoneTransforms = new Map();
  readonly #restJoints: BoneTransforms = new Map();

  readonly #items = new HeldItems();
  readonly #speed = new JointSpeed();
  readonly #swing = new Swing();
  #rehearsal: { body: BodyArt; steps: Generator<void> } | null = null;
  #shrink = 1;
  /** 0 upright, 1 lying. */
  #lying = 0;

  draw(frame: FigureFrame, played: SkeletalKeyframe): DrawnFigure {
    const { context, character, state, species, elapsedMs } = frame;
    const { body } = character;
    const { skeleton } = body.puppet;
    const opacity = played.globalOpacity * frame.setting.opacity;
    const stance = stanceFor(state, species, body);
    this.#easeInto(stance, frame);

    const drawPath = choosePhotoActionDrawPath(body.drawing, state);
    const rest = this.#restLayout(frame);
    const item = this.#items.itemFor(frame, rest);
    const { scenePose } = frame.setting;
    const keyframe = scenePose
      ? keyframeInScene(played, scenePose, skeleton, rest)
      : (item?.act(played) ?? facingAsDrawn(frame, played));
    // Grips and scenes are laid out for the pose as it is written.
    const gesticulates = species === "human" && !body.isPhoto && !item && !frame.setting.activity;
    const poses = gesticulates ? adaptDollPose(keyframe.poses) : keyframe.poses;
    const fitted = fitPose(frame, poses, rest, drawPath, Boolean(item));
    const swung = frame.cutOut === "portrait" ? fitted : this.#swing.apply(body.puppet, fitted, elapsedMs);
    const layout = this.#place(frame, keyframe, stance, swung, rest, opacity);
    const pose = scenePose
      ? withHandsPlaced(swung, scenePose, skeleton, layout, faceSizeOf(frame, layout))
      : withHandsAt(frame.hands, swung, skeleton, layout);

    const skin = skeleton.computeWorldTransforms(pose, layout, this.#skin);
    const joints = skeleton.computeCurrentWorldTransforms(pose, layout, this.#joints);
    const skinned = new SkinnedBody(frame, skin, layout, drawPath, opacity);
    const matrices = this.#headMatrices(frame, skinned, layout);
    const head = matrices && new HeadStack(frame, { ...matrices, size: layout, opacity });
    const width = body.isDetectedPerson ? Math.min(layout.width, PHOTO_WIDTH * layout.height) : layout.width;

    if (body.isPhoto && species === "human" && state === "crawl") drawFootShadows(context, joints, width, opacity);
    head?.drawHairstyle();
    skinned.addLimbs("behind");
    skinned.addTrunk();
    skinned.draw();
    // Before the limbs in front, so that a raised hand covers the face.
    head?.drawFace();
    if (head?.needsForeground && body.foreground) skinned.addOnTrunk(body.foreground);
    skinned.addLimbs("front");
    if (body.overlay) {
      skinned.addOnTrunk(body.overlay);
      // A scarf covers the shoulders, but not a hand that goes to the chin.
      skinned.addLimbs("front", LOWER_ARM_BONES);
    }
    skinned.draw();
    head?.drawOuterAccessory();
    const photoFace =
      body.isDetectedPerson && matrices ? personFaceAnchor(matrices.head, skeleton, layout, opacity) : null;
    if (skinned.build !== "rigid") {
      const moment = { state, progress: keyframe.time, joints, figureHeight: layout.height, opacity };
      drawHeldDrink(context, { ...moment, isLifelike: body.isDetectedPerson });
      drawHobbyHorse(context, moment);
    }
    const seenFace = photoFace ?? head?.expressionAnchor;
    const wrist = jointOf(joints.get("handR"));
    if (state === "binoculars" && seenFace && wrist) drawHeldBinoculars(context, seenFace, wrist);
    if (!frame.cutOut) item?.draw(frame, { skinned, skin, layout, progress: keyframe.time, opacity });

    return {
      width,
      height: layout.height,
      description: `skeleton ${skinned.build}${item ? ` ${state}` : ""}`,
      expressionAnchor: seenFace ?? null,
      headAnchor: jointOf(matrices?.head),
      crown: state === "headPat" && !body.isPhoto ? crownOf(skin, placePart(layout, body.outline)) : undefined,
      blow: typeof frame.act.blow?.mark === "string" ? tipOf(frame.act.blow.mark, skeleton, joints, layout) : undefined,
      bodyAnchor: jointOf(BODY_ANCHOR_BONES.map((boneId) => joints.get(boneId)).find(Boolean)),
      speed: this.#speed.measure(joints, elapsedMs),
      posed: frame.setting.activity ? this.#posed(frame, skinned, layout) : undefined,
    };
  }

  /**
   * Takes one small step towards the first frame on the skeleton. A doll that has only been seen in sprites would
   * otherwise hold the page up when she sits down.
   */
  rehearse(frame: FigureFrame): void {
    const { body } = frame.character;
    if (body.isBeingCut) return;
    if (this.#rehearsal?.body !== body) this.#rehearsal = { body, steps: this.#rehearse(frame) };
    this.#rehearsal.steps.next();
  }

  *#rehearse(frame: FigureFrame): Generator<void> {
    const { body } = frame.character;
    const layout = this.#restLayout(frame);
    const skin: BoneTransforms = new Map();
    body.puppet.skeleton.computeWorldTransforms({}, layout, skin);
    const skinned = new SkinnedBody(frame, skin, layout, choosePhotoActionDrawPath(body.drawing, frame.state), 1);
    if (!body.cutout || skinned.stiffTrunk) return;
    skinned.addLimbs("behind");
    skinned.addLimbs("front");
    yield* skinned.prepare();
    skinned.addTrunk();
    yield* skinned.prepare();
    for (const layer of [body.foreground, body.overlay]) {
      if (layer) skinned.addOnTrunk(layer);
      yield* skinned.prepare();
    }
  }

  #posed(frame: FigureFrame, skinned: SkinnedBody, layout: ImageLayout): PosedBody | undefined {
    const marks = marksOf(this.#joints, faceSizeOf(frame, layout));
    const palms = palmsOf(frame.character.body.puppet.skeleton, this.#skin, layout);
    const redraw = (limbs: "arms" | "hands") => {
      skinned.addLimbs("front", limbs === "arms" ? ARM_BONE_IDS : HAND_BONES);
      skinned.draw();
    };
    return marks && palms ? { marks, palms, redraw: frame.setting.scenePose && redraw } : undefined;
  }

  #easeInto({ shrink, isLying }: Stance, { elapsedMs, setting: { furniture, seated } }: FigureFrame): void {
    const amount = 1 - Math.exp(-elapsedMs / STANCE_EASING_MS);
    // A figure that hops off the sofa has its full size and the shadow of its feet again when it lands.
    const share = furniture ? seated : 1;
    this.#shrink = lerp(this.#shrink, lerp(1, shrink, share), amount);
    this.#lying = lerp(this.#lying, isLying ? share : 0, amount);
  }

  /** A figure that shrinks keeps its feet on the line that it stands on. */
  #restLayout({ character, setting: { scale, offset } }: FigureFrame): ImageLayout {
    const fitted = fitCharacter(character.body.size, scale);
    const width = fitted.width * this.#shrink;
    const height = fitted.height * this.#shrink;
    const bottom = BODY_CENTER_Y + fitted.height / 2 + offset.y;
    return { x: STAGE_CENTER_X - width / 2 + offset.x, y: bottom - height, width, height };
  }

  /** Moves the figure from its place of rest as the clip says, and draws its shadow there. */
  #place(
    { context, character: { body }, state, species, setting, cutOut }: FigureFrame,
    keyframe: SkeletalKeyframe,
    { stiffOffset }: Stance,
    pose: SkeletalPose,
    rest: ImageLayout,
    opacity: number,
  ): ImageLayout {
    const bob = locomotionBob(state, keyframe.time, BOB_AMPLITUDE);
    const x = rest.x + (stiffOffset?.x ?? keyframe.globalOffsetX) + bob.x;
    const wantedDrop = stiffOffset?.y ?? keyframe.globalOffsetY;
    const onGround = { ...shadowUnder({ ...rest, x }, body.outline), lift: -keyframe.globalOffsetY };
    if (setting.furniture) {
      if (setting.seated < 1) drawGroundShadow(context, { ...onGround, opacity: opacity * (1 - setting.seated) });
      const free = { ...rest, x, y: rest.y + wantedDrop };
      const bones = body.puppet.skeleton.getDefinition();
      const piece = body.isPhoto ? setting.furniture : furnitureForDoll(setting.furniture);
      const pull = furnitureRootOffset(piece, bones, free, STAGE_WIDTH, STAGE_HEIGHT, keyframe.time);
      const share = Math.min(1, setting.seated / Math.max(pull.weight, Number.EPSILON));
      return { ...free, x: free.x + share * pull.x, y: free.y + share * pull.y };
    }
    // A stiff photo's legs don't bend out of the way, and a scene has a floor of its own.
    const shown = stiffOffset ? { root: pose.root ?? NEUTRAL_BONE_POSE } : pose;
    // Keyframes that the user has set are followed exactly. Captured ones must not push this figure through the floor.
    const isKeyedByHand = body.rig?.clips.some(({ id, source }) => rigClipState(id) === state && source === "manual");
    const drop = setting.activity || isKeyedByHand ? wantedDrop : body.puppet.floor.limitDrop(shown, rest, wantedDrop);
    const { shift, middle } = species === "human" ? this.#keelOver(body, pose, { ...rest, x }) : { shift: 0 };

    const length = Math.max(onGround.figureWidth, LYING_LENGTH * rest.height);
    const figureWidth = lerp(onGround.figureWidth, length, this.#lying);
    const shadowX = lerp(onGround.x, middle ?? onGround.x, this.#lying);
    if (!cutOut) drawGroundShadow(context, { ...onGround, x: shadowX, figureWidth, opacity });
    return { ...rest, x: x + shift, y: rest.y + drop + bob.y };
  }

  /** The `shift` that keeps the head in the window, and how far across the `middle` of the figure is then. */
  #keelOver({ puppet, outline }: BodyArt, pose: SkeletalPose, layout: ImageLayout): { shift: number; middle?: number } {
    const headMotion = puppet.skeleton.computeWorldTransforms(pose, layout, this.#skin).get("head");
    if (!headMotion) return { shift: 0 };
    const figure = placePart(layout, outline);
    const shift = shiftOntoStage(figure, headMotion);
    const [middle] = applyAffine(headMotion, figure.x + figure.width / 2, figure.y + figure.height / 2);
    return { shift, middle: middle + shift };
  }

  #headMatrices({ character: { body, look } }: FigureFrame, { stiffTrunk }: SkinnedBody, layout: ImageLayout) {
    const head = this.#joints.get("head");
    if (!head || !(stiffTrunk || look.templateAccessory)) return head && { head };
    const atRest = body.puppet.skeleton.computeBindWorldTransforms(layout, this.#restJoints).get("head") ?? head;
    // A head that is part of a stiff picture doesn't nod with its bone, and nor may its face.
    if (stiffTrunk) return { head: multiplyAffine(stiffTrunk, atRest) };
    const accessory = look.templateAccessory
      ? accessoryAttachmentMatrix(look.templateAccessory, this.#skin, atRest)
      : undefined;
    return { head, accessory };
  }
}
