/*
 * Draws one side's die from the duel's state and keeps no state of its own. The phase picks the
 * picture: a tumbling strip while rolling, otherwise a still face from the sheet. A soft impact
 * joins it in the impact phase, and a celebration when this side has won the match. A pause is
 * handed on to whichever effect is running.
 */
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { resultFor } from "../../star-duel";
import { TABLETOP_FX } from "../../tabletop-art";
import type { Side } from "../../tabletop-rules";
import { TabletopCelebration } from "../../window/celebration";
import { SheetFrame, TabletopSpriteEffect } from "../../window/sprites";
import type { DiceState } from "../dice-rules";
import { DICE_TEXTS } from "../dice-texts";
import styles from "./plush-die.module.css";

export const TUMBLES = { player: TABLETOP_FX.diceTumbleRight, pet: TABLETOP_FX.diceTumbleLeft };

/** A side's die: thrown up from its pouffe, it tumbles and lands with a squash. */
export function PlushDie({ side, state, paused }: { side: Side; state: DiceState; paused: boolean }) {
  const texts = useLocalizedMessages(DICE_TEXTS);
  const { phase, faces, outcome, winner } = state;
  // Until the roll ends, the label, data-value and picture all withhold faces[side]. Afterwards
  // the sheet's frame is the face less one, so a 4 shows frame 3.
  const rolling = phase === "rolling";
  // The effects stand beside the die, since an element with the role img is presented as one
  // picture.
  return (
    <>
      {phase === "impact" && (
        <TabletopSpriteEffect
          strip={TABLETOP_FX.diceSoftImpact}
          effect="soft-impact"
          motion="decorative"
          paused={paused}
          className={styles.around}
        />
      )}
      {phase === "match-over" && winner === side && (
        <TabletopCelebration kind="match" paused={paused} className={styles.around} />
      )}
      <div
        role="img"
        aria-label={rolling ? texts[`${side}Rolling`] : formatMessage(texts[`${side}Rolled`], { value: faces[side] })}
        aria-busy={rolling}
        className={styles.die}
        data-side={side}
        data-phase={phase}
        data-value={rolling ? "rolling" : faces[side]}
        data-result={resultFor(side, outcome)}
      >
        {rolling ? (
          <TabletopSpriteEffect strip={TUMBLES[side]} effect="dice-tumble" motion="state" paused={paused} />
        ) : (
          <SheetFrame sheet={TABLETOP_FX.diceFaces} index={faces[side] - 1} />
        )}
      </div>
    </>
  );
}
