/*
 * Checks linkView by flattening what it returns into one line per status. Each row overrides a few
 * fields of the idle status and names the parts that should show. Labels appear as text keys,
 * failures as their English text, so the rows do not depend on the wording.
 */
import { expect, it } from "vitest";
import { IDLE_LINK_STATUS, type LocalDevCompanionStatus } from "../../link-status";
import { linkFailureTexts } from "../link-failure-texts";
import { COMPANION_LINK_MESSAGES } from "./link-texts";
import { linkView } from "./link-view";

const RELAY = { transport: "remote" } as const;
/**
 * A remote transport together with a peer id is what makes a status count as paired.
 */
const PAIRED = { ...RELAY, peerDeviceId: "peer" };
const CONNECTED = { phase: "connected", peerConnected: true, sessionId: "session" } as const;

// The words stand in a fixed order: status, block, passing reason, problem, reset, footer, way to
// end. The paired host whose peer is offline is still waiting, so its text is the passing reason.
// The row with an error but no code gets the general session error.
it.each<[Partial<LocalDevCompanionStatus>, string]>([
  [{}, "statusNoLocalSession setup footerLocalIdle"],
  [{ phase: "connecting", role: "controller" }, "statusConnectingReceiver footerLocalIdle endTest"],
  [{ ...CONNECTED, role: "receiver", sessionCode: "c" }, "statusConnectedReceiver code footerReceiver endTest"],
  [{ ...PAIRED, ...CONNECTED, role: "controller" }, "statusConnectedController footerRemoteController endWithB"],
  [PAIRED, "statusPairedOffline paired footerRemoteIdle"],
  [
    { ...PAIRED, phase: "hosting", role: "receiver", error: "gone", errorCode: "peer-offline" },
    `statusWaitingPaired paired ${linkFailureTexts["peer-offline"].en} footerRemoteIdle disconnect`,
  ],
  [
    { ...RELAY, error: "gone", errorCode: "pairing-removed" },
    `statusNoPairedDevice setup ${linkFailureTexts["pairing-removed"].en} footerRemoteIdle`,
  ],
  [
    { ...RELAY, phase: "error", role: "receiver", sessionCode: "c", error: "gone" },
    `statusUnavailable code ${COMPANION_LINK_MESSAGES.sessionError.en} footerRemoteIdle disconnect`,
  ],
  [
    { ...RELAY, phase: "error", error: "!", errorCode: "identity-unreadable" },
    `statusUnavailable setup ${linkFailureTexts["identity-unreadable"].en} reset footerRemoteIdle disconnect`,
  ],
])("shows %j", (status, shown) => {
  // The second argument is false, so these rows cover the full view and not the condensed one.
  const view = linkView({ ...IDLE_LINK_STATUS, ...status }, false);
  const { statusText, block, waitsBecause, problem, offersReset, footer, end } = view;
  // Parts that are null or false drop out, so a row also proves what is not shown: an idle status
  // has no way to end.
  const parts = [statusText, block, waitsBecause?.en, problem?.en, offersReset && "reset", footer, end];
  expect(parts.filter(Boolean).join(" ")).toBe(shown);
});
