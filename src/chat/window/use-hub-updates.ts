/*
 * Ties the refreshing of accounts and chats to the life of the component that shows them. Each
 * hook starts its work on mount and undoes it on unmount, or when it is handed another account or
 * chat.
 */
import { useEffect } from "react";
import { hubChannels } from "../../hub/channels";
import type { HubSessionEvent } from "../../hub/records/sessions";
import { pollHub } from "../../hub/window/hub-polling";
import { bridgeFor } from "../../shell/window/bridge-access";
import type { HubAccount } from "../hub-account";

const THREAD_POLL_MS = 8000;
const CONTACTS_POLL_MS = 30_000;

/** Loads the account, and again whenever the device is signed in. */
export function useAccountLoading(account: HubAccount): void {
  useEffect(() => {
    void account.load();
    // What the subscription returns becomes the effect's cleanup.
    return bridgeFor(hubChannels).onHubCompanionAuthorizationStatus((status) => void account.followSignIn(status));
  }, [account]);
}

export function useThreadPolling(chat: { poll(): Promise<void> }): void {
  useEffect(() => {
    // Aborted in the cleanup, so the polling for one chat is told to end before that for the next
    // begins.
    const shown = new AbortController();
    const ask = () => void chat.poll();
    // A running game makes one every other second.
    const onEvent = ({ type }: HubSessionEvent) => type.startsWith("game.") || ask();
    pollHub({ everyMs: THREAD_POLL_MS, ask, onEvent }, shown.signal);
    return () => shown.abort();
  }, [chat]);
}

export function useContactPolling(account: HubAccount): void {
  useEffect(() => {
    const shown = new AbortController();
    // Contacts pass no `onEvent`, so session events are not handled here as they are for a thread.
    const ask = () => void account.refresh();
    pollHub({ everyMs: CONTACTS_POLL_MS, ask }, shown.signal);
    return () => shown.abort();
  }, [account]);
}
