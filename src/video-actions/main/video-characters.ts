// Whose video is whose. A character is known by its cutout, from which all its videos are made.
import { sizeOfPng } from "../../shell/image-size";
import { sha256Of } from "../../shell/main/digest";
import { hasPassed, type UltraVideoAction } from "../records/video-action";
import { lacksDefaultVideo } from "../records/video-pack";
import {
  canConfirmedReturn,
  type StoredCharacter,
  type UltraVideoCharacterMother,
  type UltraVideoCharacterMotherRequest,
} from "../records/video-requests";
import type { UltraVideoTask } from "../records/video-task";
import { buildNegativePrompt } from "../studio/prompts";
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

/** Whether a video of a character has been made, or at least ordered, and may still have to be held against it. */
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

/**
 * A character that has given way to another one. Its cutout lies beside each of its videos, too, and is all that is left
 * where its pictures are damaged, or an earlier version has not kept them.
 */
export async function readFormerCharacter({ mothers, pack }: VideoParts, cutoutSha256: string) {
  const former = await mothers.readFormerCharacter(cutoutSha256).catch(() => null);
  if (former) return former;
  const pictures = await pack.readVideoActionReferenceImages();
  const isItsOwn = (cutout: Cutout) => cutout && sha256Of(decodePng(cutout)) === cutoutSha256;
  const videos = (await pack.loadVideoActionPack()).actions.filter(({ actionId }) => isItsOwn(pictures.get(actionId)));
  const cutoutDataUrl = videos[0] && pictures.get(videos[0].actionId);
  const size = cutoutDataUrl && sizeOfPng(decodePng(cutoutDataUrl));
  if (!size) return null;
  const isPet = videos.some(({ provenance }) => provenance.negativePrompt === buildNegativePrompt("pet"));
  const subjectKind = isPet ? ("pet" as const) : ("human" as const);
  return { subjectKind, ...size, cutoutDataUrl, cutoutSha256, updatedAt: videos[0]!.provenance.recordedAt };
}

/** The same with the character that an action shows, unless a picture that is paid for could not come back: that one stays. */
export async function confirmCharacterOf(parts: VideoParts, actionId: string): Promise<void> {
  const { mothers, pack } = parts;
  const picture = await pack.readVideoActionReferenceImage(actionId);
  const present = await confirmedCharacter(parts);
  if (!picture || picture === present?.cutoutDataUrl) return;
  const stored = await listStoredCharacters(parts);
  // Who is on the desktop already comes for the studio alone, and the user has been asked.
  const isWantedInStudio = stored.some(({ isOnDesktop, cutoutDataUrl }) => isOnDesktop && cutoutDataUrl === picture);
  if (present?.isPaid && !isWantedInStudio && !stored.some(canConfirmedReturn)) return;
  const former = await readFormerCharacter(parts, sha256Of(decodePng(picture)));
  if (former) await mothers.saveCharacterMother(former, await hasVideos(parts, present));
}

/** All characters with videos that have passed. The confirmed one comes first. */
export async function listStoredCharacters(parts: VideoParts): Promise<StoredCharacter[]> {
  const { companions, pack } = parts;
  const project = await companions.files.readCharacterProject();
  const stored = await pack.loadVideoActionPack();
  const pictures = await pack.readVideoActionReferenceImages();
  const isOnDesktop = (cutout: Cutout) =>
    !lacksDefaultVideo(project, stored) &&
    isSameCharacter(cutout, pictures.get(project?.ultraVideo?.defaultActionId ?? ""));

  const videos = new Map<string | null, UltraVideoAction[]>();
  for (const action of stored.actions.filter(hasPassed)) {
    const picture = pictures.get(action.actionId) ?? null;
    videos.set(picture, [...(videos.get(picture) ?? []), action]);
  }
  const confirmed = (await confirmedCharacter(parts))?.cutoutDataUrl;
  return [...videos]
    .map(([cutoutDataUrl, actions]) => ({
      cutoutDataUrl,
      actions,
      isConfirmed: isSameCharacter(cutoutDataUrl, confirmed),
      isOnDesktop: isOnDesktop(cutoutDataUrl),
    }))
    .sort((a, b) => Number(b.isConfirmed) - Number(a.isConfirmed));
}
