/*
 * Keeps one chat per companion as a JSON file in that companion's folder. Reading and sending
 * share one path: the profile is looked up, the folder grants read or write access, the stored
 * messages are loaded, and the given work runs on them. Sending adds the owner's message and a
 * computed reply, cuts the list to its limit and writes the file once, so the two are stored
 * together or not at all.
 */
import { randomUUID } from "node:crypto";
import { join } from "node:path";
import type { DesktopLocale } from "../../../shell/locale";
import { writeJsonAtomic } from "../../../shell/main/store/atomic-file";
import { moveAside, readStoredJson } from "../../../shell/main/store/stored-file";
import { PET_MEMORY_FILE, PET_MEMORY_MAX_BYTES } from "../../files/companion-files";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import {
  type LocalPetConversation,
  localPetReply,
  normalizePetMemory,
  PET_MESSAGE_MAX_LENGTH,
  PET_MESSAGES_KEPT,
  type PetMemoryMessage,
} from "../notebook";

function createMessage(role: PetMemoryMessage["role"], body: string, at: number): PetMemoryMessage {
  return { id: `memory-${randomUUID()}`, role, body, createdAt: new Date(at).toISOString() };
}

/** Reads the notebook in a companion's folder. One that makes no sense is moved aside. */
export async function readNotebook(folder: string): Promise<PetMemoryMessage[]> {
  const path = join(folder, PET_MEMORY_FILE);
  const file = await readStoredJson(path, PET_MEMORY_MAX_BYTES);
  if (file.state === "read" && Array.isArray(file.value)) return normalizePetMemory(file.value);
  // Reached for a file that could not be read as JSON and for one that holds something other than
  // a list. A missing file is simply an empty notebook.
  if (file.state !== "missing") await moveAside(path);
  return [];
}

/** The companions' small local chats. They never leave the machine. */
export class NotebookStore {
  readonly #profiles: PetProfileStore;

  constructor(profiles: PetProfileStore) {
    this.#profiles = profiles;
  }

  conversation(petId: unknown): Promise<LocalPetConversation> {
    return this.#withNotebook("read", petId, async (conversation) => conversation);
  }

  /** Stores the owner's message together with the companion's reply. */
  async sendMessage(petId: unknown, text: unknown, locale: DesktopLocale): Promise<LocalPetConversation> {
    // Trimmed before it is measured, so 4000 letters with spaces around them still pass. A value
    // that is not text counts as empty and is refused.
    const body = typeof text === "string" ? text.trim() : "";
    if (body.length === 0 || body.length > PET_MESSAGE_MAX_LENGTH) throw new TypeError("Invalid pet message");

    return this.#withNotebook("write", petId, async ({ pet, messages: previousMessages }, path) => {
      // Refused before anything is written. Reading the same companion's conversation is allowed.
      if (pet.isEchomate) throw new Error("Echomate conversations belong to Velmora memory");
      const now = Date.now();
      // The previous messages do not yet include this one, so a reply that recalls something
      // quotes the message before it.
      const reply = localPetReply({ pet, body, previousMessages, locale });
      // One millisecond apart, so the times keep the order of question and answer.
      const exchange = [createMessage("owner", body, now), createMessage("pet", reply, now + 1)];
      const messages = [...previousMessages, ...exchange].slice(-PET_MESSAGES_KEPT);
      await writeJsonAtomic(path, messages);
      return { pet, messages };
    });
  }

  async #withNotebook(
    access: "read" | "write",
    petId: unknown,
    work: (conversation: LocalPetConversation, path: string) => Promise<LocalPetConversation>,
  ): Promise<LocalPetConversation> {
    // Throws for an unknown id before any folder is touched. The profile is fetched again inside,
    // because it may have changed while the work waited for access.
    const { id } = this.#profiles.pet(petId);
    return this.#profiles.folderOf(id)[access](async (folder) => {
      const messages = await readNotebook(folder);
      return work({ pet: this.#profiles.pet(id), messages }, join(folder, PET_MEMORY_FILE));
    });
  }
}
