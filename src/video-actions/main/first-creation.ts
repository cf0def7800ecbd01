import { lacksDefaultVideo } from "../records/video-pack";
import type { VideoParts } from "./video-parts";

/**
 * Whether a character is not the one on the desktop yet. Its next action is then its first, and becomes the default.
 * @param picture The character's cutout, from which all its videos are made, as a data URL.
 */
export async function isFirstCreation({ companions, pack }: VideoParts, picture?: string | null): Promise<boolean> {
  const project = await companions.files.readCharacterProject();
  if (!project?.ultraVideo || lacksDefaultVideo(project, await pack.loadVideoActionPack())) return true;
  const shown = await pack.readVideoActionReferenceImage(project.ultraVideo.defaultActionId);
  return Boolean(picture && shown) && picture !== shown;
}
