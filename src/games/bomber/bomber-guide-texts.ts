/*
 * Holds the words of the bomber game's guide in one constant, with each text written out in six
 * languages side by side. Nothing is computed here, and the import is a type alone, so the module
 * adds plain data to the program. The annotation lets the compiler check the shape of the entry,
 * but not whether its sentences agree with the rules of the game. The key names are captions for
 * the reader; the codes that the game listens to are in `bomber-keys.ts`.
 */
import type { GameGuideEntry } from "../host/guide/guide-entry";

/**
 * The sentences repeat facts that are set elsewhere, so a change there needs a change here in all
 * six languages. The two seconds stand for `BOMB_FUSE_MS`, the cross for the four rays of
 * `computeBlastCells`, and the contents of the crates for the four kinds in `DROPS`. The tip holds
 * because `damagePlayer` does not spare the owner of a flame. In the bindings, W, A, S and D match
 * `WALKING_KEYS`, and F or Space match `BOMB_KEYS`, where either one is enough.
 */
export const BOMBER_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "布艺迷宫里的砰砰响",
    "zh-TW": "拼布迷宮裡的砰砰聲",
    en: "Pops and puffs in a fabric maze",
    es: "Petardos en un laberinto de tela",
    fr: "Ça fait pouf dans le labyrinthe",
    ja: "布の迷路でポンッ",
  },
  goal: {
    "zh-CN": "用爆弹炸光对手们的生命，自己别碰到火花，坚持到最后。",
    "zh-TW": "用炸彈炸光對手們的生命，自己別碰到火花，堅持到最後。",
    en: "Blast your rivals out of their lives, stay clear of the sparks, and be the last one standing.",
    es: "Deja sin vidas a tus rivales, esquiva las chispas y aguanta hasta el final.",
    fr: "Faites perdre leurs vies à vos rivaux, évitez les étincelles et tenez jusqu’au bout.",
    ja: "爆風で相手たちのライフをゼロにして、最後まで残ろう。",
  },
  tip: {
    "zh-CN": "放爆弹之前先想好退路：自己的火花也会烫到自己。",
    "zh-TW": "放炸彈之前先想好退路：自己的火花也會燙到自己。",
    en: "Know your way out before you plant: your own sparks burn you too.",
    es: "Busca una salida antes de poner la bomba: tus chispas también te queman.",
    fr: "Repérez la sortie avant de poser : vos étincelles vous brûlent aussi.",
    ja: "置く前に逃げ道を決めよう。自分の爆風にも当たります。",
  },
  steps: [
    {
      label: {
        "zh-CN": "放下爆弹",
        "zh-TW": "放下炸彈",
        en: "Plant a bomb",
        es: "Pon una bomba",
        fr: "Posez une bombe",
        ja: "爆弾を置く",
      },
      detail: {
        "zh-CN": "大约两秒后，它会炸成十字。",
        "zh-TW": "大約兩秒後，它會炸成十字。",
        en: "It bursts in a cross after two seconds.",
        es: "Estalla en cruz a los dos segundos.",
        fr: "Elle éclate en croix après deux secondes.",
        ja: "約2秒で十字に爆発します。",
      },
    },
    {
      label: {
        "zh-CN": "炸开箱子",
        "zh-TW": "炸開箱子",
        en: "Open the crates",
        es: "Abre las cajas",
        fr: "Ouvrez les caisses",
        ja: "箱をこわす",
      },
      detail: {
        "zh-CN": "里面有火力、爆弹、速度和护盾。",
        "zh-TW": "裡面有火力、炸彈、速度和護盾。",
        en: "They hide range, bombs, speed and shields.",
        es: "Dan alcance, bombas, rapidez y escudos.",
        fr: "Portée, bombes, vitesse et boucliers !",
        ja: "火力・爆弾・スピード・盾が出ます。",
      },
    },
    {
      label: {
        "zh-CN": "堵住对手",
        "zh-TW": "堵住對手",
        en: "Corner your rival",
        es: "Acorrala al rival",
        fr: "Coincez le rival",
        ja: "追いつめる",
      },
      detail: {
        "zh-CN": "封住退路，再躲到拐角后面。",
        "zh-TW": "封住退路，再躲到轉角後面。",
        en: "Block the way out, then duck around a corner.",
        es: "Ciérrale el paso y dobla la esquina.",
        fr: "Barrez-lui la route, puis abritez-vous.",
        ja: "道をふさいで、角にかくれよう。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "红方爆弹手",
      "zh-TW": "紅方炸彈手",
      en: "Red Bomber",
      es: "Bombardero rojo",
      fr: "Artificier rouge",
      ja: "赤のボンバー",
    },
    {
      "zh-CN": "AI 爆弹手",
      "zh-TW": "AI 炸彈手",
      en: "AI Bombers",
      es: "Bombarderos IA",
      fr: "Artificiers IA",
      ja: "AI のボンバー",
    },
  ],
  bindings: [
    {
      keys: ["W", "A", "S", "D"],
      isQuick: true,
      action: {
        "zh-CN": "四向移动",
        "zh-TW": "四向移動",
        en: "Move in four directions",
        es: "Moverse",
        fr: "Se déplacer",
        ja: "上下左右に移動",
      },
    },
    {
      keys: ["F", "Space"],
      join: "or",
      isQuick: true,
      action: {
        "zh-CN": "放置爆弹",
        "zh-TW": "放置炸彈",
        en: "Plant a bomb",
        es: "Poner una bomba",
        fr: "Poser une bombe",
        ja: "爆弾を置く",
      },
    },
  ],
};
