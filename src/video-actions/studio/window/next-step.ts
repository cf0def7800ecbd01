// The one thing to do next, in every state of the studio.
import type { LocaleRow } from "../../../shell/texts";
import { videoTexts } from "../../playback/video-texts";
import { isUnsent, type UltraVideoTask } from "../../records/video-task";
import { isCutoutAcceptable } from "../../review/cutout-review";
import { actionTexts } from "../action-texts";
import { characterTexts } from "../character-texts";
import { studioTexts, workTexts } from "../studio-texts";
import { taskTexts } from "../task-texts";
import { describeVideoObstacle } from "../wording";
import { trimOf } from "./action-maker";
import { activeTaskOf, canBeRechecked, earlierAttemptOf, type StudioState } from "./studio-state";

/**
 * Only the last three kinds carry a task, and the step bar tells them apart by that field and
 * calls the method of studio.tasks with the same name. A new kind with a task therefore needs a
 * method there too.
 */
export type NextStep = {
  label: LocaleRow;
  /** Stands beside the button: what is still missing, or else what the step brings. */
  hint?: LocaleRow;
  isBlocked?: boolean;
} & (
  | { kind: "choosePhoto" | "cutOut" | "completeInCloud" | "confirm" }
  | { kind: "turnToUpload" | "chooseClip" | "upload" | "generate" | "putBack" | "repair" | "cancel" }
  | { kind: "resume" | "retry" | "recheck"; task: UltraVideoTask }
);

type Requirement = [isMet: boolean, request: LocaleRow];

/**
 * Goes through the requirements in the order given, and the first unmet one replaces the hint, so
 * the user is asked for one thing at a time. When all are met, the step comes back as it was, with
 * its own hint.
 */
function requiring(step: NextStep, ...requirements: Requirement[]): NextStep {
  const unmet = requirements.find(([isMet]) => !isMet);
  return unmet ? { ...step, hint: unmet[1], isBlocked: true } : step;
}

/** What becomes of a photo. */
export const creationHintOf = ({ pictureRegion, settingFault }: StudioState) =>
  pictureRegion ? characterTexts.createCharacterHint : (settingFault ?? characterTexts.fullBodyServiceMissing);

function characterStep(state: StudioState): NextStep {
  const { photo, subjectKind, photoIssues, character, pictureRegion, consent } = state;
  // The cloud would have no video to sell for it. One that is saved may have videos already.
  const isDeadEnd =
    character !== null && character.origin !== "saved" && pictureRegion !== null && describeVideoObstacle(character);
  // Neither a saved character nor one without a picture region can be a dead end. A character that
  // fails this test falls through to the choice of another photo.
  if (character && !isDeadEnd && isCutoutAcceptable(character.review, character.subjectKind)) {
    const label = character.origin === "saved" ? characterTexts.keepCharacter : characterTexts.confirmAndContinue;
    return { kind: "confirm", label, hint: characterTexts.nextStepHint };
  }
  if (!photo && !character)
    return { kind: "choosePhoto", label: characterTexts.choosePhoto, hint: creationHintOf(state) };
  // A character that gets here can't be confirmed, and a photo with issues has no cloud to
  // complete it when there is no region. Another photo is the way on in both cases.
  if (character || (photoIssues && !pictureRegion)) return { kind: "choosePhoto", label: characterTexts.replacePhoto };
  // An empty list is truthy too, so a photo whose subject couldn't be cut out at all is also
  // offered to the cloud. Only null, which means no issues, goes on to the local cutout.
  if (photoIssues)
    return requiring({ kind: "completeInCloud", label: characterTexts.completeInCloud }, [
      consent,
      studioTexts.tickFirst,
    ]);
  return requiring({ kind: "cutOut", label: characterTexts.createCharacter, hint: characterTexts.staysLocal }, [
    subjectKind !== null,
    characterTexts.confirmSubjectError,
  ]);
}

/**
 * The name counts only for an added action; in other phases the requirement is met from the start.
 * A name of nothing but blanks counts as missing.
 */
const isNamed = ({ phase, name }: StudioState): Requirement => [
  phase !== "add-action" || name.trim() !== "",
  actionTexts.nameRequired,
];

function uploadStep(state: StudioState): NextStep {
  const check = trimOf(state);
  if (!check) return { kind: "chooseClip", label: actionTexts.chooseVideo, hint: actionTexts.uploadIsFree };
  const step = { kind: "upload", label: actionTexts.checkAndSave, hint: actionTexts.uploadIsFree } as const;
  // A fault in the trim goes before the name and the rights, and brings its own wording as the
  // hint.
  if (check.problem) return { ...step, hint: check.problem, isBlocked: true };
  return requiring(step, isNamed(state), [state.videoRights, studioTexts.tickFirst]);
}

function generationStep(state: StudioState): NextStep {
  const hasConsent: Requirement = [state.consent, studioTexts.tickFirst];
  // Outside create-default-action this is undefined, so an added action passes by recheck, resume
  // and retry and ends at upload or generate.
  const task = earlierAttemptOf(state);
  if (task && canBeRechecked(task))
    return { kind: "recheck", task, label: taskTexts.recheckExisting, hint: taskTexts.nothingToPay };
  const upload = { kind: "turnToUpload", label: actionTexts.uploadTab, hint: actionTexts.uploadIsFree } as const;
  // The recheck stands above this because it looks at a video that is already stored. The steps
  // below are offered only while canGenerate holds.
  if (!state.canGenerate) return upload;
  if (task && isUnsent(task)) return { kind: "resume", task, label: taskTexts.orderNow };
  if (task?.status === "paused")
    return { kind: "resume", task, label: taskTexts.resumeQuery, hint: taskTexts.nothingToPay };
  // Unsent and paused tasks have been dealt with by now, so an obstacle in the character holds
  // back only a retry or a new order.
  if (!state.character || describeVideoObstacle(state.character)) return upload;
  if (task) return requiring({ kind: "retry", task, label: taskTexts.retryCreation }, hasConsent);
  const isFirst = state.phase === "create-default-action";
  // For the default action the name and the description are met from the start, which leaves only
  // the consent to block it.
  return requiring(
    { kind: "generate", label: isFirst ? actionTexts.startDesktopAction : actionTexts.createAndSaveAction },
    isNamed(state),
    [isFirst || state.description.trim() !== "", actionTexts.descriptionRequired],
    hasConsent,
  );
}

/**
 * The first match wins: the screen's own work, then an active task of the cloud, and only then the
 * phase and the source. While either of the first two runs, the button can only cancel.
 */
export function nextStepOf(state: StudioState): NextStep {
  const { work, phase, source } = state;
  const task = activeTaskOf(state);
  if (work) {
    // These are over in a moment, and would go through all the same. A picture that has come is paid for, and only shown.
    const isBlocked =
      ["saving", "generation", "return"].includes(work.kind) || (work.kind === "full-body" && work.progress === 100);
    // A full-body picture at progress 99 can thus still be cancelled, and at 100 no longer.
    return { kind: "cancel", label: studioTexts.cancel, hint: workTexts[work.kind], isBlocked };
  }
  if (task) {
    const label = task.status === "queued" ? taskTexts.cancelSubmission : taskTexts.stopWaiting;
    return { kind: "cancel", label, isBlocked: task.status === "validating" };
  }
  if (phase === "repair") return { kind: "repair", label: videoTexts.repair, hint: taskTexts.nothingToPay };
  if (phase === "create-character") return characterStep(state);
  if (source === "stored") return { kind: "putBack", label: taskTexts.backToDesktop, hint: taskTexts.nothingToPay };
  return source === "upload" ? uploadStep(state) : generationStep(state);
}
