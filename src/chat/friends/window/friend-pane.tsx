/*
 * Draws the list of conversations: first a fixed entry for the user's own Echomate, then a search
 * field, then one entry for each friend that matches the search. A click hands the entry's
 * membership id to the model, and the entries read the selection back from the model's store, so
 * the pane keeps no state of its own but the search text. The caller supplies the contacts and the
 * line at the foot.
 */
import { type ReactNode, useState } from "react";
import type { HubCompanionProfile, HubContact } from "../../../hub/records/people";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { Badge, Card } from "../../../ui/card";
import { TextField } from "../../../ui/text-field";
import { chatTexts } from "../../chat-texts";
import { matchingContacts, type PresenceTone, presenceTone } from "../contact-list";
import type { FriendsModel } from "../friends-model";
import { friendsTexts } from "../friends-texts";
import { EntryPicture, type EntryProps } from "./entry-picture";
import styles from "./friend-pane.module.css";

interface ListEntryProps extends EntryProps {
  name: string;
  about: string;
  tone: PresenceTone;
  /**
   * Already localized, unlike `tone`, which goes into the markup as `data-tone`.
   */
  presence: string;
}

function ListEntry({ model, profile, friend, name, about, tone, presence }: ListEntryProps) {
  // The Echomate's entry comes without a friend, so the profile's own membership id stands for it
  // in the selection.
  const { membershipId } = friend ?? profile;
  const isSelected = useStore(model).selection === membershipId;
  return (
    <button type="button" className={styles.entry} aria-pressed={isSelected} onClick={() => model.select(membershipId)}>
      <EntryPicture friend={friend} profile={profile} size={44} />
      <b>{name}</b>
      <span className={styles.presence} data-tone={tone}>
        {presence}
      </span>
      <span className={styles.about}>{about}</span>
    </button>
  );
}

interface FriendPaneProps {
  model: FriendsModel;
  profile: HubCompanionProfile;
  contacts: readonly HubContact[];
  /** The line at the foot. */
  children: ReactNode;
}

export function FriendPane({ model, profile, contacts, children }: FriendPaneProps) {
  const words = useLocalizedMessages(friendsTexts);
  const common = useLocalizedMessages(chatTexts);
  const { locale } = useDesktopI18n();
  const [search, setSearch] = useState("");
  // Worked out anew at each render, so contacts that are refreshed during a search show up at once
  // and the search text stays.
  const matches = matchingContacts(contacts, search, locale);
  // Tells an empty list from a search without hits: 3 contacts and no match give `noMatch`, 0
  // contacts give `noFriends`.
  const hasFriends = contacts.length > 0;

  // The badge counts the Echomate's entry too, so 3 friends give 4. It goes by the contacts and
  // not by the matches, so a search does not change it.
  return (
    <Card cloth="honey" className={styles.pane} aria-label={words.contactsLabel}>
      <h2>
        {words.conversations} <Badge cloth="cream">{contacts.length + 1}</Badge>
      </h2>
      <ListEntry
        model={model}
        profile={profile}
        friend={undefined}
        name={words.myEchomate}
        about={words.echomateSubtitle}
        tone="online"
        presence={words.alwaysAvailable}
      />
      <TextField
        hideLabel
        label={words.searchFriends}
        placeholder={words.searchFriends}
        value={search}
        onChange={setSearch}
      />
      <div className={styles.friends}>
        {matches.map((friend) => {
          // The tone is also the key into the chat texts, so a new `PresenceTone` needs a text of
          // the same name there.
          const tone = presenceTone(friend.presence);
          return (
            <ListEntry
              key={friend.membershipId}
              model={model}
              profile={profile}
              friend={friend}
              name={friend.displayName}
              about={words.oneToOneFriend}
              tone={tone}
              presence={common[tone]}
            />
          );
        })}
        {matches.length === 0 && (
          <p className={styles.nobody}>
            <b>{hasFriends ? words.noMatch : words.noFriends}</b>
            {hasFriends ? words.trySearch : words.addFriends}
          </p>
        )}
      </div>
      <footer>
        <Button size="small" onClick={() => void model.openWeb()}>
          {words.manageHub}
        </Button>
        <p>{children}</p>
      </footer>
    </Card>
  );
}
