/*
 * Shows one of two forms of a dialog, depending on whether a species was recognized. With a
 * species it names the mismatch, pictures that species and offers the switch; without one it
 * pictures and advises on what the open screen expects. The dialog keeps no state: the callbacks
 * carry the user's choice to the caller.
 */
import { useEffect, useRef } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Dialog } from "../../../ui/dialog";
import { Row } from "../../../ui/group";
import { animalRefusalTexts } from "../../animal/animal-refusal-texts";
import type { ModelAbsence } from "../../models/fetched-models";
import { ANIMAL, PERSON } from "../../screens/photo-subjects";
import { photoScreenTexts } from "../../screens/texts/screen-texts";
import { PHOTO_SPECIES_DIALOG_TEXTS } from "../species-dialog-texts";
import type { PhotoSpecies } from "./detect-species";
import styles from "./species-dialog.module.css";

const EXAMPLES: Record<PhotoSpecies, string> = { human: PERSON.example, animal: ANIMAL.example };

interface PhotoSpeciesDialogProps {
  /** What the open screen is for. */
  expected: PhotoSpecies;
  /** An absence: unknown, and without its model no animal could be recognized. */
  detected: PhotoSpecies | "unknown" | ModelAbsence;
  /**
   * Serves the cancel button and the closing of the dialog alike.
   */
  onCancel(): void;
  onSwitch(): void;
  /** The user knows better than the models. */
  onVouch?(): void;
}

/** Says that a photo doesn't suit the open screen, and offers the screen that it does suit. */
export function PhotoSpeciesDialog({ expected, detected, onCancel, onSwitch, onVouch }: PhotoSpeciesDialogProps) {
  const text = useLocalizedMessages(PHOTO_SPECIES_DIALOG_TEXTS);
  const absenceTexts = useLocalizedMessages(animalRefusalTexts);
  const { exampleCaption } = useLocalizedMessages(photoScreenTexts);
  // Stays null when no species was recognized, since the button is not rendered then and the
  // effect has nothing to focus.
  const switchButton = useRef<HTMLButtonElement>(null);
  // Opening the dialog has given the focus to its first button.
  useEffect(() => switchButton.current?.focus(), []);
  // TypeScript narrows `detected` through this constant, and the lookup in `EXAMPLES` depends on
  // that.
  const isKnown = detected === "human" || detected === "animal";
  // Once the species and "unknown" are ruled out, what remains is a reason such as "modelMissing".
  // It brings up the extra paragraph and, if `onVouch` is given, the button for vouching.
  const absence = isKnown || detected === "unknown" ? null : detected;
  // An unrecognized photo gets the pet wording for `detected` and `target`, so texts for that case
  // can rely on `expected` alone.
  const names = {
    detected: detected === "human" ? text.personPhoto : text.animalPhoto,
    expected: expected === "human" ? text.personMode : text.petMode,
    target: detected === "human" ? text.personMode : text.petMode,
  };
  // The advice is looked up by a key built from the species, so the texts must hold `humanAdvice`
  // and `animalAdvice`.
  return (
    <Dialog
      kicker={text.kicker}
      title={formatMessage(isKnown ? text.detectedTitle : text.unknownTitle, names)}
      picture={
        <figure className={styles.example}>
          <img src={EXAMPLES[isKnown ? detected : expected]} alt="" />
          <figcaption>{exampleCaption}</figcaption>
        </figure>
      }
      closesOnBackdrop
      onClose={onCancel}
    >
      <p>{formatMessage(isKnown ? text.mismatchDescription : text.unknownDescription, names)}</p>
      {!isKnown && (
        <>
          <p className={styles.advice}>{text[`${expected}Advice`]}</p>
          {absence && (
            <p className={styles.more}>
              <b>{text.isItAPet}</b> {absenceTexts[absence]}
            </p>
          )}
        </>
      )}
      <Row>
        <Button onClick={onCancel}>{text.cancel}</Button>
        {isKnown && (
          <Button ref={switchButton} tone="primary" onClick={onSwitch}>
            {formatMessage(text.switchTo, names)}
          </Button>
        )}
        {absence && onVouch && <Button onClick={onVouch}>{text.itIsAPerson}</Button>}
      </Row>
    </Dialog>
  );
}
