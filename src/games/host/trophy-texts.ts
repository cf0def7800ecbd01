/*
 * Supplies the words for trophies: the notice for one that can't be stored yet, and the trophy's
 * name, which is put together from the game's name or taken from the window titles, depending on
 * the locale.
 */
import { type DesktopGameId, gameDisplayName } from "../../companions/games/desktop-games";
import type { DesktopLocale } from "../../shell/locale";
import { texts } from "../../shell/texts";
import { WINDOW_TITLES } from "../../shell/window-texts";

/**
 * All six wordings promise a save without further action once there is space, so a change to that
 * behaviour touches each of them.
 */
export const trophyTexts = texts({
  unsaved: {
    "zh-CN": "奖杯暂时存不下来，磁盘可能已满。腾出空间后会自动保存。",
    "zh-TW": "獎盃暫時存不下來，磁碟可能已滿。騰出空間後會自動儲存。",
    en: "Your trophy can’t be saved yet. The disk may be full: free some space and it will be saved automatically.",
    es: "Aún no se puede guardar tu trofeo. Quizá el disco esté lleno: libera espacio y se guardará solo.",
    fr: "Votre trophée n’a pas encore pu être enregistré. Le disque est peut-être plein : libérez de la place et il s’enregistrera tout seul.",
    ja: "トロフィーをまだ保存できません。ディスクがいっぱいかもしれません。空きを作ると自動で保存されます。",
  },
});

/** Only simplified Chinese names the game. */
export const trophyName = (gameType: DesktopGameId, locale: DesktopLocale) =>
  locale === "zh-CN" ? `${gameDisplayName(locale, gameType)}奖杯` : WINDOW_TITLES.trophy[locale];
