/*
 * Runs a real guest signaller against a stubbed peer connection and fake channels, with no network
 * involved. The helper takes the guest through start, a mix of foreign and matching signals, and
 * the answer. The tests then inspect what reached the peer, or go on to open a channel and follow
 * messages, congestion and closing.
 */
import { afterEach, expect, it, onTestFinished, vi } from "vitest";
import { buildDescriptionSignals, buildIceSignal } from "../signals";
import { DataChannelSignaller } from "./data-channel-signaller";

const SDP = "v=0\r\nm=application 9\r\n";
const CANDIDATE = { candidate: "candidate:1" };

const fire = (target: EventTarget, type: string, fields = {}) =>
  target.dispatchEvent(Object.assign(new Event(type), fields));
const channelOf = (label: string) =>
  Object.assign(new EventTarget(), { label, readyState: "open", bufferedAmount: 0, send: vi.fn(), close: vi.fn() });

afterEach(() => vi.unstubAllGlobals());

/** A guest that has got a candidate, then the offer, among signals that are not for it. */
async function answeredGuest() {
  // The stub has no remoteDescription until setRemoteDescription assigns one. The signaller reads
  // that property to decide whether a candidate is held back or passed on.
  const peer = Object.assign(new EventTarget(), {
    localDescription: { sdp: SDP },
    setLocalDescription: async () => {},
    setRemoteDescription: vi.fn(async (remoteDescription: object) => void Object.assign(peer, { remoteDescription })),
    addIceCandidate: vi.fn(),
    close() {},
  });
  // The construct trap returns this one object for every new RTCPeerConnection, so the test holds
  // the same peer as the signaller.
  vi.stubGlobal("RTCPeerConnection", new Proxy(class {}, { construct: () => peer }));
  const told = { signal: vi.fn(async () => {}), onConnection: vi.fn(), onError: vi.fn(), onMessage: vi.fn() };
  const guest = new DataChannelSignaller({ host: false, iceServers: [], ...told });
  onTestFinished(() => guest.close());
  await guest.start();
  // The guest creates its request id in start, so the id can be read only after that call.
  const round = { roundId: "a".repeat(32), requestId: guest.negotiationId! };
  // The matching candidates precede the offer and must be held. Seventy exceed the limit of 64,
  // while the stale round takes up one of the two places for early rounds.
  const signals = [
    { kind: "hello", requestId: "b".repeat(32) } as const,
    ...buildDescriptionSignals("offer", { ...round, requestId: "b".repeat(32) }, `${SDP}stale`),
    ...buildDescriptionSignals("answer", round, `${SDP}misdirected`),
    buildIceSignal({ ...round, roundId: "c".repeat(32) }, { candidate: "candidate:stale" }),
    ...Array(70).fill(buildIceSignal(round, CANDIDATE)),
    ...buildDescriptionSignals("offer", round, SDP),
  ];
  for (const signal of signals) guest.receive(signal);
  // Receiving merely queues the signals, so the test waits for the answer, which is the last step
  // of the negotiation.
  await vi.waitFor(() =>
    expect(told.signal).toHaveBeenLastCalledWith(expect.objectContaining({ kind: "answer", ...round })),
  );
  return { guest, peer, ...told };
}

it("answers only the offer for its own request, with a bounded number of that round's early candidates", async () => {
  const { peer } = await answeredGuest();
  expect(peer.setRemoteDescription.mock.calls).toEqual([[{ type: "offer", sdp: SDP }]]);
  expect(peer.addIceCandidate.mock.calls.flat()).toEqual(Array(64).fill(CANDIDATE));
});

it("takes one channel and only short JSON on it, tells of congestion, and is silent once closed", async () => {
  const { guest, peer, onConnection, onError, onMessage } = await answeredGuest();
  const channels = ["other", "fishing-duel", "fishing-duel"].map(channelOf);
  // The first channel is closed for its label and the third because the second has already been
  // taken.
  for (const channel of channels) fire(peer, "datachannel", { channel });
  expect(channels.map(({ close }) => close.mock.calls.length)).toEqual([1, 0, 1]);

  const channel = channels[1]!;
  fire(channel, "open");
  // Trailing spaces keep the number valid JSON, so 4096 characters arrive as 1. The others fail by
  // one character too many, broken JSON and data that is no string.
  for (const data of ["1".padEnd(4096), "2".padEnd(4097), "{", new Uint8Array(1)]) fire(channel, "message", { data });
  expect(onMessage.mock.calls).toEqual([[1]]);

  // One byte above the limit makes send report congestion instead of sending. The close event
  // fired later must add no "interrupted", since closing has removed the listeners.
  channel.bufferedAmount = 65_537;
  guest.send({});
  guest.close();
  fire(channel, "close");
  expect(channel.send).not.toHaveBeenCalled();
  expect([onConnection.mock.calls.flat(), onError.mock.calls.flat()]).toEqual([[true, false], ["congested"]]);
});
