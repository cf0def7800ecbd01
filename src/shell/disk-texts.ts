import { type LocaleRow, texts } from "./texts";

export const diskTexts = texts({
  full: {
    "zh-CN": "磁盘已满。请腾出一些空间，再试一次。",
    "zh-TW": "磁碟已滿。請騰出一些空間，再試一次。",
    en: "The disk is full. Free some space, then try again.",
    es: "El disco está lleno. Libera espacio e inténtalo de nuevo.",
    fr: "Le disque est plein. Libérez de la place, puis réessayez.",
    ja: "ディスクがいっぱいです。空きを作ってから、もう一度お試しください。",
  },
  protected: {
    "zh-CN": "无法访问文件夹：它可能受保护，或正被其他程序占用。",
    "zh-TW": "無法存取資料夾：它可能受保護，或正被其他程式占用。",
    en: "The folder can’t be accessed. It may be protected, or in use by another program.",
    es: "No se puede acceder a la carpeta. Puede estar protegida o en uso por otro programa.",
    fr: "Impossible d’accéder au dossier. Il est peut-être protégé ou utilisé par un autre programme.",
    ja: "フォルダーを使えません。保護されているか、ほかのプログラムが使用中かもしれません。",
  },
});

/** Why the disk refused a file; undefined for any other failure. A page gets only an error's message, so that decides. */
export function diskRefusal(error: unknown): LocaleRow | undefined {
  const message = error instanceof Error ? error.message : "";
  if (/^(ENOSPC|EDQUOT)\b/.test(message)) return diskTexts.full;
  // Node reports a folder that can't be made on a read-only disk as missing.
  return /^(EROFS|EACCES|EPERM|EBUSY|ENOENT.* mkdir)\b/.test(message) ? diskTexts.protected : undefined;
}
