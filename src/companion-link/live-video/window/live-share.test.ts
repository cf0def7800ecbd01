/*
 * Runs LiveShare as a viewer against a stubbed RTCPeerConnection and a main process made of plain
 * functions. The viewer function starts it, pushes an offer and a first track, and hands back the
 * parts by which a test provokes events and reads what was sent or reported. The tests cover when
 * the picture appears, what takes it away, how candidates are sent, and that each share asks for
 * its own credentials.
 */
import { afterEach, expect, it, vi } from "vitest";
import { IDLE_LIVE_SHARE_STATUS, type LocalLiveShareStatus } from "../../live/live-share-status";
import { LiveShare, type LiveShareBridge } from "./live-share";
import { FakeTrack, settled, streamOf } from "./media.fixture";

// The stubbed connection class and the fake timers are global, and would otherwise last into the
// next test.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const ANSWER =
  "v=0\r\nm=video 9 UDP/TLS/RTP/SAVPF 96\r\na=ice-ufrag:u\r\na=ice-pwd:p\r\na=fingerprint:f\r\na=rtcp-mux\r\na=recvonly\r\n";
const candidateAt = (address: string) => ({
  candidate: `candidate:1 1 udp 2122 ${address} 5000 typ host`,
  sdpMid: "0",
  sdpMLineIndex: 0,
  usernameFragment: null,
});

/** A viewer that has been sent an offer. */
async function viewer(networkMode = "loopback") {
  // Each connection adds itself here when it is constructed, which lets a test reach one that
  // LiveShare made out of its sight.
  const connections: Connection[] = [];
  class Connection extends EventTarget {
    connectionState = "new";
    remoteDescription: unknown = null;
    address = "127.0.0.1";
    pairState = "succeeded";
    constructor(readonly config: RTCConfiguration) {
      super();
      connections.push(this);
    }
    /**
     * Copies the fields onto a plain Event, since the real event classes for tracks and candidates
     * can't be counted on outside a browser.
     */
    raise = (type: string, fields = {}) => this.dispatchEvent(Object.assign(new Event(type), fields));
    become(state: string) {
      this.connectionState = state;
      this.raise("connectionstatechange");
    }
    /**
     * Raises no event, just as a real connection stays silent when its own side closes it.
     */
    close = () => (this.connectionState = "closed");
    createAnswer = async () => ({ type: "answer", sdp: ANSWER });
    setRemoteDescription = async (description: unknown) => (this.remoteDescription = description);
    /**
     * The first candidate comes up while the local description is still being set, so it is there
     * before the answer can be sent.
     */
    setLocalDescription = async () => this.raise("icecandidate", { candidate: candidateAt("127.0.0.1") });
    /**
     * Reads pairState and address at each call, so a test can change the path of a running
     * connection and have the next reading show it.
     */
    getStats = async () => [
      { type: "transport", selectedCandidatePairId: "pair" },
      {
        id: "pair",
        type: "candidate-pair",
        state: this.pairState,
        responsesReceived: 3,
        localCandidateId: "local",
        remoteCandidateId: "remote",
      },
      ...["local", "remote"].map((id) => ({
        id,
        type: `${id}-candidate`,
        candidateType: "host",
        protocol: "udp",
        address: this.address,
      })),
    ];
  }
  vi.stubGlobal("RTCPeerConnection", Connection);
  vi.spyOn(console, "warn").mockImplementation(() => {});

  // Empty until start registers its listeners through listenTo. From then on, calling push.status
  // or push.signal plays the main process.
  const push = { status: (_: LocalLiveShareStatus) => {}, signal: (_: object) => {} };
  const listenTo = (name: keyof typeof push) => (listener: never) => {
    push[name] = listener;
    return () => {};
  };
  const main = {
    sent: [] as string[],
    reports: [] as string[],
    acceptsSignals: true,
    acceptsReports: true,
    credentials: 0,
  };
  // Holds just the bridge calls that these tests reach, hence the cast.
  const live = new LiveShare({
    getLocalLiveShareStatus: async () => IDLE_LIVE_SHARE_STATUS,
    onLocalLiveShareStatus: listenTo("status"),
    onLocalLiveSignal: listenTo("signal"),
    onStopLocalLiveShare: () => () => {},
    // Counts up at each call, so the number in a connection's config tells which request for
    // credentials it came from.
    getCompanionIceConfig: async () => ({ networkMode, iceServers: [{ credential: ++main.credentials }] }),
    // push returns the new length, which is above 0 here, so the call is recorded and the result
    // is acceptsSignals alone.
    sendLocalLiveSignal: async ({ type }: { type: string }) => main.sent.push(type) > 0 && main.acceptsSignals,
    reportLocalLiveTransportState: async (_: string, state: string) =>
      main.reports.push(state) > 0 && main.acceptsReports,
  } as unknown as LiveShareBridge);
  live.start();
  const offer = async (liveId: string) => {
    push.status({ ...IDLE_LIVE_SHARE_STATUS, phase: "negotiating", role: "viewer", liveId, epoch: "e" });
    push.signal({ type: "offer", liveId, epoch: "e", sdp: "" });
    // The peer is made only after the ICE config has arrived, so there is no connection to return
    // before this.
    await settled();
    return connections.at(-1)!;
  };
  const track = new FakeTrack();
  const connection = await offer("first");
  connection.raise("track", { track, streams: [streamOf(track)] });
  return { live, main, push, offer, connection, connections, track };
}

type Viewer = Awaited<ReturnType<typeof viewer>>;

it("shows the picture only once its path is confirmed, and ends on its own share's stop alone", async () => {
  const { live, main, push, connection, track } = await viewer();
  expect(live.state.remoteStream).toBeNull();
  connection.become("connected");
  // The state is announced twice on purpose: the reports below must still hold a single
  // "streaming".
  connection.become("connected");
  await settled();
  // Has the right epoch but another share's id, so the picture must stay.
  push.signal({ type: "stop", liveId: "other", epoch: "e" });
  expect(live.state.remoteStream).not.toBeNull();
  push.signal({ type: "stop", liveId: "first", epoch: "e" });
  expect(live.state).toMatchObject({ remoteStream: null, hasVideoFailed: false });
  expect([connection.connectionState, track.readyState, main.reports]).toEqual(["closed", "ended", ["streaming"]]);
});

// Each row breaks one thing. Object.assign returns its target, which is truthy, so && goes on to
// raise the event.
it.each<[string, (viewer: Viewer) => unknown]>([
  [
    "a path off this computer",
    ({ connection }) => Object.assign(connection, { address: "192.0.2.2" }).become("connected"),
  ],
  [
    "a refused report",
    ({ connection, main }) => Object.assign(main, { acceptsReports: false }) && connection.become("connected"),
  ],
  [
    "a refused signal",
    ({ connection, main }) => Object.assign(main, { acceptsSignals: false }) && connection.raise("icecandidate"),
  ],
  ["a second track", ({ connection }) => connection.raise("track", { track: new FakeTrack("audio"), streams: [] })],
  ["a data channel", ({ connection }) => connection.raise("datachannel")],
  ["a lost connection", ({ connection }) => connection.become("disconnected")],
  ["an answer to a viewer", ({ push }) => push.signal({ type: "answer", liveId: "first", epoch: "e" })],
])("fails once and shows nothing on %s", async (_, provoke) => {
  const scene = await viewer();
  const { live, main, connection } = scene;
  const shown: unknown[] = [];
  // Records a stream the moment it enters the state, so even one that is taken away at once would
  // be noticed.
  live.subscribe(() => live.state.remoteStream && shown.push(live.state.remoteStream));
  provoke(scene);
  // Not every failure is immediate: PathWatch reads an unproven path four times, with a pause of
  // 50 ms after each.
  await vi.waitFor(() => expect(live.state.hasVideoFailed).toBe(true), 20_000);
  expect(connection.connectionState).toBe("closed");
  // A further bad state after the close must not lead to a second "failed" report.
  connection.become("failed");
  expect([shown, main.reports.filter((report) => report === "failed")]).toEqual([[], ["failed"]]);
});

it("outlasts a keep-alive check, but takes the picture away when the path changes to a forbidden one", async () => {
  const { live, connection } = await viewer();
  vi.useFakeTimers();
  connection.become("connected");
  await vi.advanceTimersByTimeAsync(100);
  connection.pairState = "in-progress";
  // The path is read every 2000 ms, so at least one reading falls into this span and finds the
  // pair in progress.
  await vi.advanceTimersByTimeAsync(2400);
  expect(live.state.remoteStream).not.toBeNull();
  // The pair is still in progress, but its address is no longer on this computer. The next
  // reading, within 2000 ms, must end the video.
  connection.address = "192.0.2.2";
  await vi.advanceTimersByTimeAsync(2000);
  expect(live.state).toMatchObject({ remoteStream: null, hasVideoFailed: true });
});

it("copes with many network cards on the relay: the answer first, 24 candidates, and no failure", async () => {
  const { live, main, connection } = await viewer("remote");
  connection.raise("icecandidateerror");
  // These 30 candidates alone exceed the 24 that may be sent. The surplus is left out without a
  // failure.
  for (let card = 0; card < 30; card++) connection.raise("icecandidate", { candidate: candidateAt(`192.0.2.${card}`) });
  connection.raise("icecandidate");
  // One more card comes up, and the browser searches again.
  connection.raise("icecandidate", { candidate: candidateAt("192.0.2.99") });
  // Ends the second search. The list below still has one "end-of-candidates", and nothing after
  // it.
  connection.raise("icecandidate");
  await settled();
  expect(main.sent).toEqual(["answer", ...Array(24).fill("candidate"), "end-of-candidates"]);
  expect(live.state.hasVideoFailed).toBe(false);
});

it("gives every share fresh credentials, however the last one ended", async () => {
  const { live, push, offer } = await viewer("remote");
  live.stopTransport();
  // Arrives when the transport is already gone. It must not open a new one, which would use up a
  // set of credentials.
  push.signal({ type: "stopped", liveId: "first", epoch: "e" });
  // The first share took credential 1, so 2 shows that the second asked once more, and just once.
  expect((await offer("second")).config.iceServers).toEqual([{ credential: 2 }]);
});

it("sends no stream but a pet's circle", async () => {
  const { live } = await viewer();
  // The Chinese words are part of the message PEER_FAILURES.notACircle, which tells this refusal
  // from a canceled share.
  await expect(live.startSending(streamOf(new FakeTrack()))).rejects.toThrow("圆形画面");
});
