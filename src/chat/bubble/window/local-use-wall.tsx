/*
 * Shows what stands in place of a chat while no account is there, with one or two ways on. The
 * pets pushed from the profile bridge decide which wall it is: an AI chat with a single unarchived
 * pet offers to make a companion with a notebook, and sign-in steps back to second place.
 * Otherwise sign-in is the primary button. Making the companion keeps its own busy flag and
 * refusal here, while the sign-in state and its message come in as props.
 */
import { useState } from "react";
import { profileChannels } from "../../../companions/channels";
import { isArchived } from "../../../companions/profiles/pet-profile";
import { profileRefusals } from "../../../companions/profiles/profile-texts";
import { DesktopCompanion } from "../../../pet-window/portrait/window/desktop-companion";
import { failureText } from "../../../shell/failure";
import type { LocaleRow } from "../../../shell/texts";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { usePushedValue } from "../../../shell/window/use-pushed-value";
import { Button } from "../../../ui/button";
import { Notices } from "../../../ui/notice";
import { accountTexts } from "../../account-texts";
import { chatChannels } from "../../channels";
import type { HubAccount } from "../../hub-account";
import { Aside } from "../../window/aside";
import { bubbleTexts } from "../bubble-texts";

interface LocalUseWallProps {
  account: HubAccount;
  isAi: boolean;
  isStartingSignIn: boolean;
  message: LocaleRow | null | undefined;
}

/** Whoever came without an account was promised a notebook. The Echomate has none, so its owner is offered one who has. */
export function LocalUseWall({ account, isAi, isStartingSignIn, message }: LocalUseWallProps) {
  const words = useLocalizedMessages(bubbleTexts);
  const { locale } = useDesktopI18n();
  const { getPetProfiles, onPetProfilesChanged } = bridgeFor(profileChannels);
  const profiles = usePushedValue(getPetProfiles, onPetProfilesChanged, null);
  const [isMaking, setIsMaking] = useState(false);
  const [refusal, setRefusal] = useState<LocaleRow | null>(null);
  // Until the first profiles arrive the count is undefined, so the wall starts with the sign-in
  // text. One unarchived pet beside two archived ones counts as 1 and brings the offer; two
  // unarchived ones do not.
  const lacksNotebook = isAi && profiles?.pets.filter((pet) => !isArchived(pet)).length === 1;

  async function makeSecond() {
    setIsMaking(true);
    // A refusal hides the `message` prop below, so a new try has to clear it first.
    setRefusal(null);
    try {
      await bridgeFor(chatChannels).makeNotebookCompanion();
    } catch (failure) {
      setRefusal(failureText(failure, profileRefusals, bubbleTexts.makingFailed));
    } finally {
      setIsMaking(false);
    }
  }

  return (
    <Aside picture={<DesktopCompanion size={96} />} text={lacksNotebook ? words.onlyEchomate : words.firstLogin}>
      {lacksNotebook && (
        <Button tone="primary" disabled={isMaking} onClick={() => void makeSecond()}>
          {words.makeSecond}
        </Button>
      )}
      <Button
        tone={lacksNotebook ? undefined : "primary"}
        disabled={isStartingSignIn}
        onClick={() => void account.signIn()}
      >
        {accountTexts.registerLogin[locale]}
      </Button>
      <Notices notice={(refusal ?? message)?.[locale]} />
    </Aside>
  );
}
