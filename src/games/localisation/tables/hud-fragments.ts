import type { RuntimeTranslationRow } from "../phrase-row";

/** Pieces of status lines, and labels that float over a board. */
// biome-ignore format: one row a line
export const HUD_FRAGMENT_PHRASES: readonly RuntimeTranslationRow[] = [
  // Combat arena
  ["破盾硬直", "破盾硬直", "Guard broken", "Guardia rota", "Garde brisée", "ガードブレイク"],

  // Keys, roles and the bark duel's prompts
  ["方向键", "方向鍵", "Arrow keys", "Flechas", "Flèches", "矢印キー"],
  ["当鱼，", "當魚，", " as the fish, ", " como pez, ", " en poisson, ", "は魚、"],
  ["当鱼竿", "當魚竿", " with the rod", " con la caña", " à la canne", "は釣り人"],
  ["玩家", "玩家", "Player", "Jugador", "Joueur", "プレイヤー"],
  ["好友", "好友", "Friend", "Amistad", "Ami", "フレンド"],
  ["获得", "獲得", "Got", "Conseguido:", "Gagné :", "ゲット！"],

  // Fishing
  ["上钩！", "上鉤！", "Hooked!", "¡Picó!", "Ferré !", "かかった！"],
  ["脱靶", "脫靶", "Missed", "Fallo", "Raté", "はずれ"],
  ["撒网蓄力", "撒網蓄力", "Readying the net", "Preparando la red", "Filet en préparation", "網を準備"],
  ["网阵展开", "網陣展開", "Net cast", "Red lanzada", "Filet déployé", "網を展開"],
  ["束缚中", "束縛中", "Snared", "Enredado", "Empêtré", "からまり中"],
  ["破网！", "破網！", "Net torn!", "¡Red rota!", "Filet déchiré !", "網を破った！"],
  ["挣脱！", "掙脫！", "Broke free!", "¡Se soltó!", "Libéré !", "逃げた！"],
  ["完美冲刺！", "完美衝刺！", "Perfect dash!", "¡Impulso perfecto!", "Élan parfait !", "ジャストダッシュ！"],
  ["完美架竿！", "完美架竿！", "Perfect brace!", "¡Contratirón perfecto!", "Contre parfait !", "完璧な竿さばき！"],
  ["潮涌", "潮湧", "Surge", "Marejada", "Déferlante", "大潮"],
  ["起竿！", "起竿！", "Landed!", "¡Pescado!", "Pêché !", "釣れた！"],
  ["按住", "按住", "Hold", "Mantén", "Maintenez", "長押し"],
  ["网阵生效", "網陣生效", "Net is out", "Red activa", "Filet actif", "網を展開中"],
  ["潮汐", "潮汐", "Tide", "Marea", "Marée", "潮"],

  // Directions
  ["左", "左", "left", "izquierda", "gauche", "左"],
  ["右", "右", "right", "derecha", "droite", "右"],
  ["上", "上", "up", "arriba", "haut", "上"],
  ["下", "下", "down", "abajo", "bas", "下"],

  // Match-3
  ["被抵挡", "被抵擋", " blocked", ": bloqueo", " : bloqué", "を防いだ"],
  ["冻结 · 跳过行动", "凍結 · 跳過行動", "Frozen · Turn skipped", "Congelado · Pierde el turno", "Gelé · Tour passé", "凍結 · 1回休み"],
  ["连 ×", "連 ×", "Chain ×", "Cadena ×", "Chaîne ×", "連鎖 ×"],
  ["重伤封锁 +", "重傷封鎖 +", "Wound blocked +", "Herida bloqueó +", "Blessure bloque +", "重傷で回復阻止 +"],
  ["生命已满", "生命已滿", "Full health", "Vida al máximo", "Vie au maximum", "HP満タン"],
  ["多色共鸣 · 暴击 ×", "多色共鳴 · 暴擊 ×", "Color harmony · Critical ×", "Armonía de colores · Crítico ×", "Harmonie de couleurs · Critique ×", "多色共鳴 · クリティカル ×"],
  ["防御罩到期 · 缝线消散", "防禦罩到期 · 縫線消散", "Barrier over · The stitches fade", "Fin de la barrera · Se deshace la costura", "Fin de la barrière · Les coutures cèdent", "バリア終了 · 縫い目がほどけた"],
  ["防御罩破裂 · 吸收", "防禦罩破裂 · 吸收", "Barrier broken · Absorbed ", "Barrera rota · Absorbió ", "Barrière brisée · Absorbé ", "バリア破壊 · 吸収"],
  ["防御罩吸收", "防禦罩吸收", "Barrier absorbed ", "La barrera absorbe ", "La barrière absorbe ", "バリアで吸収"],
  ["护盾吸收", "護盾吸收", "Shield absorbed ", "El escudo absorbe ", "Le bouclier absorbe ", "シールドで吸収"],
  ["连消", "連消", "Match", "Grupo", "Groupe", "同時消し"],
  ["特殊", "特殊", "Special", "Especial", "Spécial", "スペシャル"],
  ["能量", "能量", "Power", "Energía", "Énergie", "エネルギー"],

  // Units
  ["秒", "秒", "s", "s", "s", "秒"],
];
