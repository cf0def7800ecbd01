// What the game writes in simplified Chinese, with its translations. Sentences with figures are in whack-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";
import { SHARED_PHRASES } from "../localisation/shared-phrases";

// biome-ignore format: one row a line
const PHRASES = {
  you: SHARED_PHRASES.you,
  stage: ["地鼠大追击九宫格地洞游戏画面", "地鼠大追擊九宮格地洞遊戲畫面", "Whack Chase: the field of nine holes", "Caza con martillo: campo de nueve hoyos", "Course au marteau : le terrain aux neuf trous", "ハンマーチェイス：9つの穴のゲーム画面"],
  lobbyTitle: ["你与 AI 轮换追逐", "你與 AI 輪換追逐", "Take turns chasing each other", "Perseguíos por turnos", "Poursuivez-vous à tour de rôle", "交代で追いかけっこ"],
  chooseRole: ["我先扮演", "我先扮演", "I start as", "Empiezo como", "Je commence en", "最初の役"],
  start: ["开始百变对局", "開始百變對局", "Start the chase", "Empezar la caza", "Lancer la course", "追いかけっこ開始"],
  fairness: ["同一星星路线，第二回合身份互换", "同一星星路線，第二回合身分互換", "Same stars in both rounds, with roles swapped", "Las mismas estrellas en ambas rondas, con papeles cambiados", "Mêmes étoiles aux deux manches, rôles inversés", "星の出方は同じまま、役を交代"],
  firstRound: ["身份就位", "身分就位", "Take your places", "A vuestros puestos", "En place", "位置について"],
  secondRound: ["角色互换", "角色互換", "Swap roles", "Cambio de papeles", "On échange", "役を交代"],
  swapping: ["准备互换身份…", "準備互換身分…", "Get ready to swap roles…", "Prepárate para cambiar de papel…", "On va échanger les rôles…", "まもなく役を交代…"],
  addingUp: ["正在汇总两回合…", "正在彙總兩回合…", "Adding up both rounds…", "Sumando las dos rondas…", "Total des deux manches…", "2ラウンドを集計中…"],
  hits: ["命中", "命中", "Hits", "Aciertos", "Touches", "ヒット"],
  stars: ["收星", "收星", "Stars", "Estrellas", "Étoiles", "星"],
  tricks: ["骗锤", "騙錘", "Tricks", "Engaños", "Feintes", "だまし"],
  backToLobby: ["重新选择开场身份", "重新選擇開場身分", "Choose the first role again", "Cambiar el papel inicial", "Changer de rôle de départ", "最初の役を選び直す"],
  decoy: ["假身", "誘餌", "Decoy", "Señuelo", "Leurre", "おとり"],
  tunnel: ["遁地", "遁地", "Burrow", "Túnel", "Tunnel", "トンネル"],
  heavy: ["重锤", "重錘", "Smash", "Mazazo", "Coup lourd", "強打"],
  scan: ["扫描", "掃描", "Scan", "Rastreo", "Sonde", "スキャン"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const ROLE_NAMES = {
  mole: ["机灵地鼠", "機靈地鼠", "Clever mole", "Topo astuto", "Taupe futée", "すばしっこいモグラ"],
  hammer: ["追踪锤灵", "追蹤錘靈", "Chasing hammer", "Martillo cazador", "Marteau traqueur", "追跡ハンマー"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const ROLE_NOTES = {
  mole: ["藏着不得分，必须冒险探头拿星", "藏著不得分，必須冒險探頭拿星", "Hiding earns nothing: pop up to grab stars", "Esconderse no puntúa: asómate a por estrellas", "Se cacher ne rapporte rien : sortez prendre les étoiles", "隠れていても0点。顔を出して星を取ろう"],
  hammer: ["乱敲会断连击，假身还会反送分", "亂敲斷連擊，敲到誘餌還送分", "Wild swings break your combo, and decoys cost points", "Golpear a lo loco rompe el combo y los señuelos regalan puntos", "Taper au hasard brise le combo, et les leurres coûtent des points", "空振りでコンボ終了。おとりを叩くと相手に得点"],
} satisfies PhraseTable;

/**
 * The cells of a row carry no language key, so their order is the rule: simplified Chinese,
 * traditional Chinese, English, Spanish, French, Japanese. A cell left out or put in at the wrong
 * place shifts every language after it.
 */
export const WHACK_LABELS = labelsOf(PHRASES);
/**
 * The role tables are checked only as phrase tables, not against WhackRole as the records in
 * labels.ts are. A role that is added or renamed has to be carried over to both of them by hand.
 */
export const WHACK_ROLE_NAMES = labelsOf(ROLE_NAMES);
export const WHACK_ROLE_NOTES = labelsOf(ROLE_NOTES);

/**
 * The tables are passed side by side under their own names because ROLE_NAMES and ROLE_NOTES both
 * use the keys mole and hammer. Spread into one object, the notes would overwrite the names. A new
 * table has to be listed here as well, or its rows won't be part of WHACK_PHRASES.
 */
export const WHACK_PHRASES = rowsOf({ PHRASES, ROLE_NAMES, ROLE_NOTES });
