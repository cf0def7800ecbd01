import type { RuntimeTranslationRow } from "../phrase-row";

/** What all games share, and the main texts of each. */
// biome-ignore format: one row a line
export const COMMON_GAME_PHRASES: readonly RuntimeTranslationRow[] = [
  // Shared labels
  ["紫色时尚女", "訓練搭檔", "Training partner", "Compañera de entrenamiento", "Partenaire d’entraînement", "トレーニングパートナー"],
  ["桌宠", "桌寵", "Companion", "Compañero", "Compagnon", "コンパニオン"],

  // Titles
  ["猜拳对决", "猜拳對決", "Rock Paper Scissors", "Piedra, papel o tijera", "Pierre-feuille-ciseaux", "じゃんけん"],
  ["五子连珠", "五子連珠", "Gomoku", "Gomoku", "Gomoku", "五目並べ"],
  ["骰子对决", "骰子對決", "Dice Duel", "Duelo de dados", "Duel de dés", "サイコロ対決"],
  ["抓娃娃机", "抓娃娃機", "Claw Machine", "Máquina de garra", "Machine à pince", "クレーンゲーム"],
  ["连锁消消乐", "連鎖消消樂", "Match-3 Duel", "Duelo de tres en raya", "Duel de match-3", "マッチ3対決"],
  ["拼图接力赛", "拼圖接力賽", "Jigsaw Co-op", "Puzle cooperativo", "Puzzle coopératif", "協力ジグソー"],
  ["方块大投递", "方塊大投遞", "Block Drop", "Lluvia de bloques", "Chute de blocs", "ブロックドロップ"],
  ["地鼠大追击", "地鼠大追擊", "Whack Chase", "Caza con martillo", "Course au marteau", "ハンマーチェイス"],
  ["炸弹对决", "炸彈對決", "Bomber", "Bombardero", "Bombardier", "ボンバー"],
  ["格斗擂台", "格鬥擂台", "Combat Arena", "Arena de combate", "Arène de combat", "バトルアリーナ"],
  ["鱼竿对决", "魚竿對決", "Fishing Duel", "Duelo de pesca", "Duel de pêche", "フィッシング対決"],
  ["汪喵对吼", "汪喵對吼", "Bark Duel", "Duelo de ladridos", "Duel d’aboiements", "鳴き声バトル"],
  ["沙滩排球", "沙灘排球", "Volleyball", "Voleibol", "Volley-ball", "バレーボール"],
  ["接星星", "接星星", "Starlight Catch", "Atrapa estrellas", "Attrape-étoiles", "スターキャッチ"],
  ["云朵蹦蹦跳", "雲朵蹦蹦跳", "Cloud Bounce", "Saltos en las nubes", "Sauts dans les nuages", "クラウドジャンプ"],

  // Pause, restart and states
  ["按 P 或点“继续”回到游戏", "按 P 或點「繼續」回到遊戲", "Press P or select “Resume”", "Pulsa P o elige «Continuar»", "Appuyez sur P ou choisissez « Continuer »", "P または「再開」でゲームに戻る"],

  // Gomoku

  // Rock-paper-scissors

  // Dice
  ["你先拿到", "你先拿到", "You reached ", "Has conseguido ", "Vous avez obtenu ", "先に"],
  ["颗骰子星，胜利！", "顆骰子星，勝利！", " dice stars first—you win!", " estrellas de dado: ¡victoria!", " étoiles de dé : victoire !", "個のサイコロ星を獲得して勝利！"],

  // Claw machine

  // Match-3
  ["分", "分", "pts", "pts", "pts", "点"],

  // Jigsaw, and the host's questions before leaving
  ["桌宠 AI 接力放好了第", "桌寵 AI 接力放好了第", "The companion AI placed piece ", "La IA compañera ha colocado la pieza ", "L’IA compagnon a placé la pièce ", "コンパニオンAIが"],
  ["块，现在轮到你。", "塊，現在輪到你。", ". Your turn.", ". Ahora es tu turno.", ". À vous de jouer.", "番のピースを置きました。次はあなたの番です。"],
  ["块", "塊", "pieces", "piezas", "pièces", "ピース"],

  // Block sender
  ["下一批 · 5 块", "下一批 · 5 塊", "Next batch · 5 blocks", "Siguiente lote · 5 bloques", "Lot suivant · 5 blocs", "次のバッチ · 5個"],

  // Mole and hammer

  // Bomber

  // Combat arena

  // Fishing
  ["我先当鱼", "我先當魚", "Start as the fish", "Empezar como pez", "Commencer comme poisson", "最初は魚"],

  // Bark duel
  ["等待第一声汪 / 喵", "等待第一聲汪 / 喵", "Waiting for the first bark / meow", "Esperando el primer ladrido / maullido", "En attente du premier aboiement / miaulement", "最初の鳴き声を待っています"],
  ["重新选角色", "重新選角色", "Choose again", "Elegir de nuevo", "Rechoisir", "選び直す"],
  ["汪", "汪", "Woof", "Guau", "Ouaf", "ワン"],

  // Host
];
