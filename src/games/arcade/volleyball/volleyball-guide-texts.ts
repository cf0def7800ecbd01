/*
 * Holds the words that explain the match to the player in six languages: a motto, the goal, a tip,
 * three steps, two role names and the keys. VOLLEYBALL_LISTING hands the entry on as its guide,
 * and nothing here is computed. The facts are written out by hand and have to follow the rules:
 * the five points are POINTS_TO_WIN, the left half is where movePlayer keeps the player, and the
 * walls are the bounds at which flyBall turns the ball back. A change there leaves these texts as
 * they are until all six languages are edited.
 */
import type { GameGuideEntry } from "../../host/guide/guide-entry";

/**
 * The tip follows from resolveBodyCollision, which pushes the ball along the line from the
 * player's centre to its own. A player at x 140 under a ball at x 150 therefore sends it right,
 * towards the net at x 300. The arrow keys repeat the hints in VolleyballGame, so both places
 * change together.
 */
export const VOLLEYBALL_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "毛毡沙滩上的一对一",
    "zh-TW": "毛氈沙灘上的一對一",
    en: "One on one on a felt beach",
    es: "Uno contra uno en la playa de fieltro",
    fr: "Un contre un sur la plage de feutre",
    ja: "フェルトの浜辺で1対1",
  },
  goal: {
    "zh-CN": "让球落在对面的沙滩上，先得 5 分就赢。",
    "zh-TW": "讓球落在對面的沙灘上，先得 5 分就贏。",
    en: "Land the ball on the other side’s sand. The first to 5 points wins.",
    es: "Haz caer la pelota en la arena contraria. Gana quien llegue a 5.",
    fr: "Faites tomber le ballon dans le camp d’en face. Le premier à 5 points gagne.",
    ja: "ボールを相手の砂に落とそう。先に5点で勝ち。",
  },
  tip: {
    "zh-CN": "站在球的稍后方起跳，球就会朝网飞去。",
    "zh-TW": "站在球的稍後方起跳，球就會朝網飛去。",
    en: "Jump from just behind the ball to send it toward the net.",
    es: "Salta un poco por detrás de la pelota para enviarla hacia la red.",
    fr: "Sautez juste derrière le ballon pour l’envoyer vers le filet.",
    ja: "ボールの少し後ろで跳ぶと、ネットのほうへ飛びます。",
  },
  steps: [
    {
      label: {
        "zh-CN": "跑到球下",
        "zh-TW": "跑到球下",
        en: "Get under it",
        es: "Ponte debajo",
        fr: "Placez-vous",
        ja: "ボールの下へ",
      },
      detail: {
        "zh-CN": "左半场归你守。",
        "zh-TW": "左半場歸你守。",
        en: "The left half is yours to guard.",
        es: "Tú defiendes la mitad izquierda.",
        fr: "Vous gardez la moitié gauche.",
        ja: "左半分があなたのコート。",
      },
    },
    {
      label: {
        "zh-CN": "跳起顶球",
        "zh-TW": "跳起頂球",
        en: "Jump and bump",
        es: "Salta y golpea",
        fr: "Sautez",
        ja: "ジャンプ！",
      },
      detail: {
        "zh-CN": "用头把球顶过网。",
        "zh-TW": "用頭把球頂過網。",
        en: "Head the ball over the net.",
        es: "Pásala de cabeza sobre la red.",
        fr: "Un coup de tête par-dessus le filet.",
        ja: "頭でネットの向こうへ返そう。",
      },
    },
    {
      label: {
        "zh-CN": "拿下 5 分",
        "zh-TW": "拿下 5 分",
        en: "Score five",
        es: "Anota cinco",
        fr: "Marquez cinq fois",
        ja: "5点取る",
      },
      detail: {
        "zh-CN": "球碰到墙也会弹回来。",
        "zh-TW": "球碰到牆也會彈回來。",
        en: "The ball bounces off the walls, too.",
        es: "La pelota también rebota en los lados.",
        fr: "Le ballon rebondit aussi sur les murs.",
        ja: "ボールは壁でもはね返ります。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "主场布偶",
      "zh-TW": "主場布偶",
      en: "Home-Court Plush",
      es: "Peluche local",
      fr: "Peluche à domicile",
      ja: "ホームのぬいぐるみ",
    },
    {
      "zh-CN": "训练搭档",
      "zh-TW": "訓練搭檔",
      en: "Practice Partner",
      es: "Rival de práctica",
      fr: "Partenaire d’entraînement",
      ja: "練習パートナー",
    },
  ],
  bindings: [
    {
      keys: ["←", "→"],
      isQuick: true,
      action: {
        "zh-CN": "左右移动",
        "zh-TW": "左右移動",
        en: "Move left or right",
        es: "Moverse a los lados",
        fr: "Aller à gauche ou à droite",
        ja: "左右に移動",
      },
    },
    {
      keys: ["↑"],
      isQuick: true,
      action: {
        "zh-CN": "跳跃顶球",
        "zh-TW": "跳躍頂球",
        en: "Jump and bump",
        es: "Saltar y golpear",
        fr: "Sauter et frapper",
        ja: "ジャンプして返す",
      },
    },
  ],
};
