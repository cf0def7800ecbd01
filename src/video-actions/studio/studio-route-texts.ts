/*
 * Holds the title and the loading message of the studio's page in six languages, wrapped by the
 * shared `texts` helper.
 */
import { texts } from "../../shell/texts";

export const studioRouteTexts = texts({
  title: {
    "zh-CN": "Ultra 视频",
    "zh-TW": "Ultra 影片",
    en: "Ultra Video",
    es: "Vídeo Ultra",
    fr: "Vidéo Ultra",
    ja: "Ultra 動画",
  },
  loading: {
    "zh-CN": "正在准备 Ultra 视频工作台…",
    "zh-TW": "正在準備 Ultra 影片工作台…",
    en: "Preparing the Ultra Video studio…",
    es: "Preparando el estudio de Vídeo Ultra…",
    fr: "Préparation du studio Vidéo Ultra…",
    ja: "Ultra 動画スタジオを準備中…",
  },
});
