// What the cloud's answers about a video task mean.
import { z } from "zod";
import { DIAGNOSTIC_ID_PATTERN } from "../../photo/cloud/diagnostic";
import { isUnclearRefusal, refusalOf } from "../../photo/cloud/provider-error";
import { type HttpAnswer, isSuccess } from "../../shell/main/http-client";
import { membersOf, parseJson } from "../../shell/records";
import { cloudTaskIdSchema } from "../records/fields";
import type { WanVideoErrorCode } from "../records/video-failures";
import { WanVideoProviderError } from "./video-errors";

const text = z.string().trim().optional().catch(undefined);
const fieldsSchema = z.object({
  task_id: text,
  task_status: text,
  video_url: text,
  code: text,
  message: text,
  request_id: text,
  requestId: text,
});

/** Videos are refused for the same reasons as pictures, and in the same words. */
function classify(httpStatus: number, providerCode?: string, message?: string): WanVideoErrorCode {
  const reason = refusalOf(httpStatus, providerCode, message);
  return `wan-video-${reason === "input-too-large" ? "input-image-too-large" : reason}`;
}

/** Whether a request was refused for how things stand now, and not for what it asked. */
export const isPassingStatus = (status: number) => status >= 500 || [401, 408, 429].includes(status);

/** Such a refusal says nothing about the task: with the account in order, the cloud hands the video out. */
const ACCOUNT_REASONS: readonly WanVideoErrorCode[] = ["wan-video-auth-failed", "wan-video-quota-exhausted"];

function isDownloadAddress(address = ""): boolean {
  if (!URL.canParse(address)) return false;
  const { protocol, username, password } = new URL(address);
  return protocol === "https:" && !username && !password;
}

/** What an answer tells of a task. It throws for a refusal, and the key never gets into the error. */
function readAnswer(answer: HttpAnswer, apiKey: string, isToOrder: boolean) {
  const content = membersOf(parseJson(answer.body.toString("utf8")));
  const top = fieldsSchema.parse(content);
  const output = fieldsSchema.parse(membersOf(content.output));
  const asName = (value = "") => (DIAGNOSTIC_ID_PATTERN.test(value) && !value.includes(apiKey) ? value : undefined);
  const [code, message] = [output.code ?? top.code, output.message ?? top.message];
  const details = { providerCode: asName(code), requestId: asName(top.request_id ?? top.requestId) };

  if (!isSuccess(answer)) {
    const { status } = answer;
    const reason = classify(status, code, message);
    throw new WanVideoProviderError(reason, {
      httpStatus: status,
      ...details,
      isRetryFree: isPassingStatus(status) || ACCOUNT_REASONS.includes(reason),
      mayBeBilled: isToOrder && isUnclearRefusal(status),
    });
  }
  const taskId = cloudTaskIdSchema.safeParse(asName(output.task_id)).data;
  // A hotel's sign-in page answers like this too.
  if (!taskId)
    throw new WanVideoProviderError("wan-video-invalid-response", { isRetryFree: !isToOrder, mayBeBilled: isToOrder });
  return { taskId, output, details, failure: classify(200, code, message) };
}

/** The id alone leads to the video, so nothing else in the answer to an order can spoil it. */
export const readOrderedTaskId = (answer: HttpAnswer, apiKey: string): string =>
  readAnswer(answer, apiKey, true).taskId;

/** Null while the cloud is still at work. It throws for a task that has ended without a video. */
export function readVideoUrl(answer: HttpAnswer, apiKey: string, polledId: string): string | null {
  const { taskId, output, details, failure } = readAnswer(answer, apiKey, false);
  if (taskId !== polledId) throw new WanVideoProviderError("wan-video-task-id-mismatch");

  switch (output.task_status?.toUpperCase()) {
    case "PENDING":
    case "RUNNING":
      return null;
    case "SUCCEEDED":
      if (output.video_url && isDownloadAddress(output.video_url)) return output.video_url;
      throw new WanVideoProviderError("wan-video-invalid-result", details);
    case "FAILED":
      throw new WanVideoProviderError(
        failure === "wan-video-api-request-failed" ? "wan-video-task-failed" : failure,
        details,
      );
    case "CANCELED":
    case "CANCELLED":
      throw new WanVideoProviderError("wan-video-task-cancelled", details);
    case "UNKNOWN":
      throw new WanVideoProviderError("wan-video-task-unavailable", details);
    default:
      throw new WanVideoProviderError("wan-video-invalid-response", details);
  }
}
