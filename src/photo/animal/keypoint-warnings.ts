// What a rig document says of its keypoints, in the Chinese in which its warnings are stored.
import { type AnimalKeypoint, isReliable, isUsable } from "./keypoints";

/** In the model's order. */
const AP10K_KEYPOINT_ZH_NAMES =
  "左眼 右眼 鼻子 颈部 尾根 左肩 左肘 左前爪 右肩 右肘 右前爪 左髋 左膝 左后爪 右髋 右膝 右后爪".split(" ");

export function keypointWarnings(landmarks: readonly AnimalKeypoint[], accepted: boolean): string[] {
  const namesUnless = (isGood: (point: AnimalKeypoint) => boolean) =>
    AP10K_KEYPOINT_ZH_NAMES.filter((_, index) => !(landmarks[index] && isGood(landmarks[index])));
  const weak = namesUnless(isReliable);
  const filled = namesUnless(isUsable);
  return [
    !accepted && "这张照片未通过动物骨骼质量门，请换用主体完整、四肢更清晰的照片。",
    "耳朵、尾巴中段与尾尖、四只脚趾由单张照片中的可见结构自动推导。",
    "单张照片看不到的背面纹理不会凭空生成；远侧肢体只使用模型可见点或模板位置。",
    weak.length > 0 && `较弱关键点：${weak.join("、")}。`,
    filled.length > 0 && `模板补位：${filled.join("、")}。确认前请重点检查这些位置。`,
  ].filter((warning) => warning !== false);
}
