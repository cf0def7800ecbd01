import { templateSeat } from "../../character/face/face-seat";
import { FACE_BUILDER_FEATURE_KEYS, type FaceFeatureKey } from "../../character/face/face-settings";
import type { TemplateDefinition } from "../../character/templates/template-definition";

/** What of a design shows on a template. The designer offers nothing else. */
export interface DesignerReach {
  /** A doll's head is bare: tone, shape, nose and mouth are the design's. An animal's picture has its own. */
  hasBareHead: boolean;
  /** False for a head that is seen from the side. */
  showsBothEyes: boolean;
  features: readonly FaceFeatureKey[];
}

export const PAIRED_FEATURES: readonly FaceFeatureKey[] = ["eyebrows", "eyelashes", "eyes", "pupils"];

export function reachOfTemplate({ id }: TemplateDefinition): DesignerReach {
  const { nose, eyes } = templateSeat(id);
  const hasBareHead = nose !== null;
  return {
    hasBareHead,
    showsBothEyes: eyes.length === 2,
    features: hasBareHead ? FACE_BUILDER_FEATURE_KEYS : PAIRED_FEATURES,
  };
}
