/*
 * Supplies the base colors from which a face's skin, feathers or fur can be chosen, one list for
 * each profile. The randomiser takes a color from the list of the face's own profile and stores it
 * as `base.skinTone`, without the name.
 */
import type { BASE_TONE_NAMES } from "./base-tone-texts";
import type { FaceBuilderProfile } from "./face-settings";

export interface FaceBaseTone {
  /**
   * The place in the list matters to the randomiser: a draw of 0.9 over the eight avian tones
   * gives index 7, "#596474", which its test expects.
   */
  color: string;
  /**
   * A key of the text table, so a name without an entry there fails the type check.
   */
  name: keyof typeof BASE_TONE_NAMES;
}

/** The swatches for skin, feathers and fur. */
export const FACE_BASE_TONES: Record<FaceBuilderProfile, readonly FaceBaseTone[]> = {
  human: [
    { color: "#f8dec9", name: "瓷白" },
    { color: "#f7d5bb", name: "绒桃" },
    { color: "#f2cfb3", name: "柔杏" },
    { color: "#efc5a7", name: "暖米" },
    { color: "#dfad87", name: "蜂蜜" },
    { color: "#c98c64", name: "琥珀" },
    { color: "#b87952", name: "焦糖" },
    { color: "#9d623f", name: "古铜" },
    { color: "#7d4932", name: "栗棕" },
    { color: "#5c352a", name: "可可" },
    { color: "#3d2825", name: "深棕" },
  ],
  avian: [
    { color: "#f0d36b", name: "向日黄" },
    { color: "#f5e7bd", name: "奶油" },
    { color: "#d9e8f3", name: "云羽蓝" },
    { color: "#b7d9c0", name: "薄荷羽" },
    { color: "#e8b8c5", name: "樱粉羽" },
    { color: "#b8a8d8", name: "紫藤羽" },
    { color: "#9d775d", name: "栗羽" },
    { color: "#596474", name: "暮色羽" },
  ],
  mammal: [
    { color: "#ead6bc", name: "奶油毛" },
    { color: "#d3a06f", name: "焦糖毛" },
    { color: "#b8794f", name: "赤狐毛" },
    { color: "#8e684d", name: "栗棕毛" },
    { color: "#65473a", name: "可可毛" },
    { color: "#4c4b50", name: "烟灰毛" },
    { color: "#e1c6c1", name: "樱粉毛" },
    { color: "#bcc7d2", name: "银蓝毛" },
  ],
};
