import { Failure, type FailureDetails, toFailure } from "../../shell/failure";
import { logFor } from "../../shell/log";
import type { UltraVideoErrorCode, WanVideoErrorCode } from "../records/video-failures";

const log = logFor("video");

export class VideoError extends Failure {
  constructor(code: UltraVideoErrorCode | WanVideoErrorCode, details?: FailureDetails) {
    super(code, details);
  }
}

export class UltraVideoActionStoreError extends VideoError {
  override readonly name = "UltraVideoActionStoreError";
}

export class UltraVideoTaskStoreError extends VideoError {
  override readonly name = "UltraVideoTaskStoreError";
}

interface CloudFailure extends Partial<Pick<Failure, "fault" | "isRetryFree" | "mayBeBilled">> {
  httpStatus?: number;
  providerCode?: string;
  requestId?: string;
  /** The name of the setting that is wrong. */
  setting?: string;
}

/**
 * A retry is free when the trouble lies on the way to the cloud's task, which may be sound. The message adds what the
 * cloud's support would ask for.
 */
export class WanVideoProviderError extends VideoError {
  override readonly name = "WanVideoProviderError";

  constructor(code: WanVideoErrorCode, { httpStatus, providerCode, requestId, setting, ...nature }: CloudFailure = {}) {
    const details = Object.entries({ http: httpStatus, provider: providerCode, "request-id": requestId });
    const message = [code, ...details.flatMap(([name, value]) => (value ? `${name}=${value}` : []))].join("; ");
    super(code, { message, values: setting ? { setting } : {}, fault: "service", isRetryFree: false, ...nature });
  }
}

/** Any thrown value as a failure with a code. */
export function toVideoFailure(error: unknown): Failure {
  if (error instanceof Failure) return error;
  return new VideoError("ultra-video-operation-failed", { cause: error });
}

/** For `catch`: gives a code to a failure that has none, such as the disk's. */
export function failWith(Kind: typeof VideoError, code: UltraVideoErrorCode): (cause: unknown) => never {
  return (cause) => {
    throw cause instanceof VideoError ? cause : new Kind(code, { cause });
  };
}

/**
 * The page's message is the stable code alone: a cause may name files, or the cloud's request. Only a disk's refusal, which
 * the user can do something about, is told by its own code.
 */
export function toVideoIpcError(error: unknown): never {
  log.warn("A video request failed:", error);
  const { code: message, cause, values, fault, isRetryFree, mayBeBilled } = toVideoFailure(error);
  const refusal = toFailure(cause);
  if (refusal.fault === "computer") throw new Failure(refusal.code, { message, fault: "computer" });
  throw new Failure(message, { values, fault, isRetryFree, mayBeBilled });
}
