/*
 * Lets the user pick a seat and change that fighter's weapon and shield. The rack holds no choice
 * of its own: clicks go out through onSeatChange and onEquip, and the pressed buttons follow the
 * props that come back. Weapons come from a short fixed list, shields from the whole catalog.
 */
import { memo } from "react";
import { SHIELD_CATALOG } from "../../../rig/equipment/shield-catalog";
import { shieldDescriptions, shieldNames } from "../../../rig/equipment/shield-texts";
import { getWeapon } from "../../../rig/equipment/weapon-catalog";
import { weaponNames } from "../../../rig/equipment/weapon-texts";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import type { CompanionGear } from "../bout";
import { LABELS } from "../combat-phrases";
import { damageReduction, shieldReadout } from "../readouts";
import { FIGHTER_IDS, type FighterId } from "../rules/fighter";
import { GearPicture } from "./gear-picture";
import styles from "./gear-rack.module.css";
import { SeatLabel } from "./seat-label";

/**
 * Looked up once, when the module loads, and shown in this order. An id that getWeapon doesn't
 * find turns into an empty list, which flatMap drops, so the rack has one button fewer instead of
 * a broken one.
 */
const OFFERED_WEAPONS = ["moon-curved-blade", "frost-long-sword", "thunder-great-hammer"].flatMap(
  (id) => getWeapon(id) ?? [],
);

interface GearRackProps {
  /** Whose equipment is shown and changed. */
  seat: FighterId;
  /**
   * Compared with the ids on offer. If it is none of them, no weapon button is shown as pressed.
   */
  weaponId: string;
  shieldId: string;
  onSeatChange(seat: FighterId): void;
  /**
   * Called with one piece at a time, either `weaponId` or `shieldId`. The receiver has to keep the
   * other piece as it is.
   */
  onEquip(seat: FighterId, gear: CompanionGear): void;
}

/**
 * The page renders many times a second during a fight, and `memo` spares the rack and its canvases
 * that work. This holds only while the parent passes the same callbacks each time, as `equip` from
 * useCombat is. A function written inline in the parent would undo it.
 */
export const GearRack = memo(function GearRack({ seat, weaponId, shieldId, onSeatChange, onEquip }: GearRackProps) {
  const { locale } = useDesktopI18n();
  return (
    // A click must not focus a button, or Space would press it again instead of raising the guard.
    <div className={styles.rack} data-gear onMouseDownCapture={(event) => event.preventDefault()}>
      <fieldset aria-label={LABELS.seats} className={styles.seats} data-testid="combat-equipment-seat-selector">
        {FIGHTER_IDS.map((id) => (
          <Button key={id} size="small" aria-pressed={id === seat} onClick={() => onSeatChange(id)}>
            <SeatLabel seat={id} />
          </Button>
        ))}
      </fieldset>
      <fieldset aria-label={LABELS.weapons} className={styles.pegs}>
        {OFFERED_WEAPONS.map((weapon) => (
          <Button
            key={weapon.id}
            data-weapon-id={weapon.id}
            aria-label={weaponNames[weapon.id][locale]}
            title={weaponNames[weapon.id][locale]}
            aria-pressed={weapon.id === weaponId}
            onClick={() => onEquip(seat, { weaponId: weapon.id })}
          >
            <GearPicture gear={weapon} />
          </Button>
        ))}
      </fieldset>
      <fieldset aria-label={LABELS.shields} className={styles.pegs} data-testid="combat-shield-selector">
        {SHIELD_CATALOG.map((shield) => (
          <Button
            key={shield.id}
            data-shield-id={shield.id}
            aria-label={shieldNames[shield.id][locale]}
            title={`${shieldReadout(locale, shield)}\n${shieldDescriptions[shield.id][locale]}`}
            aria-pressed={shield.id === shieldId}
            onClick={() => onEquip(seat, { shieldId: shield.id })}
          >
            <GearPicture gear={shield} />
            <small>{damageReduction(shield)}%</small>
          </Button>
        ))}
      </fieldset>
    </div>
  );
});
