/*
 * Draws the duel's state as layers on a stage of fixed proportions: targets, fighters, shots,
 * marks, the callout and the countdown. Positions are shares of the stage that come from
 * stage-layout and reach the stylesheet as custom properties, so the elements line up with each
 * other at any size. It holds no state: a shot moves because its progress has changed in the state
 * it is given.
 */
import type { CSSProperties } from "react";
import { lerp } from "../../../shell/numbers";
import { PLAYER_IDS, type PlayerId } from "../../host/session/participants";
import { otherPlayer } from "../../kit/dual-roles";
import { FittedStage } from "../../kit/window/fitted-stage";
import { BARK_DUEL_ART, type DuelToken, PROGRESS_TOKENS } from "../bark-duel-art";
import { DUEL_LABELS, SCHOOL_LABELS } from "../bark-duel-phrases";
import type { Notice } from "../notices";
import { type BarkDuelCharacterId, barkDuelCharacters } from "../rules/characters";
import type { BarkDuelPlayer, BarkDuelState, DuelProjectile, Lane } from "../rules/duel-state";
import { DUEL_STAGE, laneX, ROW_FLOORS, ROW_MOUTHS } from "../stage-layout";
import type { StageMark } from "../stage-marks";
import { DuelPuppet } from "./duel-puppet";
import styles from "./duel-stage.module.css";
import { Token } from "./sprite";
import { countdownNumber } from "./use-duel";
import { Words } from "./words";

/**
 * The roster and the cards read this too, so a seat has the same cloth wherever it appears.
 */
export const SEAT_CLOTHS = { p1: "scarf", p2: "teal" } as const;

/**
 * Breeds that aren't listed fall back to the scream in Shot.
 */
const SKILL_SHOTS: Partial<Record<BarkDuelCharacterId, DuelToken>> = {
  teddy: "ring",
  shiba: "scream",
  ragdoll: "pillow",
};
/** The skills that strike the lane which they have locked. */
const LOCKS_ON: readonly BarkDuelCharacterId[] = ["corgi", "maine-coon", "orange-cat", "calico"];

/** The lanes in which the countdown is shown: nobody stands there yet. */
const OUTER_LANES = [0, 2] as const;

/**
 * The extra properties come last, so they would win over the position.
 */
const placed = (lane: Lane, y: number, more?: object) => ({ "--x": laneX(lane), "--y": y, ...more }) as CSSProperties;

function Shot({
  shot: { ownerId, lane, kind, progress, damage },
  breed,
}: {
  shot: DuelProjectile;
  breed: BarkDuelCharacterId;
}) {
  // Runs from the owner's mouth to the other's: a shot by p1 starts at 0.68, is at 0.48 halfway
  // and arrives at 0.28.
  const y = lerp(ROW_MOUTHS[ownerId], ROW_MOUTHS[otherPlayer(ownerId)], progress);
  // Three factors: nearer the bottom is larger, a new shot swells to full size by a progress of
  // 0.15, and more damage is larger. Halfway, with 13 damage, that is 1.03 * 1 * 1.2, about 1.24.
  const size = (0.55 + y) * Math.min(1, 0.4 + 4 * progress) * (0.7 + damage / 26);
  const token = kind === "skill" ? (SKILL_SHOTS[breed] ?? "scream") : kind === "combo" ? "shout" : "bubble";
  // A skill shot turns by 300 degrees over its flight; the others sway by at most 9 degrees to
  // either side.
  const tilt = kind === "skill" ? 300 * progress : 9 * Math.sin(9 * progress);
  return (
    <div
      className={styles.shot}
      data-testid="duel-shot"
      data-owner={ownerId}
      data-kind={kind}
      style={placed(lane, y, { scale: size, rotate: `${tilt}deg` })}
    >
      <Token token={token}>
        {kind !== "skill" && <Words of={SCHOOL_LABELS[barkDuelCharacters[breed].school].call} />}
      </Token>
    </div>
  );
}

/**
 * Blocked hits, misses and refusals share the ring; a plain hit has its own burst. The number is
 * left out when damage is absent or 0.
 */
function Mark({ mark: { seat, lane, kind, damage, token } }: { mark: StageMark }) {
  const strip = kind === "hit" ? BARK_DUEL_ART.hit : BARK_DUEL_ART.ring;
  return (
    <div className={styles.mark} data-kind={kind} style={placed(lane, ROW_MOUTHS[seat])}>
      <i className={styles.burst} style={{ backgroundImage: `url("${strip.src}")` }} />
      {token && <Token token={token} className={styles.stamp} />}
      {damage ? <b>-{damage}</b> : null}
    </div>
  );
}

/** The opponent's lane that a fighter watches: its skill's target or, for a collie, where the opponent has gone. */
function watchedLane(self: BarkDuelPlayer, foe: BarkDuelPlayer): Lane | null {
  // The collie has no locked lane to show, so its mark follows the opponent for as long as either
  // timer runs.
  if (self.characterId === "border-collie")
    return self.opponentMoveWindowMs > 0 || self.skillEffectMs > 0 ? foe.lane : null;
  // For the other breeds, the mark is there only during the wind-up, and stays on the locked lane
  // even if the opponent leaves it.
  return self.skillWindupMs > 0 && LOCKS_ON.includes(self.characterId) ? self.skillTargetLane : null;
}

interface DuelStageProps {
  state: BarkDuelState;
  marks: readonly StageMark[];
  names: Record<PlayerId, Notice>;
  callout: Notice;
}

/**
 * The countdown's number is keyed by its value, so each new number mounts afresh. It appears
 * twice, and the copy in lane 2 is hidden from screen readers so that it isn't read out twice.
 */
export function DuelStage({ state, marks, names, callout }: DuelStageProps) {
  const { players } = state;
  // Shots still in flight vanish as soon as the duel is decided.
  const projectiles = state.winnerId ? [] : state.projectiles;
  return (
    <FittedStage
      {...DUEL_STAGE}
      className={styles.stage}
      style={{ backgroundImage: `url("${BARK_DUEL_ART.arena.src}")` }}
    >
      {PLAYER_IDS.map((seat) => {
        // Lane 0 is a real lane, so the check below compares with null; a test for truth would
        // lose the mark there.
        const lane = watchedLane(players[seat], players[otherPlayer(seat)]);
        return (
          lane !== null && (
            <div
              key={seat}
              className={styles.target}
              data-cloth={SEAT_CLOTHS[seat]}
              style={placed(lane, ROW_FLOORS[otherPlayer(seat)])}
            >
              <Token token={PROGRESS_TOKENS[players[seat].characterId]} />
            </div>
          )
        );
      })}
      {PLAYER_IDS.map((seat) => (
        <DuelPuppet key={seat} state={state} seat={seat} name={names[seat]} />
      ))}
      {projectiles.map((shot, index) => (
        <Shot key={index} shot={shot} breed={players[shot.ownerId].characterId} />
      ))}
      {marks.map((mark) => (
        <Mark key={mark.id} mark={mark} />
      ))}
      <Words role="status" of={callout} className={styles.callout} data-testid="duel-callout" />
      {state.phase === "countdown" &&
        OUTER_LANES.map((lane) => (
          <div key={lane} aria-hidden={lane > 0} className={styles.countdown} style={placed(lane, 0.63)}>
            <b key={countdownNumber(state)}>{countdownNumber(state)}</b>
            <span>{DUEL_LABELS.getReady}</span>
          </div>
        ))}
    </FittedStage>
  );
}
