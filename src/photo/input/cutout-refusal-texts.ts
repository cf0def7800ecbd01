/*
 * Gives the sentences shown when a cut-out photo can't be used, first by reason and then by
 * language. Three of the keys, `tooSmall`, `backgroundLeft` and `cutOff`, are also the verdicts
 * that `checkSubject` returns for a measured subject, so the names have to stay the same in both
 * places.
 */
import { texts } from "../../shell/texts";

/**
 * Here `tooSmall` is about the subject, under 0.002 of the picture, or 2000 pixels of a million.
 * `checkImageSize` uses the same word for a picture whose shorter side is under 64 pixels, which
 * these sentences don't describe. `noSubject` is for a cutout with nothing left in it, and `torn`
 * differs from `backgroundLeft` in telling the person that the pose was fine, so they should
 * repeat it before a plainer background. A new reason needs its text in the same six languages.
 */
export const cutoutRefusalTexts = texts({
  unreadable: {
    "zh-CN": "无法读取抠好的图，请换一张照片。",
    "zh-TW": "無法讀取去背的結果，請換一張照片。",
    en: "The cutout can’t be read. Try another photo.",
    es: "No se puede leer el recorte. Prueba con otra foto.",
    fr: "Le détourage est illisible. Essayez une autre photo.",
    ja: "切り抜いた写真を読み込めません。別の写真を選んでください。",
  },
  noSubject: {
    "zh-CN": "抠图后没有留下主体，请换一张主体清晰的照片。",
    "zh-TW": "去背之後沒有留下主體，請換一張主體清晰的照片。",
    en: "Nothing was left once the background was removed. Try a photo with a clear subject.",
    es: "No quedó nada al quitar el fondo. Prueba con una foto en la que se vea bien al protagonista.",
    fr: "Il ne reste rien une fois le fond retiré. Essayez une photo au sujet bien net.",
    ja: "背景を消すと何も残りませんでした。被写体がはっきり写った写真を選んでください。",
  },
  tooSmall: {
    "zh-CN": "主体面积过小，请换一张更清晰的照片。",
    "zh-TW": "主體面積過小，請換一張更清晰的照片。",
    en: "The subject is too small. Try a photo taken from closer up.",
    es: "El protagonista sale demasiado pequeño. Prueba con una foto más de cerca.",
    fr: "Le sujet est trop petit. Essayez une photo prise de plus près.",
    ja: "被写体が小さすぎます。もっと近くで撮った写真を選んでください。",
  },
  backgroundLeft: {
    "zh-CN": "背景没有被可靠移除，请更换背景更简单的照片。",
    "zh-TW": "背景沒有被完整移除，請更換背景更簡單的照片。",
    en: "The background wouldn’t come off. Try a photo with a plainer one.",
    es: "No se pudo quitar el fondo. Prueba con una foto de fondo más sencillo.",
    fr: "Le fond n’a pas pu être retiré. Essayez une photo au fond plus uni.",
    ja: "背景をうまく消せませんでした。背景がシンプルな写真を選んでください。",
  },
  torn: {
    "zh-CN": "姿势没有问题，但背景没能干净地去掉，身体有一部分丢失或粘连。请在更简单的背景前再拍一张，例如一面空墙。",
    "zh-TW": "姿勢沒有問題，但背景沒能乾淨地去除，身體有一部分遺失或黏連。請在更簡單的背景前再拍一張，例如一面空牆。",
    en: "The pose is fine, but the background could not be removed cleanly. Take the photo again in front of something plainer, such as a bare wall.",
    es: "La postura está bien, pero el fondo no se ha podido quitar del todo. Repite la foto ante algo más liso, como una pared vacía.",
    fr: "La pose est bonne, mais le fond n’a pas pu être retiré proprement. Reprenez la photo devant quelque chose de plus uni, comme un mur nu.",
    ja: "ポーズは大丈夫ですが、背景をきれいに消せませんでした。何もない壁など、もっとシンプルな背景の前で撮り直してください。",
  },
  cutOff: {
    "zh-CN": "主体接触画面边缘，头、耳、手脚或尾巴可能被裁切。请换一张四周留有空白的照片。",
    "zh-TW": "主體接觸畫面邊緣，頭、耳、手腳或尾巴可能被裁切。請換一張四周留有空白的照片。",
    en: "The subject touches the edge, so a head, hand, foot or tail may be cut off. Try a photo with room all around.",
    es: "El protagonista toca el borde y puede faltarle la cabeza, una mano, un pie o la cola. Prueba con una foto con margen alrededor.",
    fr: "Le sujet touche le bord : la tête, une main, un pied ou la queue est peut-être hors champ. Essayez une photo avec de l’espace tout autour.",
    ja: "被写体が写真の端に触れていて、頭や手足、しっぽが切れているかもしれません。まわりに余白のある写真を選んでください。",
  },
});
