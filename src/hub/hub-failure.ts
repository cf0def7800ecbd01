import { logFor } from "../shell/log";
import { HubCompanionApiError } from "./api-error";

const log = logFor("hub");

/** For work that is tried again anyway: being offline is nothing to report every few seconds, but a fault of ours is. */
export function ignoreHubFailure(error: unknown): void {
  if (!(error instanceof HubCompanionApiError)) log.error("Background work failed:", error);
}
