/*
 * Shows the lobby before a duel, where the host picks who starts as the fish and both players
 * declare themselves ready. It keeps no state of its own: the choices and the ready state are read
 * from the view, and clicks go to the duel's lobby. The role cards are disabled for the guest and
 * while disconnected, so a guest sees the host's choice without being able to change it.
 */
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { COVE_SIZE } from "../../../fishing/cove-layout";
import { FISHING_COVE } from "../../../fishing/fishing-art";
import styles from "../../../fishing/window/role-choice.module.css";
import { ROLE_DOLLS } from "../../../fishing/window/role-dolls";
import { FittedStage } from "../../../kit/window/fitted-stage";
import { FISHING_DUEL_TEXTS } from "../fishing-duel-texts";
import type { FriendDuel } from "../friend-duel";
import type { FriendDuelView } from "./use-friend-duel";

/** The host's role in the first round, and who then is the fish. The guest reads only what the friend has to do. */
const CHOICES = [
  { role: "fish", fishId: "p1", onHost: "hostFish", onGuest: "peerFish" },
  { role: "rod", fishId: "p2", onHost: "hostRod", onGuest: "peerRod" },
] as const;

interface DuelLobbyStageProps {
  /**
   * May be null while the stage is already on screen. Clicks then do nothing.
   */
  duel: FriendDuel | null;
  view: FriendDuelView | null;
  host: boolean;
  friendName: string;
}

export function DuelLobbyStage({ duel, view, host, friendName }: DuelLobbyStageProps) {
  const words = useLocalizedMessages(FISHING_DUEL_TEXTS);
  // Without a view, the stage counts as disconnected and marks the first card, whose fish is p1.
  // The missing configId also keeps the ready button disabled, and so does localReady once the
  // user has pressed it.
  const { connected = false, startingFishId = "p1", configId, localReady, friendReady } = view ?? {};
  // An unknown friendReady reads as waiting. The line is shown only when connected, after the
  // friend's name.
  const friendLine = friendReady ? words.friendReady : words.friendWaiting;
  return (
    <FittedStage {...COVE_SIZE} className={styles.choice}>
      <img className={styles.cove} src={FISHING_COVE.src} alt="" />
      <header>
        <h2>{words.goal}</h2>
        <p>{words.winRule}</p>
      </header>
      <fieldset disabled={!host || !connected}>
        {CHOICES.map(({ role, fishId, onHost, onGuest }) => (
          <button
            key={role}
            type="button"
            aria-pressed={fishId === startingFishId}
            onClick={() => duel?.lobby.chooseStartingFish(fishId)}
          >
            <img src={ROLE_DOLLS[role]} alt="" />
            <strong>{words[host ? onHost : onGuest]}</strong>
            <b>{words[`${role}Goal`]}</b>
            {host && <small>{words[`${role}Controls`]}</small>}
          </button>
        ))}
      </fieldset>
      <Button
        tone="primary"
        size="large"
        disabled={!connected || !configId || localReady}
        data-testid="fishing-duel-ready"
        onClick={() => duel?.lobby.markReady()}
      >
        {localReady ? words.waitingReady : words.ready}
      </Button>
      <p className={styles.rule} role="status">
        {connected ? `${formatMessage(words.connected, { friend: friendName })} · ${friendLine}` : words.connecting}
      </p>
    </FittedStage>
  );
}
