import { texts } from "../../shell/texts";

/** The folder dialogs of export and import. */
export const backupTexts = texts({
  importPetTitle: {
    "zh-CN": "导入桌宠角色备份",
    "zh-TW": "匯入桌寵角色備份",
    en: "Import a companion backup",
    es: "Importar la copia de seguridad de un compañero",
    fr: "Importer la sauvegarde d’un compagnon",
    ja: "コンパニオンのバックアップを読み込む",
  },
  importPetButton: {
    "zh-CN": "导入这个角色",
    "zh-TW": "匯入這個角色",
    en: "Import this companion",
    es: "Importar este compañero",
    fr: "Importer ce compagnon",
    ja: "このコンパニオンを読み込む",
  },
  exportPetTitle: {
    "zh-CN": "导出 {name}",
    "zh-TW": "匯出 {name}",
    en: "Export {name}",
    es: "Exportar a {name}",
    fr: "Exporter {name}",
    ja: "{name}を書き出す",
  },
  exportPetButton: {
    "zh-CN": "导出到这里",
    "zh-TW": "匯出到這裡",
    en: "Export here",
    es: "Exportar aquí",
    fr: "Exporter ici",
    ja: "ここに書き出す",
  },
});
