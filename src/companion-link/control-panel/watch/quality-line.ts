/*
 * Turns a connection sample into a list of short texts, which the caller joins into one line.
 */
import { formatMessage } from "../../../shell/texts";
import type { LiveConnectionQuality } from "../../live/connection-quality";
import type { LIVE_WORKSPACE_MESSAGES } from "./watch-texts";

type Words = Record<keyof typeof LIVE_WORKSPACE_MESSAGES, string>;

const PATHS = { relay: "relayPath", direct: "directPath", unknown: "pathMeasuring" } as const;

function formatBitrate(kbps: number | null, words: Words): string {
  if (kbps === null) return words.bitrateMeasuring;
  // The unit changes at 1000: 999 gives "999 Kbps", 1000 gives "1.0 Mbps".
  return kbps >= 1000 ? `${(kbps / 1000).toFixed(1)} Mbps` : `${kbps} Kbps`;
}

/** The figures behind the connection's grade. */
export function qualityDetails(sample: LiveConnectionQuality | null, words: Words): string[] {
  // A null sample and a missing field both end in these defaults.
  const {
    path = "unknown",
    rttMs = null,
    bitrateKbps = null,
    framesPerSecond = null,
    packetLossPercent = null,
  } = sample ?? {};
  // Path, latency and bitrate keep their places with a placeholder; frame rate and loss appear
  // only once measured.
  return [
    words[PATHS[path]],
    rttMs === null ? words.latencyMeasuring : `${rttMs} ms`,
    formatBitrate(bitrateKbps, words),
    ...(framesPerSecond === null ? [] : [`${framesPerSecond} FPS`]),
    ...(packetLossPercent === null ? [] : [formatMessage(words.packetLoss, { value: packetLossPercent })]),
  ];
}
