/*
 * Builds the table of poses and shows the three ways an entry can treat the face: a timed play for
 * crouch, one fixed mood for lieSleep, and neither for run and binoculars. The skeletal moves
 * reuse binoculars.
 */
import { actions } from "../body-action";
import { PLAIN_CUES } from "../faces/cues";
import { beats } from "../faces/face-beats";
import type { FaceMood } from "../faces/face-mood";
import { LOOKS } from "../faces/looks";

const { startled, hurt, sheepish } = LOOKS;

/**
 * Makes the same puzzled face for either direction of the glance, so that two beats in a row
 * differ in the eyes alone. Crouch uses it with 1 at 0.33 and with -1 at 0.52.
 */
const pondering = (glance: -1 | 1): FaceMood => ({ glance, brows: "puzzled", mouth: "mouth-flat" });

/**
 * The optional creatorNames give a second name per language beside the one in words: binoculars is
 * "Use binoculars" in words but "Binoculars" there. When a translation changes, check both.
 */
export const POSES = actions({
  run: {
    words: {
      "zh-CN": ["奔跑", "追踪中..."],
      "zh-TW": ["奔跑", "追蹤中…"],
      en: ["Run", "On the move…"],
      es: ["Correr", "En movimiento…"],
      fr: ["Courir", "En mouvement…"],
      ja: ["走る", "移動中…"],
    },
    description: "向前快速奔跑",
    emoji: "🏃",
  },
  lieSleep: {
    words: {
      "zh-CN": ["躺睡", "再睡五分钟..."],
      "zh-TW": ["躺著睡", "再睡五分鐘…"],
      en: ["Sleep lying down", "Five more minutes…"],
      es: ["Tumbarse a dormir", "Cinco minutitos más…"],
      fr: ["S’allonger pour dormir", "Encore cinq minutes…"],
      ja: ["横になって寝る", "あと5分だけ…"],
    },
    description: "躺下进入睡眠",
    emoji: "🛌",
    mood: PLAIN_CUES.sleep,
  },
  crouch: {
    words: {
      "zh-CN": ["下蹲", "蹲下观察..."],
      "zh-TW": ["蹲下", "蹲下觀察…"],
      en: ["Crouch", "Aha, a clue…"],
      es: ["Agacharse", "Ajá, una pista…"],
      fr: ["S’accroupir", "Tiens, un indice…"],
      ja: ["しゃがむ", "むむ、手がかり発見…"],
    },
    description: "降低身体重心",
    emoji: "🕵️",
    play: beats([0, startled], [0.18, hurt], [0.33, pondering(1)], [0.52, pondering(-1)], [0.8, sheepish]),
  },
  binoculars: {
    words: {
      "zh-CN": ["望远镜", "前方发现零食！"],
      "zh-TW": ["望遠鏡", "前方發現零食！"],
      en: ["Use binoculars", "Snacks ahead!"],
      es: ["Usar prismáticos", "¡Merienda a la vista!"],
      fr: ["Regarder aux jumelles", "Goûter en vue !"],
      ja: ["双眼鏡をのぞく", "前方におやつ発見！"],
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
    emoji: "🔭",
  },
});
