import type { VideoParts } from "./video-parts";

/** The character's cutout: the confirmed one, else that of its default action, else that of any other. */
export async function readReferenceImage({ companions, mothers, pack }: VideoParts): Promise<string | null> {
  const mother = await mothers.readCharacterMother();
  if (mother) return mother.cutoutDataUrl;
  const defaultId = (await companions.files.readCharacterProject())?.ultraVideo?.defaultActionId;
  const ids = (await pack.loadVideoActionPack()).actions.map(({ actionId }) => actionId);
  for (const actionId of new Set(defaultId ? [defaultId, ...ids] : ids)) {
    const image = await pack.readVideoActionReferenceImage(actionId);
    if (image) return image;
  }
  return null;
}
