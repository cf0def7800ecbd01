import type { CSSProperties } from "react";
import { Verbatim } from "../../kit/window/verbatim";
import { LABELS } from "../labels";
import { type CombatFighter, DANGER_HP_SHARE, healthShare } from "../rules/fighter";
import styles from "./fighter-card.module.css";
import { SEAT_CLOTHS, SeatLabel } from "./seat-label";

interface CombatMeterProps {
  kind: "hp" | "poise" | "stamina";
  value: number;
  max: number;
  testId?: string;
}

function CombatMeter({ kind, value, max, testId }: CombatMeterProps) {
  const shown = Math.ceil(value);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a <meter> can hold neither words nor a second bar
    <div
      role="meter"
      aria-label={LABELS[kind]}
      aria-valuenow={shown}
      aria-valuemax={max}
      data-testid={testId}
      data-kind={kind}
      className={styles.meter}
      style={{ "--share": value / max } as CSSProperties}
    >
      <span>{LABELS[kind]}</span>
      <b>{shown}</b>
    </div>
  );
}

export function FighterCard({ fighter, name }: { fighter: CombatFighter; name: string }) {
  const { id } = fighter;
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
