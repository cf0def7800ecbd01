import { texts } from "../../shell/texts";

export const actionNameTexts = texts({
  resting: {
    "zh-CN": "桌面常驻动作",
    "zh-TW": "桌面常駐動作",
    en: "Desktop idle action",
    es: "Acción de reposo",
    fr: "Action de repos",
    ja: "デスクトップ待機アクション",
  },
});
