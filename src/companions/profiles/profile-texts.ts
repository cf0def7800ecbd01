import { texts } from "../../shell/texts";

/** The names that the application gives. They are stored in the language of that moment, like any other name. */
export const profileTexts = texts({
  firstPetName: {
    "zh-CN": "我的桌宠",
    "zh-TW": "我的桌寵",
    en: "My companion",
    es: "Mi compañero",
    fr: "Mon compagnon",
    ja: "マイコンパニオン",
  },
  furtherPetName: {
    "zh-CN": "桌宠 {number}",
    "zh-TW": "桌寵 {number}",
    en: "Companion {number}",
    es: "Compañero {number}",
    fr: "Compagnon {number}",
    ja: "コンパニオン {number}",
  },
  recoveredPetName: {
    "zh-CN": "已恢复桌宠 {number}",
    "zh-TW": "已復原桌寵 {number}",
    en: "Recovered companion {number}",
    es: "Compañero rescatado {number}",
    fr: "Compagnon retrouvé {number}",
    ja: "復元したコンパニオン {number}",
  },
});

/** Why a change of the companions is refused. */
export const profileRefusals = texts({
  "game-running": {
    "zh-CN": "请先结束当前游戏，再切换桌宠。",
    "zh-TW": "請先結束目前的遊戲，再切換桌寵。",
    en: "Finish the current game before you switch companions.",
    es: "Termina la partida antes de cambiar de compañero.",
    fr: "Terminez la partie en cours avant de changer de compagnon.",
    ja: "ゲームを終えてから、コンパニオンを切り替えてください。",
  },
  "no-backup": {
    "zh-CN": "这个文件夹不是桌宠备份。请选择导出时生成的那个文件夹。",
    "zh-TW": "這個資料夾不是桌寵備份。請選擇匯出時產生的那個資料夾。",
    en: "That folder isn’t a companion backup. Choose the folder that an export made.",
    es: "Esa carpeta no es la copia de seguridad de un compañero. Elige la carpeta que se creó al exportar.",
    fr: "Ce dossier n’est pas la sauvegarde d’un compagnon. Choisissez le dossier créé lors de l’export.",
    ja: "このフォルダーはコンパニオンのバックアップではありません。書き出したときにできたフォルダーを選んでください。",
  },
  "backup-damaged": {
    "zh-CN": "这个备份已损坏：无法读取 {files}。",
    "zh-TW": "這個備份已損毀：無法讀取 {files}。",
    en: "This backup is damaged: {files} can’t be read.",
    es: "Esta copia está dañada: no se puede leer {files}.",
    fr: "Cette sauvegarde est endommagée : impossible de lire {files}.",
    ja: "このバックアップは壊れています。{files} を読み込めません。",
  },
  "backup-too-large": {
    "zh-CN": "{file} 太大，桌宠备份装不下。",
    "zh-TW": "{file} 太大，桌寵備份裝不下。",
    en: "{file} is too large for a companion backup.",
    es: "{file} es demasiado grande para la copia de seguridad de un compañero.",
    fr: "{file} est trop volumineux pour la sauvegarde d’un compagnon.",
    ja: "{file} は大きすぎて、コンパニオンのバックアップに入りません。",
  },
  "backup-special-file": {
    "zh-CN": "{file} 是链接或特殊文件，不能放进桌宠备份。",
    "zh-TW": "{file} 是連結或特殊檔案，不能放進桌寵備份。",
    en: "{file} is a link or a special file, which a companion backup can’t contain.",
    es: "{file} es un enlace o un archivo especial y no puede estar en la copia de seguridad de un compañero.",
    fr: "{file} est un lien ou un fichier spécial : la sauvegarde d’un compagnon ne peut pas en contenir.",
    ja: "{file} はリンクか特殊なファイルなので、コンパニオンのバックアップに入れられません。",
  },
  "backup-foreign-address": {
    "zh-CN": "{file} 引用了桌宠文件以外的地址，不能放进桌宠备份。",
    "zh-TW": "{file} 引用了桌寵檔案以外的位址，不能放進桌寵備份。",
    en: "{file} refers to an address outside the companion’s own files, which a companion backup can’t do.",
    es: "{file} remite a una dirección ajena a los archivos del compañero y no puede estar en su copia de seguridad.",
    fr: "{file} renvoie à une adresse extérieure aux fichiers du compagnon : sa sauvegarde ne peut pas le contenir.",
    ja: "{file} はコンパニオンのファイル以外のアドレスを参照しているので、バックアップに入れられません。",
  },
  "newer-version": {
    "zh-CN": "这个桌宠来自更新版本的应用。请先更新应用，再试一次。",
    "zh-TW": "這個桌寵來自較新版本的應用程式。請先更新應用程式，再試一次。",
    en: "This companion comes from a newer version of the app. Update the app, then try again.",
    es: "Este compañero viene de una versión más reciente de la aplicación. Actualízala y vuelve a intentarlo.",
    fr: "Ce compagnon vient d’une version plus récente de l’application. Mettez-la à jour, puis réessayez.",
    ja: "このコンパニオンは新しいバージョンのアプリで作られています。アプリを更新してから、もう一度お試しください。",
  },
  "look-damaged": {
    "zh-CN": "这个桌宠的造型已损坏（无法读取 {files}），还不能备份。请先给它换一个新造型。",
    "zh-TW": "這個桌寵的造型已損毀（無法讀取 {files}），還不能備份。請先幫牠換一個新造型。",
    en: "This companion’s look is damaged ({files} can’t be read), so it can’t be backed up yet. Give it a new look first.",
    es: "El aspecto de este compañero está dañado (no se puede leer {files}) y todavía no se puede hacer su copia de seguridad. Dale antes un aspecto nuevo.",
    fr: "Le look de ce compagnon est endommagé (impossible de lire {files}) : il ne peut pas encore être sauvegardé. Donnez-lui d’abord un nouveau look.",
    ja: "このコンパニオンは見た目のデータが壊れていて（{files} を読み込めません）、まだバックアップできません。先に新しい見た目を設定してください。",
  },
  "look-generating": {
    "zh-CN": "当前造型正在生成，请完成或取消后再切换桌宠。",
    "zh-TW": "目前的造型正在生成，請完成或取消後再切換桌寵。",
    en: "A new look is being made. Let it finish, or cancel it, before you switch companions.",
    es: "Se está creando un nuevo aspecto. Espera a que termine o cancélalo antes de cambiar de compañero.",
    fr: "Un nouveau look est en cours de création. Attendez la fin ou annulez-le avant de changer de compagnon.",
    ja: "見た目を作成中です。完了を待つかキャンセルしてから、コンパニオンを切り替えてください。",
  },
});
