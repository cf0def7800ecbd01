import { onTestFinished, vi } from "vitest";
import type { HubStandIn } from "../../../services/hub/stand-in";
import { openHub } from "../../../services/hub/stand-in.fixture";
import { HttpClient } from "../../shell/main/http-client";
import { scramblingStorage, temporaryFolder } from "../../shell/main/store/store.fixture";
import type { HubAuthStatus } from "../auth/auth-status";
import type { HubDeviceAuthorization } from "../auth/device-grant";
import { HubConnection } from "./hub-connection";

interface DeviceOptions {
  hub?: HubStandIn;
  hubDevelopmentToken?: string;
  hasSecureStorage?: boolean;
}

/** A device that is not signed in yet, wired as in the application, with a stand-in hub. */
export async function newDevice({ hub: given, hubDevelopmentToken, hasSecureStorage }: DeviceOptions = {}) {
  // Pass the same hub twice to have two devices that meet each other on it.
  const hub = given ?? (await openHub());
  const folder = temporaryFolder();
  const statuses: HubAuthStatus[] = [];
  const openApproval = vi.fn(async (_authorization: HubDeviceAuthorization) => {});
  const connection = new HubConnection({
    network: {
      hubApiBaseUrl: hub.origin,
      hubWebBaseUrl: undefined,
      companionDeviceName: "Laptop",
      hubDevelopmentToken: hubDevelopmentToken ?? null,
    },
    http: new HttpClient(fetch),
    getStorageDirectory: () => folder,
    safeStorage: scramblingStorage({ available: hasSecureStorage }),
    openApproval,
    onStatus: (status) => statuses.push(status),
  });
  onTestFinished(() => connection.authController.dispose());
  // The spread copies the connection's stores, client and controller, which are fields of the
  // instance. A method or getter on the class would not come along.
  return { ...connection, hub, statuses, openApproval };
}

export async function signedInDevice(name: "mika" | "noor" = "mika", options?: DeviceOptions) {
  const device = await newDevice(options);
  const grant = device.hub.devices.grant(device.hub.accounts[name]);
  // Saving the grant directly skips the approval, so the device starts out as if it had signed in
  // earlier.
  await device.credentialStore.save(grant);
  return { ...device, grant };
}

/** Moves the clock on, for the client and the hub alike. Timers are not touched. */
export function passTime(ms: number): void {
  // Only the first call installs the fake clock, which then keeps running. Later calls add to it:
  // `passTime(1000)` twice leaves the time about 2000 ms ahead.
  if (!vi.isFakeTimers()) vi.useFakeTimers({ toFake: ["Date"], now: Date.now(), shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  vi.setSystemTime(Date.now() + ms);
}
