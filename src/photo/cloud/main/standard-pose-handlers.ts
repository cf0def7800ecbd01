/*
 * Checks what the page sends about standard poses and turns it into work for the cloud client, the
 * order book and the diagnostic log. Generating places an order that keeps the whole request as
 * its details, then fetches the picture. Those details later let a paid picture be found, and
 * fetched without a new order. Both ways run inside `reporting`, which logs their stages, and
 * inside `cloud.request`, which hands the work its client and abort signal. A repair uses
 * `cloud.request` alone and leaves no diagnostic lines here.
 */
import { z } from "zod";
import { computeStandardPoseCapability } from "../../../character/photo/standard-pose-capability";
import { decodeImageDataUrl } from "../../../companions/files/main/data-url";
import type { Failure } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { isRecord } from "../../../shell/records";
import { describePhotoFailure } from "../../screens/photo-failure";
import type { standardPoseChannels } from "../channels";
import { type StandardPoseDiagnostic, standardPoseDiagnosticSchema } from "../diagnostic";
import { QwenImageProviderError } from "../provider-error";
import { repairTargetSchema } from "../repair-target";
import {
  cloudRequestIdSchema,
  PHOTO_INPUT_MAX_BYTES,
  type StandardPoseResult,
  standardPoseFacingSchema,
  standardPoseSpeciesSchema,
} from "../standard-pose";
import type { DiagnosticLog } from "./diagnostic-log";
import type { ImageClient } from "./image-client";
import type { OrderBook } from "./order-book";
import {
  assertIsMade,
  fetchStandardPose,
  orderStandardPose,
  repairLimb,
  STANDARD_POSES,
  standardPoseOrderName,
} from "./picture-requests";
import { loadPoseGuideImage, preparePoseReference } from "./pose-guide-files";

const log = logFor("photo");

/**
 * Reads both fresh payloads and the details of stored orders. A photo that is absent or no string
 * does not fail the parse, because `catch` supplies a fallback; the other three fields have none.
 */
const poseRequestSchema = z.object({
  requestId: cloudRequestIdSchema,
  sourceDataUrl: z.string().catch(""),
  species: standardPoseSpeciesSchema,
  facing: standardPoseFacingSchema,
});
/**
 * Here the photo has no fallback: without a string the whole request is refused.
 */
const repairRequestSchema = z.object({
  requestId: cloudRequestIdSchema,
  sourceDataUrl: z.string(),
  target: repairTargetSchema,
});

interface Cloud {
  client: ImageClient | null;
  settingFault: Failure | null;
  orders: OrderBook;
  /**
   * The work receives a client that is never null, though the `client` field may be.
   */
  request<Result>(
    requestId: string,
    whenDuplicate: string,
    work: (client: ImageClient, signal: AbortSignal) => Promise<Result>,
  ): Promise<Result>;
  cancel(requestId: string): boolean;
  tellOfLate(kind: "standard-pose", requestId: string): void;
}

/**
 * The two omitted fields are the same for a whole run, so `reporting` adds them to each line
 * itself.
 */
type Report = Omit<StandardPoseDiagnostic, "requestId" | "species">;

/**
 * A failed parse leaves `data` undefined, so one check covers every schema fault. The error names
 * the kind of request but not the field at fault.
 */
function parseRequest<Request>(schema: z.ZodType<Request>, payload: unknown, name: string): Request {
  if (!isRecord(payload)) throw new TypeError(`Invalid ${name} payload`);
  const { data } = schema.safeParse(payload);
  if (!data) throw new TypeError(`Invalid ${name} request`);
  return data;
}

/**
 * The provider's `requestId` is renamed because the log line already has one of its own, which the
 * later spread would overwrite. Errors of other classes share one general code; their message
 * still reaches the log as `detail`.
 */
function reportOf(error: unknown): Pick<Report, "code" | "httpStatus" | "providerCode" | "providerRequestId"> {
  if (!(error instanceof QwenImageProviderError)) return { code: "standard-pose-main-process-failed" };
  const { code, httpStatus, providerCode, requestId: providerRequestId } = error;
  return { code, httpStatus, providerCode, providerRequestId };
}

export function standardPoseHandlers(
  cloud: Cloud,
  diagnostics: DiagnosticLog,
  publicFolder: string,
): ChannelHandlers<typeof standardPoseChannels> {
  // The photo is decoded and the guide loaded before the order is placed, so a bad photo or a
  // damaged guide fails without one.
  async function place(request: z.infer<typeof poseRequestSchema>, client: ImageClient, signal: AbortSignal) {
    const { requestId, sourceDataUrl, species, facing } = request;
    const { buffer: source, mimeType: sourceMimeType } = decodeImageDataUrl(sourceDataUrl, PHOTO_INPUT_MAX_BYTES);
    const guide = await loadPoseGuideImage(publicFolder, species);
    const poseReference = await preparePoseReference(guide, species, facing);
    const order = { client, requestId, source, sourceMimeType, poseReference, species, facing, signal };
    // `details` is what `getPaidStandardPose` and `fetchStandardPose` parse again later, so it
    // must keep fitting `poseRequestSchema`.
    await orderStandardPose({ ...order, details: request });
  }

  /** Runs `work` as the request's own, and tells the log on this device how it went. */
  async function reporting(
    { requestId, species }: Pick<StandardPoseDiagnostic, "requestId" | "species">,
    work: (enter: (stage: Report["stage"]) => void) => Promise<StandardPoseResult>,
  ): Promise<StandardPoseResult> {
    // Not awaited: the work does not wait for the log to be written.
    const report = (line: Report) => void diagnostics.appendStandardPoseDiagnostic({ requestId, species, ...line });
    const startedAt = Date.now();
    // Changed by `enter` as the work moves on, so that a failure is logged under the stage it
    // reached. A throw after `enter("download")` gives a failed download, an earlier one a failed
    // cloud request.
    let stage: Report["stage"] = "cloud-request";
    report({ stage, outcome: "started" });
    try {
      const result = await work((next) => {
        stage = next;
      });
      const durationMs = Date.now() - startedAt;
      // Both lines carry the time of the whole run, not of their own stage: after 40 seconds each
      // says 40000.
      for (const done of ["cloud-request", "download"] as const)
        report({ stage: done, outcome: "completed", durationMs });
      return result;
    } catch (error) {
      const detail = error instanceof Error ? error.message : "unknown failure";
      report({ stage, outcome: "failed", durationMs: Date.now() - startedAt, ...reportOf(error), detail });
      // A cancellation and errors of other classes get no warning, only the diagnostic line above.
      if (error instanceof QwenImageProviderError && error.code !== "qwen-request-cancelled") {
        log.warn("Qwen standard pose request failed", requestId, error.message);
      }
      // The caller still gets the original error; reporting only observes it.
      throw error;
    }
  }

  async function fetchPicture(request: z.infer<typeof poseRequestSchema>, client: ImageClient, signal: AbortSignal) {
    const picture = await fetchStandardPose({ ...request, client });
    // The signal is not passed to the fetch, so a cancellation during it does not stop the
    // picture. It is returned all the same, and the cloud is told that it came late.
    if (signal.aborted) cloud.tellOfLate("standard-pose", request.requestId);
    return picture;
  }

  return {
    // Only an undefined payload means a human; any other value has to pass the schema.
    getStandardPoseCapability(payload = "human") {
      const { data: species } = standardPoseSpeciesSchema.safeParse(payload);
      if (!species) throw new TypeError("Invalid standard pose capability species");
      const capability = computeStandardPoseCapability(cloud.client?.config, species);
      // A fault in the settings is added to the capability instead of thrown, so the page can show
      // why there is no service.
      return cloud.settingFault ? { ...capability, fault: describePhotoFailure(cloud.settingFault) } : capability;
    },

    generateStandardPose(payload) {
      const request = parseRequest(poseRequestSchema, payload, "standard pose");
      return reporting(request, (enter) =>
        cloud.request(request.requestId, "Duplicate standard pose request", async (client, signal) => {
          await place(request, client, signal);
          // From here on the order is placed, and a failure counts as one of the download.
          enter("download");
          return fetchPicture(request, client, signal);
        }),
      );
    },

    async getPaidStandardPose(species) {
      // It could not be fetched without the key, and the page would say that the photo has had its one request.
      if (!cloud.client) return null;
      // An invalid list of species counts as empty, so nothing matches and the answer is null.
      const { data: kinds = [] } = z.array(standardPoseSpeciesSchema).safeParse(species);
      const orders = await cloud.orders.list(STANDARD_POSES);
      // Orders whose details no longer parse are skipped, so that one of them can't hide the rest.
      const requests = orders.flatMap(({ details }) => poseRequestSchema.safeParse(details).data ?? []);
      // The first match in the order book's own sequence is taken.
      return requests.find((request) => kinds.includes(request.species)) ?? null;
    },

    async fetchStandardPose(requestId) {
      const { data: id = "" } = cloudRequestIdSchema.safeParse(requestId);
      const details = await cloud.orders.detailsOf(standardPoseOrderName(id));
      // Runs before `reporting`, so details that can't be read throw without leaving a diagnostic
      // line.
      const request = parseRequest(poseRequestSchema, details, "standard pose");
      return reporting(request, (enter) =>
        cloud.request(id, "Duplicate standard pose request", async (client, signal) => {
          // Comes before `enter`, so a picture that is not made yet is logged as a failed cloud
          // request, not as a failed download.
          await assertIsMade(client, standardPoseOrderName(id));
          enter("download");
          return fetchPicture(request, client, signal);
        }),
      );
    },

    async settleStandardPose(requestId) {
      const { data: id } = cloudRequestIdSchema.safeParse(requestId);
      // An invalid id is passed over in silence, where the other handlers throw.
      if (id) await cloud.orders.settle(standardPoseOrderName(id));
    },

    repairStandardPosePart(payload) {
      const { requestId, sourceDataUrl, target } = parseRequest(repairRequestSchema, payload, "standard pose repair");
      return cloud.request(requestId, "Duplicate standard pose repair request", (client, signal) => {
        const { buffer: source, mimeType: sourceMimeType } = decodeImageDataUrl(sourceDataUrl, PHOTO_INPUT_MAX_BYTES);
        // Judged by the type that decoding returns, before the client is called.
        if (sourceMimeType !== "image/png") throw new TypeError("Standard pose repair source must be a PNG");
        return repairLimb({ client, requestId, source, sourceMimeType, target, signal });
      });
    },

    // An id that is no string gives false and never reaches the cloud.
    cancelStandardPose: (requestId) => typeof requestId === "string" && cloud.cancel(requestId),

    recordStandardPoseDiagnostic(payload) {
      const { data: diagnostic } = standardPoseDiagnosticSchema.safeParse(payload);
      if (!diagnostic) throw new TypeError("Invalid standard pose diagnostic");
      // The parsed copy is logged, not the raw payload, and the result goes back to the caller,
      // unlike the lines that `reporting` writes.
      return diagnostics.appendStandardPoseDiagnostic(diagnostic);
    },
  };
}
