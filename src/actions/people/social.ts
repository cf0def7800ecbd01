/*
 * Builds the table of social gestures, from greeting to thinking, with texts, search words and
 * timed faces. Most plays list their beats by hand, while talk also spreads in a run of beats made
 * by speaking. The table is read elsewhere as well: the skeletal wave borrows the phrase of greet,
 * so rewording that greeting changes both.
 */
import { actions } from "../body-action";
import { beats, speaking } from "../faces/face-beats";
import type { FaceMood } from "../faces/face-mood";
import { LOOKS } from "../faces/looks";

const { eager, pleased, beaming, laughing, calm, winking, intent, proud, right } = LOOKS;

/**
 * Keeps brows and mouth the same while the glance changes side. Think uses it with 1 at 0.1 and
 * with -1 at 0.34, so the eyes wander before the calm look at 0.57.
 */
const pondering = (glance: -1 | 1): FaceMood => ({ glance, brows: "puzzled", mouth: "mouth-flat" });

/**
 * In talk, the beats from speaking cover 0.05 to 0.76 and the next handwritten beat starts at
 * 0.76. Move both numbers together, or the speech will overlap the laugh or stop short of it.
 * Point spells out one face in place, at 0.25, because it joins a glance, set brows and an open
 * mouth for that moment alone. In think, the effect changes with the thought: "exprConfused" in
 * both pondering beats, none at 0.57, "exprSparkle" at 0.66 and none again at 0.92.
 */
export const SOCIAL = actions({
  greet: {
    words: {
      "zh-CN": ["打招呼", "你好呀！"],
      "zh-TW": ["打招呼", "你好呀！"],
      en: ["Say hello", "Hello!"],
      es: ["Saludar", "¡Hola!"],
      fr: ["Dire bonjour", "Bonjour !"],
      ja: ["あいさつ", "こんにちは！"],
    },
    description: "向你挥手打招呼",
    keywords: "欢迎 我来了 你好",
    emoji: "👋",
    play: beats([0, eager], [0.3, laughing, "celebrate"], [0.8, pleased]),
  },
  talk: {
    words: {
      "zh-CN": ["说话", "我跟你说哦..."],
      "zh-TW": ["說話", "我跟你說喔…"],
      en: ["Talk", "So, guess what…"],
      es: ["Hablar", "¿A que no sabes qué?"],
      fr: ["Parler", "Tu sais quoi ?"],
      ja: ["おしゃべり", "ねえねえ、聞いて…"],
    },
    description: "自然说话互动",
    keywords: "聊天 对话 陪伴",
    emoji: "💬",
    play: beats([0, pleased], ...speaking(0.05, 0.76, 2100, "talk"), [0.76, laughing, "talk"], [0.93, pleased]),
  },
  smile: {
    words: {
      "zh-CN": ["微笑", "看到你就开心！"],
      "zh-TW": ["微笑", "看到你就開心！"],
      en: ["Smile", "You make me smile!"],
      es: ["Sonreír", "¡Me alegras el día!"],
      fr: ["Sourire", "Tu me donnes le sourire !"],
      ja: ["ほほえむ", "会えてうれしい！"],
    },
    creatorNames: { "zh-CN": "开心", "zh-TW": "開心", en: "Happy", es: "Feliz", fr: "Joie", ja: "にっこり" },
    description: "露出自然笑容",
    keywords: "开心 赞 辛苦了",
    emoji: "😄",
    play: beats([0, pleased], [0.12, beaming, "smile"], [0.5, laughing, "smile"], [0.8, winking]),
  },
  bow: {
    words: {
      "zh-CN": ["鞠躬", "请多关照！"],
      "zh-TW": ["鞠躬", "請多多指教！"],
      en: ["Bow", "At your service!"],
      es: ["Hacer una reverencia", "¡A tu servicio!"],
      fr: ["S’incliner", "À ton service !"],
      ja: ["おじぎ", "よろしくお願いします！"],
    },
    description: "礼貌地鞠躬致意",
    keywords: "感谢 礼貌",
    emoji: "🙇",
    play: beats([0, pleased], [0.23, calm], [0.82, beaming]),
  },
  salute: {
    words: {
      "zh-CN": ["敬礼", "保证完成任务！"],
      "zh-TW": ["敬禮", "使命必達！"],
      en: ["Salute", "Reporting for duty!"],
      es: ["Saludo militar", "¡A la orden!"],
      fr: ["Salut militaire", "À tes ordres !"],
      ja: ["敬礼", "了解であります！"],
    },
    description: "精神地敬礼",
    keywords: "收到 致敬",
    emoji: "🫡",
    play: beats([0, eager], [0.2, intent], [0.66, winking]),
  },
  point: {
    words: {
      "zh-CN": ["指路", "快看那边！"],
      "zh-TW": ["指路", "快看那邊！"],
      en: ["Point", "Look, over there!"],
      es: ["Señalar", "¡Mira, allí!"],
      fr: ["Montrer le chemin", "Regarde, là-bas !"],
      ja: ["指さす", "見て、あっち！"],
    },
    description: "抬手指向前方",
    keywords: "指路 方向",
    emoji: "👉",
    play: beats([0, right], [0.25, { glance: 1, brows: "set", mouth: "mouth-open" }], [0.62, eager], [0.86, pleased]),
  },
  think: {
    words: {
      "zh-CN": ["思考", "让我想想..."],
      "zh-TW": ["思考", "讓我想想…"],
      en: ["Think", "Let me think…"],
      es: ["Pensar", "Déjame pensar…"],
      fr: ["Réfléchir", "Laisse-moi réfléchir…"],
      ja: ["考える", "考え中…"],
    },
    description: "进入思考姿态",
    keywords: "思考 疑问",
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
