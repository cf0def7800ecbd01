/*
 * Lets the user equip a weapon or a shield from a shelf and, while one is held, shows its own
 * controls below the shelf. Both pages read the chosen item through useWardrobe and keep no
 * selection of their own. A press goes to the Wardrobe object, which changes the draft and plays a
 * preview, and the page then renders again from the new draft. Taking the item off removes the
 * lower group and brings the hint back to the shelf.
 */
import { ATTACK_DIRECTIONS } from "../../../rig/equipment/attack-directions";
import { SHIELD_ACTIONS, type ShieldDefinition } from "../../../rig/equipment/shield-catalog";
import { shieldDescriptions, shieldNames } from "../../../rig/equipment/shield-texts";
import { attackLabels, weaponDescriptions, weaponNames } from "../../../rig/equipment/weapon-texts";
import { formatMessage } from "../../../shell/texts";
import { Button } from "../../../ui/button";
import { Badge } from "../../../ui/card";
import { Choice } from "../../../ui/choice";
import { Group, Row } from "../../../ui/group";
import { WeaponCombatPreview } from "../../training/window/weapon-combat-preview";
import styles from "./equipment-pages.module.css";
import { ShieldPreviewCanvas, WeaponPreviewCanvas } from "./equipment-pictures";
import { ItemShelf } from "./item-shelf";
import { useWardrobe } from "./use-wardrobe";

/**
 * A press on a patch names no direction, so attackWith keeps the one in the editor's state. A
 * press on an arrow passes the held weapon again with a new direction, which equips the same id
 * and plays that attack. The arrow glyph points right at angle 0 and CSS turns it clockwise, so an
 * angle of half pi would point it down.
 */
export function WeaponsPage() {
  const { wardrobe, offered, chosen, attackDirection, locale, words } = useWardrobe();
  // Patches are marked by object identity, so chosen and offered must hand out the same weapon
  // object; an equal copy would leave the held weapon unmarked.
  const { weapon: held } = chosen;
  return (
    <>
      <ItemShelf part="weapons" hint={held ? undefined : words.weaponHint}>
        {offered.weapons.map((weapon) => (
          <Choice
            key={weapon.id}
            picture={<WeaponPreviewCanvas weapon={weapon} />}
            label={weaponNames[weapon.id][locale]}
            title={weaponDescriptions[weapon.id][locale]}
            chosen={weapon === held}
            onClick={() => wardrobe.attackWith(weapon)}
          />
        ))}
      </ItemShelf>
      {held && (
        <Group
          title={formatMessage(words.equipped, { item: weaponNames[held.id][locale] })}
          hint={words.weaponHint}
          aside={
            <Button tone="quiet" size="small" onClick={() => wardrobe.removeWeapon()}>
              {words.unequipWeapon}
            </Button>
          }
        >
          <fieldset aria-label={words.attackDirection} className={styles.moves}>
            {ATTACK_DIRECTIONS.map(({ id, angle }) => (
              <Button
                key={id}
                size="small"
                title={attackLabels[id][locale]}
                aria-label={attackLabels[id][locale]}
                aria-pressed={id === attackDirection}
                onClick={() => wardrobe.attackWith(held, id)}
              >
                <span style={{ rotate: `${angle}rad` }}>➜</span>
              </Button>
            ))}
          </fieldset>
        </Group>
      )}
      {held && <WeaponCombatPreview weapon={held} direction={attackDirection} />}
    </>
  );
}

/**
 * A press on a patch names no action, so guardWith falls back to "block"; the buttons below pass
 * the held shield with their own action. The action is not kept in the state, which is why no
 * button here is marked as pressed, unlike the arrows for weapons. The action ids also serve as
 * text keys, so a new action needs a wardrobe text under its id.
 */
export function ShieldsPage() {
  const { wardrobe, offered, chosen, locale, words } = useWardrobe();
  const { shield: held } = chosen;
  // The multiplier is the share of damage that still gets through: 0.35 reads as 65 percent less.
  // Rounding also hides floating-point residue, as (1 - 0.9) * 100 comes to slightly under 10.
  const reductionOf = ({ damageMultiplier }: ShieldDefinition) =>
    formatMessage(words.damageReduction, { value: Math.round((1 - damageMultiplier) * 100) });
  return (
    <>
      <ItemShelf part="shields" hint={held ? undefined : words.shieldHint}>
        {offered.shields.map((shield) => (
          <Choice
            key={shield.id}
            picture={<ShieldPreviewCanvas shield={shield} />}
            label={shieldNames[shield.id][locale]}
            detail={reductionOf(shield)}
            title={shieldDescriptions[shield.id][locale]}
            chosen={shield === held}
            onClick={() => wardrobe.guardWith(shield)}
          />
        ))}
      </ItemShelf>
      {held && (
        <Group
          title={formatMessage(words.equipped, { item: shieldNames[held.id][locale] })}
          hint={words.shieldHint}
          aside={
            <Button tone="quiet" size="small" onClick={() => wardrobe.removeShield()}>
              {words.unequipShield}
            </Button>
          }
        >
          <Row>
            <Badge>{reductionOf(held)}</Badge>
            <Badge>{formatMessage(words.guardArc, { value: held.guardArcDegrees })}</Badge>
            <Badge>{formatMessage(words.staminaRate, { value: held.staminaPerSecond })}</Badge>
          </Row>
          <fieldset aria-label={words.shieldActions} className={styles.moves}>
            {SHIELD_ACTIONS.map(({ id }) => (
              <Button key={id} size="small" onClick={() => wardrobe.guardWith(held, id)}>
                {words[id]}
              </Button>
            ))}
          </fieldset>
        </Group>
      )}
    </>
  );
}
