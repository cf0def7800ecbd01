/*
 * Builds a table of body movements, from jumping to falling down, with their texts in six
 * languages and the faces that go with them. The faces come ready-made from LOOKS; beats strings
 * them into a play, and actions takes the finished entries. The table is data only: nothing here
 * starts a movement or keeps state. The skeletal moves reuse fallDown from it, so a change to that
 * entry shows up there too.
 */
import { actions } from "../body-action";
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";

/**
 * These looks are shared with the other action tables, so an expression that only one movement
 * needs belongs in its own beat and not in a changed look.
 */
const {
  eager,
  pleased,
  beaming,
  laughing,
  blissful,
  calm,
  snug,
  curious,
  startled,
  drowsy,
  yawning,
  intent,
  straining,
  hurt,
  dazed,
  left,
  right,
} = LOOKS;

/**
 * Each language holds a pair: the name of the movement first, then the line that goes with it, so
 * their order matters. A beat is its starting point, a look and, if wanted, an effect beside the
 * face. Starts begin at 0, rise and stay below 1: in jump, laughing with "celebrate" starts at
 * 0.28 and gives way to snug at 0.74. Crawl has no play, so code that reads these entries must
 * cope without one.
 */
export const MOVEMENT = actions({
  jump: {
    words: {
      "zh-CN": ["跳跃", "跳跳！"],
      "zh-TW": ["跳躍", "跳起來！"],
      en: ["Jump", "Boing!"],
      es: ["Saltar", "¡Salto!"],
      fr: ["Sauter", "Hop !"],
      ja: ["ジャンプ", "ジャンプ！"],
    },
    description: "轻快地跳一下",
    keywords: "跳跃 开心",
    emoji: "🎉",
    icon: "🦘",
    play: beats([0, intent], [0.14, straining], [0.28, laughing, "celebrate"], [0.74, snug], [0.86, pleased]),
  },
  crawl: {
    words: {
      "zh-CN": ["爬行", "我的扣子掉哪儿了..."],
      "zh-TW": ["爬行", "我的鈕扣掉哪去了…"],
      en: ["Crawl", "Now where’s my button…"],
      es: ["Gatear", "¿Dónde está mi botón?"],
      fr: ["Ramper", "Où est passé mon bouton ?"],
      ja: ["ハイハイ", "ボタン、どこいった…？"],
    },
    emoji: "👐",
  },
  kneel: {
    words: {
      "zh-CN": ["下跪", "拜托拜托！"],
      "zh-TW": ["跪下", "拜託拜託！"],
      en: ["Kneel", "Pretty please?"],
      es: ["Arrodillarse", "¿Porfa, porfa?"],
      fr: ["S’agenouiller", "S’il te plaîîît !"],
      ja: ["ひざまずく", "一生のお願い！"],
    },
    emoji: "🧎",
    play: beats([0, intent], [0.34, calm], [0.68, pleased]),
  },
  sit: {
    words: {
      "zh-CN": ["坐下", "这个位子归我啦！"],
      "zh-TW": ["坐下", "這個位子歸我囉！"],
      en: ["Sit", "This seat’s mine now."],
      es: ["Sentarse", "Este sitio ya es mío."],
      fr: ["S’asseoir", "C’est ma place, maintenant."],
      ja: ["座る", "ここ、特等席！"],
    },
    emoji: "🪑",
    play: beats([0, curious], [0.05, snug], [0.2, right], [0.42, left], [0.66, beaming]),
  },
  stretch: {
    words: {
      "zh-CN": ["伸懒腰", "你也伸个懒腰吧~"],
      "zh-TW": ["伸懶腰", "你也伸個懶腰吧～"],
      en: ["Stretch", "Stretch with me!"],
      es: ["Estirarse", "¡Estírate conmigo!"],
      fr: ["S’étirer", "Étire-toi avec moi !"],
      ja: ["伸びをする", "一緒に、のび～！"],
    },
    description: "舒展身体",
    keywords: "伸懒腰 放松",
    emoji: "🙆",
    play: beats([0, drowsy], [0.17, yawning], [0.6, snug], [0.84, blissful]),
  },
  prone: {
    words: {
      "zh-CN": ["卧倒", "我现在是一块地毯..."],
      "zh-TW": ["臥倒", "我現在是一塊地毯…"],
      en: ["Lie down", "I’m a rug now…"],
      es: ["Cuerpo a tierra", "Ahora soy una alfombra…"],
      fr: ["Se mettre à plat ventre", "Je fais le tapis…"],
      ja: ["伏せる", "ただいま、じゅうたん中…"],
    },
    emoji: "🛌",
    play: beats([0, eager], [0.12, snug], [0.24, right], [0.42, blissful], [0.65, pleased]),
  },
  fallDown: {
    words: {
      "zh-CN": ["摔倒", "我是故意躺下的..."],
      "zh-TW": ["跌倒", "我是故意躺下的…"],
      en: ["Fall down", "I meant to do that…"],
      es: ["Caerse", "Ha sido a propósito…"],
      fr: ["Tomber", "C’était fait exprès…"],
      ja: ["転ぶ", "わざとだもん…"],
    },
    emoji: "🤕",
    play: beats([0, startled], [0.38, hurt], [0.56, dazed, "exprDizzy"]),
  },
});
