import type { GameParticipant, GameParticipants, PlayerId } from "../host/session/participants";
import { hashText } from "./text-hash";

/** What a game needs to draw a player. */
export interface GameCharacterVisual {
  playerId: PlayerId;
  /** Names the picture in a texture cache; another revision of the character gets another key. */
  assetKey: string;
  displayName: string;
  imageSrc: string | null;
  hasCustomImage: boolean;
  accentColor: string;
  /** The doll that stands in when there is no picture. */
  fallback: "warm-mascot" | "cool-mascot";
}

function slug(text: string): string {
  const dashed = text.toLowerCase().replace(/[^a-z0-9-]+/g, "-");
  return dashed.replace(/^-+|-+$/g, "").slice(0, 32) || "character";
}

function visualOf({ playerId, character }: GameParticipant, gameId: string): GameCharacterVisual {
  const { characterId, revision, displayName, imageSrc, accentColor } = character;
  const hash = hashText(`${characterId}:${revision}`).toString(36);
  return {
    playerId,
    assetKey: `${slug(gameId)}-character-${playerId}-${slug(characterId)}-${hash}`,
    displayName,
    imageSrc,
    hasCustomImage: imageSrc !== null,
    accentColor,
    fallback: playerId === "p1" ? "warm-mascot" : "cool-mascot",
  };
}

export function resolveGameCharacters(
  [first, second]: GameParticipants,
  gameId = "game",
): Record<PlayerId, GameCharacterVisual> {
  return { p1: visualOf(first, gameId), p2: visualOf(second, gameId) };
}
