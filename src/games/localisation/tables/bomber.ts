import type { RuntimeTranslationRow } from "../phrase-row";

/** The bomber. */
// biome-ignore format: one row a line
export const BOMBER_PHRASES: readonly RuntimeTranslationRow[] = [
  ["势均力敌，平局！", "勢均力敵，平手！", "Evenly matched. It’s a draw!", "¡Muy igualados: empate!", "À forces égales : match nul !", "互角の勝負、引き分け！"],
  ["准备！", "準備！", "Ready!", "¡Preparados!", "Prêts !", "よーい！"],
  ["开爆！", "開爆！", "Go!", "¡Ya!", "Partez !", "ドカン！"],
  ["烧开木箱拿强化 · 火焰也会伤到自己", "炸開木箱拿強化 · 火焰也會傷到自己", "Open the crates · Mind your flames", "Abre las cajas · Ojo con tu fuego", "Ouvrez les caisses · Gare au feu", "木箱を壊してパワーアップ · 自分の炎にも注意"],
  ["AI 队", "AI 隊", "AI team", "Equipo IA", "Équipe IA", "AI チーム"],
  ["你击败了 AI 爆破队！", "你擊敗了 AI 爆破隊！", "You beat the AI bombers!", "¡Has vencido a los bombarderos!", "Vous avez battu les artificiers !", "AI ボンバーズに勝った！"],
  ["AI 爆破队获胜！", "AI 爆破隊獲勝！", "The AI bombers win!", "¡Ganan los bombarderos!", "Les artificiers l’emportent !", "AI ボンバーズの勝ち！"],
  ["合作成功，击败 AI！", "合作成功，擊敗 AI！", "Together you beat the AI!", "¡Juntos habéis vencido a la IA!", "Ensemble, vous avez battu l’IA !", "力を合わせて AI に勝った！"],
  ["P1 获胜！", "P1 獲勝！", "P1 wins!", "¡Gana P1!", "P1 l’emporte !", "P1の勝ち！"],
  ["P2 获胜！", "P2 獲勝！", "P2 wins!", "¡Gana P2!", "P2 l’emporte !", "P2の勝ち！"],
  ["P1 时间判定获胜！", "P1 時間判定獲勝！", "Time’s up: P1 wins!", "Se acabó el tiempo: ¡gana P1!", "Temps écoulé : P1 l’emporte !", "時間切れ、P1の判定勝ち！"],
  ["P2 时间判定获胜！", "P2 時間判定獲勝！", "Time’s up: P2 wins!", "Se acabó el tiempo: ¡gana P2!", "Temps écoulé : P2 l’emporte !", "時間切れ、P2の判定勝ち！"],
  ["时间到，桌宠队获胜！", "時間到，桌寵隊獲勝！", "Time’s up: you win!", "Se acabó el tiempo: ¡has ganado!", "Temps écoulé : vous gagnez !", "時間切れ、あなたの勝ち！"],
  ["时间到，AI 爆破队获胜！", "時間到，AI 爆破隊獲勝！", "Time’s up: the AI bombers win!", "Se acabó el tiempo: ¡ganan los bombarderos!", "Temps écoulé : les artificiers l’emportent !", "時間切れ、AI ボンバーズの勝ち！"],
  ["最后一次爆炸同归于尽，平局！", "最後一次爆炸同歸於盡，平手！", "The last blast got everyone. It’s a draw!", "La última explosión os ha alcanzado a todos: ¡empate!", "La dernière explosion a eu tout le monde : égalité !", "最後の爆発で相打ち、引き分け！"],
  ["+弹", "+彈", "+Bomb", "+Bomba", "+Bombe", "+爆弾"],
  ["+火", "+火", "+Flame", "+Fuego", "+Flamme", "+炎"],
  ["疾", "疾", "Speed", "Velocidad", "Vitesse", "速度"],
  ["盾", "盾", "Shield", "Escudo", "Bouclier", "盾"],
  ["炸弹对决透明棋盘", "炸彈對決透明棋盤", "Bomber board", "Tablero de Bombardero", "Plateau du Bombardier", "ボンバーの盤面"],
];
