import { logFor } from "../../../shell/log";
import type { Environment } from "../service-settings";

const log = logFor("photo");

/** Settings that are wrong count as none. The log gets the fault's code, which never quotes a value. */
export function settingsOrNone<Settings>(
  resolve: (env: Environment) => Settings | null,
  complaint: string,
): Settings | null {
  try {
    return resolve(process.env);
  } catch (error) {
    log.warn(complaint, error instanceof Error ? error.message : "invalid-configuration");
    return null;
  }
}
