import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Badge } from "../../ui/card";
import { Screen } from "../../ui/screen";
import { creatorPageTexts } from "../creator-page-texts";
import styles from "./character-creator.module.css";
import { TemplateCharacterEditor } from "./template-character-editor";

/** The import window's page, on which the active companion's character is made. */
export function CharacterCreator() {
  const words = useLocalizedMessages(creatorPageTexts);
  return (
    <Screen className={styles.page}>
      <header className={styles.header}>
        <h1>{words.eyebrow}</h1>
        <Badge cloth="scarf">{words.dollMode}</Badge>
      </header>
      <TemplateCharacterEditor />
    </Screen>
  );
}
