/*
 * Turns the lobby's view into one card with a status line, a choice of friend, one button and a
 * note. The card keeps no state of its own: clicks go to the lobby, and what comes of them returns
 * as a new view. Which button appears depends on the view: checking again after a failed load,
 * inviting when signed in, signing in otherwise.
 */
import { useId } from "react";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Card } from "../../../../ui/card";
import type { FriendLobby, FriendLobbyView } from "../friend-lobby";
import { lobbyTexts, type RoomKindWords } from "../lobby-texts";
import styles from "./lobby.module.css";

/**
 * The room's own words are spread last, so they win where both sets have a key.
 */
type Words = Record<keyof typeof lobbyTexts, string> & RoomKindWords;

/**
 * The order matters: while loading, the sign-in fields are not consulted. A sign-in can be
 * connected while isSignedIn is still false, and then has a line of its own.
 */
function statusOf({ load, isSignedIn, signIn, contacts }: FriendLobbyView, words: Words): string {
  if (load === "loading") return words.loadingHub;
  if (isSignedIn) return contacts.length > 0 ? words.status : words.noFriends;
  if (signIn === "needs-approval") return words.authOpened;
  return signIn === "connected" ? words.hubSignedIn : words.connectHub;
}

/**
 * A waiting approval goes first, whatever the load. Someone signed in without friends gets the
 * disabled note, as there is nobody to invite.
 */
function noteOf({ load, isSignedIn, signIn, contacts }: FriendLobbyView, words: Words): string {
  if (!isSignedIn && signIn === "needs-approval") return words.waitingApproval;
  if (load === "ready" && !isSignedIn) return words.securePage;
  return load === "ready" && contacts.length > 0 ? words.note : words.disabledNote;
}

/**
 * While the sign-in is being opened this wins over the label for opening it again.
 */
function signInLabelOf({ busyWith, signIn }: FriendLobbyView, words: Words): string {
  if (busyWith === "signing-in") return words.openingAuth;
  return signIn === "needs-approval" ? words.reopenAuth : words.connectButton;
}

interface FriendCardProps {
  view: FriendLobbyView;
  lobby: FriendLobby | null;
  roomWords: RoomKindWords;
}

/** Signing in, and inviting a friend. */
export function FriendCard({ view, lobby, roomWords }: FriendCardProps) {
  const { locale } = useDesktopI18n();
  const words = { ...useLocalizedMessages(lobbyTexts), ...roomWords };
  const noteId = useId();
  // A failed load hides a failed action, and either one takes the place of the status line.
  const error = view.loadError ?? view.actionError;
  // Holds back the select, the invitation and the sign-in while something is under way. The button
  // for checking again doesn't use it, because it appears only when the load has failed.
  const isFree = view.load === "ready" && !view.busyWith;

  return (
    <Card cloth="plum" className={styles.friend}>
      <h2>{words.room}</h2>
      <p id={noteId} aria-live="polite" className={error ? styles.error : styles.status}>
        {error ? error[locale] : statusOf(view, words)}
      </p>
      <div className={styles.actions}>
        {view.selected && (
          <select
            aria-label={words.inviteFriend}
            value={view.selected.membershipId}
            disabled={!isFree}
            onChange={({ target }) => lobby?.select(target.value)}
          >
            {view.contacts.map(({ membershipId, displayName }) => (
              <option key={membershipId} value={membershipId}>
                {displayName}
              </option>
            ))}
          </select>
        )}
        {view.load === "error" ? (
          <Button size="small" aria-describedby={noteId} onClick={() => void lobby?.retry()}>
            {words.recheck}
          </Button>
        ) : view.isSignedIn ? (
          <Button
            size="small"
            aria-describedby={noteId}
            disabled={!isFree || !view.selected}
            data-testid="game-mode-lobby-invite-friend"
            onClick={() => void lobby?.invite()}
          >
            {view.busyWith === "inviting" ? words.inviting : words.invite}
          </Button>
        ) : (
          <Button
            size="small"
            aria-describedby={noteId}
            disabled={!isFree}
            data-testid="game-mode-lobby-sign-in"
            onClick={() => void lobby?.signIn()}
          >
            {signInLabelOf(view, words)}
          </Button>
        )}
      </div>
      <p className={styles.note}>{noteOf(view, words)}</p>
    </Card>
  );
}
