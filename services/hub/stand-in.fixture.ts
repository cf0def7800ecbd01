import { onTestFinished } from "vitest";
import { type HubStandIn, startHubStandIn } from "./stand-in";

/** A hub that ends with the running test. */
export async function openHub(): Promise<HubStandIn> {
  const hub = await startHubStandIn();
  onTestFinished(() => hub.close());
  return hub;
}
