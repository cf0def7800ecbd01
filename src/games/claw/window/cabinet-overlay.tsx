/*
 * Lays the words, the companion and the latest catches over the picture of the machine. It keeps
 * no state of its own: the phase and the last grab choose the companion's mood, and the mood
 * chooses its role. The advice bubble appears only while aiming, and the combo badge from the
 * second delivery in a row. Both are keyed by what they show, so a change mounts a new element
 * instead of altering the old one. The tray holds the last four catches.
 */
import { LOOKS } from "../../../actions/faces/looks";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { GameCharacter } from "../../host/session/participants";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import type { CompanionRole } from "../../kit/companion-role";
import { LiveFigure } from "../../kit/window/live-figure";
import { CLAW_GRADE_CAPTIONS, CLAW_LABELS, CLAW_PHASE_CAPTIONS } from "../claw-phrases";
import type { ClawState, GripHint } from "../claw-state";
import { CLAW_TEXTS } from "../claw-texts";
import styles from "./cabinet-overlay.module.css";
import { ToyPicture } from "./toy-picture";

/**
 * Outside the component, so each render passes the same array.
 */
const SPRITES = ["cheer"] as const;
/** The claw is always to the right of the companion. */
const ROLES = {
  watching: { state: "skeletalIdle", look: LOOKS.right },
  tense: {
    state: "skeletalIdle",
    look: { eyes: "wide", glance: 1, brows: "raised", mouth: "mouth-o" },
    arms: [0.4, 0.4],
  },
  cheering: { state: "cheer", every: 1800 },
  sorry: { state: "skeletalIdle", look: LOOKS.sulking },
} satisfies Record<string, CompanionRole>;

/**
 * Lifting, returning, releasing and celebrating reach the last line, where the outcome of the
 * latest grab decides. The tense phases are handled before it because lastGrab may still describe
 * the previous drop then. No grab at all counts as sorry.
 */
function moodOf({ phase, lastGrab }: ClawState): keyof typeof ROLES {
  if (phase === "descending" || phase === "closing") return "tense";
  if (phase === "ready" || phase === "aiming" || phase === "round-over") return "watching";
  return lastGrab?.outcome === "caught" ? "cheering" : "sorry";
}

/**
 * The hint is handed in rather than worked out here, so that the overlay and the control panel
 * agree.
 */
interface CabinetOverlayProps {
  state: ClawState;
  hint: GripHint;
  character: GameCharacter;
}

/** What lies over the picture of the machine: the words on its sign, the companion, and the catches in the chute. */
export function CabinetOverlay({ state, hint, character }: CabinetOverlayProps) {
  const texts = useLocalizedMessages(CLAW_TEXTS);
  const mood = moodOf(state);
  // Completes the captions of the grades with the two hints that aren't grades, then picks the one
  // for the current hint.
  const advice = { ...CLAW_GRADE_CAPTIONS, guaranteed: CLAW_LABELS.assist, "by-eye": texts.byEye }[hint];
  const givenName = character.displayName.trim();
  // An empty name, or a bare P1 or P2 in either case, gives way to a general word for the pet. A
  // longer name such as "P12" is kept.
  const name = /^(p[12])?$/i.test(givenName) ? texts.pet : givenName;
  return (
    <div className={styles.overlay}>
      <p className={styles.sign} aria-live="polite">
        {CLAW_PHASE_CAPTIONS[state.phase]}
      </p>
      {state.combo > 1 && (
        <span key={state.combo} className={styles.combo}>
          {formatMessage(texts.combo, { count: state.combo })}
        </span>
      )}
      <figure className={styles.companion} data-mood={mood}>
        {state.phase === "aiming" && (
          <figcaption key={hint} data-hint={hint}>
            {advice}
          </figcaption>
        )}
        <div className={styles.figure} data-runtime-i18n-ignore="true">
          <LiveFigure
            src={character.imageSrc ?? GAME_CHARACTER_ART.combatWarm.src}
            alt={formatMessage(texts.watching, { name })}
            facing="right"
            sprites={SPRITES}
            plays={ROLES[mood]}
          />
        </div>
      </figure>
      <ul className={styles.tray} aria-label={CLAW_LABELS.latest}>
        {state.collection.capturedToyIds.slice(-4).map((id) => (
          <li key={id}>
            <ToyPicture definitionId={id} />
          </li>
        ))}
      </ul>
    </div>
  );
}
