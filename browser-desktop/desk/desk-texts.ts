/*
 * Holds the words that the desk itself shows, in six languages, and picks the ones for the
 * browser. `deskWords` reads `navigator.language` anew at every call, normalizes it to a locale
 * and has `messagesIn` look up the table for it. Components call it while they render and take
 * single texts from the result by key, so no language is stored in any state.
 */
import { normalizeLocale } from "../../src/shell/locale";
import { messagesIn, texts } from "../../src/shell/texts";

/**
 * Each entry carries the same six locales, and a new one should too. Some keys are picked by a
 * value at run time and not written out where they are used: `quit` and `taken-over` are the
 * values of `Ending`, by which the desk looks up its last message, and `copied` or `copyByHand`
 * follows from the outcome of a clipboard write. Renaming one of these means changing that other
 * place as well. `open` is only a fallback, for a file dialog that brings no button label of its
 * own.
 */
export const deskTexts = texts({
  minimize: { "zh-CN": "最小化", "zh-TW": "最小化", en: "Minimize", es: "Minimizar", fr: "Réduire", ja: "最小化" },
  maximize: { "zh-CN": "最大化", "zh-TW": "最大化", en: "Maximize", es: "Maximizar", fr: "Agrandir", ja: "最大化" },
  closeWindow: {
    "zh-CN": "关闭窗口",
    "zh-TW": "關閉視窗",
    en: "Close window",
    es: "Cerrar ventana",
    fr: "Fermer la fenêtre",
    ja: "ウィンドウを閉じる",
  },
  dismiss: { "zh-CN": "知道了", "zh-TW": "知道了", en: "Dismiss", es: "Cerrar", fr: "Fermer", ja: "閉じる" },
  cancel: { "zh-CN": "取消", "zh-TW": "取消", en: "Cancel", es: "Cancelar", fr: "Annuler", ja: "キャンセル" },
  open: { "zh-CN": "打开", "zh-TW": "開啟", en: "Open", es: "Abrir", fr: "Ouvrir", ja: "開く" },
  location: { "zh-CN": "位置", "zh-TW": "位置", en: "Location", es: "Ubicación", fr: "Emplacement", ja: "場所" },
  parentFolder: {
    "zh-CN": "上一级文件夹",
    "zh-TW": "上一層資料夾",
    en: "Parent folder",
    es: "Carpeta superior",
    fr: "Dossier parent",
    ja: "ひとつ上のフォルダー",
  },
  missing: {
    "zh-CN": "找不到这个位置。",
    "zh-TW": "找不到這個位置。",
    en: "There is nothing to open there.",
    es: "No se encuentra esa ubicación.",
    fr: "Cet emplacement est introuvable.",
    ja: "その場所は見つかりません。",
  },
  copied: {
    "zh-CN": "已复制到剪贴板",
    "zh-TW": "已複製到剪貼簿",
    en: "Copied to the clipboard",
    es: "Copiado al portapapeles",
    fr: "Copié dans le presse-papiers",
    ja: "クリップボードにコピーしました",
  },
  copyByHand: {
    "zh-CN": "请手动复制",
    "zh-TW": "請手動複製",
    en: "Copy this by hand",
    es: "Copia este texto",
    fr: "Copiez ce texte",
    ja: "手動でコピーしてください",
  },
  openLink: {
    "zh-CN": "打开链接",
    "zh-TW": "開啟連結",
    en: "Open this link",
    es: "Abrir este enlace",
    fr: "Ouvrir ce lien",
    ja: "リンクを開く",
  },
  quit: {
    "zh-CN": "桌宠已退出，可以关闭这个标签页了。",
    "zh-TW": "桌寵已結束，可以關閉這個分頁了。",
    en: "The companion has quit. You can close this tab.",
    es: "El compañero se ha cerrado. Ya puedes cerrar esta pestaña.",
    fr: "Le compagnon est fermé. Vous pouvez fermer cet onglet.",
    ja: "コンパニオンを終了しました。このタブは閉じても大丈夫です。",
  },
  oldAddress: {
    "zh-CN": "这个地址是桌宠以前启动时用的。新地址显示在启动它的终端里。",
    "zh-TW": "這個網址是桌寵先前啟動時用的。新網址顯示在啟動它的終端機裡。",
    en: "This address is from an earlier start of the companion. The terminal where it was started shows the new one.",
    es: "Esta dirección es de un inicio anterior del compañero. La nueva aparece en la terminal donde se inició.",
    fr: "Cette adresse date d’un démarrage précédent du compagnon. La nouvelle s’affiche dans le terminal où il a été lancé.",
    ja: "これはコンパニオンを以前に起動したときのアドレスです。新しいアドレスは、起動したターミナルに表示されています。",
  },
  "taken-over": {
    "zh-CN": "桌面已在另一个标签页打开。",
    "zh-TW": "桌面已在另一個分頁開啟。",
    en: "The desktop has moved to another tab.",
    es: "El escritorio se ha abierto en otra pestaña.",
    fr: "Le bureau est ouvert dans un autre onglet.",
    ja: "デスクトップは別のタブで開いています。",
  },
});

/** The desk stands for the operating system, so it speaks the browser's language and not the application's. */
export const deskWords = () => messagesIn(deskTexts, normalizeLocale(navigator.language));
