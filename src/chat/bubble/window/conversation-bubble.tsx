/*
 * Shows the whole bubble: tabs for the kind of partner, a picker for friends, and below them the
 * chat or the reason why there is none. A single BubbleModel holds the choice; the controls only
 * call choose, and the new state comes back through useStore. The model turns to a partner only
 * once its account is ready, so the account's phase steers the display as much as the model's own
 * state does.
 */
import { useState } from "react";
import { presenceChannels } from "../../../companions/channels";
import { THE_ECHOMATE } from "../../../companions/files/portrait-source";
import { hubChannels } from "../../../hub/channels";
import { CompanionPatch } from "../../../pet-window/portrait/window/desktop-companion";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { Tabs } from "../../../ui/tabs";
import { chatChannels } from "../../channels";
import type { ChatRoute } from "../../chat-route";
import { chatTexts } from "../../chat-texts";
import { keptField } from "../../window/kept-draft";
import { Sign } from "../../window/sign";
import { SpeechCard } from "../../window/speech-card";
import { useAccountLoading, useThreadPolling } from "../../window/use-hub-updates";
import { BubbleModel } from "../bubble-model";
import { bubbleTexts } from "../bubble-texts";
import { BubbleChat } from "./bubble-chat";
import { BubbleStandby } from "./bubble-standby";

/** The small chat beside the pet. */
export function CompanionConversationBubble({ route }: { route: ChatRoute }) {
  const words = useLocalizedMessages(bubbleTexts);
  const common = useLocalizedMessages(chatTexts);
  // The initializer runs when the component mounts, so later renders keep the same model with its
  // chats. A changed route prop does not reach it.
  const [model] = useState(() => {
    // Handed over as a bare function and later called without the bridge as its receiver, so it
    // must not depend on `this`.
    const speak = bridgeFor(presenceChannels).showCompanionReplyBubble;
    return new BubbleModel(route, { hub: bridgeFor(hubChannels), now: Date.now, keptField, speak });
  });
  const { mode, friendId, chat } = useStore(model);
  const { phase, contacts } = useStore(model.account);
  useAccountLoading(model.account);
  useThreadPolling(model);

  const isAi = mode === "ai";
  // The model keeps its last chat when the account leaves the ready phase, since it then returns
  // before choosing anew. A chat in the state is therefore not enough to show it.
  const isReady = phase === "ready";
  // The model keeps friendId while the Echomate's tab is open, so that going back finds the same
  // friend. The mode has to be asked first, or that friend would be taken for the partner here.
  const friend = isAi ? undefined : contacts.find(({ membershipId }) => membershipId === friendId);

  // The bubble floats above every window, so it makes way.
  const openFriends = () => {
    // With the Echomate, or with no friend chosen, null is passed. The friends window is asked for
    // before this one is told to close.
    const windows = bridgeFor(chatChannels);
    windows.openFriendsWindow(friend?.membershipId ?? null);
    windows.closeConversationWindow();
  };

  // The empty option stands for no friend and becomes null on its way to the model. The key on
  // BubbleChat gives each partner a fresh component instead of one reused from the last. Local use
  // is read from the route, because the model turns any mode other than friend into ai and so no
  // longer knows of local-pet.
  return (
    <SpeechCard
      cloth={isAi ? "scarf" : "plum"}
      petSide={route.petSide}
      mark={
        isAi ? (
          <CompanionPatch size={42} isRound petId={THE_ECHOMATE}>
            <Sign name="sparkle" />
          </CompanionPatch>
        ) : (
          <Sign name="heart" />
        )
      }
      heading={
        <>
          <h1>{isAi ? words.aiTitle : words.friendTitle}</h1>
          <p>{isAi ? words.aiBoundary : words.friendBoundary}</p>
        </>
      }
      control={
        <Button tone="quiet" aria-label={words.openFriends} title={words.openFriends} onClick={openFriends}>
          <Sign name="friends" />
        </Button>
      }
    >
      <Tabs
        label={words.modes}
        options={[
          { value: "ai", label: words.aiTab },
          { value: "friend", label: words.friendTab },
        ]}
        value={mode}
        onChange={(chosen) => model.choose({ mode: chosen })}
      />
      {!isAi && isReady && contacts.length > 0 && (
        <select
          aria-label={words.chooseFriend}
          value={friendId ?? ""}
          onChange={({ target }) => model.choose({ friendId: target.value || null })}
        >
          <option value="">{words.chooseFriendPlaceholder}</option>
          {contacts.map(({ membershipId, displayName, presence }) => (
            <option key={membershipId} value={membershipId}>
              {displayName} · {presence.online ? common.online : common.offline}
            </option>
          ))}
        </select>
      )}
      {isReady && chat ? (
        <BubbleChat
          key={chat.partner.targetMembershipId}
          chat={chat}
          friend={friend}
          onSend={() => void model.send()}
        />
      ) : (
        <BubbleStandby account={model.account} isAi={isAi} isLocalUse={route.mode === "local-pet"} />
      )}
    </SpeechCard>
  );
}
