// How a failed step of a photo's road is named in the diagnostic log.

export const standardPoseStageError = (stage: string) => new Error(`standard-pose-${stage}-failed`);

/**
 * The two sentences come from the commit's verifier and contain no code, so they are matched by
 * wording: change them there and here together. Otherwise the first code inside the message is
 * used.
 */
export function standardPoseFailureCode(error: unknown): string {
  const message = error instanceof Error ? error.message.toLowerCase() : "";
  if (message.includes("invalid standard pose rig document")) return "standard-pose-commit-document-invalid";
  if (message.includes("standard photo rig did not pass the commit quality contract")) {
    return "standard-pose-commit-quality-rejected";
  }
  return /\b(qwen|standard-pose)-[a-z0-9-]+\b/.exec(message)?.[0] ?? "standard-pose-unknown-failure";
}

/**
 * The limit of 500 characters includes the error's name.
 */
export const describeLocalFailure = (error: unknown) =>
  error instanceof Error ? `${error.name}: ${error.message}`.slice(0, 500) : "Unknown local failure";
