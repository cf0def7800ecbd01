import { memo } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { KeyCap } from "../../kit/window/frame/key-hints";
import { COMBAT_CONTROLS, COMBAT_KEY_BINDINGS, type CombatControl, type CombatControls } from "../combat-controls";
import { LABELS } from "../combat-phrases";
import { controlTexts } from "../combat-texts";
import styles from "./combat-game.module.css";

interface ControlPadProps {
  controls: CombatControls;
  /** What the player's fighter is doing. */
  lit: CombatControl | "none";
}

/** The keys as buttons for the pointer. The keyboard has the keys themselves, so Tab passes them by. */
export const ControlPad = memo(function ControlPad({ controls, lit }: ControlPadProps) {
  const texts = useLocalizedMessages(controlTexts);
  return (
    <fieldset aria-label={LABELS.controls} className={styles.pad}>
      {COMBAT_CONTROLS.map((control) => (
        <Button
          key={control}
          size="small"
          tabIndex={-1}
          data-testid={`combat-game-${control}`}
          aria-pressed={control === lit}
          onMouseDown={(event) => event.preventDefault()}
          onPointerDown={({ currentTarget, pointerId }) => {
            currentTarget.setPointerCapture(pointerId);
            controls.press(control, "pointer");
          }}
          onLostPointerCapture={() => controls.release(control, "pointer")}
        >
          <KeyCap>{COMBAT_KEY_BINDINGS[control].replace("Key", "")}</KeyCap>
          {texts[control]}
        </Button>
      ))}
    </fieldset>
  );
});
