/*
 * Shows a fighter's name and its meters for health, poise and stamina. FighterCard reads
 * everything from the fighter it is given and keeps no state, so it is only as fresh as its
 * parent's last render. CombatMeter gives the meters their common look and label.
 */
import { Meter } from "../../kit/window/meter";
import { Verbatim } from "../../kit/window/verbatim";
import { LABELS } from "../combat-phrases";
import { type CombatFighter, DANGER_HP_SHARE, healthShare } from "../rules/fighter";
import styles from "./fighter-card.module.css";
import { SEAT_CLOTHS, SeatLabel } from "./seat-label";

interface CombatMeterProps {
  kind: "hp" | "poise" | "stamina";
  value: number;
  max: number;
  testId?: string;
}

/**
 * `kind` picks the label and marks the element, and only "hp" also shows what was just lost.
 */
function CombatMeter({ kind, value, max, testId }: CombatMeterProps) {
  return (
    <Meter
      value={value}
      max={max}
      showsLoss={kind === "hp"}
      aria-label={LABELS[kind]}
      data-testid={testId}
      data-kind={kind}
      className={styles.meter}
    >
      <span>{LABELS[kind]}</span>
    </Meter>
  );
}

export function FighterCard({ fighter, name }: { fighter: CombatFighter; name: string }) {
  const { id } = fighter;
  // The limit itself counts as danger, since the share is compared with `<=`.
  return (
    <section
      data-cloth={SEAT_CLOTHS[id]}
      data-seat={id}
      data-danger={healthShare(fighter) <= DANGER_HP_SHARE}
      className={styles.card}
    >
      <h2>
        <i>
          <SeatLabel seat={id} />
        </i>
        <Verbatim>{name}</Verbatim>
      </h2>
      <CombatMeter kind="hp" value={fighter.hp} max={fighter.maxHp} testId={`combat-${id}-hp`} />
      <CombatMeter kind="poise" value={fighter.poise} max={fighter.maxPoise} />
      <CombatMeter kind="stamina" value={fighter.stamina} max={fighter.maxStamina} />
    </section>
  );
}
