import { texts } from "../../shell/texts";

export const animalRefusalTexts = texts({
  modelMissing: {
    "zh-CN": "这台电脑上还没有识别动物的模型（约 51 MB）。请联网后重新启动应用，它会在后台下载。",
    "zh-TW": "這台電腦上還沒有辨識動物的模型（約 51 MB）。請連上網路後重新啟動應用程式，它會在背景下載。",
    en: "The model that recognizes animals (about 51 MB) isn’t on this computer yet. Restart the app while online and it downloads in the background.",
    es: "El modelo que reconoce animales (unos 51 MB) aún no está en este equipo. Reinicia la aplicación con conexión a internet y se descargará en segundo plano.",
    fr: "Le modèle qui reconnaît les animaux (environ 51 Mo) n’est pas encore sur cet ordinateur. Relancez l’application avec une connexion à Internet : il se téléchargera en arrière-plan.",
    ja: "動物を認識するモデル（約 51 MB）がまだこのパソコンにありません。インターネットにつないでアプリを再起動すると、自動でダウンロードされます。",
  },
});
