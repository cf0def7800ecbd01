import { openHub } from "../../services/hub/stand-in.fixture";
import { hubPageOf } from "../hub/main/hub-page.fixture";
import type { KeptDraft } from "./draft";

/** A stand-in hub, and what a chat model needs to talk to it as Mika. */
export async function chatAtHub() {
  const drafts = new Map<string, string>();
  const followers = new Set<{ chat: string; show(draft: string): void }>();
  const keptDraft = (chat: string): KeptDraft => {
    const follower = { chat, show: (_draft: string) => {} };
    return {
      load: () => drafts.get(chat) ?? "",
      keep(draft) {
        drafts.set(chat, draft);
        for (const other of followers) if (other !== follower && other.chat === chat) other.show(draft);
      },
      follow(show) {
        // Fills in the very object that `keep` compares with, so a writer never hears its own
        // change.
        followers.add(Object.assign(follower, { show }));
        return () => followers.delete(follower);
      },
    };
  };
  const hub = await openHub();
  const { bridge, openHubChat } = await hubPageOf("mika", hub);
  const keptField = (chat: string) => ({ draft: keptDraft(chat), leaving: keptDraft(`${chat}, leaving`) });
  return { hub, ...hub.accounts, openHubChat, options: { hub: bridge, now: Date.now, keptField } };
}
