import { THE_ECHOMATE } from "../../../companions/files/portrait-source";
import type { HubCompanionProfile, HubContact } from "../../../hub/records/people";
import { CompanionPatch } from "../../../pet-window/portrait/window/desktop-companion";
import { Avatar } from "../../window/avatar";
import type { FriendsModel } from "../friends-model";

export interface EntryProps {
  model: FriendsModel;
  profile: HubCompanionProfile;
  /** None for the user's own Echomate. */
  friend: HubContact | undefined;
}

/** Shows a friend's badge, or the user's own Echomate as it looks. An Echomate without a character has the user's badge. */
export function EntryPicture({ friend, profile, size }: Omit<EntryProps, "model"> & { size: number }) {
  if (friend) return <Avatar person={friend} size={size} />;
  return (
    <CompanionPatch isRound size={size} petId={THE_ECHOMATE}>
      <Avatar person={profile} size={size} />
    </CompanionPatch>
  );
}
