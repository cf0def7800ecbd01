/*
 * Builds the guide to hide-and-seek at the claw machine in six languages, one entry for the hider
 * and one for the seeker. Both spread the same `RULES`, so kicker, goal, tip and steps read alike
 * on the two sides. The entries differ in `roles`, where the reader's own role comes first, and in
 * `bindings`. The seeker's bindings put the Ready click before those of `CLAW_GUIDE`, so a change
 * to the claw's controls there shows up here too, while the hider has a single mouse binding for
 * choosing and confirming.
 */
import { CLAW_GUIDE } from "../../claw/claw-guide-texts";
import type { GameGuideEntry } from "../../host/guide/guide-entry";

/**
 * Goal and tip name the players A and B, because the same words are read by both; A is the hider
 * and B the seeker. `Omit` leaves out the two fields that depend on the reader, and the type of
 * the exported record then demands them from each entry. The limits of 30, 45 and 60 seconds are
 * written out in `tip`, so other limits would need new prose in all six languages. The steps stand
 * in the order of play.
 */
const RULES: Omit<GameGuideEntry, "roles" | "bindings"> = {
  kicker: {
    "zh-CN": "你藏我抓 · 秘密娃娃挑战",
    "zh-TW": "你藏我抓 · 秘密娃娃挑戰",
    en: "You hide, I grab · Secret toy hunt",
    es: "Tú escondes, yo atrapo · El peluche secreto",
    fr: "L’un cache, l’autre attrape · La peluche secrète",
    ja: "かくして、つかんで · ひみつのぬいぐるみ",
  },
  goal: {
    "zh-CN": "B 在限时内把 A 秘密选的娃娃送进礼物口就赢；时间到还没抓中，A 赢。",
    "zh-TW": "B 在限時內把 A 秘密選的娃娃送進禮物口就贏；時間到還沒抓中，A 贏。",
    en: "B wins by delivering A’s secret toy to the chute before time runs out. Otherwise A wins.",
    es: "B gana si lleva a tiempo a la salida el peluche secreto de A. Si no, gana A.",
    fr: "B gagne en amenant à temps la peluche secrète de A jusqu’à la sortie. Sinon, A gagne.",
    ja: "A のひみつの1個を時間内に取り出し口へ運べば B の勝ち。できなければ A の勝ち。",
  },
  tip: {
    "zh-CN": "A 可选 30、45 或 60 秒。B 看不到秘密标记，抓到别的娃娃不算获胜；重开要重新藏一只。",
    "zh-TW": "A 可選 30、45 或 60 秒。B 看不到秘密標記，抓到別的娃娃不算獲勝；重開要重新藏一隻。",
    en: "A chooses 30, 45, or 60 seconds. B sees no secret marker. Other toys do not win the round; restarting means choosing a new secret.",
    es: "A elige 30, 45 o 60 segundos. B no ve ninguna marca. Los demás peluches no valen; al reiniciar se elige otro secreto.",
    fr: "A choisit 30, 45 ou 60 secondes. B ne voit aucune marque. Les autres peluches ne comptent pas ; rejouer, c’est choisir un nouveau secret.",
    ja: "A は 30・45・60秒から選びます。B に目印は見えず、ほかを取っても勝ちにはなりません。やり直すときは選び直します。",
  },
  steps: [
    {
      label: {
        "zh-CN": "A 藏一只",
        "zh-TW": "A 藏一隻",
        en: "A hides one",
        es: "A esconde uno",
        fr: "A en cache une",
        ja: "A がかくす",
      },
      detail: {
        "zh-CN": "A 点选秘密娃娃和时限，确认后 B 只看到普通娃娃柜。",
        "zh-TW": "A 點選秘密娃娃和時限，確認後 B 只看到普通娃娃櫃。",
        en: "A picks the secret toy and time limit. B sees an ordinary cabinet.",
        es: "A elige el peluche y el tiempo. B ve una vitrina normal.",
        fr: "A choisit la peluche et le délai. B voit une vitrine ordinaire.",
        ja: "A が1個と制限時間を選びます。B には普通の台に見えます。",
      },
    },
    {
      label: {
        "zh-CN": "B 准备好",
        "zh-TW": "B 準備好",
        en: "B gets ready",
        es: "B se prepara",
        fr: "B se prépare",
        ja: "B が準備",
      },
      detail: {
        "zh-CN": "B 点击准备后倒数开始，再移动抓爪、确认下爪。",
        "zh-TW": "B 點擊準備後倒數開始，再移動抓爪、確認下爪。",
        en: "B clicks Ready to start the clock, then aims and drops the claw.",
        es: "B pone en marcha el reloj, apunta y baja la garra.",
        fr: "B lance le chrono, vise et descend la pince.",
        ja: "準備を押すとスタート。ねらってアームを下ろします。",
      },
    },
    {
      label: {
        "zh-CN": "出口揭晓",
        "zh-TW": "出口揭曉",
        en: "Reveal at the chute",
        es: "Se desvela en la salida",
        fr: "Verdict à la sortie",
        ja: "取り出し口で発表",
      },
      detail: {
        "zh-CN": "必须把目标送到礼物口；时间到就一起揭晓胜负。",
        "zh-TW": "必須把目標送到禮物口；時間到就一起揭曉勝負。",
        en: "Deliver the target before the clock ends. Then both sides see the result.",
        es: "Entrégalo antes de que acabe el tiempo. Luego los dos veis el resultado.",
        fr: "Livrez la cible avant la fin du chrono. Chacun voit alors le résultat.",
        ja: "時間内に運びましょう。結果はふたり同時にわかります。",
      },
    },
  ],
};

/**
 * The letter belongs to the role and not to the place in the list: the seeker's guide names this
 * role second, still as A, which keeps it in step with the rules.
 */
const HIDER = {
  "zh-CN": "A · 秘密藏匿者",
  "zh-TW": "A · 秘密藏匿者",
  en: "A · Secret keeper",
  es: "A · Guarda el secreto",
  fr: "A · Garde le secret",
  ja: "A · かくす人",
};
/**
 * Comes first in the seeker's own guide, so that reader meets B before A.
 */
const SEEKER = {
  "zh-CN": "B · 寻宝抓取者",
  "zh-TW": "B · 尋寶抓取者",
  en: "B · Toy hunter",
  es: "B · Busca el peluche",
  fr: "B · Cherche la peluche",
  ja: "B · さがす人",
};

/** The claw machine with a friend, as each of the two reads it. */
export const CLAW_HIDE_SEEK_GUIDE: Readonly<Record<"hider" | "seeker", GameGuideEntry>> = {
  hider: {
    ...RULES,
    roles: [HIDER, SEEKER],
    bindings: [
      {
        keys: ["mouse"],
        isQuick: true,
        action: {
          "zh-CN": "选娃娃、时限并确认藏好",
          "zh-TW": "選娃娃、時限並確認藏好",
          en: "Choose the toy and time, then confirm",
          es: "Elegir peluche y tiempo, y confirmar",
          fr: "Choisir peluche et délai, puis valider",
          ja: "ぬいぐるみと時間を選んで決定",
        },
      },
    ],
  },
  seeker: {
    ...RULES,
    roles: [SEEKER, HIDER],
    bindings: [
      {
        keys: ["mouse"],
        isQuick: true,
        action: {
          "zh-CN": "点击准备，开始倒计时",
          "zh-TW": "點擊準備，開始倒數",
          en: "Click Ready to start the clock",
          es: "Poner en marcha el reloj",
          fr: "Lancer le chrono",
          ja: "準備を押してスタート",
        },
      },
      ...CLAW_GUIDE.bindings,
    ],
  },
};
