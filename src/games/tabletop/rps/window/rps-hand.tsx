import type { CSSProperties } from "react";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { useRuntimeTranslator } from "../../../window/runtime-translator";
import { resultFor } from "../../star-duel";
import { TABLETOP_FX } from "../../tabletop-art";
import type { Side } from "../../tabletop-rules";
import { SheetFrame, TabletopSpriteEffect } from "../../window/sprites";
import type { TabletopMatch } from "../../window/use-tabletop-match";
import { RPS_LABELS, THROW_LABELS } from "../rps-phrases";
import { type RpsState, windupMs } from "../rps-rules";
import { RPS_TEXTS } from "../rps-texts";
import type { Throw } from "../throws";
import styles from "./rps-hand.module.css";

export const HAND_ART = {
  rock: { pose: 0, reveal: TABLETOP_FX.rpsRockReveal, win: TABLETOP_FX.rpsRockWin },
  scissors: { pose: 1, reveal: TABLETOP_FX.rpsScissorsReveal, win: TABLETOP_FX.rpsScissorsWin },
  paper: { pose: 2, reveal: TABLETOP_FX.rpsPaperReveal, win: TABLETOP_FX.rpsPaperWin },
};

/** The fists beat time three times, or less often if each beat would be shorter than this. */
const SHORTEST_BEAT_MS = 170;

/** A side's hand: a fist that waits, beats time, springs open, and then wins or wilts. */
export function RpsHand({ side, match }: { side: Side; match: TabletopMatch<RpsState, Throw> }) {
  const { state, pace, paused } = match;
  const texts = useLocalizedMessages(RPS_TEXTS);
  const translate = useRuntimeTranslator();
  const sign = state.phase === "windup" ? undefined : state.throws?.[side];
  const result = resultFor(side, state.outcome);
  const name = translate(sign ? THROW_LABELS[sign].name : RPS_LABELS.unshown[side]);
  const windup = windupMs(state, pace);
  const beats = Math.min(3, Math.ceil(windup / SHORTEST_BEAT_MS));
  const strip = result === "winner" ? "win" : "reveal";

  return (
    <div
      role="img"
      aria-label={result === "winner" ? formatMessage(texts.winningHand, { hand: name }) : name}
      className={styles.hand}
      style={{ "--beat": `${windup / beats}ms` } as CSSProperties}
      data-side={side}
      data-phase={state.phase}
      data-result={result}
      data-choice={sign ?? "hidden"}
    >
      {sign ? (
        <TabletopSpriteEffect
          key={strip}
          strip={HAND_ART[sign][strip]}
          effect={strip === "win" ? "rps-win-reaction" : "rps-hand-reveal"}
          motion="state"
          paused={paused}
        />
      ) : (
        <>
          <SheetFrame sheet={TABLETOP_FX.rpsHands} index={HAND_ART.rock.pose} />
          <span className={styles.secret}>{side === "pet" ? "?" : "···"}</span>
        </>
      )}
    </div>
  );
}
