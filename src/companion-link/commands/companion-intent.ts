import { z } from "zod";
import {
  type CompanionActionId,
  type CompanionExpressionId,
  isCompanionActionId,
  isCompanionExpressionId,
  SPEECH_TEXT_MAX_LENGTH,
} from "../companion-commands";
import type { CompanionRole } from "../link-status";

/** The values that an intent and its command have in common. */
export const COMMAND_VALUES = {
  actionId: z.custom<CompanionActionId>(isCompanionActionId),
  expressionId: z.custom<CompanionExpressionId>(isCompanionExpressionId),
  text: z.string().refine((text) => text.length <= SPEECH_TEXT_MAX_LENGTH && text.trim() !== ""),
  score: z.int().min(0).max(100),
};

const { actionId, expressionId, text, score } = COMMAND_VALUES;
const intentSchema = z.discriminatedUnion("type", [
  z.strictObject({ type: z.literal("action"), actionId }),
  z.strictObject({ type: z.literal("expression"), expressionId }),
  z.strictObject({ type: z.literal("speech"), text }),
  z.strictObject({ type: z.literal("clear-speech") }),
  z.strictObject({ type: z.literal("affinity"), score }),
]);

/** What a window asks its own desktop to send to the linked one. */
export type CompanionIntent = z.infer<typeof intentSchema>;

export const parseCompanionIntent = (raw: unknown): CompanionIntent | null => intentSchema.safeParse(raw).data ?? null;

/** Only the controller moves the other companion; both sides may talk. */
export function canRoleSendIntent(role: CompanionRole | null, { type }: Pick<CompanionIntent, "type">): boolean {
  return role === "controller" || (role === "receiver" && type !== "action" && type !== "expression");
}
