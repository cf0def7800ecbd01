import { texts } from "../../shell/texts";

/** Under the model's absence stands what to do about it. */
export const animalRefusalTexts = texts({
  modelMissing: {
    "zh-CN": "这台电脑上还没有识别动物的模型（约 51 MB）。请联网后重新启动应用，它会在后台下载。",
    "zh-TW": "這台電腦上還沒有辨識動物的模型（約 51 MB）。請連上網路後重新啟動應用程式，它會在背景下載。",
    en: "The model that recognizes animals (about 51 MB) isn’t on this computer yet. Restart the app while online and it downloads in the background.",
    es: "El modelo que reconoce animales (unos 51 MB) aún no está en este equipo. Reinicia la aplicación con conexión a internet y se descargará en segundo plano.",
    fr: "Le modèle qui reconnaît les animaux (environ 51 Mo) n’est pas encore sur cet ordinateur. Relancez l’application avec une connexion à Internet : il se téléchargera en arrière-plan.",
    ja: "動物を認識するモデル（約 51 MB）がまだこのパソコンにありません。インターネットにつないでアプリを再起動すると、自動でダウンロードされます。",
  },
  modelLeftOut: {
    "zh-CN": "这份应用在制作时没有加入识别动物的模型。要用动物照片，请安装完整版。",
    "zh-TW": "這份應用程式在製作時沒有加入辨識動物的模型。要用動物照片，請安裝完整版。",
    en: "This copy of the app was made without the model that recognizes animals. For an animal’s photo you need a complete copy.",
    es: "Esta copia de la aplicación se creó sin el modelo que reconoce animales. Para la foto de un animal necesitas una copia completa.",
    fr: "Cette copie de l’application a été créée sans le modèle qui reconnaît les animaux. Pour la photo d’un animal, il vous faut une copie complète.",
    ja: "このアプリには、動物を認識するモデルが入っていません。動物の写真を使うには、モデル入りの完全版をインストールしてください。",
  },
});
