/*
 * Holds the reasons for turning a video down, each in six languages. The 256 MB are written out in
 * every `size` text and not taken from `MAX_VIDEO_FILE_BYTES`, so a new limit has to be entered in
 * both places.
 */
import { texts } from "../shell/texts";

export const videoRefusalTexts = texts({
  size: {
    "zh-CN": "短视频不能超过 256 MB。",
    "zh-TW": "短片不能超過 256 MB。",
    en: "A video can be at most 256 MB.",
    es: "El vídeo no puede superar los 256 MB.",
    fr: "La vidéo ne doit pas dépasser 256 Mo.",
    ja: "動画は 256 MB までです。",
  },
  unreadable: {
    "zh-CN": "无法读取短视频。",
    "zh-TW": "無法讀取短片。",
    en: "That video can’t be played. Try an MP4 or WebM file.",
    es: "No se puede reproducir ese vídeo. Prueba con un MP4 o WebM.",
    fr: "Cette vidéo est illisible. Essayez un fichier MP4 ou WebM.",
    ja: "この動画は再生できません。MP4 か WebM をお試しください。",
  },
  noDuration: {
    "zh-CN": "短视频没有有效时长。",
    "zh-TW": "短片沒有有效長度。",
    en: "That video doesn’t say how long it is. Export it again.",
    es: "Ese vídeo no indica su duración. Vuelve a exportarlo.",
    fr: "Cette vidéo n’indique pas sa durée. Exportez-la de nouveau.",
    ja: "動画の長さを読み取れません。書き出し直してください。",
  },
});
