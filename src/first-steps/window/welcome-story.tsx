/*
 * Renders a quote, a comic and a card for each feature, with the texts taken from the localized
 * welcome messages.
 */
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Card } from "../../ui/card";
import { WELCOME_MESSAGES } from "../welcome-texts";
import styles from "./welcome-story.module.css";

/**
 * Each key names two messages, the title under the key itself and the text under the key with Copy
 * added: customize needs customizeCopy too. The const assertion keeps the keys literal, so that
 * both lookups can be type-checked.
 */
const FEATURES = [
  { key: "customize", cloth: "plum" },
  { key: "animate", cloth: "honey" },
  { key: "friends", cloth: "teal" },
] as const;

/** The side of the welcome screen that shows what a companion is. */
export function WelcomeStory() {
  const words = useLocalizedMessages(WELCOME_MESSAGES);
  return (
    <section aria-label={words.storyLabel} className={styles.story}>
      <p className={styles.bubble}>
        <small>{words.whisper}</small>
        {words.quote}
      </p>
      <img className={styles.comic} src="./welcome-comic.webp" alt={words.comicLabel} />
      <div className={styles.features}>
        {FEATURES.map(({ key, cloth }) => (
          <Card key={key} cloth={cloth}>
            <h2>{words[key]}</h2>
            <p>{words[`${key}Copy`]}</p>
          </Card>
        ))}
      </div>
    </section>
  );
}
