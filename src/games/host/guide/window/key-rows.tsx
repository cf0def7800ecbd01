/*
 * Lists key bindings, already worded for the locale, as rows of caps with their action. The action
 * is also the row's React key, and the key's name that of its cap, so neither may repeat within
 * its list.
 */
import { Fragment } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { KeyCap } from "../../../kit/window/frame/key-hints";
import type { GuideBinding } from "../guide-entry";
import { GAME_GUIDE_LABELS } from "../guide-texts";
import styles from "./guide.module.css";

/** Key caps, each group beside what it does. */
export function KeyRows({ bindings }: { bindings: readonly GuideBinding<string>[] }) {
  // Other key names than `mouse` and `voice` go to the cap unchanged.
  const words = useLocalizedMessages(GAME_GUIDE_LABELS);
  return (
    <ul className={styles.keyRows}>
      {bindings.map(({ keys, join, action }) => (
        <li key={action}>
          <span className={styles.caps}>
            {keys.map((key, index) => (
              <Fragment key={key}>
                {join && index > 0 && words.or}
                <KeyCap>{key === "mouse" || key === "voice" ? words[key] : key}</KeyCap>
              </Fragment>
            ))}
          </span>
          {action}
        </li>
      ))}
    </ul>
  );
}
