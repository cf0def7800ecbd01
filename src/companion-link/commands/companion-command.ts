/*
 * Defines the commands that one desktop sends another, and checks them on arrival. createCommand
 * turns an intent into a command with a header and a fixed lifetime; parseCompanionCommand accepts
 * unknown input only if its envelope, its payload for that kind and its lifetime are all valid,
 * and returns null otherwise. The types are derived from the schemas, so the two can't drift
 * apart.
 */
import { z } from "zod";
import { between } from "../../shell/value-schemas";
import { safeIdentifierSchema } from "../identifiers";
import { COMMAND_VALUES, type CompanionIntent } from "./companion-intent";

export const COMMAND_PROTOCOL_VERSION = 1;
/**
 * Both the lifetime that createCommand gives and the longest that the parser takes. A sender with
 * a larger value than its receiver would have its commands refused.
 */
export const COMMAND_MAX_LIFETIME_MS = 15_000;

/**
 * A kind added here also needs an entry in contentSchema, or the parser returns null for it.
 */
export const COMPANION_COMMAND_KINDS = [
  "pet.action",
  "pet.expression",
  "pet.move.preview",
  "pet.move.commit",
  "speech.show",
  "speech.clear",
  "relationship.affinity",
  "session.viewerVisibility",
] as const;
export type CompanionCommandKind = (typeof COMPANION_COMMAND_KINDS)[number];

/**
 * Strict, so an extra key at the top refuses the command. The payload is only known to be a record
 * here; contentSchema checks its members.
 */
const envelopeSchema = z.strictObject({
  version: z.literal(COMMAND_PROTOCOL_VERSION),
  sessionId: safeIdentifierSchema,
  commandId: safeIdentifierSchema,
  sequence: z.int().nonnegative(),
  sentAt: z.int().positive(),
  expiresAt: z.int().positive(),
  kind: z.enum(COMPANION_COMMAND_KINDS),
  payload: z.record(z.string(), z.unknown()),
});

/**
 * The outer object isn't strict because it is given the whole command, header included, and drops
 * what it doesn't know. The payload is strict.
 */
const content = <Kind extends CompanionCommandKind, Shape extends z.ZodRawShape>(kind: Kind, payload: Shape) =>
  z.object({ kind: z.literal(kind), payload: z.strictObject(payload) });

const { actionId, expressionId, text, score } = COMMAND_VALUES;
const place = { displayId: safeIdentifierSchema, xNorm: between(0, 1), yNorm: between(0, 1) };
const contentSchema = z.discriminatedUnion("kind", [
  content("pet.action", { actionId }),
  content("pet.expression", { expressionId }),
  content("pet.move.preview", place),
  content("pet.move.commit", place),
  content("speech.show", { text }),
  content("speech.clear", {}),
  content("relationship.affinity", { score }),
  content("session.viewerVisibility", { visibility: z.enum(["foreground", "background"]) }),
]);

type CommandContent = z.infer<typeof contentSchema>;
type CommandHeader = Omit<z.infer<typeof envelopeSchema>, keyof CommandContent>;
/**
 * A union by `kind`, so checking the kind also narrows the payload's type.
 */
export type CompanionCommand = CommandHeader & CommandContent;

export function parseCompanionCommand(raw: unknown): CompanionCommand | null {
  const envelope = envelopeSchema.safeParse(raw).data;
  const content = contentSchema.safeParse(raw).data;
  const lifetime = envelope ? envelope.expiresAt - envelope.sentAt : 0;
  // Sent at 1,000,000, a command may expire from 1,000,001 to 1,015,000.
  const isWellFormed = envelope && content && lifetime > 0 && lifetime <= COMMAND_MAX_LIFETIME_MS;
  return isWellFormed ? { ...envelope, ...content } : null;
}

function contentOf(intent: CompanionIntent): CommandContent {
  switch (intent.type) {
    case "action":
      return { kind: "pet.action", payload: { actionId: intent.actionId } };
    case "expression":
      return { kind: "pet.expression", payload: { expressionId: intent.expressionId } };
    case "speech":
      return { kind: "speech.show", payload: { text: intent.text } };
    case "clear-speech":
      return { kind: "speech.clear", payload: {} };
    case "affinity":
      return { kind: "relationship.affinity", payload: { score: intent.score } };
  }
}

export function createCommand(
  intent: CompanionIntent,
  header: Omit<CommandHeader, "version" | "expiresAt">,
): CompanionCommand {
  const expiresAt = header.sentAt + COMMAND_MAX_LIFETIME_MS;
  return { version: COMMAND_PROTOCOL_VERSION, ...header, expiresAt, ...contentOf(intent) };
}
