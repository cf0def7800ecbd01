// Two instances of the application, each with its own user-data folder.
import { join } from "node:path";
import type { Locator } from "playwright-core";
import { expect, it, onTestFinished } from "vitest";
import { startRelay } from "../services/relay/stand-in";
import type { LocalDevCompanionStatus } from "../src/companion-link/link-status";
import { temporaryFolder } from "../src/shell/main/store/store.fixture";
import { RETURNING_USER } from "./desktop";
import { openDesktop } from "./desktop.fixture";
import { openPanel } from "./panel-probes";
import { filmPet, petCanvas } from "./pet-probes";

/** Whether a speech bubble scrolls to its last line before it goes. */
const isReadToItsEnd = (words: Locator) =>
  words.evaluate(async (element) => {
    // A bubble without overflow has scrollTop 0 and would pass the second condition at once, so it
    // must have moved too. The pixel of tolerance is for fractional positions: with 60 of 100
    // pixels in view, 39.5 + 60 reaches 99.
    const isAtEnd = () => element.scrollTop > 0 && element.scrollTop + element.clientHeight >= element.scrollHeight - 1;
    // Looks once per frame and stops at the last line or when the bubble leaves the page. A
    // removed element has scrollTop 0, so the final check then gives false.
    for (const turn = window.countTurns(5000, "the words’ last line"); element.isConnected && !isAtEnd(); turn())
      await new Promise(requestAnimationFrame);
    return isAtEnd();
  });

/**
 * The panel is opened first because the calls go through its window's bridge.
 */
async function desktopWithPanel(env: NodeJS.ProcessEnv = {}) {
  const desktop = await openDesktop({ files: RETURNING_USER, random: 0.9, env });
  await openPanel(desktop);
  const call = <Answer>(method: string, ...values: unknown[]) =>
    desktop.callBridge<Answer>("control-panel", method, ...values);
  // Polls until the status contains the given fields; the others may hold anything.
  const linkShows = (status: Partial<LocalDevCompanionStatus>) =>
    expect.poll(() => call("getLocalDevCompanionStatus")).toMatchObject(status);
  const send = (intent: object) => call("sendLocalDevCompanionIntent", intent);
  return { desktop, call, linkShows, send };
}

/**
 * B opens the session and A joins with its code, so in the tests A is the side that joined. Both
 * get the same environment, and it returns once B reports the connection.
 */
async function linkedDesktops(env?: NodeJS.ProcessEnv) {
  const [a, b] = await Promise.all([desktopWithPanel(env), desktopWithPanel(env)]);
  const { sessionCode } = await b.call<LocalDevCompanionStatus>("startLocalDevCompanionReceiver");
  await a.call("joinLocalDevCompanionSession", sessionCode);
  await b.linkShows({ phase: "connected" });
  return { a, b };
}

it("links by a pasted code, plays and says what the friend sends, and ends link and request with the lock", async () => {
  // The relay's address is refused, yet the two still link, as the code is for a session on this
  // computer.
  const { a, b } = await linkedDesktops({ HOBNEST_COMPANION_SERVER_URL: "ws://relay.example" });
  await expect.poll(() => b.desktop.output).toContain("The relay's address is refused");
  await petCanvas(b.desktop, { "assets-ready": "true" }).waitFor();
  // Filming starts before the gift is sent, so that a short animation cannot be over before
  // anybody looks.
  const film = await filmPet(b.desktop);
  expect(await a.send({ type: "action", actionId: "roseGift" })).toMatchObject({ status: "accepted" });
  await expect.poll(async () => (await film()).some(({ state }) => state === "remoteRoseGift")).toBe(true);
  // The awaited words are in the last of five lines, so the bubble has to scroll to show them.
  const verse = "One,\ntwo,\nthree,\nfour,\nthank you!";
  const words = a.desktop.window("pet").getByText("thank you!");
  // The wait starts together with the sending, since the bubble goes away by itself.
  await Promise.all([words.waitFor(), b.send({ type: "speech", text: verse })]);
  expect(await isReadToItsEnd(words)).toBe(true);

  await a.call("requestLocalLiveShare");
  // The request is left unanswered, so that the lock has both a link and an open request to end.
  await expect.poll(() => b.call("getLocalLiveShareStatus")).toMatchObject({ phase: "awaiting-consent" });
  await b.desktop.page.evaluate(() => window.desktop.power("lock-screen"));
  await b.linkShows({ phase: "idle", sessionCode: null });
  // Only B's screen is locked. B goes back to idle without a code, while A is told that the
  // session was disconnected.
  await a.linkShows({ phase: "error", error: "本机测试会话已断开" });
  for (const side of [a, b]) expect(await side.call("getLocalLiveShareStatus")).toMatchObject({ phase: "ended" });
});

it("pairs over a relay, and finds together again after the relay's death", async () => {
  // The pairings lie in a file outside the relay, so the second relay can know what the first one
  // stored.
  const pairingsFile = join(temporaryFolder(), "pairings.json");
  let relay = await startRelay({ pairingsFile });
  // The arrow function reads the variable at the end of the test, so it closes the relay that is
  // then current and not the first one.
  onTestFinished(() => relay.close());
  const { a, b } = await linkedDesktops(relay.env);

  await relay.close();
  await Promise.all([a, b].map((side) => side.linkShows({ phase: "error" })));
  // The applications were started with the first relay's address, so its successor has to listen
  // on the same port. Nothing is asked of A or B here: they reconnect by themselves.
  relay = await startRelay({ port: relay.port, pairingsFile });
  await Promise.all([a, b].map((side) => side.linkShows({ phase: "connected", transport: "remote" })));
  expect(await a.send({ type: "expression", expressionId: "blush" })).toMatchObject({ status: "accepted" });
});
