/*
 * Defines the answer to a companion command, with the functions that build and read it. The router
 * builds acks with ackAcceptingCommand and ackRejectingCommand; received ones are read by
 * parseCommandAck, or by parseRelayAck if they came through the relay. Both readers return null
 * for anything malformed.
 */
import { z } from "zod";
import { membersOf } from "../../shell/records";
import { safeIdentifierSchema } from "../identifiers";
import { COMMAND_PROTOCOL_VERSION, type CompanionCommand } from "./companion-command";

/**
 * An ack with a reason outside this list fails to parse, so both sides must know a new one before
 * it is sent.
 */
const reasonSchema = z.enum([
  "invalid",
  "expired",
  "duplicate",
  "out-of-order",
  "rate-limited",
  "not-allowed",
  "session-inactive",
]);
export type CommandRejectReason = z.infer<typeof reasonSchema>;

/**
 * The ids may be null because a refused input may have had no usable ones.
 */
const header = {
  version: z.literal(COMMAND_PROTOCOL_VERSION),
  sessionId: z.string().nullable(),
  commandId: z.string().nullable(),
};
const accepted = z.object({ ...header, status: z.literal("accepted") });
const rejected = z.object({ ...header, status: z.literal("rejected"), reason: reasonSchema });
const exactAckSchema = z.union([accepted.strict(), rejected.strict()]);
/**
 * Without strict(), zod drops unknown keys instead of refusing the ack, so the result still has
 * the exact shape.
 */
const relayedAckSchema = z.union([accepted, rejected]);

/** The answer to a command: the peer's, or the sender's own refusal. */
export type CompanionCommandAck = z.infer<typeof exactAckSchema>;

export const parseCommandAck = (raw: unknown): CompanionCommandAck | null => exactAckSchema.safeParse(raw).data ?? null;

/** An ack that came through the relay, which may have added keys of its own. */
export function parseRelayAck(raw: unknown, sessionId: string | null): CompanionCommandAck | null {
  const ack = relayedAckSchema.safeParse(raw).data;
  // An ack without a command id can't be matched to a command.
  return ack && ack.sessionId === sessionId && ack.commandId !== null ? ack : null;
}

export function ackAcceptingCommand({ sessionId, commandId }: CompanionCommand): CompanionCommandAck {
  return { version: COMMAND_PROTOCOL_VERSION, sessionId, commandId, status: "accepted" };
}

export function rejectionAck(
  sessionId: string | null,
  commandId: string | null = null,
  reason: CommandRejectReason = "session-inactive",
): CompanionCommandAck {
  return { version: COMMAND_PROTOCOL_VERSION, sessionId, commandId, status: "rejected", reason };
}

/** Answers any input. Only harmless ids are echoed. */
export function ackRejectingCommand(raw: unknown, reason: CommandRejectReason): CompanionCommandAck {
  const echo = (key: string) => safeIdentifierSchema.safeParse(membersOf(raw)[key]).data ?? null;
  return rejectionAck(echo("sessionId"), echo("commandId"), reason);
}
