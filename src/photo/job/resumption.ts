// When a job's packs are bought. Bringing a job up to date costs nothing; only the user's consent does.
import {
  estimatePhotoActionPackUsd,
  estimatePhotoImageCost,
  type ImageRegion,
  type PhotoModelChoice,
} from "../../character/photo/image-prices";
import { finishActionPack, type KeyframePack, missingActions, type PackState, type PhotoActionPack } from "./packs";
import type { PhotoProductionJob } from "./photo-job";
import { expireAgentLeases, PHOTO_PROVIDER_TASK_KINDS, schedulePhotoAgents } from "./scheduling";

/** What is configured. Keyframes are bought only where no action pack can be. */
export interface PhotoServices {
  hasProvider: boolean;
  actions: PhotoModelChoice | null;
  keyframes: { region: ImageRegion } | null;
}

const isUnderWay = (state: PackState) => state === "queued" || state === "running";

function reviewActionPack(pack: PhotoActionPack, choice: PhotoModelChoice | null): PhotoActionPack {
  if (pack.state === "complete") return pack;
  if (!choice) {
    if (!isUnderWay(pack.state)) return pack;
    return pack.artifacts.length > 0 ? finishActionPack(pack) : { ...pack, state: "not-configured" };
  }
  const state = pack.state === "not-configured" || pack.state === "running" ? "queued" : pack.state;
  return {
    ...pack,
    state,
    model: choice.model,
    region: choice.region,
    estimatedUsd: estimatePhotoActionPackUsd(choice),
  };
}

function reviewKeyframePack(pack: KeyframePack, settings: PhotoServices["keyframes"]): KeyframePack {
  if (pack.state !== "not-configured" && !isUnderWay(pack.state)) return pack;
  if (!settings) return { ...pack, state: "not-configured" };
  const queued = { ...pack, state: "queued", region: settings.region } as const;
  // Nobody knows what became of its one request.
  return pack.state === "running" ? { ...queued, issueCode: "wan-request-interrupted", mayBeBilled: true } : queued;
}

/**
 * Brings a job in line with the clock and with what is configured. An action pack that was cut short is queued to go on;
 * a pack that the user has not asked for yet, and keyframes whose one request was lost, wait for consent.
 * @param hasPackRun a pack is being made by this process, and is left alone
 */
export function reviewPhotoJob(
  stored: PhotoProductionJob,
  services: PhotoServices,
  hasPackRun: boolean,
  at: string,
): PhotoProductionJob {
  const job = schedulePhotoAgents(
    expireAgentLeases(stored, at),
    services.hasProvider ? PHOTO_PROVIDER_TASK_KINDS : [],
    at,
  );
  if (hasPackRun) return job;
  const photoActionPack = { ...reviewActionPack(job.photoActionPack, services.actions), updatedAt: at };
  const wanKeyframePack = { ...reviewKeyframePack(job.wanKeyframePack, services.keyframes), updatedAt: at };
  const isNewCost =
    wanKeyframePack.state === "queued" ||
    (photoActionPack.state === "queued" && job.photoActionPack.state === "not-configured");
  return { ...job, photoActionPack, wanKeyframePack, awaitsConsent: job.awaitsConsent || isNewCost };
}

export interface CloudOffer {
  /** `paidCount` more are only to be fetched. Null where the price is not known. */
  poses: { count: number; estimatedUsd: number; paidCount: number } | null;
}

/** What the user's consent would start; null when it would start nothing. */
export function cloudOfferOf({
  publishable,
  awaitsConsent,
  photoActionPack: pack,
  wanKeyframePack,
  agents,
}: PhotoProductionJob): CloudOffer | null {
  if (publishable) return null;
  if (["failed", "partial", "cancelled"].includes(pack.state) || (awaitsConsent && isUnderWay(pack.state))) {
    const paidCount = pack.paidActions?.length ?? 0;
    const count = missingActions(pack).length - paidCount;
    return { poses: { count, estimatedUsd: estimatePhotoImageCost({ ...pack, imageCount: count }), paidCount } };
  }
  const isProviderMissing = agents.some(({ state }) => state === "waiting-service");
  return awaitsConsent && (isUnderWay(wanKeyframePack.state) || !isProviderMissing) ? { poses: null } : null;
}

/** The user has accepted the offer: whatever the action pack lacks is asked for, once more if need be. */
export function grantConsent(job: PhotoProductionJob, services: PhotoServices): PhotoProductionJob {
  const isBought = services.actions && cloudOfferOf(job)?.poses;
  const photoActionPack: PhotoActionPack = isBought
    ? { ...job.photoActionPack, state: "queued", issueCode: null, requestedActions: [] }
    : job.photoActionPack;
  return { ...job, photoActionPack, awaitsConsent: false };
}
