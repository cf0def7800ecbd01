/*
 * Shows the order for a cloud picture: the facing of an animal, a warning about clothes, and the
 * consent box with its price. Each change goes straight to the flow, and the boxes and buttons are
 * redrawn from its state.
 */
import { Button } from "../../../ui/button";
import { Checkbox } from "../../../ui/checkbox";
import { canDescribeAnimal, isBusy } from "../flow-state";
import styles from "./photo-modeler.module.css";
import { useFlow } from "./use-flow";

/**
 * Disabling the fieldset disables both buttons at once, when the animal can no longer be
 * described.
 */
function FacingChoice() {
  const { flow, state, words } = useFlow();
  return (
    <fieldset aria-label={words.facingLabel} disabled={!canDescribeAnimal(state)} className={styles.facing}>
      {words.facingPrompt}
      <Button size="small" aria-pressed={state.facing === "left"} onClick={() => flow.chooseFacing("left")}>
        <span aria-hidden>←</span> {words.faceLeft}
      </Button>
      <Button size="small" aria-pressed={state.facing === "right"} onClick={() => flow.chooseFacing("right")}>
        {words.faceRight} <span aria-hidden>→</span>
      </Button>
    </fieldset>
  );
}

/** What is about to be asked of the cloud, its price, and the tick that allows it. */
export function CloudOrder({ isAwaited }: { isAwaited: boolean }) {
  // While the order is awaited, the tick itself sends the request. The detail then adds that to
  // the price, for there is no further button to press.
  const { flow, subject, state, words, price } = useFlow();
  return (
    <div data-is-awaited={isAwaited} className={styles.order}>
      {subject.kind === "animal" && <FacingChoice />}
      {state.wouldLoseClothes && (
        <p data-cloth="honey" className={styles.note}>
          {words.greenClothes}
        </p>
      )}
      <Checkbox
        label={words.cloudConsent}
        detail={isAwaited ? `${price} · ${words.startsAtOnce}` : price}
        checked={state.consent}
        disabled={isBusy(state)}
        onChange={(consent) => void flow.setConsent(consent)}
      />
    </div>
  );
}
