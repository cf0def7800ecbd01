/*
 * Declares the channels between the pages and the main process, in one table each for the link,
 * the live share and the display capture. An `invoke` entry is a question from a page, with the
 * windows that may ask, its arguments and its answer; a `push` entry goes the other way, to the
 * windows named. The handlers are typed by these tables, as ChannelHandlers does in
 * DisplayCapture, so a changed entry must be matched where it is answered.
 */
import { invoke, push, type } from "../shell/channel-table";
import type { CaptureDisplay, LocalDisplayCaptureStatus } from "./capture/capture-status";
import type { PetCaptureArea } from "./capture/pet-circle";
import type { CompanionCommandAck } from "./commands/command-ack";
import type { CompanionIntent } from "./commands/companion-intent";
import type { LocalDevCompanionStatus } from "./link-status";
import type { LocalLiveShareStatus } from "./live/live-share-status";
import type { LiveSignal, RendererLiveSignal } from "./live/live-signal";
import type { CompanionIceConfig } from "./relay/ice-config";

/**
 * `as const` keeps the window's name as a literal type instead of widening it to string.
 */
const PANEL = ["controlPanel"] as const;

/**
 * Shared by the requests that answer with the link's status, the same type that the status push
 * carries, so a page can treat an answer and a push alike.
 */
const forLinkStatus = { from: PANEL, answers: type<LocalDevCompanionStatus>() };

/**
 * An entry with arguments spreads the shared part and adds `takes`, as the one for joining with a
 * code does.
 */
export const linkChannels = {
  getLocalDevCompanionStatus: invoke("get-local-dev-companion-status", forLinkStatus),
  startLocalDevCompanionReceiver: invoke("start-local-dev-companion-receiver", forLinkStatus),
  joinLocalDevCompanionSession: invoke("join-local-dev-companion-session", {
    ...forLinkStatus,
    takes: type<[code: string]>(),
  }),
  endLocalDevCompanionSession: invoke("end-local-dev-companion-session", forLinkStatus),
  resumeRemoteCompanionPairing: invoke("resume-remote-companion-pairing", forLinkStatus),
  forgetRemoteCompanionPairing: invoke("forget-remote-companion-pairing", forLinkStatus),
  resetRemoteCompanionIdentity: invoke("reset-remote-companion-identity", forLinkStatus),
  /** It never fails: every refusal is an ack. */
  sendLocalDevCompanionIntent: invoke("send-local-dev-companion-intent", {
    from: PANEL,
    takes: type<[intent: CompanionIntent]>(),
    answers: type<CompanionCommandAck>(),
  }),
  /** The pet window may ask only while it plays a fishing duel with a friend. */
  getCompanionIceConfig: invoke("get-companion-ice-config", {
    from: ["controlPanel", "pet"],
    answers: type<CompanionIceConfig>(),
  }),
  onLocalDevCompanionStatus: push("local-dev-companion-status", {
    to: PANEL,
    carries: type<[status: LocalDevCompanionStatus]>(),
  }),
};

/**
 * Like forLinkStatus, but for the live share: asking, declining and ending all answer with the
 * resulting type of status.
 */
const forShareStatus = { from: PANEL, answers: type<LocalLiveShareStatus>() };

/**
 * Signals run both ways with different types: the page hands over a RendererLiveSignal and
 * receives a LiveSignal. The transport report and the stop push name their share by `liveId`, so
 * that one meant for an earlier share can be told from the current one.
 */
export const liveShareChannels = {
  getLocalLiveShareStatus: invoke("get-local-live-share-status", forShareStatus),
  requestLocalLiveShare: invoke("request-local-live-share", forShareStatus),
  declineLocalLiveShare: invoke("decline-local-live-share", forShareStatus),
  endLocalLiveShare: invoke("end-local-live-share", forShareStatus),
  /** Returns whether the signal was valid, in its turn and sent. */
  sendLocalLiveSignal: invoke("send-local-live-signal", {
    from: PANEL,
    takes: type<[signal: RendererLiveSignal]>(),
    answers: type<boolean>(),
  }),
  reportLocalLiveTransportState: invoke("report-local-live-transport-state", {
    from: PANEL,
    takes: type<[liveId: string, state: "streaming" | "failed"]>(),
    answers: type<boolean>(),
  }),
  onLocalLiveShareStatus: push("local-live-share-status", {
    to: PANEL,
    carries: type<[status: LocalLiveShareStatus]>(),
  }),
  onLocalLiveSignal: push("local-live-signal", { to: PANEL, carries: type<[signal: LiveSignal]>() }),
  onStopLocalLiveShare: push("stop-local-live-share", { to: PANEL, carries: type<[liveId: string]>() }),
};

const forCaptureStatus = { from: PANEL, answers: type<LocalDisplayCaptureStatus>() };
/**
 * For messages about one particular capture. The request id lets the main process tell a late
 * report on an earlier capture from one on the current capture. An entry that needs another answer
 * must put `answers` after the spread, as the pet area does, or the boolean would win.
 */
const ofCapture = { from: PANEL, takes: type<[requestId: string]>(), answers: type<boolean>() };

/**
 * In order of use: the page lists the displays, arms one, calls `getDisplayMedia` and reports the
 * start, then asks for the pet area while it captures. Ended and failed captures are reported
 * apart but stopped in the same way. While the status is "stopping", arming another display is
 * refused.
 */
export const displayCaptureChannels = {
  /** Empty unless a request waits for this desktop's consent. */
  listLocalDisplayCaptureDisplays: invoke("list-local-display-capture-displays", {
    from: PANEL,
    answers: type<CaptureDisplay[]>(),
  }),
  getLocalDisplayCaptureStatus: invoke("get-local-display-capture-status", forCaptureStatus),
  /** Permits one `getDisplayMedia` for the display: video only, on a user's gesture. */
  armLocalDisplayCapture: invoke("arm-local-display-capture", {
    ...forCaptureStatus,
    takes: type<[displayId: string]>(),
  }),
  /** Null means that nothing of the display may be shown now. */
  getLocalDisplayPetArea: invoke("get-local-display-pet-area", {
    ...ofCapture,
    answers: type<PetCaptureArea | null>(),
  }),
  reportLocalDisplayCaptureStarted: invoke("report-local-display-capture-started", ofCapture),
  reportLocalDisplayCaptureEnded: invoke("report-local-display-capture-ended", ofCapture),
  reportLocalDisplayCaptureFailed: invoke("report-local-display-capture-failed", ofCapture),
  confirmLocalDisplayCaptureStopped: invoke("confirm-local-display-capture-stopped", ofCapture),
  stopLocalDisplayCapture: invoke("stop-local-display-capture", forCaptureStatus),
  onLocalDisplayCaptureStatus: push("local-display-capture-status", {
    to: PANEL,
    carries: type<[status: LocalDisplayCaptureStatus]>(),
  }),
  /** The page must release its tracks and confirm that within 2 s, or its window is destroyed. */
  onStopLocalDisplayCapture: push("stop-local-display-capture", { to: PANEL, carries: type<[requestId: string]>() }),
};
