// What the duel writes in simplified Chinese, with its translations. Sentences with figures are in duel-texts.ts.
import { labelsOf, type PhraseTable, rowsOf } from "../localisation/phrase-row";
import { SHARED_PHRASES } from "../localisation/shared-phrases";

// biome-ignore format: one row a line
const PHRASES = {
  you: SHARED_PHRASES.you,
  opponent: ["AI 对手", "AI 對手", "AI opponent", "Rival IA", "Adversaire IA", "対戦 AI"],
  howToPlay: ["你和 AI 各守左、中、右三个位置。正对列才会命中；上扬左移、下沉右移、嗷呜跳跃，技能亮起后大喊名字。", "你和 AI 各守左、中、右三個位置。正對列才會命中；上揚左移、下沉右移、嗷嗚跳躍，技能亮起後大喊名字。", "You and the AI each have three lanes, and only the facing lane gets hit. Raise your pitch to go left, drop it to go right, howl to jump, and shout your skill’s name when it lights up.", "Cada lado tiene tres carriles y solo aciertas en el de enfrente. Sube el tono para ir a la izquierda, bájalo para ir a la derecha, aúlla para saltar y grita tu técnica cuando se ilumine.", "Chacun a trois voies, et l’on ne touche qu’en face. Voix montante : à gauche ; descendante : à droite ; hurlez pour sauter et criez le nom de votre technique quand elle s’allume.", "お互い左・中・右の3列。正面の列だけに当たります。語尾を上げると左、下げると右、遠吠えでジャンプ。技が光ったら名前を叫ぼう。"],
  start: ["开始吠！", "開始吠！", "Bark!", "¡A ladrar!", "Aboyez !", "ほえろ！"],
  changeBreeds: ["换角色", "換角色", "Change character", "Cambiar personaje", "Changer de personnage", "キャラを変える"],
  changeQuestion: ["要结束这一局去换角色吗？", "要結束這一局去換角色嗎？", "End this match to change character?", "¿Terminar esta partida para cambiar de personaje?", "Arrêter cette partie pour changer de personnage ?", "この対戦をやめて、キャラを変えますか？"],
  getReady: ["准备开叫", "準備開叫", "Get ready to bark", "Prepara la voz", "À vos cris", "鳴く準備"],
  time: SHARED_PHRASES.time,
  useSkill: ["喊招", "喊招", "Use skill", "Usar técnica", "Technique", "技を出す"],
  locked: ["未解锁", "未解鎖", "Locked", "Bloqueada", "Verrouillée", "チャージ中"],
  draw: ["平局！两边都叫到没力了", "平手！兩邊都叫到沒力了", "A draw! Both are out of breath", "¡Empate! Os habéis quedado sin voz", "Égalité ! Plus personne n’a de voix", "引き分け！どっちも鳴き疲れました"],
  youWin: ["你赢了！", "你贏了！", "You win!", "¡Ganaste!", "Vous gagnez !", "あなたの勝ち！"],
  rules: ["你和 AI 各守三个位置 · 正对列才能命中", "你和 AI 各守三個位置 · 正對列才能命中", "Three lanes each · Only the facing lane gets hit", "Tres carriles por lado · Solo aciertas de frente", "Trois voies chacun · On ne touche qu’en face", "お互い3列 · 正面の列だけに命中"],
  dazzled: ["看呆了！暂时不能攻击", "看呆了！暫時不能攻擊", "Dazzled! Can’t attack for a moment", "¡Deslumbrado! No puede atacar por ahora", "Ébloui ! Impossible d’attaquer un instant", "見とれて攻撃できない！"],
  pushRefused: ["柴犬：不要。推位被拒绝！", "柴犬：不要。推位被拒絕！", "Shiba says no. Not budging!", "El shiba dice que no. ¡No se mueve!", "Le shiba dit non. Il ne bougera pas !", "柴犬「やだ」。てこでも動かない！"],
  calibrating: ["倒计时中，正在听环境声音…", "倒數計時中，正在聽環境聲音…", "Counting down and listening to the room…", "Cuenta atrás: escuchando el ambiente…", "Compte à rebours : écoute du bruit ambiant…", "カウントダウン中、周りの音を確認しています…"],
  waiting: ["等待第一声汪 / 喵", "等待第一聲汪 / 喵", "Waiting for the first bark / meow", "Esperando el primer ladrido / maullido", "En attente du premier aboiement / miaulement", "最初の鳴き声を待っています"],
  again: ["再来一局，准备开叫！", "再來一局，準備開叫！", "One more round. Get ready to bark!", "Otra ronda. ¡A ladrar!", "Encore une manche. À vos aboiements !", "もう一戦、吠える準備！"],
  noMicrophone: ["麦克风不可用，键盘也能完整游玩", "麥克風不可用，鍵盤也能完整遊玩", "No microphone. The keyboard does everything too", "Sin micrófono. También puedes jugar con el teclado", "Pas de micro. Tout se joue aussi au clavier", "マイクが使えません。キーボードだけでも遊べます"],
  hearing: ["听见你在叫…", "聽見你在叫…", "Hearing you…", "Te oigo…", "On vous entend…", "声が聞こえています…"],
  checkingName: ["听见你在喊，正在核对技能名…", "聽見你在喊，正在核對技能名…", "Heard a shout. Checking the skill’s name…", "Te he oído. Comprobando la técnica…", "Cri entendu. Vérification du nom…", "聞こえました。技の名前を確認中…"],
  sayTheName: ["技能已就绪：请喊完整名称，或按 Q", "技能已就緒：請喊完整名稱，或按 Q", "Skill ready: shout its full name, or press Q", "Técnica lista: grita su nombre o pulsa Q", "Technique prête : criez son nom ou appuyez sur Q", "技の準備完了：名前を叫ぶか Q を押そう"],
} satisfies PhraseTable;

/** Each action under the name of its sound. */
// biome-ignore format: one row a line
const ACTIONS = {
  attack: ["平声攻击", "平聲攻擊", "Level voice: attack", "Voz plana: ataque", "Voix égale : attaque", "ふつうの声で攻撃"],
  combo: ["叫声三连", "叫聲三連", "Three barks: combo", "Tres ladridos: combo", "Trois cris : combo", "3回鳴いて3連撃"],
  defend: ["压低声防御", "壓低聲防禦", "Growl: guard", "Gruñido: defensa", "Grognement : garde", "低い声でガード"],
  "move-left": ["上扬左移", "上揚左移", "Rising: left", "Tono que sube: izquierda", "Voix montante : gauche", "語尾を上げて左へ"],
  "move-right": ["下沉右移", "下沉右移", "Falling: right", "Tono que baja: derecha", "Voix descendante : droite", "語尾を下げて右へ"],
  jump: ["嗷呜跳跃", "嗷嗚跳躍", "Howl: jump", "Aullido: salto", "Hurlement : saut", "遠吠えでジャンプ"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const SCHOOLS = {
  dog: {
    name: ["狗狗", "狗狗", "Dogs", "Perros", "Chiens", "わんこ"],
    call: ["汪", "汪", "Woof", "Guau", "Ouaf", "ワン"],
    combo: ["汪汪三连！", "汪汪三連！", "Triple woof!", "¡Triple guau!", "Triple ouaf !", "ワンワン3連！"],
  },
  cat: {
    name: ["猫猫", "貓貓", "Cats", "Gatos", "Chats", "にゃんこ"],
    call: ["喵", "喵", "Meow", "Miau", "Miaou", "ニャー"],
    combo: ["喵喵三连！", "喵喵三連！", "Triple meow!", "¡Triple miau!", "Triple miaou !", "ニャンニャン3連！"],
  },
} satisfies PhraseTable;

// biome-ignore format: one row a line
const LISTENER = {
  idle: ["正在接通麦克风", "正在開啟麥克風", "Turning on the microphone", "Activando el micrófono", "Activation du micro", "マイクに接続中"],
  listening: ["你的麦克风倾听中", "麥克風收音中", "Your microphone is listening", "Tu micrófono está escuchando", "Votre micro écoute", "マイクで聞いています"],
  fallback: ["键盘补位模式", "鍵盤模式", "Keyboard mode", "Modo teclado", "Mode clavier", "キーボードモード"],
} satisfies PhraseTable;

// biome-ignore format: one row a line
const PLACES = {
  0: ["左位", "左位", "left lane", "carril izquierdo", "voie de gauche", "左の列"],
  1: ["中位", "中位", "middle lane", "carril central", "voie du milieu", "中央の列"],
  2: ["右位", "右位", "right lane", "carril derecho", "voie de droite", "右の列"],
} satisfies PhraseTable;

/**
 * Texts of the page that depend on neither an action, a school, the microphone's state nor a lane.
 * Every row keeps one order: simplified Chinese, traditional Chinese, English, Spanish, French,
 * Japanese. Two texts in the wrong order would still pass `satisfies`, since all are plain
 * strings. `sayTheName` names the Q key in all six languages, so another key for the skill means
 * changing the whole row.
 */
export const DUEL_LABELS = labelsOf(PHRASES);
/**
 * The keys are spelled like the values of `DuelAction`, so an action can serve as the key. "skill"
 * is an action too but has no row here; its button texts are `useSkill` and `locked` in `PHRASES`.
 * `howToPlay` explains the same voices, rising for left, falling for right and a howl for a jump,
 * so a change to one of these belongs in both places.
 */
export const DUEL_ACTION_LABELS = labelsOf(ACTIONS);
/**
 * One level deeper than the other tables: first the school, then `name`, `call` or `combo`. The
 * row at `dog.call` holds "Woof" in English and the one at `cat.call` "Meow". "dog" is also the
 * value with which the sounds compare a character's `school`, so renaming that key here alone
 * would part the two.
 */
export const SCHOOL_LABELS = labelsOf(SCHOOLS);
/**
 * One row for each of three states of listening: the microphone being turned on, listening, and
 * play by keyboard alone. The last goes with `noMicrophone` in `PHRASES`, which tells the player
 * that the keyboard does everything too.
 */
export const LISTENER_LABELS = labelsOf(LISTENER);
/**
 * The keys are the lane numbers, and JavaScript finds the key 0 with the number as well as with
 * "0". Lane 0 is the left one, which agrees with the rival: it uses "move-left" to reach a lower
 * number. The English names are in lower case and have no full stop, so they fit inside a
 * sentence.
 */
export const PLACE_LABELS = labelsOf(PLACES);

/**
 * Takes the tables themselves, not the labels made from them above. The shorthand makes each
 * constant's name the key of its table, so renaming a constant also changes the key that `rowsOf`
 * receives. A new table has to be added to this list as well as given its labels, or its rows are
 * missing from the export. The rows borrowed from `SHARED_PHRASES` are passed along within
 * `PHRASES`.
 */
export const BARK_DUEL_PHRASES = rowsOf({ PHRASES, ACTIONS, SCHOOLS, LISTENER, PLACES });
