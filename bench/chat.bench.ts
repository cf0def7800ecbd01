import { Desktop, RETURNING_USER } from "../e2e/desktop";
import { startHubStandIn } from "../services/hub/stand-in";
import { type Figure, median } from "./figure";

const MESSAGES = 4000;
/** The stand-in's. */
const PAGE_SIZE = 50;
const COMPARED_PAGES = 9;

/** Runs in the friends page. Returns how long it took until the next page of the chat was drawn. */
async function pageBack(): Promise<number> {
  const earlier = "[role=log] button:not(:disabled)";
  while (!document.querySelector(earlier)) await new Promise(requestAnimationFrame);
  const [start, messages] = [performance.now(), document.querySelector("[role=log] ol")!];
  const shown = messages.childElementCount;
  document.querySelector<HTMLButtonElement>(earlier)!.click();
  while (messages.childElementCount === shown) await new Promise(requestAnimationFrame);
  return performance.now() - start;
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
    const taken: number[] = [];
    for (let shown = PAGE_SIZE; shown < MESSAGES; shown += PAGE_SIZE) taken.push(await page.evaluate(pageBack));
    const [first, last] = [taken.slice(0, COMPARED_PAGES), taken.slice(-COMPARED_PAGES)].map(median);
    const name = "Paging back to the start of 4,000 messages, against the first pages";
    return [{ name, value: last! / first!, unit: "times", goal: 2 }];
  } finally {
    await desktop.close();
    await hub.close();
  }
}
