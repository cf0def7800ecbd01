/*
 * Draws one button per entry of a fixed table and hands the pressed subject's kind to the callback
 * it is given. It keeps no state of its own, so what follows a press is the parent's decision.
 */
import { ANIMAL, PERSON, type SubjectKind } from "../../photo/screens/photo-subjects";
import { useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { takeLostFocus } from "../../ui/lost-focus";
import { creatorPageTexts } from "../creator-page-texts";
import styles from "./photo-choice.module.css";

/**
 * `name` and `body` are keys into the localized texts, not sentences. `as const` keeps them
 * literal, so a key that the texts lack fails to compile.
 */
const CARDS = [
  { subject: PERSON, name: "humanPhoto", body: "humanPhotoBody" },
  { subject: ANIMAL, name: "petPhoto", body: "petPhotoBody" },
] as const;

/** A person or a pet, as two photos pegged to a line. */
export function PhotoChoice({ onChoose }: { onChoose(kind: SubjectKind): void }) {
  const words = useLocalizedMessages(creatorPageTexts);
  return (
    <section aria-label={words.photoMode} className={styles.wall}>
      <header>
        <h2 ref={takeLostFocus} tabIndex={-1}>
          {words.photoChoiceTitle}
        </h2>
        <p>{words.photoChoiceBody}</p>
      </header>
      <div className={styles.line}>
        {CARDS.map(({ subject, name, body }) => (
          <button key={name} type="button" onClick={() => onChoose(subject.kind)}>
            <img src={subject.example} alt="" draggable={false} />
            <strong>{words[name]}</strong> <span>{words[body]}</span>
          </button>
        ))}
      </div>
    </section>
  );
}
