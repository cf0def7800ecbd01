/*
 * Lists the games that exist, with an icon, a board size and a name in each locale, and derives
 * the table of titles from that list. The keys are the source of the game ids: `desktop-games.ts`
 * takes both its id type and its runtime list from them, so a new entry is accepted by
 * `isDesktopGameId` without a change there. The titles are picked out once, when the module loads,
 * and `gameDisplayName` translates from them. The order of the entries carries through to
 * `DESKTOP_GAME_IDS`, since `Object.keys` keeps insertion order for names like these; a key such
 * as "2048" would jump to the front.
 */
import type { Size } from "../../shell/geometry";
import { type LocaleRow, type TextTable, texts } from "../../shell/texts";

/**
 * The table is checked against this shape with `satisfies` and not annotated with it. An entry
 * that lacks a field or misspells one fails to compile, yet the table keeps its literal keys, so
 * `keyof typeof DESKTOP_GAMES` stays a union of the ids. With a `Record<string, KnownGame>`
 * annotation that union would widen to any string, and a mistyped id would no longer be noticed.
 */
interface KnownGame {
  /** Stands before the name in menus. */
  icon: string;
  /** The pet window's size in pixels while it is the game's board. */
  board: Size;
  /**
   * This row goes unchanged into `GAME_DISPLAY_NAMES` under the game's id: `dice` leads to the row
   * whose `en` text is "Dice Duel". `Object.fromEntries` forgets which keys it was given, which is
   * why the result is cast back to a table over the ids.
   */
  name: LocaleRow;
}

/** What is known of every game before its code is loaded. The menu keeps this order. */
export const DESKTOP_GAMES = {
  rps: {
    icon: "✊",
    board: { width: 760, height: 680 },
    name: {
      "zh-CN": "猜拳对决",
      "zh-TW": "猜拳對決",
      en: "Rock Paper Scissors",
      es: "Piedra, papel o tijera",
      fr: "Pierre-feuille-ciseaux",
      ja: "じゃんけん",
    },
  },
  gomoku: {
    icon: "⚫",
    board: { width: 800, height: 820 },
    name: { "zh-CN": "五子连珠", "zh-TW": "五子連珠", en: "Gomoku", es: "Gomoku", fr: "Gomoku", ja: "五目並べ" },
  },
  dice: {
    icon: "🎲",
    board: { width: 760, height: 680 },
    name: {
      "zh-CN": "骰子对决",
      "zh-TW": "骰子對決",
      en: "Dice Duel",
      es: "Duelo de dados",
      fr: "Duel de dés",
      ja: "サイコロ対決",
    },
  },
  claw: {
    icon: "🕹️",
    board: { width: 940, height: 780 },
    name: {
      "zh-CN": "抓娃娃机",
      "zh-TW": "抓娃娃機",
      en: "Claw Machine",
      es: "Máquina de garra",
      fr: "Machine à pince",
      ja: "クレーンゲーム",
    },
  },
  match3: {
    icon: "✨",
    board: { width: 1120, height: 780 },
    name: {
      "zh-CN": "连锁消消乐",
      "zh-TW": "連鎖消消樂",
      en: "Match-3 Duel",
      es: "Duelo de gemas",
      fr: "Duel de match-3",
      ja: "マッチ3対決",
    },
  },
  jigsaw: {
    icon: "🧩",
    board: { width: 1180, height: 820 },
    name: {
      "zh-CN": "拼图接力赛",
      "zh-TW": "拼圖接力賽",
      en: "Jigsaw Co-op",
      es: "Puzle cooperativo",
      fr: "Puzzle coopératif",
      ja: "協力ジグソー",
    },
  },
  tetris: {
    icon: "🧱",
    board: { width: 1040, height: 780 },
    name: {
      "zh-CN": "方块大投递",
      "zh-TW": "方塊大投遞",
      en: "Block Drop",
      es: "Lluvia de bloques",
      fr: "Chute de blocs",
      ja: "ブロックドロップ",
    },
  },
  whack: {
    icon: "🔨",
    board: { width: 840, height: 720 },
    name: {
      "zh-CN": "地鼠大追击",
      "zh-TW": "地鼠大追擊",
      en: "Whack Chase",
      es: "Caza con martillo",
      fr: "Course au marteau",
      ja: "ハンマーチェイス",
    },
  },
  bomber: {
    icon: "💣",
    board: { width: 760, height: 620 },
    name: {
      "zh-CN": "炸弹对决",
      "zh-TW": "炸彈對決",
      en: "Bomber",
      es: "Bombardero",
      fr: "Bombardier",
      ja: "ボンバー",
    },
  },
  combat: {
    icon: "🥊",
    board: { width: 980, height: 760 },
    name: {
      "zh-CN": "格斗擂台",
      "zh-TW": "格鬥擂台",
      en: "Combat Arena",
      es: "Arena de combate",
      fr: "Arène de combat",
      ja: "バトルアリーナ",
    },
  },
  fishing: {
    icon: "🎣",
    board: { width: 920, height: 740 },
    name: {
      "zh-CN": "鱼竿对决",
      "zh-TW": "魚竿對決",
      en: "Fishing Duel",
      es: "Duelo de pesca",
      fr: "Duel de pêche",
      ja: "フィッシング対決",
    },
  },
  "bark-duel": {
    icon: "🐶",
    board: { width: 980, height: 760 },
    name: {
      "zh-CN": "汪喵对吼",
      "zh-TW": "汪喵對吼",
      en: "Bark Duel",
      es: "Duelo de ladridos",
      fr: "Duel d’aboiements",
      ja: "鳴き声バトル",
    },
  },
  volleyball: {
    icon: "🏐",
    board: { width: 680, height: 520 },
    name: {
      "zh-CN": "沙滩排球",
      "zh-TW": "沙灘排球",
      en: "Volleyball",
      es: "Voleibol",
      fr: "Volley-ball",
      ja: "バレーボール",
    },
  },
  catch: {
    icon: "⭐",
    board: { width: 680, height: 520 },
    name: {
      "zh-CN": "接星星",
      "zh-TW": "接星星",
      en: "Starlight Catch",
      es: "Atrapa estrellas",
      fr: "Attrape-étoiles",
      ja: "スターキャッチ",
    },
  },
  bounce: {
    icon: "🦘",
    board: { width: 680, height: 520 },
    name: {
      "zh-CN": "云朵蹦蹦跳",
      "zh-TW": "雲朵蹦蹦跳",
      en: "Cloud Bounce",
      es: "Saltos en las nubes",
      fr: "Sauts dans les nuages",
      ja: "クラウドジャンプ",
    },
  },
} satisfies Record<string, KnownGame>;

/** The games' names, wherever they are shown. */
export const GAME_DISPLAY_NAMES = texts(
  Object.fromEntries(Object.entries(DESKTOP_GAMES).map(([id, { name }]) => [id, name])) as TextTable<
    keyof typeof DESKTOP_GAMES
  >,
);
