import { QwenImageProviderError } from "../../photo/cloud/provider-error";
import { logFor } from "../../shell/log";

const log = logFor("video");

/** A failure that the screen knows by its code. */
export class VideoError extends Error {
  constructor(
    readonly code: string,
    options?: ErrorOptions,
  ) {
    super(code, options);
  }
}

export class UltraVideoActionStoreError extends VideoError {
  override readonly name = "UltraVideoActionStoreError";
}

export class UltraVideoTaskStoreError extends VideoError {
  override readonly name = "UltraVideoTaskStoreError";
}

export type WanVideoErrorCode = `wan-video-${string}`;

interface CloudFailure {
  httpStatus?: number;
  providerCode?: string;
  requestId?: string;
  /** The trouble lies on the way to the cloud's task, which may be sound. */
  mayPass?: boolean;
}

/** Its message adds what the cloud's support would ask for. */
export class WanVideoProviderError extends VideoError {
  override readonly name = "WanVideoProviderError";
  readonly mayPass: boolean;

  constructor(code: WanVideoErrorCode, { httpStatus, providerCode, requestId, mayPass = false }: CloudFailure = {}) {
    super(code);
    this.mayPass = mayPass;
    for (const [name, value] of Object.entries({ http: httpStatus, provider: providerCode, "request-id": requestId })) {
      if (value) this.message += `; ${name}=${value}`;
    }
  }
}

export const videoErrorCode = (error: unknown) =>
  error instanceof VideoError || error instanceof QwenImageProviderError ? error.code : "ultra-video-operation-failed";

/** For `catch`: gives a code to a failure that has none, such as the disk's. */
export function failWith(Kind: typeof VideoError, code: string): (cause: unknown) => never {
  return (cause) => {
    throw cause instanceof VideoError ? cause : new Kind(code, { cause });
  };
}

/** The page learns the code alone: a cause may name files, or the cloud's request. */
export function toVideoIpcError(error: unknown): never {
  log.warn("A video request failed:", error);
  throw new Error(videoErrorCode(error));
}
