/*
 * Holds the wording that the game host shows around a game, in six locales: leaving and the
 * question before it, waiting while the board and the game open, and the notice for a friend game
 * that this version can't open. A second table names the levels of the AI. The guide uses `back`
 * twice, on its button and as the action of Esc, so a change to that row shows in both places.
 */
import { texts } from "../../shell/texts";

/**
 * `{level}` is a placeholder and must be spelled alike in all locales: with Easy in its place the
 * English badge reads "AI · Easy". `progressLost` and `jigsawKept` tell players what is saved and
 * what is not, so they must change together with what the games store.
 */
export const gameHostTexts = texts({
  "back": { "zh-CN": "回到桌宠", "zh-TW": "回到桌寵", en: "Back to companion", es: "Volver al compañero", fr: "Retour au compagnon", ja: "コンパニオンに戻る" },
  "leave": { "zh-CN": "回到桌宠", "zh-TW": "回到桌寵", en: "Leave", es: "Salir", fr: "Quitter", ja: "やめる" },
  "leaveLabel": { "zh-CN": "结束小游戏并回到桌宠", "zh-TW": "結束小遊戲並回到桌寵", en: "Leave the game and return to your companion", es: "Salir del juego y volver con tu compañero", fr: "Quitter le jeu et retrouver votre compagnon", ja: "ゲームをやめてコンパニオンに戻る" },
  "leaveQuestion": { "zh-CN": "返回桌宠？", "zh-TW": "返回桌寵？", en: "Back to your companion?", es: "¿Volver con tu compañero?", fr: "Retrouver votre compagnon ?", ja: "コンパニオンに戻りますか？" },
  "progressLost": { "zh-CN": "这局尚未完成的进度不会保存。", "zh-TW": "這局尚未完成的進度不會儲存。", en: "An unfinished match won’t be saved.", es: "Si la partida no ha terminado, no se guardará.", fr: "Une partie inachevée ne sera pas enregistrée.", ja: "途中のゲームは保存されません。" },
  "jigsawKept": { "zh-CN": "内置图片拼图会自动保存，下次可恢复；为保护隐私，自选图片不会保存。", "zh-TW": "內建圖片的拼圖會自動儲存，下次可繼續；為保護隱私，自選圖片不會儲存。", en: "Puzzles of the built-in pictures are saved for next time. For your privacy, your own pictures are not.", es: "Los puzles con imágenes incluidas se guardan para la próxima vez. Por privacidad, tus propias imágenes no.", fr: "Les puzzles des images fournies sont gardés pour la prochaine fois. Par discrétion, vos propres images ne le sont pas.", ja: "内蔵の絵のパズルは自動で保存され、続きから遊べます。プライバシー保護のため、自分で選んだ画像は保存されません。" },
  "keepPlaying": { "zh-CN": "继续玩", "zh-TW": "繼續玩", en: "Keep playing", es: "Seguir jugando", fr: "Continuer à jouer", ja: "続ける" },
  "difficultyBadge": { "zh-CN": "AI · {level}", "zh-TW": "AI · {level}", en: "AI · {level}", es: "IA · {level}", fr: "IA · {level}", ja: "AI · {level}" },
  "openingBoard": { "zh-CN": "正在展开桌面游戏场…", "zh-TW": "正在展開桌面遊戲場…", en: "Unfolding the game board…", es: "Desplegando el tablero…", fr: "On déplie le plateau de jeu…", ja: "ゲーム盤を広げています…" },
  "loadingGame": { "zh-CN": "正在把桌宠带进游戏…", "zh-TW": "正在把桌寵帶進遊戲…", en: "Bringing your companion into the game…", es: "Tu compañero entra en el juego…", fr: "Votre compagnon entre en jeu…", ja: "コンパニオンをゲームに連れてきています…" },
  "upgradeTitle": { "zh-CN": "这个好友游戏正在升级", "zh-TW": "這個好友遊戲正在升級", en: "This friend game is being upgraded", es: "Este juego con amigos se está renovando", fr: "Ce jeu entre amis fait peau neuve", ja: "この友だち対戦はアップデート中です" },
  "upgradeCopy": { "zh-CN": "当前版本还不能打开这个好友玩法。请更新桌宠后再回来约一局。", "zh-TW": "目前版本還不能開啟這個好友玩法。請更新桌寵後再回來約一局。", en: "This version can’t open it yet. Update your companion, then come back for a match.", es: "Esta versión aún no puede abrirlo. Actualiza tu compañero y vuelve para echar una partida.", fr: "Cette version ne peut pas encore l’ouvrir. Mettez votre compagnon à jour, puis revenez jouer.", ja: "このバージョンではまだ開けません。コンパニオンを更新してから、また誘ってください。" },
});

/**
 * The keys are the difficulty ids, and players read only the names: `artificial-idiot` is shown as
 * Easy, `artificial-intelligence` as Expert. A name can be reworded here alone, but an id must
 * stay the same as in the sessions that carry it.
 */
export const difficultyNames = texts({
  "artificial-idiot": { "zh-CN": "轻松", "zh-TW": "輕鬆", en: "Easy", es: "Fácil", fr: "Facile", ja: "気軽" },
  "homo-sapiens": { "zh-CN": "标准", "zh-TW": "標準", en: "Standard", es: "Normal", fr: "Standard", ja: "標準" },
  "worker-intelligence": { "zh-CN": "挑战", "zh-TW": "挑戰", en: "Challenge", es: "Reto", fr: "Défi", ja: "挑戦" },
  "artificial-intelligence": { "zh-CN": "专家", "zh-TW": "專家", en: "Expert", es: "Experta", fr: "Expert", ja: "達人" },
});
