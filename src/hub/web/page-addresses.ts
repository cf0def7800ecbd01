// The hub's own web pages.
import { replaceControlCharacters } from "../../shell/plain-text";
import type { HubChatTarget } from "../requests";

const FRIEND_QUERY_MAX_LENGTH = 160;

export const APPROVAL_PAGE_PATH = "/companion/connect";

/** The sign-in page, which leads on to `nextPath`; at once for somebody who is signed in already. */
export function hubLoginUrl(webOrigin: string, nextPath = "/chat"): string {
  const url = new URL("/companion/login", webOrigin);
  url.searchParams.set("next", nextPath);
  return url.href;
}

/** The hub has an address for a conversation, but none for a friend. */
export function chatPath(target: HubChatTarget): string {
  const conversationId = "conversationId" in target ? target.conversationId : null;
  return conversationId ? `/chat?open=${encodeURIComponent(conversationId)}` : "/chat";
}

export function normalizeFriendQuery(value: unknown): string | null {
  if (typeof value !== "string") return null;
  // Half of a surrogate pair, which a field's length limit can leave behind, has no percent-encoding.
  const query = replaceControlCharacters(value, "")
    .replace(/\p{Surrogate}/gu, "")
    .trim();
  return query && query.length <= FRIEND_QUERY_MAX_LENGTH ? query : null;
}

export function contactsPath(searchText?: unknown): string {
  const query = normalizeFriendQuery(searchText);
  return query ? `/contacts?add=1&q=${encodeURIComponent(query)}` : "/contacts";
}

export const inviteLinkUrl = (webOrigin: string) => new URL("/api/companion/download", webOrigin).href;
