/*
 * Shows the choice between fish and rod before a duel. The parent holds the choice: a click
 * reports a role, and the pressed state changes once the parent passes it back. Starting is a
 * separate callback without a role, so the parent must use the one it has kept.
 */
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { FittedStage } from "../../kit/window/fitted-stage";
import { useCardFocus } from "../../kit/window/frame/use-card-focus";
import { COVE_SIZE } from "../cove-layout";
import { FISHING_COVE } from "../fishing-art";
import type { FishingRole } from "../fishing-state";
import { FISHING_COPY } from "../fishing-texts";
import styles from "./role-choice.module.css";
import { ROLE_DOLLS } from "./role-dolls";

interface RoleChoiceProps {
  chosen: FishingRole;
  onChoose(role: FishingRole): void;
  onStart(): void;
}

export function RoleChoice({ chosen, onChoose, onStart }: RoleChoiceProps) {
  const copy = useLocalizedMessages(FISHING_COPY);
  const startButton = useCardFocus(0);
  // The role also builds the keys of its texts, so "fish" reads fishGoal and fishCard; a further
  // role would need those texts and a doll. The pictures have an empty alt because the button's
  // own text already names the role, and aria-pressed tells assistive technology which one is
  // chosen.
  return (
    <FittedStage {...COVE_SIZE} className={styles.choice}>
      <img className={styles.cove} src={FISHING_COVE.src} alt="" />
      <header>
        <h2>{copy.lobbyTitle}</h2>
        <p>{copy.lobbyBody}</p>
      </header>
      <fieldset aria-label={copy.changeRole}>
        {(["fish", "rod"] as const).map((role) => (
          <button
            key={role}
            type="button"
            aria-pressed={role === chosen}
            data-testid={`fishing-choose-${role}`}
            onClick={() => onChoose(role)}
          >
            <img src={ROLE_DOLLS[role]} alt="" />
            <strong>{role === "fish" ? copy.chooseFish : copy.chooseRod}</strong>
            <b>{copy[`${role}Goal`]}</b>
            <span>{copy[`${role}Card`]}</span>
          </button>
        ))}
      </fieldset>
      <Button ref={startButton} tone="primary" size="large" data-testid="fishing-start" onClick={onStart}>
        {copy.start}
      </Button>
      <p className={styles.rule}>{copy.swapRule}</p>
    </FittedStage>
  );
}
