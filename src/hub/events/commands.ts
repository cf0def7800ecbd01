// What the two companions of a session may tell each other.

import { z } from "zod";
import {
  type CompanionActionId,
  type CompanionExpressionId,
  isCompanionActionId,
  isCompanionExpressionId,
  SPEECH_TEXT_MAX_LENGTH,
} from "../../companion-link/companion-commands";
import { between, parserOf } from "../../shell/value-schemas";
import type { HubSessionEvent } from "../records/sessions";
import {
  boundedJsonObject,
  desktopGameId,
  isJsonWithinBytes,
  type JsonObject,
  safeIdentifier,
  trimmedString,
} from "../values";

const HUB_GAME_PAYLOAD_MAX_BYTES = 4096;

/** Who acts is for the hub to say, and nothing in a game may look like control of the other machine. */
const FORBIDDEN_GAME_KEYS = "actor actorId seat userId membershipId os input screen shell command".split(" ");

const hasForbiddenGameKeys = (payload: JsonObject) => FORBIDDEN_GAME_KEYS.some((key) => Object.hasOwn(payload, key));

const gamePayload = boundedJsonObject.refine(
  (payload) => !hasForbiddenGameKeys(payload) && isJsonWithinBytes(payload, HUB_GAME_PAYLOAD_MAX_BYTES),
);

const fraction = between(0, 1);
const hubPosition = z.strictObject({ surfaceId: safeIdentifier, xNorm: fraction, yNorm: fraction });

const command = <const Type extends string, Shape extends z.ZodRawShape>(type: Type, members: Shape) =>
  z.strictObject({ type: z.literal(type), ...members });

const game = { gameId: desktopGameId };

const hubCompanionCommand = z.discriminatedUnion("type", [
  command("pet.action", { actionId: z.custom<CompanionActionId>(isCompanionActionId) }),
  command("pet.expression", { expressionId: z.custom<CompanionExpressionId>(isCompanionExpressionId) }),
  command("pet.move.preview", { position: hubPosition }),
  command("pet.move.commit", { position: hubPosition }),
  command("bubble.show", { text: trimmedString(SPEECH_TEXT_MAX_LENGTH), ttlMs: z.int().min(500).max(15_000) }),
  command("bubble.clear", {}),
  command("game.invite", { ...game, inviteId: safeIdentifier }),
  command("game.accept", { ...game, inviteId: safeIdentifier }),
  command("game.start", game),
  command("game.leave", game),
  command("game.input", { ...game, input: gamePayload }),
  command("game.state", { ...game, state: gamePayload }),
  command("game.end", { ...game, reason: z.enum(["completed", "cancelled", "disconnected"]) }),
]);
export type HubCompanionCommand = z.infer<typeof hubCompanionCommand>;
export const parseHubCompanionCommand = parserOf(hubCompanionCommand);

/** On the wire a command is its members without the type, and a position is not nested. */
export function toHubCommandPayload({ type: _type, ...members }: HubCompanionCommand): JsonObject {
  return "position" in members ? members.position : members;
}

/** The command that an event stands for: the reverse of `toHubCommandPayload`. */
export function parseHubEventCommand({ type, payload }: HubSessionEvent): HubCompanionCommand | null {
  const members = type.startsWith("pet.move.") ? { position: payload } : payload;
  const read = parseHubCompanionCommand({ type, ...members });
  return read?.type === type ? read : null;
}
