/*
 * Shows one photo production and passes the user's decisions on. A `ProductionModel` holds the
 * state; the view subscribes to it, condenses job and session into a summary, and hands that to
 * the cards. Clicks go back to the model as consent, retry, discard or keep, and their effects
 * return through the store. The parent hears of a discard once the model reports that it has
 * really happened.
 */
import { useEffect, useState } from "react";
import { characterFileChannels } from "../../../companions/channels";
import { StageLabel, WorkshopStage } from "../../../pet-window/workshop/window/workshop-stage";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { Hint } from "../../../ui/group";
import { Notices } from "../../../ui/notice";
import { Question } from "../../../ui/question";
import { PreviewCard, Workspace } from "../../../ui/workbench";
import { photoJobChannels } from "../channels";
import { summarizeProduction } from "../production-summary";
import { productionTexts, stageTexts } from "../production-texts";
import styles from "./production.module.css";
import { AgentsCard, CloudCard, ProgressCard, StagesCard } from "./production-cards";
import { ProductionModel } from "./production-model";
import { useLostClothes } from "./use-lost-clothes";
import type { PendingProduction } from "./use-pending-production";

interface PhotoProductionViewProps extends PendingProduction {
  /** The user has cancelled the job, or wants another photo. */
  onDiscarded(): void;
}

/** How far the production of a photo companion is, and what the user can do about it. */
export function PhotoProductionView({ previewSrc, initialJob, onDiscarded }: PhotoProductionViewProps) {
  const words = useLocalizedMessages(productionTexts);
  const stageNames = useLocalizedMessages(stageTexts);
  const { locale } = useDesktopI18n();
  // The initializer runs once per mounted view, so the model and its state survive renders, and a
  // later change of `initialJob` has no effect. The bridge joins two groups of channels because
  // the model needs calls from both.
  const [model] = useState(
    () => new ProductionModel(bridgeFor({ ...characterFileChannels, ...photoJobChannels }), initialJob),
  );
  // What `follow` returns is handed to React as the cleanup, so following ends when the view goes
  // away.
  useEffect(() => model.follow(), [model]);
  const { job, session, busy, asking, error, notice } = useStore(model);
  const losesClothes = useLostClothes(previewSrc);
  const summary = summarizeProduction(job, session);
  const { isReady, isPlayable } = summary;
  // `busy` names the action under way. The flag locks the buttons, while the name decides which of
  // them changes its label.
  const isBusy = busy !== null;
  // Resolves to false when the model has first to ask the user or when discarding failed; the view
  // then stays. The footer buttons and the question's yes both come through here, and the second
  // call is what confirms.
  const discard = (action: "cancel" | "change-photo") =>
    void model.discard(action).then((isGone) => isGone && onDiscarded());

  // A ready job is tested for before a playable one, so the stronger title wins; until either
  // holds, the label names the current stage.
  const preview = (
    <PreviewCard className={styles.preview}>
      <WorkshopStage figure={() => <img src={previewSrc} alt={words.previewAlt} />}>
        <StageLabel
          name={isReady ? words.readyTitle : isPlayable ? words.playableTitle : stageNames[summary.currentStage]}
        />
      </WorkshopStage>
      <p>{words.previewCaption}</p>
    </PreviewCard>
  );
  // Cancel disappears once the job is ready, but changing the photo stays possible. The primary
  // button closes the window without touching the job, and a playable companion keeps it enabled
  // even while another action is running.
  const footer = (
    <footer className={styles.footer}>
      <Notices error={error?.[locale]} notice={notice && words[notice]} />
      {!isPlayable && <Hint>{words.keepHint}</Hint>}
      <div>
        {!isReady && (
          <Button tone="quiet" disabled={isBusy} onClick={() => discard("cancel")}>
            {busy === "cancel" ? words.canceling : words.cancel}
          </Button>
        )}
        <Button tone="quiet" disabled={isBusy} onClick={() => discard("change-photo")}>
          {busy === "change-photo" ? words.changing : words.changePhoto}
        </Button>
        <Button tone="primary" disabled={isBusy && !isPlayable} onClick={() => window.close()}>
          {isReady ? words.startPlaying : isPlayable ? words.playMeanwhile : words.keepProgress}
        </Button>
      </div>
    </footer>
  );

  // `asking` holds the action that awaits an answer, so yes repeats exactly that one, be it
  // "cancel" or "change-photo". No goes to `keepJob`, which withdraws the question.
  return (
    <>
      <Workspace preview={preview} footer={footer}>
        <ProgressCard summary={summary} />
        <CloudCard
          summary={summary}
          isBusy={isBusy}
          losesClothes={losesClothes}
          onConsent={() => void model.consent()}
        />
        <AgentsCard
          summary={summary}
          isBusy={isBusy}
          isRetrying={busy === "retry-service"}
          onRetry={() => void model.retryService()}
        />
        <StagesCard summary={summary} />
      </Workspace>
      {asking && (
        <Question
          title={words.discardQuestion}
          no={words.keepPoses}
          yes={words.discardPoses}
          onNo={() => model.keepJob()}
          onYes={() => discard(asking)}
        >
          {words.discardWarning}
        </Question>
      )}
    </>
  );
}
