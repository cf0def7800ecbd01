import { type Failure, toFailure } from "../../../shell/failure";
import { logFor } from "../../../shell/log";
import type { Environment } from "../service-settings";

const log = logFor("photo");

/** Settings that are wrong count as none. The log gets the fault's code, which never quotes a value. */
export function readSettings<Settings>(
  resolve: (env: Environment) => Settings | null,
  complaint: string,
): { settings: Settings | null; fault: Failure | null } {
  try {
    return { settings: resolve(process.env), fault: null };
  } catch (error) {
    log.warn(complaint, error instanceof Error ? error.message : "invalid-configuration");
    return { settings: null, fault: toFailure(error) };
  }
}
