/*
 * Puts the price and the agreement for the next step under its card. nextStepOf decides which of
 * three forms appears: completing a picture, ordering a video, or uploading one; other steps show
 * nothing. The ticks are stored through studio.edit, so the rest of the studio can read them from
 * its state.
 */
import { standardPoseImagePrice } from "../../../character/photo/image-prices";
import { inDollars } from "../../../shell/decimals";
import { Checkbox } from "../../../ui/checkbox";
import { actionTexts } from "../action-texts";
import { characterTexts } from "../character-texts";
import { actionSettingsOf } from "./action-maker";
import { nextStepOf } from "./next-step";
import styles from "./terms.module.css";
import { useStudio } from "./use-studio";

/** The model that completes a photo, unless the user has named another. None costs more. */
const FULL_BODY_MODEL = "qwen-image-edit-max-2026-01-16";

function PriceTag({ children }: { children: string }) {
  return <p className={styles.price}>{children}</p>;
}

/** What the next step costs and what the user must agree to, below the card that describes the step. */
export function Terms() {
  const { studio, state, locale, say } = useStudio();
  const { pictureRegion, consent, videoRights } = state;
  const step = nextStepOf(state);
  // One consent serves both the picture and the video. TaskList.retry clears it as it orders, so a
  // further video needs a new tick.
  const consenting = { checked: consent, onChange: (isGiven: boolean) => studio.edit({ consent: isGiven }) };

  // The price depends on the region. While that is unknown, this step falls through to the end and
  // shows no terms.
  if (step.kind === "completeInCloud" && pictureRegion) {
    const price = standardPoseImagePrice(FULL_BODY_MODEL, pictureRegion);
    return (
      <div className={styles.terms}>
        <PriceTag>{say(characterTexts.picturePrice, { price: inDollars(price, locale) })}</PriceTag>
        <Checkbox
          label={say(characterTexts.photoRightsTitle)}
          detail={say(characterTexts.photoRightsDetail)}
          {...consenting}
        />
      </div>
    );
  }
  if (step.kind === "generate" || step.kind === "retry") {
    // A retry repeats the task's own video, so its length sets the price: if the task has 10
    // seconds and the draft says 5, the user is told 10.
    const { durationSeconds } = step.kind === "retry" ? step.task : actionSettingsOf(state);
    return (
      <div className={styles.terms}>
        <PriceTag>{say(actionTexts.videoPrice, { count: durationSeconds })}</PriceTag>
        <Checkbox
          label={say(actionTexts.confirmCharacterUse)}
          detail={say(actionTexts.confirmCharacterUseDetail)}
          {...consenting}
        />
      </div>
    );
  }
  // An upload has no price and a flag of its own, so agreeing to a paid step doesn't tick this
  // box.
  if (step.kind !== "upload") return null;
  return (
    <div className={styles.terms}>
      <Checkbox
        label={say(actionTexts.videoRightsTitle)}
        checked={videoRights}
        onChange={(isGiven) => studio.edit({ videoRights: isGiven })}
      />
    </div>
  );
}
