import { expect, it } from "vitest";
import { COMPANION_ACTIONS, COMPANION_EXPRESSIONS } from "../../companion-commands";
import { linkErrorTexts } from "../../link-error-texts";
import { IDLE_LINK_STATUS, type LocalDevCompanionStatus } from "../../link-status";
import { COMPANION_ACTION_INTENTS, COMPANION_EXPRESSION_INTENTS } from "./intent-catalog";
import { linkView } from "./link-view";

const RELAY = { transport: "remote" } as const;
const PAIRED = { ...RELAY, peerDeviceId: "peer" };
const CONNECTED = { phase: "connected", peerConnected: true, sessionId: "session" } as const;

it.each<[Partial<LocalDevCompanionStatus>, string]>([
  [{}, "statusNoLocalSession setup footerLocalIdle"],
  [{ phase: "connecting", role: "controller" }, "statusConnectingReceiver footerLocalIdle endTest"],
  [{ ...CONNECTED, role: "receiver", sessionCode: "c" }, "statusConnectedReceiver code footerReceiver endTest"],
  [{ ...PAIRED, ...CONNECTED, role: "controller" }, "statusConnectedController footerRemoteController endWithB"],
  [PAIRED, "statusPairedOffline paired footerRemoteIdle"],
  [
    { ...PAIRED, phase: "hosting", role: "receiver", error: "gone" },
    "statusWaitingPaired paired footerRemoteIdle disconnect",
  ],
  [
    { ...RELAY, phase: "error", role: "receiver", sessionCode: "c", error: "gone" },
    "statusUnavailable code sessionError footerRemoteIdle disconnect",
  ],
  [
    { ...RELAY, phase: "error", error: linkErrorTexts.identityUnreadable.fr },
    "statusUnavailable setup identityFileError reset footerRemoteIdle disconnect",
  ],
])("shows %j", (status, shown) => {
  const { statusText, block, problem, offersReset, footer, end } = linkView({ ...IDLE_LINK_STATUS, ...status }, false);
  expect([statusText, block, problem, offersReset && "reset", footer, end].filter(Boolean).join(" ")).toBe(shown);
});

it("offers every action and expression that the link carries", () => {
  const offered = [...COMPANION_ACTION_INTENTS, ...COMPANION_EXPRESSION_INTENTS].map(({ id }) => id);
  expect(offered.sort()).toEqual(Object.keys({ ...COMPANION_ACTIONS, ...COMPANION_EXPRESSIONS }).sort());
});
