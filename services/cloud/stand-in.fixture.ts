import { onTestFinished, vi } from "vitest";
import { type CloudStandIn, startCloudStandIn } from "./stand-in";

/** A cloud that ends with the running test. */
export async function openCloud(): Promise<CloudStandIn> {
  const cloud = await startCloudStandIn();
  onTestFinished(() => cloud.close());
  return cloud;
}

/** The same, and a main process that the test starts in its own process afterwards uses it. */
export async function connectToCloud(): Promise<CloudStandIn> {
  const cloud = await openCloud();
  for (const [name, value] of Object.entries(cloud.env)) vi.stubEnv(name, value);
  vi.stubGlobal("fetch", cloud.fetch);
  onTestFinished(() => void vi.unstubAllEnvs().unstubAllGlobals());
  return cloud;
}
