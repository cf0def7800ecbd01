import { z } from "zod";
import type { CharacterProject } from "../../character/project/character-project";
import { areDistinct, parserOf } from "../../shell/value-schemas";
import { timeSchema, trimmedIdSchema } from "./fields";
import { actionSchema, hasPassed, type UltraVideoAction } from "./video-action";
import type { UltraVideoErrorCode } from "./video-failures";

const ULTRA_VIDEO_SCHEMA_VERSION = 1;
export const ULTRA_VIDEO_MAX_ACTIONS = 64;

/** All the actions of one companion. One invalid action makes the whole pack invalid. */
const packSchema = z
  .strictObject({
    schemaVersion: z.literal(ULTRA_VIDEO_SCHEMA_VERSION),
    packId: trimmedIdSchema,
    characterId: trimmedIdSchema,
    actions: z.array(actionSchema).max(ULTRA_VIDEO_MAX_ACTIONS),
    createdAt: timeSchema,
    updatedAt: timeSchema,
  })
  .refine(({ createdAt, updatedAt }) => createdAt <= updatedAt)
  .refine(({ actions }) => areDistinct(actions.map(({ actionId }) => actionId)));

export type UltraVideoActionPack = z.infer<typeof packSchema>;

export const parseUltraVideoActionPack = parserOf(packSchema);

export function createUltraVideoActionPack(packId: string, characterId: string, now: Date): UltraVideoActionPack {
  const time = now.toISOString();
  return {
    schemaVersion: ULTRA_VIDEO_SCHEMA_VERSION,
    packId,
    characterId,
    actions: [],
    createdAt: time,
    updatedAt: time,
  };
}

/** Failures to read the pack or its tasks that lie in the files, so that only a repair can help. */
export const PACK_DAMAGES: readonly UltraVideoErrorCode[] = [
  "ultra-video-manifest-invalid",
  "ultra-video-manifest-asset-mismatch",
  "ultra-video-pack-identity-mismatch",
  "ultra-video-action-id-collision",
  "ultra-video-task-index-invalid",
];

export function findAction(
  pack: Pick<UltraVideoActionPack, "actions">,
  actionId: string | null,
): UltraVideoAction | undefined {
  return pack.actions.find((action) => action.actionId === actionId);
}

/** Whether the companion has no default video that plays. */
export function lacksDefaultVideo(project: CharacterProject | null, pack: UltraVideoActionPack): boolean {
  const resting = project?.mode === "ultra-video" && findAction(pack, project.ultraVideo.defaultActionId);
  return !resting || !hasPassed(resting);
}
