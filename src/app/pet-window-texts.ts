/*
 * Holds, in six locales, the message that this version cannot play video characters.
 */
import { texts } from "../shell/texts";

export const petWindowTexts = texts({
  videoUnavailable: {
    "zh-CN": "此版本还不能播放视频角色。",
    "zh-TW": "此版本還不能播放影片角色。",
    en: "This version can’t play video characters yet.",
    es: "Esta versión aún no puede reproducir personajes de vídeo.",
    fr: "Cette version ne peut pas encore lire les personnages vidéo.",
    ja: "このバージョンでは動画キャラクターを再生できません。",
  },
});
