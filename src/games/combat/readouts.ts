// The sentences around the arena, in one locale.

import { getShield, type ShieldDefinition } from "../../rig/equipment/shield-catalog";
import { shieldNames } from "../../rig/equipment/shield-texts";
import { weaponNames } from "../../rig/equipment/weapon-texts";
import { withOneDecimal } from "../../shell/decimals";
import type { DesktopLocale } from "../../shell/locale";
import { translate } from "../../shell/texts";
import type { GameParticipant } from "../host/session/participants";
import { translateRuntimeText } from "../runtime-phrases";
import type { GearSource } from "./bout";
import { BODY_PART_LABELS, GEAR_SOURCE_LABELS, LABELS, OUTCOME_LABELS } from "./combat-phrases";
import { combatTexts, seatTexts } from "./combat-texts";
import type { CombatArenaState } from "./rules/arena-state";
import { type BodyPartId, type CombatFighter, DANGER_HP_SHARE, type FighterId, healthShare } from "./rules/fighter";

/**
 * In points of stamina; a fighter with exactly this much is warned too.
 */
const LOW_STAMINA = 25;

/**
 * An unnamed `p1` is the companion even when its character is a fallback; in another seat a
 * fallback is a training partner, and any other unnamed character a partner fighter.
 */
export function fighterDisplayName(locale: DesktopLocale, { playerId, character }: GameParticipant): string {
  // A display name that just repeats the seat, such as “P2” for `p2`, counts as no name.
  const isUnnamed = character.source === "fallback" || character.displayName === playerId.toUpperCase();
  if (!isUnnamed) return character.displayName;
  const partner = character.source === "fallback" ? LABELS.trainingPartner : LABELS.partnerFighter;
  return translateRuntimeText(playerId === "p1" ? LABELS.companionFighter : partner, locale);
}

export function liveResult(
  locale: DesktopLocale,
  { fighters, lastImpact }: CombatArenaState,
  names: Record<FighterId, string>,
): string {
  // A broken guard goes before the last impact and hides it until `guardBreakMs` has run out; if
  // both are broken, the first in `fighters` is named.
  const broken = Object.values(fighters).find(({ guardBreakMs }) => guardBreakMs > 0);
  if (broken) return translate(locale, combatTexts.guardBroken, { name: names[broken.id] });
  // A new round has no impact, so the advice to approach shows until one is recorded.
  if (!lastImpact) return translateRuntimeText(LABELS.approach, locale);
  return translate(locale, combatTexts.impact, {
    outcome: translateRuntimeText(OUTCOME_LABELS[lastImpact.resolution.outcome], locale),
    part: translateRuntimeText(BODY_PART_LABELS[lastImpact.contact.hurtboxId as BodyPartId], locale),
    damage: lastImpact.resolution.damage,
  });
}

/**
 * The share of damage that the shield takes away, in whole percent. Rounding also removes
 * floating-point dust: a multiplier of 0.9 gives 9.999999999999998, shown as 10.
 */
export const damageReduction = ({ damageMultiplier }: ShieldDefinition) => Math.round((1 - damageMultiplier) * 100);

export function shieldReadout(locale: DesktopLocale, shield: ShieldDefinition): string {
  return translate(locale, combatTexts.shieldReadout, {
    name: shieldNames[shield.id][locale],
    reduction: damageReduction(shield),
    arc: shield.guardArcDegrees,
    drain: withOneDecimal(shield.staminaPerSecond, locale),
  });
}

/** The keys are explained to the player alone, so the rival's hint is empty until it is in trouble. */
export function defenseHint(locale: DesktopLocale, fighter: CombatFighter): string {
  const shield = getShield(fighter.shieldId);
  // The floor of 0.1 keeps the last moments from reading as zero: 20 ms would be 0.02 s.
  if (fighter.guardBreakMs > 0)
    return translate(locale, combatTexts.brokenHint, {
      seconds: withOneDecimal(Math.max(0.1, fighter.guardBreakMs / 1000), locale),
    });
  // Comes before the stamina warning, so a fighter who guards with little stamina is told of the
  // drain, not of the danger.
  if (shield && fighter.defenseMode === "guard")
    return translate(locale, combatTexts.guardingHint, { shield: shieldNames[shield.id][locale] });
  if (fighter.stamina <= LOW_STAMINA) return translateRuntimeText(LABELS.lowStamina, locale);
  if (healthShare(fighter) <= DANGER_HP_SHARE) return translateRuntimeText(LABELS.lowHealth, locale);
  return fighter.id === "player" ? translateRuntimeText(LABELS.defenseKeys, locale) : "";
}

export function gearSourceText(locale: DesktopLocale, source: GearSource): string {
  if (source.kind === "chosen") return translate(locale, combatTexts.chosen, { seat: seatTexts[source.seat][locale] });
  if (source.kind !== "synced") return translateRuntimeText(GEAR_SOURCE_LABELS[source.kind], locale);
  // A missing weapon or shield gives no name and is dropped by `flatMap`, so a shield alone stands
  // without “ + ”.
  const names = [source.weapon && weaponNames[source.weapon.id], source.shield && shieldNames[source.shield.id]];
  return translate(locale, combatTexts.synced, { gear: names.flatMap((name) => name?.[locale] ?? []).join(" + ") });
}
