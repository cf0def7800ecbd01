/*
 * Draws the bar at the foot of the photo screen. The state is reduced to one next step by
 * nextStep, and a table turns that step into the label and action of the big button. Errors,
 * advice and the cloud order stand above it, and a smaller retry button appears where another
 * photo is the main way on.
 */
import { useReplacedLook } from "../../../companions/files/window/replaced-look";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Hint } from "../../../ui/group";
import { canFetchPicture, canRetry, isCloudSpent, type NextStep, nextStep, usesCloud } from "../flow-state";
import { CloudOrder } from "./cloud-order";
import styles from "./photo-modeler.module.css";
import { useFlow } from "./use-flow";

interface NextStepBarProps {
  onBack(): void;
  onCancel(): void;
  onChoosePhoto(): void;
  onComplete?(): void;
}

/** What went wrong, the consent that is needed, and the one button that leads on. */
export function NextStepBar({ onBack, onCancel, onChoosePhoto, onComplete }: NextStepBarProps) {
  const { flow, state, words } = useFlow();
  const { locale } = useDesktopI18n();
  const { beforeReplacing, question } = useReplacedLook();
  const next = nextStep(state);
  const start = () => void flow.start();
  // The caller hears of completion only when the flow says that the commit was made. A refused one
  // leaves the screen as it is.
  const commit = () => void flow.commit().then((isMade) => isMade && onComplete?.());
  // True only while the tick alone is lacking. It hides the big button and tells CloudOrder that
  // ticking starts the request.
  const waitsForConsent = next === "generate" && usesCloud(state) && !state.consent;
  // A picture already generated is only rigged again, and one still waiting in the cloud is
  // fetched. Otherwise the whole recognition starts over.
  const retryLabel = state.generated
    ? words.rebind
    : canFetchPicture(state)
      ? words.fetchAgain
      : words.restartRecognition;

  // The type demands an entry for each step. One without an action, as for saving, disables the
  // button.
  const buttons: Record<NextStep, [label: string, press?: () => void]> = {
    choose: [words.chooseFirstPhoto, onChoosePhoto],
    start: [words.confirmAnalysis, start],
    cancel: [words.cancel, onCancel],
    generate: [words.generatePose, () => void flow.chooseMethod("qwen-standard-pose")],
    retry: [retryLabel, start],
    change: [words.changePhoto, onChoosePhoto],
    commit: [words.confirmUse, () => void beforeReplacing(commit)],
    saving: [words.saving],
  };
  // Saving leaves press undefined, while the label still shows.
  const [label, press] = buttons[next];

  return (
    <footer className={styles.bar}>
      {state.error && (
        <p role="alert" data-cloth="scarf" className={styles.note}>
          {state.error[locale]}
        </p>
      )}
      {next === "change" && state.verdict && !state.error && (
        <p data-cloth="honey" className={styles.note}>
          {words.starPoseAdvice}
        </p>
      )}
      {usesCloud(state) && state.photo && !state.isAttemptUsed && <CloudOrder isAwaited={waitsForConsent} />}
      {next === "change" && isCloudSpent(state) && <Hint>{words.attemptUsed}</Hint>}
      {next === "change" && canRetry(state) && (
        <Button size="small" onClick={start}>
          {retryLabel}
        </Button>
      )}
      <div className={styles.buttons}>
        <Button tone="quiet" disabled={next === "saving"} onClick={onBack}>
          <span aria-hidden>←</span> {words.back}
        </Button>
        {/* The tick itself sends the request. */}
        {!waitsForConsent && (
          <Button
            tone={next === "cancel" ? "plain" : "primary"}
            size="large"
            data-next={next}
            disabled={!press}
            // The second half of a double click would land on whatever the button has just become.
            onClick={({ detail }) => detail < 2 && press?.()}
          >
            {label}
          </Button>
        )}
      </div>
      {question}
    </footer>
  );
}
