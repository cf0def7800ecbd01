/*
 * Builds the two seats of a session: who the player is, how the character looks and who controls
 * it. Loose character data is first made into a complete character, then seated with the
 * controller that the given map holds for that player. A change of controllers repeats only the
 * seating.
 */
import { HEX_COLOR_PATTERN } from "../../../shell/color";

export const PLAYER_IDS = ["p1", "p2"] as const;
export type PlayerId = (typeof PLAYER_IDS)[number];

/** On this desktop, by the pet's AI, or by a hub friend on another desktop. */
export type ParticipantController = "local" | "ai" | "remote";

export const PLAYER_ACCENT_COLORS: Readonly<Record<PlayerId, string>> = { p1: "#ffcf5a", p2: "#62e7ff" };

export interface GameCharacter {
  characterId: string;
  /** "P1" and "P2" count as no name: the game host shows the player's role instead. */
  displayName: string;
  imageSrc: string | null;
  accentColor: string;
  source: string;
  revision: number;
}

export interface GameParticipant {
  playerId: PlayerId;
  controller: ParticipantController;
  character: GameCharacter;
}

/**
 * The order is part of the contract: p1 at index 0, p2 at index 1. `getSessionParticipant` relies
 * on it and doesn't compare ids.
 */
export type GameParticipants = readonly [p1: GameParticipant, p2: GameParticipant];
export type PlayerControllers = Readonly<Record<PlayerId, ParticipantController>>;

const MAX_TEXT_LENGTH = 80;

const PLAYER_DEFAULTS = {
  p1: { characterId: "active-hobnest", imageSource: "active-pet" },
  p2: { characterId: "guest-hobnest", imageSource: "companion-pet" },
};

/**
 * Trims, then cuts to 80 UTF-16 units. Missing or blank text gives way to the fallback, which is
 * returned as it is, neither trimmed nor cut.
 */
export function normalizeSessionText(text: string | undefined, fallback: string): string {
  return text?.trim().slice(0, MAX_TEXT_LENGTH) || fallback;
}

export function normalizeGameCharacter(playerId: PlayerId, given: Partial<GameCharacter> = {}): GameCharacter {
  const defaults = PLAYER_DEFAULTS[playerId];
  const { accentColor = "", revision = 0 } = given;
  // An empty image counts as none, and the source is then "fallback" unless one was given. A
  // revision such as 2.5 or -1 becomes 0.
  return {
    characterId: normalizeSessionText(given.characterId, defaults.characterId),
    displayName: normalizeSessionText(given.displayName, playerId.toUpperCase()),
    imageSrc: given.imageSrc || null,
    accentColor: HEX_COLOR_PATTERN.test(accentColor) ? accentColor.toLowerCase() : PLAYER_ACCENT_COLORS[playerId],
    source: given.source ?? (given.imageSrc ? defaults.imageSource : "fallback"),
    revision: Number.isInteger(revision) && revision >= 0 ? revision : 0,
  };
}

export function seatParticipant(
  playerId: PlayerId,
  controllers: PlayerControllers,
  character: GameCharacter,
): GameParticipant {
  return { playerId, controller: controllers[playerId], character };
}

export function assignParticipantControllers(
  [first, second]: GameParticipants,
  controllers: PlayerControllers,
): GameParticipants {
  // Copies the character, so that the old and the new session don't share one object.
  const reseat = ({ playerId, character }: GameParticipant) => seatParticipant(playerId, controllers, { ...character });
  return [reseat(first), reseat(second)];
}

export function getSessionParticipant(participants: GameParticipants, playerId: PlayerId): GameParticipant {
  return participants[playerId === "p1" ? 0 : 1];
}
