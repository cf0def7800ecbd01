// What the progress panel says of a job, or of the page's own record while there is none.
import { Failure, failureText } from "../../shell/failure";
import type { LocaleRow } from "../../shell/texts";
import { photoFailureTexts } from "../screens/texts/failure-texts";
import { packFailureTexts } from "./pack-failure-texts";
import type { PhotoProductionJob } from "./photo-job";
import { productionTexts, stageStateTexts } from "./production-texts";
import { cloudOfferOf } from "./resumption";
import type { PhotoProductionSessionRecord } from "./session";
import { type PhotoStageId, photoProgress } from "./stages";

export function summarizeProduction(job: PhotoProductionJob | null, session: PhotoProductionSessionRecord) {
  const { stages, previousPercent, approvedDailyActions } = job ?? session;
  const snapshot = photoProgress(stages, previousPercent);
  const workers: { stage: PhotoStageId; state: string }[] =
    job?.agents ?? stages.map(({ id, state }) => ({ stage: id, state }));
  const stagesOf = (...states: string[]) => [
    ...new Set(workers.filter(({ state }) => states.includes(state)).map(({ stage }) => stage)),
  ];

  const isReady = snapshot.publishable;
  const hasLocalRig = Boolean(job?.localRigPreparedAt);
  const isWaiting = stages.some(({ state }) => state === "waiting-service");
  const offer = job && cloudOfferOf(job);
  const isHeld = Boolean(offer && job.awaitsConsent);
  const issueCode = job?.photoActionPack.issueCode;
  const packs = job ? [job.photoActionPack, job.wanKeyframePack] : [];

  function runState(): LocaleRow {
    if (isReady) return stageStateTexts.approved;
    if (isHeld) return productionTexts.waitingForYou;
    if (hasLocalRig) return isWaiting ? productionTexts.playableWaiting : productionTexts.playable;
    return isWaiting ? productionTexts.waitingForService : stageStateTexts.running;
  }

  return {
    ...snapshot,
    stages,
    approvedDailyActions,
    isReady,
    hasLocalRig,
    isPlayable: isReady || hasLocalRig,
    isWaiting,
    isHeld,
    runState: runState(),
    activeAgents: stagesOf("running", "validating", "optimizing"),
    waitingAgents: stagesOf("waiting-service"),
    keyframePack: job?.wanKeyframePack,
    actionPack: job?.photoActionPack,
    packIssue: issueCode
      ? failureText(new Failure(issueCode), packFailureTexts, photoFailureTexts.cloudUnclassified)
      : null,
    offer,
    /** Pictures that are paid for, or on their way, would be lost with the job. */
    hasPaidPictures: packs.some(({ state, artifacts }) => state === "running" || artifacts.length > 0),
  };
}

export type ProductionSummary = ReturnType<typeof summarizeProduction>;
