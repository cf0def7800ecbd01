/*
 * Holds the messages for faults in the cloud service's settings, keyed first by fault code and
 * then by language. `sentences` passes the written texts through `texts`. The exported
 * `settingTexts` spreads that table and adds one more code, which borrows the entry of another
 * rather than repeating it. No logic picks a language or fills in a name here: each sentence
 * carries a `{setting}` placeholder for whoever shows it.
 */
import { type TextTable, texts } from "../../shell/texts";
import type { SettingFault } from "./service-settings";

const sentences = texts({
  "api-key-too-long": {
    "zh-CN": "{setting} 的内容太长，不是有效的密钥。请更正后重启应用。",
    "zh-TW": "{setting} 的內容太長，不是有效的金鑰。請更正後重新啟動應用程式。",
    en: "{setting} is too long to be a key. Correct it and restart the app.",
    es: "{setting} es demasiado largo para ser una clave. Corrígelo y reinicia la aplicación.",
    fr: "{setting} est trop long pour une clé. Corrigez-le et relancez l’application.",
    ja: "{setting} が長すぎて、キーとして使えません。直してからアプリを再起動してください。",
  },
  "plan-key-not-supported": {
    "zh-CN": "{setting} 是订阅套餐的密钥（sk-sp-…），不能用来生成图片和视频。请换成普通密钥后重启应用。",
    "zh-TW": "{setting} 是訂閱方案的金鑰（sk-sp-…），不能用來生成圖片和影片。請換成一般金鑰後重新啟動應用程式。",
    en: "{setting} holds a subscription plan’s key (sk-sp-…), which can’t make pictures or videos. Set an ordinary key and restart the app.",
    es: "{setting} contiene la clave de una suscripción (sk-sp-…), que no sirve para crear imágenes ni vídeos. Pon una clave normal y reinicia la aplicación.",
    fr: "{setting} contient la clé d’un abonnement (sk-sp-…), qui ne permet pas de créer d’images ni de vidéos. Indiquez une clé ordinaire et relancez l’application.",
    ja: "{setting} は定額プランのキー（sk-sp-…）なので、画像や動画を生成できません。通常のキーに替えてアプリを再起動してください。",
  },
  "invalid-region": {
    "zh-CN": "{setting} 只能是 beijing 或 singapore。请更正后重启应用。",
    "zh-TW": "{setting} 只能是 beijing 或 singapore。請更正後重新啟動應用程式。",
    en: "{setting} must be “beijing” or “singapore”. Correct it and restart the app.",
    es: "{setting} debe ser «beijing» o «singapore». Corrígelo y reinicia la aplicación.",
    fr: "{setting} doit valoir « beijing » ou « singapore ». Corrigez-le et relancez l’application.",
    ja: "{setting} は beijing か singapore にしてください。直したらアプリを再起動してください。",
  },
  "invalid-endpoint": {
    "zh-CN": "{setting} 不是有效的网址。请更正或删除后重启应用。",
    "zh-TW": "{setting} 不是有效的網址。請更正或刪除後重新啟動應用程式。",
    en: "{setting} isn’t a valid address. Correct or remove it and restart the app.",
    es: "{setting} no es una dirección válida. Corrígelo o quítalo y reinicia la aplicación.",
    fr: "{setting} n’est pas une adresse valide. Corrigez-le ou retirez-le, puis relancez l’application.",
    ja: "{setting} が正しい URL ではありません。直すか削除してからアプリを再起動してください。",
  },
  "endpoint-must-use-https": {
    "zh-CN": "{setting} 必须以 https:// 开头。请更正后重启应用。",
    "zh-TW": "{setting} 必須以 https:// 開頭。請更正後重新啟動應用程式。",
    en: "{setting} must begin with https://. Correct it and restart the app.",
    es: "{setting} debe empezar por https://. Corrígelo y reinicia la aplicación.",
    fr: "{setting} doit commencer par https://. Corrigez-le et relancez l’application.",
    ja: "{setting} は https:// で始めてください。直したらアプリを再起動してください。",
  },
  "invalid-workspace-id": {
    "zh-CN": "{setting} 不是有效的业务空间 ID。请更正或删除后重启应用。",
    "zh-TW": "{setting} 不是有效的工作區 ID。請更正或刪除後重新啟動應用程式。",
    en: "{setting} isn’t a valid workspace ID. Correct or remove it and restart the app.",
    es: "{setting} no es un ID de espacio de trabajo válido. Corrígelo o quítalo y reinicia la aplicación.",
    fr: "{setting} n’est pas un identifiant d’espace de travail valide. Corrigez-le ou retirez-le, puis relancez l’application.",
    ja: "{setting} が正しいワークスペース ID ではありません。直すか削除してからアプリを再起動してください。",
  },
  "invalid-model": {
    "zh-CN": "{setting} 指定的模型不受支持。请更正或删除后重启应用。",
    "zh-TW": "{setting} 指定的模型不受支援。請更正或刪除後重新啟動應用程式。",
    en: "{setting} names a model that can’t be used here. Correct or remove it and restart the app.",
    es: "{setting} indica un modelo que aquí no sirve. Corrígelo o quítalo y reinicia la aplicación.",
    fr: "{setting} désigne un modèle inutilisable ici. Corrigez-le ou retirez-le, puis relancez l’application.",
    ja: "{setting} のモデルは使えません。直すか削除してからアプリを再起動してください。",
  },
});

/** What is wrong with a service's settings. */
export const settingTexts: TextTable<SettingFault> = {
  ...sentences,
  "invalid-standard-pose-model": sentences["invalid-model"],
};
