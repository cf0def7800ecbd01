import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { HUB_COMPANION_CHANNELS } from "../../../hub/channels";
import type { HubGameAuthority } from "../../../hub/records/sessions";
import type { BridgeOf } from "../../../shell/channel-table";
import { hashText } from "../../kit/text-hash";

/** The page's bridge to the hub, or the methods of it that somebody needs. */
export type HubBridge<Method extends keyof typeof HUB_COMPANION_CHANNELS> = Pick<
  BridgeOf<typeof HUB_COMPANION_CHANNELS>,
  Method
>;

export interface HubFriend {
  membershipId: string;
  displayName: string;
}

/** An invitation that was sent or accepted. */
export interface HubFriendMatch {
  /** The hub's session, not the game board's. */
  sessionId: string;
  gameType: DesktopGameId;
  authority: HubGameAuthority;
  contact: HubFriend;
  /** False while the invitation waits for the friend's answer. */
  isAccepted: boolean;
  /** When the invitation was sent. */
  createdAt: string;
}

const OWN_PROTOCOL_GAMES = ["gomoku", "claw", "fishing"] as const;

/** The games in which two friends meet on one board. All others are relayed: each friend plays a copy. */
export type OwnProtocolGameId = (typeof OWN_PROTOCOL_GAMES)[number];

export const hasOwnProtocol = (gameType: DesktopGameId): gameType is OwnProtocolGameId =>
  OWN_PROTOCOL_GAMES.some((id) => id === gameType);

/** Whether a match is played as two copies. A hub that doesn't run gomoku itself relays it like any other game. */
export function isRelayed({ gameType, authority }: Pick<HubFriendMatch, "gameType" | "authority">): boolean {
  return authority === "session_relay" && (gameType === "gomoku" || !hasOwnProtocol(gameType));
}

/** Each plays a copy, or the hub runs the rules, or the two computers play one match together. */
export type HubRoomKind = "shared-challenge" | "authoritative-match" | "peer-duel";

export function hubRoomKind(gameType: DesktopGameId): HubRoomKind {
  if (gameType === "gomoku") return "authoritative-match";
  return gameType === "fishing" ? "peer-duel" : "shared-challenge";
}

export const hubGameInviteId = (sessionId: string) => `hubgame-${sessionId}`;

/** Both friends compute it, so their copies begin alike. */
export const seedFromSessionId = (sessionId: string) => hashText(sessionId) || 1;
