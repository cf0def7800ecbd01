import { z } from "zod";
import { between } from "../../shell/value-schemas";
import { safeIdentifierSchema } from "../identifiers";
import { COMMAND_VALUES, type CompanionIntent } from "./companion-intent";

export const COMMAND_PROTOCOL_VERSION = 1;
export const COMMAND_MAX_LIFETIME_MS = 15_000;
export const COMMAND_MAX_CLOCK_SKEW_MS = 5000;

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
export type CompanionCommand = CommandHeader & CommandContent;

export type CommandParseResult = { ok: true; command: CompanionCommand } | { ok: false; reason: "invalid" | "expired" };

const INVALID = { ok: false, reason: "invalid" } as const;

export function parseCompanionCommand(raw: unknown, now: number): CommandParseResult {
  const envelope = envelopeSchema.safeParse(raw).data;
  if (!envelope || !Number.isSafeInteger(now) || now <= 0) return INVALID;
  const lifetime = envelope.expiresAt - envelope.sentAt;
  const isFromTheFuture = envelope.sentAt > now + COMMAND_MAX_CLOCK_SKEW_MS;
  if (isFromTheFuture || lifetime <= 0 || lifetime > COMMAND_MAX_LIFETIME_MS) return INVALID;
  if (envelope.expiresAt <= now) return { ok: false, reason: "expired" };
  const checked = contentSchema.safeParse(raw).data;
  return checked ? { ok: true, command: { ...envelope, ...checked } } : INVALID;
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
