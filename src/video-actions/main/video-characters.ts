// Whose video is whose. A character is known by its cutout, from which all its videos are made.
import { sha256Of } from "../../shell/main/digest";
import { hasPassed, type UltraVideoAction } from "../records/video-action";
import { lacksDefaultVideo } from "../records/video-pack";
import type {
  StoredCharacter,
  UltraVideoCharacterMother,
  UltraVideoCharacterMotherRequest,
} from "../records/video-requests";
import type { UltraVideoTask } from "../records/video-task";
import { decodePng } from "./stored-pictures";
import type { VideoParts } from "./video-parts";

/** A character's cutout as a data URL, or the digest of it. */
type Cutout = string | null | undefined;

/** Where a picture is missing, nothing speaks for another character. */
const isSameCharacter = (one: Cutout, other: Cutout) => !one || !other || one === other;

/** The character of which the studio makes videos. One that can't be read counts as missing. */
const confirmedCharacter = ({ mothers }: VideoParts) => mothers.readCharacterMother().catch(() => null);

/**
 * Whether a character is not the one on the desktop yet. Its next action is then its first, and becomes the default.
 * @param cutout The character's, as a data URL.
 */
export async function isFirstCreation({ companions, pack }: VideoParts, cutout?: Cutout): Promise<boolean> {
  const project = await companions.files.readCharacterProject();
  if (!project?.ultraVideo || lacksDefaultVideo(project, await pack.loadVideoActionPack())) return true;
  return !isSameCharacter(cutout, await pack.readVideoActionReferenceImage(project.ultraVideo.defaultActionId));
}

/** Whether a task's video starts from the confirmed character, and not from a former one. */
export async function isOfConfirmedCharacter(parts: VideoParts, { referenceImageSha256 }: UltraVideoTask) {
  return isSameCharacter((await confirmedCharacter(parts))?.cutoutSha256, referenceImageSha256);
}

/** The same for an action of the pack. */
export async function showsConfirmedCharacter(parts: VideoParts, actionId: string): Promise<boolean> {
  const cutout = await parts.pack.readVideoActionReferenceImage(actionId);
  return isSameCharacter((await confirmedCharacter(parts))?.cutoutDataUrl, cutout);
}

/** Whether a video of a character has been made, or at least ordered. */
async function hasVideos({ tasks, pack }: VideoParts, character: UltraVideoCharacterMother | null): Promise<boolean> {
  if (!character) return false;
  const ordered = await tasks.listVideoTasks();
  if (ordered.some(({ referenceImageSha256 }) => referenceImageSha256 === character.cutoutSha256)) return true;
  return [...(await pack.readVideoActionReferenceImages()).values()].includes(character.cutoutDataUrl);
}

/** Has the studio make its next videos of this character. The one before is kept for its own videos, if it may have any. */
export async function confirmCharacter(
  parts: VideoParts,
  pictures: UltraVideoCharacterMotherRequest,
): Promise<UltraVideoCharacterMother> {
  const keepsPresent = await hasVideos(parts, await confirmedCharacter(parts)).catch(() => true);
  return parts.mothers.saveCharacterMother(pictures, keepsPresent);
}

/** The same with the character that an action shows, unless a picture that is paid for has no video yet: that one stays. */
export async function confirmCharacterOf(parts: VideoParts, actionId: string): Promise<void> {
  const { mothers, pack } = parts;
  const picture = await pack.readVideoActionReferenceImage(actionId);
  const present = await confirmedCharacter(parts);
  if (!picture || picture === present?.cutoutDataUrl) return;
  const keepsPresent = await hasVideos(parts, present);
  if (keepsPresent || !present?.isPaid) await mothers.bringBack(sha256Of(decodePng(picture)), keepsPresent);
}

/** The characters that can be put on the desktop for nothing, with their videos. The confirmed one comes first. */
export async function listStoredCharacters(parts: VideoParts): Promise<StoredCharacter[]> {
  const { companions, pack } = parts;
  const project = await companions.files.readCharacterProject();
  const stored = await pack.loadVideoActionPack();
  const pictures = await pack.readVideoActionReferenceImages();
  const isOnDesktop = ({ actionId }: UltraVideoAction) =>
    !lacksDefaultVideo(project, stored) &&
    isSameCharacter(pictures.get(actionId), pictures.get(project?.ultraVideo?.defaultActionId ?? ""));

  const videos = new Map<string | null, UltraVideoAction[]>();
  for (const action of stored.actions.filter((each) => hasPassed(each) && !isOnDesktop(each))) {
    const picture = pictures.get(action.actionId) ?? null;
    videos.set(picture, [...(videos.get(picture) ?? []), action]);
  }
  const confirmed = (await confirmedCharacter(parts))?.cutoutDataUrl;
  return [...videos]
    .map(([cutoutDataUrl, actions]) => ({
      cutoutDataUrl,
      actions,
      isConfirmed: isSameCharacter(cutoutDataUrl, confirmed),
    }))
    .sort((a, b) => Number(b.isConfirmed) - Number(a.isConfirmed));
}
