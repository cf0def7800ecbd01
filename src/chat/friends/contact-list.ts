/*
 * Sorts a friend's presence into three tones and narrows the contact list to a search text.
 */
import type { HubContact, HubPresence } from "../../hub/records/people";

export type PresenceTone = "online" | "away" | "offline";

export function presenceTone({ online, available }: HubPresence): PresenceTone {
  if (!online) return "offline";
  return available ? "online" : "away";
}

export function matchingContacts(contacts: readonly HubContact[], search: string, locale: string): HubContact[] {
  // An empty or blank search becomes "", which every text includes, so the whole list stays.
  const wanted = search.trim().toLocaleLowerCase(locale);
  return contacts.filter(({ displayName, relationship, status }) =>
    [displayName, relationship, status].filter(Boolean).join(" ").toLocaleLowerCase(locale).includes(wanted),
  );
}
