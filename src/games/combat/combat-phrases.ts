// What the game writes in simplified Chinese, with its translations. Sentences with figures are in combat-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";
import { SHARED_PHRASES } from "../localisation/shared-phrases";

// biome-ignore format: one row a line
const OUTCOME = {
  miss: ["未命中", "未命中", "Miss", "Fallo", "Raté", "ミス"],
  hit: ["真实命中", "真實命中", "Clean hit", "Golpe limpio", "Touché", "ヒット"],
  blocked: ["格挡", "格擋", "Blocked", "Bloqueo", "Bloqué", "ガード"],
  parried: ["完美招架", "完美招架", "Perfect parry", "Desvío perfecto", "Parade parfaite", "ジャストパリィ"],
  evaded: ["闪避成功", "閃避成功", "Dodged", "Esquivado", "Esquivé", "回避成功"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const BODY_PART = {
  head: ["头部", "頭部", "Head", "Cabeza", "Tête", "頭"],
  chest: ["胸腔", "胸腔", "Chest", "Pecho", "Poitrine", "胸"],
  core: ["躯干", "軀幹", "Body", "Torso", "Buste", "胴"],
  "leg-left": ["左腿", "左腿", "Left leg", "Pierna izquierda", "Jambe gauche", "左脚"],
  "leg-right": ["右腿", "右腿", "Right leg", "Pierna derecha", "Jambe droite", "右脚"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const PHRASES = {
  companionFighter: ["桌宠战士", "桌寵戰士", "Companion fighter", "Compañero luchador", "Compagnon combattant", "コンパニオン戦士"],
  trainingPartner: ["训练搭档", "訓練搭檔", "Training partner", "Rival de práctica", "Partenaire d’entraînement", "練習相手"],
  partnerFighter: ["搭档战士", "搭檔戰士", "Partner fighter", "Luchador aliado", "Partenaire combattant", "パートナー戦士"],
  hp: ["生命", "生命", "Health", "Vida", "Vie", "HP"],
  poise: ["韧性", "韌性", "Poise", "Equilibrio", "Équilibre", "体幹"],
  stamina: ["体力", "體力", "Stamina", "Aguante", "Endurance", "スタミナ"],
  ready: ["准备就绪", "準備就緒", "Ready", "Todo listo", "Prêt", "準備完了"],
  readyHint: ["选好装备后，按任意战斗操作开始", "選好裝備後，按任意戰鬥操作開始", "Choose your gear, then make any move to start", "Elige tu equipo y muévete para empezar", "Équipez-vous, puis agissez pour commencer", "装備を選んだら、何か操作してスタート"],
  approach: ["靠近对手后发动攻击，碰撞按身体部位实时结算", "靠近對手後發動攻擊，碰撞按身體部位即時結算", "Get close and strike. Where you hit matters", "Acércate y ataca. Importa dónde golpeas", "Approchez et frappez. La zone touchée compte", "近づいて攻撃。当たった部位でダメージが変わります"],
  guardBreak: ["破盾", "破盾", "Guard break", "Guardia rota", "Garde brisée", "ガードブレイク"],
  picturesMissing: ["部分逐帧素材未加载，已自动使用透明角色备用图", "部分逐格素材未載入，已自動使用透明角色備用圖", "Some animations didn’t load; still pictures stand in", "Algunas animaciones no cargaron; se usan imágenes fijas", "Des animations manquent ; des images fixes les remplacent", "一部のアニメを読み込めず、静止画で代用しています"],
  seats: ["装配席位", "裝備對象", "Gear for", "Equipo de", "Équipement de", "装備する側"],
  weapons: ["武器", "武器", "Weapon", "Arma", "Arme", "武器"],
  shields: ["盾牌", "盾牌", "Shield", "Escudo", "Bouclier", "盾"],
  lowStamina: ["体力危险 · 连续持盾会触发破盾硬直", "體力危險 · 連續持盾會觸發破盾硬直", "Low stamina · Keep guarding and your guard will break", "Poco aguante · Si sigues cubriéndote, tu guardia se romperá", "Endurance faible · Votre garde va céder", "スタミナ注意 · 構え続けるとガードブレイク"],
  lowHealth: ["生命危急 · 及时格挡或招架，争取反击窗口", "生命危急 · 及時格擋或招架，爭取反擊時機", "Low health · Block or parry, then strike back", "Poca vida · Bloquea o desvía, y contraataca", "Vie faible · Bloquez ou parez, puis ripostez", "HP がピンチ · ガードやパリィから反撃しよう"],
  defenseKeys: ["Space 长按格挡 · K 在来招瞬间招架", "Space 長按格擋 · K 在來招瞬間招架", "Hold Space to block · K to parry as the blow lands", "Mantén Espacio para bloquear · K para desviar justo a tiempo", "Maintenez Espace pour bloquer · K pour parer au bon moment", "Space 長押しでガード · 当たる瞬間に K でパリィ"],
  controls: ["你的战斗操作", "你的戰鬥操作", "Your combat controls", "Tus controles de combate", "Vos commandes de combat", "バトルの操作"],
  hideColliders: ["隐藏碰撞体", "隱藏碰撞體", "Hide hit areas", "Ocultar zonas de golpe", "Masquer les zones de coup", "当たり判定を隠す"],
  remainder: ["余量", "餘量", "Remainder", "Resto", "Reste", "余り"],
  inputBuffer: ["你的输入缓冲", "你的輸入緩衝", "Your input buffer", "Tu búfer de entrada", "Votre tampon de saisie", "先行入力"],
  direction: ["方向", "方向", "Direction", "Dirección", "Direction", "方向"],
  standingBy: SHARED_PHRASES.standby,
} satisfies PhraseTable;

// biome-ignore format: one row a line
const GEAR_SOURCE = {
  asking: ["正在同步桌宠档案装备…", "正在同步桌寵的裝備…", "Fetching your companion’s gear…", "Buscando el equipo de tu compañero…", "Récupération de l’équipement du compagnon…", "コンパニオンの装備を取得中…"],
  none: ["演练默认装备 · 桌宠档案尚未装备武器或盾牌", "練習用裝備 · 桌寵還沒有武器或盾牌", "Practice gear · Your companion has no weapon or shield yet", "Equipo de práctica · Tu compañero aún no lleva arma ni escudo", "Équipement d’entraînement · Votre compagnon n’a ni arme ni bouclier", "練習用の装備 · コンパニオンはまだ武器も盾も持っていません"],
  overtaken: ["桌宠档案装备已读取 · 已保留本回合手动装配", "已讀取桌寵的裝備 · 保留你這回合選的裝備", "Companion’s gear found · Your own choice is kept", "Equipo del compañero cargado · Se mantiene tu elección", "Équipement du compagnon chargé · Votre choix est conservé", "装備を読み込みました · 今の選択はそのままです"],
  failed: ["读取桌宠档案失败 · 已使用演练默认装备", "無法讀取桌寵的裝備 · 已改用練習用裝備", "Couldn’t read your companion’s gear · Using practice gear", "No se pudo leer su equipo · Se usa el de práctica", "Équipement illisible · Celui d’entraînement est utilisé", "装備を読み込めませんでした · 練習用の装備を使います"],
} satisfies PhraseTable;

/**
 * The columns of each row are simplified Chinese, traditional Chinese, English, Spanish, French
 * and Japanese. Only their place tells the languages apart, so a swapped pair puts a text into the
 * wrong language. The keys are the outcomes of an impact; all but "miss" are also names of sounds
 * in combat-sounds.ts, where the outcome itself is used as the cue. Renaming an outcome therefore
 * touches both files.
 */
export const OUTCOME_LABELS = labelsOf(OUTCOME);
/**
 * The legs are kept apart as left and right, while head, chest and core have one row each. The
 * hyphenated keys need their quotes, or the table doesn't parse.
 */
export const BODY_PART_LABELS = labelsOf(BODY_PART);
/**
 * Two rows depend on other files. defenseKeys names Space and K by hand in each language, so it
 * has to change with the guard and parry entries of COMBAT_KEY_BINDINGS. standingBy takes its row
 * from the shared phrases, so a new wording there shows here as well, and a wording for combat
 * alone needs a row of its own.
 */
export const LABELS = labelsOf(PHRASES);
/**
 * The keys are the kinds of GearSource that carry no more data. "synced" and "chosen" have no row,
 * so whoever looks up a label by kind has to deal with those two first. "overtaken" is for gear
 * that arrived after the user had chosen, and "none" covers both an empty answer and ids that the
 * catalogues don't know.
 */
export const GEAR_SOURCE_LABELS = labelsOf(GEAR_SOURCE);

/**
 * Gathers the four tables under their own names, so the same key may stand in two of them without
 * one hiding the other. Labels and rows come from the same constants, which keeps their wording
 * equal. A new table has to be added here as well as given its labels above, because nothing
 * collects the tables by itself.
 */
export const COMBAT_PHRASES = rowsOf({ OUTCOME, BODY_PART, PHRASES, GEAR_SOURCE });
