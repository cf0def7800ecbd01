import { z } from "zod";
import { computeStandardPoseCapability } from "../../../character/photo/standard-pose-capability";
import { decodeImageDataUrl } from "../../../companions/files/main/data-url";
import { logFor } from "../../../shell/log";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { isRecord } from "../../../shell/records";
import type { standardPoseChannels } from "../channels";
import { type StandardPoseDiagnostic, standardPoseDiagnosticSchema } from "../diagnostic";
import { QwenImageProviderError } from "../provider-error";
import { repairTargetSchema } from "../repair-target";
import {
  cloudRequestIdSchema,
  PHOTO_INPUT_MAX_BYTES,
  standardPoseFacingSchema,
  standardPoseSpeciesSchema,
} from "../standard-pose";
import type { DiagnosticLog } from "./diagnostic-log";
import type { ImageClient } from "./image-client";
import { repairLimb, requestStandardPoseImage } from "./picture-requests";
import { loadPoseGuideImage, preparePoseReference } from "./pose-guide-files";

const log = logFor("photo");

const poseRequestSchema = z.object({
  requestId: cloudRequestIdSchema,
  sourceDataUrl: z.unknown().optional(),
  species: standardPoseSpeciesSchema,
  facing: standardPoseFacingSchema,
});
const repairRequestSchema = z.object({
  requestId: cloudRequestIdSchema,
  sourceDataUrl: z.string(),
  target: repairTargetSchema,
});

interface Cloud {
  client: ImageClient | null;
  request<Result>(
    requestId: string,
    whenDuplicate: string,
    work: (client: ImageClient, signal: AbortSignal) => Promise<Result>,
  ): Promise<Result>;
  cancel(requestId: string): boolean;
}

type Report = Omit<StandardPoseDiagnostic, "requestId" | "species">;

function parseRequest<Request>(schema: z.ZodType<Request>, payload: unknown, name: string): Request {
  if (!isRecord(payload)) throw new TypeError(`Invalid ${name} payload`);
  const { data } = schema.safeParse(payload);
  if (!data) throw new TypeError(`Invalid ${name} request`);
  return data;
}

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
  return {
    getStandardPoseCapability(payload = "human") {
      const { data: species } = standardPoseSpeciesSchema.safeParse(payload);
      if (!species) throw new TypeError("Invalid standard pose capability species");
      return computeStandardPoseCapability(cloud.client?.config, species);
    },

    async generateStandardPose(payload) {
      const { requestId, sourceDataUrl, species, facing } = parseRequest(poseRequestSchema, payload, "standard pose");
      const report = (line: Report) => void diagnostics.appendStandardPoseDiagnostic({ requestId, species, ...line });
      const startedAt = Date.now();
      let stage: Report["stage"] = "cloud-request";
      report({ stage: "cloud-request", outcome: "started" });
      try {
        const result = await cloud.request(requestId, "Duplicate standard pose request", async (client, signal) => {
          const { buffer: source, mimeType: sourceMimeType } = decodeImageDataUrl(sourceDataUrl, PHOTO_INPUT_MAX_BYTES);
          const poseReference = await preparePoseReference(
            await loadPoseGuideImage(publicFolder, species),
            species,
            facing,
          );
          return requestStandardPoseImage({
            client,
            requestId,
            source,
            sourceMimeType,
            poseReference,
            species,
            facing,
            signal,
            onMade() {
              stage = "download";
            },
          });
        });
        const durationMs = Date.now() - startedAt;
        for (const done of ["cloud-request", "download"] as const)
          report({ stage: done, outcome: "completed", durationMs });
        return result;
      } catch (error) {
        const detail = error instanceof Error ? error.message : "unknown failure";
        report({ stage, outcome: "failed", durationMs: Date.now() - startedAt, ...reportOf(error), detail });
        if (error instanceof QwenImageProviderError && error.code !== "qwen-request-cancelled") {
          log.warn("Qwen standard pose request failed", requestId, error.message);
        }
        throw error;
      }
    },

    repairStandardPosePart(payload) {
      const { requestId, sourceDataUrl, target } = parseRequest(repairRequestSchema, payload, "standard pose repair");
      return cloud.request(requestId, "Duplicate standard pose repair request", (client, signal) => {
        const { buffer: source, mimeType: sourceMimeType } = decodeImageDataUrl(sourceDataUrl, PHOTO_INPUT_MAX_BYTES);
        if (sourceMimeType !== "image/png") throw new TypeError("Standard pose repair source must be a PNG");
        return repairLimb({ client, requestId, source, sourceMimeType, target, signal });
      });
    },

    cancelStandardPose: (requestId) => typeof requestId === "string" && cloud.cancel(requestId),

    recordStandardPoseDiagnostic(payload) {
      const { data: diagnostic } = standardPoseDiagnosticSchema.safeParse(payload);
      if (!diagnostic) throw new TypeError("Invalid standard pose diagnostic");
      return diagnostics.appendStandardPoseDiagnostic(diagnostic);
    },
  };
}
