/*
 * Describes the actions of four-legged animals in three groups: answers to the user, movement and
 * rest, and daily care. Each entry pairs a name with a spoken line per language, and some add
 * other names for rabbits or for the creator. The face follows either a run of beats, looked up by
 * the progress of the action, or one fixed mood; entries with neither leave it alone. The groups
 * are built once at load and share the look objects of LOOKS.
 */
import { actions } from "../body-action";
import { PLAIN_CUES } from "../faces/cues";
import { beats } from "../faces/face-beats";
import { LOOKS } from "../faces/looks";

/**
 * These are the shared objects themselves, not copies. A face keeps its recent looks by identity,
 * so writing the same fields out again in a beat would count as another look. A look also replaces
 * the one before it completely: after eager, pleased names only a mouth, so the eyes and brows
 * return to the designed ones instead of staying wide and raised.
 */
const { eager, pleased, laughing, blissful, calm, snug, drowsy, yawning, intent, proud } = LOOKS;

/**
 * A beat holds from its own progress until the next one starts. The paw wave keeps the designed
 * face up to 0.25, is eager up to 0.45, laughs up to 0.8 and then goes back to the designed face.
 * The tail wag ends on pleased instead of null, so its smile stays to the end. The sneeze has no
 * beats: its mood is one look, borrowed from the cue of the same name so that the two agree. The
 * extra names replace only the name and carry no line of their own.
 */
export const ANIMAL_SOCIAL = actions({
  animalTailWag: {
    words: {
      "zh-CN": ["开心摇尾回应", "开心回应中！"],
      "zh-TW": ["開心搖尾巴回應", "尾巴停不下來！"],
      en: ["Tail-wag greeting", "My tail won’t stop!"],
      es: ["Mover la cola", "¡Mi colita no para!"],
      fr: ["Remuer la queue", "Je frétille de joie !"],
      ja: ["しっぽを振る", "しっぽが止まらない！"],
    },
    rabbitNames: {
      "zh-CN": "摆耳回应",
      "zh-TW": "擺耳回應",
      en: "Wiggle ears in reply",
      es: "Responder con las orejas",
      fr: "Remuer les oreilles",
      ja: "耳を動かして応える",
    },
    emoji: "🐾",
    icon: "💕",
    play: beats([0, pleased], [0.2, laughing], [0.85, pleased]),
  },
  animalQuadHeadTilt: {
    words: {
      "zh-CN": ["好奇歪头", "你刚才说零食？"],
      "zh-TW": ["好奇歪頭", "你剛剛說零食？"],
      en: ["Head tilt", "Did you say snack?"],
      es: ["Ladear la cabeza", "¿Has dicho galleta?"],
      fr: ["Pencher la tête", "Tu as dit friandise ?"],
      ja: ["首をかしげる", "今、おやつって言った？"],
    },
    emoji: "🐾",
    icon: "❓",
  },
  animalQuadPawWave: {
    words: {
      "zh-CN": ["抬爪打招呼", "来击个爪！"],
      "zh-TW": ["抬爪打招呼", "來擊個掌！"],
      en: ["Paw wave", "High paw!"],
      es: ["Saludar con la pata", "¡Choca esa pata!"],
      fr: ["Saluer de la patte", "Tope là !"],
      ja: ["前足であいさつ", "ハイタッチ！"],
    },
    rabbitNames: {
      "zh-CN": "抬爪回应",
      "zh-TW": "抬爪回應",
      en: "Raise a paw in reply",
      es: "Responder con la pata",
      fr: "Répondre de la patte",
      ja: "前足を上げて応える",
    },
    emoji: "🐾",
    play: beats([0, null], [0.25, eager], [0.45, laughing], [0.8, null]),
  },
  animalQuadPlayBow: {
    words: {
      "zh-CN": ["邀请一起玩", "来玩嘛来玩嘛！"],
      "zh-TW": ["邀請一起玩", "來玩嘛來玩嘛！"],
      en: ["Invite to play", "Play? Play? Play?"],
      es: ["Invitar a jugar", "¿Jugamos? ¿Sí? ¿Sí?"],
      fr: ["Inviter à jouer", "On joue ? Dis, on joue ?"],
      ja: ["遊びに誘う", "あそぼ、あそぼ！"],
    },
    creatorNames: {
      "zh-CN": "邀请玩耍",
      "zh-TW": "邀請玩耍",
      en: "Play bow",
      es: "Invitar a jugar",
      fr: "Appel au jeu",
      ja: "あそぼのポーズ",
    },
    emoji: "🐾",
    icon: "🎾",
    play: beats([0, eager], [0.36, laughing], [0.8, pleased]),
  },
  animalQuadSneeze: {
    words: {
      "zh-CN": ["骨骼打喷嚏", "阿嚏！鼻子好痒！"],
      "zh-TW": ["打噴嚏", "哈啾！鼻子好癢！"],
      en: ["Sneeze", "Achoo! Tickly nose!"],
      es: ["Estornudar", "¡Achís! ¡Qué picor!"],
      fr: ["Éternuer", "Atchoum ! Ça picote !"],
      ja: ["くしゃみ", "くしゅん！鼻がむずむず！"],
    },
    emoji: "🤧",
    mood: PLAIN_CUES.sneeze,
  },
});

/**
 * Beats must stand in ascending order, because the lookup takes the last one whose start is not
 * past the progress. For the hop, 0.85 gives snug, as 0.8 is reached and 0.92 is not; at exactly
 * 0.92 pleased takes over. The stretch runs from drowsy through yawning at 0.2 and blissful at
 * 0.68 to the designed face at 0.9. Resting sets a mood that names only the eyes, so they close
 * while the designed mouth and brows stay.
 */
export const ANIMAL_MOVEMENT = actions({
  animalQuadIdle: {
    words: {
      "zh-CN": ["自然待机", "乖乖陪着你~"],
      "zh-TW": ["自然待機", "乖乖陪著你～"],
      en: ["Natural idle", "Right here with you."],
      es: ["Reposo natural", "Aquí, contigo."],
      fr: ["Repos naturel", "Je reste près de toi."],
      ja: ["のんびり待機", "そばにいるよ～"],
    },
    creatorNames: {
      "zh-CN": "呼吸待机",
      "zh-TW": "呼吸待機",
      en: "Breathing idle",
      es: "Respirar",
      fr: "Respirer",
      ja: "ひと息",
    },
    emoji: "🐾",
    icon: "🌼",
  },
  animalQuadWalk: {
    words: {
      "zh-CN": ["小步行走", "巡视领地中..."],
      "zh-TW": ["小步行走", "巡視地盤中…"],
      en: ["Small-step walk", "On patrol…"],
      es: ["Andar a pasitos", "De patrulla…"],
      fr: ["Marcher à petits pas", "Je fais ma ronde…"],
      ja: ["とことこ歩く", "なわばり見回り中…"],
    },
    emoji: "🐾",
  },
  animalQuadHop: {
    words: {
      "zh-CN": ["骨骼原地跃起", "蹦跶蹦跶！"],
      "zh-TW": ["原地跳一下", "蹦蹦跳跳！"],
      en: ["Rigged hop", "Hippity-hop!"],
      es: ["Saltar en el sitio", "¡Brinco, brinco!"],
      fr: ["Bondir sur place", "Et hop, et hop !"],
      ja: ["その場でジャンプ", "ぴょんぴょん！"],
    },
    creatorNames: {
      "zh-CN": "原地蹦跳",
      "zh-TW": "原地蹦跳",
      en: "Hop in place",
      es: "Saltitos",
      fr: "Sautiller",
      ja: "その場でぴょん",
    },
    rabbitNames: {
      "zh-CN": "骨骼蹦跳一下",
      "zh-TW": "蹦跳一下",
      en: "Rigged bunny hop",
      es: "Saltito de conejo",
      fr: "Saut de lapin",
      ja: "ぴょんと跳ねる",
    },
    emoji: "🐾",
    icon: "🦘",
    play: beats([0, eager], [0.3, laughing], [0.8, snug], [0.92, pleased]),
  },
  animalQuadSit: {
    words: {
      "zh-CN": ["坐下", "坐好啦，零食呢？"],
      "zh-TW": ["坐下", "坐好了，零食呢？"],
      en: ["Sit", "I sat. Treat?"],
      es: ["Sentarse", "Me he sentado. ¿Y mi premio?"],
      fr: ["S’asseoir", "Assis ! Et ma friandise ?"],
      ja: ["おすわり", "おすわり！おやつは？"],
    },
    emoji: "🐾",
    icon: "🧶",
  },
  animalQuadLieDown: {
    words: {
      "zh-CN": ["趴下休息", "摊成一张小饼..."],
      "zh-TW": ["趴下休息", "攤成一片鬆餅…"],
      en: ["Lie down", "Pancake mode…"],
      es: ["Tumbarse", "Modo tortita…"],
      fr: ["Se coucher", "Mode crêpe…"],
      ja: ["伏せて休む", "ぺたーん…"],
    },
    emoji: "🐾",
    icon: "🌿",
  },
  animalQuadStretch: {
    words: {
      "zh-CN": ["伸懒腰", "变——长——啦！"],
      "zh-TW": ["伸懶腰", "變——長——了！"],
      en: ["Stretch", "Biiig stretch!"],
      es: ["Estirarse", "¡Qué estiróóón!"],
      fr: ["S’étirer", "Je m’étiiire !"],
      ja: ["伸びをする", "のび～～！"],
    },
    rabbitNames: {
      "zh-CN": "伸展身体",
      "zh-TW": "伸展身體",
      en: "Stretch the body",
      es: "Estirar el cuerpo",
      fr: "S’étirer de tout son long",
      ja: "体を伸ばす",
    },
    emoji: "🐾",
    icon: "🌅",
    play: beats([0, drowsy], [0.2, yawning], [0.68, blissful], [0.9, null]),
  },
  animalQuadRest: {
    words: {
      "zh-CN": ["骨骼蜷起休息", "爪爪充电中..."],
      "zh-TW": ["蜷起來休息", "腳掌充電中…"],
      en: ["Curl up and rest", "Recharging my paws…"],
      es: ["Acurrucarse", "Recargando patitas…"],
      fr: ["Se rouler en boule", "Je recharge mes pattes…"],
      ja: ["丸くなって休む", "肉球、充電中…"],
    },
    emoji: "🐾",
    icon: "💤",
    mood: PLAIN_CUES.sleep,
  },
});

/**
 * None of these beats names a cue, so nothing is drawn beside the face through them. The scratch
 * uses a look of its own between 0.24 and 0.36 that only lowers the lids and leaves brows and
 * mouth as designed. It is written inline, yet created just once, when the group is built, so its
 * identity stays the same from one playing to the next. While digging, intent replaces eager at
 * 0.2 and names no eyes, so the wide eyes end there.
 */
export const ANIMAL_DAILY = actions({
  animalQuadGroom: {
    words: {
      "zh-CN": ["舔爪梳理", "每根毛都要整齐..."],
      "zh-TW": ["舔爪理毛", "每根毛都要整齊…"],
      en: ["Groom", "Every hair in place…"],
      es: ["Acicalarse", "Cada pelo en su sitio…"],
      fr: ["Faire sa toilette", "Pas un poil de travers…"],
      ja: ["毛づくろい", "身だしなみ、大事…"],
    },
    emoji: "🐾",
    icon: "🧼",
    play: beats([0, null], [0.28, calm], [0.5, blissful], [0.8, null]),
  },
  animalQuadScratch: {
    words: {
      "zh-CN": ["抬腿挠痒", "就是这儿，舒服~"],
      "zh-TW": ["抬腿抓癢", "就是這裡，舒服～"],
      en: ["Scratch", "That’s the spot…"],
      es: ["Rascarse", "Justo ahí…"],
      fr: ["Se gratter", "Ah, juste là…"],
      ja: ["足でかく", "そこそこ、かゆかった～"],
    },
    emoji: "🐾",
    icon: "🍃",
    play: beats([0, null], [0.24, { eyes: "lidded" }], [0.36, snug], [0.74, blissful], [0.88, null]),
  },
  animalQuadDig: {
    words: {
      "zh-CN": ["交替刨地", "桌面下有宝藏！"],
      "zh-TW": ["交替刨地", "桌面底下有寶藏！"],
      en: ["Dig", "There’s treasure under here!"],
      es: ["Escarbar", "¡Aquí hay un tesoro!"],
      fr: ["Creuser", "Il y a un trésor là-dessous !"],
      ja: ["穴を掘る", "この下にお宝が！"],
    },
    emoji: "🐾",
    icon: "🦴",
    play: beats([0, eager], [0.2, intent], [0.85, proud]),
  },
  animalQuadShake: {
    words: {
      "zh-CN": ["快速抖毛", "抖一抖，更蓬松！"],
      "zh-TW": ["快速甩毛", "抖一抖，更蓬鬆！"],
      en: ["Shake fur", "Fluffing up!"],
      es: ["Sacudirse", "¡A esponjarse!"],
      fr: ["S’ébrouer", "On se regonfle !"],
      ja: ["ぶるぶるする", "ぶるぶる、ふわっ！"],
    },
    emoji: "🐾",
    icon: "💦",
    play: beats([0, null], [0.12, snug], [0.84, blissful], [0.94, null]),
  },
});
