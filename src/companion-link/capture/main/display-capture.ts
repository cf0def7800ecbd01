/*
 * Ties a screen capture to one live-share request and to the page that asked for it. The panel
 * first arms a display: #arm turns the id into a capture source and hands it to the permit with
 * the panel's frame and the request's id. When the page then asks for the screen, mayCapture and
 * the handler set in start() check the same frame and permit again. Once the capture is past
 * arming, #petArea says which circle may be shown. The state lives in `sharing` and its permit, so
 * each step reads it anew.
 */
import { type DisplayMediaRequestHandlerHandlerRequest, screen, session, type WebContents } from "electron";
import { logFor } from "../../../shell/log";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import type { Shell } from "../../../shell/main/shell";
import { displayCaptureChannels } from "../../channels";
import { linkFailure } from "../../link-failure";
import type { LiveSharing } from "../../main/live-sharing";
import type { LocalDisplayCaptureStatus } from "../capture-status";
import type { CaptureFrame, CaptureSource } from "../display-capture-permit";
import { type PetCaptureArea, petCaptureCircle } from "../pet-circle";
import { findDetectedDisplay, listCaptureDisplays, resolveCaptureSource } from "./screens";

const log = logFor("link");

export interface DisplayCaptureOptions {
  shell: Shell;
  sharing: LiveSharing;
  /**
   * Asked for each pet area, so a game that starts during a capture turns the next answer into
   * null.
   */
  isGameRunning(): boolean;
}

/** Between the platform and the permit: the control panel gets the one armed screen, and no other page gets any. */
export class DisplayCapture {
  readonly #options: DisplayCaptureOptions;

  constructor(options: DisplayCaptureOptions) {
    this.#options = options;
  }

  /**
   * Call it once: a second call would add the two screen listeners again.
   */
  start(): void {
    const { shell, sharing } = this.#options;
    shell.channels.answer(displayCaptureChannels, this.#handlers());
    session.defaultSession.setDisplayMediaRequestHandler((request, answer) => {
      // Starts as null, so that an error in #sourceFor ends as a denial and the platform still
      // gets its answer.
      let source: CaptureSource | null = null;
      try {
        source = this.#sourceFor(request);
      } catch (error) {
        log.warn("A request for the screen was denied:", error);
      }
      // Null denies. An answer without a video would throw.
      answer(source && { video: { id: source.id, name: source.name } });
    });

    // The permit keeps display ids as strings and Electron reports numbers, hence the conversion.
    // A changed metric stops the capture too, since the armed display carries the size and scale
    // it had at arming.
    const stopIfCaptured = (_event: unknown, display: Electron.Display) => {
      if (sharing.permit.getStatus().display?.id === String(display.id)) sharing.stopDisplayCapture();
    };
    screen.on("display-removed", stopIfCaptured);
    screen.on("display-metrics-changed", stopIfCaptured);
  }

  /** The platform asks this first, and only then which screen to capture. */
  mayCapture(asker: WebContents): boolean {
    const { shell, sharing } = this.#options;
    // With the panel closed the right side is undefined, which equals no asker.
    const frame = asker === shell.windows.get("controlPanel")?.webContents ? this.#panelFrame() : null;
    return frame !== null && sharing.permit.isArmedForFrame(frame, sharing.connectedReceiverSessionId);
  }

  #handlers(): ChannelHandlers<typeof displayCaptureChannels> {
    const { shell, sharing } = this.#options;
    return {
      listLocalDisplayCaptureDisplays: () => (sharing.canArmCapture ? listCaptureDisplays(shell.locale) : []),
      getLocalDisplayCaptureStatus: () => sharing.permit.getStatus(),
      armLocalDisplayCapture: (displayId) => this.#arm(displayId),
      getLocalDisplayPetArea: (requestId) => this.#petArea(requestId),
      reportLocalDisplayCaptureStarted: (requestId) => sharing.acceptStartedCapture(requestId),
      reportLocalDisplayCaptureEnded: (requestId) => sharing.stopDisplayCaptureByRequest(requestId),
      reportLocalDisplayCaptureFailed: (requestId) => sharing.stopDisplayCaptureByRequest(requestId),
      confirmLocalDisplayCaptureStopped: (requestId) => sharing.permit.confirmStopped(requestId),
      stopLocalDisplayCapture: () => sharing.stopDisplayCapture(),
    };
  }

  async #arm(displayId: unknown): Promise<LocalDisplayCaptureStatus> {
    const { shell, sharing } = this.#options;
    if (sharing.permit.getStatus().phase === "stopping") throw linkFailure("still-stopping");
    const { sessionId, requestId } = sharing.share.getStatus();
    if (!sharing.canArmCapture || !sessionId || !requestId) throw linkFailure("no-request-to-answer");
    // Remembered before the wait below, during which the panel may load another page or the
    // request may end.
    const asker = this.#panelFrame();

    const chosen = await resolveCaptureSource(displayId, shell.locale);
    const frame = this.#panelFrame();
    const isSameRequest = sharing.canArmCapture && sharing.share.getStatus().requestId === requestId;
    // Two missing frames also compare as equal here, so the next check needs `!frame` as well.
    const isSamePage = frame?.processId === asker?.processId && frame?.routingId === asker?.routingId;
    if (!frame || !isSamePage || !isSameRequest) throw linkFailure("changed-meanwhile");
    return sharing.permit.arm({ ...chosen, frame, sessionId, liveRequestId: requestId });
  }

  #sourceFor(request: DisplayMediaRequestHandlerHandlerRequest): CaptureSource | null {
    const { shell, sharing } = this.#options;
    const frame = this.#panelFrame();
    // Compared by identity with the main frame, so a frame embedded in the panel is refused.
    if (!frame || request.frame !== shell.windows.get("controlPanel")?.webContents.mainFrame) return null;
    if (!shell.page.isPageOrigin(request.securityOrigin) || !sharing.canArmCapture) return null;

    const { videoRequested, audioRequested, userGesture } = request;
    const source = sharing.permit.consumeDisplayMediaRequest({ frame, videoRequested, audioRequested, userGesture });
    // A null from the permit is passed on as it is. A granted source is held back, and the permit
    // marked as failed, when the share has changed or the display is gone.
    if (!source || (sharing.isCaptureForThisShare && findDetectedDisplay(source.displayId))) return source;
    sharing.permit.markFailed();
    return null;
  }

  #petArea(requestId: unknown): PetCaptureArea | null {
    const { shell, sharing, isGameRunning } = this.#options;
    const capture = sharing.permit.getStatus();
    // Answers only for the current capture: a page that still asks with an earlier request's id
    // gets null.
    if (requestId !== capture.requestId || capture.phase === "armed" || !sharing.isCaptureForThisShare) return null;
    const pet = shell.petWindow.window;
    const display = findDetectedDisplay(capture.display?.id);
    // Both rectangles are in Electron's device-independent pixels, so no scale factor is needed.
    // With a display at x 1920 and a pet 200 wide at x 2000, centerX is 2000 + 100 - 1920 = 180.
    return display && pet?.isVisible() && !isGameRunning() ? petCaptureCircle(display.bounds, pet.getBounds()) : null;
  }

  /** The control panel's main frame, while it shows the application's page. */
  #panelFrame(): CaptureFrame | null {
    const { windows, page } = this.#options.shell;
    const frame = windows.get("controlPanel")?.webContents.mainFrame;
    if (!frame || !page.isAppPageUrl(frame.url)) return null;
    return { processId: frame.processId, routingId: frame.routingId, url: frame.url };
  }
}
