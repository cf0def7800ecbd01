import { actionOf } from "../../actions/actions";
import type { AnimationState } from "../../rig/clips/clip";
import { parseWeaponState } from "../../rig/equipment/state-keys";
import type { DesktopLocale } from "../../shell/locale";
import { bubbleTexts } from "./bubble-texts";

/** What the companion says about what it is doing. */
export function statusLine(state: AnimationState, locale: DesktopLocale): string {
  const { phrase, emoji, names } = actionOf(state) ?? {};
  if (phrase) return `${emoji} ${phrase[locale]}`;
  // Only the Chinese line is short enough to name the weapon too.
  const attack = parseWeaponState(state);
  const weaponName = attack && locale === "zh-CN" ? `${attack.weapon.name} · ${attack.direction.shortLabel}` : "";
  if (attack) return `⚔️ ${weaponName}${bubbleTexts.attack[locale]}`;
  return `✨ ${names && locale !== "zh-CN" ? `${names[locale]}…` : bubbleTexts.inMotion[locale]}`;
}
