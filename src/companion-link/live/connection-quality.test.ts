/*
 * Checks the choice of allowed connection pairs and the measuring and grading of quality, all
 * against hand-made stats records. One builder makes a working loopback report, and each case
 * overrides just the fields it is about. The rate test passes the first call's nextSample to later
 * calls, as rates need two samples.
 */
import { expect, it } from "vitest";
import { gradeConnectionQuality, sampleLiveConnectionQuality } from "./connection-quality";
import { hasAllowedPair, type StatsRecord } from "./selected-pair";

/**
 * Overrides are spread after the defaults, so a case can replace even the state or a candidate id.
 */
function report({ local = {}, remote = {}, pair = {}, video = {} }: Record<string, object> = {}): StatsRecord[] {
  const end = { candidateType: "host", protocol: "udp", address: "127.0.0.1" };
  return [
    { id: "T", type: "transport", selectedCandidatePairId: "P" },
    { id: "P", type: "candidate-pair", state: "succeeded", localCandidateId: "L", remoteCandidateId: "R", ...pair },
    { id: "L", type: "local-candidate", ...end, ...local },
    { id: "R", type: "remote-candidate", ...end, ...remote },
    { id: "V", type: "inbound-rtp", kind: "video", ...video },
  ];
}

const CARD = { address: "192.168.1.4" };

it.each<[string, StatsRecord[], boolean[]]>([
  ["within the computer", report(), [true, true]],
  ["from a network card to 127.0.0.1", report({ local: CARD }), [true, true]],
  ["over the network", report({ local: CARD, remote: CARD }), [false, true]],
  ["that does not work yet", report({ pair: { state: "in-progress" } }), [false, false]],
  ["with an unknown end", report({ pair: { remoteCandidateId: "V" } }), [false, false]],
  ["that nothing has selected", report().slice(1), [false, false]],
])("allows a pair %s without and with a relay", (_name, records, allowed) => {
  expect([hasAllowedPair("loopback", records), hasAllowedPair("remote", records)]).toEqual(allowed);
});

it("measures rates from one sample to the next", () => {
  const at = (bytesReceived: number, packetsReceived: number, packetsLost: number) =>
    report({
      remote: { candidateType: "relay" },
      pair: { currentRoundTripTime: 0.0424 },
      video: { bytesReceived, packetsReceived, packetsLost, framesPerSecond: 14.96 },
    });
  const first = sampleLiveConnectionQuality(at(1000, 10, 0), "receiving", null, 1000);
  expect(first.snapshot).toMatchObject({ bitrateKbps: null, packetLossPercent: null, quality: "excellent" });
  // Over 2000 ms, 200,000 more bytes are 1,600,000 bits, so 800 kbps. Of 144 received and 6 lost
  // packets, 4 percent are lost, which is above the limit of 3 and so "fair".
  expect(sampleLiveConnectionQuality(at(201_000, 154, 6), "receiving", first.nextSample, 3000).snapshot).toEqual({
    path: "relay",
    protocol: "udp",
    quality: "fair",
    rttMs: 42,
    bitrateKbps: 800,
    packetLossPercent: 4,
    framesPerSecond: 15,
    updatedAt: 3000,
  });
  // Counters that fall below the previous sample give no bitrate instead of a negative one.
  expect(sampleLiveConnectionQuality(at(0, 0, 0), "receiving", first.nextSample, 3000).snapshot.bitrateKbps).toBeNull();
});

// The limits themselves still belong to the better grade: 120 ms is "excellent" and 8 percent is
// "fair".
it.each([
  [null, null, "unknown"],
  [120, null, "excellent"],
  [121, 0, "good"],
  [null, 8, "fair"],
  [1, 8.1, "poor"],
])("grades %s ms and %s percent lost as %s", (rttMs, loss, grade) => {
  expect(gradeConnectionQuality(rttMs, loss)).toBe(grade);
});
