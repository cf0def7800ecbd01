// What the game writes in simplified Chinese, with its translations. The other sentences are in bomber-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";
import { SHARED_PHRASES } from "../localisation/shared-phrases";

// biome-ignore format: one row a line
const PHRASES = {
  ready: ["准备！", "準備！", "Ready!", "¡Preparados!", "Prêts !", "よーい！"],
  go: ["开爆！", "開爆！", "Go!", "¡Ya!", "Partez !", "ドカン！"],
  time: SHARED_PHRASES.time,
  aiTeam: ["AI 队", "AI 隊", "AI team", "Equipo IA", "Équipe IA", "AI チーム"],
  advice: ["烧开木箱拿强化 · 火焰也会伤到自己", "炸開木箱拿強化 · 火焰也會傷到自己", "Open the crates · Mind your flames", "Abre las cajas · Ojo con tu fuego", "Ouvrez les caisses · Gare au feu", "木箱を壊してパワーアップ · 自分の炎にも注意"],
  stage: ["炸弹对决透明棋盘", "炸彈對決透明棋盤", "Bomber board", "Tablero de Bombardero", "Plateau du Bombardier", "ボンバーの盤面"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const VERDICTS = {
  beatAi: ["你击败了 AI 爆破队！", "你擊敗了 AI 爆破隊！", "You beat the AI bombers!", "¡Has vencido a los bombarderos!", "Vous avez battu les artificiers !", "AI ボンバーズに勝った！"],
  aiWins: ["AI 爆破队获胜！", "AI 爆破隊獲勝！", "The AI bombers win!", "¡Ganan los bombarderos!", "Les artificiers l’emportent !", "AI ボンバーズの勝ち！"],
  beatAiTogether: ["合作成功，击败 AI！", "合作成功，擊敗 AI！", "Together you beat the AI!", "¡Juntos habéis vencido a la IA!", "Ensemble, vous avez battu l’IA !", "力を合わせて AI に勝った！"],
  p1Wins: ["P1 获胜！", "P1 獲勝！", "P1 wins!", "¡Gana P1!", "P1 l’emporte !", "P1の勝ち！"],
  p2Wins: ["P2 获胜！", "P2 獲勝！", "P2 wins!", "¡Gana P2!", "P2 l’emporte !", "P2の勝ち！"],
  beatAiOnTime: ["时间到，桌宠队获胜！", "時間到，桌寵隊獲勝！", "Time’s up: you win!", "Se acabó el tiempo: ¡has ganado!", "Temps écoulé : vous gagnez !", "時間切れ、あなたの勝ち！"],
  aiWinsOnTime: ["时间到，AI 爆破队获胜！", "時間到，AI 爆破隊獲勝！", "Time’s up: the AI bombers win!", "Se acabó el tiempo: ¡ganan los bombarderos!", "Temps écoulé : les artificiers l’emportent !", "時間切れ、AI ボンバーズの勝ち！"],
  p1WinsOnTime: ["P1 时间判定获胜！", "P1 時間判定獲勝！", "Time’s up: P1 wins!", "Se acabó el tiempo: ¡gana P1!", "Temps écoulé : P1 l’emporte !", "時間切れ、P1の判定勝ち！"],
  p2WinsOnTime: ["P2 时间判定获胜！", "P2 時間判定獲勝！", "Time’s up: P2 wins!", "Se acabó el tiempo: ¡gana P2!", "Temps écoulé : P2 l’emporte !", "時間切れ、P2の判定勝ち！"],
  allOut: ["最后一次爆炸同归于尽，平局！", "最後一次爆炸同歸於盡，平手！", "The last blast got everyone. It’s a draw!", "La última explosión os ha alcanzado a todos: ¡empate!", "La dernière explosion a eu tout le monde : égalité !", "最後の爆発で相打ち、引き分け！"],
  evenOnTime: ["势均力敌，平局！", "勢均力敵，平手！", "Evenly matched. It’s a draw!", "¡Muy igualados: empate!", "À forces égales : match nul !", "互角の勝負、引き分け！"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const POWER_UPS = {
  bomb: ["+弹", "+彈", "+Bomb", "+Bomba", "+Bombe", "+爆弾"],
  flame: ["+火", "+火", "+Flame", "+Fuego", "+Flamme", "+炎"],
  speed: ["疾", "疾", "Speed", "Velocidad", "Vitesse", "速度"],
  shield: ["盾", "盾", "Shield", "Escudo", "Bouclier", "盾"],
} satisfies PhraseTable;

/**
 * Each row gives its texts by position: simplified Chinese, traditional Chinese, English, Spanish,
 * French, Japanese. No language is named in the row, so the order must hold in all three tables.
 * The row for `time` is shared with other games and has to be reworded in the shared phrases.
 */
export const BOMBER_LABELS = labelsOf(PHRASES);
/**
 * A win has separate rows for a knockout and for the clock, as `p1Wins` and `p1WinsOnTime`. The
 * draws differ too: `allOut` fits a last blast that left nobody, `evenOnTime` a clock that ran out
 * on equal sides.
 */
export const BOMBER_VERDICTS = labelsOf(VERDICTS);
/**
 * The keys are the same four kinds that `DROPS` in `blasts.ts` hands out. This table does not
 * refer to `PowerUpKind`, so a new kind needs its row added by hand.
 */
export const BOMBER_POWER_UP_LABELS = labelsOf(POWER_UPS);

/**
 * The tables go in under their own names, which keeps equal keys of two tables apart. Another
 * table would be left out of this export until it is added here as well.
 */
export const BOMBER_PHRASES = rowsOf({ PHRASES, VERDICTS, POWER_UPS });
