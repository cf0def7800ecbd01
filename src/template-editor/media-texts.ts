import { texts } from "../shell/texts";

/** What the panels that take photos and videos have in common. */
export const mediaTexts = texts({
  front: { "zh-CN": "正面", "zh-TW": "正面", en: "Front", es: "Frente", fr: "Face", ja: "正面" },
  left: { "zh-CN": "左侧", "zh-TW": "左側", en: "Left", es: "Izquierda", fr: "Gauche", ja: "左" },
  right: { "zh-CN": "右侧", "zh-TW": "右側", en: "Right", es: "Derecha", fr: "Droite", ja: "右" },
  cancel: { "zh-CN": "取消", "zh-TW": "取消", en: "Cancel", es: "Cancelar", fr: "Annuler", ja: "キャンセル" },
});
