import { texts } from "../../shell/texts";

/** What the companion says of files that can't be read any more. */
export const lossTexts = texts({
  look: {
    "zh-CN": "我原来的造型读不出来了，先穿这一身。右键点我，就能换个新造型。",
    "zh-TW": "我原本的造型讀不出來了，先穿這一身。在我身上按右鍵，就能換個新造型。",
    en: "I can’t read my saved look, so I’m wearing this one. Right-click me to give me a new one.",
    es: "No puedo leer mi aspecto guardado, así que llevo este. Haz clic derecho sobre mí para darme uno nuevo.",
    fr: "Je n’arrive plus à lire mon look, alors je porte celui-ci. Fais un clic droit sur moi pour m’en donner un nouveau.",
    ja: "前の見た目を読み込めなくて、今はこの姿だよ。わたしを右クリックして、新しい見た目を選んでね。",
  },
  face: {
    "zh-CN": "我原来的脸读不出来了，先用这一张。右键点我，就能换张新脸。",
    "zh-TW": "我原本的臉讀不出來了，先用這一張。在我身上按右鍵，就能換張新臉。",
    en: "I can’t read my saved face, so I’m wearing this one. Right-click me to give me a new one.",
    es: "No puedo leer mi cara guardada, así que llevo esta. Haz clic derecho sobre mí para darme una nueva.",
    fr: "Je n’arrive plus à lire mon visage, alors je porte celui-ci. Fais un clic droit sur moi pour m’en donner un nouveau.",
    ja: "前の顔を読み込めなくて、今はこの顔だよ。わたしを右クリックして、新しい顔を選んでね。",
  },
  rig: {
    "zh-CN": "我原来的骨骼读不出来了，先用新的。如果以前给它做过自定义动作，也一起不见了。",
    "zh-TW": "我原本的骨架讀不出來了，先用新的。如果以前給它做過自訂動作，也一起不見了。",
    en: "I can’t read my saved skeleton, so I’m using a new one. Any custom actions of the old one are gone.",
    es: "No puedo leer mi esqueleto guardado, así que uso uno nuevo. Si el anterior tenía acciones personalizadas, se han perdido.",
    fr: "Je n’arrive plus à lire mon squelette, alors j’en utilise un nouveau. Si l’ancien avait des actions personnalisées, elles ont disparu.",
    ja: "前の骨格を読み込めなくて、今は新しい骨格だよ。オリジナルアクションがあったなら、一緒になくなっちゃった。",
  },
  notebook: {
    "zh-CN": "这本记忆册以前写的内容读不出来了，我们从新的一页开始吧。",
    "zh-TW": "這本記憶冊以前寫的內容讀不出來了，我們從新的一頁開始吧。",
    en: "I can’t read the old pages of this notebook any more, so we start on a new one.",
    es: "Ya no puedo leer las páginas anteriores de este cuaderno, así que empezamos una nueva.",
    fr: "Je n’arrive plus à lire les anciennes pages de ce carnet, alors on en commence une nouvelle.",
    ja: "このノートの前のページが読めなくなっちゃった。新しいページから始めようね。",
  },
  trophies: {
    "zh-CN": "以前的奖杯读不出来了，这里暂时是空的。我们再去赢新的吧！",
    "zh-TW": "以前的獎盃讀不出來了，這裡暫時是空的。我們再去贏新的吧！",
    en: "I can’t read our old trophies any more, so the shelf is empty. Let’s win some new ones!",
    es: "Ya no puedo leer nuestros trofeos, así que la vitrina está vacía. ¡Vamos a ganar otros!",
    fr: "Je n’arrive plus à lire nos anciens trophées, alors l’étagère est vide. On va en gagner d’autres !",
    ja: "前のトロフィーが読み込めなくて、棚が空っぽになっちゃった。また一緒に勝ち取ろうね！",
  },
});
