import { findAction, ULTRA_VIDEO_MAX_ACTIONS } from "../records/video-pack";
import { isOpenVideoTask } from "../records/video-task";
import { VideoError } from "./video-errors";
import type { VideoParts } from "./video-parts";

/**
 * Call before anything is paid or stored. A place in the pack is kept for every video that is on its way.
 * @param discardedId An action that is about to make room.
 */
export async function assertRoomInPack(
  parts: Pick<VideoParts, "pack" | "tasks">,
  discardedId: string | null = null,
): Promise<void> {
  const [pack, tasks] = await Promise.all([parts.pack.loadVideoActionPack(), parts.tasks.listVideoTasks()]);
  const coming = tasks.filter((task) => isOpenVideoTask(task) && !findAction(pack, task.actionId));
  const staying = pack.actions.filter(({ actionId }) => actionId !== discardedId);
  if (staying.length + coming.length >= ULTRA_VIDEO_MAX_ACTIONS) throw new VideoError("ultra-video-pack-full");
}
