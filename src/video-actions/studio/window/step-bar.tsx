/*
 * Shows how the last step went and a single button for the next one. The step is not stored:
 * nextStepOf works it out from the state on each render. StepButton decides whether it opens a
 * file picker, asks a question first or goes straight on, and take hands it to the part of the
 * studio that carries it out. The change of state that follows brings the next button.
 */
import { useEffect } from "react";
import { PHOTO_FILE_TYPES } from "../../../photo/image-file";
import { PaidPictureQuestion } from "../../../photo/screens/window/paid-picture-question";
import { Button } from "../../../ui/button";
import { FileButton } from "../../../ui/file-button";
import { Notices } from "../../../ui/notice";
import { ProgressBar } from "../../../ui/progress";
import { CLIP_FILE_TYPES } from "../clip-checks";
import { type NextStep, nextStepOf } from "./next-step";
import styles from "./step-bar.module.css";
import { useStudio } from "./use-studio";
import type { VideoStudio } from "./video-studio";

/**
 * Kinds not named here end in cancel. That would include choosePhoto and chooseClip, but
 * StepButton returns a file picker for those two and doesn't bring them here.
 */
async function take(studio: VideoStudio, step: NextStep): Promise<void> {
  const { kind } = step;
  // The kind doubles as the name of the method, here and in the two lines below, so a kind and its
  // method must be renamed together.
  if ("task" in step) await studio.tasks[step.kind](step.task);
  else if (kind === "generate" || kind === "upload") await studio.actions[kind]();
  else if (kind === "cutOut" || kind === "completeInCloud" || kind === "confirm") await studio.characters[kind]();
  else if (kind === "putBack") await studio.stored.putBack();
  else if (kind === "turnToUpload") studio.actions.chooseSource("upload");
  else if (kind === "repair") await studio.repair();
  else await studio.cancel();
}

/**
 * These go through beforeVideo first. Resume and recheck are left out and start at once.
 */
const LEADING_TO_VIDEO: readonly NextStep["kind"][] = ["generate", "upload", "retry"];

function StepButton({ step }: { step: NextStep }) {
  const { studio, state, say, beforeReplacing, beforeVideo } = useStudio();
  const { asksForDesktop } = state;
  // Stands above the early returns because hooks must run in the same order on every render. The
  // flag is the only dependency, so renders while it stays true don't ask again.
  useEffect(() => {
    if (asksForDesktop) void beforeReplacing(() => void studio.stored.putBack());
  }, [asksForDesktop]);
  const look = { tone: "primary", size: "large", disabled: step.isBlocked, children: say(step.label) } as const;
  if (step.kind === "choosePhoto")
    return (
      <FileButton {...look} accept={PHOTO_FILE_TYPES} onPick={([file]) => void studio.characters.choosePhoto(file)} />
    );
  if (step.kind === "chooseClip")
    return <FileButton {...look} accept={CLIP_FILE_TYPES} onPick={([file]) => void studio.actions.chooseClip(file)} />;
  const go = () => void take(studio, step);
  const askOrGo = () => {
    if (step.kind === "putBack") void beforeReplacing(go);
    else if (LEADING_TO_VIDEO.includes(step.kind)) beforeVideo(go);
    else go();
  };
  return (
    <Button
      {...look}
      tone={step.kind === "cancel" ? "plain" : "primary"}
      // The second half of a double click would take the step that the first has just led to.
      onClick={({ detail }) => detail < 2 && askOrGo()}
    />
  );
}

/** The foot of the workbench: how the last step went, and the next one. */
export function StepBar() {
  const { studio, state, say } = useStudio();
  const { error, notice, work, paidPicture } = state;
  const step = nextStepOf(state);
  const hint = step.hint && say(step.hint);
  return (
    <footer className={styles.footer}>
      <Notices error={error && say(error)} notice={notice && say(notice)} />
      <div className={styles.bar}>
        <div aria-live="polite">
          {hint}
          {hint && work && work.kind !== "full-body" && <ProgressBar label={hint} value={work.progress} />}
        </div>
        <StepButton step={step} />
      </div>
      {paidPicture && (
        <PaidPictureQuestion
          onKeep={() => void studio.characters.keepCloudPicture()}
          onDiscard={() => void studio.characters.discardCloudPicture()}
        />
      )}
    </footer>
  );
}
