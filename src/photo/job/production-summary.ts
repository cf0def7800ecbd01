// What the progress panel says of a job, or of the page's own record while there is none.
import { Failure } from "../../shell/failure";
import type { LocaleRow } from "../../shell/texts";
import { describePhotoFailure } from "../screens/photo-failure";
import { photoFailureTexts } from "../screens/texts/failure-texts";
import { packFailureTexts } from "./pack-failure-texts";
import type { PhotoProductionJob } from "./photo-job";
import { productionTexts, stageStateTexts } from "./production-texts";
import { cloudOfferOf } from "./resumption";
import { NO_SERVICE } from "./scheduling";
import type { PhotoProductionSessionRecord } from "./session";
import { type PhotoStageId, photoProgress } from "./stages";

/**
 * Paid pictures that are still to be fetched imply a possible bill, and fetching them again is
 * marked as free. Codes without a text of their own fall back to the unclassified cloud message.
 */
function describePackIssue(issueCode: string | null, isPaid: boolean, mayBeBilled = false): LocaleRow | null {
  if (!issueCode) return null;
  const failure = new Failure(issueCode, { mayBeBilled: mayBeBilled || isPaid, isRetryFree: isPaid });
  return describePhotoFailure(failure, photoFailureTexts.cloudUnclassified, packFailureTexts);
}

/**
 * The poses come first; the keyframes are heard only if the poses have no issue. Their code counts
 * while the pack is queued or failed, so one left on a partial or complete pack stays hidden.
 */
function issueOf({ photoActionPack: poses, wanKeyframePack: keyframes }: PhotoProductionJob): LocaleRow | null {
  const isMissing = keyframes.state === "queued" || keyframes.state === "failed";
  return (
    describePackIssue(poses.issueCode, Boolean(poses.paidActions?.length), poses.mayBeBilled) ??
    describePackIssue(isMissing ? keyframes.issueCode : null, keyframes.isPaid ?? false, keyframes.mayBeBilled)
  );
}

/**
 * Derives all that the panel shows in one pass and stores nothing. Without a job, the session
 * record supplies the stages, percentage and count, and whatever needs a job ends as null,
 * undefined or false.
 */
export function summarizeProduction(job: PhotoProductionJob | null, session: PhotoProductionSessionRecord) {
  const { stages, previousPercent, approvedDailyActions } = job ?? session;
  const snapshot = photoProgress(stages, previousPercent);
  // Without agents, each stage acts as its own single worker, so `stagesOf` works the same in both
  // cases.
  const workers: { stage: PhotoStageId; state: string }[] =
    job?.agents ?? stages.map(({ id, state }) => ({ stage: id, state }));
  // Many agents share a stage; the set names it once, in the order of first appearance.
  const stagesOf = (...states: string[]) => [
    ...new Set(workers.filter(({ state }) => states.includes(state)).map(({ stage }) => stage)),
  ];

  const isReady = snapshot.publishable;
  const hasLocalRig = Boolean(job?.localRigPreparedAt);
  const isWaiting = stages.some(({ state }) => state === "waiting-service");
  const offer = job && cloudOfferOf(job);
  // Missing consent holds a job only if there is something to offer. Otherwise the user would be
  // asked to decide about nothing.
  const isHeld = Boolean(offer && job.awaitsConsent);
  const packs = job ? [job.photoActionPack, job.wanKeyframePack] : [];

  // The first match wins. A finished job reads as approved even if consent is still open, and a
  // held one asks for the user even if a local rig could be played with.
  function runState(): LocaleRow {
    if (isReady) return stageStateTexts.approved;
    if (isHeld) return productionTexts.waitingForYou;
    if (hasLocalRig) return isWaiting ? productionTexts.playableWaiting : productionTexts.playable;
    return isWaiting ? productionTexts.waitingForService : stageStateTexts.running;
  }

  // The snapshot is spread first, so the members below would win over equal names in it.
  // `isPlayable` needs either the finished job or the local rig, so it can be true long before
  // `isReady`.
  return {
    ...snapshot,
    stages,
    approvedDailyActions,
    isReady,
    hasLocalRig,
    isPlayable: isReady || hasLocalRig,
    isWaiting,
    /** A service exists that will be asked again. Without one an agent waits under its own first code. */
    isServiceChecked:
      job?.agents.some(({ state, issueCodes }) => state === "waiting-service" && issueCodes[0] !== NO_SERVICE) ?? false,
    isHeld,
    runState: runState(),
    activeAgents: stagesOf("running", "validating", "optimizing"),
    waitingAgents: stagesOf("waiting-service"),
    keyframePack: job?.wanKeyframePack,
    actionPack: job?.photoActionPack,
    packIssue: job && issueOf(job),
    offer,
    /** Pictures that are paid for, or on their way, would be lost with the job. */
    hasPaidPictures: packs.some(({ state, artifacts }) => state === "running" || artifacts.length > 0),
  };
}

/**
 * Taken from the function itself, so a member added to the result above reaches this type without
 * a second edit.
 */
export type ProductionSummary = ReturnType<typeof summarizeProduction>;
