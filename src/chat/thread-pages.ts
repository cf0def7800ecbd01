import type { HubConversationThread, HubMessage } from "../hub/records/conversations";

/** One message for each id, the incoming one winning, oldest first. */
export function mergeThreadMessages(existing: readonly HubMessage[], incoming: readonly HubMessage[]): HubMessage[] {
  const byId = new Map([...existing, ...incoming].map((message) => [message.id, message]));
  const times = new Map([...byId.values()].map((message) => [message, Date.parse(message.createdAt) || 0]));
  return [...times.keys()].sort((a, b) => times.get(a)! - times.get(b)! || a.id.localeCompare(b.id));
}

/**
 * Paging back goes on where it was. Only when more was written meanwhile than a page holds does it start again from
 * this page, or the messages in between could never be reached.
 */
export function withNewestPage(
  shown: HubConversationThread | null,
  page: HubConversationThread,
): HubConversationThread {
  if (!shown) return page;
  if (shown.id !== page.id) return shown;
  const messages = mergeThreadMessages(shown.messages, page.messages);
  const overlaps = messages.length < shown.messages.length + page.messages.length;
  return { ...page, messages, nextBefore: overlaps ? shown.nextBefore : page.nextBefore };
}

export function withOlderPage(shown: HubConversationThread, page: HubConversationThread): HubConversationThread {
  return shown.id === page.id ? { ...page, messages: mergeThreadMessages(page.messages, shown.messages) } : shown;
}
