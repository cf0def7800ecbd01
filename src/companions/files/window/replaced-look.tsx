import { type ReactNode, useState } from "react";
import { hasOwnActions, losesOwnWork } from "../../../character/project/own-work";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Question } from "../../../ui/question";
import { characterFileChannels } from "../../channels";
import { replacedLookTexts } from "../replaced-look-texts";

export interface ReplacedLook {
  /**
   * Does at once what gives the active companion another character, or asks first when work of the user would be gone.
   * @param templateId The new character's, if it is made from a template.
   */
  beforeReplacing(replace: () => void, templateId?: string): Promise<void>;
  /** Render it. */
  question: ReactNode;
}

/** A companion has one look, and no way leads back to one that was replaced. */
export function useReplacedLook(): ReplacedLook {
  const words = useLocalizedMessages(replacedLookTexts);
  const [asked, setAsked] = useState<{ replace(): void; losesActions: boolean } | null>(null);
  const files = bridgeFor(characterFileChannels);
  const close = () => setAsked(null);
  return {
    async beforeReplacing(replace, templateId) {
      const project = await files.getCharacterProject();
      // A photo is shown even when its project is missing.
      const isPhoto = project ? project.mode === "photo-rig" : (await files.getCachedImage()) !== null;
      if (!isPhoto && !losesOwnWork(project, templateId ?? null)) return replace();
      const rig = isPhoto && (await files.getRigDocument());
      setAsked({ replace, losesActions: !!rig && hasOwnActions(rig) });
    },
    question: asked && (
      <Question
        title={words.question}
        no={words.keep}
        yes={words.replace}
        onNo={close}
        onYes={() => {
          close();
          void files.mayReplaceLook().then((may) => may && asked.replace());
        }}
      >
        {asked.losesActions ? words.consequenceWithActions : words.consequence}
      </Question>
    ),
  };
}
