/*
 * Shows the state of a training attack in words and figures beside the canvas. The parts hold no
 * state of their own: each render derives its texts from the attack's profile and from the
 * progress, target and impact handed in. The phase of the action is worked out from the progress,
 * and the result of a blow takes its place as soon as there is an impact.
 */
import { type CombatActionProfile, type CombatPhase, evaluateActionFrame } from "../../../rig/combat/action-profile";
import { asPercent } from "../../../shell/slider-range";
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { TrainingAttackState } from "../training-attack";
import { boneOfHurtbox, DUMMY_MAXIMUM } from "../training-dummy";
import { hitboxReach } from "../training-scene";
import { trainingTexts } from "../training-texts";
import styles from "./weapon-combat-preview.module.css";

const OUTCOME_TEXTS = {
  miss: "outcomeMiss",
  hit: "outcomeHit",
  blocked: "outcomeBlocked",
  parried: "outcomeParried",
  evaded: "outcomeEvaded",
} as const;
const BONE_TEXTS = {
  head: "bodyHead",
  chest: "bodyChest",
  core: "bodyCore",
  legL: "bodyLeftLeg",
  legR: "bodyRightLeg",
} as const;

/**
 * Whole numbers for the tooltips of the tape: 0.333 becomes 33. The visible texts use asPercent,
 * which takes the locale into account.
 */
const percent = (share: number) => Math.round(share * 100);

/**
 * Whatever is neither active nor recovery reads as the charge, and so does a moment without a
 * phase.
 */
const phaseText = (phase: CombatPhase | null) =>
  phase?.role === "active" ? "phaseActive" : phase?.role === "recovery" ? "phaseRecovery" : "phaseCharge";

interface ReadoutProps {
  profile: CombatActionProfile;
  state: TrainingAttackState;
}

function Meter({ text, value, cloth }: { text: string; value: number; cloth: string }) {
  return (
    <label data-cloth={cloth}>
      {formatMessage(text, { current: value, max: DUMMY_MAXIMUM })}
      <progress value={value} max={DUMMY_MAXIMUM} />
    </label>
  );
}

export function LiveResult({ profile, state: { progress, target, impact } }: ReadoutProps) {
  const words = useLocalizedMessages(trainingTexts);
  // Before contact there is no outcome and no damage, but the hold is already that of the
  // profile's offense, or 0 if it has none.
  const { outcome, damage, hitstopMs } = impact?.resolution ?? {
    outcome: null,
    damage: 0,
    hitstopMs: profile.offense?.hitstopMs ?? 0,
  };
  // Stays null without an impact, and the text then says that contact is awaited.
  const bone = impact && boneOfHurtbox(impact.contact.hurtboxId);
  const { phase } = evaluateActionFrame(profile, progress);
  // A null outcome leaves data-outcome off the element, so styles can tell a running attack from a
  // decided one. Damage of 12 is shown as "-12", and none as a plain 0.
  return (
    <div className={styles.result}>
      <p data-outcome={outcome}>
        {words.liveResult}
        <strong>{words[outcome ? OUTCOME_TEXTS[outcome] : phaseText(phase)]}</strong>
        {words[bone ? BONE_TEXTS[bone] : "waitingContact"]}
      </p>
      <p>
        <Meter text={words.hp} value={target.hp} cloth="scarf" />
        <Meter text={words.poise} value={target.poise} cloth="plum" />
      </p>
      <p data-outcome={outcome}>
        {words.damageThisAttack}
        <strong>{damage > 0 ? `-${damage}` : 0}</strong>
        {formatMessage(words.hitHolds, { ms: hitstopMs })}
      </p>
    </div>
  );
}

export function AttackFigures({ profile: { offense, hitboxes }, state: { progress } }: ReadoutProps) {
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(trainingTexts);
  // The range is that of the first hitbox, so a profile needs at least one. A profile without an
  // offense leaves the two damage figures blank. The labels serve as keys below and must differ
  // from each other in each language.
  const figures = [
    [words.baseDamage, offense?.damage],
    [words.poiseDamage, offense?.poiseDamage],
    [words.attackRange, Math.round(hitboxReach(hitboxes[0]!))],
    [words.actionProgress, asPercent(progress, locale)],
  ];
  return (
    <dl className={styles.figures}>
      {figures.map(([label, figure]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{figure}</dd>
        </div>
      ))}
    </dl>
  );
}

/** The attack's phases on a tape, and a pin that travels along it. */
export function PhaseTimeline({ profile: { phases }, state }: ReadoutProps) {
  const words = useLocalizedMessages(trainingTexts);
  const { locale } = useDesktopI18n();
  // The profile must have an active phase, or taking it apart here throws.
  const { start, end } = phases.find(({ role }) => role === "active")!;
  return (
    <div className={styles.timeline}>
      <p>
        <span>{words.attackLifecycle}</span>
        {formatMessage(words.strikesBetween, { start: asPercent(start, locale), end: asPercent(end, locale) })}
      </p>
      <div role="img" aria-label={words.timelineAria}>
        {phases.map((phase) => {
          const { role, start, end } = phase;
          const label = words[phaseText(phase)];
          // The share of time is the share of the tape: a phase from 0.3 to 0.5 grows by 0.2. The
          // pin is placed at progress times 100%, so it meets the right phase only while the
          // phases follow each other from 0 to 1 without gaps. The role is the key, so a role may
          // occur once.
          return (
            <span
              key={role}
              data-role={role}
              title={`${label} ${percent(start)}%–${percent(end)}%`}
              style={{ flex: end - start }}
            >
              {label}
            </span>
          );
        })}
        <i data-rewound={state.progress === 0} style={{ left: `${state.progress * 100}%` }} />
      </div>
    </div>
  );
}

export function AttackFacts() {
  const words = useLocalizedMessages(trainingTexts);
  const facts = [
    [words.grip, words.gripFact],
    [words.body, words.bodyFact],
    [words.hits, words.hitsFact],
  ];
  return (
    <dl className={styles.facts}>
      {facts.map(([name, fact]) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd>{fact}</dd>
        </div>
      ))}
    </dl>
  );
}
