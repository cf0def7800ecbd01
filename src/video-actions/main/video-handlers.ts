/*
 * Answers the video requests that come from the pages: about the action pack, the character's
 * pictures and the video tasks. What changes something goes through `change`, which parses the
 * payload, waits for its turn in `inTurn` and turns a failure of the work into an error for the
 * page. Requests that only read go straight to the stores and don't wait for that queue. The work
 * itself is done by `generations` and the imported functions, which are handed `parts`.
 */
import type { ChannelHandlers } from "../../shell/main/channel-registry";
import type { videoPackChannels, videoReferenceChannels, videoTaskChannels } from "../channels";
import { ULTRA_VIDEO_MODEL } from "../records/video-action";
import {
  parseCharacterDigest,
  parseCharacterMotherRequest,
  parseUltraVideoFinalizeRequest,
  parseUltraVideoGenerationRequest,
  parseUltraVideoUploadRequest,
  parseVideoTaskFailure,
} from "../records/video-requests";
import { deleteAction, finalizeAction, returnToDesktop, saveUpload } from "./pack-changes";
import { readReferenceImage } from "./reference-image";
import { confirmCharacter, isFirstCreation, listStoredCharacters, readFormerCharacter } from "./video-characters";
import { VIDEO_RESOLUTION } from "./video-client";
import { toVideoIpcError } from "./video-errors";
import type { VideoGenerations } from "./video-generations";
import type { VideoParts } from "./video-parts";

type Tables = typeof videoPackChannels & typeof videoReferenceChannels & typeof videoTaskChannels;

/**
 * `change` takes null for an invalid request, so a missing payload is replaced here. Without that,
 * the repair, which needs no payload, would be refused when it comes with none.
 */
const asIs = (payload: unknown) => payload ?? "";
/**
 * Anything but a string becomes null and is refused before a task is touched.
 */
const parseJobId = (payload: unknown) => (typeof payload === "string" ? payload : null);

/** `inTurn` runs the requests that change something, one after the other. */
export function videoHandlers(
  parts: VideoParts,
  generations: VideoGenerations,
  inTurn: <Result>(work: () => Promise<Result>) => Promise<Result>,
): ChannelHandlers<Tables> {
  const { companions, pack, tasks, mothers, client } = parts;
  // The payload is parsed before the queue is entered, so a malformed request fails at once and
  // takes no turn. Its `TypeError` is thrown outside the `catch`, which only handles what `work`
  // or the queue rejects with. `name` serves for the message alone.
  function change<Request, Answer>(
    name: string,
    parse: (payload: unknown) => Request | null,
    work: (request: Request) => Promise<Answer>,
  ) {
    return companions.pages.guard((payload) => {
      const request = parse(payload);
      if (request === null) throw new TypeError(`Invalid Ultra ${name}`);
      return inTurn(() => work(request)).catch(toVideoIpcError);
    });
  }

  return {
    // Without a stored character picture, undefined is passed on in its place.
    isFirstUltraVideoAction: async () => isFirstCreation(parts, (await mothers.readCharacterMother())?.cutoutDataUrl),
    getUltraVideoActionPack: () => pack.loadVideoActionPack(),
    saveUploadedUltraVideoAction: change("video upload payload", parseUltraVideoUploadRequest, (upload) =>
      saveUpload(parts, upload),
    ),
    finalizeUltraVideoAction: change("video finalize payload", parseUltraVideoFinalizeRequest, (verdict) =>
      finalizeAction(parts, verdict),
    ),
    getStoredVideoCharacters: () => listStoredCharacters(parts),
    returnUltraVideoActionToDesktop: change("action id", asIs, (actionId) => returnToDesktop(parts, actionId)),
    deleteUltraVideoAction: change("action id", asIs, (actionId) => deleteAction(parts, actionId)),
    repairUltraVideoActionPack: change("repair", asIs, () => generations.repairPack()),

    getUltraVideoCharacterMother: () => mothers.readCharacterMother(),
    async getFormerVideoCharacter(payload) {
      // Unlike the requests that go through `change`, a payload that is no digest is answered with
      // null and not with an error.
      const cutoutSha256 = parseCharacterDigest(payload);
      return cutoutSha256 === null ? null : readFormerCharacter(parts, cutoutSha256);
    },
    saveUltraVideoCharacterMother: change("character mother payload", parseCharacterMotherRequest, (pictures) =>
      confirmCharacter(parts, pictures),
    ),
    getUltraVideoReferenceImage: () => readReferenceImage(parts),

    getUltraVideoCapability() {
      // A null region is what tells the page that generation isn't configured; model and
      // resolution are given either way.
      const { region } = client;
      return { configured: region !== null, model: ULTRA_VIDEO_MODEL, resolution: VIDEO_RESOLUTION, region };
    },
    listUltraVideoTasks: () => tasks.listVideoTasks(),
    generateUltraVideoAction: change("video generation payload", parseUltraVideoGenerationRequest, (request) =>
      generations.generate(request),
    ),
    cancelUltraVideoGeneration: change("request id", asIs, (requestId) => generations.cancel(requestId)),
    resumeUltraVideoTask: change("task id", parseJobId, (jobId) => generations.resume(jobId)),
    recheckUltraVideoTask: change("task id", parseJobId, (jobId) => generations.recheckVideoTask(jobId)),
    retryUltraVideoTask: change("task id", parseJobId, (jobId) => generations.retry(jobId)),
    failUltraVideoTask: change("task failure payload", parseVideoTaskFailure, (failure) =>
      generations.failReview(failure),
    ),
  };
}
