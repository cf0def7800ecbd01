/*
 * Turns a saved record back into a studio character by preparing its stored cutout anew, while the
 * cutout as it was saved is kept beside the result.
 */
import type { UltraVideoCharacterMother } from "../../records/video-requests";
import type { StudioCharacter } from "./studio-state";
import type { StudioServices } from "./studio-store";

/** A character as the studio works with it, from its stored pictures. */
export async function reopenCharacter(
  { prepareCharacterCutout }: StudioServices,
  mother: UltraVideoCharacterMother,
  signal: AbortSignal,
): Promise<StudioCharacter> {
  // Without a source photo, the cutout takes its place.
  const { subjectKind, cutoutDataUrl, sourceDataUrl = cutoutDataUrl, isPaid, cutoutSha256 } = mother;
  const frame = await prepareCharacterCutout(cutoutDataUrl, subjectKind, signal);
  const saved = { origin: "saved", savedCutoutDataUrl: cutoutDataUrl, cutoutSha256 } as const;
  return { ...frame, subjectKind, sourceDataUrl, isPaid, ...saved };
}
