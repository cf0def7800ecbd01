/*
 * Joins the hub connection to Electron and to the windows in which the user signs in. A sign-in
 * opens the approval page through `pages`, closing that window is reported back to the controller,
 * and each status leaves as a `status` event. The connection is built first because the pages need
 * its config store, so its callbacks reach `pages` only when called.
 */
import { EventEmitter } from "node:events";
import { app, safeStorage } from "electron";
import type { HubAccount } from "../../companions/sign-in/main/sign-in";
import type { NetworkSettings } from "../../shell/main/network-config";
import type { Shell } from "../../shell/main/shell";
import type { HubAuthStatus } from "../auth/auth-status";
import { HubPages } from "../web/main/hub-pages";
import { HubWindow } from "../web/main/hub-window";
import { HubConnection } from "./hub-connection";

/** This device as the hub knows it: its connection, and the hub's own pages on which it signs in. It knows no pet. */
export class HubDevice extends EventEmitter<{ status: [status: HubAuthStatus] }> implements HubAccount {
  readonly connection: HubConnection;
  readonly pages: HubPages;

  constructor(shell: Shell, network: NetworkSettings) {
    super();
    this.connection = new HubConnection({
      network,
      http: shell.http,
      getStorageDirectory: () => app.getPath("userData"),
      safeStorage,
      // `pages` is assigned further down, so no approval may be opened before the constructor is
      // done.
      openApproval: (authorization) => this.pages.openHubApproval(authorization),
      onStatus: (status) => this.emit("status", status),
    });
    const hubWindow = new HubWindow({
      locale: shell.locale,
      windows: shell.windows,
      onOpened: (window) => shell.petWindow.stayBehind(window),
      // Without this the controller would not hear that the user shut the window.
      onClosed: () => this.connection.authController.markApprovalClosed(),
    });
    this.pages = new HubPages(this.connection.configStore, hubWindow);
  }

  /**
   * Looks only at what is stored here. The hub may have withdrawn the credential since, which
   * `isAcceptedByServer` finds out by asking it.
   */
  async hasStoredCredential(): Promise<boolean> {
    return (await this.connection.credentialStore.read()) !== null;
  }

  async isAcceptedByServer(): Promise<boolean> {
    return (await this.connection.apiClient.getConnectionState()).authenticated;
  }
}
