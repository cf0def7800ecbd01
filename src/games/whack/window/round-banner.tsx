/*
 * Shows a card in two phases of the duel and nothing in the others. While a round is getting
 * ready, the card names the player's role and counts down; once the round is over, it gives the
 * outcome and what each side scored in it. Everything comes from the state passed in, and the
 * component keeps none of its own.
 */
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Card } from "../../../ui/card";
import { WHACK_LABELS, WHACK_ROLE_NAMES, WHACK_ROLE_NOTES } from "../whack-phrases";
import { roundOutcome } from "../whack-rules";
import type { WhackDuelState } from "../whack-state";
import { WHACK_TEXTS } from "../whack-texts";
import { RoleDoll } from "./role-doll";
import styles from "./round-banner.module.css";

const ROUND_TITLES = { win: "roundWin", loss: "roundLoss", draw: "roundDraw" } as const;

/** Counts a round in and sums it up. */
export function RoundBanner({ state }: { state: WhackDuelState }) {
  const texts = useLocalizedMessages(WHACK_TEXTS);
  const { phase, roles, scores } = state;
  const first = state.roundIndex === 0;
  // Rounded up, so 2400 ms show 3, and the floor of 1 keeps a 0 from appearing at the end. The
  // count is also the key of its element, which React therefore mounts anew for each number.
  const count = Math.max(1, Math.ceil(state.readyMs / 1000));
  if (phase === "ready") {
    return (
      <Card role="alert" className={styles.banner}>
        <RoleDoll part={roles.p1} />
        <div>
          <p>{first ? WHACK_LABELS.firstRound : WHACK_LABELS.secondRound}</p>
          <h2>
            {WHACK_LABELS.you} · {WHACK_ROLE_NAMES[roles.p1]}
          </h2>
          <p>{WHACK_ROLE_NOTES[roles.p1]}</p>
        </div>
        <strong key={count}>{count}</strong>
      </Card>
    );
  }
  if (phase !== "round-over") return null;
  return (
    <Card role="alert" className={styles.banner}>
      <div className={styles.summary}>
        <h2>{texts[ROUND_TITLES[roundOutcome(state)]]}</h2>
        <h3>
          {WHACK_LABELS.you} +{scores.p1.round} · {texts.pet} +{scores.p2.round}
        </h3>
        <p>{first ? WHACK_LABELS.swapping : WHACK_LABELS.addingUp}</p>
      </div>
    </Card>
  );
}
