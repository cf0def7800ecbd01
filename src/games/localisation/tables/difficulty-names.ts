import type { RuntimeTranslationRow } from "../phrase-row";

/** The four difficulties, then their nicknames and descriptions. */
// biome-ignore format: one row a line
export const DIFFICULTY_NAME_PHRASES: readonly RuntimeTranslationRow[] = [
  ["轻松", "輕鬆", "Easy", "Fácil", "Facile", "気軽"],
  ["标准", "標準", "Standard", "Normal", "Standard", "標準"],
  ["挑战", "挑戰", "Challenge", "Reto", "Défi", "挑戦"],
  ["专家", "專家", "Expert", "Experta", "Expert", "達人"],
  ["人工智障", "人工智障", "Artificial Goofball", "Despiste artificial", "Étourderie artificielle", "人工おとぼけ"],
  ["智人智能", "智人智能", "Human Intelligence", "Inteligencia humana", "Intelligence humaine", "人並み知能"],
  ["工人智能", "工人智能", "Artisanal Intelligence", "Inteligencia artesanal", "Intelligence artisanale", "職人知能"],
  ["人工智能", "人工智慧", "Artificial Intelligence", "Inteligencia artificial", "Intelligence artificielle", "人工知能"],
  ["反应慢半拍，常常手滑，适合随便玩玩。", "反應慢半拍，常常手滑，適合隨便玩玩。", "Slow and butter-fingered. Good for a lazy game.", "Lento y torpe. Ideal para jugar sin más.", "Lent et maladroit. Parfait pour se détendre.", "のんびり屋でミスも多め。気軽に遊べます。"],
  ["和你有来有回，偶尔也会犯点小错。", "和你有來有回，偶爾也會犯點小錯。", "An even match, with the odd slip.", "Un duelo igualado, con algún despiste.", "Un match équilibré, avec quelques erreurs.", "いい勝負。たまにミスもします。"],
  ["手快心细，很少失误，得认真一点了。", "手快心細，很少失誤，得認真一點了。", "Quick and careful. Time to concentrate.", "Rápido y atento. Toca concentrarse.", "Vif et appliqué. Il faut se concentrer.", "素早くて正確。本気を出しましょう。"],
  ["几乎从不失手，赢一局就值得炫耀。", "幾乎從不失手，贏一局就值得炫耀。", "Hardly ever slips. One win is worth a boast.", "Casi nunca falla. Ganarle es para presumir.", "Presque infaillible. Une victoire se fête.", "ほとんどミスをしません。勝てたら自慢できます。"],
];
