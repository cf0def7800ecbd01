import { normalizeLocale } from "../../../shell/locale";
import type { ChannelHandlers } from "../../../shell/main/channel-registry";
import { membersOf } from "../../../shell/records";
import type { notebookChannels } from "../../channels";
import type { SpeechBubble } from "../../presence/main/speech-bubble";
import type { PetProfileStore } from "../../profiles/main/pet-profile-store";
import type { NotebookStore } from "./notebook-store";

interface Parts {
  profiles: PetProfileStore;
  notebook: NotebookStore;
  speech: SpeechBubble;
}

export function notebookHandlers({ profiles, notebook, speech }: Parts): ChannelHandlers<typeof notebookChannels> {
  return {
    getLocalPetConversation: (payload) => notebook.conversation(membersOf(payload).petId),
    async sendLocalPetMessage(payload) {
      const { petId, body, locale } = membersOf(payload);
      const replyLocale = normalizeLocale(typeof locale === "string" ? locale : null);
      const conversation = await notebook.sendMessage(petId, body, replyLocale);
      const reply = conversation.messages.findLast(({ role }) => role === "pet");
      if (reply && conversation.pet.id === profiles.activePetId) speech.showSpeechBubble(reply.body);
      return conversation;
    },
  };
}
