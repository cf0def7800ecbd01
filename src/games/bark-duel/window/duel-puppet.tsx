/*
 * Draws one fighter as a labelled image, wholly from the duel's state and without state of its
 * own. The motion derived from the rules picks the pose, and the position goes to the stylesheet
 * as custom properties. Data attributes expose lane, motion and readiness.
 */
import type { CSSProperties } from "react";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import type { PlayerId } from "../../host/session/participants";
import { PLACE_LABELS } from "../bark-duel-phrases";
import { BREED_LABELS } from "../breed-phrases";
import { type Notice, wordsOf } from "../notices";
import { MOTION_POSES, puppetMotion } from "../puppet-motion";
import { JUMP_MS } from "../rules/actions";
import type { BarkDuelState } from "../rules/duel-state";
import { laneX, ROW_FLOORS } from "../stage-layout";
import styles from "./duel-puppet.module.css";
import { BreedSprite, Token } from "./sprite";

/**
 * The periods differ so that the two fighters don't blink in step.
 */
const BLINK = { everyMs: { p1: 2200, p2: 2900 }, forMs: 260 };

export function DuelPuppet({ state, seat, name }: { state: BarkDuelState; seat: PlayerId; name: Notice }) {
  const { locale } = useDesktopI18n();
  const player = state.players[seat];
  const { characterId, lane, airborneMs } = player;
  const motion = puppetMotion(state, seat);
  // For p1, a clock sum of 2300 leaves 100 after the division by 2200, which is below 260: the
  // eyes are shut.
  const blinks = motion === "idle" && (state.elapsedMs + state.countdownMs) % BLINK.everyMs[seat] < BLINK.forMs;
  // The height follows the rules' own timer: it is off the ground exactly while shots pass under it.
  const height = state.winnerId ? 0 : Math.sin((Math.PI * airborneMs) / JUMP_MS) ** 0.6;
  // The height goes from 0 up to 1 in mid-jump and back to 0. Once the duel is decided it is 0, so
  // nobody is left hanging in the air.
  const place = { "--x": laneX(lane), "--y": ROW_FLOORS[seat], "--height": height.toFixed(3) } as CSSProperties;
  const label = [name, BREED_LABELS[characterId].name, PLACE_LABELS[lane]!]
    .map((words) => wordsOf(words, locale))
    .join(", ");
  // Being unable to attack shows only in an idle fighter, so it doesn't hide another motion's
  // pose. It takes precedence over a blink.
  const isDazed = player.attackLockedMs > 0 && motion === "idle";
  return (
    <div
      role="img"
      aria-label={label}
      data-runtime-i18n-ignore="true"
      data-testid={`duel-puppet-${seat}`}
      data-seat={seat}
      data-breed={characterId}
      data-lane={lane}
      data-motion={motion}
      data-action={player.action}
      data-ready={player.skillReady && !state.winnerId}
      className={styles.puppet}
      style={place}
    >
      <div className={styles.body}>
        <BreedSprite
          breed={characterId}
          pose={isDazed ? "beaten" : blinks ? "blink" : MOTION_POSES[motion]}
          className={styles.toy}
        />
        {(player.poseReady || player.empoweredAttackMs > 0) && <Token token="sparkle" className={styles.glint} />}
      </div>
    </div>
  );
}
