/*
 * Holds the rules of the notebook that need no file access: what a stored message must look like,
 * how many are kept, and how a reply is picked. A reply comes from the first matching keyword
 * rule; failing that, it recalls the owner's last message if that can be quoted, and otherwise
 * uses a default text.
 */
import { z } from "zod";
import type { DesktopLocale } from "../../shell/locale";
import { collapseWhiteSpace } from "../../shell/plain-text";
import { translate } from "../../shell/texts";
import { dateTextSchema } from "../../shell/value-schemas";
import type { PetProfileEntry } from "../profiles/pet-profile";
import { notebookTexts } from "./notebook-texts";

export const PET_MESSAGE_MAX_LENGTH = 4000;
export const PET_MESSAGES_KEPT = 400;
const RECALL_MAX_LENGTH = 36;

/**
 * The length is checked on the stored text before trimming, the minimum after it, so a body of
 * nothing but spaces is unusable.
 */
const memoryMessageSchema = z.object({
  id: z.string().max(128),
  role: z.enum(["owner", "pet"]),
  body: z.string().max(PET_MESSAGE_MAX_LENGTH).trim().min(1),
  createdAt: dateTextSchema,
});

export type PetMemoryMessage = z.infer<typeof memoryMessageSchema>;

export interface LocalPetConversation {
  pet: PetProfileEntry;
  /** Oldest first. */
  messages: PetMemoryMessage[];
}

export interface LocalPetMessageRequest {
  petId: string;
  body: string;
  locale: DesktopLocale;
}

/** The newest of the usable messages in a stored list. */
export function normalizePetMemory(stored: readonly unknown[]): PetMemoryMessage[] {
  // A failed parse has no data and adds nothing to the list. Cutting comes afterwards, so damaged
  // entries do not take the place of usable ones.
  return stored.flatMap((entry) => memoryMessageSchema.safeParse(entry).data ?? []).slice(-PET_MESSAGES_KEPT);
}

/** The first rule that fits a message chooses the reply. */
const KEYWORD_RULES = [
  ["name", /叫什么|名字|who are you|your name|cómo te llamas|名前|comment.*appell/is],
  ["memory", /记得|記得|记住|記住|remember|recuerd|souviens|覚え/i],
  ["greeting", /^[¡\s]*(你好|嗨|哈喽|哈囉|hello|hi|hey|hola|bonjour|salut|こんにちは)[！!。.\s]*$/i],
] as const;

/** What the owner said last, when it is short enough to quote; else the empty text. */
function earlierMention(messages: readonly PetMemoryMessage[]): string {
  const said = collapseWhiteSpace(messages.findLast(({ role }) => role === "owner")?.body ?? "");
  // Measured before the closing punctuation goes: 36 letters and a question mark make 37 and are
  // not quoted. A message of punctuation alone also ends up empty.
  return said.length > RECALL_MAX_LENGTH ? "" : said.replace(/[。！？!?\s]+$/, "");
}

export function localPetReply(request: {
  pet: PetProfileEntry;
  body: string;
  previousMessages: readonly PetMemoryMessage[];
  locale: DesktopLocale;
}): string {
  const earlier = earlierMention(request.previousMessages);
  const [byKeyword] = KEYWORD_RULES.find(([, pattern]) => pattern.test(request.body)) ?? [];
  // An empty mention is falsy, which leads to the default text instead of a quotation of nothing.
  const kind = byKeyword ?? (earlier ? "recall" : "default");
  return translate(request.locale, notebookTexts[kind], { name: request.pet.name, earlier });
}
