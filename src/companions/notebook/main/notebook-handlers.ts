/*
 * Answers the page's requests to read a companion's notebook and to write to it. Payload members
 * arrive unchecked and go on to the store, which validates the id and the text; a refusal there
 * rejects the request.
 */
import { join } from "node:path";
import { normalizeLocale } from "../../../shell/locale";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { membersOf } from "../../../shell/records";
import type { notebookChannels } from "../../channels";
import { PET_MEMORY_FILE } from "../../files/companion-files";
import type { Losses } from "../../files/main/losses";
import type { SpeechBubble } from "../../presence/main/speech-bubble";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import type { NotebookStore } from "./notebook-store";

interface Parts {
  profiles: PetProfileStore;
  notebook: NotebookStore;
  speech: SpeechBubble;
  losses: Losses;
}

export function notebookHandlers({
  profiles,
  notebook,
  speech,
  losses,
}: Parts): ChannelHandlers<typeof notebookChannels> {
  return {
    async getLocalPetConversation(payload) {
      const conversation = await notebook.conversation(membersOf(payload).petId);
      // Asked after the read, since reading is what moves a senseless notebook aside. The path
      // uses the id of the profile that was found, not the raw one from the payload.
      await losses.tellIfLost("notebook", join(profiles.storageRootFor(conversation.pet.id), PET_MEMORY_FILE));
      return conversation;
    },
    async sendLocalPetMessage(payload) {
      const { petId, body, locale } = membersOf(payload);
      const replyLocale = normalizeLocale(typeof locale === "string" ? locale : null);
      const conversation = await notebook.sendMessage(petId, body, replyLocale);
      const reply = conversation.messages.findLast(({ role }) => role === "pet");
      // The active companion is looked up after the message is stored, so a switch made meanwhile
      // counts. Another companion's reply appears just in the returned conversation.
      if (reply && conversation.pet.id === profiles.activePetId) speech.showSpeechBubble(reply.body);
      return conversation;
    },
  };
}
