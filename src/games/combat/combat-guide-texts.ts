/*
 * Holds the combat game's guide as plain data: a heading, the goal, a tip, three steps, the two
 * roles and the key list. Nothing is computed here. Each text gives the same six languages, so a
 * change of meaning has to be made six times. The steps follow the course of an exchange, from
 * closing in through defending to striking back. The roles carry no id, so their place in the list
 * is all that tells the fighter from the AI partner.
 */
import type { GameGuideEntry } from "../host/guide/guide-entry";

/**
 * The key names are written out by hand and not taken from COMBAT_KEY_BINDINGS, so a changed
 * binding has to be repeated here. They are the names a reader sees on the keys, such as "J" for
 * the code "KeyJ". Both lists keep the same order: move, aim, attack, guard, parry, evade. W and S
 * also occur in the detail of the third step, in each language. The entries for moving, attacking
 * and blocking are marked isQuick; those for aiming, parrying and dodging leave it out.
 */
export const COMBAT_GUIDE: GameGuideEntry = {
  kicker: {
    "zh-CN": "屋顶上的布偶比武",
    "zh-TW": "屋頂上的布偶比武",
    en: "A plush duel on the rooftop",
    es: "Duelo de peluches en la azotea",
    fr: "Duel de peluches sur les toits",
    ja: "屋上でぬいぐるみの決闘",
  },
  goal: {
    "zh-CN": "用武器和盾牌，先把对手的生命打到零。",
    "zh-TW": "用武器和盾牌，先把對手的生命打到零。",
    en: "With weapon and shield, bring your rival’s health to zero first.",
    es: "Con arma y escudo, deja sin vida a tu rival antes que él a ti.",
    fr: "Avec arme et bouclier, soyez le premier à vider la vie de votre rival.",
    ja: "武器と盾で、先に相手の体力をゼロにしよう。",
  },
  tip: {
    "zh-CN": "格挡会耗体力。在命中前一瞬间招架，然后马上反击。",
    "zh-TW": "格擋會耗體力。在命中前一瞬間招架，然後馬上反擊。",
    en: "Blocking drains stamina. Parry just before the hit lands, then strike back.",
    es: "Bloquear cansa. Desvía justo antes del golpe y contraataca.",
    fr: "Bloquer épuise. Parez juste avant l’impact, puis ripostez.",
    ja: "ガードはスタミナを使います。当たる直前のパリィから反撃しよう。",
  },
  steps: [
    {
      label: {
        "zh-CN": "找准距离",
        "zh-TW": "找準距離",
        en: "Find your range",
        es: "Mide la distancia",
        fr: "Trouvez la distance",
        ja: "間合いを取る",
      },
      detail: {
        "zh-CN": "走到武器刚好够得着的地方。",
        "zh-TW": "走到武器剛好搆得著的地方。",
        en: "Step in until your weapon just reaches.",
        es: "Acércate hasta que tu arma llegue.",
        fr: "Avancez juste à portée de votre arme.",
        ja: "武器がちょうど届く所まで。",
      },
    },
    {
      label: {
        "zh-CN": "挡住来招",
        "zh-TW": "擋住來招",
        en: "Defend",
        es: "Defiéndete",
        fr: "Défendez-vous",
        ja: "攻撃をしのぐ",
      },
      detail: {
        "zh-CN": "格挡、招架或闪避，留意体力。",
        "zh-TW": "格擋、招架或閃避，留意體力。",
        en: "Block, parry or dodge, and mind your stamina.",
        es: "Bloquea, desvía o esquiva sin agotarte.",
        fr: "Bloquez, parez ou esquivez sans vous épuiser.",
        ja: "ガード・パリィ・回避で。",
      },
    },
    {
      label: {
        "zh-CN": "抓住空当",
        "zh-TW": "抓住空檔",
        en: "Strike back",
        es: "Contraataca",
        fr: "Ripostez",
        ja: "すきを突く",
      },
      detail: {
        "zh-CN": "用 W 或 S 选高低，再出手。",
        "zh-TW": "用 W 或 S 選高低，再出手。",
        en: "Aim high or low with W or S, and attack.",
        es: "Apunta alto o bajo con W o S y ataca.",
        fr: "Visez haut ou bas avec W ou S.",
        ja: "W か S で高さを選んで攻撃。",
      },
    },
  ],
  roles: [
    {
      "zh-CN": "暖红布偶斗士",
      "zh-TW": "暖紅布偶鬥士",
      en: "Warm-Red Plush Fighter",
      es: "Luchador rojo de peluche",
      fr: "Peluche de combat rouge",
      ja: "赤いぬいぐるみ戦士",
    },
    {
      "zh-CN": "桌宠 AI 陪练",
      "zh-TW": "桌寵 AI 陪練",
      en: "AI Companion Sparring Partner",
      es: "Rival de práctica IA",
      fr: "Partenaire d’entraînement IA",
      ja: "AI の練習相手",
    },
  ],
  bindings: [
    {
      keys: ["A", "D"],
      isQuick: true,
      action: {
        "zh-CN": "左右移动",
        "zh-TW": "左右移動",
        en: "Move left or right",
        es: "Moverse a los lados",
        fr: "Avancer ou reculer",
        ja: "左右に移動",
      },
    },
    {
      keys: ["W", "S"],
      action: {
        "zh-CN": "选择攻击段位",
        "zh-TW": "選擇攻擊段位",
        en: "Choose attack level",
        es: "Elegir la altura",
        fr: "Choisir la hauteur",
        ja: "攻撃の高さを選ぶ",
      },
    },
    {
      keys: ["J"],
      isQuick: true,
      action: { "zh-CN": "攻击", "zh-TW": "攻擊", en: "Attack", es: "Atacar", fr: "Attaquer", ja: "攻撃" },
    },
    {
      keys: ["Space"],
      isQuick: true,
      action: {
        "zh-CN": "长按格挡",
        "zh-TW": "長按格擋",
        en: "Hold to block",
        es: "Mantener: bloquear",
        fr: "Maintenir : bloquer",
        ja: "長押しでガード",
      },
    },
    {
      keys: ["K"],
      action: { "zh-CN": "招架", "zh-TW": "招架", en: "Parry", es: "Desviar", fr: "Parer", ja: "パリィ" },
    },
    {
      keys: ["L"],
      action: { "zh-CN": "闪避", "zh-TW": "閃避", en: "Dodge", es: "Esquivar", fr: "Esquiver", ja: "回避" },
    },
  ],
};
