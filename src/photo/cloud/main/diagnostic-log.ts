/*
 * Appends diagnostic reports to files under the user data folder. A report becomes text at once
 * and then goes through a queue that makes the folder and appends the line, and whatever fails
 * there ends as a warning.
 */
import { appendFile } from "node:fs/promises";
import { join } from "node:path";
import { logFor } from "../../../shell/log";
import { makeFolder } from "../../../shell/main/store/atomic-file";
import { OrderedQueue } from "../../../shell/main/store/ordered-queue";
import { redactDiagnosticDetail, type StandardPoseDiagnostic } from "../diagnostic";

const log = logFor("photo");

/** A file for each UTC day, with one line of JSON for each report. */
export class DiagnosticLog {
  readonly #getUserDataRoot: () => string;
  readonly #queue = new OrderedQueue();

  constructor(getUserDataRoot: () => string) {
    this.#getUserDataRoot = getUserDataRoot;
  }

  /** Never fails: a line that can't be written is lost. */
  appendStandardPoseDiagnostic(diagnostic: StandardPoseDiagnostic): Promise<void> {
    // Built before queuing, so the timestamp tells when the report was made. `detail` comes after
    // the spread, so the redacted text replaces the raw one.
    const line = JSON.stringify({
      timestamp: new Date().toISOString(),
      ...diagnostic,
      detail: redactDiagnosticDetail(diagnostic.detail),
    });
    return this.#queue
      .run(async () => {
        const folder = join(this.#getUserDataRoot(), "logs");
        await makeFolder(folder);
        // The day is that of writing: a report from just before midnight UTC can land in the next
        // day's file.
        await appendFile(join(folder, `standard-pose-${new Date().toISOString().slice(0, 10)}.ndjson`), `${line}\n`, {
          mode: 0o600,
        });
      })
      .catch((error) =>
        log.warn("Unable to persist standard pose diagnostic", error instanceof Error ? error.name : "unknown"),
      );
  }
}
