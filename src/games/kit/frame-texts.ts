/*
 * Holds the words that the frame around a mini-game shows, in six languages: names for its
 * controls, lines for the state of play, and the result of a round. The table is passed through
 * `texts`, and each entry has wording for the same six locales.
 */
import { texts } from "../../shell/texts";

/**
 * `pause` names the action and `paused` the state, so the two can't be merged even where a
 * language uses similar words. The keys `win`, `loss` and `draw` are spelled like the values of
 * `GameOutcome`; rename them together.
 */
export const GAME_FRAME_TEXTS = texts({
  controls: {
    "zh-CN": "小游戏控制",
    "zh-TW": "小遊戲控制",
    en: "Mini-game controls",
    es: "Controles del minijuego",
    fr: "Commandes du mini-jeu",
    ja: "ミニゲーム操作",
  },
  restart: {
    "zh-CN": "再来一局",
    "zh-TW": "再玩一局",
    en: "Play again",
    es: "Jugar de nuevo",
    fr: "Rejouer",
    ja: "もう一度",
  },
  resume: { "zh-CN": "继续游戏", "zh-TW": "繼續遊戲", en: "Resume", es: "Continuar", fr: "Continuer", ja: "再開" },
  pause: { "zh-CN": "暂停", "zh-TW": "暫停", en: "Pause", es: "Pausa", fr: "Pause", ja: "一時停止" },
  sound: { "zh-CN": "声音", "zh-TW": "聲音", en: "Sound", es: "Sonido", fr: "Son", ja: "サウンド" },
  ended: {
    "zh-CN": "本局结束 · 可直接重开",
    "zh-TW": "本局結束 · 可直接重開",
    en: "Round over · Ready to restart",
    es: "Ronda terminada · Puedes reiniciar",
    fr: "Manche terminée · Redémarrage possible",
    ja: "ラウンド終了 · すぐ再挑戦できます",
  },
  paused: { "zh-CN": "已暂停", "zh-TW": "已暫停", en: "Paused", es: "En pausa", fr: "En pause", ja: "一時停止中" },
  playing: { "zh-CN": "进行中", "zh-TW": "進行中", en: "Playing", es: "En juego", fr: "En cours", ja: "プレイ中" },
  win: {
    "zh-CN": "你赢了！",
    "zh-TW": "你贏了！",
    en: "You win!",
    es: "¡Ganaste!",
    fr: "Vous avez gagné !",
    ja: "あなたの勝ち！",
  },
  loss: { "zh-CN": "差一点！", "zh-TW": "差一點！", en: "So close!", es: "¡Casi!", fr: "Presque !", ja: "あと少し！" },
  draw: { "zh-CN": "平局", "zh-TW": "平手", en: "It’s a draw", es: "Empate", fr: "Égalité", ja: "引き分け" },
});
