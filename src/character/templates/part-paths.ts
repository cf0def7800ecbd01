export const BODY_CORE_PART_ID = "base";
export const JOINT_COVER_PREFIX = "joint-";

/** Where a pre-cut picture lies in a template's or a costume's parts folder. */
export function cutoutPartPath(partsFolder: string, partId: string): string {
  if (partId === BODY_CORE_PART_ID) return `${partsFolder}/base/body-core.png`;
  if (partId.startsWith(JOINT_COVER_PREFIX)) {
    return `${partsFolder}/joints/${partId.slice(JOINT_COVER_PREFIX.length)}.png`;
  }
  return `${partsFolder}/cutout/${partId}.png`;
}
