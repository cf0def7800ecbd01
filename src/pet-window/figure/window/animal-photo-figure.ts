import { blendPostures, type PostureChange } from "../../../rig/animal/posture";
import { PHOTO_POSTURES } from "../../../rig/animal/postures";
import type { SkeletalKeyframe } from "../../../rig/clips/clip";
import { MeshRenderer } from "../../../rig/mesh/window/mesh-renderer";
import { lerp, smoothstep } from "../../../shell/numbers";
import { BODY_CENTER_Y, fitCharacter, STAGE_CENTER_X } from "../../canvas/stage";
import { JointSpeed } from "../joint-speed";
import type { DrawnFigure, FigureFrame } from "./figure-frame";
import { drawGroundShadow, shadowUnder } from "./ground-shadow";

/**
 * How long the change from one clip's posture to the next takes, and how much longer when the animal lies down or gets
 * up.
 */
const CHANGE_MS = 200;
const LOWERING_MS = 260;
const AIRBORNE_CLIPS = new Set(["animalQuadHop", "animalQuadDangle"]);

interface Pose {
  posture: PostureChange;
  /** How far the animal is off the floor. */
  lift: number;
}

const renderer = new MeshRenderer();

/** Draws a photographed animal in postures of its own. */
export class AnimalPhotoFigure {
  readonly #speed = new JointSpeed();
  #clipName = "";
  #shown: Pose = { posture: {}, lift: 0 };
  #change = { from: this.#shown, at: Number.NEGATIVE_INFINITY };

  /** Null when the character is no such animal, or has no posture for the clip. */
  draw(frame: FigureFrame, clipName: string, keyframe: SkeletalKeyframe): DrawnFigure | null {
    const { context, setting } = frame;
    const { animal, size, outline } = frame.character.body;
    const act = PHOTO_POSTURES[clipName];
    if (!animal || !act) return null;

    const { width, height } = fitCharacter(size, setting.scale);
    const x = STAGE_CENTER_X - width / 2 + setting.offset.x + keyframe.globalOffsetX;
    const rest = { x, y: BODY_CENTER_Y - height / 2 + setting.offset.y, width, height };
    // The clips' other vertical moves are left out, because they would take the paws off the floor.
    const leap = AIRBORNE_CLIPS.has(clipName) ? Math.max(0, -keyframe.globalOffsetY) : 0;
    const { posture, lift } = this.#follow(clipName, { posture: act(keyframe.time), lift: leap }, frame.now);
    const opacity = keyframe.globalOpacity * setting.opacity;
    const { meshes, places, eye, body } = animal.pose(posture, { ...rest, y: rest.y - lift });
    if (!frame.cutOut) drawGroundShadow(context, { ...shadowUnder(rest, outline), lift, opacity });
    renderer.renderTogether(context, meshes, opacity);
    return {
      width,
      height,
      description: "skeleton animal",
      expressionAnchor: null,
      headAnchor: eye,
      speed: this.#speed.measurePlaces(places, frame.elapsedMs),
      bodyAnchor: body,
    };
  }

  /** Goes over to a new clip's pose little by little, also out of the middle of a hop. */
  #follow(clipName: string, wanted: Pose, now: number) {
    if (clipName !== this.#clipName) this.#change = { from: this.#shown, at: now };
    this.#clipName = clipName;
    const { from, at } = this.#change;
    const lowering = Math.max(
      ...(["front", "back"] as const).map((end) => Math.abs((wanted.posture[end] ?? 0) - (from.posture[end] ?? 0))),
    );
    const amount = smoothstep(0, CHANGE_MS + LOWERING_MS * lowering, now - at);
    const shown = {
      posture: blendPostures(from.posture, wanted.posture, amount),
      lift: lerp(from.lift, wanted.lift, amount),
    };
    this.#shown = shown;
    return shown;
  }
}
