import { MediaRefusal } from "../../../photo/media-refusal";
import { rowOf, translate } from "../../../shell/texts";
import { actionNameIn } from "../../records/action-name";
import type { UltraVideoAction } from "../../records/video-action";
import { limbsOverlap } from "../../review/cutout-review";
import { sharesOf } from "../../review/frame-shares";
import { actionTexts } from "../action-texts";
import { placeInFrame } from "../green-frame-layout";
import { describeRejectedVideo } from "../wording";
import { EMPTY_DRAFT, type StudioCharacter, type StudioState } from "./studio-state";
import type { StudioServices } from "./studio-store";

interface Candidate {
  /** Stored, and pending. */
  action: UltraVideoAction;
  character: StudioCharacter;
  /** The task that made the action; an upload has none. */
  jobId?: string;
}

/** Where a generated video begins. It may have been ordered when the character's frame had another shape. */
function firstFrameOf({ runtimeAsset: { width, height } }: UltraVideoAction, character: StudioCharacter) {
  const { subjectBounds: box, fill } = character;
  const subject = { width: box.width * character.width, height: box.height * character.height };
  const frame = { width, height };
  return { ...frame, subjectBounds: sharesOf(placeInFrame(frame, subject), frame), fill };
}

/**
 * The way of every action to the desktop. Returns the state that shows it off, or fails with a `MediaRefusal` that
 * says what is wrong with it.
 */
export async function finalizeAction(
  { main, reviewUltraVideoAction }: StudioServices,
  { action, character, jobId }: Candidate,
  signal: AbortSignal,
): Promise<Partial<StudioState>> {
  const { actionId, runtimeAsset, trim, loop } = action;
  const { subjectKind, review } = character;
  const frame = jobId ? firstFrameOf(action, character) : character;
  const expected = { loop, subjectKind, limbsOverlap: limbsOverlap(review), frame };
  const quality = await reviewUltraVideoAction(runtimeAsset.videoUrl, trim, expected, signal);
  signal.throwIfAborted();
  if (quality.status !== "passed")
    throw new MediaRefusal(describeRejectedVideo(quality.issueCodes, jobId ? "generated" : "uploaded"));

  const result = await main.finalizeUltraVideoAction({ actionId, quality, ...(jobId && { jobId }) });
  const notice = rowOf((locale) => translate(locale, actionTexts.actionSaved, { name: actionNameIn(locale, result) }));
  return { ...EMPTY_DRAFT, phase: "add-action", consent: false, videoRights: false, result, notice, error: null };
}
