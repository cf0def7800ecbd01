/*
 * Ties a `HideSeekRoom` to React. The hub's view goes in through `room.read`, the room's changes
 * come back through `onChange` into `view`, and the settlement, the alert and the sound are
 * derived from that. A room belongs to one session id and is closed when the id changes or the
 * component unmounts.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { hubChannels } from "../../../../hub/channels";
import { bridgeFor } from "../../../../shell/window/bridge-access";
import { displayClock } from "../../../../shell/window/display-clock";
import { randomHex, sha256Hex } from "../../../../shell/window/hex-digits";
import type { HubFriendGameProps } from "../../../host/window/screen-loaders";
import { useReducedMotion } from "../../../kit/window/use-reduced-motion";
import { useTabletopAudio } from "../../../kit/window/use-tabletop-audio";
import { protocolSender } from "../../game-inputs";
import { HideSeekRoom, hideRoleOf } from "../hide-seek-room";
import { CLAW_HIDE } from "../messages";
import { awaitsFriend, EMPTY_ROOM, roomAlert, roomHold } from "../room-view";
import { buildHideSettlement } from "../verdicts";
import { loadHideSecret, saveHideSecret } from "./secret-storage";

/** The hub is read as often as the seeker reports. */
const POLL_EVERY_MS = 2000;

/** Runs the room on the hub session's events. */
export function useHideSeek({ sessionId, hub: { view: hub, refresh, readEvery }, onAwaitFriend }: HubFriendGameProps) {
  // What `readEvery` returns becomes the effect's cleanup, so it is run on unmounting and before a
  // new `readEvery` is called.
  useEffect(() => readEvery(POLL_EVERY_MS), [readEvery]);
  const audio = useTabletopAudio(useReducedMotion());
  const [view, setView] = useState(EMPTY_ROOM);
  const [room, setRoom] = useState<HideSeekRoom | null>(null);
  const role = hideRoleOf(hub);

  // The room is opened in an effect so that each one is paired with a close. `room` is therefore
  // still null in the first render.
  useEffect(() => {
    const opened = new HideSeekRoom({
      sessionId,
      clock: displayClock,
      send: protocolSender(bridgeFor(hubChannels), sessionId, CLAW_HIDE),
      sha256Hex,
      randomHex,
      loadSecret: (roundId) => loadHideSecret(sessionId, roundId),
      saveSecret: (roundId, secret) => saveHideSecret(sessionId, roundId, secret),
      onChange: setView,
    });
    setRoom(opened);
    return () => opened.close();
  }, [sessionId]);

  const { round, result } = view;
  // After every load, so that an answer that couldn't be sent is tried again, and on from a result once it is shown.
  useEffect(() => void room?.read(hub), [room, hub, result]);

  const isFriendAwaited = awaitsFriend(role, view);
  useEffect(() => onAwaitFriend(isFriendAwaited), [onAwaitFriend, isFriendAwaited]);

  const settlement = round && result && buildHideSettlement(round, result, role);
  // A past result gives no outcome and so no sound, but its settlement is still returned.
  const outcome = view.isPast ? undefined : settlement?.outcomeForLocalPlayer;
  // As an effect event, this sees the latest `audio` without making it a dependency, so a changed
  // `audio` doesn't play the sound a second time.
  const sound = useEffectEvent(() => audio.play(outcome === "win" ? "match-win" : "match-loss"));
  useEffect(() => {
    if (outcome) sound();
  }, [outcome]);

  const retry = () => {
    room?.retry();
    void refresh();
  };
  return {
    room: hub.session && room,
    view,
    role,
    settlement,
    audio,
    retry,
    alert: roomAlert(hub, view),
    isHeld: roomHold(hub, view) !== null,
    isAwaited: hub.session?.state === "pending",
    hubError: hub.error,
  };
}
