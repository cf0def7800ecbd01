import { clipboard } from "electron";
import type { HubAuthStatus } from "../../auth/auth-status";
import type { HubDeviceAuthorization } from "../../auth/device-grant";
import type { HubConfigStore } from "../../main/config-store";
import type { HubChatTarget } from "../../requests";
import { APPROVAL_PAGE_PATH, chatPath, contactsPath, hubLoginUrl, inviteLinkUrl } from "../page-addresses";
import type { HubWindow } from "./hub-window";

/** Opens the hub's web pages. Every opener completes when its page is there, and fails when that can't be. */
export class HubPages {
  readonly #configStore: HubConfigStore;
  readonly #window: HubWindow;
  #isApprovalOpen = false;

  constructor(configStore: HubConfigStore, window: HubWindow) {
    this.#configStore = configStore;
    this.#window = window;
  }

  openHubLogin(): Promise<void> {
    return this.#signInThen();
  }

  openHubChatWindow(target: HubChatTarget): Promise<void> {
    return this.#signInThen(chatPath(target));
  }

  /** With a usable search text, the page searches for it. */
  openHubContacts(searchText?: unknown): Promise<void> {
    return this.#signInThen(contactsPath(searchText));
  }

  async openHubApproval({ verificationUri, verificationUriComplete, userCode }: HubDeviceAuthorization): Promise<void> {
    this.#isApprovalOpen = true;
    // The page will ask for the code.
    if (!verificationUriComplete && userCode) await clipboard.writeText(userCode);
    await this.#window.showHubWindow(verificationUriComplete ?? verificationUri, await this.#hubWebOrigin());
  }

  /** Call with every status of the device authorization: the approval page goes once it has done its work. */
  followAuthStatus({ state }: HubAuthStatus): void {
    if (state === "connected" && this.#isApprovalOpen) this.#window.closeIfShowing(APPROVAL_PAGE_PATH);
    if (state === "connected" || state === "expired" || state === "error") this.#isApprovalOpen = false;
  }

  async copyInviteLink(): Promise<string> {
    const link = inviteLinkUrl(await this.#hubWebOrigin());
    await clipboard.writeText(link);
    return link;
  }

  async #signInThen(nextPath?: string): Promise<void> {
    const webOrigin = await this.#hubWebOrigin();
    await this.#window.showHubWindow(hubLoginUrl(webOrigin, nextPath), webOrigin);
  }

  async #hubWebOrigin(): Promise<string> {
    return (await this.#configStore.load()).webBaseUrl;
  }
}
