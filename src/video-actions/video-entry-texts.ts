import { texts } from "../shell/texts";

/** The tray's entries that lead to the video studio: the first for a video character, the second for any other. */
export const videoEntryTexts = texts({
  manageUltraActions: {
    "zh-CN": "管理 Ultra 视频动作",
    "zh-TW": "管理 Ultra 影片動作",
    en: "Manage Ultra video actions",
    es: "Gestionar las acciones de vídeo Ultra",
    fr: "Gérer les actions vidéo Ultra",
    ja: "Ultra 動画アクションを管理",
  },
  changeCharacter: {
    "zh-CN": "更换 / 创建角色",
    "zh-TW": "更換 / 建立角色",
    en: "Change / create character",
    es: "Cambiar o crear personaje",
    fr: "Changer / créer un personnage",
    ja: "キャラクターを変更 / 作成",
  },
});
