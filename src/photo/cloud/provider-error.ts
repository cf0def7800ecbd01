import { Failure, type FailureRecord } from "../../shell/failure";
import { DIAGNOSTIC_ID_PATTERN } from "./diagnostic";
import type { SettingFault } from "./service-settings";
import type { StandardPoseSpecies } from "./standard-pose";

/** Why the cloud refuses a request, be it for a picture or for a video. */
export type CloudRefusal =
  | "api-request-failed"
  | "auth-failed"
  | "content-rejected"
  | "input-invalid"
  | "input-too-large"
  | "quota-exhausted"
  | "rate-limited"
  | "request-timeout"
  | "service-unavailable";

type OrderFault =
  | "action-interrupted"
  | "empty-source"
  | "network-error"
  | "not-configured"
  | "one-shot-attempt-consumed"
  | "request-cancelled"
  | `${StandardPoseSpecies}-pose-reference-${"missing" | "invalid"}`;

type PictureFault =
  | "generated-image-too-large"
  | "image-download-failed"
  | "image-url-must-use-https"
  | "invalid-image"
  | "invalid-image-size"
  | "invalid-image-url"
  | "invalid-png"
  | "invalid-png-chunk"
  | "invalid-png-data"
  | "invalid-png-header"
  | "invalid-response"
  | "no-image-returned"
  | "repair-canvas-invalid"
  | "repair-canvas-mismatch"
  | "repair-mask-invalid"
  | "response-too-large"
  | "standard-pose-background-invalid"
  | "unsupported-png-filter"
  | "unsupported-png-format";

/** Each has its sentence in `photoFailureTexts`. */
export type QwenImageErrorCode = `qwen-${CloudRefusal | SettingFault | OrderFault | PictureFault}`;

interface ErrorDetails extends Partial<Pick<FailureRecord, "fault" | "isRetryFree" | "mayBeBilled">> {
  httpStatus?: number;
  providerCode?: string;
  requestId?: string;
  /** The name of the setting that is wrong. */
  setting?: string;
}

/** The service's own words are kept only where they can't be more than a name. */
function asIdentifier(text: string | undefined): string | undefined {
  const trimmed = text?.trim();
  return trimmed && DIAGNOSTIC_ID_PATTERN.test(trimmed) ? trimmed : undefined;
}

/** Every failure of work on a cloud picture. Its message adds what the service's support would ask for. */
export class QwenImageProviderError extends Failure {
  override readonly name = "QwenImageProviderError";
  declare readonly code: QwenImageErrorCode;
  readonly httpStatus?: number;
  readonly providerCode?: string;
  readonly requestId?: string;

  constructor(code: QwenImageErrorCode, { fault = "service", ...details }: ErrorDetails = {}) {
    const { httpStatus, isRetryFree, mayBeBilled, setting } = details;
    const providerCode = asIdentifier(details.providerCode);
    const requestId = asIdentifier(details.requestId);
    const items = Object.entries({ http: httpStatus, provider: providerCode, "request-id": requestId });
    super(code, {
      message: [code, ...items.flatMap(([name, value]) => (value === undefined ? [] : `${name}=${value}`))].join("; "),
      values: {
        ...(httpStatus !== undefined && { httpStatus }),
        ...(requestId && { requestId }),
        ...(setting && { setting }),
      },
      fault,
      isRetryFree,
      mayBeBilled,
    });
    this.httpStatus = httpStatus;
    this.providerCode = providerCode;
    this.requestId = requestId;
  }
}

/** The first rule that fits the status or the service's words holds. */
const REFUSALS: readonly { reason: CloudRefusal; status?: (status: number) => boolean; words?: RegExp }[] = [
  {
    reason: "auth-failed",
    status: (status) => status === 401 || status === 403,
    words: /unauthori|invalid.*api.?key|access.?denied|permission/,
  },
  {
    reason: "quota-exhausted",
    words: /arrear|balance|billing|quota.*exhaust|insufficient.*(?:fund|credit)|account.*(?:past due|overdue)/,
  },
  { reason: "rate-limited", status: (status) => status === 429, words: /thrott|rate.?limit|too many requests/ },
  {
    reason: "input-too-large",
    status: (status) => status === 413,
    words: /payload too large|file.*(?:too large|exceed)|image.*(?:too large|exceed.*(?:mb|byte))|maximum file size/,
  },
  {
    reason: "content-rejected",
    words:
      /data.?inspection|content.*(?:risk|safety|security)|inappropriate|sensitive|policy.*(?:reject|violation)|moderation|infringement/,
  },
  {
    reason: "request-timeout",
    status: (status) => status === 408 || status === 504,
    words: /request.*timeout|timed? out/,
  },
  { reason: "service-unavailable", status: (status) => status >= 500 },
  {
    reason: "input-invalid",
    status: (status) => status === 400,
    words: /invalid.?parameter|bad.?request|unsupported|invalid.*image|file.*type|cannot determine file type/,
  },
];

/** With these a gateway gives up on a service that may go on, and bill what it makes. */
export const isUnclearRefusal = (httpStatus: number) => [408, 502, 504].includes(httpStatus);

/** The patterns backtrack, and an answer may be megabytes long. */
const SEARCHED_LENGTH = 2000;

export function refusalOf(httpStatus: number, providerCode = "", message = ""): CloudRefusal {
  const text = `${providerCode} ${message}`.slice(0, SEARCHED_LENGTH).toLowerCase();
  const refusal = REFUSALS.find(({ status, words }) => status?.(httpStatus) || words?.test(text));
  return refusal?.reason ?? "api-request-failed";
}

export const mapImageProviderError = (...answer: Parameters<typeof refusalOf>): QwenImageErrorCode =>
  `qwen-${refusalOf(...answer)}`;
