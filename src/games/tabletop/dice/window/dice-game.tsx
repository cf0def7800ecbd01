/*
 * Shows the dice duel and passes the user's throws to its rules. useTabletopMatch runs DICE_RULES
 * and gives back the current state, from which the texts, the button and both dice are drawn anew
 * at each render. The button and the keys call the same roll function.
 */
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import type { DesktopGameProps } from "../../../kit/game-props";
import { KeyCap } from "../../../kit/window/frame/key-hints";
import { useKeyPresses } from "../../../kit/window/use-key-presses";
import { TABLETOP_FX } from "../../tabletop-art";
import { TABLETOP_LABELS } from "../../tabletop-phrases";
import { DuelTable } from "../../window/duel-table";
import { portraitsOf } from "../../window/players";
import { TabletopFrame } from "../../window/tabletop-frame";
import { useTabletopMatch } from "../../window/use-tabletop-match";
import { DICE_LABELS } from "../dice-phrases";
import { DICE_RULES, type DiceState } from "../dice-rules";
import { DICE_TEXTS } from "../dice-texts";
import { PlushDie, TUMBLES } from "./plush-die";

/**
 * Made once outside the component, so that the frame gets the same array at each render.
 */
const SHEETS = [...Object.values(TUMBLES), TABLETOP_FX.diceSoftImpact, TABLETOP_FX.celebrationBurst];

function RollButton({ phase, onRoll }: { phase: DiceState["phase"]; onRoll(): void }) {
  // One value does two jobs: while it is set, it replaces the button's text and disables the
  // button. Null means that the dice can be thrown.
  const busyLabel = phase === "rolling" ? DICE_LABELS.rolling : phase === "impact" ? DICE_LABELS.landed : null;
  return (
    <Button size="large" tone="primary" data-testid="dice-roll" disabled={busyLabel !== null} onClick={onRoll}>
      {busyLabel ?? DICE_LABELS.roll} {!busyLabel && <KeyCap>Space</KeyCap>}
    </Button>
  );
}

export function DiceDuelGame(props: DesktopGameProps) {
  const match = useTabletopMatch(DICE_RULES, props);
  const { state, paused } = match;
  const { phase, outcome, winner, round, target, faces } = state;
  const texts = useLocalizedMessages(DICE_TEXTS);
  const portraits = portraitsOf(props.characterImageSrc);
  const roll = () => match.play("roll");
  // Neither the keys nor the button need to look at the phase, as DICE_RULES.play ignores a throw
  // that comes at the wrong time.
  useKeyPresses({ Space: roll, Enter: roll });

  // The faces add {player} and {pet} to the placeholders that a text may use.
  const filled = (text: string) => formatMessage(text, { round, target, ...faces });
  // A winner comes before the round's outcome, so the deciding throw announces the match: "player"
  // picks texts.playerWins. While the dice roll, both are unset, and the status below falls back
  // to the label for the phase.
  const verdict = winner ? texts[`${winner}Wins`] : outcome && texts[outcome];

  return (
    <TabletopFrame
      game="dice"
      controls={match}
      portraits={portraits}
      sheets={SHEETS}
      score={state.score}
      roundLabel={filled(texts.round)}
      status={verdict ? filled(verdict) : phase === "ready" ? DICE_LABELS.ready : DICE_LABELS.tumbling}
      hints={[{ label: filled(texts.goal) }]}
      phase={phase}
      roundOutcome={outcome}
      matchOutcome={phase === "match-over" ? outcome : null}
    >
      <DuelTable
        duel={state}
        portraits={portraits}
        labels={DICE_LABELS.dice}
        piece={(side) => <PlushDie side={side} state={state} paused={paused} />}
        seal={outcome ? TABLETOP_LABELS.outcomes[outcome] : <small>{filled(texts.compare)}</small>}
      >
        {phase !== "match-over" && <RollButton phase={phase} onRoll={roll} />}
      </DuelTable>
    </TabletopFrame>
  );
}
