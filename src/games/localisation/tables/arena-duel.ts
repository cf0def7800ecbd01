import type { RuntimeTranslationRow } from "../phrase-row";

/** The arena and the duels, and further pieces of the other games. */
// biome-ignore format: one row a line
export const ARENA_DUEL_PHRASES: readonly RuntimeTranslationRow[] = [
  // Tabletop
  ["，你的暖色头像棋", "，你的暖色頭像棋", ", your warm piece", ", tu ficha cálida", ", votre pion chaud", "、あなたの暖色の駒"],
  ["，空位", "，空位", ", empty", ", vacío", ", vide", "、空き"],
  ["都是", "都是", "Both rolled ", "Ambos sacaron ", "Les deux ont obtenu ", "両方とも"],
  ["比", "比", " versus ", " contra ", " contre ", "対"],

  // Claw machine
  ["抓到", "抓到", "Caught ", "Atrapados ", "Attrapés ", "獲得 "],

  // Match-3
  ["· 待发", "· 待發", "· Pending", "· Pendiente", "· En attente", "· 保留"],
  ["待发", "待發", "Pending ", "Pendiente ", "En attente ", "保留 "],

  // Jigsaw

  // Block sender

  // Mole and hammer

  // Bomber
  ["+弹", "+彈", "+Bomb", "+Bomba", "+Bombe", "+爆弾"],
  ["+火", "+火", "+Flame", "+Fuego", "+Flamme", "+炎"],
  ["疾", "疾", "Speed", "Velocidad", "Vitesse", "速度"],
  ["盾", "盾", "Shield", "Escudo", "Bouclier", "盾"],

  // Combat arena

  // Fishing
  ["上钩后按鱼的反方向压竿；鱼等待 450ms，在进度 50–78 时冲刺。撒网预警 / 缠绕各 300ms，空钩硬直 380ms。潮汐约在每回合 8 / 16 / 24 秒到来，预警 900ms、生效 3.2s，网阵可消流；两回合同序列公平复现。", "上鉤後按魚的反方向壓竿；魚等待 450ms，在進度 50–78 時衝刺。撒網預警 / 纏繞各 300ms，空鉤硬直 380ms。潮汐約在每回合 8 / 16 / 24 秒到來，預警 900ms、生效 3.2s，網陣可消流；兩回合同序列公平重現。", "Brace opposite the fish after hooking. Dash in the 50–78 window. Nets and tides use visible warnings; both rounds share the same sequence.", "Tras enganchar, presiona en sentido contrario. Impulsa entre 50–78. Redes y mareas avisan; ambas rondas usan la misma secuencia.", "Après l’accrochage, appuyez à l’opposé. Foncez entre 50 et 78. Filets et marées sont annoncés ; même séquence aux deux manches.", "フック後は魚と逆方向に竿を構え、50〜78でダッシュ。網と潮には予告があり、両ラウンド同じ進行です。"],

  // Bark duel
  ["赢了！", "贏了！", " wins!", " gana!", " gagne !", "の勝利！"],
  ["血 ·", "血 ·", " HP ·", " PV ·", " PV ·", " HP ·"],
  ["血", "血", " HP", " PV", " PV", " HP"],

  // Single characters
  ["只", "隻", "", "", "", "個"],
  ["暖", "暖", "W", "C", "C", "暖"],
  ["冷", "冷", "C", "F", "F", "寒"],
];
