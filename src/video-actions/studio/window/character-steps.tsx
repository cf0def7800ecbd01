/*
 * Renders the character page, which leads from a photo and the choice of human or pet to a
 * character that can be confirmed. CharacterSteps arranges the steps according to two parts of the
 * shared state: the character, and the photoIssues that a failed attempt leaves behind. The steps
 * report clicks to studio.characters, which changes the state and so brings up the next
 * arrangement. Cutting out, paying and confirming are not started from these components.
 */
import { useRef } from "react";
import { PHOTO_FILE_TYPES } from "../../../photo/image-file";
import { PhotoField } from "../../../photo/screens/window/photo-field";
import { Button } from "../../../ui/button";
import { Choice, Choices } from "../../../ui/choice";
import { FileChooser } from "../../../ui/file-chooser";
import { Hint, Row, Step } from "../../../ui/group";
import { isCutoutAcceptable, wearsScreenGreen } from "../../review/cutout-review";
import { characterTexts as words } from "../character-texts";
import { problemTexts } from "../problem-texts";
import { describeQualityIssues, describeVideoObstacle } from "../wording";
import { creationHintOf } from "./next-step";
import { NoteCard } from "./note-card";
import styles from "./studio.module.css";
import { EXAMPLE_PHOTOS } from "./studio-stage";
import type { StudioCharacter } from "./studio-state";
import { Terms } from "./terms";
import { useStudio } from "./use-studio";

function PhotoStep() {
  const { studio, state, say } = useStudio();
  const chooser = useRef<HTMLInputElement>(null);
  // The character comes first, so its photo is shown even if the state holds no photo. For a
  // character drawn by the cloud this is still the photo it was made from, not the drawing.
  const picture = (state.character ?? state.photo)?.sourceDataUrl;
  return (
    <Step number={1} cloth="honey" title={say(words.uploadPhoto)}>
      <PhotoField
        photo={picture}
        label={say(picture ? words.replacePhoto : words.choosePhoto)}
        onChoose={() => chooser.current?.click()}
      >
        <span className={styles.photoAdvice}>
          {say(state.pictureRegion ? words.uploadPhotoHint : words.wholeBodyPhotoHint)}
        </span>
        {say(words.photoFormats)}
      </PhotoField>
      <FileChooser
        ref={chooser}
        accept={PHOTO_FILE_TYPES}
        onPick={([file]) => void studio.characters.choosePhoto(file)}
      />
    </Step>
  );
}

/**
 * Choosing a kind may be refused after the click: a photo detected as a pet's with a confidence of
 * 0.6 can't become a human's and sets an error, while one with 0.4 can.
 */
function SubjectStep() {
  const { studio, state, say } = useStudio();
  const { photo, character } = state;
  const subjects = [
    { kind: "human", label: words.humanPhoto, detail: words.humanPhotoHint },
    { kind: "pet", label: words.petPhoto, detail: words.petPhotoHint },
  ] as const;
  // The kind of a finished character outranks the one in the state. Without a photo the choices
  // are disabled, though a character's kind still shows as chosen. When no kind was detected, both
  // keep their ordinary hints.
  return (
    <Step number={2} cloth="plum" title={say(words.subjectLegend)}>
      <Choices label={say(words.subjectLegend)} shape="wide">
        {subjects.map(({ kind, label, detail }) => (
          <Choice
            key={kind}
            picture={<img src={EXAMPLE_PHOTOS[kind]} alt="" data-kind={kind} className={styles.example} />}
            label={say(label)}
            detail={say(kind === photo?.detectedSubjectKind ? words.autoDetected : detail)}
            chosen={kind === (character?.subjectKind ?? state.subjectKind)}
            disabled={!photo}
            onClick={() => studio.characters.chooseSubject(kind)}
          />
        ))}
      </Choices>
    </Step>
  );
}

function ConfirmStep({ character }: { character: StudioCharacter }) {
  const { review, subjectKind, origin } = character;
  const { studio, say } = useStudio();
  // Only a drawing from the cloud can be made anew here. Since it has been paid for, createAgain
  // doesn't remove it at once: it first puts up the question whether it may be discarded.
  const another = origin === "cloud" && (
    <Row>
      <Button size="small" onClick={() => studio.characters.createAgain()}>
        {say(words.adjustAndRecreate)}
      </Button>
    </Row>
  );
  // This is reached chiefly by drawings from the cloud, which are stored whatever their review
  // says. A photo's own cutout is stored only if it passes this same check.
  if (!isCutoutAcceptable(review, subjectKind)) {
    const issues = describeQualityIssues(problemTexts.incompleteCharacterInline, review.issueCodes);
    return (
      <NoteCard cloth="scarf" title={say(words.incompleteTitle)} text={say(issues)}>
        {another}
      </NoteCard>
    );
  }
  // At most one warning is shown, and what stands in the way of videos outranks green clothes.
  const warning = describeVideoObstacle(character) ?? (wearsScreenGreen(review) ? words.greenClothesWarning : null);
  const verdicts = { original: words.originalKeptDetail, cloud: words.identityCheckHint, saved: words.loadedCharacter };
  return (
    <Step number={3} cloth="teal" title={say(words.confirmCharacterStep)}>
      <p className={styles.text}>{say(verdicts[origin])}</p>
      {review.status !== "passed" && <Hint>{say(words.overlappingLimbsWarning)}</Hint>}
      {warning && <p className={styles.warning}>{say(warning)}</p>}
      {another}
    </Step>
  );
}

function CreateStep() {
  const { state, say } = useStudio();
  const { photo, photoIssues, isPhotoGreen, pictureRegion, settingFault } = state;
  // Null issues mean that the photo hasn't been tried yet. An empty list is truthy and goes on to
  // the verdict below, since the attempt was made and failed.
  if (!photoIssues) {
    return (
      <div data-is-ahead={!photo} className={styles.step}>
        <Step number={3} cloth="teal" title={say(words.createCharacterStep)}>
          {photo && <p className={styles.text}>{say(creationHintOf(state))}</p>}
        </Step>
      </div>
    );
  }
  // The list is empty when no cutout came about, so there is no code to describe and the missing
  // subject is named instead.
  const reason =
    photoIssues.length > 0 ? describeQualityIssues(words.photoIssues, photoIssues) : problemTexts.noSubject;
  // A pictureRegion decides whether the cloud is offered as the way out. The warning about green
  // clothes depends on it too, as it matters only where the cloud draws on its green screen.
  const remedy = pictureRegion ? words.cloudCanComplete : (settingFault ?? words.cloudCompletionUnavailable);
  return (
    <NoteCard cloth="scarf" title={say(words.incompleteTitle)} text={say(reason)}>
      <p className={styles.text}>{say(remedy)}</p>
      {pictureRegion && isPhotoGreen && <p className={styles.warning}>{say(words.greenClothesWarning)}</p>}
    </NoteCard>
  );
}

/** The workbench of the character page. */
export function CharacterSteps() {
  // An empty list of issues counts here too. A character outranks issues that are still set, so
  // the ordinary order returns once there is one.
  const { character, photoIssues } = useStudio().state;
  // The verdict must be in sight without scrolling.
  if (photoIssues && !character) {
    return (
      <>
        <CreateStep />
        <Terms />
        <PhotoStep />
        <SubjectStep />
      </>
    );
  }
  return (
    <>
      <PhotoStep />
      <SubjectStep />
      {character ? <ConfirmStep character={character} /> : <CreateStep />}
    </>
  );
}
