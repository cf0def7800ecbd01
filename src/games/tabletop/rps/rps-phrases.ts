// What the game writes in simplified Chinese, with its translations. Sentences with figures are in rps-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../../localisation/phrase-row";
import type { RpsState } from "./rps-rules";

// biome-ignore format: one row a line
const THROWS = {
  rock: {
    name: ["石头", "石頭", "Rock", "Piedra", "Pierre", "グー"],
    hint: ["赢剪刀", "贏剪刀", "Beats scissors", "Gana a tijera", "Bat les ciseaux", "チョキに勝つ"],
    winName: ["岩冠重拳", "岩冠重拳", "Crown Punch", "Puño real", "Poing royal", "王冠パンチ"],
    roundWon: ["重拳砸出王冠！这拳拿下", "重拳砸出王冠！這拳拿下", "A punch fit for a crown! This one is yours", "¡Un puño digno de corona! Esta es tuya", "Un poing royal ! Ce coup est pour vous", "王冠級のグー！この勝負もらった"],
    matchWon: ["王冠石头拳登场，你是猜拳冠军！", "王冠石頭拳登場，你是猜拳冠軍！", "Rock takes the crown. You’re the champion!", "La piedra se corona. ¡La victoria es tuya!", "La pierre est couronnée : la victoire est à vous !", "王冠のグーで、じゃんけんチャンピオン！"],
  },
  scissors: {
    name: ["剪刀", "剪刀", "Scissors", "Tijera", "Ciseaux", "チョキ"],
    hint: ["赢布", "贏布", "Beats paper", "Gana a papel", "Bat la feuille", "パーに勝つ"],
    winName: ["胜利剪彩", "勝利剪綵", "Ribbon Snip", "Corte triunfal", "Coupe-ruban", "テープカット"],
    roundWon: ["咔嚓剪开彩带！这拳拿下", "咔嚓剪開彩帶！這拳拿下", "Snip goes the ribbon! This one is yours", "¡Tris, tras, cinta cortada! Esta es tuya", "Clac, le ruban est coupé ! Ce coup est pour vous", "チョキンとテープカット！この勝負もらった"],
    matchWon: ["胜利剪彩完成，你是猜拳冠军！", "勝利剪綵完成，你是猜拳冠軍！", "The ribbon is cut. You’re the champion!", "Cinta cortada. ¡La victoria es tuya!", "Ruban coupé : la victoire est à vous !", "勝利のテープカットで、じゃんけんチャンピオン！"],
  },
  paper: {
    name: ["布", "布", "Paper", "Papel", "Feuille", "パー"],
    hint: ["赢石头", "贏石頭", "Beats rock", "Gana a piedra", "Bat la pierre", "グーに勝つ"],
    winName: ["纸翼凯旋", "紙翼凱旋", "Paper Wings", "Alas de papel", "Ailes de papier", "紙のつばさ"],
    roundWon: ["布掌放飞胜利！这拳拿下", "布掌放飛勝利！這拳拿下", "Paper takes wing! This one is yours", "¡El papel alza el vuelo! Esta es tuya", "La feuille s’envole ! Ce coup est pour vous", "パーで羽ばたいた！この勝負もらった"],
    matchWon: ["布掌放飞胜利，你是猜拳冠军！", "布掌放飛勝利，你是猜拳冠軍！", "Paper soars to victory. You’re the champion!", "El papel vuela alto. ¡La victoria es tuya!", "La feuille s’envole : la victoire est à vous !", "羽ばたくパーで、じゃんけんチャンピオン！"],
  },
} satisfies PhraseTable;

// biome-ignore format: one row a line
const PHRASES = {
  goal: ["石头、剪刀、布——先拿到两颗纽扣星的人获胜", "石頭、剪刀、布——先拿到兩顆鈕扣星的人獲勝", "First to two button stars wins", "Gana quien logre dos estrellas", "Deux étoiles pour gagner", "先に星を2つ取ったら勝ち"],
  choices: ["选择猜拳手势", "選擇猜拳手勢", "Pick a hand", "Elige una mano", "Choisissez un signe", "出す手を選ぶ"],
  hands: {
    player: ["你的手势", "你的手勢", "Your hand", "Tu mano", "Votre signe", "あなたの手"],
    pet: ["桌宠的手势", "桌寵的手勢", "Companion’s hand", "Mano del compañero", "Signe du compagnon", "コンパニオンの手"],
  },
  unshown: {
    player: ["等待出拳", "等待出拳", "Waiting for a hand", "Esperando jugada", "En attente d’un signe", "手を待っています"],
    pet: ["尚未揭晓", "尚未揭曉", "Not shown yet", "Aún oculta", "Encore caché", "まだ秘密"],
  },
  choose: ["选一个手势，和桌宠同时出拳", "選一個手勢，和桌寵同時出拳", "Pick a hand, and you both show at once", "Elige una mano: se muestran a la vez", "Choisissez un signe, on montre en même temps", "手を選んで、せーので出そう"],
  windup: ["一、二、三——软胶手势准备中", "一、二、三——軟膠手勢準備中", "Rock, paper, scissors…", "Piedra, papel, tijera…", "Pierre, feuille, ciseaux…", "じゃん、けん…"],
  reveal: ["同时揭晓！", "同時揭曉！", "Show your hands!", "¡Manos a la vista!", "On montre !", "ぽん！"],
  matchLost: ["桌宠险胜，再试一次？", "桌寵險勝，再試一次？", "Your companion barely won. Try again?", "Tu compañero gana por poco. ¿Otra?", "Votre compagnon gagne de peu. On retente ?", "おしい！コンパニオンの勝ち。もう一回？"],
  roundLost: ["桌宠猜中了这一拳", "桌寵猜中了這一拳", "Your companion saw that coming", "Tu compañero te ha leído la mente", "Votre compagnon l’avait vu venir", "読まれちゃった！"],
  roundDrawn: ["心有灵犀，平手再来", "心有靈犀，平手再來", "Great minds think alike. Go again", "Pensamos lo mismo. ¡Otra vez!", "Les grands esprits se rencontrent. On refait", "気が合うね。あいこでしょ！"],
} satisfies PhraseTable;

export const THROW_LABELS = labelsOf(THROWS);
export const RPS_LABELS = labelsOf(PHRASES);

export const RPS_PHRASES = rowsOf({ THROWS, PHRASES });

export function rpsStatus({ phase, throws, outcome, winner }: RpsState): string {
  if (!throws) return RPS_LABELS.choose;
  const { matchWon, roundWon } = THROW_LABELS[throws.player];
  if (winner) return winner === "player" ? matchWon : RPS_LABELS.matchLost;
  if (!outcome) return phase === "windup" ? RPS_LABELS.windup : RPS_LABELS.reveal;
  return { win: roundWon, loss: RPS_LABELS.roundLost, draw: RPS_LABELS.roundDrawn }[outcome];
}
