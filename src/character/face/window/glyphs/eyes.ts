/*
 * Draws the eyes of a face: sewn poses as a few stitches or an appliqué, open ones in layers from
 * the socket's shadow up to the lashes. drawEyes visits the sides, lets eyePose settle the pose
 * and hands it to SEWN_EYES or to drawOpenEye. Both draw around the eye's center with x pointing
 * outwards, so one set of coordinates serves left and right, and whatever must not be mirrored is
 * multiplied by side once more.
 */
import type { EyePose, OpenEyePose, SewnEyePose } from "../../../../actions/faces/face-mood";
import { spiralLine } from "../../../../felt/window/motifs";
import {
  bow,
  inShadow,
  isolated,
  type Knot,
  oval,
  paint,
  polygon,
  rubIn,
  smooth,
  thread,
} from "../../../../felt/window/needlework";
import { withAlpha } from "../../../../shell/color";
import type { Context2D } from "../../../../shell/window/surface";
import { featureScale } from "../../face-layout";
import { drawnOptionId } from "../../face-options";
import { sewApplique } from "../appliques";
import { forEachSide, nudgeOnEye, type Sewing, type Side, threadOnSkin } from "../sewing";
import { eyeLids, eyeShape, LID_STEPS } from "./eye-shapes";
import { drawLashes, showsOnShutEye } from "./lashes";
import { drawBead } from "./pupils";

export const HEART_EYE_COLOR = "#f0466a";
export const STAR_EYE_COLOR = "#ffc93c";
export const TEAR_COLOR = "#7fcdf7";

/** With these mouths a crescent eye is asleep rather than laughing. */
const QUIET_MOUTHS = new Set(["mouth-flat", "mouth-o", "mouth-sad", "mouth-wave"]);

interface ShutEye {
  context: Context2D;
  side: Side;
  hasLashes: boolean;
  sew(line: Knot[], width?: number): void;
}

/**
 * In happy and closed the lashes are sewn before the lid, whose stitch then covers their roots.
 */
const SEWN_EYES: Record<SewnEyePose, (eye: ShutEye) => void> = {
  happy({ sew, hasLashes }) {
    if (hasLashes) sew(smooth([24, -4], [36, -5], [45, -12]), 7);
    sew(smooth([-33, 13], [-19, -10], [0, -18], [19, -10], [33, 13]));
  },
  closed({ sew, hasLashes }) {
    if (hasLashes)
      sew(
        [
          [27, 14],
          [38, 25],
        ],
        6,
      );
    if (hasLashes)
      sew(
        [
          [12, 22],
          [17, 35],
        ],
        6,
      );
    sew(bow(35, 20, 3));
  },
  squeezed({ sew }) {
    sew(smooth([28, -23], [2, -13], [-25, 3]));
    sew(smooth([28, 25], [2, 11], [-25, 3]));
  },
  spiral: ({ sew }) => sew(spiralLine(42, 2.3), 9),
  crossed({ sew }) {
    for (const lean of [-27, 27])
      sew(
        [
          [lean, -27],
          [-lean, 27],
        ],
        13,
      );
  },
  // This second flip cancels the mirroring of the side, so the appliqué looks the same on both
  // eyes.
  heart({ context, side }) {
    context.scale(side, 1);
    sewApplique(context, "heart", HEART_EYE_COLOR, [0, 0], 50);
  },
  star({ context, side }) {
    context.scale(side, 1);
    sewApplique(context, "star", STAR_EYE_COLOR, [0, 0], 54);
  },
};

export const isSewnEyePose = (pose: EyePose): pose is SewnEyePose => pose in SEWN_EYES;

/** How far a glance moves the beads, in the face's design units. */
const GLANCE_REACH = 15;

function drawOpenEye({ context, settings, mood }: Sewing, pose: OpenEyePose, side: Side, index: number): void {
  const { eyes, pupils, eyelashes } = settings.features;
  const shape = eyeShape(drawnOptionId("eyes", eyes.typeId), pose);
  const lids = eyeLids(shape);
  // Both lids run from the inner to the outer corner, so the lower one is reversed; otherwise the
  // outline would cross itself.
  const opening = polygon([...lids.upper, ...lids.lower.toReversed()]);
  // The visible height above the center. An open eye-calm has min(50, 31) = 31, while the plain
  // lid of 99 cuts nothing off.
  const top = Math.min(shape.top, shape.lid);

  const socketHeight = (top + shape.bottom) / 2;
  rubIn(context, [0, shape.bottom - socketHeight + 6], [shape.reach * 1.36, socketHeight * 1.36], "#5a1e28", 0.5, 0.5);
  paint(context, opening, eyes.color);
  isolated(context, () => {
    context.clip(opening);
    rubIn(context, [0, -top], [shape.reach * 1.5, 36], inShadow(eyes.color, 0.6), 0.5);
    // The bead's shift and scale have to end before the tears and the outline, which use the eye's
    // own units. The clip stays in force, so a glancing bead is cut off at the lids.
    isolated(context, () => {
      const gaze = nudgeOnEye(pupils, side, 60);
      const size = featureScale(pupils);
      // Times side, a glance moves both beads the same way across the face, not apart or together.
      context.translate(side * (mood.glance ?? 0) * GLANCE_REACH, 0);
      // Unmirrored, because the light falls on both beads from the same side.
      context.transform(side * size.x * shape.bead, 0, 0, size.y * shape.bead, gaze.x - 1, gaze.y);
      // A low lid pushes the large light down: a visible top of 10 gives (38 - 10) * 0.75 = 21,
      // and from 38 up it stays in place.
      drawBead(context, {
        option: drawnOptionId("pupils", pupils.typeId),
        color: (index === 1 && settings.finish.rightPupilColor) || pupils.color,
        starry: shape.starry,
        glintDrop: Math.max(0, 38 - top) * 0.75,
      });
    });
    if (pose === "teary") paint(context, oval(0, shape.bottom, shape.reach, 21), withAlpha(TEAR_COLOR, 0.72));
    // The clip hides the outer half of this stroke.
    context.lineWidth = 4;
    context.strokeStyle = withAlpha(eyelashes.color, 0.55);
    context.stroke(opening);
  });

  // Leaves out four knots at the inner corner and two at the outer, and moves the rest slightly
  // outwards and up, onto the rim of the opening.
  const lidLine = lids.upper.slice(LID_STEPS * 0.125, -2).map(([x, y]): Knot => [x * 1.04, y - 1.5]);
  if (shape.crease) {
    const crease = lidLine.slice(4, -5).map(([x, y]): Knot => [x, y - 13]);
    thread(context, crease, { color: inShadow(settings.base.skinTone, 0.35), width: 4, ends: [0.4, 0.4] });
  }
  thread(context, lidLine, { color: eyelashes.color, width: shape.line, ends: [0.4, 0.6] });
  const lashShift = nudgeOnEye(eyelashes, side, 36);
  // The shift isn't undone here, so the lashes have to come last.
  context.translate(lashShift.x, lashShift.y);
  drawLashes(context, eyelashes, lids);
}

export function eyePose({ settings, mood }: Sewing, index: number): EyePose {
  const moodPose = (index === 0 ? mood.firstEye : undefined) ?? mood.eyes;
  if (moodPose) return moodPose;
  const { eyes, eyebrows, mouth } = settings.features;
  // When a mood poses the first eye alone, the second one skips the crescent rule and ends up
  // stern or open.
  if (eyes.typeId === "eye-crescent" && !mood.firstEye) return QUIET_MOUTHS.has(mouth.typeId) ? "closed" : "happy";
  // Brows that low press the lids down with them.
  return eyebrows.typeId === "brow-angry" && !mood.brows ? "stern" : "open";
}

/** Sews the eyes with their pupils and lashes, as far as `only` accepts their pose. */
export function drawEyes(sewing: Sewing, only: (pose: EyePose) => boolean = () => true): void {
  const { context, settings, seat } = sewing;
  const { eyes, eyelashes } = settings.features;
  const color = threadOnSkin(sewing, eyelashes.color);
  const sew = (line: Knot[], width = 11) => thread(context, line, { color, width, ends: [0.8, 0.8] });
  forEachSide(sewing, eyes, seat.eyeY, (side, index) => {
    const pose = eyePose(sewing, index);
    if (!only(pose)) return;
    if (isSewnEyePose(pose)) SEWN_EYES[pose]({ context, side, sew, hasLashes: showsOnShutEye(eyelashes) });
    else drawOpenEye(sewing, pose, side, index);
  });
}
