import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import type { DesktopGameProps } from "../../../kit/game-props";
import { useKeyPresses } from "../../../kit/window/use-key-presses";
import { TABLETOP_FX } from "../../tabletop-art";
import { TABLETOP_LABELS } from "../../tabletop-phrases";
import { TabletopCelebration } from "../../window/celebration";
import { DuelTable } from "../../window/duel-table";
import { portraitsOf } from "../../window/players";
import { TabletopFrame } from "../../window/tabletop-frame";
import { useTabletopMatch } from "../../window/use-tabletop-match";
import { RPS_LABELS, rpsStatus, THROW_LABELS } from "../rps-phrases";
import { RPS_RULES, type RpsState } from "../rps-rules";
import { RPS_TEXTS } from "../rps-texts";
import styles from "./rps-game.module.css";
import { HAND_ART, RpsHand } from "./rps-hand";
import { CHOICES, ThrowChoices } from "./throw-choices";

const SHEETS = [...Object.values(HAND_ART).flatMap(({ reveal, win }) => [reveal, win]), TABLETOP_FX.celebrationBurst];

function Seal({ state: { outcome, throws } }: { state: RpsState }) {
  if (!outcome || !throws) return <span aria-hidden="true">VS</span>;
  return outcome === "win" ? THROW_LABELS[throws.player].winName : TABLETOP_LABELS.outcomes[outcome];
}

export function RockPaperScissorsGame(props: DesktopGameProps) {
  const match = useTabletopMatch(RPS_RULES, props);
  const { state, play, paused } = match;
  const texts = useLocalizedMessages(RPS_TEXTS);
  const portraits = portraitsOf(props.characterImageSrc);
  useKeyPresses(Object.fromEntries(CHOICES.map(({ sign, key }) => [`Digit${key}`, () => play(sign)])));

  return (
    <TabletopFrame
      game="rps"
      controls={match}
      portraits={portraits}
      sheets={SHEETS}
      score={state.score}
      roundLabel={formatMessage(texts.round, { round: state.round })}
      status={rpsStatus(state)}
      hints={[{ label: RPS_LABELS.goal }]}
      phase={state.phase}
      roundOutcome={state.outcome}
      matchOutcome={state.winner && state.outcome}
    >
      {state.phase === "reveal" && <TabletopCelebration kind="reveal" paused={paused} className={styles.celebration} />}
      <DuelTable
        duel={state}
        portraits={portraits}
        labels={RPS_LABELS.hands}
        piece={(side) => <RpsHand side={side} match={match} />}
        seal={<Seal state={state} />}
      >
        {!state.winner && <ThrowChoices chosen={state.outcome ? undefined : state.throws?.player} onChoose={play} />}
      </DuelTable>
    </TabletopFrame>
  );
}
