/*
 * Words the names of captured clips and the reasons for refusing a video, each in six locales. The
 * clip builder puts a name together through translate, with the unnamed text standing in where the
 * file name leaves nothing. A refusal carries its whole entry, with all the languages, inside a
 * MediaRefusal.
 */
import { texts } from "../../shell/texts";

/**
 * The {video} mark must be spelled alike in each language, since the clip builder passes its value
 * under that key. A test compares the English name literally.
 */
export const captureTexts = texts({
  name: {
    "zh-CN": "捕捉 · {video}",
    "zh-TW": "捕捉 · {video}",
    en: "Capture · {video}",
    es: "Captura · {video}",
    fr: "Capture · {video}",
    ja: "キャプチャ · {video}",
  },
  unnamed: {
    "zh-CN": "视频动作",
    "zh-TW": "影片動作",
    en: "video action",
    es: "acción de vídeo",
    fr: "action vidéo",
    ja: "動画アクション",
  },
  tooFewPoses: {
    "zh-CN": "视频中没有检测到足够连续的人体姿态；请使用全身清晰、单人、光线稳定的视频",
    "zh-TW": "影片中沒有偵測到足夠連續的人體姿勢；請使用全身清晰、單人、光線穩定的影片",
    en: "No one could be tracked in this video. Use one with a single person, whole body, in steady light.",
    es: "No se pudo seguir a nadie en el vídeo. Usa uno con una sola persona, de cuerpo entero y con luz estable.",
    fr: "Personne n’a pu être suivi dans cette vidéo. Filmez une seule personne, en pied, sous une lumière stable.",
    ja: "人の動きを追えませんでした。1人の全身が安定した明るさで映る動画をお使いください。",
  },
  tooShort: {
    "zh-CN": "视频有效时长不足",
    "zh-TW": "影片有效長度不足",
    en: "This video is too short. Choose a longer one.",
    es: "El vídeo es demasiado corto. Elige uno más largo.",
    fr: "Cette vidéo est trop courte. Choisissez-en une plus longue.",
    ja: "動画が短すぎます。もっと長いものをお選びください。",
  },
  noPelvis: {
    "zh-CN": "无法确定动作的骨盆基准",
    "zh-TW": "無法確定動作的骨盆基準",
    en: "The hips can’t be seen when the video starts. Film the whole body.",
    es: "No se ven las caderas al empezar el vídeo. Graba el cuerpo entero.",
    fr: "Les hanches ne sont pas visibles au début. Filmez le corps entier.",
    ja: "動画の最初に腰が映っていません。全身を撮ってください。",
  },
});
