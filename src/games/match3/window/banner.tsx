/*
 * Renders the turn timer and a legend of what each color yields. It keeps no state of its own: the
 * seconds, the running flag and the hurry flag are derived from the given state and phase on each
 * render, and reach the styles as data attributes. The legend takes one row per color from the
 * board's color list.
 */
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { MATCH3_COLORS } from "../board/match3-board";
import { STATUS_OF_COLOR } from "../board/move-yield";
import { screenTexts, statusTexts } from "../match3-texts";
import styles from "./banner.module.css";
import type { Match3View } from "./match3-play-scene";
import { Emblem, Gem } from "./sheet-icon";

/**
 * Compared with the rounded seconds, so the hurry begins once 5000 ms or less remain; 5001 ms
 * still counts as 6.
 */
const HURRY_SECONDS = 5;
/** What a color yields besides the damage that every match does. */
const YIELDS = {
  coral: "hp",
  aqua: "shield",
  sun: "energy",
  leaf: null,
  berry: "energy",
  pearl: "shield",
} as const;

/** What is written on the banner between the boards: the turn's timer, and what the pieces do. */
export function Banner({ state, phase }: Pick<Match3View, "state" | "phase">) {
  const texts = useLocalizedMessages(screenTexts);
  const statuses = useLocalizedMessages(statusTexts);
  // Rounding up keeps the 0 off the timer until the time is really gone. The ring measures its
  // path in seconds too: with 12 of 30 left, the dash covers 12 of 30 units, and the gap, given in
  // milliseconds, is too long for a second dash to appear.
  const seconds = Math.ceil(state.turnTimeRemainingMs / 1000);
  // In any other phase the hurry flag stays off as well, however few seconds remain.
  const running = phase === "turn-p1" || phase === "pet-thinking";
  return (
    <div className={styles.banner}>
      <div
        role="timer"
        aria-label={texts.turnTime}
        className={styles.timer}
        data-cloth={state.currentPlayer === "p1" ? "scarf" : "teal"}
        data-running={running}
        data-hurry={running && seconds <= HURRY_SECONDS}
      >
        <svg viewBox="-50 -50 100 100" aria-hidden="true">
          <circle r="43" />
          <circle r="43" pathLength={state.turnTimeMs / 1000} strokeDasharray={`${seconds} ${state.turnTimeMs}`} />
          <circle r="43" pathLength="40" />
        </svg>
        <b key={seconds}>{seconds}</b>
      </div>
      <table className={styles.legend} aria-label={texts.legend}>
        <caption>{texts.everyMatch}</caption>
        <thead>
          <tr>
            <th colSpan={2}>3+</th>
            <th>6+</th>
          </tr>
        </thead>
        <tbody>
          {MATCH3_COLORS.map((color) => (
            <tr key={color}>
              <td>
                <Gem color={color} />
              </td>
              <td>{YIELDS[color] ? texts[YIELDS[color]] : "–"}</td>
              <td aria-label={statuses[STATUS_OF_COLOR[color].type]}>
                <Emblem icon={STATUS_OF_COLOR[color].type} />
              </td>
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}
