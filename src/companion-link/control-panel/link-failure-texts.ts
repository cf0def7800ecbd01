/*
 * Maps failure codes of the companion link to what the user reads, in six languages. linkView
 * looks up the status's error code here and falls back to a general session error for a code
 * without an entry. Several codes share a row where the user would have to do the same thing. Two
 * entries, identity-unreadable and identity-not-moved, go with the reset that linkView offers for
 * the same codes, so code names have to stay in step between the two. The B in request-unavailable
 * is the letter of the receiver.
 */
import { type LocaleRow, texts } from "../../shell/texts";

/**
 * One row for four codes: an invalid session code, an invalid pairing code, a refused join and a
 * refused pairing. The remedy is the same, a new code from the other person. The wording must
 * therefore fit both sessions and pairings, and a change here shows up under all four.
 */
const wrongCode: LocaleRow = {
  "zh-CN": "这个码不正确或已失效，请向对方要一个新的。",
  "zh-TW": "這個代碼不正確或已失效，請向對方要一個新的。",
  en: "That code is wrong or no longer valid. Ask the other person for a new one.",
  es: "El código no es correcto o ya no sirve. Pídele uno nuevo a la otra persona.",
  fr: "Ce code est incorrect ou n’est plus valable. Demandez-en un nouveau à l’autre personne.",
  ja: "コードが違うか、もう使えません。相手に新しいコードを出してもらってください。",
};

/**
 * Shared by the relay that can't be reached and the one that timed out. It names no remedy, since
 * linkView may show it in two ways: in passing while the link is still hosting or connecting, and
 * as a problem in the other phases.
 */
const noServer: LocaleRow = {
  "zh-CN": "无法连接陪伴服务器。",
  "zh-TW": "無法連線到陪伴伺服器。",
  en: "The companion server can’t be reached.",
  es: "No se puede conectar con el servidor.",
  fr: "Le serveur est injoignable.",
  ja: "サーバーに接続できません。",
};

/** What the user reads of a failure, under its code. Of any other a screen tells only what did not work. */
export const linkFailureTexts = texts({
  "invalid-session-code": wrongCode,
  "invalid-pairing-code": wrongCode,
  "join-refused": wrongCode,
  "pairing-refused": wrongCode,
  "relay-unreachable": noServer,
  "relay-timed-out": noServer,
  "peer-offline": {
    "zh-CN": "对方设备已离线，等它回来就会自动重新连接。",
    "zh-TW": "對方裝置已離線，等它回來就會自動重新連線。",
    en: "The other device is offline. You’ll be connected again as soon as it’s back.",
    es: "El otro dispositivo está sin conexión. Os conectaréis de nuevo en cuanto vuelva.",
    fr: "L’autre appareil est hors ligne. La connexion reprendra dès son retour.",
    ja: "相手の端末はオフラインです。戻ってくると自動でつながります。",
  },
  "pairing-removed": {
    "zh-CN": "对方已解除配对。想再次连接，请用新的配对码重新配对。",
    "zh-TW": "對方已解除配對。想再次連線，請用新的配對碼重新配對。",
    en: "The other person has removed the pairing. To connect again, pair with a new code.",
    es: "La otra persona ha quitado la vinculación. Para volver a conectaros, vinculad los dispositivos con un código nuevo.",
    fr: "L’autre personne a supprimé l’association. Pour vous reconnecter, associez les appareils avec un nouveau code.",
    ja: "相手がペアリングを解除しました。もう一度つなぐには、新しいコードでペアリングしてください。",
  },
  "no-secure-storage": {
    "zh-CN": "系统的安全存储不可用，这台设备无法保存身份。",
    "zh-TW": "系統的安全儲存空間無法使用，這台裝置無法保存身分。",
    en: "The system’s secure storage isn’t available, so this device can’t keep an identity.",
    es: "El almacenamiento seguro del sistema no está disponible, así que este dispositivo no puede guardar una identidad.",
    fr: "Le stockage sécurisé du système est indisponible : cet appareil ne peut pas conserver d’identité.",
    ja: "システムの安全な保存領域が使えないため、端末の ID を作成できません。",
  },
  "identity-unreadable": {
    "zh-CN": "无法载入本机设备身份，请重置后重新配对。",
    "zh-TW": "無法載入本機裝置身分，請重設後重新配對。",
    en: "This device identity could not be loaded. Reset the local identity and pair again.",
    es: "No se pudo cargar la identidad del dispositivo. Restablécela y vincula de nuevo.",
    fr: "L’identité de cet appareil est illisible. Réinitialisez-la, puis refaites l’association.",
    ja: "この端末の ID を読み込めません。リセットしてペアリングし直してください。",
  },
  "identity-not-moved": {
    "zh-CN": "无法备份本机设备身份文件，请检查文件权限后重试。",
    "zh-TW": "無法備份本機裝置身分檔案，請檢查檔案權限後再試一次。",
    en: "The identity file could not be backed up. Check its permissions and try again.",
    es: "No se pudo guardar una copia del archivo de identidad. Revisa sus permisos y vuelve a intentarlo.",
    fr: "Le fichier d’identité n’a pas pu être sauvegardé. Vérifiez ses droits d’accès et réessayez.",
    ja: "端末の ID のファイルをバックアップできません。アクセス権を確認してもう一度お試しください。",
  },
  "request-declined": {
    "zh-CN": "对方没有同意这次实时陪伴。",
    "zh-TW": "對方沒有同意這次即時陪伴。",
    en: "The live companion request was declined.",
    es: "Se rechazó la solicitud de visita.",
    fr: "La demande de visite a été refusée.",
    ja: "ライブのリクエストは見送られました。",
  },
  "request-expired": {
    "zh-CN": "这次实时陪伴请求已过期，可以重新发起。",
    "zh-TW": "這次即時陪伴請求已過期，可以重新發起。",
    en: "The live companion request expired. You can send a new one.",
    es: "La solicitud de visita caducó. Se puede repetir.",
    fr: "La demande de visite a expiré. Elle peut être renouvelée.",
    ja: "ライブのリクエストは期限切れです。もう一度リクエストできます。",
  },
  "request-withdrawn": {
    "zh-CN": "对方撤回了实时陪伴请求。",
    "zh-TW": "對方撤回了即時陪伴請求。",
    en: "The live companion request was withdrawn.",
    es: "La otra persona retiró la solicitud de visita.",
    fr: "L’autre personne a retiré sa demande de visite.",
    ja: "相手がライブのリクエストを取り消しました。",
  },
  "request-unavailable": {
    "zh-CN": "B 的“设置”没有打开，无法回应。请等对方打开后再请求。",
    "zh-TW": "B 的「設定」沒有打開，無法回應。請等對方打開後再請求。",
    en: "B’s “Settings” were closed, so nobody could answer. Ask again once they are open.",
    es: "B tenía cerrados los «Ajustes» y no pudo responder. Vuelve a pedirlo cuando los abra.",
    fr: "Les « Réglages » de B étaient fermés : personne n’a pu répondre. Redemandez quand ils seront ouverts.",
    ja: "B の「設定」が閉じていて、応答できませんでした。開いてもらってから、もう一度リクエストしてください。",
  },
  "no-screen-source": {
    "zh-CN": "无法从系统得知桌宠在哪块屏幕上。请只连接一块屏幕，或在 X11 会话中分享。",
    "zh-TW": "無法從系統得知桌寵在哪個螢幕上。請只連接一個螢幕，或在 X11 工作階段中分享。",
    en: "The system doesn’t say which display your companion is on. Share with a single display connected, or from an X11 session.",
    es: "El sistema no dice en qué pantalla está tu compañero. Comparte con una sola pantalla conectada o desde una sesión X11.",
    fr: "Le système n’indique pas sur quel écran se trouve votre compagnon. Partagez avec un seul écran branché ou depuis une session X11.",
    ja: "コンパニオンがどの画面にいるのか、システムから取得できません。画面をひとつだけにするか、X11 のセッションで共有してください。",
  },
  "screen-recording-forbidden": {
    "zh-CN":
      "macOS 还不允许录制屏幕。请在“系统设置”›“隐私与安全性”的录屏一项中允许 Velmora Companion，然后退出并重新打开它。",
    "zh-TW":
      "macOS 還不允許錄製螢幕。請在「系統設定」›「隱私權與安全性」的螢幕錄製一項中允許 Velmora Companion，然後結束並重新打開它。",
    en: "macOS doesn’t allow screen recording yet. Allow it for Velmora Companion in System Settings › Privacy & Security, then quit the companion and open it again.",
    es: "macOS aún no permite grabar la pantalla. Permíteselo a Velmora Companion en Ajustes del Sistema › Privacidad y seguridad; después, cierra la aplicación y vuelve a abrirla.",
    fr: "macOS n’autorise pas encore l’enregistrement de l’écran. Autorisez-le pour Velmora Companion dans Réglages Système › Confidentialité et sécurité, puis quittez l’application et rouvrez-la.",
    ja: "macOS で画面収録がまだ許可されていません。「システム設定」›「プライバシーとセキュリティ」の画面収録で Velmora Companion を許可し、アプリを終了してから開き直してください。",
  },
});
