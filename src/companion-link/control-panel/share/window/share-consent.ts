/*
 * Takes a sharer from a request to a running screen capture and back. prepare arms the selected
 * display in the main process; confirm then captures it, derives the circle stream, reports the
 * start and hands that stream to the sender. A stop order, withdraw, an ended track and a failed
 * start lead to #release, which aborts the signal that the obtained streams hang on, before the
 * main process hears of the end. A release can fall into a wait, so the signal or #capture is
 * checked again afterwards.
 */
import type { BridgeOf } from "../../../../shell/channel-table";
import { failureText } from "../../../../shell/failure";
import { logFor } from "../../../../shell/log";
import { followPushedValue } from "../../../../shell/pushed-value";
import { StateStore } from "../../../../shell/state-store";
import type { LocaleRow } from "../../../../shell/texts";
import {
  type CaptureDisplay,
  IDLE_CAPTURE_STATUS,
  type LocalDisplayCaptureStatus,
} from "../../../capture/capture-status";
import type { displayCaptureChannels } from "../../../channels";
import type { LiveShare } from "../../../live-video/window/live-share";
import { capturePetCircleStream, stopStreamTracks } from "../../../live-video/window/pet-circle-stream";
import { linkFailureTexts } from "../../link-failure-texts";
import { LOCAL_DISPLAY_CAPTURE_MESSAGES } from "../share-texts";

const log = logFor("live video");

export type CaptureBridge = BridgeOf<typeof displayCaptureChannels>;
type Sender = Pick<LiveShare, "startSending" | "stopTransport" | "decline">;
type ErrorKey = Extract<keyof typeof LOCAL_DISPLAY_CAPTURE_MESSAGES, `error${string}`>;
type Task = "refreshing" | "preparing" | "starting" | "revoking" | "declining";

export interface ConsentState {
  status: LocalDisplayCaptureStatus;
  displays: readonly CaptureDisplay[];
  selectedDisplayId: string;
  /** Exactly what the viewer receives. */
  previewStream: MediaStream | null;
  petVisible: boolean;
  running: readonly Task[];
  error: LocaleRow | null;
}

/** From the user's confirmation until the release of all that it obtained. */
interface Capture {
  id: string;
  releaser: AbortController;
}

/**
 * Accepts exactly one track, a video track of a monitor. Without a reported displaySurface the
 * track counts as a monitor; a window or browser tab is refused.
 */
function isWholeDisplay(stream: MediaStream): boolean {
  const [track] = stream.getVideoTracks();
  return (
    track !== undefined &&
    stream.getTracks().length === 1 &&
    (track.getSettings().displaySurface ?? "monitor") === "monitor"
  );
}

/** The sharer's way from a request to a running capture, and every way back. Tracks are stopped before that is reported. */
export class ShareConsent extends StateStore<ConsentState> {
  readonly #bridge: CaptureBridge;
  readonly #sender: Sender;
  /**
   * At most one at a time. Release sets it to null, so a method that has waited can compare its
   * own capture with this to learn whether it was stopped.
   */
  #capture: Capture | null = null;
  #listGeneration = 0;

  constructor(bridge: CaptureBridge, sender: Sender) {
    super({
      status: IDLE_CAPTURE_STATUS,
      displays: [],
      selectedDisplayId: "",
      previewStream: null,
      petVisible: false,
      running: [],
      error: null,
    });
    this.#bridge = bridge;
    this.#sender = sender;
  }

  /** Follows the main process until the returned function is called, which also ends a capture. */
  start(): () => void {
    const bridge = this.#bridge;
    const subscriptions = [
      followPushedValue(
        bridge.getLocalDisplayCaptureStatus,
        bridge.onLocalDisplayCaptureStatus,
        (status) => this.set({ status }),
        () => this.#tell("errorReadStatus"),
      ),
      bridge.onStopLocalDisplayCapture((id) => {
        // The id shields a newer capture from a late order for an older one; the confirmation goes
        // out either way.
        if (id === this.#capture?.id) this.#release();
        void this.#confirmStop(id);
      }),
    ];
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      if (this.#capture) void this.#giveUp(this.#capture, bridge.reportLocalDisplayCaptureEnded);
    };
  }

  async refreshDisplays(): Promise<void> {
    // Only the latest listing may write its result. If calls 1 and 2 overlap, call 1 finds the
    // counter at 2 and returns, leaving the mark for call 2 to clear.
    const generation = ++this.#listGeneration;
    this.set({ error: null });
    this.#mark("refreshing", true);
    const [listing] = await Promise.allSettled([this.#bridge.listLocalDisplayCaptureDisplays()]);
    if (generation !== this.#listGeneration) return;
    this.#mark("refreshing", false);
    if (listing.status === "rejected") return this.#tell("errorReadDisplays", listing.reason);
    const displays = listing.value;
    // Keeps the selection while it is still listed. With "2" selected and a listing of "1" and
    // "3", the choice falls to "1"; an empty listing leaves "".
    const selected = displays.find(({ id }) => id === this.state.selectedDisplayId) ?? displays[0];
    this.set({ displays, selectedDisplayId: selected?.id ?? "" });
  }

  forgetDisplays(): void {
    // Outdates a listing still under way, which would otherwise bring the displays back. That
    // listing then returns without clearing its mark, so it is cleared here.
    this.#listGeneration++;
    this.#mark("refreshing", false);
    this.set({ displays: [], selectedDisplayId: "" });
  }

  selectDisplay(selectedDisplayId: string): void {
    this.set({ selectedDisplayId });
  }

  /** The first of the user's two consents: it permits one capture of the selected display. */
  prepare(): Promise<void> {
    return this.#run("preparing", "errorPrepare", async () => {
      this.set({ status: await this.#bridge.armLocalDisplayCapture(this.state.selectedDisplayId) });
    });
  }

  /** The second consent. Call it straight from the click: the platform wants a user's gesture. */
  async confirm(): Promise<void> {
    const { phase, requestId } = this.state.status;
    if (phase !== "armed" || !requestId || this.#capture) return;
    const capture = { id: requestId, releaser: new AbortController() };
    // Set before the first wait, so a second click stops at the check above.
    this.#capture = capture;
    this.set({ error: null });
    this.#mark("starting", true);
    // #share reaches getDisplayMedia without waiting for anything first, which keeps that call
    // within the click; an await put ahead of it could lose the gesture.
    const error = await this.#share(capture);
    // One that was stopped meanwhile has not failed.
    if (capture !== this.#capture) return;
    this.#mark("starting", false);
    if (!error) return;
    this.#tell(error);
    await this.#giveUp(capture, this.#bridge.reportLocalDisplayCaptureFailed);
  }

  /** Takes the consent back, at whatever step. */
  withdraw(): Promise<void> {
    return this.#run("revoking", "errorCancel", async () => {
      // Read before #release, which clears #capture. For a display armed but not yet captured, the
      // status supplies the id.
      const id = this.#capture?.id ?? this.state.status.requestId;
      this.#release();
      this.set({ status: await this.#bridge.stopLocalDisplayCapture() });
      if (id) await this.#confirmStop(id);
    });
  }

  decline(): Promise<void> {
    return this.#run("declining", "errorDecline", () => this.#sender.decline());
  }

  /** Returns what went wrong, if anything did. */
  async #share(capture: Capture): Promise<ErrorKey | null> {
    const { id, releaser } = capture;
    const { signal } = releaser;
    /** Whatever arrives after the release is let go at once. */
    const hold = (letGo: () => void) => {
      if (signal.aborted) letGo();
      // The throw ends #share, so no later step works on a stream that has just been let go.
      signal.throwIfAborted();
      signal.addEventListener("abort", letGo);
    };
    // Names the step under way, so that the single catch below returns the message that fits it.
    let failure: ErrorKey = "errorStartCapture";
    try {
      const display = await navigator.mediaDevices.getDisplayMedia({
        video: { frameRate: { ideal: 15, max: 30 } },
        audio: false,
      });
      hold(() => stopStreamTracks(display));
      if (!isWholeDisplay(display)) return "errorWrongSurface";
      const track = display.getVideoTracks()[0]!;
      track.contentHint = "detail";
      // Fires when the capture ends from outside; stopping the track in code does not raise it.
      // The signal removes the listener on release, so a released capture is not given up again.
      track.addEventListener("ended", () => void this.#giveUp(capture, this.#bridge.reportLocalDisplayCaptureEnded), {
        signal,
      });

      const readArea = () => this.#bridge.getLocalDisplayPetArea(id);
      const circle = await capturePetCircleStream(display, readArea, (petVisible) => this.set({ petVisible }));
      hold(circle.stop);
      this.set({ previewStream: circle.stream });
      failure = "errorExpired";
      if (!(await this.#bridge.reportLocalDisplayCaptureStarted(id))) return failure;
      // A stop may have come during the report, and sending must not begin after it.
      signal.throwIfAborted();
      failure = "errorSender";
      await this.#sender.startSending(circle.stream);
      return null;
    } catch (error) {
      if (!signal.aborted) log.warn("The share did not start", error);
      return failure;
    }
  }

  /**
   * Abort listeners run at once, in order of registration, so the display's tracks and then the
   * circle are stopped before this returns. confirm skips its own clean-up once its capture is no
   * longer current, so the starting mark is cleared here.
   */
  #release(): void {
    this.#capture?.releaser.abort();
    this.#capture = null;
    // Closing a connection takes its time, and the main process is waiting to hear of the tracks.
    queueMicrotask(() => this.#sender.stopTransport());
    this.#mark("starting", false);
    this.set({ previewStream: null, petVisible: false });
  }

  /**
   * Expects the current capture, since #release acts on #capture and not on the argument.
   * Rejections of both messages are swallowed, so callers may leave the promise unawaited.
   */
  async #giveUp({ id }: Capture, report: (id: string) => Promise<boolean>): Promise<void> {
    this.#release();
    await report(id).catch(() => false);
    await this.#confirmStop(id);
  }

  /** The main process refuses it unless it is waiting for it, which does no harm. */
  async #confirmStop(id: string): Promise<void> {
    await this.#bridge.confirmLocalDisplayCaptureStopped(id).catch(() => false);
  }

  /** The failure's own reason, if there are words for it. */
  #tell(error: ErrorKey, failure?: unknown): void {
    this.set({ error: failureText(failure, linkFailureTexts, LOCAL_DISPLAY_CAPTURE_MESSAGES[error]) });
  }

  #mark(task: Task, isRunning: boolean): void {
    const others = this.state.running.filter((other) => other !== task);
    this.set({ running: isRunning ? [...others, task] : others });
  }

  async #run(task: Task, error: ErrorKey, work: () => Promise<void>): Promise<void> {
    // Blocks only a repeat of the same task: withdraw still gets through while confirm is
    // starting.
    if (this.state.running.includes(task)) return;
    this.set({ error: null });
    this.#mark(task, true);
    await work().catch((failure) => this.#tell(error, failure));
    this.#mark(task, false);
  }
}
