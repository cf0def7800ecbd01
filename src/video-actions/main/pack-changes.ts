// What the video character screen does to the pack.
import { losesOwnWork } from "../../character/project/own-work";
import { videoPackChannels } from "../channels";
import { hasPassed, type UltraVideoAction } from "../records/video-action";
import type { UltraVideoFinalizeRequest, UltraVideoUploadRequest } from "../records/video-requests";
import { newVideoActionId } from "./new-action";
import { assertRoomInPack } from "./pack-room";
import { decodePng } from "./stored-pictures";
import { confirmCharacterOf, isFirstCreation, showsConfirmedCharacter } from "./video-characters";
import { UltraVideoActionStoreError, UltraVideoTaskStoreError } from "./video-errors";
import type { VideoParts } from "./video-parts";

/** Nobody is told of the action: the screen reviews it, and then finalizes or deletes it. */
export async function saveUpload(parts: VideoParts, upload: UltraVideoUploadRequest): Promise<UltraVideoAction> {
  const { pack, mothers } = parts;
  const mother = await mothers.readCharacterMother();
  if (!mother && !(await pack.loadVideoActionPack()).actions.some(hasPassed))
    throw new Error("An uploaded clip needs a character");
  await assertRoomInPack(parts);
  return pack.saveUploadedVideoAction(newVideoActionId(), upload, mother && decodePng(mother.cutoutDataUrl));
}

export async function finalizeAction(
  parts: VideoParts,
  { actionId, quality, jobId }: UltraVideoFinalizeRequest,
): Promise<UltraVideoAction> {
  const { pack, tasks, notifications } = parts;
  if (jobId && (await tasks.readVideoTask(jobId)).actionId !== actionId) {
    throw new UltraVideoTaskStoreError("ultra-video-task-invalid-transition");
  }
  const isFirst = await isFirstCreation(parts, await pack.readVideoActionReferenceImage(actionId));
  const action = await pack.finalizeVideoActionQuality(actionId, quality);
  if (await showOnDesktop(parts, action, isFirst, jobId)) notifications.ready(action, isFirst);
  return action;
}

/** Whether the desktop shows work of the user that is newer than the task, with which they agreed to the loss of the work before. */
async function hasNewerLook({ companions: { files }, tasks }: VideoParts, jobId: string): Promise<boolean> {
  const project = await files.readCharacterProject();
  const { createdAt } = await tasks.readVideoTask(jobId);
  // A photo is shown even when its project is missing.
  if (!project) return (await files.readPetImage()) !== null;
  return losesOwnWork(project, null) && Date.parse(project.updatedAt) > Date.parse(createdAt);
}

/**
 * Takes a video that has passed to the desktop, and returns whether it did. The first one of a character only
 * stays in the pack when that has given way to another in the studio, or when the user must be asked about the present look.
 * @param jobId The task that made the video, which has reached its end.
 */
export async function showOnDesktop(
  parts: VideoParts,
  action: UltraVideoAction,
  isFirst: boolean,
  jobId?: string,
): Promise<boolean> {
  const { companions, tasks, mode } = parts;
  const { actionId } = action;
  const isWanted =
    !isFirst || ((await showsConfirmedCharacter(parts, actionId)) && !(jobId && (await hasNewerLook(parts, jobId))));
  if (isWanted) await mode.switchToVideoMode(actionId, isFirst);
  if (jobId) await tasks.updateVideoTask(jobId, () => ({ status: "ready", resultActionId: actionId, issueCode: null }));
  if (isWanted) mode.playVideoActionOnPet(action, isFirst);
  else companions.shell.windows.push(videoPackChannels.onUltraVideoActionPackUpdated);
  return isWanted;
}

/** Puts a video of the pack on the desktop, together with its character. */
export async function returnToDesktop(parts: VideoParts, actionId: unknown): Promise<void> {
  const { pack, mode } = parts;
  const action = (await pack.loadVideoActionPack()).actions.find((each) => each.actionId === actionId);
  if (!action || !hasPassed(action)) throw new UltraVideoActionStoreError("ultra-video-action-not-found");
  await confirmCharacterOf(parts, action.actionId);
  await mode.switchToVideoMode(action.actionId, true);
  mode.playVideoActionOnPet(action, true);
}

/** Returns whether there was such an action. */
export async function deleteAction({ companions, pack }: VideoParts, actionId: unknown): Promise<boolean> {
  if (typeof actionId !== "string") return false;
  const character = (await companions.files.readCharacterProject())?.ultraVideo;
  if (character && (character.defaultActionId === actionId || (await pack.loadVideoActionPack()).actions.length <= 1)) {
    throw new Error("A video character keeps its default action");
  }
  const wasDeleted = await pack.deleteVideoAction(actionId);
  if (wasDeleted) companions.shell.windows.push(videoPackChannels.onUltraVideoActionPackUpdated);
  return wasDeleted;
}
