import type { KeptDraft, KeptField } from "../draft";

/** `chat` names one conversation of one account, or one notebook. */
export const keptField = (chat: string): KeptField => ({
  draft: keptText(`nestkin.chat-draft.v1.${chat}`),
  leaving: keptText(`nestkin.chat-leaving.v1.${chat}`),
});

function keptText(key: string): KeptDraft {
  return {
    load: () => localStorage.getItem(key) ?? "",
    keep(draft) {
      try {
        if (draft) localStorage.setItem(key, draft);
        else localStorage.removeItem(key);
      } catch {
        // With a full storage the text still holds for as long as the chat is open.
      }
    },
    follow(show) {
      const onChange = (event: StorageEvent) => {
        if (event.key === key) show(event.newValue ?? "");
      };
      addEventListener("storage", onChange);
      return () => removeEventListener("storage", onChange);
    },
  };
}
