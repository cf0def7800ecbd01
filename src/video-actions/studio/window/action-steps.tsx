/*
 * Renders the controls for giving a character an action, taken from one of three sources: stored,
 * generated or uploaded. ActionSteps reads the chosen source from the studio's state and puts
 * together the matching steps, notes and terms. In the generating branch the phase then decides
 * between a form with a description and a fixed resting action that is merely announced. The
 * components keep no state of their own: they read the shared state through useStudio and write
 * back through studio.edit or studio.actions, so that what was entered outlasts a change of tab.
 */
import { actionPictures } from "../../../character/actions/action-pictures";
import { ActionFigure } from "../../../character/actions/window/action-figure";
import { withOneDecimal } from "../../../shell/decimals";
import { Checkbox } from "../../../ui/checkbox";
import { FileButton } from "../../../ui/file-button";
import { Hint, Step } from "../../../ui/group";
import { Slider } from "../../../ui/slider";
import { Tabs } from "../../../ui/tabs";
import { TextField } from "../../../ui/text-field";
import { ULTRA_VIDEO_MAX_ACTION_SECONDS, ULTRA_VIDEO_MIN_GENERATED_SECONDS } from "../../records/video-action";
import { actionTexts as words } from "../action-texts";
import { characterTexts } from "../character-texts";
import { CLIP_FILE_TYPES } from "../clip-checks";
import { describeVideoObstacle, formatFileSize } from "../wording";
import { actionSettingsOf } from "./action-maker";
import { NoteCard } from "./note-card";
import { StoredSteps } from "./stored-steps";
import styles from "./studio.module.css";
import { hasFirstVideo, type StudioCharacter } from "./studio-state";
import { EarlierTask } from "./task-history";
import { Terms } from "./terms";
import { TrimStep } from "./trim-step";
import { useStudio } from "./use-studio";

const MAX_NAME_LENGTH = 64;
/**
 * Serves both as the limit of the textarea and as the maximum named in the hint below it, so the
 * two can't drift apart.
 */
const MAX_DESCRIPTION_LENGTH = 500;

/**
 * Used by the generating form and by the clip form alike. Both edit the same state.name, so a name
 * typed in one is there in the other.
 */
function NameField() {
  const { studio, state, say } = useStudio();
  return (
    <TextField
      label={say(words.nameAction)}
      hideLabel
      placeholder={say(words.actionNamePlaceholder)}
      maxLength={MAX_NAME_LENGTH}
      value={state.name}
      onChange={(name) => studio.edit({ name })}
    />
  );
}

function LoopBox() {
  const { studio, state, say } = useStudio();
  return <Checkbox label={say(words.loopPlayback)} checked={state.loop} onChange={(loop) => studio.edit({ loop })} />;
}

/** A wave, a dance and a twirl, by somebody with such a body. */
const TRICKS = {
  human: { actor: "detective", states: ["skeletalWave", "dance", "turnAround"] },
  pet: { actor: "kitten", states: ["animalQuadPawWave", "animalQuadPlayBow", "animalQuadHop"] },
} as const;

/**
 * The kind of body picks both the actor and the states, which belong together: a pet's states,
 * such as animalQuadHop, are looked up for the kitten and never for the detective.
 */
function Tricks({ subjectKind }: Pick<StudioCharacter, "subjectKind">) {
  const { actor, states } = TRICKS[subjectKind];
  const pictureOf = actionPictures(actor, states);
  return (
    <div className={styles.tricks}>
      {states.map((state) => {
        const picture = pictureOf(state);
        // The span is rendered even if there is no picture for a state, so one missing picture
        // leaves an empty place instead of breaking the row.
        return <span key={state}>{picture && <ActionFigure picture={picture} />}</span>;
      })}
    </div>
  );
}

/**
 * Has the fixed number 2, because it follows exactly one numbered step in RestingActionSteps. The
 * pictures need the character's kind of body and are left out while there is no character; the
 * text stays.
 */
function AfterwardsStep() {
  const { state, say } = useStudio();
  return (
    <Step number={2} cloth="plum" title={say(words.afterwardsTitle)}>
      {state.character && <Tricks subjectKind={state.character.subjectKind} />}
      <p className={styles.text}>{say(words.afterwardsHint)}</p>
    </Step>
  );
}

/**
 * Offers nothing to name, describe or set: length and looping are only reported in the hint. Shown
 * for every phase other than "add-action".
 */
function RestingActionSteps() {
  const { state, say } = useStudio();
  // The length comes from actionSettingsOf and not from state.durationSeconds, which is what the
  // slider of the other form edits.
  const length = say(words.seconds, { count: actionSettingsOf(state).durationSeconds });
  return (
    <>
      <Step
        number={1}
        cloth="teal"
        title={say(words.persistentActionTitle)}
        hint={`${length} · ${say(words.loopPlayback)}`}
      >
        <p className={styles.text}>{say(words.persistentActionHint)}</p>
      </Step>
      <Terms />
      <AfterwardsStep />
    </>
  );
}

function DescriptionSteps() {
  const { studio, state, say } = useStudio();
  // The length of the description feeds the counter in the hint: 120 typed characters show as 120
  // of 500. String length and maxLength both count UTF-16 units, so an emoji may take two in both
  // and the counter agrees with the limit.
  const { description, durationSeconds } = state;
  return (
    <>
      <Step number={1} cloth="honey" title={say(words.nameAction)}>
        <NameField />
      </Step>
      <Step number={2} cloth="plum" title={say(words.describeAction)}>
        <div className={styles.description}>
          <textarea
            aria-label={say(words.describeAction)}
            rows={2}
            placeholder={say(words.actionDescriptionPlaceholder)}
            maxLength={MAX_DESCRIPTION_LENGTH}
            value={description}
            onChange={({ target }) => studio.edit({ description: target.value })}
          />
          <Hint>{say(words.actionDescriptionHint, { current: description.length, max: MAX_DESCRIPTION_LENGTH })}</Hint>
        </div>
        <div className={styles.pair}>
          <Slider
            label={say(words.duration)}
            min={ULTRA_VIDEO_MIN_GENERATED_SECONDS}
            max={ULTRA_VIDEO_MAX_ACTION_SECONDS}
            step={1}
            format={(count) => say(words.seconds, { count })}
            value={durationSeconds}
            onChange={(seconds) => studio.edit({ durationSeconds: seconds })}
          />
          <LoopBox />
        </div>
      </Step>
      <Terms />
    </>
  );
}

/**
 * Has two stages. Without a clip it only advises on what to film; with one it shows the trim, the
 * file's data and a button to replace it. The advice offers no file button of its own.
 */
function ClipSteps() {
  const { studio, state, locale, say } = useStudio();
  const { clip, phase } = state;
  // The first action is given neither a name nor a loop box here, so step 2 is missing in that
  // phase. It also brings one more piece of advice before a clip is chosen.
  const isFirst = phase === "create-default-action";
  if (!clip) {
    return (
      <Step number={1} cloth="honey" title={say(words.selectVideo)} hint={say(words.videoFileHint)}>
        <img src="/assets/creator/green-screen-example.webp" alt="" className={styles.advice} />
        <p className={styles.text}>{say(words.clipAdvice)}</p>
        {isFirst && <p className={styles.text}>{say(words.firstClipAdvice)}</p>}
      </Step>
    );
  }
  const { file, width, height, duration } = clip;
  const length = say(words.seconds, { count: withOneDecimal(duration, locale) });
  return (
    <>
      <TrimStep clip={clip}>
        <div className={styles.file}>
          <span>
            <b>{file.name}</b>
            <small>{`${length} · ${width} × ${height} · ${formatFileSize(file.size, locale)}`}</small>
          </span>
          <FileButton size="small" accept={CLIP_FILE_TYPES} onPick={([other]) => void studio.actions.chooseClip(other)}>
            {say(words.replaceVideo)}
          </FileButton>
        </div>
      </TrimStep>
      {!isFirst && (
        <Step number={2} cloth="honey" title={say(words.nameAction)}>
          <div className={styles.pair}>
            <NameField />
            <LoopBox />
          </div>
        </Step>
      )}
      <Terms />
    </>
  );
}

/** The workbench of the actions page. */
export function ActionSteps() {
  const { studio, state, say } = useStudio();
  const { source, canGenerate, settingFault, phase, clip, character, stored } = state;
  const isGenerating = source === "generate";
  const isUploading = source === "upload";
  // Falsy without a character as well as for one that has no obstacle, so the generating steps
  // also appear while there is no character.
  const obstacle = character && describeVideoObstacle(character);
  // Stored actions get a tab only if there are some, and generating loses its tab once
  // hasFirstVideo holds. With nothing stored and a first video present, uploading is the one tab
  // left. The panels below go by the source alone and not by this list.
  const sources = [
    { value: "stored", label: say(words.storedTab), isThere: stored.length > 0 },
    { value: "generate", label: say(words.generateTab), isThere: !hasFirstVideo(state) },
    { value: "upload", label: say(words.uploadTab), isThere: true },
  ] as const;
  // Without the means to generate, a note takes the place of the generating steps, and a setting's
  // fault is named in preference to a missing key. When uploading, the note merely stands above
  // the steps and goes as soon as a clip is chosen. An obstacle in the character blocks generating
  // only; uploading stays open. EarlierTask appears in the generating branch even if nothing new
  // can be generated.
  return (
    <>
      <Tabs
        label={say(words.sourceTabsLabel)}
        options={sources.filter(({ isThere }) => isThere)}
        value={source}
        onChange={(chosen) => studio.actions.chooseSource(chosen)}
      />
      {source === "stored" && (
        <>
          <StoredSteps />
          <AfterwardsStep />
        </>
      )}
      {!canGenerate && (isGenerating || (isUploading && !clip)) && (
        <NoteCard cloth="honey" title={say(words.noKeyTitle)} text={say(settingFault ?? words.noKey)} />
      )}
      {isGenerating && canGenerate && obstacle && (
        <NoteCard cloth="scarf" title={say(characterTexts.noVideosTitle)} text={say(obstacle)} />
      )}
      {isGenerating && <EarlierTask />}
      {isGenerating &&
        canGenerate &&
        !obstacle &&
        (phase === "add-action" ? <DescriptionSteps /> : <RestingActionSteps />)}
      {isUploading && <ClipSteps />}
    </>
  );
}
