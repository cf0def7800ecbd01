/*
 * Holds the line, in six languages, that a character says when its saved look can't be read: it
 * explains the substitute look and tells the user to right-click for a new one.
 */
import { texts } from "../shell/texts";

export const creatorInvitationTexts = texts({
  lookUnreadable: {
    "zh-CN": "我原来的造型读不出来了，先穿这一身。右键点我，就能换个新造型。",
    "zh-TW": "我原本的造型讀不出來了，先穿這一身。在我身上按右鍵，就能換個新造型。",
    en: "I can’t read my saved look, so I’m wearing this one. Right-click me to give me a new one.",
    es: "No puedo leer mi aspecto guardado, así que llevo este. Haz clic derecho sobre mí para darme uno nuevo.",
    fr: "Je n’arrive plus à lire mon look, alors je porte celui-ci. Fais un clic droit sur moi pour m’en donner un nouveau.",
    ja: "前の見た目を読み込めなくて、今はこの姿だよ。わたしを右クリックして、新しい見た目を選んでね。",
  },
});
