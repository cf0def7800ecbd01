/*
 * Writes and reads the text that carries a loopback session's port, id and secret, joined by
 * colons behind a fixed prefix.
 */
import { z } from "zod";
import { uuidSchema } from "../identifiers";

export const LOOPBACK_HOST = "127.0.0.1";
export const LOOPBACK_SESSION_CODE_PREFIX = "hobnest-local-v1";

export interface LoopbackSessionCode {
  port: number;
  sessionId: string;
  secret: string;
}

const fieldsSchema = z.tuple([
  z.literal(LOOPBACK_SESSION_CODE_PREFIX),
  z.coerce.number().int().min(1).max(65_535),
  uuidSchema,
  uuidSchema,
]);

export const formatLoopbackSessionCode = ({ port, sessionId, secret }: LoopbackSessionCode) =>
  [LOOPBACK_SESSION_CODE_PREFIX, port, sessionId, secret].join(":");

export function parseLoopbackSessionCode(pasted: unknown): LoopbackSessionCode | null {
  // Exactly four parts must come out. A port of "47123" becomes 47123, while an empty one becomes
  // 0 and is refused.
  const fields = typeof pasted === "string" && fieldsSchema.safeParse(pasted.trim().split(":")).data;
  return fields ? { port: fields[1], sessionId: fields[2], secret: fields[3] } : null;
}
