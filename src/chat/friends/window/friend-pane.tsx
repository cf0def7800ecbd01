import { type ReactNode, useState } from "react";
import type { HubCompanionProfile, HubContact } from "../../../hub/records/people";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { Badge, Card } from "../../../ui/card";
import { TextField } from "../../../ui/text-field";
import { chatTexts } from "../../chat-texts";
import { Avatar, type Person } from "../../window/avatar";
import { matchingContacts, type PresenceTone, presenceTone } from "../contact-list";
import type { FriendsModel } from "../friends-model";
import { friendsTexts } from "../friends-texts";
import styles from "./friend-pane.module.css";

interface EntryProps {
  model: FriendsModel;
  person: Person & { membershipId: string };
  name: string;
  about: string;
  tone: PresenceTone;
  presence: string;
}

function Entry({ model, person, name, about, tone, presence }: EntryProps) {
  const isSelected = useStore(model).selection === person.membershipId;
  return (
    <button
      type="button"
      className={styles.entry}
      aria-pressed={isSelected}
      onClick={() => model.select(person.membershipId)}
    >
      <Avatar person={person} size={44} />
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
  const matches = matchingContacts(contacts, search, locale);
  const hasFriends = contacts.length > 0;

  return (
    <Card cloth="honey" className={styles.pane} aria-label={words.contactsLabel}>
      <h2>
        {words.conversations} <Badge cloth="cream">{contacts.length + 1}</Badge>
      </h2>
      <Entry
        model={model}
        person={profile}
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
          const tone = presenceTone(friend.presence);
          return (
            <Entry
              key={friend.membershipId}
              model={model}
              person={friend}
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
