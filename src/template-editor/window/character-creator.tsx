import { useState } from "react";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { WorkshopPage } from "../../ui/workbench";
import { creatorPageTexts } from "../creator-page-texts";
import { type CreatorMode, ModeTabs } from "./mode-tabs";
import { TemplateCharacterEditor } from "./template-character-editor";

/** The import window's page, on which the active companion's character is made. */
export function CharacterCreator() {
  const words = useLocalizedMessages(creatorPageTexts);
  const [mode, setMode] = useState<CreatorMode>("template-face");
  return (
    <WorkshopPage title={words.eyebrow} controls={<ModeTabs mode={mode} onChoose={setMode} />}>
      <TemplateCharacterEditor />
    </WorkshopPage>
  );
}
