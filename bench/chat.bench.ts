import { Desktop, RETURNING_USER } from "../e2e/desktop";
import { startHubStandIn } from "../services/hub/stand-in";
import { type Figure, median } from "./figure";
import { startProcessorClock } from "./processor-clock";

const MESSAGES = 4000;
/** The stand-in's. */
const PAGE_SIZE = 50;
const COMPARED_PAGES = 9;

/** Runs in the friends page. Settles when the next page of the chat has been drawn. */
async function pageBack(): Promise<void> {
  const messages = document.querySelector("[role=log] ol")!;
  // Looking for the change in every frame would itself take processor time.
  const change = new Promise<void>((resolve) => {
    const observer = new MutationObserver(() => resolve(observer.disconnect()));
    observer.observe(messages, { childList: true });
  });
  document.querySelector<HTMLButtonElement>("[role=log] button")!.click();
  await change;
  // The first callback runs before its frame is painted, so only the second one shows that the new
  // messages have been through a paint.
  for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
}

export async function measure(): Promise<Figure[]> {
  const hub = await startHubStandIn();
  const { mika, noor } = hub.accounts;
  const chat = hub.conversations.open(mika, noor);
  for (let number = 1; number <= MESSAGES; number++) chat.send(noor, `Line ${number}.`);
  const desktop = await Desktop.prepare({ files: RETURNING_USER, env: hub.env });
  try {
    await desktop.start();
    await desktop.callBridge("pet", "startHubCompanionAuthorization");
    hub.devices.decide([...hub.devices.authorizations.keys()].at(-1)!, mika);
    await desktop.windowElement("hub").waitFor({ state: "detached" });
    await desktop.callBridge("pet", "openConversationWindow");
    await desktop.callBridge("conversation", "openFriendsWindow", noor.membershipId);
    await desktop.window("friends").getByText(`Line ${MESSAGES}.`).waitFor();
    const page = await desktop.frame("friends");
    // The companion is drawn by the same thread, and rests while nobody can see it.
    await desktop.page.evaluate('desktop.power("lock-screen")');
    const processorMs = await startProcessorClock(desktop.page);
    const taken: number[] = [];
    // The newest 50 messages are there from the start, so `shown` goes from 50 to 3950 and the
    // loop turns 79 pages.
    for (let shown = PAGE_SIZE; shown < MESSAGES; shown += PAGE_SIZE) {
      // Waiting for an enabled button before the clock is read keeps the rest of the previous
      // page's work out of this reading.
      await desktop.window("friends").locator("[role=log] button:enabled").waitFor();
      const before = await processorMs();
      await page.evaluate(pageBack);
      taken.push((await processorMs()) - before);
    }
    // Of the 79 readings, the first nine and the last nine are compared, each by the fifth in
    // order of size, so a few stray readings on either side don't move the ratio.
    const [first, last] = [taken.slice(0, COMPARED_PAGES), taken.slice(-COMPARED_PAGES)].map(median);
    const name = "Paging back to the start of 4,000 messages, against the first pages";
    return [{ name, value: last! / first!, unit: "times", goal: 2 }];
  } finally {
    await desktop.close();
    await hub.close();
  }
}
