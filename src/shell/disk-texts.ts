import { texts } from "./texts";

/** Why the disk refused a file. Every feature that stores something can meet these. */
export const diskTexts = texts({
  "disk-full": {
    "zh-CN": "磁盘已满。请腾出一些空间，再试一次。",
    "zh-TW": "磁碟已滿。請騰出一些空間，再試一次。",
    en: "The disk is full. Free some space, then try again.",
    es: "El disco está lleno. Libera espacio e inténtalo de nuevo.",
    fr: "Le disque est plein. Libérez de la place, puis réessayez.",
    ja: "ディスクがいっぱいです。空きを作ってから、もう一度お試しください。",
  },
  "disk-protected": {
    "zh-CN": "无法访问文件夹：它可能受保护，或正被其他程序占用。",
    "zh-TW": "無法存取資料夾：它可能受保護，或正被其他程式占用。",
    en: "The folder can’t be accessed. It may be protected, or in use by another program.",
    es: "No se puede acceder a la carpeta. Puede estar protegida o en uso por otro programa.",
    fr: "Impossible d’accéder au dossier. Il est peut-être protégé ou utilisé par un autre programme.",
    ja: "フォルダーを使えません。保護されているか、ほかのプログラムが使用中かもしれません。",
  },
});
