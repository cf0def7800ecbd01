import { photoActionPackChannels } from "../../companions/channels";
import { invoke, type PushRow, type } from "../../shell/channel-table";
import type { PhotoProductionJob } from "./photo-job";

const from = ["import"] as const;

export const photoJobChannels = {
  ...photoActionPackChannels,
  /** Null when the job has been discarded. */
  onPhotoProductionUpdated: photoActionPackChannels.onPhotoProductionUpdated as PushRow<
    [job: PhotoProductionJob | null]
  >,
  getPhotoProductionJob: invoke("get-photo-production-job", {
    from: ["pet", "import", "rigEditor"],
    answers: type<PhotoProductionJob | null>(),
  }),
  /** Makes the cut-out the companion's picture, with a job that waits for the user's consent. */
  beginPhotoProduction: invoke("begin-photo-production", {
    from,
    shape: (originalDataUrl: string, cutoutDataUrl: string) => ({ originalDataUrl, cutoutDataUrl }),
    answers: type<PhotoProductionJob>(),
  }),
  /** Brings the job up to date. Only `withConsent` starts paid work, and only a user's click may send it. */
  resumePhotoProduction: invoke("resume-photo-production", {
    from,
    takes: type<[options?: { withConsent: boolean }]>(),
    answers: type<PhotoProductionJob | null>(),
  }),
  /** Discards the job with all that it has made. Returns whether there was one. */
  cancelPhotoProduction: invoke("cancel-photo-production", { from, answers: type<boolean>() }),
};
