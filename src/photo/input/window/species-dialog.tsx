import { useEffect, useRef, useState } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Dialog } from "../../../ui/dialog";
import { Row } from "../../../ui/group";
import { animalRefusalTexts } from "../../animal/animal-refusal-texts";
import { hasModel } from "../../models/window/model-files";
import { PHOTO_SPECIES_DIALOG_TEXTS } from "../species-dialog-texts";
import type { PhotoSpecies } from "./detect-species";

interface PhotoSpeciesDialogProps {
  /** What the open screen is for. */
  expected: PhotoSpecies;
  detected: PhotoSpecies | "unknown";
  onCancel(): void;
  onSwitch(): void;
}

/** Without its model no animal is recognized, however good the photo is. */
function AnimalModelNote() {
  const { isItAPet } = useLocalizedMessages(PHOTO_SPECIES_DIALOG_TEXTS);
  const { modelMissing } = useLocalizedMessages(animalRefusalTexts);
  const [isMissing, setMissing] = useState(false);
  useEffect(() => {
    hasModel("animalPose").then(
      (isThere) => setMissing(!isThere),
      () => setMissing(true),
    );
  }, []);
  return (
    isMissing && (
      <p>
        <b>{isItAPet}</b> {modelMissing}
      </p>
    )
  );
}

/** Says that a photo doesn't suit the open screen, and offers the screen that it does suit. */
export function PhotoSpeciesDialog({ expected, detected, onCancel, onSwitch }: PhotoSpeciesDialogProps) {
  const text = useLocalizedMessages(PHOTO_SPECIES_DIALOG_TEXTS);
  const switchButton = useRef<HTMLButtonElement>(null);
  // Opening the dialog has given the focus to its first button.
  useEffect(() => switchButton.current?.focus(), []);
  const isKnown = detected !== "unknown";
  const names = {
    detected: detected === "human" ? text.personPhoto : text.animalPhoto,
    expected: expected === "human" ? text.personMode : text.petMode,
    target: detected === "human" ? text.personMode : text.petMode,
  };
  return (
    <Dialog
      kicker={text.kicker}
      title={formatMessage(isKnown ? text.detectedTitle : text.unknownTitle, names)}
      closesOnBackdrop
      onClose={onCancel}
    >
      <p>{formatMessage(isKnown ? text.mismatchDescription : text.unknownDescription, names)}</p>
      {!isKnown && (
        <>
          <p>
            <b>{text[`${expected}Advice`]}</b>
          </p>
          <AnimalModelNote />
        </>
      )}
      <Row>
        <Button onClick={onCancel}>{text.cancel}</Button>
        {isKnown && (
          <Button ref={switchButton} tone="primary" onClick={onSwitch}>
            {formatMessage(text.switchTo, names)}
          </Button>
        )}
      </Row>
    </Dialog>
  );
}
