import type { GameGuideEntry } from "../../host/guide/guide-entry";

export const RPS_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "毛绒手套的小剧场",
    "zh-TW": "絨毛手套的小劇場",
    en: "A little theater of plush mittens",
    es: "Un teatrillo de manoplas",
    fr: "Le petit théâtre des moufles",
    ja: "ミトンの小さな劇場",
  },
  goal: {
    "zh-CN": "和桌宠同时出拳，先赢两拳就获胜。",
    "zh-TW": "和桌寵同時出拳，先贏兩拳就獲勝。",
    en: "Throw at the same time as your companion. The first to win two throws takes the match.",
    es: "Sacad a la vez. Gana quien se lleve antes dos jugadas.",
    fr: "Jouez en même temps que votre compagnon. Deux coups gagnés, et c’est la victoire.",
    ja: "コンパニオンと同時に出して、先に2回勝てば勝ち。",
  },
  tip: {
    "zh-CN": "桌宠不会偷看，但会记住你的习惯，别总出同一招。",
    "zh-TW": "桌寵不會偷看，但會記住你的習慣，別總出同一招。",
    en: "Your companion never peeks, but it does learn your habits. Mix it up.",
    es: "Tu compañero no hace trampas, pero aprende tus manías. Varía.",
    fr: "Votre compagnon ne triche pas, mais il retient vos habitudes. Variez !",
    ja: "のぞき見はしないけれど、くせは覚えます。同じ手は続けないで。",
  },
  steps: [
    {
      label: {
        "zh-CN": "选个手势",
        "zh-TW": "選個手勢",
        en: "Pick a sign",
        es: "Elige un gesto",
        fr: "Choisissez",
        ja: "手を選ぶ",
      },
      detail: {
        "zh-CN": "1 石头，2 剪刀，3 布。",
        "zh-TW": "1 石頭，2 剪刀，3 布。",
        en: "1 is rock, 2 scissors, 3 paper.",
        es: "1 piedra, 2 tijera, 3 papel.",
        fr: "1 pierre, 2 ciseaux, 3 feuille.",
        ja: "1はグー、2はチョキ、3はパー。",
      },
    },
    {
      label: { "zh-CN": "一起亮拳", "zh-TW": "一起亮拳", en: "Show hands", es: "¡Ya!", fr: "Montrez !", ja: "ぽん！" },
      detail: {
        "zh-CN": "出得一样就不算分。",
        "zh-TW": "出得一樣就不算分。",
        en: "The same sign scores for nobody.",
        es: "Si coincidís, nadie puntúa.",
        fr: "À signe égal, personne ne marque.",
        ja: "あいこは点になりません。",
      },
    },
    {
      label: {
        "zh-CN": "赢下两拳",
        "zh-TW": "贏下兩拳",
        en: "Win two",
        es: "Gana dos",
        fr: "Gagnez deux fois",
        ja: "2回勝つ",
      },
      detail: {
        "zh-CN": "再选一个手势，就开始下一拳。",
        "zh-TW": "再選一個手勢，就開始下一拳。",
        en: "Pick another sign for the next throw.",
        es: "Elige otro gesto para la siguiente jugada.",
        fr: "Un nouveau signe lance le coup suivant.",
        ja: "次の手を選べば、次の勝負へ。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "猜拳挑战者",
      "zh-TW": "猜拳挑戰者",
      en: "Rock-Paper-Scissors Challenger",
      es: "Aspirante",
      fr: "Challenger",
      ja: "じゃんけん挑戦者",
    },
    {
      "zh-CN": "桌宠猜拳手",
      "zh-TW": "桌寵猜拳手",
      en: "Companion Sign Thrower",
      es: "Tu compañero",
      fr: "Votre compagnon",
      ja: "じゃんけん相手",
    },
  ],
  bindings: [
    {
      keys: ["mouse"],
      action: {
        "zh-CN": "点击选择手势",
        "zh-TW": "點擊選擇手勢",
        en: "Click to choose a sign",
        es: "Elegir un gesto",
        fr: "Choisir un signe",
        ja: "クリックで手を選ぶ",
      },
    },
    {
      keys: ["1", "2", "3"],
      isQuick: true,
      action: {
        "zh-CN": "快捷出拳",
        "zh-TW": "快速出拳",
        en: "Quick throw",
        es: "Sacar al instante",
        fr: "Jouer aussitôt",
        ja: "すぐに出す",
      },
    },
  ],
};
