import { EventEmitter } from "node:events";
import { app, type BrowserWindow, powerMonitor, safeStorage, type WebContents } from "electron";
import type { DesktopGameId } from "../../companions/games/desktop-games";
import type { Companions } from "../../companions/main/companions";
import { SPEECH_MS } from "../../companions/presence/speech-times";
import { logFor } from "../../shell/log";
import type { NetworkSettings } from "../../shell/main/network-config";
import { DisplayCapture } from "../capture/main/display-capture";
import { linkChannels, liveShareChannels } from "../channels";
import type { CommandRejectReason } from "../commands/command-ack";
import type { CompanionCommand } from "../commands/companion-command";
import { stateAskedFor } from "../companion-commands";
import type { CompanionTransport, CompanionTransportOptions } from "../companion-transport";
import { linkDesktopTexts } from "../desktop-texts";
import { LoopbackCompanionSession } from "../loopback/main/loopback-session";
import { RemoteCompanionClient } from "../relay/main/remote-companion-client";
import { linkHandlers, liveShareHandlers } from "./link-handlers";
import { LiveSharing, type SharingPanel } from "./live-sharing";

const log = logFor("link");

type Games = { readonly activeDesktopGame: DesktopGameId | null };

/** Null without an address, and for one that is refused: the link then stays within this computer. */
function createRelayClient(network: NetworkSettings, options: CompanionTransportOptions) {
  if (!network.companionServerUrl) return null;
  try {
    return new RemoteCompanionClient({
      ...options,
      serverUrl: network.companionServerUrl,
      deviceName: network.companionDeviceName,
      getStorageDirectory: () => app.getPath("userData"),
      secureStorage: safeStorage,
    });
  } catch (error) {
    log.error("The relay's address is refused:", error);
    return null;
  }
}

/** The link to a friend's desktop: its commands for the pet and, with consent, its view of the circle around it. */
export class CompanionLink extends EventEmitter<{ sharingChanged: [] }> {
  readonly sharing: LiveSharing;
  readonly capture: DisplayCapture;
  readonly #companions: Companions;
  readonly #games: Games;
  readonly #relay: RemoteCompanionClient | null;
  readonly #transport: CompanionTransport;

  constructor(companions: Companions, games: Games, network: NetworkSettings) {
    super();
    const { shell, files } = companions;
    const callbacks: CompanionTransportOptions = {
      canPlay: () => files.currentCharacterMode !== "ultra-video",
      onCommand: (command) => this.#carryOut(command),
      onLiveSignal: (signal) => this.sharing.receiveSignal(signal),
      onStatus: (status) => {
        this.sharing.followLink(status);
        shell.windows.push(linkChannels.onLocalDevCompanionStatus, status);
      },
    };
    this.#companions = companions;
    this.#games = games;
    this.#relay = createRelayClient(network, callbacks);
    this.#transport = this.#relay ?? new LoopbackCompanionSession(callbacks);
    this.sharing = new LiveSharing({
      networkMode: this.#relay ? "remote" : "loopback",
      transport: this.#transport,
      panel: this.#sharingPanel(),
      onChange: () => this.emit("sharingChanged"),
      onMissedRequest: () =>
        companions.speech.tellNews(shell.locale.localize(linkDesktopTexts.missedVisit), SPEECH_MS.missedVisit),
    });
    const isGameRunning = () => games.activeDesktopGame !== null;
    this.capture = new DisplayCapture({ shell, sharing: this.sharing, isGameRunning });
  }

  /** Call before the platform is ready. Without this switch Chromium makes no video connection over 127.0.0.1. */
  prepare(): void {
    if (!this.#relay) app.commandLine.appendSwitch("allow-loopback-in-peer-connection");
  }

  start(): void {
    const { channels, windows } = this.#companions.shell;
    const isFishing = () => this.#games.activeDesktopGame === "fishing";
    const parts = { transport: this.#transport, relay: this.#relay, isFishing };
    channels.answer(linkChannels, linkHandlers(parts));
    channels.answer(liveShareChannels, liveShareHandlers(this.sharing));
    this.capture.start();
    windows.onOpened("controlPanel", (window) => this.#endShareWith(window));
    powerMonitor.on("lock-screen", () => this.#endCompanionActivity());
    powerMonitor.on("suspend", () => this.#endCompanionActivity());
    void this.#relay?.start();
  }

  stop(): void {
    this.#endCompanionActivity({ immediate: true });
  }

  /** Whether a page connects to a peer on this computer, and must therefore learn that 127.0.0.1 is its address. */
  needsLocalAddresses(asker: WebContents): boolean {
    const isIn = (role: "controlPanel" | "pet") => asker === this.#companions.shell.windows.get(role)?.webContents;
    if (this.#relay) return false;
    return isIn("controlPanel") || (isIn("pet") && this.#games.activeDesktopGame === "fishing");
  }

  #endCompanionActivity(options?: { immediate: boolean }): void {
    this.sharing.endLiveShareAndCapture("security-ended", options);
    void this.#transport.end();
  }

  #endShareWith(panel: BrowserWindow): void {
    const { sharing } = this;
    // A new document has none of the old one's tracks, so there is nothing left for it to confirm.
    const pageIsGone = () => sharing.endLiveShareAndCapture("security-ended", { immediate: true });
    panel.webContents.on("render-process-gone", pageIsGone);
    panel.webContents.on("did-navigate", pageIsGone);
    panel.on("closed", () => sharing.endLiveShareAndCapture("panel-closed", { immediate: true }));
  }

  #sharingPanel(): SharingPanel {
    const { windows } = this.#companions.shell;
    return {
      isOpen: () => windows.get("controlPanel") !== null,
      push: (row, ...values) => windows.push(row, ...values),
      destroy: (onGone) => {
        const panel = windows.get("controlPanel");
        if (!panel) return onGone();
        const isInSight = panel.isVisible() && !panel.isMinimized();
        const bounds = panel.getBounds();
        panel.webContents.once("destroyed", onGone);
        // Only its page was at fault, or a busy computer. Whoever looks at the panel gets a new one in its place, once all
        // have heard of the old one's end: its name is taken until then.
        const openAnew = () => windows.show("controlPanel").setBounds(bounds);
        if (isInSight) panel.once("closed", () => setImmediate(openAnew));
        panel.destroy();
      },
    };
  }

  /** The other kinds are for the panel, or not for this desktop. */
  #carryOut({ kind, payload }: CompanionCommand): CommandRejectReason | undefined {
    const { actions, speech } = this.#companions;
    if (kind === "pet.action" || kind === "pet.expression") {
      actions.playDispatched(stateAskedFor(payload)).catch((error) => log.warn("An action did not play:", error));
    }
    if (kind === "speech.clear") speech.withdrawMessages();
    return kind === "speech.show" && !speech.showMessage(payload.text) ? "rate-limited" : undefined;
  }
}
