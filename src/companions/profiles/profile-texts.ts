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
  recoveredPetName: {
    "zh-CN": "已恢复桌宠 {number}",
    "zh-TW": "已復原桌寵 {number}",
    en: "Recovered companion {number}",
    es: "Compañero rescatado {number}",
    fr: "Compagnon retrouvé {number}",
    ja: "復元したコンパニオン {number}",
  },
});
