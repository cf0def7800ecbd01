/*
 * Lays the readable parts of a duel over its stage: the coach's line during play, two meters with
 * the skill plate between them, and a banner before and after a round. The parts read one duel
 * object and keep no state of their own. The ref given to the stage comes from that object too,
 * next to the state and the coach's words.
 */
import type { ReactNode } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { FittedStage } from "../../kit/window/fitted-stage";
import { FISHING_GREEN_ZONE_HIGH, FISHING_GREEN_ZONE_LOW } from "../constants";
import { COVE_SIZE } from "../cove-layout";
import { FISHING_COPY } from "../fishing-texts";
import styles from "./fishing-pond.module.css";
import { ROLE_DOLLS } from "./role-dolls";
import type { FishingDuel } from "./use-fishing-duel";

/**
 * Both values are insets from their own edge, so the upper bound is taken from 100. Bounds of 40
 * and 70, for example, would give left 40% and right 30%.
 */
const GREEN_ZONE = { left: `${FISHING_GREEN_ZONE_LOW}%`, right: `${100 - FISHING_GREEN_ZONE_HIGH}%` };

interface MeterProps {
  label: string;
  /** 0..100 */
  value: number;
  note: string;
  cloth: "honey" | "scarf";
  children?: ReactNode;
}

/**
 * The text and the meter element take the rounded value while the bar takes the exact one, so 45.6
 * reads as 46% over a bar 45.6% wide. Children come before the bar in the track.
 */
function Meter({ label, value, note, cloth, children }: MeterProps) {
  return (
    <div className={styles.meter} data-cloth={cloth}>
      <strong>{label}</strong>
      <strong>{Math.round(value)}%</strong>
      <meter aria-label={label} max={100} value={Math.round(value)} />
      <div className={styles.track}>
        {children}
        <i style={{ width: `${value}%` }} />
      </div>
      <small>{note}</small>
    </div>
  );
}

/** The banner before a round and after it. */
function Interlude({ duel: { state, coach } }: { duel: FishingDuel }) {
  const copy = useLocalizedMessages(FISHING_COPY);
  const isFirstRound = state.roundIndex === 0;
  // Seconds are rounded up and held at 1 or more, so 2400 ms shows 3 and the countdown does not
  // show 0 in its last frame.
  if (state.phase === "ready") {
    return (
      <div key="ready" className={styles.banner} role="status">
        <img src={ROLE_DOLLS[coach.role]} alt="" />
        <small>{isFirstRound ? copy.ready : copy.swapping}</small>
        <h2>{formatMessage(copy.readyRole, { role: copy[coach.role] })}</h2>
        <p>{coach.objective}</p>
        <b>{Math.max(1, Math.ceil(state.readyMs / 1000))}</b>
      </div>
    );
  }
  // In any phase but these two the result is false, which React renders as nothing. The doll is
  // the winner's: the rod if the last record is a capture, otherwise the fish. The low flag is set
  // while the fish is in the upper half, since y grows downwards.
  return (
    state.phase === "round-over" && (
      <div key="over" className={styles.banner} data-low={state.fish.y < COVE_SIZE.height / 2} role="status">
        <img src={ROLE_DOLLS[state.records.at(-1)?.capture ? "rod" : "fish"]} alt="" />
        <small>{copy.roundOver}</small>
        <h2>{coach.result}</h2>
        <p>{isFirstRound ? copy.nextRound : copy.tallying}</p>
      </div>
    )
  );
}

/** The scene, with the coach in its sky and the meters on its sand. */
export function FishingPond({ duel }: { duel: FishingDuel }) {
  const copy = useLocalizedMessages(FISHING_COPY);
  const { stageRef, state, coach } = duel;
  // The role is the local player's. It selects the note under the tension meter and limits the
  // coach's ready mark to the fish, while the green zone takes its mark for either role.
  const isFish = coach.role === "fish";
  return (
    <FittedStage ref={stageRef} {...COVE_SIZE} role="group" aria-label={copy.title} data-testid="fishing-canvas-mount">
      {state.phase === "playing" && (
        <div className={styles.coach} data-ready={isFish && coach.timingReady} data-hooked={state.fish.hooked}>
          <strong aria-live="polite">{coach.headline}</strong>
          <span>{coach.detail}</span>
        </div>
      )}
      <div className={styles.gauges}>
        <Meter cloth="honey" label={copy.energy} value={state.fish.energy} note={coach.tideNote} />
        <div className={styles.skill} data-ready={coach.skillReady}>
          <strong>{coach.skillName}</strong>
          <small>{coach.skillLabel}</small>
        </div>
        <Meter
          cloth="scarf"
          label={copy.progress}
          value={state.rod.tension}
          note={isFish ? copy.greenFish : copy.greenRod}
        >
          <b style={GREEN_ZONE} data-ready={coach.timingReady} />
        </Meter>
      </div>
      <Interlude duel={duel} />
    </FittedStage>
  );
}
