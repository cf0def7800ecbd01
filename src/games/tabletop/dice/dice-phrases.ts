// What the game writes in simplified Chinese, with its translations. Sentences with figures are in dice-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../../localisation/phrase-row";

// biome-ignore format: one row a line
const PHRASES = {
  dice: {
    player: ["你的骰子", "你的骰子", "Your die", "Tu dado", "Votre dé", "あなたのサイコロ"],
    pet: ["桌宠的骰子", "桌寵的骰子", "Companion’s die", "Dado del compañero", "Dé du compagnon", "コンパニオンのサイコロ"],
  },
  ready: ["按下软胶按钮，和桌宠一起掷骰子", "按下軟膠按鈕，和桌寵一起擲骰子", "Press the squishy button to roll together", "Pulsa el botón blandito para lanzar a la vez", "Pressez le bouton moelleux pour lancer ensemble", "ぷにっとボタンを押して、一緒に振ろう"],
  tumbling: ["咕噜咕噜——骰子正在软垫上翻滚", "咕嚕咕嚕——骰子正在軟墊上翻滾", "Rumble, tumble, over the cushion…", "Ruedan, ruedan por el cojín…", "Roule, roule sur le coussin…", "ころころ、クッションの上を転がって…"],
  roll: ["一起掷骰子", "一起擲骰子", "Roll the dice", "Lanzar los dados", "Lancer les dés", "サイコロを振る"],
  rolling: ["骰子滚动中…", "骰子滾動中…", "Rolling…", "Rodando…", "Ça roule…", "ころころ…"],
  landed: ["软垫落地！", "軟墊落地！", "Soft landing!", "¡Aterrizaje suave!", "Atterrissage en douceur !", "ぽすっと着地！"],
} satisfies PhraseTable;

/**
 * The game's window reads these by the keys of PHRASES, such as DICE_LABELS.dice or
 * DICE_LABELS.rolling, so a renamed key has to change there too.
 */
export const DICE_LABELS = labelsOf(PHRASES);

/**
 * Joins RUNTIME_PHRASE_ROWS, whose columns run zh-CN, zh-TW, en, es, fr, ja. Tables that come
 * later in that list win if they hold the same Chinese text.
 */
export const DICE_PHRASES = rowsOf(PHRASES);
