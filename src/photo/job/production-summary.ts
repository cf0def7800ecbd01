// What the progress panel says of a job, or of the page's own record while there is none.
import type { LocaleRow } from "../../shell/texts";
import { describePhotoProductionError } from "../screens/photo-failure";
import type { PhotoProductionJob } from "./photo-job";
import { productionTexts, stageStateTexts } from "./production-texts";
import { cloudOfferOf } from "./resumption";
import type { PhotoProductionSessionRecord } from "./session";
import { type PhotoStageId, photoProgress } from "./stages";

/** The request may have gone through, which the sentences about a standard pose put differently. */
const LOST_PICTURE_CODES = [
  "qwen-action-interrupted",
  "qwen-request-error",
  "qwen-request-timeout",
  "qwen-network-error",
];

function describePackIssue(code: string | null | undefined): LocaleRow | null {
  if (!code) return null;
  return LOST_PICTURE_CODES.includes(code) ? productionTexts.poseLost : describePhotoProductionError(new Error(code));
}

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
    packIssue: describePackIssue(job?.photoActionPack.issueCode),
    offer,
    /** Pictures that are paid for, or on their way, would be lost with the job. */
    hasPaidPictures: packs.some(({ state, artifacts }) => state === "running" || artifacts.length > 0),
  };
}

export type ProductionSummary = ReturnType<typeof summarizeProduction>;
