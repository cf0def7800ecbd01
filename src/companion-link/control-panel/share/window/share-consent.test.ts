/*
 * Tests how ShareConsent starts a share and, above all, how it lets go of the display. The
 * platform's grant, the bridge to the main process and the transport are fakes. confirmed() goes
 * as far as the open request for a display, and granted() then answers it, so a test can act
 * before or after the grant. The noted calls tell whether the tracks had ended by then, which
 * makes the order of release and report part of each check.
 */
import { afterEach, expect, it, vi } from "vitest";
import { IDLE_CAPTURE_STATUS } from "../../../capture/capture-status";
import { FakeTrack, settled, streamOf } from "../../../live-video/window/media.fixture";
import { LOCAL_DISPLAY_CAPTURE_MESSAGES } from "../share-texts";
import { type CaptureBridge, ShareConsent } from "./share-consent";

/**
 * vi.mock is moved above the imports, and its factory may run before an ordinary constant has its
 * value. vi.hoisted creates this one early enough.
 */
const CIRCLE = vi.hoisted(() => ({ stream: {}, stop() {} }));
// Only the capture of the circle is replaced; the module's other exports stay real.
vi.mock("../../../live-video/window/pet-circle-stream", async (original) => ({
  ...(await original<object>()),
  capturePetCircleStream: async () => CIRCLE,
}));
afterEach(() => vi.unstubAllGlobals());

/** The user has confirmed, and the platform has yet to grant the display. */
async function confirmed({ tracks = [new FakeTrack()], acceptsStart = true, canSend = true } = {}) {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  let grant = () => {};
  let askToStop = (_id: string) => {};
  // The request stays open until grant is called, as it does while a user is still choosing.
  const getDisplayMedia = vi.fn(() => new Promise((resolve) => (grant = () => resolve(streamOf(...tracks)))));
  vi.stubGlobal("navigator", { mediaDevices: { getDisplayMedia } });
  const calls: string[] = [];
  const note =
    (call: string, answer: unknown = true) =>
    async () => {
      // A report made too early is noted as "ended while live", for example, and so doesn't match
      // the plain names that the tests expect.
      calls.push(tracks.every(({ readyState }) => readyState === "ended") ? call : `${call} while live`);
      return answer;
    };
  const bridge = {
    getLocalDisplayCaptureStatus: async () => ({ ...IDLE_CAPTURE_STATUS, phase: "armed", requestId: "id" }),
    onLocalDisplayCaptureStatus: () => () => {},
    onStopLocalDisplayCapture: (listener: typeof askToStop) => {
      askToStop = listener;
      return () => {};
    },
    // Not noted in calls, so the expected lists hold only what is reported when a share fails or
    // stops.
    reportLocalDisplayCaptureStarted: async () => acceptsStart,
    reportLocalDisplayCaptureFailed: note("failed"),
    reportLocalDisplayCaptureEnded: note("ended"),
    confirmLocalDisplayCaptureStopped: note("confirmed"),
    stopLocalDisplayCapture: note("stop", IDLE_CAPTURE_STATUS),
  };
  const startSending = vi.fn(async (_: MediaStream) => (canSend ? undefined : Promise.reject(new Error("no"))));
  const consent = new ShareConsent(bridge as unknown as CaptureBridge, {
    startSending,
    stopTransport() {},
    async decline() {},
  });
  const close = consent.start();
  // The armed status is answered asynchronously and has to be there before the user confirms.
  await settled();
  void consent.confirm();
  // Confirming twice must ask for just one display, as the next line checks.
  void consent.confirm();
  expect(getDisplayMedia).toHaveBeenCalledOnce();
  const granted = () => {
    grant();
    return settled();
  };
  // Looks askToStop up when called, since start() has replaced it by then. The id is that of the
  // armed request.
  return { consent, calls, tracks, startSending, close, granted, askToStop: () => askToStop("id") };
}

type Scene = Awaited<ReturnType<typeof confirmed>>;

// The reports depend on who stops: the user's own stop is asked of the main process, an end from
// the system or the panel is reported to it, and its own request needs only the confirmation.
it.each<[string, (scene: Scene) => unknown, string[]]>([
  ["the user stops", ({ consent }) => consent.withdraw(), ["stop", "confirmed"]],
  ["the main process asks", ({ askToStop }) => askToStop(), ["confirmed"]],
  ["the system ends the capture", ({ tracks }) => tracks[0]!.dispatchEvent(new Event("ended")), ["ended", "confirmed"]],
  ["the panel goes away", ({ close }) => close(), ["ended", "confirmed"]],
])("sends the circle, and releases the display before it tells so when %s", async (_, stop, calls) => {
  const scene = await confirmed();
  await scene.granted();
  // The transport gets the circle's stream, not the display that was granted.
  expect(scene.startSending.mock.calls[0]![0]).toBe(CIRCLE.stream);
  stop(scene);
  await settled();
  expect(scene.calls).toEqual(calls);
  expect(scene.consent.state).toMatchObject({ previewStream: null, error: null, running: [] });
});

// The rows are a window in place of a display, an audio track beside the picture, a start that the
// main process refuses, and a transport that fails.
it.each<[keyof typeof LOCAL_DISPLAY_CAPTURE_MESSAGES, Parameters<typeof confirmed>[0]]>([
  ["errorWrongSurface", { tracks: [new FakeTrack("video", "window")] }],
  ["errorWrongSurface", { tracks: [new FakeTrack(), new FakeTrack("audio")] }],
  ["errorExpired", { acceptsStart: false }],
  ["errorSender", { canSend: false }],
])("releases the display on %s", async (error, options) => {
  const { consent, calls, granted } = await confirmed(options);
  await granted();
  expect([consent.state.error, calls]).toEqual([LOCAL_DISPLAY_CAPTURE_MESSAGES[error], ["failed", "confirmed"]]);
});

it("lets go of a display that is granted after the stop", async () => {
  const { consent, tracks, startSending, granted, askToStop } = await confirmed();
  // The request for a display is still open here, so there is no track to stop yet. The stream
  // that comes later has to be ended on arrival, with no error told and nothing sent.
  askToStop();
  await granted();
  expect([tracks[0]!.readyState, consent.state.error, startSending.mock.calls]).toEqual(["ended", null, []]);
});
