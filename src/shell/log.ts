export interface Log {
  /** Something went wrong that the application has made up for. */
  warn(message: string, ...causes: unknown[]): void;
  /** Something failed that the user may miss. */
  error(message: string, ...causes: unknown[]): void;
}

/** The one way to log, in every process. `scope` names the part that speaks: "hub", "pet". Never pass it a secret. */
export function logFor(scope: string): Log {
  return {
    warn: (message, ...causes) => console.warn(`[${scope}] ${message}`, ...causes),
    error: (message, ...causes) => console.error(`[${scope}] ${message}`, ...causes),
  };
}
