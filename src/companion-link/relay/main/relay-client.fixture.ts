/*
 * Starts a real relay client for a test, with its identity in a temporary folder, and collects
 * what it reports. Passing an earlier client's folder gives the new one the same identity.
 */
import { expect, onTestFinished } from "vitest";
import { scramblingStorage, temporaryFolder } from "../../../shell/main/store/store.fixture";
import { listeningDesktop } from "../../link.fixture";
import type { LocalDevCompanionStatus } from "../../link-status";
import { RemoteCompanionClient } from "./remote-companion-client";

/** A desktop's relay client, which ends with the running test. */
export function relayDesktop(serverUrl: string, deviceName = "Mika", folder = temporaryFolder()) {
  const { heard, callbacks } = listeningDesktop();
  const storage = { getStorageDirectory: () => folder, secureStorage: scramblingStorage() };
  const link = new RemoteCompanionClient({ ...callbacks, ...storage, serverUrl, deviceName });
  onTestFinished(async () => void (await link.end()));
  // Polls the latest status for up to 15 seconds, so one that has already been replaced is missed.
  const shows = (status: Partial<LocalDevCompanionStatus>) =>
    expect.poll(() => heard.statuses.at(-1), { timeout: 15_000 }).toMatchObject(status);
  return { link, folder, shows, ...heard };
}
