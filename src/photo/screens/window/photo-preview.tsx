/*
 * Draws the preview card of a photo screen: the workshop stage on top and, on a shelf below it,
 * the progress beads, a status line and an offer that changes with the state of the work. The
 * parts read the same flow through `useFlow`, so they change together with its store. The
 * animation engine is made here and given to both the scene and the move buttons, which is how a
 * press on a button reaches the figure on the stage.
 */
import { useState } from "react";
import { createPetEngine } from "../../../pet-window/pet-engine";
import { StageLabel, WorkshopStage } from "../../../pet-window/workshop/window/workshop-stage";
import type { AnimationEngine } from "../../../rig/engine/animation-engine";
import { translate } from "../../../shell/texts";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { displayClock } from "../../../shell/window/display-clock";
import { Button } from "../../../ui/button";
import { ProgressBar } from "../../../ui/progress";
import { PreviewCard } from "../../../ui/workbench";
import { isWorking, stepIndex } from "../flow-state";
import { photoStatusTexts } from "../texts/status-texts";
import styles from "./photo-preview.module.css";
import { PhotoScene } from "./photo-scene";
import { useFlow } from "./use-flow";

/**
 * The order counts: a position in this list is compared with the number from `stepIndex`.
 */
const STEPS = ["stepUpload", "stepDetect", "stepRig", "stepConfirm"] as const;
const TIPS = ["firstTip", "secondTip", "thirdTip"] as const;

function StepBeads() {
  const { state, words } = useFlow();
  // Beads before this index are ticked and the one at it is marked as current. With 2, the first
  // two show ✓, the third shows 3 as the current step, and the fourth shows 4.
  const current = stepIndex(state);
  return (
    <ol aria-label={words.progressLabel} className={styles.beads}>
      {STEPS.map((step, index) => (
        <li key={step} aria-current={index === current && "step"} data-is-done={index < current}>
          <span>{index < current ? "✓" : index + 1}</span>
          {words[step]}
        </li>
      ))}
    </ol>
  );
}

/** How far the work is, or the moves to try, or what a good photo needs. */
function Offer({ engine }: { engine: AnimationEngine }) {
  const { subject, state, words } = useFlow();
  // Comes before the look at the verdict, so progress hides the moves while work is running, even
  // if a usable verdict is present.
  if (isWorking(state)) {
    return (
      <div className={styles.progress}>
        <ProgressBar label={words.progressLabel} value={state.progress} />
        {Math.round(state.progress)}%
      </div>
    );
  }
  // A verdict without a document has nothing to animate, so it falls through to the tips, as does
  // having no verdict.
  if (state.verdict?.document) {
    return (
      <fieldset aria-label={words.tryMoves} className={styles.offer}>
        {subject.moves.map(({ state: move, label }) => (
          <Button key={move} size="small" onClick={() => engine.play(move)}>
            {words[label]}
          </Button>
        ))}
      </fieldset>
    );
  }
  return (
    <ul className={styles.offer}>
      {TIPS.map((tip) => (
        <li key={tip}>{words[tip]}</li>
      ))}
    </ul>
  );
}

export function PhotoPreview() {
  const { subject, state, words } = useFlow();
  const { locale } = useDesktopI18n();
  // The initializer runs once per mount. An engine made on each render would part the buttons from
  // the figure already playing.
  const [engine] = useState(() => createPetEngine(displayClock));
  const { status, verdict } = state;
  // The subject's texts are spread last, so they win over the general status texts under the same
  // key.
  const statusRows = { ...photoStatusTexts, ...subject.texts };

  return (
    <PreviewCard aria-label={words.previewLabel}>
      <WorkshopStage aria-busy={isWorking(state)} figure={(scale) => <PhotoScene {...{ engine, scale }} />}>
        <StageLabel name={!verdict ? words.title : verdict.document ? words.usable : words.unusable} />
      </WorkshopStage>
      <div className={styles.shelf}>
        <StepBeads />
        <p role="status">{status ? translate(locale, statusRows[status.key], status.values) : words.subtitle}</p>
        <Offer engine={engine} />
      </div>
    </PreviewCard>
  );
}
