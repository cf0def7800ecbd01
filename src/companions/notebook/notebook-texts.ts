import { texts } from "../../shell/texts";

/** A companion's replies in its notebook. `{earlier}` is what the owner said last. */
export const notebookTexts = texts({
  name: {
    "zh-CN": "我叫{name}。这本小册子只归我，别的桌宠可翻不到。",
    "zh-TW": "我叫{name}。這本小冊子只屬於我，其他桌寵可翻不到。",
    en: "I’m {name}. This little notebook belongs only to me.",
    es: "Soy {name}. Este cuaderno es solo mío.",
    fr: "Je m’appelle {name}. Ce carnet n’appartient qu’à moi.",
    ja: "{name}だよ。この手帳は{name}だけのものだよ。",
  },
  memory: {
    "zh-CN": "记下了。我把它收进{name}自己的小册子里，下次还能接着聊。",
    "zh-TW": "記下了。我把它收進{name}自己的小冊子，下次還能接著聊。",
    en: "Got it. I’ve tucked that into {name}’s own notebook.",
    es: "Anotado. Queda guardado únicamente en el cuaderno de {name}.",
    fr: "C’est noté. Je le garde uniquement dans le carnet de {name}.",
    ja: "覚えたよ。{name}だけの手帳にしまっておくね。",
  },
  greeting: {
    "zh-CN": "我在呢，我是{name}。今天想聊点什么？",
    "zh-TW": "我在呢，我是{name}。今天想聊些什麼？",
    en: "Hey, I’m {name}. What shall we get into today?",
    es: "Aquí estoy. Soy {name}. ¿De qué hablamos hoy?",
    fr: "Je suis là, moi c’est {name}. De quoi parle-t-on aujourd’hui ?",
    ja: "ここにいるよ。{name}だよ。今日は何を話そうか？",
  },
  recall: {
    "zh-CN": "我听着。刚才你提到“{earlier}”，想接着说，还是换个新话题？",
    "zh-TW": "我聽著。剛才你提到「{earlier}」，想接著說，還是換個新話題？",
    en: "I’m listening. Earlier you mentioned “{earlier}”; we can pick up there or start somewhere new.",
    es: "Te escucho. Antes mencionaste «{earlier}»; podemos retomarlo o empezar algo nuevo.",
    fr: "Je t’écoute. Tu parlais de « {earlier} » ; on reprend ou on change de sujet ?",
    ja: "聞いているよ。さっき「{earlier}」と言っていたね。続きを話す？",
  },
  default: {
    "zh-CN": "我听着呢。再多说一点，我会把这段话好好留在自己的小册子里。",
    "zh-TW": "我聽著呢。再多說一點，我會把這段話好好留在自己的小冊子。",
    en: "I’m listening. Tell me a little more and I’ll keep it in my own notebook.",
    es: "Te escucho. Cuéntame un poco más y lo guardaré en mi propio cuaderno.",
    fr: "Je t’écoute. Dis-m’en un peu plus et je le garderai dans mon propre carnet.",
    ja: "聞いているよ。もう少し話してくれたら、この手帳に大切に残すね。",
  },
});
