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

/** What `buttons` says of the left, the right and the middle button. */
const ALONE = [1, 2, 4];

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
          onPointerDown={(event) => {
            event.currentTarget.setPointerCapture(event.pointerId);
            // Only the mouse event that follows tells whether this is the second press of a double click.
            if (event.pointerType === "mouse") return;
            event.preventDefault();
            controls.press(control, "pointer");
          }}
          onMouseDown={(event) => {
            event.preventDefault();
            // A button pressed while another is down has no pointer event, so nothing would end its press.
            if (ALONE.includes(event.buttons)) controls.press(control, "pointer");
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
