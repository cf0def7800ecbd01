// What the cloud's video model is told. It is told in Chinese, whatever the user's language.
import type { UltraVideoSubjectKind } from "../../photo/cloud/full-body-reference";

/**
 * Only the resting clip holds a person's feet in place. `FRAMINGS` merely asks that they stay in
 * view, since an action may move them.
 */
const IDLE_POSES = {
  human:
    "参考首帧中的同一个全身人物自然站立，保持正面与完整身体，只做轻微呼吸、自然眨眼和很小幅度的重心变化，双脚始终完整可见并留在原位。",
  pet: "参考首帧中的同一只全身宠物自然站立，只做轻微呼吸、自然眨眼、耳朵和尾巴的小幅动作，四只脚掌和完整尾巴始终可见并留在画面内。",
};

const FRAMINGS = {
  human: "人物从头顶到双脚始终完整可见，双脚与手部结构正确，身体四周保留动作安全区。",
  pet: "宠物全身、四只脚掌与完整尾巴始终可见，四肢结构正确，身体四周保留动作安全区。",
};

const MISSING_PARTS = {
  human: "半身，胸像，只到腰部，腿脚缺失，脚部出画，手部缺失",
  pet: "半身，只拍头部，身体不完整，脚掌缺失，尾巴缺失，脚掌出画",
};

/**
 * Shared by both prompts, so that resting and acting clips ask for the same even green and the
 * same still camera.
 */
const SCREEN_AND_CAMERA =
  "背景从第一帧到最后一帧始终为完全均匀的纯绿色 #00FF00，无纹理、无渐变、无阴影、无反光。无镜头运动、无切镜、无景深、无文字、无水印。";

export function buildIdleActionPrompt(kind: UltraVideoSubjectKind): string {
  return [
    "单镜头，固定机位，全身桌宠默认待机。",
    IDLE_POSES[kind],
    "严格保持首帧的脸、毛色或肤色、服装、体型、身体比例与身份一致。",
    SCREEN_AND_CAMERA,
  ].join("");
}

/** Empty for a blank description. */
export function buildActionPrompt(description: string, kind: UltraVideoSubjectKind): string {
  // Line breaks and tabs become single spaces, so a description of several lines stays one
  // sentence of the prompt.
  const action = description.trim().replace(/\s+/g, " ");
  // Without this, a blank description would still yield a full set of rules with no action in it.
  if (!action) return "";
  return [
    "单镜头，固定机位，全身桌宠动作。",
    `动作要求：${action}`,
    FRAMINGS[kind],
    "严格保持参考首帧中同一主体的脸、毛色或肤色、服装、体型、身体比例与身份一致。",
    SCREEN_AND_CAMERA,
  ].join("");
}

/**
 * Lists what the video should not show. The missing parts depend on the kind, and the rest applies
 * to people and pets alike.
 */
export function buildNegativePrompt(kind: UltraVideoSubjectKind): string {
  return [
    MISSING_PARTS[kind],
    "背景变化，非纯绿背景，绿色反光，绿边，地面，阴影，多主体，主体变形，额外肢体，缺失肢体，身体出画，",
    "镜头运动，切镜，字幕，logo，身份变化，服装变化，毛色变化",
  ].join("，");
}
