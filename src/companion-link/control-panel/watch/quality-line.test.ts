/*
 * Checks the figures of qualityDetails for three samples: with none, placeholders appear; zeros
 * count as measured values and are shown; and where frame rate and loss are missing they are left
 * out, while 2345 Kbps becomes 2.3 Mbps.
 */
import { expect, it } from "vitest";
import { messagesIn } from "../../../shell/texts";
import type { LiveConnectionQuality } from "../../live/connection-quality";
import { qualityDetails } from "./quality-line";
import { LIVE_WORKSPACE_MESSAGES } from "./watch-texts";

it.each([
  [null, "Choosing the best connection, Measuring latency, Checking display speed"],
  [
    { path: "direct", rttMs: 0, bitrateKbps: 999, framesPerSecond: 0, packetLossPercent: 0 },
    "Direct connection, 0 ms, 999 Kbps, 0 FPS, Loss 0%",
  ],
  [{ path: "relay", rttMs: 80, bitrateKbps: 2345 }, "Relayed connection, 80 ms, 2.3 Mbps"],
])("words the sample %j", (sample, line) => {
  expect(
    qualityDetails(sample as LiveConnectionQuality | null, messagesIn(LIVE_WORKSPACE_MESSAGES, "en")).join(", "),
  ).toBe(line);
});
