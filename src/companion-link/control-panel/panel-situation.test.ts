/*
 * Checks which text panelSituation gives a receiver whose share ended because the request expired.
 */
import { expect, it } from "vitest";
import { IDLE_LINK_STATUS } from "../link-status";
import { IDLE_LIVE_SHARE_STATUS } from "../live/live-share-status";
import { panelSituation } from "./panel-situation";

it("tells whoever let a request expire that the friend can ask again", () => {
  const connected = { phase: "connected", peerConnected: true, sessionId: "session" } as const;
  const link = { ...IDLE_LINK_STATUS, ...connected, role: "receiver" } as const;
  // The lapse is found by role and errorCode and not by phase, so it is told although the share is
  // over.
  const share = { ...IDLE_LIVE_SHARE_STATUS, phase: "ended", role: "sharer", errorCode: "request-expired" } as const;
  expect(panelSituation(link, share, false).lapsedRequest?.en).toBe("A’s request has expired. A can ask again.");
});
