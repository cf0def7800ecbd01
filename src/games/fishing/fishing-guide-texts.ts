/*
 * Holds the words of the game's guide in six languages, as plain data without any logic. It runs
 * from a short introduction with goal and tip through three steps to the names of the roles and
 * the keys. Each text is a record with one entry per language, so a change of meaning has to be
 * made in all six. The label for swapping roles comes from the shared guide texts instead, and
 * changing it there affects whatever else uses it.
 */
import type { GameGuideEntry } from "../host/guide/guide-entry";
import { sharedGuideTexts } from "../host/guide/guide-texts";

/**
 * Several texts repeat facts that the rules hold as numbers, and nothing links the two. The goal's
 * 32 seconds stand for ROUND_MS, which is 32,000, and the tip's green area for the range from 50
 * to 78 in which a dash can be perfect. The keys F and G appear in the prose as well as in the
 * bindings, so a new key means editing both. The first entry of the roles names them for people,
 * the second for the AI. F and Space are alternatives, which is why only that binding has a
 * joining word.
 */
export const FISHING_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "玩具海湾里的拔河",
    "zh-TW": "玩具海灣裡的拔河",
    en: "A tug-of-war in a toy cove",
    es: "Tira y afloja en una cala de juguete",
    fr: "Bras de fer dans la crique",
    ja: "おもちゃの入り江で綱引き",
  },
  goal: {
    "zh-CN": "当鱼要撑过 32 秒，当钓手要填满捕获条。两回合打平就比技巧分。",
    "zh-TW": "當魚要撐過 32 秒，當釣手要填滿捕獲條。兩回合平手就比技巧分。",
    en: "As the fish, stay free for 32 seconds. As the angler, fill the catch meter. Technique breaks a tie.",
    es: "De pez, aguanta libre 32 segundos. Con la caña, llena la barra. La técnica desempata.",
    fr: "Poisson, restez libre 32 secondes. Pêcheur, remplissez la jauge. La technique départage.",
    ja: "魚なら32秒逃げきり、釣り人ならゲージを満タンに。引き分けならテクニックで決着。",
  },
  tip: {
    "zh-CN": "被钩住时别急着冲刺，等捕获条走进绿色区域再按 G。",
    "zh-TW": "被鉤住時別急著衝刺，等捕獲條走進綠色區域再按 G。",
    en: "When you’re hooked, save your dash until the meter is in the green.",
    es: "Si has picado, guarda el impulso hasta que la barra esté en verde.",
    fr: "Une fois ferré, gardez votre élan pour la zone verte de la jauge.",
    ja: "針にかかったら、ゲージが緑になるまでダッシュを取っておこう。",
  },
  steps: [
    {
      label: {
        "zh-CN": "躲钩或下钩",
        "zh-TW": "躲鉤或下鉤",
        en: "Dodge or chase",
        es: "Huye o persigue",
        fr: "Fuyez ou traquez",
        ja: "逃げる・追う",
      },
      detail: {
        "zh-CN": "鱼要游开，钓手把钩送到鱼嘴边。",
        "zh-TW": "魚要游開，釣手把鉤送到魚嘴邊。",
        en: "The fish swims off; the hook gives chase.",
        es: "El pez huye; el anzuelo lo sigue.",
        fr: "Le poisson file, l’hameçon le suit.",
        ja: "魚は逃げて、針は追いかける。",
      },
    },
    {
      label: {
        "zh-CN": "用力拉扯",
        "zh-TW": "用力拉扯",
        en: "Pull hard",
        es: "Tira fuerte",
        fr: "Tirez fort",
        ja: "引っぱり合う",
      },
      detail: {
        "zh-CN": "上钩后按住 F，挣扎或收线。",
        "zh-TW": "上鉤後按住 F，掙扎或收線。",
        en: "Once hooked, hold F to struggle or reel.",
        es: "Tras picar, mantén F: lucha o recoge.",
        fr: "Ça mord ? Maintenez F pour lutter.",
        ja: "かかったら F 長押しで勝負。",
      },
    },
    {
      label: sharedGuideTexts.swapRoles,
      detail: {
        "zh-CN": "第二回合换到鱼线的另一头。",
        "zh-TW": "第二回合換到魚線的另一頭。",
        en: "Round two is at the other end of the line.",
        es: "La otra ronda, al otro lado del sedal.",
        fr: "Seconde manche à l’autre bout du fil.",
        ja: "2回目は糸の反対側へ。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "鱼 / 钓手",
      "zh-TW": "魚 / 釣手",
      en: "Fish / Angler",
      es: "Pez / Pescador",
      fr: "Poisson / Pêcheur",
      ja: "魚 / 釣り人",
    },
    {
      "zh-CN": "桌宠 AI 鱼灵 / 钓手",
      "zh-TW": "桌寵 AI 魚靈 / 釣手",
      en: "AI Fish / Angler",
      es: "Pez / Pescador IA",
      fr: "Poisson / Pêcheur IA",
      ja: "AI の魚 / 釣り人",
    },
  ],
  bindings: [
    {
      keys: ["W", "A", "S", "D"],
      isQuick: true,
      action: {
        "zh-CN": "游动 / 移钩 / 压竿",
        "zh-TW": "游動 / 移鉤 / 壓竿",
        en: "Swim / move hook / steer rod",
        es: "Nadar / guiar el anzuelo",
        fr: "Nager / guider l’hameçon",
        ja: "泳ぐ / 針と竿を動かす",
      },
    },
    {
      keys: ["F", "Space"],
      join: "or",
      isQuick: true,
      action: {
        "zh-CN": "挣扎 / 挂钩与收线",
        "zh-TW": "掙扎 / 掛鉤與收線",
        en: "Struggle / hook and reel",
        es: "Luchar / clavar y recoger",
        fr: "Lutter / ferrer, mouliner",
        ja: "暴れる / かけて巻く",
      },
    },
    {
      keys: ["G"],
      isQuick: true,
      action: {
        "zh-CN": "鱼：冲刺脱身",
        "zh-TW": "魚：衝刺脫身",
        en: "Fish: dash free",
        es: "Pez: impulso",
        fr: "Poisson : s’élancer",
        ja: "魚：ダッシュ",
      },
    },
    {
      keys: ["H"],
      isQuick: true,
      action: {
        "zh-CN": "钓手：撒网",
        "zh-TW": "釣手：撒網",
        en: "Angler: cast a net",
        es: "Pescador: echar la red",
        fr: "Pêcheur : lancer le filet",
        ja: "釣り人：網を投げる",
      },
    },
  ],
};
