/*
 * Supplies the game's guide as plain data: a short introduction, three steps, the two sides and
 * the keys. Nothing is computed here; apart from one label taken from the shared guide texts, each
 * text carries its own wording in six languages, keyed by locale. Because both players take both
 * roles, the key texts name two actions each, the mole's before the slash and the hammer's after
 * it.
 */
import type { GameGuideEntry } from "../host/guide/guide-entry";
import { sharedGuideTexts } from "../host/guide/guide-texts";

/**
 * The figures are written into the sentences, so nothing here follows a change in the rules:
 * another round length means editing the 40 seconds of the goal in all six languages. The rows for
 * F, G and H describe the primary, secondary and ability buttons, which for the mole are
 * surfacing, decoy and tunnel in mole.ts; a button that gets another effect needs a new text here.
 * F and Space are joined by "or" because either one will do, while W, A, S and D are four separate
 * directions. H is the one row without the quick mark.
 */
export const WHACK_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "毛绒花园捉迷藏",
    "zh-TW": "絨毛花園捉迷藏",
    en: "Hide-and-seek in a plush garden",
    es: "Al escondite en un jardín de peluche",
    fr: "Cache-cache au jardin de peluche",
    ja: "ふわふわの庭でかくれんぼ",
  },
  goal: {
    "zh-CN": "两回合各 40 秒，一回合当地鼠，一回合拿锤子。总分更高就赢。",
    "zh-TW": "兩回合各 40 秒，一回合當地鼠，一回合拿錘子。總分較高就贏。",
    en: "Two rounds of 40 seconds, one as the mole and one with the hammer. The higher total wins.",
    es: "Dos rondas de 40 segundos: una de topo y otra con el martillo. Gana quien sume más.",
    fr: "Deux manches de 40 secondes, l’une en taupe, l’autre au marteau. Le meilleur total gagne.",
    ja: "40秒を2回、モグラとハンマーを交代で。合計点が高いほうの勝ち。",
  },
  tip: {
    "zh-CN": "先放个诱饵，等锤子砸空，再到别处冒头。",
    "zh-TW": "先放個誘餌，等錘子砸空，再到別處冒頭。",
    en: "Lay a decoy, let the hammer fall for it, then pop up somewhere else.",
    es: "Pon un señuelo, deja que el martillo pique y asoma por otro lado.",
    fr: "Posez un leurre, laissez le marteau s’y tromper, puis sortez ailleurs.",
    ja: "おとりを置いて、ハンマーがだまされたすきに別の穴から顔を出そう。",
  },
  steps: [
    {
      label: {
        "zh-CN": "偷星星",
        "zh-TW": "偷星星",
        en: "Sneak the stars",
        es: "Roba estrellas",
        fr: "Chipez les étoiles",
        ja: "星をいただく",
      },
      detail: {
        "zh-CN": "钻到星星下面，冒头采走。",
        "zh-TW": "鑽到星星下面，冒頭採走。",
        en: "Dig under the star and pop up to take it.",
        es: "Ponte bajo la estrella y asoma.",
        fr: "Glissez sous l’étoile et sortez la tête.",
        ja: "星の下まで進んで顔を出そう。",
      },
    },
    {
      label: sharedGuideTexts.swapRoles,
      detail: {
        "zh-CN": "第二回合，地鼠和锤子互换。",
        "zh-TW": "第二回合，地鼠和錘子互換。",
        en: "In round two, mole and hammer trade places.",
        es: "En la segunda ronda, al revés.",
        fr: "À la seconde manche, on inverse.",
        ja: "2回目はモグラとハンマーが逆に。",
      },
    },
    {
      label: {
        "zh-CN": "看准落锤",
        "zh-TW": "看準落錘",
        en: "Bonk!",
        es: "¡Pum!",
        fr: "Et paf !",
        ja: "ねらってポカッ",
      },
      detail: {
        "zh-CN": "猜它从哪冒头，猜不到就扫描。",
        "zh-TW": "猜牠從哪冒頭，猜不到就掃描。",
        en: "Guess where it will pop up, or scan for it.",
        es: "Adivina dónde saldrá, o rastréalo.",
        fr: "Devinez où elle sortira, ou sondez.",
        ja: "出る穴を読もう。迷ったらスキャン。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "地鼠 / 锤子",
      "zh-TW": "地鼠 / 錘子",
      en: "Mole / Hammer",
      es: "Topo / Martillo",
      fr: "Taupe / Marteau",
      ja: "モグラ / ハンマー",
    },
    {
      "zh-CN": "桌宠 AI 追逐者",
      "zh-TW": "桌寵 AI 追逐者",
      en: "AI Companion Chaser",
      es: "Perseguidor IA",
      fr: "Poursuivant IA",
      ja: "追いかけ役の AI",
    },
  ],
  bindings: [
    {
      keys: ["W", "A", "S", "D"],
      isQuick: true,
      action: {
        "zh-CN": "移动洞位 / 瞄准",
        "zh-TW": "移動洞位 / 瞄準",
        en: "Move between holes / aim",
        es: "Cambiar de hoyo / apuntar",
        fr: "Changer de trou / viser",
        ja: "穴を移動 / ねらう",
      },
    },
    {
      keys: ["F", "Space"],
      join: "or",
      isQuick: true,
      action: {
        "zh-CN": "冒头采星 / 落锤",
        "zh-TW": "冒頭採星 / 落錘",
        en: "Pop for stars / strike",
        es: "Asomar / golpear",
        fr: "Sortir / frapper",
        ja: "顔を出す / たたく",
      },
    },
    {
      keys: ["G"],
      isQuick: true,
      action: {
        "zh-CN": "诱饵 / 重锤",
        "zh-TW": "誘餌 / 重錘",
        en: "Decoy / heavy smash",
        es: "Señuelo / mazazo",
        fr: "Leurre / coup lourd",
        ja: "おとり / 強打",
      },
    },
    {
      keys: ["H"],
      action: {
        "zh-CN": "隧道 / 扫描",
        "zh-TW": "隧道 / 掃描",
        en: "Burrow / scan",
        es: "Túnel / rastreo",
        fr: "Tunnel / sonde",
        ja: "トンネル / スキャン",
      },
    },
  ],
};
