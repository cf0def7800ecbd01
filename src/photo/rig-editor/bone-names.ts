import type { DesktopLocale } from "../../shell/locale";
import { type TextTable, translate } from "../../shell/texts";
import { boneSideTexts, boneTexts } from "./texts/bone-texts";

/** Such as "Forearm, left" for "forearmL". A bone that no preset has goes by its id. */
export function boneName(locale: DesktopLocale, boneId: string): string {
  const [, stem = "", suffix = ""] = /^(.*?)(L|R|Near|Far|[AB\d])?$/.exec(boneId) ?? [];
  if (!Object.hasOwn(boneTexts, stem)) return boneId;
  const bone = translate(locale, (boneTexts as TextTable)[stem]!);
  const side = (boneSideTexts as TextTable)[suffix];
  return side ? translate(locale, side, { bone }) : `${bone} ${suffix}`.trim();
}

/** The bones that a person has beyond the body's own, by what hangs on them. */
export const FEATURE_BONE_GROUPS = {
  hair: ["hairRootL", "hairTipL", "hairRootR", "hairTipR"],
  coat: ["coatTailL", "coatHemL", "coatTailR", "coatHemR"],
  scarf: ["scarfRoot", "scarfMid", "scarfTip"],
  oneHand: ["itemGripL", "itemGripR"],
  twoHands: ["itemGripBoth", "itemGripBothL", "itemGripBothR"],
  weapon: ["weaponGrip", "weaponTip", "weaponFlexA", "weaponFlexB"],
};

export const featureGroupOf = (boneId: string | null) =>
  Object.values(FEATURE_BONE_GROUPS).find((ids) => boneId !== null && ids.includes(boneId));
