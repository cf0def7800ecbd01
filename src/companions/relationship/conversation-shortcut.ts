import { z } from "zod";

export const SHORTCUT_KEY_CODE_PATTERN = /^(?:Key[A-Z]|Digit[0-9])$/;

const keyCode = z.string().regex(SHORTCUT_KEY_CODE_PATTERN);

export const conversationShortcutSchema = z
  .object({ firstCode: keyCode, secondCode: keyCode, chordWindowMs: z.int().min(100).max(5000) })
  .refine(({ firstCode, secondCode }) => firstCode !== secondCode);

/** Two keys that open the conversation when the second follows the first within the window. */
export type ConversationShortcut = z.infer<typeof conversationShortcutSchema>;

export const DEFAULT_CONVERSATION_SHORTCUT: ConversationShortcut = {
  firstCode: "KeyM",
  secondCode: "KeyY",
  chordWindowMs: 700,
};
