import { actions } from "../body-action";
import { PLAIN_CUES } from "../faces/cues";
import { beats } from "../faces/face-beats";
import type { FaceMood } from "../faces/face-mood";
import { LOOKS } from "../faces/looks";

const { startled, hurt, sheepish } = LOOKS;

const pondering = (glance: -1 | 1): FaceMood => ({ glance, brows: "puzzled", mouth: "mouth-flat" });

export const POSES = actions({
  run: {
    names: { "zh-CN": "奔跑", "zh-TW": "奔跑", en: "Run", es: "Correr", fr: "Courir", ja: "走る" },
    description: "向前快速奔跑",
    phrase: {
      "zh-CN": "追踪中...",
      "zh-TW": "追蹤中…",
      en: "On the move…",
      es: "En movimiento…",
      fr: "En mouvement…",
      ja: "移動中…",
    },
    emoji: "🏃",
  },
  lieSleep: {
    names: {
      "zh-CN": "躺睡",
      "zh-TW": "躺著睡",
      en: "Sleep lying down",
      es: "Tumbarse a dormir",
      fr: "S’allonger pour dormir",
      ja: "横になって寝る",
    },
    description: "躺下进入睡眠",
    phrase: {
      "zh-CN": "再睡五分钟...",
      "zh-TW": "再睡五分鐘…",
      en: "Five more minutes…",
      es: "Cinco minutitos más…",
      fr: "Encore cinq minutes…",
      ja: "あと5分だけ…",
    },
    emoji: "🛌",
    mood: PLAIN_CUES.sleep,
  },
  crouch: {
    names: { "zh-CN": "下蹲", "zh-TW": "蹲下", en: "Crouch", es: "Agacharse", fr: "S’accroupir", ja: "しゃがむ" },
    description: "降低身体重心",
    phrase: {
      "zh-CN": "蹲下观察...",
      "zh-TW": "蹲下觀察…",
      en: "Aha, a clue…",
      es: "Ajá, una pista…",
      fr: "Tiens, un indice…",
      ja: "むむ、手がかり発見…",
    },
    emoji: "🕵️",
    play: beats([0, startled], [0.18, hurt], [0.33, pondering(1)], [0.52, pondering(-1)], [0.8, sheepish]),
  },
  binoculars: {
    names: {
      "zh-CN": "望远镜",
      "zh-TW": "望遠鏡",
      en: "Use binoculars",
      es: "Usar prismáticos",
      fr: "Regarder aux jumelles",
      ja: "双眼鏡をのぞく",
    },
    creatorNames: {
      "zh-CN": "望远镜",
      "zh-TW": "望遠鏡",
      en: "Binoculars",
      es: "Prismáticos",
      fr: "Jumelles",
      ja: "双眼鏡",
    },
    description: "举起望远镜观察",
    phrase: {
      "zh-CN": "前方发现零食！",
      "zh-TW": "前方發現零食！",
      en: "Snacks ahead!",
      es: "¡Merienda a la vista!",
      fr: "Goûter en vue !",
      ja: "前方におやつ発見！",
    },
    emoji: "🔭",
  },
});
