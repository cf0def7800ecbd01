// Carries a photo that was given to the wrong screen over to the right one. It lasts as long as the page.
import type { SubjectKind } from "../photo-subjects";

let pending: { target: SubjectKind; file: File } | null = null;

export function storePendingPhoto(target: SubjectKind, file: File): void {
  pending = { target, file };
}

/** The screen for which a photo waits, if any. */
export const pendingPhotoTarget = () => pending?.target ?? null;

/** A photo that waits for the other screen stays. */
export function takePendingPhoto(target: SubjectKind): File | null {
  if (pending?.target !== target) return null;
  const { file } = pending;
  pending = null;
  return file;
}
