import { actionLabel } from "../../character/actions/action-labels";
import type { AnimationState } from "../../rig/clips/clip";
import { parseWeaponState } from "../../rig/equipment/state-keys";
import type { DesktopLocale } from "../../shell/locale";
import type { TextTable } from "../../shell/texts";
import { bubbleTexts } from "./bubble-texts";
import { activityPhrases } from "./phrases/activity-texts";
import { animalPhrases } from "./phrases/animal-texts";
import { everydayPhrases } from "./phrases/everyday-texts";
import { feelingPhrases } from "./phrases/feeling-texts";
import { interactionPhrases } from "./phrases/interaction-texts";
import { sparringPhrases } from "./phrases/sparring-texts";
import { type SpokenState, STATE_EMOJI } from "./state-emoji";

const PHRASES: TextTable<SpokenState> = {
  ...everydayPhrases,
  ...sparringPhrases,
  ...interactionPhrases,
  ...animalPhrases,
  ...feelingPhrases,
  ...activityPhrases,
  // On the skeleton a move is the same move.
  skeletalIdle: everydayPhrases.idle,
  skeletalWave: everydayPhrases.greet,
  skeletalTurnAround: everydayPhrases.turnAround,
  skeletalMountHorse: everydayPhrases.mountHorse,
  skeletalHorseRide: everydayPhrases.horseRide,
  skeletalDismountHorse: everydayPhrases.dismountHorse,
  skeletalAttack: sparringPhrases.attack,
  skeletalHeavyAttack: sparringPhrases.heavyAttack,
  skeletalComboAttack: sparringPhrases.comboAttack,
  skeletalDefense: sparringPhrases.defense,
  skeletalDodge: sparringPhrases.dodge,
  skeletalParry: sparringPhrases.parry,
  skeletalFallDown: sparringPhrases.fallDown,
  skeletalGetUp: sparringPhrases.getUp,
  skeletalStunned: sparringPhrases.stunned,
  skeletalSpinKick: sparringPhrases.spinKick,
  skeletalKnockAway: sparringPhrases.knockAway,
  skeletalGetHit: sparringPhrases.getHit,
};

const isSpoken = (state: AnimationState): state is SpokenState => Object.hasOwn(STATE_EMOJI, state);

/** What the companion says about what it is doing. */
export function statusLine(state: AnimationState, locale: DesktopLocale): string {
  if (isSpoken(state)) return `${STATE_EMOJI[state]} ${PHRASES[state][locale]}`;
  // Only the Chinese line is short enough to name the weapon too.
  const attack = parseWeaponState(state);
  const weaponName = attack && locale === "zh-CN" ? `${attack.weapon.name} · ${attack.direction.shortLabel}` : "";
  if (attack) return `⚔️ ${weaponName}${bubbleTexts.attack[locale]}`;
  const name = locale === "zh-CN" ? "" : actionLabel(locale, state, "");
  return `✨ ${name ? `${name}…` : bubbleTexts.inMotion[locale]}`;
}
