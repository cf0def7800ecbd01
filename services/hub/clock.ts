let latestMs = 0;

/** The time as ISO-8601 text, never the same twice: times are the cursors of messages and events. */
export function stamp(): string {
  latestMs = Math.max(latestMs + 1, Date.now());
  return new Date(latestMs).toISOString();
}
