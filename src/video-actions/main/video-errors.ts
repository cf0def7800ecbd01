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

export const videoErrorCode = (error: unknown) =>
  error instanceof VideoError ? error.code : "ultra-video-operation-failed";

/** For `catch`: gives a code to a failure that has none, such as the disk's. */
export function failWith(Kind: typeof VideoError, code: string): (cause: unknown) => never {
  return (cause) => {
    throw cause instanceof VideoError ? cause : new Kind(code, { cause });
  };
}
