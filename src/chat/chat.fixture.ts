import { openHub } from "../../services/hub/stand-in.fixture";
import { hubPageOf } from "../hub/main/hub-page.fixture";
import type { KeptDraft } from "./draft";

/** A stand-in hub, and what a chat model needs to talk to it as Mika. */
export async function chatAtHub() {
  const drafts = new Map<string, string>();
  const followers = new Set<(chat: string, draft: string) => void>();
  const keptDraft = (chat: string): KeptDraft => ({
    load: () => drafts.get(chat) ?? "",
    keep(draft) {
      drafts.set(chat, draft);
      for (const tell of followers) tell(chat, draft);
    },
    follow(show) {
      const follower = (changed: string, draft: string) => changed === chat && show(draft);
      followers.add(follower);
      return () => followers.delete(follower);
    },
  });
  const hub = await openHub();
  const { bridge, openHubChat } = await hubPageOf("mika", hub);
  return { hub, ...hub.accounts, openHubChat, options: { hub: bridge, now: Date.now, keptDraft } };
}
