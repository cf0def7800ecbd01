import { useState } from "react";
import { pendingPhotoTarget } from "../../photo/screens/window/pending-photo";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { WorkshopPage } from "../../ui/workbench";
import { creatorPageTexts } from "../creator-page-texts";
import { type CreatorMode, ModeTabs } from "./mode-tabs";
import { PhotoTab } from "./photo-tab";
import { TemplateCharacterEditor } from "./template-character-editor";

/** The import window's page, on which the active companion's character is made. */
export function CharacterCreator() {
  const words = useLocalizedMessages(creatorPageTexts);
  const [subject, setSubject] = useState(pendingPhotoTarget);
  const [mode, setMode] = useState<CreatorMode>(subject ? "photo-rig" : "template-face");
  const chooseMode = (chosen: CreatorMode) => {
    setMode(chosen);
    setSubject(null);
  };

  return (
    <WorkshopPage title={words.eyebrow} controls={<ModeTabs mode={mode} onChoose={chooseMode} />}>
      {mode === "template-face" ? <TemplateCharacterEditor /> : <PhotoTab subject={subject} onSubject={setSubject} />}
    </WorkshopPage>
  );
}
