import { actions } from "../body-action";
import { beats, speaking } from "../faces/face-beats";
import type { FaceMood } from "../faces/face-mood";
import { LOOKS } from "../faces/looks";

const { eager, pleased, beaming, laughing, calm, winking, intent, proud, right } = LOOKS;

const pondering = (glance: -1 | 1): FaceMood => ({ glance, brows: "puzzled", mouth: "mouth-flat" });

export const SOCIAL = actions({
  greet: {
    names: { "zh-CN": "打招呼", "zh-TW": "打招呼", en: "Say hello", es: "Saludar", fr: "Dire bonjour", ja: "あいさつ" },
    description: "向你挥手打招呼",
    keywords: "欢迎 我来了 你好",
    phrase: {
      "zh-CN": "你好呀！",
      "zh-TW": "你好呀！",
      en: "Hello!",
      es: "¡Hola!",
      fr: "Bonjour !",
      ja: "こんにちは！",
    },
    emoji: "👋",
    play: beats([0, eager], [0.3, laughing, "celebrate"], [0.8, pleased]),
  },
  talk: {
    names: { "zh-CN": "说话", "zh-TW": "說話", en: "Talk", es: "Hablar", fr: "Parler", ja: "おしゃべり" },
    description: "自然说话互动",
    keywords: "聊天 对话 陪伴",
    phrase: {
      "zh-CN": "我跟你说哦...",
      "zh-TW": "我跟你說喔…",
      en: "So, guess what…",
      es: "¿A que no sabes qué?",
      fr: "Tu sais quoi ?",
      ja: "ねえねえ、聞いて…",
    },
    emoji: "💬",
    play: beats([0, pleased], ...speaking(0.05, 0.76, 2100, "talk"), [0.76, laughing, "talk"], [0.93, pleased]),
  },
  smile: {
    names: { "zh-CN": "微笑", "zh-TW": "微笑", en: "Smile", es: "Sonreír", fr: "Sourire", ja: "ほほえむ" },
    creatorNames: { "zh-CN": "开心", "zh-TW": "開心", en: "Happy", es: "Feliz", fr: "Joie", ja: "にっこり" },
    description: "露出自然笑容",
    keywords: "开心 赞 辛苦了",
    phrase: {
      "zh-CN": "看到你就开心！",
      "zh-TW": "看到你就開心！",
      en: "You make me smile!",
      es: "¡Me alegras el día!",
      fr: "Tu me donnes le sourire !",
      ja: "会えてうれしい！",
    },
    emoji: "😄",
    play: beats([0, pleased], [0.12, beaming, "smile"], [0.5, laughing, "smile"], [0.8, winking]),
  },
  bow: {
    names: { "zh-CN": "鞠躬", "zh-TW": "鞠躬", en: "Bow", es: "Hacer una reverencia", fr: "S’incliner", ja: "おじぎ" },
    description: "礼貌地鞠躬致意",
    keywords: "感谢 礼貌",
    phrase: {
      "zh-CN": "请多关照！",
      "zh-TW": "請多多指教！",
      en: "At your service!",
      es: "¡A tu servicio!",
      fr: "À ton service !",
      ja: "よろしくお願いします！",
    },
    emoji: "🙇",
    play: beats([0, pleased], [0.23, calm], [0.82, beaming]),
  },
  salute: {
    names: { "zh-CN": "敬礼", "zh-TW": "敬禮", en: "Salute", es: "Saludo militar", fr: "Salut militaire", ja: "敬礼" },
    description: "精神地敬礼",
    keywords: "收到 致敬",
    phrase: {
      "zh-CN": "保证完成任务！",
      "zh-TW": "使命必達！",
      en: "Reporting for duty!",
      es: "¡A la orden!",
      fr: "À tes ordres !",
      ja: "了解であります！",
    },
    emoji: "🫡",
    play: beats([0, eager], [0.2, intent], [0.66, winking]),
  },
  point: {
    names: { "zh-CN": "指路", "zh-TW": "指路", en: "Point", es: "Señalar", fr: "Montrer le chemin", ja: "指さす" },
    description: "抬手指向前方",
    keywords: "指路 方向",
    phrase: {
      "zh-CN": "快看那边！",
      "zh-TW": "快看那邊！",
      en: "Look, over there!",
      es: "¡Mira, allí!",
      fr: "Regarde, là-bas !",
      ja: "見て、あっち！",
    },
    emoji: "👉",
    play: beats([0, right], [0.25, { glance: 1, brows: "set", mouth: "mouth-open" }], [0.62, eager], [0.86, pleased]),
  },
  think: {
    names: { "zh-CN": "思考", "zh-TW": "思考", en: "Think", es: "Pensar", fr: "Réfléchir", ja: "考える" },
    description: "进入思考姿态",
    keywords: "思考 疑问",
    phrase: {
      "zh-CN": "让我想想...",
      "zh-TW": "讓我想想…",
      en: "Let me think…",
      es: "Déjame pensar…",
      fr: "Laisse-moi réfléchir…",
      ja: "考え中…",
    },
    emoji: "🤔",
    play: beats(
      [0, intent],
      [0.1, pondering(1), "exprConfused"],
      [0.34, pondering(-1), "exprConfused"],
      [0.57, calm],
      [0.66, eager, "exprSparkle"],
      [0.92, proud],
    ),
  },
});
