// What the game writes in simplified Chinese, with its translations. Sentences with figures are in claw-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";

// biome-ignore format: one row a line
const PHASE = {
  ready: ["柜机点亮中", "櫃機點亮中", "Lighting up", "Encendiendo la máquina", "La machine s’allume", "台を起動中"],
  aiming: ["移动抓爪，寻找稳固夹点", "移動抓爪，尋找穩固夾點", "Move the claw and find a firm grip", "Mueve la garra y busca un buen agarre", "Déplacez la pince, cherchez une bonne prise", "アームを動かして、つかみどころを探そう"],
  descending: ["抓爪下降", "抓爪下降", "Going down", "La garra baja", "La pince descend", "アーム下降中"],
  closing: ["抓爪闭合", "抓爪閉合", "Closing", "La garra se cierra", "La pince se ferme", "アームが閉じる"],
  lifting: ["稳住，正在提升", "穩住，正在提升", "Steady, lifting", "Con cuidado, subiendo", "Doucement, ça monte", "そーっと持ち上げ中"],
  returning: ["送往礼物口", "送往禮物口", "Off to the prize chute", "Camino de la salida", "En route vers la sortie", "取り出し口へ移動中"],
  releasing: ["奖品投放", "獎品投放", "Dropping the prize", "Soltando el peluche", "La peluche tombe", "景品を落としています"],
  celebrating: ["本次抓取完成", "本次抓取完成", "This try is over", "Intento terminado", "Essai terminé", "この回は終了"],
  "round-over": ["本柜挑战结束", "本櫃挑戰結束", "This cabinet is done", "Fin de esta máquina", "Fini pour cette machine", "この台は終了"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const RARITY = { common: ["常见", "常見", "Common", "Común", "Commune", "ノーマル"], rare: ["稀有", "稀有", "Rare", "Raro", "Rare", "レア"], epic: ["星耀", "星耀", "Starlight", "Estelar", "Étoilée", "スター"] } satisfies PhraseTable;

// biome-ignore format: one row a line
const GRADE = {
  perfect: ["完美夹点", "完美夾點", "Perfect grip", "Agarre perfecto", "Prise parfaite", "完璧な位置"],
  solid: ["稳固夹点", "穩固夾點", "Firm grip", "Agarre firme", "Bonne prise", "安定した位置"],
  risky: ["擦边夹点", "擦邊夾點", "Loose grip", "Agarre justo", "Prise fragile", "ぎりぎりの位置"],
  none: ["寻找目标", "尋找目標", "Find a toy", "Busca un peluche", "Cherchez une peluche", "景品を探そう"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const OUTCOME = {
  success: ["夹力充足", "夾力充足", "Strong hold", "Fuerza de sobra", "Ça tient bien", "パワー十分"],
  slip: ["可能滑落", "可能滑落", "Might slip", "Puede resbalar", "Ça peut glisser", "落ちるかも"],
  "no-target": ["还没有对准娃娃", "還沒有對準娃娃", "Not over a toy yet", "Aún no apuntas a nada", "Aucune peluche visée", "まだ狙えていません"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const PHRASES = {
  picture: ["抓娃娃机布偶夹取游戏画面", "抓娃娃機布偶夾取遊戲畫面", "The claw machine and its plush toys", "La máquina de garra con sus peluches", "La machine à pince et ses peluches", "ぬいぐるみのクレーンゲーム画面"],
  tickets: ["抓取券", "抓取券", "Tickets", "Fichas", "Jetons", "チケット"],
  dropsUsed: ["下爪次数", "下爪次數", "Drops used", "Intentos usados", "Essais utilisés", "挑戦回数"],
  caught: ["已抓到", "已抓到", "Caught", "Atrapados", "Prises", "獲得数"],
  countdown: ["倒计时", "倒數計時", "Countdown", "Cuenta atrás", "Compte à rebours", "残り時間"],
  score: ["收藏分", "收藏分", "Score", "Puntos", "Score", "スコア"],
  collection: ["图鉴", "圖鑑", "Collection", "Colección", "Collection", "図鑑"],
  noTarget: ["左右移动抓爪", "左右移動抓爪", "Move the claw left and right", "Mueve la garra a los lados", "Déplacez la pince", "アームを左右に動かす"],
  guaranteed: ["友情夹力：本次有效接触必定成功", "友情夾力：本次有效接觸必定成功", "Friendship grip: this grab can’t slip", "Garra amiga: este agarre no fallará", "Pince de l’amitié : cette prise tiendra", "友情パワー：つかめば必ず成功"],
  assist: ["友情夹力", "友情夾力", "Friendship grip", "Garra amiga", "Pince de l’amitié", "友情パワー"],
  assistReady: ["下一次有效接触稳稳夹住", "下一次有效接觸穩穩夾住", "Your next grab will hold tight", "El próximo agarre no fallará", "La prochaine prise tiendra bon", "次につかんだら離しません"],
  assistCharging: ["滑落会逐格充能", "滑落會逐格充能", "Every slip charges it", "Se carga con cada resbalón", "Chaque chute la recharge", "落とすたびにたまります"],
  latest: ["本局最近抓到的娃娃", "本局最近抓到的娃娃", "Latest toys caught", "Últimos peluches atrapados", "Dernières peluches attrapées", "最近獲った景品"],
  controls: ["抓娃娃操作", "抓娃娃操作", "Claw controls", "Controles de la garra", "Commandes de la pince", "クレーンの操作"],
  left: ["抓爪向左", "抓爪向左", "Claw left", "Garra a la izquierda", "Pince à gauche", "アームを左へ"],
  right: ["抓爪向右", "抓爪向右", "Claw right", "Garra a la derecha", "Pince à droite", "アームを右へ"],
  won: ["收藏柜满载而归", "收藏櫃滿載而歸", "What a haul", "Menudo botín", "Quelle récolte", "大漁です"],
  lost: ["差一点，再试一次夹点", "差一點，再試一次夾點", "So close. Try another grip", "Por poco. Prueba otro agarre", "Presque. Tentez une autre prise", "おしい！もう一度狙ってみよう"],
  anotherCabinet: ["换一柜再抓", "換一櫃再抓", "New cabinet", "Otra máquina", "Autre machine", "別の台で遊ぶ"],
  sameCabinet: ["重试这一柜", "重試這一櫃", "Same cabinet again", "Repetir máquina", "Même machine", "同じ台でもう一度"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const TOY_NAMES = {
  bunny: {
    standard: ["莓果垂耳兔", "莓果垂耳兔", "Berry Lop Bunny", "Conejo orejudo de bayas", "Lapin bélier aux baies", "ベリーたれ耳うさぎ"],
    starlight: ["星糖垂耳兔", "星糖垂耳兔", "Starlight Lop Bunny", "Conejo estelar", "Lapin bélier étoilé", "スターたれ耳うさぎ"],
  },
  bear: {
    standard: ["焦糖纽扣熊", "焦糖鈕扣熊", "Caramel Button Bear", "Oso de caramelo", "Ours caramel", "キャラメルボタンぐま"],
    starlight: ["月桂纽扣熊", "月桂鈕扣熊", "Laurel Button Bear", "Oso de laurel", "Ours laurier", "ローレルボタンぐま"],
  },
  cat: {
    standard: ["蜜桃围巾猫", "蜜桃圍巾貓", "Peach Scarf Cat", "Gato de bufanda melocotón", "Chat à l’écharpe pêche", "ピーチマフラーねこ"],
    starlight: ["极光围巾猫", "極光圍巾貓", "Aurora Scarf Cat", "Gato de bufanda aurora", "Chat à l’écharpe boréale", "オーロラマフラーねこ"],
  },
  puppy: {
    standard: ["可可巡逻犬", "可可巡邏犬", "Cocoa Patrol Pup", "Perrito guardián de cacao", "Chiot patrouilleur cacao", "ココアパトロール犬"],
    starlight: ["银河巡逻犬", "銀河巡邏犬", "Galaxy Patrol Pup", "Perrito guardián galáctico", "Chiot patrouilleur galactique", "銀河パトロール犬"],
  },
  duck: {
    standard: ["柠檬小鸭", "檸檬小鴨", "Lemon Duckling", "Patito de limón", "Caneton citron", "レモンあひる"],
    starlight: ["太阳糖小鸭", "太陽糖小鴨", "Sun-Candy Duckling", "Patito de sol dulce", "Caneton sucre-soleil", "おひさまキャンディあひる"],
  },
  frog: {
    standard: ["嫩芽青蛙", "嫩芽青蛙", "Sprout Frog", "Rana brote", "Grenouille bourgeon", "ふたばガエル"],
    starlight: ["薄荷星蛙", "薄荷星蛙", "Mint Star Frog", "Rana estrella de menta", "Grenouille menthe étoilée", "ミントスターガエル"],
  },
  fox: {
    standard: ["赤尾小狐", "赤尾小狐", "Redtail Fox", "Zorrito de cola roja", "Renardeau roux", "赤しっぽギツネ"],
    starlight: ["霜尾小狐", "霜尾小狐", "Frosttail Fox", "Zorrito de escarcha", "Renardeau givré", "霜しっぽギツネ"],
  },
  penguin: {
    standard: ["蓝帽企鹅", "藍帽企鵝", "Blue-Cap Penguin", "Pingüino de gorro azul", "Manchot au bonnet bleu", "青ぼうしペンギン"],
    starlight: ["星港企鹅", "星港企鵝", "Starport Penguin", "Pingüino estelar", "Manchot des étoiles", "星の港ペンギン"],
  },
  alpaca: {
    standard: ["云朵羊驼", "雲朵羊駝", "Cloud Alpaca", "Alpaca nube", "Alpaga nuage", "雲のアルパカ"],
    starlight: ["晚霞羊驼", "晚霞羊駝", "Sunset Alpaca", "Alpaca del atardecer", "Alpaga du couchant", "夕焼けアルパカ"],
  },
  dinosaur: {
    standard: ["薄荷小恐龙", "薄荷小恐龍", "Mint Dino", "Dino de menta", "Dino menthe", "ミントきょうりゅう"],
    starlight: ["极光小恐龙", "極光小恐龍", "Aurora Dino", "Dino aurora", "Dino boréal", "オーロラきょうりゅう"],
  },
  whale: {
    standard: ["晴空小鲸", "晴空小鯨", "Blue-Sky Whale", "Ballenita celeste", "Baleineau azur", "青空くじら"],
    starlight: ["流星小鲸", "流星小鯨", "Shooting-Star Whale", "Ballenita fugaz", "Baleineau étoile filante", "流れ星くじら"],
  },
  detective: {
    standard: ["银徽小侦探", "銀徽小偵探", "Silver-Badge Detective", "Detective de plata", "Détective à l’insigne d’argent", "銀バッジ探偵"],
    starlight: ["午夜银徽侦探", "午夜銀徽偵探", "Midnight Detective", "Detective de medianoche", "Détective de minuit", "真夜中の銀バッジ探偵"],
  },
} satisfies PhraseTable;

/**
 * The one table with two levels, family and then variant. These are the two halves that
 * layoutCabinet joins with a hyphen into a definitionId, so the name of whale-starlight sits under
 * whale and then starlight. A new family needs both variants here, because each slot of the
 * cabinet draws one or the other at random.
 */
export const CLAW_TOY_NAMES = labelsOf(TOY_NAMES);
/**
 * Keyed by the phase names that claw-rules.ts steps through, so a renamed phase must be renamed
 * here too. Lifting, returning and releasing also run after a slip, when the claw comes back
 * empty, and their rows still speak of a prize. The celebrating row stays neutral because that
 * phase follows a catch and a slip alike.
 */
export const CLAW_PHASE_CAPTIONS = labelsOf(PHASE);
/**
 * Rarity and variant are separate fields of a toy's definition, although the epic row uses the
 * same word as the starlight variant. Look a caption up by rarity, not by the ending of the toy's
 * id.
 */
export const CLAW_RARITY_CAPTIONS = labelsOf(RARITY);
/**
 * Holds the four grades that evaluateClawAim can return, but no row for the hints "guaranteed" and
 * "by-eye" that gripHintOf may give instead, so a GripHint needs those two handled before it is
 * looked up here. The risky row also serves a solid alignment whose grip is too weak: at alignment
 * 0.6 without assist the grip is 0.39 + 0.336 = 0.726, below the 0.756 that whale-starlight
 * requires.
 */
export const CLAW_GRADE_CAPTIONS = labelsOf(GRADE);
/**
 * Keyed by predictedOutcome, which is settled by the claw's place and not by chance; the slip row
 * merely words it more softly. The key "no-target" is the forecast when no toy is in reach, and is
 * a different text from noTarget among the general labels, which tells the player how to steer.
 */
export const CLAW_OUTCOME_CAPTIONS = labelsOf(OUTCOME);
/**
 * The texts that belong to no rule value, so their keys are free names and not states of the game.
 * The three assist rows follow the assist level: slips raise it, a drop that reaches no toy does
 * not, and at MAX_ASSIST_LEVEL the aim becomes guaranteed. The row named guaranteed speaks of the
 * grab at hand, and so fits only while a toy is in reach.
 */
export const CLAW_LABELS = labelsOf(PHRASES);

/**
 * Gathers the same six tables that feed the exports above, so a corrected row reaches both from
 * one place. A new table has to be added to this list as well as given its own export. Within a
 * row the order is fixed: simplified Chinese, traditional Chinese, English, Spanish, French,
 * Japanese. Swapping two texts still passes the type check, as all of them are plain strings.
 */
export const CLAW_PHRASES = rowsOf({ PHASE, RARITY, GRADE, OUTCOME, PHRASES, TOY_NAMES });
