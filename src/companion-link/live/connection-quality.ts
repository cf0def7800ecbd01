/*
 * Turns a WebRTC stats report into one snapshot of connection quality. The sampler looks up the
 * candidate pair in use, its two ends and the video's RTP record, then derives rates from how far
 * the counters rose since the previous sample. Nothing is remembered here: the caller passes null
 * at first and afterwards the nextSample of the call before. What can't be measured becomes null
 * or "unknown".
 */
import { recordsOf, type StatsRecord, type StatsReport } from "./selected-pair";

export interface LiveConnectionQuality {
  path: "relay" | "direct" | "unknown";
  protocol: "udp" | "tcp" | "unknown";
  quality: "excellent" | "good" | "fair" | "poor" | "unknown";
  rttMs: number | null;
  /** Since the previous sample, as is the loss. */
  bitrateKbps: number | null;
  packetLossPercent: number | null;
  framesPerSecond: number | null;
  updatedAt: number;
}

/** The counters that the next sample is measured from. */
export interface LiveTrafficSample {
  bytes: number | null;
  packetsReceived: number | null;
  packetsLost: number | null;
  sampledAt: number;
}

/**
 * Worst first, because the first row with an exceeded limit decides the grade.
 */
const GRADES = [
  { grade: "poor", rttMs: 500, lossPercent: 8 },
  { grade: "fair", rttMs: 250, lossPercent: 3 },
  { grade: "good", rttMs: 120, lossPercent: 1 },
] as const;

const BITRATE_SPAN_MS = { shortest: 250, longest: 15_000 };

const finiteOrNull = (value: unknown) => (typeof value === "number" && Number.isFinite(value) ? value : null);
const roundToDecimals = (value: number, decimals = 0) => Math.round(value * 10 ** decimals) / 10 ** decimals;

export function gradeConnectionQuality(rttMs: number | null, loss: number | null): LiveConnectionQuality["quality"] {
  if (rttMs === null && loss === null) return "unknown";
  // Either value alone can lower the grade, and a missing one counts as 0. With 130 ms and 4
  // percent, "poor" doesn't match but "fair" does, as 4 is above 3.
  return GRADES.find((above) => (rttMs ?? 0) > above.rttMs || (loss ?? 0) > above.lossPercent)?.grade ?? "excellent";
}

function classifyCandidatePath(local?: StatsRecord, remote?: StatsRecord): LiveConnectionQuality["path"] {
  const types = [local?.candidateType, remote?.candidateType];
  // One relayed end is enough to make the whole path a relay, so this comes before the check for
  // direct types.
  if (types.includes("relay")) return "relay";
  return ["host", "srflx", "prflx"].some((type) => types.includes(type)) ? "direct" : "unknown";
}

type Counter = Exclude<keyof LiveTrafficSample, "sampledAt">;

function ratesSince(previous: LiveTrafficSample | null, current: LiveTrafficSample) {
  const rise = (counter: Counter) => {
    // The ?? null also covers a missing previous sample, so the first call yields no rises.
    const [before, now] = [previous?.[counter] ?? null, current[counter]];
    return before === null || now === null ? null : now - before;
  };
  const elapsed = previous ? current.sampledAt - previous.sampledAt : 0;
  // Bounds the bitrate only; the loss is a ratio of packets and needs no time span.
  const isMeasurable = elapsed >= BITRATE_SPAN_MS.shortest && elapsed <= BITRATE_SPAN_MS.longest;
  const [bytes, received, lost] = [rise("bytes"), rise("packetsReceived"), rise("packetsLost")];
  // Either rise can be negative, for instance after counters restart, so each is held at 0 or
  // more. A total of 0 gives a null loss and avoids dividing by zero.
  const packets = received === null || lost === null ? 0 : Math.max(0, received) + Math.max(0, lost);
  return {
    bitrateKbps: bytes !== null && bytes >= 0 && isMeasurable ? roundToDecimals((bytes * 8) / elapsed) : null,
    packetLossPercent: packets > 0 ? roundToDecimals((Math.max(0, lost ?? 0) / packets) * 100, 1) : null,
  };
}

export function sampleLiveConnectionQuality(
  report: StatsReport,
  direction: "sending" | "receiving",
  previous: LiveTrafficSample | null,
  now: number,
): { snapshot: LiveConnectionQuality; nextSample: LiveTrafficSample } {
  const records = recordsOf(report);
  const selectedId = records.find(({ type }) => type === "transport")?.selectedCandidatePairId;
  // The transport's selected id is decisive when there is one. Otherwise the first pair that is
  // both succeeded and nominated is taken.
  const pair = records.find(
    ({ type, id, state, nominated }) =>
      type === "candidate-pair" &&
      (typeof selectedId === "string" ? id === selectedId : state === "succeeded" && nominated === true),
  );
  const local = pair && records.find(({ id }) => id === pair.localCandidateId);
  const remote = pair && records.find(({ id }) => id === pair.remoteCandidateId);
  const mediaType = direction === "receiving" ? "inbound-rtp" : "outbound-rtp";
  // Browsers name the media type kind or, in older reports, mediaType, so either may say "video".
  const media = records.find(
    (record) =>
      record.type === mediaType && record.isRemote !== true && [record.kind, record.mediaType].includes("video"),
  );

  // An outbound record has no count of received packets, so a sender's loss stays null and its
  // grade rests on the round trip alone.
  const nextSample = {
    bytes: finiteOrNull(direction === "receiving" ? media?.bytesReceived : media?.bytesSent),
    packetsReceived: finiteOrNull(media?.packetsReceived),
    packetsLost: finiteOrNull(media?.packetsLost),
    sampledAt: now,
  };
  const rates = ratesSince(previous, nextSample);
  const roundTrip = finiteOrNull(pair?.currentRoundTripTime);
  // The report gives seconds: 0.0424 becomes 42 ms.
  const rttMs = roundTrip === null ? null : roundToDecimals(Math.max(0, roundTrip) * 1000);
  const frameRate = finiteOrNull(media?.framesPerSecond);
  const protocol = local?.protocol ?? pair?.protocol;
  const snapshot: LiveConnectionQuality = {
    path: classifyCandidatePath(local, remote),
    protocol: protocol === "udp" || protocol === "tcp" ? protocol : "unknown",
    quality: gradeConnectionQuality(rttMs, rates.packetLossPercent),
    rttMs,
    ...rates,
    framesPerSecond: frameRate === null ? null : roundToDecimals(Math.max(0, frameRate), 1),
    updatedAt: now,
  };
  return { snapshot, nextSample };
}
