/*
 * Holds the words, in six languages, of the question that `useReplacedLook` asks before a look is
 * replaced. There `question` becomes the title, `keep` the answer no and `replace` the answer yes,
 * with one of the two consequences between them.
 */
import { texts } from "../../shell/texts";

/**
 * `consequenceWithActions` is shown just for a photo whose rig has custom actions, so
 * `consequence` has to be true of every other look that is asked about. Both quote the name of the
 * place to export from, which must be changed in both if it is renamed.
 */
export const replacedLookTexts = texts({
  question: {
    "zh-CN": "要替换现在的造型吗？",
    "zh-TW": "要取代現在的造型嗎？",
    en: "Replace the present look?",
    es: "¿Reemplazar el aspecto actual?",
    fr: "Remplacer le look actuel ?",
    ja: "いまの見た目を置き換えますか？",
  },
  consequence: {
    "zh-CN": "现在的造型将无法找回。想留着它，请先在“管理桌宠”里导出这个桌宠。",
    "zh-TW": "現在的造型將無法找回。想留著它，請先在「管理桌寵」裡匯出這個桌寵。",
    en: "It can’t be brought back. To keep it, export this companion under “Manage companions” first.",
    es: "No se podrá recuperar. Para conservarlo, exporta antes este compañero en «Gestionar compañeros».",
    fr: "Il ne pourra pas être récupéré. Pour le garder, exportez d’abord ce compagnon sous « Gérer les compagnons ».",
    ja: "いまの見た目は元に戻せません。残したいときは、先に「コンパニオンを管理」で書き出してください。",
  },
  consequenceWithActions: {
    "zh-CN": "现在的造型和它的自定义动作都将无法找回。想留着它们，请先在“管理桌宠”里导出这个桌宠。",
    "zh-TW": "現在的造型和它的自訂動作都將無法找回。想留著它們，請先在「管理桌寵」裡匯出這個桌寵。",
    en: "Neither the look nor its custom actions can be brought back. To keep them, export this companion under “Manage companions” first.",
    es: "No se podrán recuperar ni el aspecto ni sus acciones personalizadas. Para conservarlos, exporta antes este compañero en «Gestionar compañeros».",
    fr: "Ni le look ni ses actions personnalisées ne pourront être récupérés. Pour les garder, exportez d’abord ce compagnon sous « Gérer les compagnons ».",
    ja: "いまの見た目とオリジナルアクションは元に戻せません。残したいときは、先に「コンパニオンを管理」で書き出してください。",
  },
  keep: {
    "zh-CN": "先不替换",
    "zh-TW": "先不取代",
    en: "Not yet",
    es: "Todavía no",
    fr: "Pas encore",
    ja: "まだ置き換えない",
  },
  replace: {
    "zh-CN": "替换",
    "zh-TW": "取代",
    en: "Replace it",
    es: "Reemplazarlo",
    fr: "Le remplacer",
    ja: "置き換える",
  },
});
