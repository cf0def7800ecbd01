// What the video character screen does to the pack.
import { videoPackChannels } from "../channels";
import { hasPassed, type UltraVideoAction } from "../records/video-action";
import type { UltraVideoFinalizeRequest, UltraVideoUploadRequest } from "../records/video-requests";
import { isFirstCreation } from "./first-creation";
import { newVideoActionId } from "./new-action";
import { assertRoomInPack } from "./pack-room";
import { decodePng } from "./stored-pictures";
import { UltraVideoTaskStoreError } from "./video-errors";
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
  const { pack, tasks, mode, notifications } = parts;
  if (jobId && (await tasks.readVideoTask(jobId)).actionId !== actionId) {
    throw new UltraVideoTaskStoreError("ultra-video-task-invalid-transition");
  }
  const isFirst = await isFirstCreation(parts, await pack.readVideoActionReferenceImage(actionId));
  const action = await pack.finalizeVideoActionQuality(actionId, quality);
  await mode.switchToVideoMode(actionId, isFirst);
  if (jobId) await tasks.updateVideoTask(jobId, () => ({ status: "ready", resultActionId: actionId, issueCode: null }));
  mode.playVideoActionOnPet(action, isFirst);
  notifications.ready(action, isFirst);
  return action;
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
