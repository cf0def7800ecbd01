/*
 * Builds the parts that talk to the hub and ties them together. A request asks the token provider
 * for a token, the provider reads the credential store and renews through the same API client, and
 * what happens to the credential is reported to the sign-in controller. The parts thus need each
 * other in a circle, which callbacks that look up `this` only when called make possible.
 */
import type { NetworkSettings } from "../../shell/main/network-config";
import type { SecureStorage } from "../../shell/main/store/secure-storage";
import { HubAccessTokenProvider } from "../auth/main/access-token-provider";
import { HubCredentialStore } from "../auth/main/credential-store";
import { HubDeviceAuthController, type HubDeviceAuthOptions } from "../auth/main/device-auth-controller";
import { HubCompanionApiClient } from "./api-client";
import { HubConfigStore } from "./config-store";
import type { HubTransportOptions } from "./transport";

export interface HubConnectionOptions
  extends Pick<HubDeviceAuthOptions, "openApproval" | "onStatus">,
    Pick<HubTransportOptions, "http"> {
  network: Omit<NetworkSettings, "companionServerUrl">;
  getStorageDirectory(): string;
  safeStorage: SecureStorage;
}

/** The device's line to the hub: stores, tokens, client and sign-in. It knows no window; building it touches no file. */
export class HubConnection {
  readonly configStore: HubConfigStore;
  readonly credentialStore: HubCredentialStore;
  readonly apiClient: HubCompanionApiClient;
  readonly authController: HubDeviceAuthController;

  constructor(options: HubConnectionOptions) {
    const { network, http, getStorageDirectory, safeStorage, openApproval, onStatus } = options;
    this.configStore = new HubConfigStore({
      getStorageDirectory,
      fallbackApiBaseUrl: network.hubApiBaseUrl,
      fallbackWebBaseUrl: network.hubWebBaseUrl,
    });
    this.credentialStore = new HubCredentialStore({
      getStorageDirectory,
      safeStorage,
      // The controller is assigned at the end of the constructor, so the store must not call this
      // while it is being built.
      onUnreadable: () => this.authController.markCredentialExpired("signInLost"),
    });
    const tokenProvider = new HubAccessTokenProvider({
      credentialStore: this.credentialStore,
      // The client does not exist yet at this line. Passing its method directly, without the arrow
      // function, would fail here.
      refreshAccessToken: (refreshToken) => this.apiClient.refreshDeviceAccessToken(refreshToken),
      // Only the reason `expired` is told as `deviceExpired`; every other reason becomes
      // `refreshFailed`.
      onCredentialInvalidated: (reason) =>
        this.authController.markCredentialExpired(reason === "expired" ? "deviceExpired" : "refreshFailed"),
      onCredentialRefreshed: (expiresAt) => this.authController.markCredentialRefreshed(expiresAt),
    });
    this.apiClient = new HubCompanionApiClient({
      http,
      configStore: this.configStore,
      // A development token wins over the stored credential, and null or an empty text falls
      // through to the provider. It ignores the options, so a forced refresh returns the same
      // token, which `HubTransport` takes to mean that there is no new one.
      getAccessToken: async (options) => network.hubDevelopmentToken || tokenProvider.getAccessToken(options),
    });
    this.authController = new HubDeviceAuthController({
      apiClient: this.apiClient,
      credentialStore: this.credentialStore,
      deviceName: network.companionDeviceName,
      openApproval,
      onStatus,
    });
  }
}
