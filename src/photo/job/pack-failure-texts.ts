/*
 * Gives the issue codes of both cloud packs a sentence in six languages. The table is built in
 * layers: the general photo texts, then the four worded here, then the shared setting texts under
 * the "wan-" prefix, then single codes. A later layer replaces an equal key of an earlier one, so
 * the order of the spreads decides which wording the user reads. Most "wan-" codes borrow the text
 * of a matching "qwen-" code, so changing one sentence can change the message for both packs.
 */
import { type TextTable, texts, withPrefix } from "../../shell/texts";
import type { QwenImageErrorCode } from "../cloud/provider-error";
import { settingTexts } from "../cloud/setting-texts";
import { photoFailureTexts } from "../screens/texts/failure-texts";
import type { WanImageErrorCode } from "./service-configs";

/**
 * These replace general texts of the same code, if there are any. The first two say that finished
 * poses are kept and invite another press; the two refusals promise nothing of the kind.
 * "qwen-api-request-failed" also serves "wan-api-request-failed" below, so its wording must fit
 * both packs and should not speak of poses.
 */
const ownTexts = texts({
  "qwen-rate-limited": {
    "zh-CN": "DashScope 请求过于频繁。已完成的姿态都已保存，请稍后再按一次按钮。",
    "zh-TW": "DashScope 請求過於頻繁。已完成的姿勢都已儲存，請稍後再按一次按鈕。",
    en: "DashScope is getting too many requests. The finished poses are safe: press the button again later.",
    es: "DashScope recibe demasiadas solicitudes. Las poses terminadas están a salvo: vuelve a pulsar el botón más tarde.",
    fr: "DashScope reçoit trop de demandes. Les poses terminées sont conservées : appuyez de nouveau sur le bouton plus tard.",
    ja: "DashScope へのリクエストが多すぎます。できたポーズは保存済みです。しばらくしてから、もう一度ボタンを押してください。",
  },
  "qwen-service-unavailable": {
    "zh-CN": "DashScope 当前繁忙或不可用。已完成的姿态都已保存，请稍后再按一次按钮。",
    "zh-TW": "DashScope 目前忙碌或無法使用。已完成的姿勢都已儲存，請稍後再按一次按鈕。",
    en: "DashScope is busy or unavailable. The finished poses are safe: press the button again later.",
    es: "DashScope está ocupado o no disponible. Las poses terminadas están a salvo: vuelve a pulsar el botón más tarde.",
    fr: "DashScope est occupé ou indisponible. Les poses terminées sont conservées : appuyez de nouveau sur le bouton plus tard.",
    ja: "DashScope が混雑中か停止中です。できたポーズは保存済みです。しばらくしてから、もう一度ボタンを押してください。",
  },
  "qwen-content-rejected": {
    "zh-CN": "有一个姿态没有通过 DashScope 的内容安全检查。",
    "zh-TW": "有一個姿勢沒有通過 DashScope 的內容安全檢查。",
    en: "DashScope’s content check refused one of the poses.",
    es: "El filtro de contenido de DashScope rechazó una de las poses.",
    fr: "Le filtre de contenu de DashScope a refusé une des poses.",
    ja: "DashScope の内容チェックで、ポーズの1つが通りませんでした。",
  },
  "qwen-api-request-failed": {
    "zh-CN": "DashScope 拒绝了请求。",
    "zh-TW": "DashScope 拒絕了請求。",
    en: "DashScope refused the request.",
    es: "DashScope rechazó la solicitud.",
    fr: "DashScope a refusé la demande.",
    ja: "DashScope がリクエストを受け付けませんでした。",
  },
});

/**
 * Shared by five codes of both packs: failed, errored, timed out or interrupted requests all read
 * as cut short.
 */
const lost = photoFailureTexts["qwen-action-interrupted"];
/**
 * Covers a picture that cannot be used as well as a picture address that is malformed or not
 * HTTPS.
 */
const unreadable = photoFailureTexts["qwen-invalid-image"];

/**
 * The literals add codes that come on top of the two services' own error unions. A code added here
 * needs an entry in the table below.
 */
type PackIssueCode =
  QwenImageErrorCode | WanImageErrorCode | "qwen-action-failed" | "qwen-request-error" | "wan-request-interrupted";

/** By a pack's issue code. Its photo is already chosen, so what another photo or another time would help differs. */
export const packFailureTexts: TextTable<PackIssueCode> = {
  ...photoFailureTexts,
  ...ownTexts,
  "qwen-action-failed": lost,
  "qwen-request-error": lost,
  "qwen-request-timeout": lost,
  ...withPrefix("wan-", settingTexts),
  "wan-api-request-failed": ownTexts["qwen-api-request-failed"],
  "wan-empty-source": photoFailureTexts["qwen-empty-source"],
  "wan-image-download-failed": photoFailureTexts["qwen-image-download-failed"],
  "wan-image-url-must-use-https": unreadable,
  "wan-invalid-image": unreadable,
  "wan-invalid-image-url": unreadable,
  "wan-invalid-response": photoFailureTexts["qwen-invalid-response"],
  "wan-no-images-returned": photoFailureTexts["qwen-no-image-returned"],
  "wan-request-error": lost,
  "wan-request-interrupted": lost,
  "wan-response-too-large": photoFailureTexts["qwen-invalid-response"],
};
